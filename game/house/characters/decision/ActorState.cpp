/*
 * Drives the triggers of a state through its stay. They are gathered at creation, reset and
 * started on entry, asked in order by ExecuteState, and reset on exit.
 */
#include "ActorState.h"
#include "ActorDecision.h"
#include "DecisionTrigger.h"
#include "engine/data/Describe.h"
#include "game/house/characters/body/ActorBridge.h"

namespace KivoWorld::House {

COMPONENT(ActorState);

void ActorState::OnCreate() {
    _stateName = Object().name;
    // Starting at the parent keeps the state from finding itself.
    _parentState = Object().Parent()->GetAbove<ActorState>();
    if (_triggersOn.empty()) _triggersOn.push_back(Object());
    for (const auto& place : _triggersOn) std::ranges::copy(place->GetAll<DecisionTrigger>(), std::back_inserter(_triggers));
}

void ActorState::OnBeforeEnter(ActorDecision& actor) {
    _actor = actor;
    // For whoever looks at the scene: which way led here.
    const auto& from = actor.PrevState();
    // Built from the stored name, so suffixes do not pile up: Walk entered through trigger 12
    // reads Walk[12].
    Object().name = _stateName + "[" + (from ? std::to_string(from->LastTriggerInstanceID()) : "*") + "]";
    if (const auto& body = actor.Bridge()) body->EnableDraggable(!_doNotAllowDragging);
    for (const auto& trigger : _triggers) {
        trigger->ResetTrigger();
        trigger->TriggerStart(actor);
    }
    OnBeforeEnterCallback();
    OnEnter();
    _onEnterAction();
}

void ActorState::OnBeforeExit() {
    Object().name = _stateName;
    for (const auto& trigger : _triggers) trigger->ResetTrigger();
    OnExit();
    _onExitAction();
}

void ActorState::ExecuteState() {
    for (const auto& trigger : _triggers)
        if (const auto next = trigger->TriggeredState()) {
            // Noted before the change, because the next state reads it on entry. Returning at the
            // first open trigger leaves the later ones unasked in this frame.
            _lastTriggerInstanceID = trigger->InstanceID();
            return _actor->ChangeState(next);
        }
}

}
