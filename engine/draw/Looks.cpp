/*
 * Compiles the shader programs for surfaces and sets them up before drawing. Use takes the plain
 * or the paint program for a surface without a material, and otherwise asks Get for the material's
 * look, which is compiled on first use and kept by name. Make builds each look twice, with and
 * without MASKED. TakeParameters lists the uniforms in a look's own text, and Use fills them from
 * the material or their defaults. Constructor, Use and destructor need a current OpenGL context.
 */
#include "Looks.h"
#include "DrawList.h"
#include "Gl.h"
#include "Material.h"
#include "engine/core/World.h"
#include <charconv>
#include <sstream>

namespace draw {

static constexpr int FIRST_PICTURE = 2;                     // the surface's own is 0, the mask's 1

// The low 8 bits of 'mask' choose one of 256 masks of three vectors each, which makes 768; the
// bits above are the place in the drawing order. Multiplying by place.z and giving it as w keeps
// the point on its pixel but lets 'share' follow the perspective. inMask is multiplied too, and
// Mask() divides again, which cancels the perspective there.
static constexpr const char* VERTEX_SHADER = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 at;
layout(location = 2) in vec4 color;
layout(location = 3) in uint mask;
uniform vec2 targetSize;
out highp vec2 share;
flat out mediump vec4 tint;                                // all corners of a quad have the same
#ifdef MASKED
layout(std140) uniform Masks { vec4 masks[768]; };
out highp vec3 inMask;                                      // lies flat on the screen, however the surface is turned
flat out highp vec4 maskPart;
#endif
void main() {
    float depth = 1.0 - float(mask >> 8) / 16384.0;         // what is drawn later lies nearer
    gl_Position = vec4(vec3(place.xy / targetSize * 2.0 - 1.0, depth) * place.z, place.z);
    share = at;
    tint = color;
#ifdef MASKED
    int shape = int(mask & 255u) * 3;
    vec4 pixel = vec4(place.xy, 0.0, 1.0);
    inMask = vec3(dot(masks[shape], pixel), dot(masks[shape + 1], pixel), 1.0) * place.z;
    maskPart = masks[shape + 2];
#endif
}
)";

// Without MASKED, Mask() is 1, so one body fits both programs. With it, the clamp keeps the sample
// within the mask's own part of the picture.
static constexpr const char* FRAGMENT_HEAD = R"(
precision mediump float;
in highp vec2 share;
flat in vec4 tint;
uniform sampler2D ownPicture;
out vec4 result;
#ifdef MASKED
uniform sampler2D maskPicture;
in highp vec3 inMask;
flat in highp vec4 maskPart;
float Mask() { return texture(maskPicture, clamp(inMask.xy / inMask.z, maskPart.xy, maskPart.zw)).a; }
#else
float Mask() { return 1.0; }
#endif
)";

// Maps a point of the whole picture to the part kept of it, then into the texture's area. Unscaled
// and unshifted, a trim of (0.25, 0, 0.5, 1) sends x 0.5 to 0.5, while x 0.1 gives -0.3 and is
// clear unless the picture repeats.
static constexpr const char* LOOK_HEAD = R"(
uniform highp vec4 area, trim, laid;
uniform highp float time;
uniform bool isRepeated;
vec4 Picture(highp vec2 at) {
    at = (vec2(at.x, 1.0 - at.y) * laid.xy + laid.zw);
    highp vec2 kept = (vec2(at.x, 1.0 - at.y) - trim.xy) / trim.zw;
    if (!isRepeated && (any(lessThan(kept, vec2(0.0))) || any(greaterThan(kept, vec2(1.0))))) return vec4(0.0);
    return texture(ownPicture, mix(area.xy, area.zw, kept));
}
)";

static constexpr const char* PLAIN = "void main() { result = texture(ownPicture, share) * tint * Mask(); }\n";
static constexpr const char* PAINT = "void main() { result = tint * Mask(); }\n";
static constexpr const char* PLAIN_LOOK = "vec4 Look(highp vec2 at) { return Picture(at); }\n";
// The newline keeps a comment at the end of a look's text from swallowing main.
static constexpr const char* LOOK_MAIN = "\nvoid main() { result = Look(share) * tint * Mask(); }\n";

/// The numbers in "vec4(1.0, 0.5, 0.0, 1.0)"; a single one counts for all four.
static Vec4 ReadStandard(std::string_view text) {
    // Starts at the bracket, so that the 4 of vec4 isn't taken for a number.
    if (const auto bracket = text.find('('); bracket != text.npos) text.remove_prefix(bracket);
    Vec4 numbers(0);
    int count = 0;
    for (const char *next = text.data(), *end = next + text.size(); next < end && count < 4;) {
        const auto [rest, error] = std::from_chars(next, end, numbers[count]);
        count += error == std::errc{};
        // Where no number begins, from_chars stays put, so one character is stepped over.
        next = std::max(rest, next + 1);
    }
    return count == 1 ? Vec4(numbers.x) : numbers;
}

