#pragma once

namespace draw {

/// An OpenGL ES context without a window, current as long as it lives: pictures on machines without a display.
class Offscreen {
public:
    Offscreen();
    ~Offscreen();
    Offscreen(const Offscreen&) = delete;
    Offscreen& operator=(const Offscreen&) = delete;

private:
    void *_display = nullptr, *_context = nullptr;
};

}
