#include "Window.h"
#include <GLES3/gl3.h>
#include <SDL.h>
#include <png.h>

struct Window::Handles {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    ~Handles() {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

static void Check(bool isDone, const char* what) {
    if (!isDone) throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

Window::Window(Kind kind, const std::string& title, Vec2 size) : _handles(std::make_unique<Handles>()) {
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");              // a finger is no mouse, a mouse no finger
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    if (kind == HIDDEN) SDL_SetHint("SDL_VIDEODRIVER", "offscreen");
    Check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "No screen");
    // Without a screen SDL falls back to the hidden kind, unless it was asked for.
    if (kind == SHOWN && !SDL_GetHint("SDL_VIDEODRIVER") && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen")
        throw std::runtime_error("No screen");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    const unsigned flags = SDL_WINDOW_OPENGL | (kind == SHOWN ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0);
    _handles->window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x), int(size.y), flags);
    Check(_handles->window, "No window");
    _handles->context = SDL_GL_CreateContext(_handles->window);
    Check(_handles->context, "No OpenGL ES 3");
    SDL_GL_SetSwapInterval(kind == SHOWN);
}

Window::~Window() = default;

Vec2 Window::Pixels() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(_handles->window, &width, &height);
    return {width, height};
}

void Window::Resize(Vec2 size) { SDL_SetWindowSize(_handles->window, int(size.x), int(size.y)); }

float Window::DotsPerInch() const {
    float dots = 0;
    return SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(_handles->window), &dots, nullptr, nullptr) == 0 ? dots : 0;
}

Vec2 Window::ToPixels(Vec2 point) const {
    int width = 0, height = 0;
    SDL_GetWindowSize(_handles->window, &width, &height);
    const Vec2 pixels = Pixels(), share = point / Vec2(std::max(width, 1), std::max(height, 1));
    return {share.x * pixels.x, (1 - share.y) * pixels.y};
}

void Window::Show() { SDL_GL_SwapWindow(_handles->window); }

void Window::Save(const std::filesystem::path& file) const {
    const int width = int(Pixels().x), height = int(Pixels().y);
    std::vector<std::uint8_t> pixels(std::size_t(width) * height * 4);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (std::size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 255;
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(width);
    image.height = png_uint_32(height);
    image.format = PNG_FORMAT_RGBA;
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    // The lowest row comes first, so the rows are written backwards.
    if (!png_image_write_to_file(&image, file.c_str(), 0, pixels.data(), -width * 4, nullptr))
        throw std::runtime_error(file.string() + ": " + image.message);
}
