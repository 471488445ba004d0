#pragma once
#include "PlayablesTransition.h"
#include "engine/motion/Tween.h"
#include "game/playables/loop/TransitionAnimation.h"

namespace KivoWorld::Playables {

/// What is seen between two games of a session: a background slides in, and before it somebody passes the time until the next game
/// stands. Then all of it leaves again.
class PlayablesTransitionController : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;

    /// Covers the game. Touches are off meanwhile.
    void ForwardTransition(const Handler<>& covered);
    /// Uncovers the next one.
    void BackwardTransition(const Handler<>& uncovered);
    /// Between the two.
    bool IsInForward() const { return _isInForward; }

private:
    void OnDestroy() override { DestroyTransition(); }
    void Reset();
    void LoadGameTransition();
    void EnableAnimations();
    void DiableAnimations();
    void DestroyTransition();
    void KillSequences();

    Ref<SceneObject> _backgroundStartPosition, _backgroundEndPosition, _backgroundObject;
    Ref<TransitionAnimation> _transitionAnimation;
    Ref<SceneObject> _charactersStartPosition, _charactersPausePosition, _charactersUpwardPosition, _charactersObjectsRoot;
    Ref<PlayablesTransitionTable> _gameTransitionTable;

    Ref<PlayablesTransition> _currentGameTransition;
    Tween _forwardSequence, _backwardSequence;
    bool _isInForward = false;

    BOOST_DESCRIBE_CLASS(PlayablesTransitionController, (Component), (), (),
        (_backgroundStartPosition, _backgroundEndPosition, _backgroundObject, _transitionAnimation, _charactersStartPosition,
         _charactersPausePosition, _charactersUpwardPosition, _charactersObjectsRoot, _gameTransitionTable))
};

}
