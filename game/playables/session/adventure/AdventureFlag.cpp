/*
 * Shows one stop as open or reached. `Initialized` stores the index first, because `OriginalState`
 * picks the sign by it and `at` throws if none exists.
 */
#include "AdventureFlag.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(AdventureFlag);

void AdventureFlag::Initialized(int pathIndex, bool isReached) {
    _pathIndex = pathIndex;
    isReached ? ReachTheGoal() : OriginalState();
}

void AdventureFlag::OriginalState() {
    _flag->art = _flagAssets.at(std::size_t(_pathIndex));
    _dot->art = _dotYellowAsset;
}

void AdventureFlag::ReachTheGoal() {
    _dot->art = _dotGreenAsset;
    _flag->Object().SetActive(false);
    _onReachTheGoal();
}

}
