#include "Renderer.h"
#include "Gl.h"

namespace draw {

static constexpr std::uint32_t QUADS_A_CALL = 16384;        // what 16-bit indices reach

static constexpr const char* VERTEX_SHADER = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 at;
layout(location = 2) in vec4 color;
layout(location = 3) in uint mask;
uniform vec2 size;
out highp vec2 share;
out mediump vec4 tint;
flat out highp int shape;
void main() {
    gl_Position = vec4((place.xy / size * 2.0 - 1.0) * place.z, 0.0, place.z);
    share = at;
    tint = color;
    shape = int(mask) * 4;
}
)";

static constexpr const char* FRAGMENT_SHADER = R"(
precision mediump float;
precision highp int;
in highp vec2 share;
in vec4 tint;
flat in highp int shape;
uniform sampler2D picture;
out vec4 result;
#ifdef MASKED
uniform sampler2D maskPicture;
layout(std140) uniform Masks { highp vec4 masks[1024]; };
float Mask() {
    highp vec4 pixel = vec4(gl_FragCoord.xy, 0.0, 1.0), rectangle = masks[shape + 2], texel = masks[shape + 3];
    highp vec2 at = mix(rectangle.xy, rectangle.zw, vec2(dot(masks[shape], pixel), dot(masks[shape + 1], pixel)));
    return texture(maskPicture, clamp(at, min(rectangle.xy, rectangle.zw) - texel.xy, max(rectangle.xy, rectangle.zw) + texel.xy)).a;
}
#endif
void main() {
    result = texture(picture, share) * tint;
#ifdef MASKED
    result *= Mask();
#endif
}
)";

static std::string Shader(const char* text, bool isMasked) { return std::string("#version 300 es\n") + (isMasked ? "#define MASKED\n" : "") + text; }

Renderer::Renderer() {
    for (const bool isMasked : {false, true}) {
        Program& program = isMasked ? _masked : _plain;
        program.name = MakeProgram(Shader(VERTEX_SHADER, isMasked), Shader(FRAGMENT_SHADER, isMasked));
        program.size = glGetUniformLocation(program.name, "size");
    }
    glUseProgram(_masked.name);
    glUniform1i(glGetUniformLocation(_masked.name, "maskPicture"), 1);
    glUniformBlockBinding(_masked.name, glGetUniformBlockIndex(_masked.name, "Masks"), 0);
    glGenBuffers(1, &_masks);
    glBindBuffer(GL_UNIFORM_BUFFER, _masks);
    glBufferData(GL_UNIFORM_BUFFER, 1024 * sizeof(Vec4), nullptr, GL_DYNAMIC_DRAW);

    std::vector<std::uint16_t> indices;
    for (std::uint32_t quad = 0; quad < QUADS_A_CALL; ++quad)
        for (const std::uint32_t corner : {0, 1, 2, 2, 1, 3}) indices.push_back(std::uint16_t(quad * 4 + corner));
    glGenVertexArrays(1, &_layout);
    glBindVertexArray(_layout);
    glGenBuffers(1, &_buffer);
    glGenBuffers(1, &_indices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
    for (GLuint part = 0; part < 4; ++part) glEnableVertexAttribArray(part);
}

Renderer::~Renderer() {
    glDeleteProgram(_plain.name);
    glDeleteProgram(_masked.name);
    glDeleteBuffers(1, &_masks);
    glDeleteBuffers(1, &_buffer);
    glDeleteBuffers(1, &_indices);
    glDeleteVertexArrays(1, &_layout);
}

void Renderer::Collect(DrawList& list, const Target& target) {
    _corners.clear();
    _batches.clear();
    for (const DrawList::Step& step : list.Sorted()) {
        if (step.kind == DrawList::TOUCH) continue;
        if (step.kind == DrawList::QUADS) {
            const DrawList::Quads& quads = list.quads[step.index];
            const auto first = list.vertices.begin() + quads.first;
            const std::uint32_t maskTexture = list.masks[first->mask].texture;
            Batch* last = _batches.empty() ? nullptr : &_batches.back();
            if (!last || last->kind != DrawList::QUADS || !(last->surface == quads.surface) || last->maskTexture != maskTexture)
                last = &_batches.emplace_back(Batch{DrawList::QUADS, step.index, std::uint32_t(_corners.size()), 0, quads.surface, maskTexture});
            last->count += quads.count;
            _corners.insert(_corners.end(), first, first + quads.count);
            continue;
        }
        Batch& batch = _batches.emplace_back(Batch{step.kind, step.index, std::uint32_t(_corners.size()), 0, {}, 0});
        if (step.kind != DrawList::LAYER_END) continue;
        const DrawList::Layer& layer = list.layers[step.index];
        const std::uint32_t color = Tint(Color{1, 1, 1, layer.alpha}).Packed();
        for (const Vec2& corner : {Vec2(layer.where.from.x, layer.where.to.y), layer.where.to, layer.where.from, Vec2(layer.where.to.x, layer.where.from.y)}) {
            const glm::u16vec2 at = glm::round(corner / Vec2(target.width, target.height) * 65535.0f);
            _corners.push_back({Vec3(corner, 1), at.x, at.y, color, layer.mask});
        }
        batch.count = 4;
        batch.maskTexture = list.masks[layer.mask].texture;
    }
}

void Renderer::Draw(DrawList& list, const Target& target) {
    costs = {};
    Collect(list, target);
    glBindVertexArray(_layout);
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(_corners.size() * sizeof(Vertex)), _corners.data(), GL_STREAM_DRAW);
    glBindBuffer(GL_UNIFORM_BUFFER, _masks);
    glBufferSubData(GL_UNIFORM_BUFFER, 0, GLsizeiptr(list.masks.size() * sizeof(MaskShape)), list.masks.data());
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, _masks);
    for (const Program& program : {_plain, _masked}) {
        glUseProgram(program.name);
        glUniform2f(program.size, float(target.width), float(target.height));
    }
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    std::size_t depth = 0;                                  // how many sheets lie on the target
    const auto sheet = [&]() -> const Target& { return depth ? *_sheets[depth - 1] : target; };
    target.Use();
    for (Batch& batch : _batches) {
        if (batch.kind == DrawList::QUADS) Paint(batch);
        else if (batch.kind == DrawList::CLEAR) Clear(list.clearings[batch.index]);
        else if (batch.kind == DrawList::LAYER) {
            if (++depth > _sheets.size()) _sheets.emplace_back();
            auto& top = _sheets[depth - 1];
            if (!top || top->width != target.width || top->height != target.height) top = std::make_unique<Target>(target.width, target.height);
            top->Use();
            Clear({list.layers[batch.index].where, {0, 0, 0, 0}});
        } else {
            batch.surface.texture = sheet().Picture().texture;
            --depth;
            sheet().Use();
            Paint(batch);
        }
    }
    costs.quads = int(_corners.size() / 4);
}

