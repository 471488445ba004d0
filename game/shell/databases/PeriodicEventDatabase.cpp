/*
 * Turns a record of a periodic event into one message on the message bus, and draws such a record
 * from a list. The type of the record decides which of its fields are read; dialogues and barks
 * are first looked up by id in their databases. A drawn entry can be null, so check it before
 * triggering.
 */
#include "PeriodicEventDatabase.h"
#include "BarkDatabase.h"
#include "DialogueDatabase.h"
#include "Resource.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House::Database::Base {

using Core::Messaging::MessageCenter, Core::Messaging::MessageReceiverID;

// Each case returns as soon as it has sent its message. Getting past the switch therefore means
// that the target wasn't found, and that ends in the warning.
void PeriodicEvent::TriggerEvent() const {
    using enum Core::Messaging::MessageID;
    MessageCenter& bus = MessageCenter::Instance();
    switch (EventType) {
    case PeriodicEventType::Dialogue:
        if (const Dialogue* dialogue = Resource::DialoguesDatabase()->Get(DialogueId))
            return bus.TriggerEvent(Gameplay_DialogueRequired, dialogue->DialogueAsset, MessageReceiverID{dialogue->ActorId});
        break;
    case PeriodicEventType::Bark:
        if (const Bark* bark = Resource::BarkDatabase()->Get(BarkId))
            return bus.TriggerEvent(Gameplay_Bark, BarkId, MessageReceiverID{bark->ActorId});
        break;
    case PeriodicEventType::Activity:
        if (ActivityPrefab)
            if (const auto activity = ActivityPrefab->Get<IActivity>()) return bus.TriggerEvent(Gameplay_StartActivity, activity);
        break;
    case PeriodicEventType::Forward:
        return bus.TriggerEvent(MessageID, UserData, MessageReceiverID::DES_MESSAGE);
    }
    Log::Warning("the event '" + Description + "' leads nowhere");
}

const PeriodicEvent* PeriodicEventList::GetRandomEntry() {
    // The empty test comes first, so nothing is drawn from a range of zero. The pointer leads into
    // Entries and is invalid once that vector reallocates.
    return Entries.empty() ? nullptr : &Entries[std::size_t(_draw.Draw(int(Entries.size())))];
}

std::vector<std::string> PeriodicEventList::ListEntriesName() const {
    std::vector<std::string> names;
    for (const PeriodicEvent& event : Entries) names.push_back(event.Description);
    return names;
}

}
