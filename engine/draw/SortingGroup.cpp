/*
 * Gives a view one layer and order and opens a group in it, faded if alpha is below 1.
 */
#include "SortingGroup.h"
#include "View.h"
#include "engine/data/Describe.h"

COMPONENT(SortingGroup);

void SortingGroup::OnShade(View& view) {
    view.sort.layer = std::int8_t(layer.index);
    view.sort.order = std::int16_t(std::clamp(order, -32768, 32767));
    if (alpha < 1) view.Fade(alpha);
    else view.Group();
}
