#include "Atlas.h"
#include "Gl.h"
#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>
#pragma GCC diagnostic pop

namespace draw {

static constexpr int WIDE = 2048, HIGH = 640;               // of a page: a larger one takes longer to make than a frame may last
static constexpr std::size_t MOST_SPARE = 1;

struct Atlas::Page {
    int width, height;
    ChipTexture texture{width, height};
    stbrp_context packer{};
    std::vector<stbrp_node> nodes;

    Page(int width, int height) : width(width), height(height), nodes(std::size_t(width)) { Empty(); }
    void Empty() { stbrp_init_target(&packer, width, height, nodes.data(), width); }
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
    if (!isLarge) MakeAhead();
    _pages.push_back(isLarge ? std::make_unique<Page>(width, height) : std::move(_spare.back()));
    if (!isLarge) _spare.pop_back();
    Page& page = *_pages.back();
    stbrp_pack_rects(&page.packer, &place, 1);
    return {&page, {place.x, place.y}};
}

void Atlas::MakeAhead() {
    if (_spare.empty()) _spare.push_back(std::make_unique<Page>(WIDE, HIGH));
}

void Atlas::Keep(const std::set<std::uint32_t>& textures) {
    for (auto& page : _pages) {
        if (textures.contains(page->texture.Name())) continue;
        if (_spare.size() < MOST_SPARE && page->width == WIDE && page->height == HIGH) {
            page->Empty();
            _spare.push_back(std::move(page));
        } else page.reset();
    }
    std::erase(_pages, nullptr);
}

Cutout::Cutout(std::vector<std::uint8_t> all, int width, int height, bool trim) : pixels(std::move(all)), full(width, height), size(full), isOpaque(true) {
    if (width <= 0 || height <= 0 || pixels.size() < std::size_t(width + 2 * RIM) * std::size_t(height + 2 * RIM) * 4) throw std::runtime_error("a picture without its pixels");
    const auto at = [&](int x, int y) { return reinterpret_cast<std::uint32_t*>(pixels.data()) + std::ptrdiff_t(y + RIM) * (width + 2 * RIM) + x + RIM; };
    const auto has = [&](glm::ivec2 from, glm::ivec2 to, auto&& fits) {
        for (int y = from.y; y < to.y; ++y)
            if (std::any_of(at(from.x, y), at(to.x, y), fits)) return true;
        return false;
    };
    isOpaque = !has({0, 0}, full, [](std::uint32_t pixel) { return pixel >> 24 != 255; });
    if (isOpaque) {                                         // it may be laid edge to edge, so its edge goes on into the rim
        for (int y = 0; y < height; ++y) {
            std::fill_n(at(-RIM, y), RIM, *at(0, y));
            std::fill_n(at(width, y), RIM, *at(width - 1, y));
        }
        for (int i = 1; i <= RIM; ++i) {
            std::copy_n(at(-RIM, 0), width + 2 * RIM, at(-RIM, -i));
            std::copy_n(at(-RIM, height - 1), width + 2 * RIM, at(-RIM, height - 1 + i));
        }
    } else if (trim) {
        const auto isEmpty = [&](glm::ivec2 from, glm::ivec2 to) { return !has(from, to, [](std::uint32_t pixel) { return pixel >> 24 != 0; }); };
        glm::ivec2 to = size;
        while (from.y < to.y - 1 && isEmpty(from, {to.x, from.y + 1})) ++from.y;
        while (from.y < to.y - 1 && isEmpty({from.x, to.y - 1}, to)) --to.y;
        while (from.x < to.x - 1 && isEmpty(from, {from.x + 1, to.y})) ++from.x;
        while (from.x < to.x - 1 && isEmpty({to.x - 1, from.y}, to)) --to.x;
        size = to - from;
    }
}

Region Atlas::Add(const Cutout& picture) {
    const Vec2 size(picture.size), full(picture.full);
    const glm::ivec2 whole = picture.size + 2 * Cutout::RIM;
    const auto [page, corner] = Place(whole.x, whole.y);
    glBindTexture(GL_TEXTURE_2D, page->texture.Name());
    glPixelStorei(GL_UNPACK_ROW_LENGTH, picture.full.x + 2 * Cutout::RIM);
    glPixelStorei(GL_UNPACK_SKIP_PIXELS, picture.from.x);
    glPixelStorei(GL_UNPACK_SKIP_ROWS, picture.from.y);
    glTexSubImage2D(GL_TEXTURE_2D, 0, int(corner.x), int(corner.y), whole.x, whole.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    for (const GLenum part : {GL_UNPACK_ROW_LENGTH, GL_UNPACK_SKIP_PIXELS, GL_UNPACK_SKIP_ROWS}) glPixelStorei(part, 0);

    const Vec2 texel = 1.0f / Vec2(page->width, page->height), start = corner + float(Cutout::RIM);
    return {.texture = page->texture.Name(), .from = start * texel, .to = (start + size) * texel, .trimAt = Vec2(picture.from) / full,
            .trimSize = size / full, .texel = texel, .width = picture.full.x, .height = picture.full.y, .isOpaque = picture.isOpaque};
}

}
