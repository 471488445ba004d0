#pragma once
#include "engine/motion/Tween.h"
#include "game/house/characters/decision/ActorState.h"

namespace KivoWorld::House {

/// Passes the time: dances, sits, builds, sleeps. What that is, the character's machine knows; here stand its parameters, which go back to 0
/// in the end. With a seat the character hops up there, and down again.
class PastimeState : public ActorState {
    void OnEnter() override;
    void OnExit() override;
    Tween HopTo(float height);

    std::map<std::string, float> _parameters;
    Ref<SceneObject> _seat;

    float _floor = 0;

    BOOST_DESCRIBE_CLASS(PastimeState, (ActorState), (), (), (_parameters, _seat))
};

}