/// Notes the parameters, and takes out their defaults, as the shader language wants none.
std::vector<Looks::Parameter> Looks::TakeParameters(std::string& body) {
    std::vector<Parameter> all;
    // A uniform counts when it starts a line. "uniform float speed = 2.0;" is noted as speed, size
    // 1, default 2, and stays as "uniform float speed ;". A type that is neither float nor vec
    // gets size 0 and is treated as a picture.
    for (std::size_t at = 0; (at = body.find("\nuniform ", at)) != body.npos; ++at) {
        const std::size_t end = std::min(body.find(';', at), body.size()), equals = std::min(body.find('=', at), end);
        std::istringstream words(body.substr(at + 9, equals - at - 9));
        std::string type, name;
        words >> type >> name;
        all.push_back({name, type == "float" ? 1 : type.starts_with("vec") ? type.back() - '0' : 0, ReadStandard(std::string_view(body).substr(equals, end - equals))});
        body.erase(equals, end - equals);
    }
    return all;
}

Looks::Look Looks::Make(std::string body, const char* head) {
    Look look;
    look.parameters = TakeParameters(body);
    for (const bool isMasked : {false, true}) {
        const std::string version = isMasked ? "#version 300 es\n#define MASKED\n" : "#version 300 es\n";
        const std::uint32_t program = look.programs[isMasked] = MakeProgram(version + VERTEX_SHADER, version + FRAGMENT_HEAD + head + body);
        // Uniforms are set on the program in use. The unmasked one has no maskPicture, and OpenGL
        // ignores the location -1 this gives.
        glUseProgram(program);
        glUniform1i(glGetUniformLocation(program, "maskPicture"), 1);
        // Units follow the place among all parameters, numbers included: a picture that comes
        // second gets unit 3. Use must count the same way.
        for (std::size_t i = 0; i < look.parameters.size(); ++i)
            if (!look.parameters[i].size) glUniform1i(glGetUniformLocation(program, look.parameters[i].name.c_str()), FIRST_PICTURE + int(i));
        if (isMasked) glUniformBlockBinding(program, glGetUniformBlockIndex(program, "Masks"), 0);
    }
    return look;
}

Looks::Looks() : _plain(Make(PLAIN, "")), _paint(Make(PAINT, "")), _clear(ChipTexture(1, 1).Release()) {
    const std::uint32_t pixel = 0;
    glBindTexture(GL_TEXTURE_2D, _clear);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
}

Looks::~Looks() {
    const auto end = [](const Look& look) { for (const std::uint32_t program : look.programs) glDeleteProgram(program); };
    end(_plain);
    end(_paint);
    for (const auto& [name, look] : _looks) end(look);
    glDeleteTextures(1, &_clear);
}

const Looks::Look& Looks::Get(const std::string& name) {
    const auto found = _looks.find(name);
    if (found != _looks.end()) return found->second;
    const std::string file = "looks/" + name + ".frag";
    std::string body = PLAIN_LOOK;
    if (!name.empty()) {
        // The newline in front lets TakeParameters find a uniform on the file's first line.
        if (const auto text = World::Get().resources.Read(file)) body = "\n" + *text;
        else Log::Error("no such look", file);
    }
    try {
        return _looks[name] = Make(body + LOOK_MAIN, LOOK_HEAD);
    } catch (const std::exception& problem) {
        Log::Error(problem.what(), file);
        // Kept under the failing name, so the broken text isn't read, compiled or logged again.
        return _looks[name] = Make(std::string(PLAIN_LOOK) + LOOK_MAIN, LOOK_HEAD);
    }
}

void Looks::Use(const Surface& surface, bool isMasked, int width, int height) {
    const Look& look = surface.material ? Get(surface.material->look) : surface.texture ? _plain : _paint;
    const std::uint32_t program = look.programs[isMasked];
    const auto place = [&](const char* name) { return glGetUniformLocation(program, name); };
    glUseProgram(program);
    glUniform2f(place("targetSize"), float(width), float(height));
    if (!surface.material) return;
    const Material& material = *surface.material;
    glUniform4fv(place("area"), 1, &surface.area.x);
    glUniform4fv(place("trim"), 1, &surface.trim.x);
    glUniform4f(place("laid"), material.scale.x, material.scale.y, material.offset.x, material.offset.y);
    glUniform1i(place("isRepeated"), surface.isRepeated);
    // A float loses fine steps as it grows, so time starts over each hour: 7250 seconds give 50.
    glUniform1f(place("time"), float(std::fmod(World::Get().time.now, 3600.0)));
    for (std::size_t i = 0; i < look.parameters.size(); ++i) {
        const auto& [name, size, standard] = look.parameters[i];
        if (size == 0) {
            const auto found = material.pictures.find(name);
            const std::uint32_t texture = found != material.pictures.end() && found->second ? found->second->Region().texture : _clear;
            glActiveTexture(GL_TEXTURE0 + GLenum(FIRST_PICTURE + int(i)));
            glBindTexture(GL_TEXTURE_2D, texture);
            // Leaves unit 0 active, so that later binds don't land on a parameter's unit.
            glActiveTexture(GL_TEXTURE0);
            continue;
        }
        // Set at each use, defaults too, as a program keeps its values and materials may share a
        // look.
        const auto found = material.values.find(name);
        const Vec4& value = found == material.values.end() ? standard : found->second;
        if (size == 1) glUniform1f(place(name.c_str()), value.x);
        else if (size == 2) glUniform2f(place(name.c_str()), value.x, value.y);
        else if (size == 3) glUniform3f(place(name.c_str()), value.x, value.y, value.z);
        else glUniform4f(place(name.c_str()), value.x, value.y, value.z, value.w);
    }
}

}
