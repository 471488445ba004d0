#pragma once
#include "Region.h"
#include <memory>
#include <set>
#include <vector>

namespace draw {

/// A picture and the part of it that goes into a texture: without its empty edges, unless they must stay. Made on any thread.
struct Cutout {
    static constexpr int RIM = 2;           ///< pixels round it, so that smooth sampling never sees a neighbour
    /// Takes premultiplied RGBA, the upper row first, with a clear rim round it.
    Cutout(std::vector<std::uint8_t> pixels, int width, int height, bool trim = true);
    std::vector<std::uint8_t> pixels;
    glm::ivec2 full, from{0}, size;         ///< pixels of the whole picture, and of what is kept of it
    bool isOpaque;
    Box solid;                              ///< as in Region
    std::uint32_t paint = 0;

private:
    Box FindSolid() const;
    std::uint32_t FindPaint() const;
};

/// Packs many small pictures into few large textures, so that they are drawn in few calls.
class Atlas {
public:
    Atlas();
    ~Atlas();
    Region Add(const Cutout& picture);
    /// Frees the textures that show none of these pictures. Where a texture shows few, they move to another.
    /// Returns the textures that stay as they are.
    std::set<std::uint32_t> Keep(const std::vector<Region*>& pictures);

private:
    struct Page;
    /// Finds room for a picture with its gutter: the page, and where on it.
    std::pair<Page*, glm::ivec2> Place(glm::ivec2 size);
    /// Copies a picture from the texture that is being read.
    void Move(Region& picture, const Page& from);
    void Free(std::unique_ptr<Page> page);
    std::vector<std::unique_ptr<Page>> _pages, _spare;
};

}
