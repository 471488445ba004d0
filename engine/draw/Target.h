#pragma once
#include "Image.h"
#include "Region.h"

namespace draw {

/// A sheet that the renderer paints on: the screen's picture, or one that is then used as a picture itself.
class Target {
public:
    enum Kind { SHEET, WINDOW };
    /// A window is the current context's, and has no picture that could be used.
    Target(int width, int height, Kind kind = SHEET);
    ~Target();
    Target(const Target&) = delete;
    Target& operator=(const Target&) = delete;

    const int width, height;
    const Kind kind;
    Region Picture() const;
    Image Read() const;
    /// Brings a part of an image here.
    void Send(const Image& image, glm::ivec2 from, glm::ivec2 to) const;
    void Sample(bool isSmooth, bool isRepeated) const;
    /// Where drawing goes from now on.
    void Use() const;
    /// From now on it also knows how near each pixel lies.
    void Deepen() const;

private:
    std::uint32_t _texture = 0, _frame = 0;
    mutable std::uint32_t _depths = 0;
};

}
