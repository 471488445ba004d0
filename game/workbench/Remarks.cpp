/*
 * Ties a hero to the databases. Say answers a bark with one of its entries, chosen at random, as
 * an animation and a spoken line; Touch triggers a random event from the list that _whenTouched
 * names, and does nothing without a list or an entry.
 */
#include "Remarks.h"
#include "engine/data/Describe.h"
#include "engine/motion/Speech.h"
#include "engine/motion/StateMachine.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/databases/ActorDatabase.h"
#include "game/shell/databases/BarkDatabase.h"
#include "game/shell/databases/PeriodicEventDatabase.h"
#include "game/shell/databases/Resource.h"

using namespace KivoWorld;
using House::Database::Resource;

COMPONENT(Remarks);

void Remarks::OnStart() {
    using namespace KivoWorld::Core::Messaging;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Gameplay_Bark, this, &Remarks::Say, {int(_actor)});
}

void Remarks::Touch() {
    auto* list = Resource::PeriodicEventDatabase()->Get(_whenTouched);
    if (const auto* event = list ? list->GetRandomEntry() : nullptr) event->TriggerEvent();
}

void Remarks::Say(int bark) {
    const auto& line = KivoWorld::Core::Helpers::Extensions::ListExtensions::RandomEntry(Resource::BarkDatabase()->Get(bark)->Animations);
    // The entry holds an index, which the actor's own list turns into a state, so that list and
    // the barks must agree in order.
    Get<StateMachine>()->Play(Resource::ActorDatabase()->Get(int(_actor))->AnimatorStates[std::size_t(line.AnimationIndex)]);
    // Without a cached entry for the key, the animation plays and nothing is said.
    if (const auto* said = line.Db->Get().GetCacheEntry(line.LocalizationKey)) Get<Speech>()->Say(said->GetLocalizedClip());
}
