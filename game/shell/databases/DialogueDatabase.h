/*
 * Holds the dialogue records and gives two views of them by character: the names of one
 * character's dialogues, and the record at a position among them. Both walk the list in the same
 * order, so an index into the names is the number that finds the record.
 */
#pragma once
#include "GenericDatabase.h"

namespace KivoWorld::House::Database {
namespace Base {

struct Dialogue {
    std::string Name = "New dialogue";
    Ref<Asset> DialogueAsset;                       ///< the graph
    std::string Description = "where is it used?";
    int ActorId = 0;                                ///< who speaks
    BOOST_DESCRIBE_CLASS(Dialogue, (), (Name, DialogueAsset, Description, ActorId), (), ())
};

}

class DialogueDatabase : public ListGenericDatabase<Base::Dialogue> {
public:
    static constexpr char DB_NAME[] = "Dialogue";

    /// The names of a character's dialogues.
    Names ListFilteredByActor(int actorId) const {
        Names names;
        for (const Base::Dialogue& one : Database)
            if (one.ActorId == actorId) names.push_back(one.Name);
        return names;
    }
    /// The character's nth dialogue; null if it has fewer.
    Base::Dialogue* ResolveByActor(int actorId, int dialogueId) {
        // The number counts down on the character's own records alone: with actors 2, 5, 2 and
        // dialogueId 1, actor 2 gets the third record.
        for (Base::Dialogue& one : Database)
            if (one.ActorId == actorId && dialogueId-- == 0) return &one;
        return nullptr;
    }

    std::optional<Names> ListEntryNames() const override { return NamesBy([](const auto& one) { return one.Name; }); }
    std::string ObjectName() const override { return DB_NAME; }

    BOOST_DESCRIBE_CLASS(DialogueDatabase, (ListGenericDatabase<Base::Dialogue>), (), (), ())
};

}
