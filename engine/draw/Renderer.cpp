/*
 * Turns a sorted draw list into GL calls. Draw has Collect copy the corners into one buffer in the
 * order of drawing, with a batch for each run of equal surfaces, then uploads them and plays the
 * batches back. If solid parts would fill the picture often enough, CollectSolid puts the nearest
 * of them first, and the depth buffer then holds back what lies behind them. Layers are painted on
 * sheets of their own and laid on what is below as one quad. Batches point into the corners by
 * number, so both are made and dropped together.
 */
#include "Renderer.h"
#include "Gl.h"
#include <map>

namespace draw {

static constexpr std::uint32_t FIRST_QUADS = 4096;          // that there are indices for; there can be more
static constexpr std::size_t MOST_DEPTHS = 32000;           // that are told apart
// Times that solid parts would fill the picture:
static constexpr float CROWDED = 1.5f;                      // it pays to draw them first
static constexpr float ENOUGH = 1.5f;                       // what lies behind these hides little, and to tell it twice takes longer

/// How a corner notes its place in the order, above its mask.
static std::uint32_t Depth(std::size_t step) { return std::uint32_t(step + 1) << 8; }

Renderer::Renderer() {
    glGenBuffers(1, &_masks);
    glBindBuffer(GL_UNIFORM_BUFFER, _masks);
    glBufferData(GL_UNIFORM_BUFFER, (DrawList::MOST_MASKS + 1) * sizeof(MaskShape), nullptr, GL_DYNAMIC_DRAW);

    glGenVertexArrays(1, &_layout);
    glBindVertexArray(_layout);
    glGenBuffers(1, &_buffer);
    glGenBuffers(1, &_indices);
    // The vertex array remembers this binding, so Draw binds only _layout to have the indices, and
    // MakeIndices needs it bound to reach them.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    MakeIndices(FIRST_QUADS);
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    for (GLuint part = 0; part < 4; ++part) glEnableVertexAttribArray(part);
    const auto part = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), part(offsetof(Vertex, place)));
    glVertexAttribPointer(1, 2, GL_UNSIGNED_SHORT, GL_TRUE, sizeof(Vertex), part(offsetof(Vertex, u)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), part(offsetof(Vertex, color)));
    // Stays a whole number, since its bits hold two things: the mask's number below and Depth
    // above.
    glVertexAttribIPointer(3, 1, GL_UNSIGNED_INT, sizeof(Vertex), part(offsetof(Vertex, mask)));
}

void Renderer::MakeIndices(std::uint32_t quads) {
    std::vector<std::uint32_t> indices;
    indices.reserve(std::size_t(quads) * 6);
    for (std::uint32_t quad = 0; quad < quads; ++quad)
        for (const std::uint32_t corner : {0, 1, 2, 2, 1, 3}) indices.push_back(quad * 4 + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof indices[0]), indices.data(), GL_STATIC_DRAW);
    _indexed = quads;
}

Renderer::~Renderer() {
    glDeleteBuffers(1, &_masks);
    glDeleteBuffers(1, &_buffer);
    glDeleteBuffers(1, &_indices);
    glDeleteVertexArrays(1, &_layout);
}

float Renderer::Crowd(const DrawList& list, std::span<const DrawList::Step> steps, const Target& target) {
    if (steps.size() > MOST_DEPTHS) return 0;
    float area = 0;
    for (const DrawList::Step& step : steps)
        if (step.kind == DrawList::QUADS) {
            const DrawList::Quads& quads = list.quads[step.index];
            area += quads.solid.Size() * (quads.surface.isOpaque ? 0.5f : 1);               // to paint over something takes less than to mix with it
        }
    // Two opaque parts and one other, each as large as the picture, give 0.5 + 0.5 + 1 = 2, which
    // is above CROWDED.
    return area / (float(target.width) * float(target.height));
}

/// A colour on a pixel.
static std::uint32_t Laid(std::uint32_t color, std::uint32_t pixel) {
    std::uint32_t laid = 0;
    // Byte by byte and rounded: 128 on 128 is (16384 + 127) / 255 = 64, and 255 leaves the other
    // as it is.
    for (int i = 0; i < 32; i += 8) laid |= ((color >> i & 255) * (pixel >> i & 255) + 127) / 255 << i;
    return laid;
}

