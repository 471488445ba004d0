/*
 * Loads SVG texts by name, keeps them and turns them into pixels with librsvg and cairo. Get makes
 * an entry on the first request and reads it on the spot; ReadAhead makes the entries at once and
 * leaves the reading to a worker. A once flag in each entry settles who reads when both want the
 * same one, and the other waits. The map itself has no lock, so Get and ReadAhead belong on one
 * thread, while Paint uses just what it is given.
 */
#include "DrawingFiles.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include <boost/algorithm/string/replace.hpp>
#include <charconv>
#include <librsvg/rsvg.h>

namespace draw {

static std::optional<Box> ReadBox(const std::string& text) {
    const auto at = text.find("viewBox=");
    if (at == text.npos || at + 9 >= text.size()) return std::nullopt;
    float numbers[4];
    // Adding 9 steps over the 8 characters of viewBox= and the quote after them, of either kind.
    const char *next = text.data() + at + 9, *end = text.data() + text.size();
    for (float& number : numbers) {
        while (next < end && (*next == ' ' || *next == ',')) ++next;
        const auto [rest, error] = std::from_chars(next, end, number);
        if (error != std::errc{}) return std::nullopt;
        next = rest;
    }
    const auto [x, y, width, height] = numbers;
    // Written as a negation so that a NaN, which from_chars accepts, is refused too.
    if (!(width > 0 && height > 0 && width < 1e6f && height < 1e6f)) return std::nullopt;
    return Box{{x, y}, {x + width, y + height}};
}

/// One number in a filter can take longer than a child lives. Under another name nobody knows them.
static void DropFilters(std::string& text) { boost::replace_all(text, "filter", "dropped"); }

/// Whether all that is painted has one colour, and nothing shines through.
static bool IsShape(std::string_view text) {
    for (const char* other : {"opacity", "url(", "style", "<use"})
        if (text.find(other) != text.npos) return false;
    std::string_view color;
    for (const std::string_view paint : {"fill=\"", "stroke=\""})
        for (auto at = text.find(paint); at != text.npos; at = text.find(paint, at)) {
            at += paint.size();
            const std::string_view found = text.substr(at, text.find('"', at) - at);
            // What isn't painted has no colour, so a red outline round an empty inside still
            // counts as one.
            if (found == "none") continue;
            if (!color.empty() && color != found) return false;
            color = found;
        }
    return !color.empty();
}

const DrawingFiles::File& DrawingFiles::StandIn() {
    static const File FILE{
        "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 100 100'><rect x='4' y='4' width='92' height='92' rx='16' fill='#F92F60'/>"
        "<path d='M34 38a16 16 0 1 1 24 14q-8 5-8 12' fill='none' stroke='#fff' stroke-width='11' stroke-linecap='round'/>"
        "<circle cx='50' cy='80' r='7' fill='#fff'/></svg>", {{0, 0}, {100, 100}}};
    return FILE;
}

glm::ivec2 DrawingFiles::SizeOf(const File& file, int longest) {
    const Vec2 units = file.box.Size();
    // A box of 200 by 50 with 'longest' 100 gives 100 by 25; one of 1000 by 1 would round to 0
    // high, so each side is at least 1.
    return max(glm::ivec2(round(units * (float(longest) / std::max(units.x, units.y)))), 1);
}

void DrawingFiles::Entry::Read(const std::string& name, const Resources& resources) {
    std::call_once(_isRead, [&] {
        const std::string path = "art/" + name + ".svg";
        auto text = resources.Read(path);
        const auto box = text ? ReadBox(*text) : std::nullopt;
        if (!box) {
            Log::Error(text ? "the drawing has no viewBox" : "no such drawing", path);
            file = StandIn();
            return;
        }
        DropFilters(*text);
        const bool isShape = IsShape(*text);
        file = {std::move(*text), *box, isShape};
    });
}

const DrawingFiles::File& DrawingFiles::Get(const std::string& name) {
    auto& entry = _entries[name];
    if (!entry) entry = std::make_shared<Entry>();
    entry->Read(name, World::Get().resources);
    // The reference survives growth of the map, as entries are held by pointer.
    return entry->file;
}

void DrawingFiles::ReadAhead(const std::set<std::string>& names) {
    std::vector<std::pair<std::string, std::shared_ptr<Entry>>> unread;
    for (const std::string& name : names)
        if (auto& entry = _entries[name]; !entry) unread.emplace_back(name, entry = std::make_shared<Entry>());
    if (unread.empty()) return;
    // The job has its own pointers to the entries and its own copy of the resources, so the worker
    // doesn't touch the map.
    The<Workers>().Ask([unread = std::move(unread), resources = World::Get().resources] {
        for (const auto& [name, entry] : unread) entry->Read(name, resources);
    });
}

std::vector<std::uint8_t> DrawingFiles::Paint(const File& file, glm::ivec2 size, int rim) {
    RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(file.text.data()), file.text.size(), nullptr);
    if (!handle) return {};
    const glm::ivec2 whole = size + 2 * rim;
    std::vector<std::uint8_t> pixels(std::size_t(whole.x) * std::size_t(whole.y) * 4);
    // With size 100 by 50 and rim 2 the buffer is 104 by 54, and cairo starts at pixel (2, 2) with
    // rows 416 bytes apart. It can't reach the rim, which stays clear from the vector's zeros.
    cairo_surface_t* surface = cairo_image_surface_create_for_data(&pixels[std::size_t(rim * whole.x + rim) * 4], CAIRO_FORMAT_ARGB32, size.x, size.y, whole.x * 4);
    cairo_t* brush = cairo_create(surface);
    const Vec2 units = file.box.Size();
    cairo_scale(brush, size.x / units.x, size.y / units.y);             // whole pixels: a part of one would be a pale line at the edge
    const RsvgRectangle place{0, 0, units.x, units.y};
    const bool isGood = rsvg_handle_render_document(handle, brush, &place, nullptr);
    cairo_destroy(brush);
    cairo_surface_flush(surface);
    cairo_surface_destroy(surface);
    g_object_unref(handle);
    if (!isGood) return {};
    for (std::size_t i = 0; i < pixels.size(); i += 4) std::swap(pixels[i], pixels[i + 2]);         // cairo keeps blue first
    return pixels;
}

}
