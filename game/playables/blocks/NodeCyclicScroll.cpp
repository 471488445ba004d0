/*
 * Places each node along one direction by a running offset, wrapped around the total width that is
 * summed on creation.
 */
#include "NodeCyclicScroll.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(NodeCyclicScroll);

void NodeCyclicScroll::OnCreate() {
    for (const auto& node : _nodes) _totalWidth += node.NodeWidth;
}

void NodeCyclicScroll::SetOffset(float offset) {
    float begin = std::fmod(_offsetScale * offset, _totalWidth);
    for (const auto& node : _nodes) {
        // Four nodes of width 3 make 12 in all: an offset of 5 gives places 5, -4, -1 and 2.
        float place = std::fmod(begin, _totalWidth);
        if (place > _totalWidth / 2) place -= _totalWidth;
        else if (place < -_totalWidth / 2) place += _totalWidth;
        node.Node->position = place * _direction;
        begin += node.NodeWidth;
    }
}

}
