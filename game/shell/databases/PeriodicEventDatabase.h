#pragma once
#include "GenericDatabase.h"
#include "engine/data/Thing.h"
#include "game/core/helpers/Attributes.h"
#include "game/core/helpers/Chance.h"
#include "game/core/messaging/MessageID.h"

namespace KivoWorld::House::Database {

/// What the template of a toy activity carries, so that events can start it.
struct IActivity { virtual ~IActivity() = default; };

namespace Base {

#define PERIODIC_EVENT_TYPES(TYPE) TYPE(Dialogue, 0) TYPE(Bark, 1) TYPE(Activity, 2) TYPE(Forward, 3)
ENUM_TABLE(PeriodicEventType, PERIODIC_EVENT_TYPES)

/// Something that happens in the house now and then: a message by other names.
struct PeriodicEvent {
    PeriodicEventType EventType{};
    DialogueAttribute() int DialogueId = 0;         ///< each type reads its own fields
    BarkAttribute() int BarkId = 0;
    Ref<SceneObject> ActivityPrefab;
    Core::Messaging::MessageID MessageID{};
    Ref<Tracked> UserData;
    std::string Description = "Event name";

    void TriggerEvent() const;

    BOOST_DESCRIBE_CLASS(PeriodicEvent, (), (EventType, DialogueId, BarkId, ActivityPrefab, MessageID, UserData, Description), (), ())
};

/// Events to draw from, never the same twice in a row.
struct PeriodicEventList {
    std::string Name = "New category";
    std::vector<PeriodicEvent> Entries;

    /// Null if there is none.
    const PeriodicEvent* GetRandomEntry();
    std::vector<std::string> ListEntriesName() const;

private:
    Core::Helpers::NeverTwice _draw;

    BOOST_DESCRIBE_CLASS(PeriodicEventList, (), (Name, Entries), (), ())
};

}

class PeriodicEventDatabase : public ListGenericDatabase<Base::PeriodicEventList> {
public:
    std::optional<Names> ListEntryNames() const override {
        return NamesBy([](const auto& one) { return one.Name + " {" + std::to_string(one.Entries.size()) + "}"; });
    }
    std::string ObjectName() const override { return "Event"; }

    BOOST_DESCRIBE_CLASS(PeriodicEventDatabase, (ListGenericDatabase<Base::PeriodicEventList>), (), (), ())
};

}
