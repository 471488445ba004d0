/*
 * Brings an actor to what calls it and chooses what it does on arrival. An urgent call goes into
 * the Args of the walking state and is signalled at once. A minor one is parked in a holder, where
 * a newer one replaces it, until the state has lasted long enough.
 */
#include "VisitTriggers.h"
#include "engine/data/Describe.h"
#include "game/house/characters/states/TalkingStates.h"
#include "game/house/characters/states/WalkingStates.h"

namespace KivoWorld::House {

COMPONENT(ComeHereItemTrigger);
COMPONENT(CancelComeHereItemTrigger);
COMPONENT(ReachItemTrigger);

void ComeHereItemTrigger::OnCreate() {
    SignalTrigger::OnCreate();
    AssertStateToEnter<GoToItemState>();
    _minorItemToReachInfoHolder = Object().GetAbove<MinorItemToReachInfoHolder>();
}

void ComeHereItemTrigger::TriggerStart(ActorDecision& actor) {
    SignalTrigger::TriggerStart(actor);
    // Entered at 10 s with the default of 1, the state takes minor items after 11 s.
    _timeToTriggerMinor = World::Get().time.now + _triggerMinorTime;
}

void ComeHereItemTrigger::OnComeHere(ItemToReachInfo item) {
    // The same message also calls a visit off, which is left to CancelComeHereItemTrigger.
    if (!item.Come) return;
    if (!item.Minor) {
        HandOn(item);
        _isSignalled = true;
    } else if (_minorItemToReachInfoHolder) _minorItemToReachInfoHolder->ItemToReachInfo = std::move(item);
}

void ComeHereItemTrigger::HandOn(const ItemToReachInfo& item) { static_cast<GoToItemState&>(*StateToEnter).Args = item; }

Ref<ActorState> ComeHereItemTrigger::TriggeredState() {
    if (const auto state = SignalTrigger::TriggeredState()) return state;
    if (!_acceptMinor || !_minorItemToReachInfoHolder || World::Get().time.now <= _timeToTriggerMinor) return nullptr;
    // The holder is emptied before the position is asked for, so an item that nobody can locate is
    // dropped and not tried again.
    auto item = std::exchange(_minorItemToReachInfoHolder->ItemToReachInfo, std::nullopt);
    if (!item || !item->UpdatePosition()) return nullptr;
    HandOn(*item);
    return StateToEnter;
}

void CancelComeHereItemTrigger::TriggerStart(ActorDecision& actor) {
    if (!dynamic_cast<GoToItemState*>(actor.CurrentState().Get()))
        throw std::runtime_error("Cancel come here item trigger can only being placed as a trigger inside of a GoToItemState!");
    SignalTrigger::TriggerStart(actor);
}

void ReachItemTrigger::OnReached() {
    _reached = true;
    if (!ItemToReachInfo) return;
    // The callback is taken out before it runs, so a second OnReached finds nothing to call.
    if (const auto tell = std::exchange(ItemToReachInfo->OnPositionReached, nullptr)) tell();
}

Ref<ActorState> ReachItemTrigger::TriggeredState() {
    if (!ItemToReachInfo || !_reached) return nullptr;
    // A dialogue comes before a bark, and each needs its own state assigned; failing both,
    // StateToEnter follows.
    if (_dialogueState && ItemToReachInfo->DialogueGraph) {
        _dialogueState->Args = ItemToReachInfo->DialogueGraph;
        return _dialogueState;
    }
    if (_barkState && ItemToReachInfo->BarkId != House::ItemToReachInfo::UNASSIGNED_BARK_ID) {
        _barkState->Args = ItemToReachInfo->BarkId;
        return _barkState;
    }
    return StateToEnter;
}

}