void Renderer::CollectSolid(const DrawList& list, std::span<const DrawList::Step> steps, std::size_t first, const Target& target) {
    // A clearing wipes the depths as well, so what comes after it gets a pass of its own from
    // Collect.
    std::size_t end = first;
    while (end < steps.size() && steps[end].kind != DrawList::CLEAR) ++end;
    std::map<std::uint32_t, std::vector<Vertex>> solid;     // by texture, since their order does not matter for the picture
    int depth = 0;                                          // what lies on a sheet of its own covers nothing else
    float left = ENOUGH * float(target.width) * float(target.height);
    for (std::size_t i = end; i-- > first && left > 0;) {
        // Walking backwards, a layer is entered at its end and left at its beginning.
        if (steps[i].kind == DrawList::LAYER_END) ++depth;
        else if (steps[i].kind == DrawList::LAYER) --depth;
        if (depth || steps[i].kind != DrawList::QUADS) continue;
        const DrawList::Quads& quads = list.quads[steps[i].index];
        if (quads.solid.part.IsEmpty()) continue;
        const Ring shape = quads.solid.Shape();
        if (shape.count < 3) continue;
        left -= quads.solid.Size();
        // A part of one colour carries it in its corners, so all such parts share key 0 whatever
        // their texture.
        auto& all = solid[quads.solid.paint ? 0 : quads.surface.texture];
        all.resize(all.size() + std::size_t(shape.Quads()) * 4);
        const std::uint32_t color = list.vertices[quads.first].color;
        shape.Fill(&*all.end() - shape.Quads() * 4, quads.solid.paint ? Laid(color, quads.solid.paint) : color, Depth(i));
    }
    for (const auto& [texture, all] : solid) {
        _batches.push_back({DrawList::QUADS, 0, std::uint32_t(_corners.size()), std::uint32_t(all.size()), {.texture = texture, .isOpaque = true}, 0, true});
        _corners.insert(_corners.end(), all.begin(), all.end());
    }
}

void Renderer::Collect(DrawList& list, const Target& target) {
    _corners.clear();
    _batches.clear();
    // Depth is made of places in this shortened row, so CollectSolid gets the same row and not the
    // list's own.
    const auto steps = std::span(list.Sorted()).subspan(list.FirstSeen({{0, 0}, {target.width, target.height}}));
    _isCrowded = Crowd(list, steps, target) > CROWDED;
    if (_isCrowded) CollectSolid(list, steps, 0, target);
    for (std::size_t i = 0; i < steps.size(); ++i) {
        const DrawList::Step& step = steps[i];
        if (step.kind == DrawList::TOUCH) continue;
        if (step.kind == DrawList::QUADS) {
            const DrawList::Quads& quads = list.quads[step.index];
            const auto first = list.vertices.begin() + quads.first;
            const std::uint32_t maskTexture = list.maskTextures[first->mask];
            Batch* last = _batches.empty() ? nullptr : &_batches.back();
            // A solid batch is never lengthened: it writes depths, and what follows it must not.
            if (!last || last->isSolid || last->kind != DrawList::QUADS || !(last->surface == quads.surface) || last->maskTexture != maskTexture)
                last = &_batches.emplace_back(Batch{DrawList::QUADS, step.index, std::uint32_t(_corners.size()), 0, quads.surface, maskTexture});
            last->count += quads.count;
            _corners.insert(_corners.end(), first, first + quads.count);
            if (_isCrowded) std::for_each(_corners.end() - quads.count, _corners.end(), [&](Vertex& corner) { corner.mask |= Depth(i); });
            continue;
        }
        Batch& batch = _batches.emplace_back(Batch{step.kind, step.index, std::uint32_t(_corners.size()), 0, {}, 0});
        // This may move _batches and leave batch dangling, which is why a clearing must go no
        // further than the next line.
        if (step.kind == DrawList::CLEAR && _isCrowded) CollectSolid(list, steps, i + 1, target);
        if (step.kind != DrawList::LAYER_END) continue;
        const DrawList::Layer& layer = list.layers[step.index];
        const std::uint32_t color = Tint(Color{1, 1, 1, layer.alpha}).Packed();
        for (const Vec2& corner : {Vec2(layer.where.from.x, layer.where.to.y), layer.where.to, layer.where.from, Vec2(layer.where.to.x, layer.where.from.y)}) {
            // A sheet is as large as the target, so a pixel's share of the target is its place in
            // the sheet: 200 of 800 gives 16384.
            const glm::u16vec2 at = glm::round(corner / Vec2(target.width, target.height) * 65535.0f);
            _corners.push_back({Vec3(corner, 1), at.x, at.y, color, layer.mask | (_isCrowded ? Depth(i) : 0)});
        }
        batch.count = 4;
        batch.maskTexture = list.maskTextures[layer.mask];
    }
}

