/*
 * Swapping leaves the values of the other orientation in the optionals, so turning back restores
 * them. The object's own values count as those of a wide screen, because _isHigh starts false.
 */
#include "Portrait.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

COMPONENT(Portrait, -998);                          // after the canvas has taken the screen's size

void Portrait::OnCreate() { OnUpdate(); }

void Portrait::OnUpdate() {
    if (The<Stage>().IsHigh() == _isHigh) return;
    _isHigh = !_isHigh;
    if (position) std::swap(*position, Object().position);
    if (rotation) std::swap(*rotation, Object().rotation);
    if (scale) std::swap(*scale, Object().scale);
    if (anchor) std::swap(*anchor, Object().anchor);
    if (pivot) std::swap(*pivot, Object().pivot);
    if (size) std::swap(*size, Object().size);
}
