#pragma once
#include "game/core/base/IInitializable.h"
#include "game/minigames/tracing/Trace.h"

namespace KivoWorld::Playables { class MultipleSequencesAnimator; }

namespace KivoWorld::Playables::CategoryGames::Tracing {

/// The frog that hops along a number. It looks where it goes, and croaks when it is left alone.
class Frog : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    void SwitchDirection(bool isRight);
    void PlayMoveIn() { Hop("moveIn"); }
    /// Again and again, as long as this is called.
    void PlayJump() {
        _moveIn.Cancel();
        Hop("jump");
    }
    void ResetTimerIdle();

private:
    void OnEnable() override;
    void OnDisable() override { _moveIn.Cancel(); }
    void OnUpdate() override;
    void Hop(const char* animation);

    Ref<MultipleSequencesAnimator> _animator;
    float _delayTime = 1.7f;                                // seconds until it hops for the first time
    bool _initRightDirection = true;
    float _nextIdle = 5;
    Delay _moveIn;

    BOOST_DESCRIBE_CLASS(Frog, (Component), (), (), (_animator, _delayTime, _initRightDirection))
};

/// A stroke of a number, with a frog for its pointer.
class TraceNumbers : public Trace {
    void MakePointer() override;
    void OnUpdate() override;
    void CheckProgress() override;

    Ref<Frog> _frog;

    BOOST_DESCRIBE_CLASS(TraceNumbers, (Trace), (), (), ())
};

}
