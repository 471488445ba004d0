#include "Shadow.h"
#include "engine/data/Describe.h"

COMPONENT(Shadow, 20);

void Shadow::OnLateUpdate() {
    if (!_of) return;
    SceneObject& shadow = Object();
    if (!std::exchange(_isMeasured, true)) {
        _rest = _of->position.y;
        _size = shadow.scale;
    }
    shadow.scale = _size * std::clamp(1 - (_of->position.y - _rest) / _vanishes, 0.0f, 1.0f);
    shadow.position.x = _of->position.x;
}
