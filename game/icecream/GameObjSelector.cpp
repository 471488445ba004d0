/*
 * Switches the nodes of a list by one index: Select shows only the node at it, the other type
 * those before it.
 */
#include "GameObjSelector.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/InvokeExtensions.h"

namespace KivoWorld::IceCream {

COMPONENT(GameObjSelector);

void GameObjSelector::SetIndex(int index) {
    if (index != _index) Playables::InvokeExtensions::InvokeArray(_onChanged);
    _index = index;
    for (int i = 0; i < GetCount(); ++i)
        if (const auto& node = _nodes[std::size_t(i)]) node->SetActive(_selectorType == GameObjSelectorType::Select ? i == index : i < index);
}

}
