#pragma once
#include "Collider.h"

class Drawable;

/// As large as a drawing: the one given, else the first on its object or below. It stays so when that shows something else.
class DrawingCollider : public Collider {
private:
    void Shape(Outline& outline) const override;

    Ref<Drawable> _drawing;
    float _margin = 0;                      // units of the object, on each side
    mutable std::optional<Box> _box;

    BOOST_DESCRIBE_CLASS(DrawingCollider, (Collider), (), (), (_drawing, _margin))
};
