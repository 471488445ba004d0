/*
 * Wraps an OpenGL framebuffer that paints into a texture, which can then be drawn like any other
 * picture. A window makes neither, so its names stay 0 and binding them selects the context's
 * default framebuffer. Use, Read and a Deepen that adds depths leave this target's framebuffer
 * bound, and Send and Sample its texture; the constructor alone puts the earlier framebuffer back.
 */
#include "Target.h"
#include "Gl.h"

namespace draw {

Target::Target(int width, int height, Kind kind) : width(width), height(height), kind(kind) {
    if (kind == WINDOW) return;
    GLint before = 0;                                       // targets are also made while another is drawn on
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    ChipTexture texture(width, height);
    glGenFramebuffers(1, &_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.Name(), 0);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(before));
    // From here the destructor is responsible for the texture.
    _texture = texture.Release();
}

Target::~Target() {
    // OpenGL ignores the name 0, so this also suits windows and sheets without depths.
    glDeleteFramebuffers(1, &_frame);
    glDeleteRenderbuffers(1, &_depths);
    glDeleteTextures(1, &_texture);
}

void Target::Use() const {
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glViewport(0, 0, width, height);
}

void Target::Deepen() const {
    if (_depths || kind == WINDOW) return;                  // a window knows it anyway
    glGenRenderbuffers(1, &_depths);
    glBindRenderbuffer(GL_RENDERBUFFER, _depths);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT16, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depths);
}

Region Target::Picture() const {
    // The chip keeps the lowest row first, so the shares run upwards.
    return {.texture = _texture, .from = {0, 1}, .to = {1, 0}, .texel = 1.0f / Vec2(width, height), .width = width, .height = height};
}

Image Target::Read() const {
    Image image(width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    image.Straighten();
    return image;
}

// 'to' is exclusive, and nothing is clipped here: the box must lie within both image and target.
// Row y of the image becomes row y of the texture.
void Target::Send(const Image& image, glm::ivec2 from, glm::ivec2 to) const {
    const glm::ivec2 size = to - from;
    std::vector<std::uint8_t> rows(std::size_t(size.x) * std::size_t(size.y) * 4);
    std::uint8_t* next = rows.data();
    for (int y = from.y; y < to.y; ++y)
        for (const std::uint8_t *pixel = image.At(from.x, y), *end = pixel + size.x * 4; pixel < end; pixel += 4) {
            const int alpha = pixel[3];
            // Colours are multiplied by their alpha; adding 127 rounds to the nearest: 200 at
            // alpha 130 gives 26127 / 255 = 102, not 101.
            for (int k = 0; k < 3; ++k) *next++ = std::uint8_t((pixel[k] * alpha + 127) / 255);
            *next++ = std::uint8_t(alpha);
        }
    glBindTexture(GL_TEXTURE_2D, _texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, from.x, from.y, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
}

void Target::Sample(bool isSmooth, bool isRepeated) const {
    glBindTexture(GL_TEXTURE_2D, _texture);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, filter, isSmooth ? GL_LINEAR : GL_NEAREST);
    for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, wrap, isRepeated ? GL_REPEAT : GL_CLAMP_TO_EDGE);
}

}
