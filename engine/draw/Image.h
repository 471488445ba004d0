#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace draw {

/// Pixels in memory: straight RGBA, the lowest row first, like shares of a texture in the world. Files are turned over on the way.
struct Image {
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;

    Image() = default;
    Image(int width, int height) : width(width), height(height), pixels(std::size_t(width) * std::size_t(height) * 4) {}
    bool IsEmpty() const { return pixels.empty(); }
    std::uint8_t* At(int x, int y) { return &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4]; }
    const std::uint8_t* At(int x, int y) const { return const_cast<Image*>(this)->At(x, y); }

    /// From a PNG or JPEG file's bytes; empty when they are none.
    static Image FromFile(const std::string& bytes);
    /// A vector drawing by name, its longer side as long as this.
    static Image OfDrawing(const std::string& name, int pixels);
    std::string ToPng() const;
    /// Between pictures in files and in memory.
    void TurnOver();
    /// From colours that are multiplied by their opacity, as they are mixed, to those of files.
    void Straighten();
};

}
