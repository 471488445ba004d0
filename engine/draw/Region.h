#pragma once
#include "engine/core/Math.h"

class Material;

namespace draw {

/// A rectangle of a texture: what every picture, letter and camera's target is to the renderer. Cheap to copy. Shares run
/// downwards from the upper left corner, as pixels do in files.
struct Region {
    std::uint32_t texture = 0;
    Vec2 from{0}, to{0};                    ///< shares of the texture
    Vec2 trimAt{0}, trimSize{1};            ///< where the kept pixels lie in the whole picture, as shares of it
    Vec2 texel{0};                          ///< one pixel, as a share of the texture
    int width = 0, height = 0;              ///< pixels of the whole picture
    bool isOpaque = false, isRepeated = false;
    Box solid{};                            ///< the largest part through which nothing shows, as shares of the kept pixels
    std::uint32_t paint = 0;                ///< the colour of that part, as in its pixels, if it has only one
};

/// Where something stands in the one order of everything drawn by a camera: smaller values lie behind larger ones, greater
/// distances behind smaller; equal things keep the order of the tree.
struct SortKey {
    std::int8_t band = 0;                   ///< 0, or higher by a look that lies before everything
    std::int8_t layer = 0;                  ///< one of the project's drawingLayers
    std::int16_t order = 0;
    float distance = 0;
    std::uint64_t Packed() const;
};

/// How light or paint is laid on: straight colour, whether it is added to what is behind as light, and a material.
struct Tint {
    Color color;
    float added = 0;
    const Material* material = nullptr;
    Tint(Color color = {}, float added = 0, const Material* material = nullptr) : color(color), added(added), material(material) {}
    /// Premultiplied, a byte each, as the vertices carry it.
    std::uint32_t Packed() const;
};

}
