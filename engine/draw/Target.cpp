#include "Target.h"
#include "Gl.h"

namespace draw {

Target::Target(int width, int height) : width(width), height(height) {
    Texture texture(width, height);
    glGenFramebuffers(1, &_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.Name(), 0);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    _texture = texture.Release();
}

Target::~Target() {
    glDeleteFramebuffers(1, &_frame);
    glDeleteTextures(1, &_texture);
}

void Target::Use() const {
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glViewport(0, 0, width, height);
}

Region Target::Picture() const {
    // The chip keeps the lowest row first, so the shares run upwards.
    return {.texture = _texture, .from = {0, 1}, .to = {1, 0}, .texel = 1.0f / Vec2(width, height), .width = width, .height = height};
}

Image Target::Read() const {
    Image image(width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    for (std::size_t i = 0; i < image.pixels.size(); i += 4)
        if (const int alpha = image.pixels[i + 3]; alpha > 0 && alpha < 255)
            for (std::size_t k = i; k < i + 3; ++k) image.pixels[k] = std::uint8_t(std::min(255, (image.pixels[k] * 255 + alpha / 2) / alpha));
    return image;
}

void Target::Show(int windowWidth, int windowHeight) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, 0, 0, windowWidth, windowHeight, GL_COLOR_BUFFER_BIT, width == windowWidth ? GL_NEAREST : GL_LINEAR);
}

}
