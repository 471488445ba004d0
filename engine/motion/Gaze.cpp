#include "Gaze.h"
#include "Puppet.h"
#include "engine/canvas/Fingers.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"

COMPONENT(Gaze, 5);                                 // after the machines, to whose poses it adds

constexpr float FAR = 1.6f;                         // units away from the eyes: they look as far to the side as they can
constexpr float EYE_SPEED = 22, HEAD_SPEED = 5;     // shares of the rest of the way, a second
constexpr float GLANCES_FROM = 0.7f, GLANCES_TO = 2.6f, AT_REST = 0.45f;

/// Part of the way to a goal, the same after a second however many frames it had.
template <class T> static void Approach(T& value, const T& goal, float speed) {
    value = Blend(value, goal, 1 - std::exp(-speed * float(World::Get().time.delta)));
}

std::optional<Vec3> Gaze::Aim() const {
    if (_thing && _thing->IsActive()) {
        const auto friendly = _thing->Get<Puppet>();            // whose face is worth more than its feet
        return (friendly ? friendly->Part("eyes") : _thing)->WorldPosition();
    }
    const auto& fingers = The<Fingers>().Touches();
    const auto camera = Camera::Main();
    if (!watchesFingers || fingers.empty() || !camera) return {};
    const float distance = Object().WorldPosition().z - camera->Object().WorldPosition().z;
    return camera->ToWorld(fingers.front().position, distance);
}

void Gaze::OnCreate() {
    for (const char* field : {"pupils/position.x", "pupils/position.y", "head/rotation.z"}) _fields.push_back(Motion::Of(Object()).Field(field));
}

void Gaze::OnAnimate() {
    const auto puppet = Get<Puppet>();
    const auto eyes = puppet->Part("eyes");
    Vec2 goal{0};
    if (const auto aim = Aim()) {
        const Vec2 way = Vec2(Object().FromWorld() * *aim) - Vec2(Object().FromWorld() * eyes->WorldPosition());
        goal = way / std::max(FAR, length(way));
        _nextGlance = World::Get().time.now + GLANCES_FROM;
        _glance = {};
    } else {
        if (const double now = World::Get().time.now; now >= _nextGlance) {
            Whim& whim = The<Whim>();
            _nextGlance = now + whim.Between(GLANCES_FROM, GLANCES_TO);
            _glance = whim.Chance(AT_REST) ? Vec2(0) : Vec2(whim.Between(-0.8f, 0.8f), whim.Between(-0.4f, 0.4f));
        }
        goal = _glance;
    }
    goal *= strength;
    Approach(_eyes, goal, EYE_SPEED);
    Approach(_head, goal.y * _nod, HEAD_SPEED);
    Motion& motion = Motion::Of(Object());
    motion.Add(_fields[0], _eyes.x * _reach.x);
    motion.Add(_fields[1], _eyes.y * _reach.y);
    motion.Add(_fields[2], _head);
}
