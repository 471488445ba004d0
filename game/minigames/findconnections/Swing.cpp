#include "Swing.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::FindConnections {

COMPONENT(Swing);
COMPONENT(Pulley);

static constexpr float STIFFNESS = 60, DAMPING = 4.5f;      // a second squared, a second
static constexpr float TRAILS = 2.2f, MOST = 24;            // degrees for each unit a second, and in all
static constexpr float SOFT = 14;                           // how quickly the pace is felt, a second
static constexpr float PUSH = 110;                          // degrees a second

void Swing::OnStart() {
    _rest = Object().position;
    _lastX = Object().Parent()->WorldPosition().x;
    _phase = The<Whim>().Between(0.0f, 6.28f);
}

void Swing::Push() { _speed += The<Whim>().Chance(0.5f) ? PUSH : -PUSH; }

void Swing::OnUpdate() {
    const float passed = float(World::Get().time.delta);
    if (passed <= 0) return;
    SceneObject& object = Object();
    const float x = object.Parent()->WorldPosition().x, moved = x - std::exchange(_lastX, x);
    const float pace = object.Parent()->GetAbove<Swing>() ? 0 : moved / passed;     // what it hangs on trails for both
    _pace += (pace - _pace) * std::min(SOFT * passed, 1.0f);

    const float now = float(World::Get().time.now) + _phase;
    const float goal = std::clamp(-TRAILS * _pace, -MOST, MOST) + _wind * std::sin(1.3f * now);
    _speed += passed * (STIFFNESS * (goal - _angle) - DAMPING * _speed);
    _angle += passed * _speed;
    object.rotation = Angles(_angle);
    const Vec2 hangs = _rest + _pivot - Vec2(ToQuat(_angle) * (Vec3(_pivot, 0) * object.scale));
    object.position = Vec3(hangs, object.position.z);
}

static constexpr float PUT_ELSEWHERE = 2;                   // units in a frame: nobody pulled so far

void Pulley::OnStart() { _lastX = _line->WorldPosition().x; }

void Pulley::OnUpdate() {
    const float x = _line->WorldPosition().x, moved = x - std::exchange(_lastX, x);
    if (std::abs(moved) < PUT_ELSEWHERE) Object().rotation.z -= glm::degrees(moved / _radius);
}

}
