/*
 * Opens an EGL display without a window, makes an OpenGL ES 3 context current on the constructing
 * thread, and releases it at the end.
 */
#include "Offscreen.h"
#include <EGL/egl.h>
#include <EGL/eglext.h>

namespace draw {

Offscreen::Offscreen() {
    _display = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (!_display) _display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
    // Surface type 0 lifts EGL's default demand for window support, as no surface is used.
    constexpr EGLint WANTED[] = {EGL_SURFACE_TYPE, 0, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE}, VERSION[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint count = 0;
    if (eglInitialize(_display, nullptr, nullptr) && eglBindAPI(EGL_OPENGL_ES_API) && eglChooseConfig(_display, WANTED, &config, 1, &count) && count)
        _context = eglCreateContext(_display, config, EGL_NO_CONTEXT, VERSION);
    if (!_context || !eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, _context))
        throw std::runtime_error("this machine can't draw: it has no OpenGL ES 3");
}

Offscreen::~Offscreen() {
    // EGL puts off destroying a context that is still current, so it is released first.
    eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    eglDestroyContext(_display, _context);
}

}
