/*
 * Cuts pictures down to what shows, finds the box in them that hides what lies behind, and packs
 * them into shared textures. A Cutout does its part without the graphics chip; Add then finds room
 * through Place, uploads it and returns a Region that says where it lies. Keep works the other
 * way: it gives up empty pages and moves the last pictures off sparse ones, rewriting their
 * Regions in place. Pictures are stored with a rim round them, which a Region's from and to leave
 * out.
 */
#include "Atlas.h"
#include "Gl.h"
#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>
#pragma GCC diagnostic pop

namespace draw {

static constexpr glm::ivec2 USUAL(2048, 1032);              // a page takes a drawing of 1024 pixels with its rim; a larger one takes longer to make than a frame may last
static constexpr std::size_t SPARE = 3;                     // empty pages that wait for the next scene: new ones take time
static constexpr int SPARSE = 4;                            // a page is, when less than this part of it is still needed

/// While it lives, copies are taken from this texture.
class Reading {
public:
    explicit Reading(const ChipTexture& texture) {
        glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &_before);
        glGenFramebuffers(1, &_frame);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, _frame);
        glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.Name(), 0);
    }
    ~Reading() {
        // Only the read binding was changed, so putting it back leaves the chip's framebuffers as
        // they were.
        glBindFramebuffer(GL_READ_FRAMEBUFFER, GLuint(_before));
        glDeleteFramebuffers(1, &_frame);
    }
    Reading(const Reading&) = delete;

private:
    GLint _before = 0;
    GLuint _frame = 0;
};

// A texture and the packer that shares it out. The packer keeps pointers into nodes and into
// itself, so a Page has to stay at its address; the atlas moves only the unique_ptr.
struct Atlas::Page {
    const glm::ivec2 size;
    ChipTexture texture{size.x, size.y};
    stbrp_context packer{};
    std::vector<stbrp_node> nodes;

    // With a node for each pixel of its width, the packer need not round widths up.
    explicit Page(glm::ivec2 size) : size(size), nodes(std::size_t(size.x)) { Empty(); }
    // Only the packer forgets: old pixels stay in the texture until a new picture covers them, rim
    // included.
    void Empty() { stbrp_init_target(&packer, size.x, size.y, nodes.data(), size.x); }

    // A picture's place here, with its gutter.
    glm::ivec2 Corner(const Region& picture) const { return glm::ivec2(round(picture.from * Vec2(size))) - Cutout::RIM; }
    glm::ivec2 Size(const Region& picture) const { return glm::ivec2(round((picture.to - picture.from) * Vec2(size))) + 2 * Cutout::RIM; }
    // Corner and Size undo this by rounding: on a page 2048 wide, a corner at 10 is stored as 12 /
    // 2048 and comes back as 12 - 2 = 10.
    void Lay(Region& picture, glm::ivec2 corner, glm::ivec2 whole) const {
        picture.texture = texture.Name();
        picture.texel = 1.0f / Vec2(size);
        picture.from = Vec2(corner + Cutout::RIM) * picture.texel;
        picture.to = Vec2(corner + whole - Cutout::RIM) * picture.texel;
    }
};

// Defined here, where Page is complete, as unique_ptr must know how to destroy it.
Atlas::Atlas() = default;
Atlas::~Atlas() = default;

static bool IsLarge(glm::ivec2 size) { return size.x > USUAL.x || size.y > USUAL.y; }

std::pair<Atlas::Page*, glm::ivec2> Atlas::Place(glm::ivec2 size) {
    stbrp_rect place{0, size.x, size.y, 0, 0, 0};
    const bool isLarge = IsLarge(size);
    if (!isLarge)
        for (const auto& page : _pages)
            if (page->size == USUAL && stbrp_pack_rects(&page->packer, &place, 1)) return {page.get(), {place.x, place.y}};
    // A large picture gets a texture of its own, which goes when it does.
    if (isLarge || _spare.empty()) _pages.push_back(std::make_unique<Page>(isLarge ? size : USUAL));
    else {
        _pages.push_back(std::move(_spare.back()));
        _spare.pop_back();
    }
    Page& page = *_pages.back();
    // This finds room, since the page is empty and at least as large as the picture.
    stbrp_pack_rects(&page.packer, &place, 1);
    return {&page, {place.x, place.y}};
}

