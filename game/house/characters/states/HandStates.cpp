/*
 * Turns the animation flags for being dragged and for falling on when a character enters the state
 * and off when it leaves.
 */
#include "HandStates.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"

namespace KivoWorld::House {

COMPONENT(DraggedState);
COMPONENT(DroppingState);
COMPONENT(ActivityState);

static constexpr char FALLING_PARAM[] = "falling";

void DraggedState::OnEnter() {
    KillTweens(Actor()->Object());                  // it may just have hopped off a seat
    Actor()->Bridge()->SetAnimationBool(DRAGGED_PARAM, true);
}

void DraggedState::OnExit() { Actor()->Bridge()->SetAnimationBool(DRAGGED_PARAM, false); }

void DroppingState::OnEnter() { Actor()->Bridge()->SetAnimationBool(FALLING_PARAM, true); }

void DroppingState::OnExit() {
    Actor()->Bridge()->SetAnimationBool(FALLING_PARAM, false);
    // Leaving may also cut the state short, so the body's position sequence is ended here and
    // cannot go on moving the character in the next state.
    Actor()->Bridge()->KillPositionSequence();
}

}
