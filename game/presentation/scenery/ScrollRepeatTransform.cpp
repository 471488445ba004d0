/*
 * Wraps a node's position into a span of twice the scroll size around zero, so it can be moved on
 * without limit.
 */
#include "ScrollRepeatTransform.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(ScrollRepeatTransform);

void ScrollRepeatTransform::SetPosition(Vec2 position) {
    // Adding the size before mod and taking it off after centres the range: with size 1, 1.5
    // becomes mod(2.5, 2) - 1 = -0.5.
    _position = mod(position + _scrollSize, 2.0f * _scrollSize) - _scrollSize;
    if (_node) _node->position = Vec3(_position, 0);
}

void ScrollRepeatTransform::RandomRepeat() {
    Random& random = The<Random>();
    const float x = random.Between(-1.0f, 1.0f);
    SetPositionByProgress({x, random.Between(-1.0f, 1.0f)});
}

}
