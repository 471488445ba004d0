/*
 * Draws a random key from a list and removes it, so the list shrinks with each draw until an error
 * is logged.
 */
#include "FilterPool.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(FilterPool);

std::string FilterPool::GetARandomFilter() {
    if (Filters.empty()) {
        Log::Error("no keys left to draw", Object().Path());
        return {};
    }
    const auto drawn = Filters.begin() + The<Random>().Between(0, int(Filters.size()));
    // Moved out before the erase, which invalidates the iterator.
    const std::string filter = std::move(*drawn);
    Filters.erase(drawn);
    return filter;
}

}
