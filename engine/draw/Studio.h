#pragma once
#include "Atlas.h"
#include "Material.h"
#include "Renderer.h"
#include "VectorArt.h"
#include "View.h"

namespace draw {

/// What exists only where pictures are made. Its parts live in the graphics chip.
struct Studio {
    Atlas atlas;                            ///< for what stays: letters, plain areas
    VectorArt art;
    Renderer renderer;
    std::unique_ptr<Target> screen;         ///< the whole window, or without one the last picture
    std::unique_ptr<Target> picture;        ///< taken last, since fresh memory takes long
    std::shared_ptr<void> letters;          ///< what the fonts know of their shapes in the atlas
    Material enlarged;                      ///< gives shapes a sharp edge that have fewer pixels than the screen shows
    Region white;                           ///< one white point: plain areas are drawn with it
    std::unordered_map<const void*, std::unique_ptr<Target>> sheets;        ///< what the chip knows of textures, for each of them
};

/// Where to take pictures from for this view; null if nobody will see it.
Studio* StudioFor(const View& view);

}
