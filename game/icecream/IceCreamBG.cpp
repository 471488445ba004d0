/*
 * Keeps two background pieces side by side around the scroll position.
 */
#include "IceCreamBG.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(IceCreamBG);

void IceCreamBG::SetScrollPosition(float position) {
    const float width = _scrollLimit.y - _scrollLimit.x;
    // At width 10, position 10.5 makes the offset 10: the pieces stand at 0.5 and 10.5.
    if (std::abs(position - _currentOffset) > width) {
        std::swap(_followNode1, _followNode2);
        _currentOffset += position > _currentOffset ? width : -width;
    }
    _followNode1->position.x = position - _currentOffset;
    _followNode2->position.x = position - _currentOffset + width;
}

}