void Renderer::Clear(const DrawList::Clearing& clearing) {
    const auto [from, to] = clearing.where;
    const auto [r, g, b, a] = clearing.color;
    const glm::ivec2 corner = glm::round(from), size = glm::ivec2(glm::round(to)) - corner;
    glEnable(GL_SCISSOR_TEST);
    glScissor(corner.x, corner.y, std::max(0, size.x), std::max(0, size.y));
    glClearColor(r * a, g * a, b * a, a);
    glClear(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

void Renderer::Paint(const Batch& batch) {
    if (batch.maskTexture) {
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, batch.maskTexture);
        glActiveTexture(GL_TEXTURE0);
    }
    glUseProgram((batch.maskTexture ? _masked : _plain).name);
    glBindTexture(GL_TEXTURE_2D, batch.surface.texture);
    if (batch.surface.isOpaque) glDisable(GL_BLEND);
    else glEnable(GL_BLEND);
    for (std::uint32_t done = 0; done < batch.count; done += QUADS_A_CALL * 4) {
        const std::size_t start = (batch.first + done) * sizeof(Vertex);
        const auto part = [&](std::size_t offset) { return reinterpret_cast<const void*>(start + offset); };
        glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), part(offsetof(Vertex, place)));
        glVertexAttribPointer(1, 2, GL_UNSIGNED_SHORT, GL_TRUE, sizeof(Vertex), part(offsetof(Vertex, u)));
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), part(offsetof(Vertex, color)));
        glVertexAttribIPointer(3, 1, GL_UNSIGNED_INT, sizeof(Vertex), part(offsetof(Vertex, mask)));
        glDrawElements(GL_TRIANGLES, GLsizei(std::min(QUADS_A_CALL * 4, batch.count - done) / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
        ++costs.calls;
    }
}

}
