#pragma once
#include "engine/motion/Tween.h"
#include "game/actions/InvokableGroup.h"

namespace KivoWorld::Playables { class SingleSequenceAnimator; }

// Waiters who pass behind the guests.

namespace KivoWorld::Playables::CategoryGames::DumplingDash {

/// Walks to its end, perhaps with a stop on the way. It never changes its height.
class FrogMoveAnimation : public Component {
public:
    static constexpr float IdleTime = 2.2f, Speed = 2.6f;           // seconds, units a second

    void PlayRandomMoveSequence();
    void MoveDirectly();
    void StateIdle();
    void StateMove();
    void MoveTween(const SceneObject& target, float time);
    void TryKillMoveTween() { _moveTween.Kill(); }

private:
    void OnDisable() override;
    Routine MoveWithStop();
    float TimeTo(const SceneObject& point) const;

    Ref<SingleSequenceAnimator> _idle, _walk;
    Ref<SceneObject> _endPosition, _middlePosition;
    Tween _moveTween;

    BOOST_DESCRIBE_CLASS(FrogMoveAnimation, (Component), (PlayRandomMoveSequence, MoveDirectly), (), (_idle, _walk, _endPosition, _middlePosition))
};

struct FrogData {
    Ref<FrogMoveAnimation> Frog;
    float Delay = 0;                                ///< seconds after the one before
    BOOST_DESCRIBE_CLASS(FrogData, (), (Frog, Delay), (), ())
};

class FrogGroup : public InvokableGroup {
public:
    void InvokeAction() override { Start(SendAll()); }
    float GetInvokableTime() const override { return 0.1f; }

private:
    Routine SendAll();

    std::vector<FrogData> _frogEntries;

    BOOST_DESCRIBE_CLASS(FrogGroup, (InvokableGroup), (), (), (_frogEntries))
};

}
