/*
 * Keeps hold of its one bounce, so that a new call, a call to TryKillSequence or the end of the
 * component can stop it before it writes to the object again.
 */
#pragma once
#include "engine/motion/Tween.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::Playables::CategoryGames::DumplingDash {

/// Draws the eye to the number on the card.
class CardNumberBounce : public Invokable {
public:
    static constexpr float BounceScale = 1.4f;

    void InvokeAction() override;
    void TryKillSequence() { _bounce.Kill(); }

private:
    void OnDestroy() override { TryKillSequence(); }

    int _iterations = 1;
    Ref<SceneObject> _transform;
    Tween _bounce;

    BOOST_DESCRIBE_CLASS(CardNumberBounce, (Invokable), (TryKillSequence), (), (_iterations, _transform))
};

}
