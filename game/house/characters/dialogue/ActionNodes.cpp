/*
 * Carries out the actions that a dialogue can end in. Each Trigger turns the ids or templates
 * stored in its node into an effect: a message, an event from a database list, a replayed director
 * or a new object. Where a lookup finds nothing, the node warns or quietly does nothing.
 */
#include "ActionNodes.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/motion/Director.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/food/ItemSpawnAnimation.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/databases/BarkDatabase.h"
#include "game/shell/databases/PeriodicEventDatabase.h"
#include "game/shell/databases/PropsDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House::Dialogue {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
using Database::Resource;
PART(EntryPlayables);
PART(TriggerBark);
PART(TriggerEvent);
PART(SceneAnimation);
PART(SpawnObject);
COMPONENT(SceneProp);

void EntryPlayables::Trigger() {
    Data::MinigameEntry entry;
    if (Catalogue::World::TryFindMinigameEntry(_minigameType, entry)) MessageCenter::Instance().TriggerEvent(MessageID::Common_GotoPlayables, entry);
}

void TriggerBark::Trigger() {
    const auto* bark = Resource::BarkDatabase()->Get(BarkId);
    if (!bark) return Log::Warning("there is no bark " + std::to_string(BarkId), Graph().Path());
    // The receiver comes from the bark's own entry, which addresses the message to the character
    // it belongs to.
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_Bark, BarkId, MessageReceiverID{bark->ActorId});
}

void TriggerEvent::Trigger() {
    // Refilled once the round is used up: with three events, the fourth call starts anew and may
    // draw the one that came last.
    if (_cachedEvents.empty()) _cachedEvents = Events;
    if (_cachedEvents.empty()) return;
    const auto drawn = _cachedEvents.begin() + Core::Helpers::Extensions::ListExtensions::RandomInt(int(_cachedEvents.size()));
    // A copy, because erasing the entry ends the life of what the iterator points to.
    const EventSelection event = *drawn;
    _cachedEvents.erase(drawn);
    const auto* list = Resource::PeriodicEventDatabase()->Get(event.CategoryId);
    // The entry has left the round by now, so one that leads nowhere still uses its turn. The test
    // for negative values must come before the cast to an unsigned index below.
    if (!list || event.EventId < 0 || event.EventId >= int(list->Entries.size())) return Log::Warning("there is no event " + std::to_string(event.EventId) + " in list " + std::to_string(event.CategoryId), Graph().Path());
    list->Entries[std::size_t(event.EventId)].TriggerEvent();
}

void SceneAnimation::Trigger() {
    const auto* prop = Resource::PropsDatabase()->Get(PropsId);
    // An unknown prop gives an empty list, so the loop body never reads a null prop.
    for (const auto& thing : prop ? World::Get().All<SceneProp>() : std::vector<Ref<SceneProp>>())
        if (thing->Guid() == prop->SerializedGuid)
            if (const auto director = thing->Get<Director>()) return director->Replay();
}

void SpawnObject::Trigger() {
    if (ObjectToSpawn.empty()) return;
    // A null entry may be drawn and then spawns nothing. The template need not carry the
    // animation, as it is added to the new object when absent.
    if (const auto& chosen = Core::Helpers::Extensions::ListExtensions::RandomEntry(ObjectToSpawn))
        chosen->Instantiate()->GetOrAdd<ItemSpawnAnimation>()->DoSpawn();
}

}
