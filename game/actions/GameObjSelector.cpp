/*
 * Switches nodes on and off by one index, either a single node or a run from the first on.
 */
#include "GameObjSelector.h"
#include "InvokeExtensions.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(GameObjSelector);

void GameObjSelector::SetIndex(int index) {
    if (index != _index) InvokeExtensions::InvokeArray(_onChanged);
    _index = index;
    // At index 2, Select shows node 2 alone and Upgrade shows nodes 0 and 1; at -1 both show none.
    for (const bool isShown : {false, true})                // what goes makes way first
        for (int i = 0; i < GetCount(); ++i)
            if (const auto& node = _nodes[std::size_t(i)]; node && isShown == (_selectorType == GameObjSelectorType::Select ? i == index : i < index)) node->SetActive(isShown);
}

}
