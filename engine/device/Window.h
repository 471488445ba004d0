#pragma once
#include "engine/core/Math.h"
#include <memory>
#include <stdexcept>
#include <string>

struct NoScreen : std::runtime_error { using runtime_error::runtime_error; };

/// The game's window. As long as it lives, OpenGL ES 3.0 draws on it.
class Window {
public:
    /// Throws a NoScreen, or another std::runtime_error when nothing can draw on it.
    Window(const std::string& title, Vec2 size);
    ~Window();

    /// Says why the game ends, to somebody who sees no terminal. Comes back when it was read, or at once where nothing can show it.
    static void Tell(const std::string& text);

    Vec2 Pixels() const;
    void Resize(Vec2 size);
    /// Of its screen; 0: unknown.
    float DotsPerInch() const;
    /// From the system's measure, which counts from the upper left and may be coarser than pixels.
    Vec2 ToPixels(Vec2 point) const;
    /// Brings what was drawn to the screen, in step with it.
    void Show();

private:
    struct Handles;
    std::unique_ptr<Handles> _handles;
};
