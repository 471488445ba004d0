#pragma once
#include "Drawable.h"

/// A drawing repeated over the object's rectangle: floors, walls, and landscapes that pass by.
class Tiles : public Drawable {
public:
    std::string art;
    Vec2 tile{0};                           ///< units that one takes; 0: as much as in a Sprite
    Vec2 offset{0};                         ///< where the first one begins, seen from the lower left corner
    Vec2 speed{0};                          ///< units a second that the offset wanders

    Box Area() const override { return Object().Bounds(); }

private:
    void OnUpdate() override;
    void Paint(const View& view, draw::Studio& studio) override;

    BOOST_DESCRIBE_CLASS(Tiles, (Drawable), (art, tile, offset, speed), (), ())
};
