#include "VectorArt.h"
#include "engine/core/World.h"
#include <charconv>
#include <librsvg/rsvg.h>

namespace draw {

static constexpr int SMALLEST = 16, LARGEST = 2044;

// A bright board with a question mark, for what is missing.
static const std::string STAND_IN = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 100 100'><rect x='4' y='4' width='92' height='92' rx='16' "
    "fill='#E86A92'/><path d='M34 38a16 16 0 1 1 24 14q-8 5-8 12' fill='none' stroke='#fff' stroke-width='11' stroke-linecap='round'/>"
    "<circle cx='50' cy='80' r='7' fill='#fff'/></svg>";

/// The texts of drawings, which are there also where nothing is drawn.
struct DrawingFiles {
    struct File { std::string text; Box box; };
    std::unordered_map<std::string, File> all;
    const File& Get(const std::string& name);
};

static std::optional<Box> ReadBox(const std::string& text) {
    const auto at = text.find("viewBox=");
    if (at == text.npos || at + 9 >= text.size()) return std::nullopt;
    float numbers[4];
    const char *next = text.data() + at + 9, *end = text.data() + text.size();
    for (float& number : numbers) {
        while (next < end && (*next == ' ' || *next == ',')) ++next;
        const auto [rest, error] = std::from_chars(next, end, number);
        if (error != std::errc{}) return std::nullopt;
        next = rest;
    }
    const auto [x, y, width, height] = numbers;
    if (!(width > 0 && height > 0)) return std::nullopt;
    return Box{{x, y}, {x + width, y + height}};
}

const DrawingFiles::File& DrawingFiles::Get(const std::string& name) {
    const auto [at, isNew] = all.try_emplace(name);
    if (!isNew) return at->second;
    auto text = World::Get().resources.Read("art/" + name + ".svg");
    auto box = text ? ReadBox(*text) : std::nullopt;
    if (!box) {
        Log::Error(text ? "the drawing has no viewBox" : "no such drawing", "art/" + name + ".svg");
        text = STAND_IN;
        box = ReadBox(STAND_IN);
    }
    return at->second = {*text, *box};
}

/// The nearest step above, each 1.41 times the one before.
static int StepFor(float pixels) {
    int step = SMALLEST;
    for (int i = 1; float(step) < pixels && step < LARGEST; ++i) step = int(std::lround(SMALLEST * std::exp2(float(i) / 2)));
    return std::min(step, LARGEST);
}

/// Premultiplied RGBA of a drawing; nothing if it is broken. Callable from any thread.
static std::vector<std::uint8_t> Raster(const std::string& text, glm::ivec2 size, Vec2 whole) {
    RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), nullptr);
    if (!handle) return {};
    std::vector<std::uint8_t> pixels(std::size_t(size.x) * std::size_t(size.y) * 4);
    cairo_surface_t* surface = cairo_image_surface_create_for_data(pixels.data(), CAIRO_FORMAT_ARGB32, size.x, size.y, size.x * 4);
    cairo_t* brush = cairo_create(surface);
    const RsvgRectangle place{0, 0, whole.x, whole.y};
    const bool isGood = rsvg_handle_render_document(handle, brush, &place, nullptr);
    cairo_destroy(brush);
    cairo_surface_flush(surface);
    cairo_surface_destroy(surface);
    g_object_unref(handle);
    if (!isGood) return {};
    for (std::size_t i = 0; i < pixels.size(); i += 4) std::swap(pixels[i], pixels[i + 2]);         // cairo keeps blue first
    return pixels;
}

VectorArt::VectorArt() = default;
VectorArt::~VectorArt() = default;

Box VectorArt::BoxOf(const std::string& name) { return The<DrawingFiles>().Get(name).box; }

const Drawing& VectorArt::Get(const std::string& name, float pixels) {
    const int step = StepFor(pixels);
    const auto [at, isNew] = _drawings[name].try_emplace(step);
    if (!isNew) return at->second;
    const DrawingFiles::File& file = The<DrawingFiles>().Get(name);
    const Vec2 whole = file.box.Size() * (float(step) / std::max(file.box.Size().x, file.box.Size().y));
    const glm::ivec2 size = max(glm::ivec2(whole), 1);              // rounded down: part of a pixel would be a pale line at the edge
    auto raster = Raster(file.text, size, whole);
    if (raster.empty()) {
        Log::Error("the drawing is broken", "art/" + name + ".svg");
        raster = Raster(STAND_IN, size, whole);
    }
    return at->second = {_atlas.Add(raster, size.x, size.y), file.box};
}

}