// Takes the page over; one of another size, or one too many, is destroyed on return.
void Atlas::Free(std::unique_ptr<Page> page) {
    if (page->size != USUAL || _spare.size() >= SPARE) return;
    page->Empty();
    _spare.push_back(std::move(page));
}

// Needs a living Reading of the old page. The old place is read from the region before Lay
// overwrites it, so a Region may stand only once in the list given to Keep.
void Atlas::Move(Region& picture, const Page& from) {
    const glm::ivec2 corner = from.Corner(picture), size = from.Size(picture);
    const auto [page, to] = Place(size);
    glBindTexture(GL_TEXTURE_2D, page->texture.Name());
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, to.x, to.y, corner.x, corner.y, size.x, size.y);
    page->Lay(picture, to, size);
}

std::set<std::uint32_t> Atlas::Keep(const std::vector<Region*>& pictures) {
    std::unordered_map<std::uint32_t, std::vector<Region*>> kept;
    for (Region* picture : pictures) kept[picture->texture].push_back(picture);
    // These leave _pages before anything moves, so that Place cannot choose a page that is being
    // emptied.
    std::vector<std::unique_ptr<Page>> sparse;
    for (auto& page : _pages) {
        // Rims count too. A usual page is sparse below 2048 * 1032 / 4 = 528384 pixels; a large
        // one is filled by its single picture.
        int pixels = 0;
        for (const Region* picture : kept[page->texture.Name()]) pixels += page->Size(*picture).x * page->Size(*picture).y;
        if (!pixels) Free(std::move(page));
        else if (pixels < page->size.x * page->size.y / SPARSE) sparse.push_back(std::move(page));
    }
    // Pages moved away leave null pointers, which Place would follow.
    std::erase(_pages, nullptr);
    std::set<std::uint32_t> untouched;
    // Noted before the moves, so pages that Place adds for them are left out. Those noted may
    // still take in moved pictures.
    for (const auto& page : _pages) untouched.insert(page->texture.Name());
    for (auto& page : sparse) {
        const Reading reading(page->texture);
        for (Region* picture : kept[page->texture.Name()]) Move(*picture, *page);
        // Only after its last picture has left, since a freed page may take the pictures of the
        // next sparse one.
        Free(std::move(page));
    }
    return untouched;
}

Cutout::Cutout(std::vector<std::uint8_t> all, int width, int height, bool trim) : pixels(std::move(all)), full(width, height), size(full), isOpaque(true) {
    // The rim counts: a picture of 10 by 10 needs 14 * 14 * 4 = 784 bytes.
    if (width <= 0 || height <= 0 || pixels.size() < std::size_t(width + 2 * RIM) * std::size_t(height + 2 * RIM) * 4) throw std::runtime_error("a picture without its pixels");
    // Takes places in the picture, so the rim begins at -RIM.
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
        // Copies rows together with their rim, so the sides must be filled first; that also fills
        // the corners.
        for (int i = 1; i <= RIM; ++i) {
            std::copy_n(at(-RIM, 0), width + 2 * RIM, at(-RIM, -i));
            std::copy_n(at(-RIM, height - 1), width + 2 * RIM, at(-RIM, height - 1 + i));
        }
    } else if (trim) {
        // Each side moves in while its outermost line is clear, but one pixel stays even of a
        // wholly clear picture. What is cut off is clear and serves as the new rim.
        const auto isEmpty = [&](glm::ivec2 from, glm::ivec2 to) { return !has(from, to, [](std::uint32_t pixel) { return pixel >> 24 != 0; }); };
        glm::ivec2 to = size;
        while (from.y < to.y - 1 && isEmpty(from, {to.x, from.y + 1})) ++from.y;
        while (from.y < to.y - 1 && isEmpty({from.x, to.y - 1}, to)) --to.y;
        while (from.x < to.x - 1 && isEmpty(from, {from.x + 1, to.y})) ++from.x;
        while (from.x < to.x - 1 && isEmpty({to.x - 1, from.y}, to)) --to.x;
        size = to - from;
    }
    solid = isOpaque ? Box{{0, 0}, {1, 1}} : FindSolid();
    paint = FindPaint();
}

