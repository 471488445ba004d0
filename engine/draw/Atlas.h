#pragma once
#include "Region.h"
#include <memory>
#include <set>
#include <span>
#include <vector>

namespace draw {

/// Packs many small pictures into few large textures, so that they are drawn in few calls.
class Atlas {
public:
    Atlas();
    ~Atlas();
    /// Takes premultiplied RGBA, the upper row first. The empty rim is cut off unless it must stay.
    Region Add(std::span<const std::uint8_t> pixels, int width, int height, bool trim = true);
    /// Frees all textures but these.
    void Keep(const std::set<std::uint32_t>& textures);

private:
    struct Page;
    /// Finds room for a picture with its gutter: the page, and where on it.
    std::pair<Page*, Vec2> Place(int width, int height);
    std::vector<std::unique_ptr<Page>> _pages;
};

}
