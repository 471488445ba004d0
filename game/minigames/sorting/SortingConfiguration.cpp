/*
 * Picks what a level is made of and remembers whose turn it is between calls. Types go by their
 * place in the list, from 0 on, and the derived class says which things belong to a number and
 * whether something takes them in. Check uses the same answers to tell what the data lacks.
 */
#include "SortingConfiguration.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include <numeric>

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

BASE(SortingConfiguration);

// Filled on first use with the numbers of the types: three types give 0, 1, 2. Later calls return
// the same picker, so its turns go on.
KivCommon::RandomListInTurn<int>& SortingConfiguration::RandomTrashType() {
    if (_randomTrashType) return *_randomTrashType;
    std::vector<int> types(_trashTypes.size());
    std::iota(types.begin(), types.end(), 0);
    return _randomTrashType.emplace(std::move(types));
}

// The things of a type are asked for once and kept, so GetAny goes on with its turns instead of
// starting over at each call.
Ref<TrashSortingTrash> SortingConfiguration::GetRandomTrashByType(int type) {
    auto found = _cacheRandomTrashList.find(type);
    if (found == _cacheRandomTrashList.end()) found = _cacheRandomTrashList.emplace(type, TrashsOf(type)).first;
    return found->second.GetAny();
}

Ref<TrashSortingMoveCatcher> SortingConfiguration::GetRandomMoveCatcher() const {
    return _moveCatchers.empty() ? nullptr : Core::Helpers::Extensions::ListExtensions::RandomEntry(_moveCatchers);
}

std::optional<TrashTypeConfig> SortingConfiguration::GetTrashType(int index) const {
    if (index < 0 || index >= TypeCount()) return std::nullopt;
    return _trashTypes[std::size_t(index)];
}

void SortingConfiguration::Check(const Tell& tell) const {
    for (int type = 0; type < TypeCount(); ++type) {
        const std::string& name = _trashTypes[std::size_t(type)].Name;
        const auto things = TrashsOf(type);
        if (!HasPlaceFor(type)) tell("nothing takes in '" + name + "'");
        if (things.empty()) tell("there are no things of the type '" + name + "'");
        for (const auto& thing : things)
            if (!thing->Get<BcUpdateGoal>()) tell("'" + thing->Object().name + "' counts for no goal: it needs a BcUpdateGoal");
    }
}

}
