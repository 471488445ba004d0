#pragma once
#include "engine/core/Math.h"
#include <filesystem>
#include <memory>
#include <string>

/// Something to draw on by OpenGL ES 3.0: a window on the screen, or a hidden one that needs no screen. One at a time.
class Window {
public:
    enum Kind { SHOWN, HIDDEN };

    /// Throws a std::runtime_error when the machine has no screen for a shown one, or nothing that draws.
    Window(Kind kind, const std::string& title, Vec2 size);
    ~Window();

    Vec2 Pixels() const;
    void Resize(Vec2 size);
    /// Of its screen; 0: unknown.
    float DotsPerInch() const;
    /// From SDL's own measure, which counts from the upper left and may be coarser than pixels.
    Vec2 ToPixels(Vec2 point) const;
    /// Brings what was drawn to the screen, in step with it.
    void Show();
    /// Writes what was drawn since the last Show as a PNG file.
    void Save(const std::filesystem::path& file) const;

private:
    struct Handles;
    std::unique_ptr<Handles> _handles;
};
