/*
 * Turns events of the actor and calls from the scene into a flag that TriggeredState takes once.
 * Where an event is heard, Listen adds and removes the same receiver and method. A tap raises no
 * flag: it starts a random event and is logged.
 */
#include "SignalTriggers.h"
#include "engine/data/Describe.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/states/WalkingStates.h"
#include "game/shell/analytics/AnalyticsActorBehavior.h"
#include "game/shell/databases/PeriodicEventDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

COMPONENT(OnOffTrigger);
COMPONENT(EndWalkingTrigger);
COMPONENT(ForceIdleStateTrigger);
COMPONENT(DressingStateTrigger);
COMPONENT(IsDraggedTrigger);
COMPONENT(IsDroppedTrigger);
COMPONENT(TappedTrigger);

void EndWalkingTrigger::Listen(bool isOn) {
    if (isOn) _actor->OnStopMoving.Add(this, &EndWalkingTrigger::OnEndWalking);
    else _actor->OnStopMoving.Remove(this, &EndWalkingTrigger::OnEndWalking);
}

void ForceIdleStateTrigger::OnCreate() {
    DecisionTrigger::OnCreate();
    AssertStateToEnter<IdleOnComfortZoneState>();
}

void DressingStateTrigger::GoToDressingState(Ref<SceneObject> lookAt) {
    // The scene can call this while the state is not entered; the request is then dropped.
    if (!_actor) return;
    _isSignalled = true;
    // With nothing to look at, the actor turns to this trigger's own object.
    _actor->Bridge()->FaceTo(lookAt ? lookAt : Ref<SceneObject>(Object()));
}

void TappedTrigger::Listen(bool isOn) {
    if (isOn) _actor->OnBodyTapped.Add(this, &TappedTrigger::OnTapped);
    else _actor->OnBodyTapped.Remove(this, &TappedTrigger::OnTapped);
}

void TappedTrigger::OnTapped() {
    // Read first: should the event lead out of this state, _actor may be null afterwards.
    const int actorId = _actor->Bridge()->ActorId();
    auto* list = Database::Resource::PeriodicEventDatabase()->Get(_onTapped);
    // An unknown list or an empty entry skips the event, but the tap is still logged.
    if (const auto* event = list ? list->GetRandomEntry() : nullptr) event->TriggerEvent();
    Analytics::AnalyticsActorBehavior::LogTap(actorId);
}

}
