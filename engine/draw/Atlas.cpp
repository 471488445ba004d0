#include "Atlas.h"
#include "Gl.h"
#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>
#pragma GCC diagnostic pop

namespace draw {

static constexpr int PAGE = 2048;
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
    const bool isLarge = width > PAGE / 2 && height > PAGE / 2;
    if (!isLarge && width <= PAGE && height <= PAGE)
        for (const auto& page : _pages)
            if (stbrp_pack_rects(&page->packer, &place, 1)) return {page.get(), {place.x, place.y}};
    // A large picture gets a texture of its own.
    Page& page = *_pages.emplace_back(std::make_unique<Page>(isLarge ? width : std::max(PAGE, width), isLarge ? height : std::max(PAGE, height)));
    stbrp_pack_rects(&page.packer, &place, 1);
    return {&page, {place.x, place.y}};
}

void Atlas::Keep(const std::set<std::uint32_t>& textures) {
    std::erase_if(_pages, [&](const auto& page) { return !textures.contains(page->texture.Name()); });
}

/// The part of a picture that is not empty.
static std::pair<glm::ivec2, glm::ivec2> Kept(const std::uint32_t* pixels, int width, int height) {
    const auto isEmpty = [&](glm::ivec2 from, glm::ivec2 to) {
        for (int y = from.y; y < to.y; ++y)
            for (int x = from.x; x < to.x; ++x)
                if (pixels[std::size_t(y) * std::size_t(width) + std::size_t(x)]) return false;
        return true;
    };
    glm::ivec2 from(0), to(width, height);
    while (from.y < to.y - 1 && isEmpty(from, {to.x, from.y + 1})) ++from.y;
    while (from.y < to.y - 1 && isEmpty({from.x, to.y - 1}, to)) --to.y;
    while (from.x < to.x - 1 && isEmpty(from, {from.x + 1, to.y})) ++from.x;
    while (from.x < to.x - 1 && isEmpty({to.x - 1, from.y}, to)) --to.x;
    return {from, to};
}

Region Atlas::Add(std::span<const std::uint8_t> bytes, int width, int height, bool trim) {
    if (width <= 0 || height <= 0 || bytes.size() < std::size_t(width) * std::size_t(height) * 4) throw std::runtime_error("a picture without its pixels");
    std::vector<std::uint32_t> pixels(std::size_t(width) * std::size_t(height));
    std::memcpy(pixels.data(), bytes.data(), pixels.size() * 4);
    const bool isOpaque = std::all_of(pixels.begin(), pixels.end(), [](std::uint32_t one) { return one >> 24 == 255; });
    const auto [from, to] = trim && !isOpaque ? Kept(pixels.data(), width, height) : std::pair(glm::ivec2(0), glm::ivec2(width, height));
    const glm::ivec2 size = to - from, whole = size + 2 * GUTTER;

    // Round a cut-out the gutter is empty. An opaque picture may be laid edge to edge, so its edge goes on into the gutter.
    std::vector<std::uint32_t> rows(std::size_t(whole.x) * std::size_t(whole.y));
    for (int y = 0; y < whole.y; ++y)
        for (int x = 0; x < whole.x; ++x) {
            const glm::ivec2 wanted = glm::ivec2(x, y) - GUTTER, there = glm::clamp(wanted, glm::ivec2(0), size - 1);
            if (isOpaque || wanted == there)
                rows[std::size_t(y) * std::size_t(whole.x) + std::size_t(x)] = pixels[std::size_t(there.y + from.y) * std::size_t(width) + std::size_t(there.x + from.x)];
        }
    const auto [page, corner] = Place(whole.x, whole.y);
    glBindTexture(GL_TEXTURE_2D, page->texture.Name());
    glTexSubImage2D(GL_TEXTURE_2D, 0, int(corner.x), int(corner.y), whole.x, whole.y, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());

    const Vec2 texel = 1.0f / Vec2(page->width, page->height), start = corner + float(GUTTER), full(width, height);
    return {.texture = page->texture.Name(), .from = start * texel, .to = (start + Vec2(size)) * texel, .trimAt = Vec2(from) / full,
            .trimSize = Vec2(size) / full, .texel = texel, .width = width, .height = height, .isOpaque = isOpaque};
}

}
