/*
 * Finds where rays meet a plane, brings points inside its bounds and draws its outline.
 */
#include "KivPlane.h"
#include "KivInput.h"
#include "engine/data/Describe.h"

COMPONENT(KivPlane);

Vec3 KivPlane::Meet(const Ray& ray) const {
    const Vec3 normal = Normal();
    const float facing = dot(ray.direction, normal);
    // A ray from z -10 with direction (0, 0, 2) meets a plane at z 0 after 10 / 2 = 5 directions,
    // so the direction need not have length 1.
    return std::abs(facing) < 1e-6f ? ray.from : ray.from + ray.direction * (dot(Object().WorldPosition() - ray.from, normal) / facing);
}

Vec3 KivPlane::ClampToPlane(const Vec3& point) const {
    // In the object's own space the bounds are plain ranges: width 20 allows x from -10 to 10.
    // Neither size may be negative, since std::clamp needs the lower bound first.
    Vec3 inside = Object().FromWorld() * point;
    inside.x = std::clamp(inside.x, -width / 2, width / 2);
    inside.y = std::clamp(inside.y, -height / 2, height / 2);
    return Object().ToWorld() * inside;
}

void KivPlane::OnSketch(const Sketchbook& book) {
    if (!alwaysDrawGizmos && KivInput::Touches().empty()) return;
    const auto corner = [&](float x, float y) { return Object().ToWorld() * Vec3(x * width / 2, y * height / 2, 0); };
    const Vec3 corners[] = {corner(-1, -1), corner(-1, 1), corner(1, 1), corner(1, -1)};
    for (std::size_t i = 0; i < 4; ++i) book.Line(corners[i], corners[(i + 1) % 4], gizmosColor);
}
