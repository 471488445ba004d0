#include "KivPlane.h"
#include "engine/data/Describe.h"

COMPONENT(KivPlane);

Vec3 KivPlane::Meet(const Ray& ray) const {
    const Vec3 normal = Normal();
    const float facing = dot(ray.direction, normal);
    return std::abs(facing) < 1e-6f ? ray.from : ray.from + ray.direction * (dot(Object().WorldPosition() - ray.from, normal) / facing);
}

Vec3 KivPlane::ClampToPlane(const Vec3& point) const {
    Vec3 inside = Object().FromWorld() * point;
    inside.x = std::clamp(inside.x, -width / 2, width / 2);
    inside.y = std::clamp(inside.y, -height / 2, height / 2);
    return Object().ToWorld() * inside;
}
