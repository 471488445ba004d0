#pragma once
#include "GenericDatabase.h"
#include "VectorImage.h"
#include "game/shell/data/ContentTypes.h"
#include "game/shell/data/RewardTypes.h"

namespace KivoWorld::House::Database {
namespace Base {

/// What a finished play of an item earns.
struct PlayableEntry {
    Data::MinigameType Type{};                      ///< in no other entry of the database
    Data::GameRewardPointType GameRewardPointType{};
    VectorImage StampSVG;
    BOOST_DESCRIBE_CLASS(PlayableEntry, (), (Type, GameRewardPointType, StampSVG), (), ())
};

struct PlayableList {
    std::string Name = "New Playable List";
    std::vector<PlayableEntry> Playables;

    /// Null if there is none.
    const PlayableEntry* Find(Data::MinigameType type) const {
        const auto found = std::ranges::find(Playables, type, &PlayableEntry::Type);
        return found == Playables.end() ? nullptr : &*found;
    }
    void Add() { Playables.emplace_back(); }

    BOOST_DESCRIBE_CLASS(PlayableList, (), (Name, Playables), (), ())
};

}

class PlayableDatabase : public ListGenericDatabase<Base::PlayableList> {
public:
    static constexpr char DB_NAME[] = "PlayableList";

    /// In the first list that has it; null if none does.
    const Base::PlayableEntry* Find(Data::MinigameType type) const {
        for (const Base::PlayableList& list : Database)
            if (const auto* found = list.Find(type)) return found;
        return nullptr;
    }
    /// The name of the first list that has another entry of the same type.
    std::optional<std::string> CheckPlayable(const Base::PlayableEntry& playable) const {
        for (const Base::PlayableList& list : Database)
            for (const Base::PlayableEntry& one : list.Playables)
                if (&one != &playable && one.Type == playable.Type) return list.Name;
        return std::nullopt;
    }

    std::optional<Names> ListEntryNames() const override { return NamesBy([](const auto& one) { return one.Name; }); }
    std::string ObjectName() const override { return DB_NAME; }

    BOOST_DESCRIBE_CLASS(PlayableDatabase, (ListGenericDatabase<Base::PlayableList>), (), (), ())
};

}
