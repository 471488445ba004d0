/*
 * Sets the configured animation parameters on entering and puts the same ones to 0 on leaving,
 * whatever they were before.
 */
#include "PastimeState.h"
#include "engine/data/Describe.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"

namespace KivoWorld::House {

COMPONENT(PastimeState);

void PastimeState::OnEnter() {
    for (const auto& [parameter, value] : _parameters) Actor()->Bridge()->Set(parameter, value);
}

void PastimeState::OnExit() {
    for (const auto& [parameter, value] : _parameters) Actor()->Bridge()->Set(parameter, 0);
}

}
