#pragma once
#include "DrawingLayer.h"
#include "Material.h"
#include "ShapeMask.h"

namespace draw { struct Studio; }

/// What is drawn in the world: its colour, its place in the order, its material, and whether it is seen.
class Drawable : public Component {
public:
    Color color;
    DrawingLayer layer;
    int order = 0;                          ///< within the layer: higher is nearer
    MaterialUse material;
    float added = 0;                        ///< 1: light that is added to what is behind
    Ref<ShapeMask> mask;                    ///< a shape that cuts it, wherever that stands

    /// Its box as seen from the object, the same at every size on the screen.
    virtual Box Area() const = 0;
    /// Whether a camera saw it in the last picture.
    bool IsSeen() const;

protected:
    /// Called when some of it is in the picture and there is a studio.
    virtual void Paint(const View& view, draw::Studio& studio) = 0;
    draw::Tint Tint() const { return {color, added, material.Get()}; }

private:
    void OnDraw(const View& view) final;
    std::int64_t _seenIn = -1;              // the frame

    BOOST_DESCRIBE_CLASS(Drawable, (Component), (color, layer, order, material, added, mask), (), ())
};
