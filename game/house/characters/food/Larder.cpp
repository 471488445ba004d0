/*
 * Fills the empty slots from the template whenever it is enabled.
 */
#include "Larder.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(Larder);

void Larder::OnEnable() {
    const auto all = _supply->Children();
    _things.resize(all.size());
    // Slot and template child share an index; things still there are kept.
    for (std::size_t i = 0; i < all.size(); ++i)
        if (!_things[i]) _things[i] = all[i]->Instantiate(&Object());
}

}
