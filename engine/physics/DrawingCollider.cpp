/*
 * Gives a drawing's area, widened by the margin, as a rectangle; it is measured the first time a
 * drawing is found and kept in the object's own units.
 */
#include "DrawingCollider.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"

COMPONENT(DrawingCollider);

void DrawingCollider::Shape(Outline& outline) const {
    if (!_box) {
        const Ref<Drawable> drawing = _drawing ? _drawing : Object().GetBelow<Drawable>();
        if (!drawing) return;
        _box = Object().FromWorld() * drawing->Object().ToWorld() * drawing->Area();
    }
    const Vec2 from = _box->from - _margin, to = _box->to + _margin;
    outline.Add(std::array{from, Vec2(to.x, from.y), to, Vec2(from.x, to.y)});
}
