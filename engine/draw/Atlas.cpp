#include "Atlas.h"
#include "Gl.h"
#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>
#pragma GCC diagnostic pop

namespace draw {

static constexpr int WIDE = 2048, HIGH = 1024;              // of a page: a larger one takes longer to make than a frame may last
static constexpr int GUTTER = 2;                            // so that smooth sampling never sees a neighbour

struct Atlas::Page {
    int width, height;
    ChipTexture texture{width, height};
    stbrp_context packer{};
    std::vector<stbrp_node> nodes;

    Page(int width, int height) : width(width), height(height), nodes(std::size_t(width)) {
        stbrp_init_target(&packer, width, height, nodes.data(), width);
    }
};

Atlas::Atlas() = default;
Atlas::~Atlas() = default;

std::pair<Atlas::Page*, Vec2> Atlas::Place(int width, int height) {
    stbrp_rect place{0, width, height, 0, 0, 0};
    const bool isLarge = (width > WIDE / 2 && height > HIGH / 2) || width > WIDE || height > HIGH;
    if (!isLarge)
        for (const auto& page : _pages)
            if (stbrp_pack_rects(&page->packer, &place, 1)) return {page.get(), {place.x, place.y}};
    // A large picture gets a texture of its own.
    Page& page = *_pages.emplace_back(std::make_unique<Page>(isLarge ? width : WIDE, isLarge ? height : HIGH));
    stbrp_pack_rects(&page.packer, &place, 1);
    return {&page, {place.x, place.y}};
}

void Atlas::Keep(const std::set<std::uint32_t>& textures) {
    std::erase_if(_pages, [&](const auto& page) { return !textures.contains(page->texture.Name()); });
}

Cutout::Cutout(std::span<const std::uint8_t> pixels, int width, int height, bool trim) : full(width, height), size(full), isOpaque(true) {
    if (width <= 0 || height <= 0 || pixels.size() < std::size_t(width) * std::size_t(height) * 4) throw std::runtime_error("a picture without its pixels");
    const auto at = [&](int x, int y) { return pixels.data() + (std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4; };
    for (std::size_t i = 3; i < pixels.size() && isOpaque; i += 4) isOpaque = pixels[i] == 255;
    if (trim && !isOpaque) {
        const auto isEmpty = [&](glm::ivec2 from, glm::ivec2 to) {
            for (int y = from.y; y < to.y; ++y)
                for (const std::uint8_t *pixel = at(from.x, y), *end = pixel + (to.x - from.x) * 4; pixel < end; pixel += 4)
                    if (pixel[3]) return false;
            return true;
        };
        glm::ivec2 to = size;
        while (from.y < to.y - 1 && isEmpty(from, {to.x, from.y + 1})) ++from.y;
        while (from.y < to.y - 1 && isEmpty({from.x, to.y - 1}, to)) --to.y;
        while (from.x < to.x - 1 && isEmpty(from, {from.x + 1, to.y})) ++from.x;
        while (from.x < to.x - 1 && isEmpty({to.x - 1, from.y}, to)) --to.x;
        size = to - from;
    }
    // Round a cut-out the gutter is empty. An opaque picture may be laid edge to edge, so its edge goes on into the gutter.
    const glm::ivec2 whole = size + 2 * GUTTER;
    rows.resize(std::size_t(whole.x) * std::size_t(whole.y));
    for (int y = 0; y < whole.y; ++y) {
        const int there = std::clamp(y - GUTTER, 0, size.y - 1);
        if (!isOpaque && there != y - GUTTER) continue;
        std::uint32_t* const row = &rows[std::size_t(y) * std::size_t(whole.x)];
        std::memcpy(row + GUTTER, at(from.x, from.y + there), std::size_t(size.x) * 4);
        if (!isOpaque) continue;
        std::fill_n(row, GUTTER, row[GUTTER]);
        std::fill_n(row + GUTTER + size.x, GUTTER, row[GUTTER + size.x - 1]);
    }
}

Region Atlas::Add(const Cutout& picture) {
    const Vec2 size(picture.size), full(picture.full);
    const glm::ivec2 whole = picture.size + 2 * GUTTER;
    const auto [page, corner] = Place(whole.x, whole.y);
    glBindTexture(GL_TEXTURE_2D, page->texture.Name());
    glTexSubImage2D(GL_TEXTURE_2D, 0, int(corner.x), int(corner.y), whole.x, whole.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.rows.data());

    const Vec2 texel = 1.0f / Vec2(page->width, page->height), start = corner + float(GUTTER);
    return {.texture = page->texture.Name(), .from = start * texel, .to = (start + size) * texel, .trimAt = Vec2(picture.from) / full,
            .trimSize = size / full, .texel = texel, .width = picture.full.x, .height = picture.full.y, .isOpaque = picture.isOpaque};
}

}
