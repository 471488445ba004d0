#pragma once
#include "game/house/characters/decision/ActorState.h"

namespace KivoWorld::House {

/// Passes the time: dances, sits, builds, sleeps. What that is, the character's machine knows; here stand its parameters, which go back to 0
/// in the end.
class PastimeState : public ActorState {
    void OnEnter() override;
    void OnExit() override;

    std::map<std::string, float> _parameters;

    BOOST_DESCRIBE_CLASS(PastimeState, (ActorState), (), (), (_parameters))
};

}
