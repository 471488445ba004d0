/*
 * Loads textures by name and keeps their pixels in up to two places: in memory, and on the chip in
 * a sheet that the studio files under the texture's address. Paint notes the boxes that change and
 * Region sends them to the sheet. Sheet marks the chip's copy as the newer one, and Pixels then
 * reads it back once.
 */
#include "Texture.h"
#include "DrawingFiles.h"
#include "Gl.h"
#include "Stage.h"
#include "Studio.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"

static constexpr int DRAWING = 512;                         // the longer side of a drawing that is used as a texture
static constexpr float LARGEST = 4096;

/// A file that describes a texture: {"art": "pictures/snowflake", "isRepeated": true}, or {"size": [256, 256]} for an empty one.
static std::unique_ptr<Texture> LoadDescribed(const std::string& file) {
    std::unique_ptr<Texture> texture;
    ReadFile(file, [&](const Value& value) {
        Vec2 size(DRAWING);
        if (const auto given = value.Get("size")) Read(*given, size);
        // Written as a negation so that a side that is not a number fails too.
        if (!(size.x >= 1 && size.y >= 1 && size.x <= LARGEST && size.y <= LARGEST)) value.Fail("a texture's sides are 1 to 4096 pixels long");
        const auto art = value.Get("art");
        // For a drawing just the longer side counts: [256, 512] asks for 512.
        texture = art ? std::make_unique<Texture>(draw::Image::OfDrawing(art->Text(), int(std::max(size.x, size.y)))) : std::make_unique<Texture>(int(size.x), int(size.y));
        if (const auto given = value.Get("isRepeated")) texture->isRepeated = given->Flag();
        if (const auto given = value.Get("isSmooth")) texture->isSmooth = given->Flag();
    });
    return texture;
}

// A description wins over a PNG, that over a JPEG, and a drawing comes last. A broken picture is
// logged and the search goes on.
static std::unique_ptr<Asset> LoadTexture(const std::string& name) {
    const Resources& resources = World::Get().resources;
    if (resources.Has(name + ".json")) return LoadDescribed(name + ".json");
    for (const char* ending : {".png", ".jpg"})
        if (const auto bytes = resources.Read("art/" + name + ending)) {
            draw::Image image = draw::Image::FromFile(*bytes);
            if (!image.IsEmpty()) return std::make_unique<Texture>(std::move(image));
            Log::Error("the picture is broken", "art/" + name + ending);
        }
    if (Faults::AreNoted() && !resources.Has("art/" + name + ".svg")) throw DataError("no picture '" + name + "'");
    return std::make_unique<Texture>(draw::Image::OfDrawing(name, DRAWING));
}

ASSET(Texture, LoadTexture);

Texture::~Texture() {
    // A later texture may get the same address and would otherwise find this one's sheet.
    if (draw::Studio* studio = The<Stage>().Studio()) studio->sheets.erase(this);
}

const draw::Image& Texture::Pixels() const {
    if (std::exchange(_isDrawn, false)) _image = The<Stage>().Studio()->sheets.at(this)->Read();
    else if (_image.IsEmpty()) _image = draw::Image(Width(), Height());
    return _image;
}

draw::Image& Texture::Paint(glm::ivec2 from, glm::ivec2 to) {
    // Fetches first what a camera drew, or the strokes would land on outdated pixels.
    Pixels();
    from = max(from, 0);
    to = min(to, glm::ivec2(Width(), Height()));
    if (from.x >= to.x || from.y >= to.y) return _image;
    for (Part& part : _changed)                             // strokes overlap themselves
        if (from.x <= part.to.x && from.y <= part.to.y && to.x >= part.from.x && to.y >= part.from.y) {
            // Boxes that overlap or touch grow into one: (0, 0)-(10, 10) and (10, 5)-(20, 15)
            // become (0, 0)-(20, 15).
            part = {min(part.from, from), max(part.to, to)};
            return _image;
        }
    _changed.push_back({from, to});
    return _image;
}

draw::Region Texture::Region() const {
    auto& sheet = The<Stage>().Studio()->sheets[this];
    if (!sheet) {
        sheet = std::make_unique<draw::Target>(Width(), Height());
        // A new sheet knows nothing, so the whole image replaces the single parts.
        _changed.clear();
        if (!_image.IsEmpty()) _changed.push_back({{0, 0}, {Width(), Height()}});
    }
    for (const Part& part : _changed) sheet->Send(_image, part.from, part.to);
    _changed.clear();
    // Set each time, since both flags are public and may have changed.
    sheet->Sample(isSmooth, isRepeated);
    draw::Region region = sheet->Picture();
    region.isRepeated = isRepeated;
    return region;
}

const draw::Target& Texture::Sheet() {
    // Makes the sheet and sends pending strokes before the camera draws over them; sent later,
    // they would cover its picture.
    Region();
    _isDrawn = true;
    return *The<Stage>().Studio()->sheets.at(this);
}
