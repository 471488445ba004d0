#include "Sway.h"
#include "Puppet.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

COMPONENT(Sway, 6);                                 // after those that move the parts it hangs on

constexpr double STEP = 1.0 / 120;
constexpr float LEAP = 1;                           // units in a frame: it was put elsewhere

void Sway::OnAnimate() {
    Motion& motion = Motion::Of(Object());
    if (_swinging.empty()) {
        const auto puppet = Get<Puppet>();
        for (const auto& [name, part] : puppet->Frame().parts)
            if (part.tip) _swinging.push_back({motion.Field(name + "/rotation.z"), puppet->Part(name), Vec3(*part.tip - part.pivot, 0) * Vec3(1, -1, 1) / Sprite::UNITS, {}, {}, {}, 0});
    }
    for (Swinging& one : _swinging) {
        Swing(one);
        motion.Add(one.field, one.angle * strength);
    }
}

/// A spring holds the tip near the place where the pose alone would have it; the angle between the two is the sway.
void Sway::Swing(Swinging& one) const {
    const Matrix place = one.part->ToWorld();
    const Vec2 pivot = place[3], still = place * Vec4(ToQuat(-one.angle * strength) * one.tip, 0);
    const Vec2 rest = pivot + still;
    Vec2 before = std::exchange(one.rest, rest);
    if (distance(rest, before) > LEAP) {
        one.at = before = rest;
        one.speed = {};
    }
    const double passed = World::Get().time.delta;
    const int steps = std::max(1, int(std::ceil(passed / STEP - 1e-6)));
    const float step = float(passed / steps);
    for (int i = 1; i <= steps; ++i) {
        const Vec2 goal = Blend(before, rest, float(i) / float(steps));
        one.speed += step * (_quickness * _quickness * (goal - one.at) - 2 * _damping * _quickness * one.speed);
        one.at += step * one.speed;
    }
    const Vec2 swung = one.at - pivot;
    const float turn = glm::degrees(std::atan2(still.x * swung.y - still.y * swung.x, dot(still, swung)));
    one.angle = std::clamp(determinant(glm::mat2(place)) < 0 ? -turn : turn, -_widest, _widest);
}