// Gives the one colour of the solid box, or 0 if it is mixed. The two cannot be confused, as solid
// pixels have an alpha of 255.
std::uint32_t Cutout::FindPaint() const {
    if (solid.IsEmpty()) return 0;
    // With the pixels that smooth sampling takes at its edge.
    const glm::ivec2 start = from + glm::ivec2(floor(solid.from * Vec2(size))) - 1 + RIM, end = from + glm::ivec2(ceil(solid.to * Vec2(size))) + 1 + RIM;
    const auto row = [&](int y) { return reinterpret_cast<const std::uint32_t*>(pixels.data()) + std::ptrdiff_t(y) * (full.x + 2 * RIM); };
    const std::uint32_t first = row(start.y)[start.x];
    for (int y = start.y; y < end.y; ++y)
        if (std::any_of(row(y) + start.x, row(y) + end.x, [first](std::uint32_t pixel) { return pixel != first; })) return 0;
    return first;
}

// Finds the largest rectangle of opaque cells, using for each row the heights of the solid columns
// that end there. A picture of 500 by 200 has 50 by 20 cells of 10 pixels; a remainder at the
// right or lower edge is not looked at.
Box Cutout::FindSolid() const {
    static constexpr int CELLS = 48;                        // a side: more would cost more than the last pixels are worth
    const int cell = std::max(1, std::max(size.x, size.y) / CELLS);
    const glm::ivec2 cells = size / cell;
    const auto isSolid = [&](int column, int row) {
        for (int y = 0; y < cell; ++y) {
            const std::uint8_t* alpha = pixels.data() + (std::size_t(from.y + row * cell + y + RIM) * std::size_t(full.x + 2 * RIM) + std::size_t(from.x + column * cell + RIM)) * 4 + 3;
            for (int x = 0; x < cell; ++x, alpha += 4)
                if (*alpha != 255) return false;
        }
        return true;
    };
    Box best;
    int most = 0;
    std::vector<int> heights(std::size_t(cells.x) + 1), rising;             // solid cells above one another in each column, and columns that may still grow to the right
    for (int y = 0; y < cells.y; ++y) {
        rising.clear();
        // The extra column has height 0 and closes every rectangle still open.
        for (int x = 0; x <= cells.x; ++x) {
            int& height = heights[std::size_t(x)];
            height = x < cells.x && isSolid(x, y) ? height + 1 : 0;
            // A column closes when one no higher follows. With heights 2, 3, 1, the third closes
            // the 3 with area 3, then the 2, which spans both columns, with area 4.
            while (!rising.empty() && heights[std::size_t(rising.back())] >= height) {
                const int high = heights[std::size_t(rising.back())];
                rising.pop_back();
                const int left = rising.empty() ? 0 : rising.back() + 1;
                if (high * (x - left) <= most) continue;
                most = high * (x - left);
                // Smooth sampling at its edge also takes the neighbours, so a pixel is lost on each side.
                best = {Vec2(left * cell + 1, (y + 1 - high) * cell + 1) / Vec2(size), Vec2(x * cell - 1, (y + 1) * cell - 1) / Vec2(size)};
            }
            rising.push_back(x);
        }
    }
    return best;
}

Region Atlas::Add(const Cutout& picture) {
    const glm::ivec2 whole = picture.size + 2 * Cutout::RIM;
    const auto [page, corner] = Place(whole);
    glBindTexture(GL_TEXTURE_2D, page->texture.Name());
    // The buffer begins with the rim, so skipping from.x and from.y lands RIM pixels before the
    // kept part, and its rim is uploaded too.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, picture.full.x + 2 * Cutout::RIM);
    glPixelStorei(GL_UNPACK_SKIP_PIXELS, picture.from.x);
    glPixelStorei(GL_UNPACK_SKIP_ROWS, picture.from.y);
    glTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, whole.x, whole.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    // These settings outlast the call and would garble later uploads.
    for (const GLenum part : {GL_UNPACK_ROW_LENGTH, GL_UNPACK_SKIP_PIXELS, GL_UNPACK_SKIP_ROWS}) glPixelStorei(part, 0);

    const Vec2 full(picture.full);
    Region region{.trimAt = Vec2(picture.from) / full, .trimSize = Vec2(picture.size) / full, .width = picture.full.x, .height = picture.full.y,
                  .isOpaque = picture.isOpaque, .solid = picture.solid, .paint = picture.paint};
    page->Lay(region, corner, whole);
    return region;
}

}
