#pragma once
#include "SortingConfiguration.h"
#include "TidyUpRooms.h"

namespace KivoWorld::Playables::CategoryGames::TidyUpRoom {

/// Everything that belongs into a room.
struct TrashItemsConfig {
    int TrashType = 0;
    std::vector<Ref<TrashSortingTrash>> Prefabs;
    BOOST_DESCRIBE_CLASS(TrashItemsConfig, (), (TrashType, Prefabs), (), ())
};
struct RoomConfig {
    int TrashType = 0;
    Ref<TidyUpRooms> Prefab;
    Ref<KivCommon::SoundInfo> TypeVoice;
    BOOST_DESCRIBE_CLASS(RoomConfig, (), (TrashType, Prefab, TypeVoice), (), ())
};

/// The rooms of the house, and their things.
class TidyUpRoomConfiguration : public SortingConfiguration {
public:
    // The first of that type; null if there is none.
    const RoomConfig* GetRoomByType(int type) const;
    const TrashItemsConfig* GetItemsType(int type) const;

    void Check(const Tell& tell) const override;

private:
    std::vector<Ref<TrashSortingTrash>> TrashsOf(int type) const override;
    bool HasPlaceFor(int type) const override { return GetRoomByType(type); }

    std::vector<TrashItemsConfig> _trashs;
    std::vector<RoomConfig> _trashRooms;

    BOOST_DESCRIBE_CLASS(TidyUpRoomConfiguration, (SortingConfiguration), (), (), (_trashs, _trashRooms))
};

}
