#pragma once
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Playables {

/// Walks in from its start to its end, and out again. All its walks last equally long.
class BcMoveTween : public Component, public Core::Base::Initializable {
public:
    Ref<SceneObject> TransformToMove;

    /// Puts the walker at its start.
    void Initialize() override;

    /// Asked of a walker that is off, they do nothing and never call.
    void StartIntroIn(std::function<void()> complete);
    void StartIntroOut(std::function<void()> complete);
    void StartIntroIn() { StartIntroIn({}); }
    void StartIntroOut() { StartIntroOut({}); }
    void SetToEndPosition();
    /// Seconds; drawn when first asked for.
    float RandomizedTime();
    void OnReachDestination(BcMoveTween& animal);

private:
    void OnDestroy() override { _moveTween.Kill(); }
    Routine Walk(Ref<SceneObject> destination, std::function<void()> complete);
    void ShowWalking(bool isWalking);

    Ref<SceneObject> _endPosition, _startPosition;
    float _walkTimeMax = 2.2f, _walkTimeMin = 1.5f;
    Ref<StateMachine> _animator;
    std::string _moveAnimationName = "walking";
    float _randomizedTime = -1;                     // not drawn yet
    Tween _moveTween;

    BOOST_DESCRIBE_CLASS(BcMoveTween, (Component), (TransformToMove, (void ()) StartIntroIn, (void ()) StartIntroOut, SetToEndPosition), (),
                         (_endPosition, _startPosition, _walkTimeMax, _walkTimeMin, _animator, _moveAnimationName))
};

}
