#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/Material.h"

/// Whole: as large as fits. Cover: as small as leaves no gap. Stretched: in nine parts, so the border keeps its shape.
/// Bar and Ring: whole, but filled by a share.
enum class Shape { Whole, Cover, Stretched, Bar, Ring };
BOOST_DESCRIBE_ENUM(Shape, Whole, Cover, Stretched, Bar, Ring)

/// A drawing in the object's rectangle. Without one it is a plain area; with opacity 0 it only catches touches.
class Picture : public Graphic {
public:
    std::string art;                        ///< "ui/panel", "pictures/red-apple"
    Ref<Texture> texture;                   ///< shown instead, if there is one: a bitmap, a painting, what a camera saw
    Shape shape = Shape::Whole;
    float border = 60;                      ///< of a stretched one, in units of the drawing
    float filled = 1;
    MaterialUse material;

    void SetArt(std::string name) { art = std::move(name); }
    /// The drawing's own size, whatever the rectangle's.
    Vec2 OwnSize() const;
    void TakeOwnSize();

private:
    void OnDraw(const View& view) override;

    BOOST_DESCRIBE_CLASS(Picture, (Graphic), (art, texture, shape, border, filled, material, SetArt, TakeOwnSize), (), ())
};
