/*
 * Narrows the main camera while the window is upright, and gives its width back otherwise.
 */
#include "CloseUp.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Presentation {

COMPONENT(CloseUp, -999);                          // before whoever asks what lies below a finger

void CloseUp::OnUpdate() {
    const Vec2 screen = The<Stage>().size;
    if (screen.y <= screen.x) return OnDisable();
    // The width is noted only when the camera is taken; in later frames it would be the narrowed
    // one.
    if (!_camera && (_camera = Camera::Main())) _usualWidth = _camera->width;
    if (_camera) _camera->width = std::max(_width, _height * screen.x / screen.y);
}

void CloseUp::OnDisable() {
    if (_camera) _camera->width = _usualWidth;
    _camera = nullptr;
}

}
