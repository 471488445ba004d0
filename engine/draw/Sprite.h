#pragma once
#include "DrawingLayer.h"
#include "engine/core/SceneObject.h"
#include <optional>

/// A drawing in the world. 100 units of a file are one unit of the world, and its 'origin', a point of the file, stands at the
/// object's position: so parts that were drawn in place on one canvas fit together. Without an origin it is the file's middle.
class Sprite : public Component {
public:
    static constexpr float UNITS = 100;

    std::string art;                        ///< "rooms/living/sofa/mushroom", "pictures/red-apple"; empty: nothing is drawn
    Color color;
    std::optional<Vec2> origin;
    DrawingLayer layer;
    int order = 0;                          ///< within the layer: higher is nearer

    /// The drawing's box as seen from the object, the same at every size on the screen.
    Box Area() const;

private:
    void OnDraw(const View& view) override;

    BOOST_DESCRIBE_CLASS(Sprite, (Component), (art, color, origin, layer, order), (), ())
};
