/*
 * Opens an SDL window with an OpenGL ES 3 context, measures it, and shows finished pictures at a
 * steady pace. The constructor fills Handles step by step, and the other methods work on them. SDL
 * wants hints before its start and context attributes before the window, so the order there
 * matters.
 */
#include "Window.h"
#include <SDL.h>

static constexpr std::uint64_t PACE = 16;                       // milliseconds a picture where the screen sets no pace

struct Window::Handles {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    bool isInStep = false;
    std::uint64_t shown = 0;
    // Also runs when the Window constructor throws halfway, hence the checks. The context goes
    // before its window, and both before the video system.
    ~Handles() {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

static void Check(bool isDone, const char* what) {
    if (!isDone) throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

Window::Window(const std::string& title, Vec2 size) : _handles(std::make_unique<Handles>()) {
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");              // a finger is no mouse, a mouse no finger
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    if (!std::getenv("XDG_RUNTIME_DIR")) SDL_SetHint("SDL_VIDEODRIVER", "x11,kmsdrm");      // Wayland would only complain
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw NoScreen(SDL_GetError());
    // Without a screen SDL draws into the void, which only somebody who asks for it can want.
    if (!std::getenv("SDL_VIDEODRIVER") && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") throw NoScreen("only a hidden one");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    _handles->window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x), int(size.y),
                                        SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    Check(_handles->window, "no window");
    _handles->context = SDL_GL_CreateContext(_handles->window);
    Check(_handles->context, "no OpenGL ES 3");
    // Where this fails, swapping doesn't wait for the screen and Show has to keep the pace itself.
    _handles->isInStep = SDL_GL_SetSwapInterval(1) == 0;
}

// Stands here because Handles is complete only in this file, and deleting it needs that.
Window::~Window() = default;

void Window::Tell(const std::string& text) { SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "", text.c_str(), nullptr); }

Vec2 Window::Pixels() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(_handles->window, &width, &height);
    return {width, height};
}

void Window::Resize(Vec2 size) { SDL_SetWindowSize(_handles->window, int(size.x), int(size.y)); }

float Window::DotsPerInch() const {
    float dots = 0;
    // 0 means unknown, as in Device::dotsPerInch.
    return SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(_handles->window), &dots, nullptr, nullptr) == 0 ? dots : 0;
}

Vec2 Window::ToPixels(Vec2 point) const {
    int width = 0, height = 0;
    SDL_GetWindowSize(_handles->window, &width, &height);
    const Vec2 share = point / Vec2(std::max(width, 1), std::max(height, 1));
    // SDL counts points from the top, the result counts pixels from the bottom. In a window of 800
    // x 600 points with 1600 x 1200 pixels, (200, 150) becomes (400, 900).
    return Vec2(share.x, 1 - share.y) * Pixels();
}

void Window::Show() {
    SDL_GL_SwapWindow(_handles->window);
    if (_handles->isInStep) return;
    const std::uint64_t due = _handles->shown + PACE, now = SDL_GetTicks64();
    // Shown at 1000 and back at 1006, it waits 10 milliseconds, until 1016.
    if (now < due) SDL_Delay(std::uint32_t(due - now));
    // Taken anew after the wait, so a late picture is not made up for by hurrying the next ones.
    _handles->shown = SDL_GetTicks64();
}
