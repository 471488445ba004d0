#include "OneFinger.h"
#include "engine/canvas/Fingers.h"
#include "engine/draw/Stage.h"

COMPONENT(OneFinger);

static constexpr double DOUBLE_TAP = 0.25;              // seconds
static constexpr float SAME_PLACE = 0.1f;               // of the screen's height

/// Hears the fingers also when a page has gone: who taps on where its button was still means that.
struct DoubleTaps : Tracked {
    DoubleTaps() { The<Fingers>().touched.Add(this, &DoubleTaps::Hush); }
    void Hush(Touch& touch) {
        const double now = World::Get().time.real;
        if (closed >= _since && now - closed < DOUBLE_TAP && length(touch.start - _place) < SAME_PLACE * The<Stage>().size.y) {
            touch.Hush();
            closed = now;
        }
        _since = now;
        _place = touch.start;
    }
    double closed = -1;                                 ///< when the last page went

private:
    double _since = 0;                                  // the last touch
    Vec2 _place{0};
};

void OneFinger::OnEnable() {
    _seenSince = World::Get().time.real;
    The<Fingers>().touched.Add(this, &OneFinger::Hush);
    The<DoubleTaps>();
}

void OneFinger::OnDisable() {
    The<Fingers>().touched.Remove(this, &OneFinger::Hush);
    const double now = World::Get().time.real;
    if (now > _seenSince) The<DoubleTaps>().closed = now;   // else it was only made, and waits
}

void OneFinger::Hush(Touch& touch) {
    const auto rests = [&](const Touch& other) { return other.finger != touch.finger && other.phase != TouchPhase::Ended && other.phase != TouchPhase::Canceled; };
    if (World::Get().time.real - _seenSince < DOUBLE_TAP || std::ranges::any_of(The<Fingers>().Touches(), rests)) touch.Hush();
}
