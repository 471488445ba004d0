/*
 * Finds the room and the things for a type number in two lists of the asset, and adds a check that
 * each thing has its position in the room where it belongs.
 */
#include "TidyUpRoomConfiguration.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::TidyUpRoom {

ASSET(TidyUpRoomConfiguration);

// The first entry with that number wins. The pointer leads into the list itself, so it holds only
// as long as the list isn't changed.
template <class T> static const T* FirstOf(const std::vector<T>& all, int type) {
    const auto found = std::ranges::find(all, type, &T::TrashType);
    return found == all.end() ? nullptr : &*found;
}

const RoomConfig* TidyUpRoomConfiguration::GetRoomByType(int type) const { return FirstOf(_trashRooms, type); }
const TrashItemsConfig* TidyUpRoomConfiguration::GetItemsType(int type) const { return FirstOf(_trashs, type); }

// A number without an entry gives an empty list, which the base check reports as a type without
// things.
std::vector<Ref<TrashSortingTrash>> TidyUpRoomConfiguration::TrashsOf(int type) const {
    const auto* items = GetItemsType(type);
    return items ? items->Prefabs : std::vector<Ref<TrashSortingTrash>>();
}

// Types without a room are passed over here, as there is nothing to look the position up in.
void TidyUpRoomConfiguration::Check(const Tell& tell) const {
    SortingConfiguration::Check(tell);
    for (const auto& [type, things] : _trashs)
        for (const auto& thing : things)
            if (const RoomConfig* room = GetRoomByType(type); room && !room->Prefab->PositionOf(*thing))
                tell("'" + thing->Object().name + "' has no place in '" + room->Prefab->Object().name + "'");
}

}