void Renderer::Draw(DrawList& list, const Target& target) {
    costs = {};
    Collect(list, target);
    glBindVertexArray(_layout);
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(_corners.size() * sizeof(Vertex)), _corners.data(), GL_STREAM_DRAW);
    // Makes room for twice what is needed, so that a slowly growing picture does not come here
    // each time: 20000 corners are 5000 quads and get indices for 10000.
    if (_corners.size() / 4 > _indexed) MakeIndices(std::uint32_t(_corners.size() / 2));
    glBindBuffer(GL_UNIFORM_BUFFER, _masks);
    glBufferSubData(GL_UNIFORM_BUFFER, 0, GLsizeiptr(list.masks.size() * sizeof(MaskShape)), list.masks.data());
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, _masks);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    std::size_t depth = 0;                                  // how many sheets lie on the target
    const auto sheet = [&]() -> const Target& { return depth ? *_sheets[depth - 1] : target; };
    target.Use();
    if (_isCrowded) {
        target.Deepen();
        glEnable(GL_DEPTH_TEST);
        // glClear leaves the depths alone while this mask is off, and Paint may have left it off.
        glDepthMask(GL_TRUE);
        glClear(GL_DEPTH_BUFFER_BIT);
    }
    for (Batch& batch : _batches) {
        if (batch.kind == DrawList::QUADS) Paint(batch, target);
        else if (batch.kind == DrawList::CLEAR) Clear(list.clearings[batch.index]);
        else if (batch.kind == DrawList::LAYER) {
            MakeSheet(depth++, target);
            sheet().Use();
            // Sheets are kept between pictures and still hold what was painted last.
            Clear({list.layers[batch.index].where, {0, 0, 0, 0}});
        } else {
            // Taken before the step down: in a layer within a layer this is _sheets[1], painted
            // onto _sheets[0].
            batch.surface.texture = sheet().Picture().texture;
            --depth;
            sheet().Use();
            Paint(batch, target);
        }
    }
    costs.quads = int(_corners.size() / 4);
}

void Renderer::MakeSheet(std::size_t depth, const Target& target) {
    // Adds one place at most, so depths must come without gaps: 0, then 1, then 2.
    if (depth >= _sheets.size()) _sheets.emplace_back();
    auto& sheet = _sheets[depth];
    if (!sheet || sheet->width != target.width || sheet->height != target.height) sheet = std::make_unique<Target>(target.width, target.height);
}

void Renderer::Clear(const DrawList::Clearing& clearing) {
    const auto [from, to] = clearing.where;
    const auto [r, g, b, a] = clearing.color;
    // Rounds both edges and not the size, so neighbours that meet at 100.4 both take 100 and leave
    // no gap.
    const glm::ivec2 corner = glm::round(from), size = glm::ivec2(glm::round(to)) - corner;
    glEnable(GL_SCISSOR_TEST);
    glScissor(corner.x, corner.y, std::max(0, size.x), std::max(0, size.y));
    glClearColor(r * a, g * a, b * a, a);
    glDepthMask(GL_TRUE);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

void Renderer::Paint(const Batch& batch, const Target& target) {
    if (batch.maskTexture) {
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, batch.maskTexture);
        // The texture below is bound to whichever unit is active, so unit 0 must be active again.
        glActiveTexture(GL_TEXTURE0);
    }
    _looks.Use(batch.surface, batch.maskTexture != 0, target.width, target.height);
    glBindTexture(GL_TEXTURE_2D, batch.surface.texture);
    // Only solid parts write depths; all else is just tested against them, so pictures that let
    // light through hide nothing.
    glDepthMask(batch.isSolid);
    if (batch.surface.isOpaque) glDisable(GL_BLEND);
    else glEnable(GL_BLEND);
    // Corner 40 begins quad 10, whose indices begin at 60, which is byte 240.
    glDrawElements(GL_TRIANGLES, GLsizei(batch.count / 4 * 6), GL_UNSIGNED_INT, reinterpret_cast<const void*>(std::size_t(batch.first) / 4 * 6 * sizeof(std::uint32_t)));
    ++costs.calls;
}

}
