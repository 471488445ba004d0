#pragma once
#include "common/input/KivDrag.h"
#include "game/jobs/runner/JobBlock.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "engine/draw/Particles.h"

namespace KivoWorld::Jobs {

/// A tin that fills as long as a filler is held into it.
class MoveWhileTriggered : public Component {
public:
    Event<MoveWhileTriggered&> OnEnter, OnExit;
    Event<> OnFillAction;
    void Initialize(Ref<Collider> filler) { _filler = filler; }
    bool IsFull() const { return !Get<Collider>()->IsEnabled(); }

private:
    void OnDestroy() override { _movingTween.Kill(); }
    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;
    void Filled();

    Ref<SceneObject> _targetLocalPosition;                  // where the filling stands when the tin is full
    float _movingDuration = 1;
    Ref<SceneObject> _toMove, _fillFeedback;                // the filling, and what is seen instead when it is full
    Ref<Collider> _filler;
    Tween _movingTween;

    BOOST_DESCRIBE_CLASS(MoveWhileTriggered, (Component), (OnFillAction), (), (_targetLocalPosition, _movingDuration, _toMove, _fillFeedback))
};

/// A bag of batter. Its block ends when all tins are full.
class DraggableFiller : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    /// The hint leads it to the next tin.
    void AddHint();

private:
    void OnCreate() override;
    void OnDestroy() override;
    void OnPause(bool) override { _kivDrag2D->ForceStopDragging(); }
    void DragStarted(KivCommon::KivDrag& drag);
    void DragEnded(KivCommon::KivDrag& drag);
    void StartFilling(MoveWhileTriggered& container);
    void StopFilling(MoveWhileTriggered& container);
    void StopEffects();
    void CheckFull();

    Angles _ondragRotation, _onoriginRotation;
    Ref<JobBlockInteger> _jobBlock;                         // else the one above
    Ref<Collider> _fillerCollider;                          // its tip
    Ref<Particles> _squishParticle;
    Ref<Playables::SingleSequenceAnimator> _singleSequenceAnimator;
    Ref<KivCommon::SoundInfo> _pourMixtureSound;
    std::vector<Ref<MoveWhileTriggered>> _moveWhileTriggered;   // still to be filled; if none are named, all of the block
    Ref<MoveWhileTriggered> _lastTriggered;
    Ref<KivCommon::KivDrag2D> _kivDrag2D;
    Vec3 _place{0};
    Tween _moveTweener, _rotationTween;
    int _pourMixtureSoundId = -1;

    BOOST_DESCRIBE_CLASS(DraggableFiller, (Component), (AddHint), (),
        (_ondragRotation, _jobBlock, _fillerCollider, _squishParticle, _singleSequenceAnimator, _pourMixtureSound, _moveWhileTriggered))
};

}
