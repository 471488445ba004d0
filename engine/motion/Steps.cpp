#include "Steps.h"
#include "engine/data/Describe.h"

COMPONENT(Steps, -5);                               // after the timelines that move it, before the machine

constexpr float STANDS = 0.02f;                     // rounds a second
constexpr float JUMP = 2;                           // of its own units in a frame: it was put elsewhere
constexpr float CALMER = 0.85f;                     // a run goes on a little below the pace at which it begins

void Steps::OnEnable() {
    _last = Object().WorldPosition();
    _movedAt = -1;
}

void Steps::OnAnimate() {
    const Vec3 now = Object().WorldPosition(), way = now - std::exchange(_last, now);
    const Time& time = World::Get().time;
    if (time.delta <= 0) return;
    const Vec3 forwards = Object().ToWorld()[0];                // as long as the puppet is large, and turned as it is
    const float pace = length(way) < JUMP * length(forwards) ? dot(way, forwards) / dot(forwards, forwards) / _stride / float(time.delta) : 0;
    const auto machine = Get<StateMachine>();
    if (std::abs(pace) > STANDS) {
        _movedAt = time.now;
        _isRunning = std::abs(pace) > _runsFrom * (_isRunning ? CALMER : 1);
        machine->Set("pace", pace);
        machine->Set("running", _isRunning);
        const double before = _rounds;
        _rounds += std::abs(pace) * time.delta;
        if (std::floor(_rounds * 2) > std::floor(before * 2)) stepped();
    }
    machine->Set("walking", time.now - _movedAt < _lingers);
}
