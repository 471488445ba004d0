#pragma once
#include "engine/core/Delay.h"
#include "engine/motion/Tween.h"
#include "game/core/base/IInitializable.h"
#include "game/playables/blocks/BcTappable.h"

class ClipPlayer;
class SortingGroup;
struct DrawingLayer;
namespace KivCommon { class SoundInfo; }
namespace KivoWorld::Playables {
class Bubble;
class SingleSequenceAnimator;
}

namespace KivoWorld::Playables::CategoryGames::Tracing {

class SequenceItemController;

/// A leaf that comes up in the water and bobs until it is tapped.
class LotusLeaf : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    void Show();
    template <class T> void AddListener(T* owner, void (T::*call)()) { _tappable->OnTapAndReleaseEvent.Add(owner, call); }
    template <class T> void RemoveListener(T* owner, void (T::*call)()) { _tappable->OnTapAndReleaseEvent.Remove(owner, call); }

    void StartAllRepeatingInvokes();
    void CancelAllRepeatingInvokes();
    void Bounce();
    void BounceAndRecover();
    void PlayAnimation();

private:
    void OnDestroy() override;

    Ref<BcTappable> _tappable;
    Ref<SingleSequenceAnimator> _animator;                  // rings in the water
    Ref<KivCommon::SoundInfo> _onshowSound;
    Tween _bounceSequence, _showTween;
    Delay _bounces, _rings;

    BOOST_DESCRIBE_CLASS(LotusLeaf, (Component), (), (), (_tappable, _animator, _onshowSound))
};

/// One of the things that are counted. It comes onto its leaf when that is tapped, and shows how many there are by then.
class SequenceItem : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    void Setup(SequenceItemController& controller, const DrawingLayer& layer, int order);
    void MoveIn();
    void MoveOut();

private:
    static constexpr const char *IdleName = "idle", *MoveInName = "moveIn", *MoveOutName = "moveOut";

    void OnTouchAndRelease();
    void PlayBubbleAndSound();
    void PlayMoveIn();
    void PlayMoveOut();
    void PlayIdleRandomly();
    void StopLoopableAnimation() { _loopableAnimationCoroutine.Stop(); }
    Routine Idle();

    Ref<LotusLeaf> _lotusLeaf;
    Ref<ClipPlayer> _animator;                              // with clips of the names above
    Ref<Bubble> _bubble;
    bool _bubblePlayAfterAnim = true;                       // it rests only once it has come
    Ref<SortingGroup> _sortingGroup;
    Ref<KivCommon::SoundInfo> _onshowSound, _onExitSound;
    Ref<SequenceItemController> _sequenceItemCtlr;
    Routine _loopableAnimationCoroutine;
    bool _tapped = false;

    BOOST_DESCRIBE_CLASS(SequenceItem, (Component), (), (), (_lotusLeaf, _animator, _bubble, _bubblePlayAfterAnim, _sortingGroup, _onshowSound, _onExitSound))
};

}
