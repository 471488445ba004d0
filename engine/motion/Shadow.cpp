/*
 * Takes the shadow's size and the thing's height at the start as the state of rest, and measures
 * later updates against them.
 */
#include "Shadow.h"
#include "engine/data/Describe.h"

COMPONENT(Shadow, 20);

void Shadow::OnStart() {
    _size = Object().scale;
    if (_of) _rest = _of->position.y;
}

void Shadow::OnLateUpdate() {
    if (!_of) return;
    SceneObject& shadow = Object();
    const SceneObject& parent = *shadow.Parent();
    // Divided by the parent's scale, because the shadow's position counts in the parent's units.
    const float lifted = floor ? (parent.WorldPosition().y - *floor) / parent.WorldScale().y : 0;
    shadow.position = {_of->position.x, -lifted, 0};
    shadow.scale = _size * std::clamp(1 - (lifted + _of->position.y - _rest) / _vanishes, 0.0f, 1.0f);
}
