/*
 * Turns the settings of each collider into convex pieces for an Outline, as points with an
 * optional radius around them.
 */
#include "Shapes.h"
#include "engine/data/Describe.h"

COMPONENT(BoxCollider);
COMPONENT(CircleCollider);
COMPONENT(CapsuleCollider);
COMPONENT(PolygonCollider);
COMPONENT(LineCollider);

void BoxCollider::Shape(Outline& outline) const {
    const Vec2 half = _size / 2.0f;
    outline.Add(std::array{-half, Vec2(half.x, -half.y), half, Vec2(-half.x, half.y)});
}

void CircleCollider::Shape(Outline& outline) const { outline.Add(std::array{Vec2(0)}, _radius * std::max(outline.wide, outline.high)); }

void CapsuleCollider::Shape(Outline& outline) const {
    const Vec2 half = Vec2(_size.x * outline.wide, _size.y * outline.high) / 2.0f;
    const float along = _isLying ? half.x : half.y, across = _isLying ? half.y : half.x;
    if (along <= across) return outline.Add(std::array{Vec2(0)}, across);
    // The middles of the round ends: size (1, 2) at scale 1 has along 1 and across 0.5, so they
    // lie at y -0.5 and 0.5, and the radius reaches the full height.
    const Vec2 end = (_isLying ? Vec2(_size.x, 0) : Vec2(0, _size.y)) / 2.0f * (1 - across / along);
    outline.Add(std::array{-end, end}, across);
}

void PolygonCollider::SetPaths(std::vector<Path> paths) {
    static_cast<std::vector<Path>&>(_paths) = std::move(paths);
    // Must be empty before Reshape, or Shape would go on with the old pieces.
    _cut.clear();
    Reshape();
}

void PolygonCollider::Shape(Outline& outline) const {
    if (_cut.empty()) _cut = CutConvex(_paths);
    for (const Path& piece : _cut) outline.Add(piece);
}

void LineCollider::Shape(Outline& outline) const {
    for (std::size_t i = 1; i < _points.size(); ++i) outline.Add(std::span(_points).subspan(i - 1, 2));
}
