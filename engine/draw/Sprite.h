#pragma once
#include "Drawable.h"

/// A drawing in the world. 100 units of a file are one unit of the world, and its 'origin', a point of the file, stands at the
/// object's position: so parts that were drawn in place on one canvas fit together. Without an origin it is the file's middle.
class Sprite : public Drawable {
public:
    static constexpr float UNITS = 100;

    std::string art;                        ///< "rooms/living/sofa/mushroom", "pictures/red-apple"; empty: nothing is drawn
    Ref<Texture> texture;                   ///< shown instead, if there is one; a pixel is a unit of a file
    std::optional<Vec2> origin;

    Box Area() const override;
    static Box AreaOf(const std::string& art, std::optional<Vec2> origin = {});
    /// Begins to paint other drawings that it will show soon, at the size that it has in the picture.
    void Prepare(std::vector<std::string> art) { _soon = std::move(art); }

private:
    void Paint(const View& view, draw::Studio& studio) override;
    std::vector<std::string> _soon;

    BOOST_DESCRIBE_CLASS(Sprite, (Drawable), (art, texture, origin), (), ())
};
