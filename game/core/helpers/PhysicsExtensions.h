#pragma once
#include "engine/physics/Shapes.h"

/// The nearest point of outlines, in the world.
namespace KivoWorld::Core::Helpers::Extensions::PhysicsExtensions {

Vec2 FindClosestToPolygonCollider2D(const PolygonCollider& collider, Vec2 point);
Vec2 FindClosestToEdgeCollider2D(const LineCollider& collider, Vec2 point);
/// The point itself when the collider contains it; else the nearest one of its outline, or of its bounds when it has neither corners nor ends.
Vec2 ClampInto(const Collider& collider, Vec2 point);
/// 'isEdge': the last point is not joined to the first. Zero without points.
Vec2 ClosestPointToPolygon(std::span<const Vec2> points, Vec2 point, bool isEdge);
Vec2 PointToSegDist(Vec2 point, Vec2 segStart, Vec2 segEnd);

}
