#include "CloseUp.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Presentation {

COMPONENT(CloseUp);

void CloseUp::OnUpdate() { Look(The<Stage>().size.y > The<Stage>().size.x); }

void CloseUp::Look(bool isNear) {
    if (bool(_camera) == isNear) return;
    const auto camera = isNear ? Camera::Main() : _camera;
    if (!camera) return;
    std::swap(camera->width, _width);
    _camera = isNear ? camera : nullptr;
}

}
