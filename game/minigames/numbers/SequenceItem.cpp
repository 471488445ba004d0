/*
 * A leaf rises, bobs and sends out rings until it is tapped; the tap then brings the counted thing
 * onto it. The leaf passes its tap event on to its item, which plays its arrival, shows and says
 * the controller's current number, and reports back so that the next tap gets the next one.
 * Initialize must come before MoveIn, since it connects the tap and leaves the item switched off.
 * Afterwards the item plays its idle clip with random rests until the controller calls MoveOut.
 */
#include "SequenceItem.h"
#include "SequenceItemController.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/SortingGroup.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "game/playables/blocks/Bubble.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/playables/blocks/TweenerHelper.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

using Presentation::SoundManagerGame;

COMPONENT(LotusLeaf);
COMPONENT(SequenceItem);

static constexpr float SHOWS = 0.2f;                        // seconds
static constexpr float DIPS = 0.6f, COMES_UP = 0.7f, DIPS_TO = 0.8f;
static constexpr double FIRST_RINGS = 0.7;
static constexpr float PRESSED_TO = 0.7f, PRESSED_FOR = 0.15f;
static constexpr float SHORTEST_REST = 3, LONGEST_REST = 10;

// The leaf

void LotusLeaf::Initialize() {
    // A second call ends here, so no listener is added twice.
    if (!BeginInitialize()) return;
    Object().scale = Vec3(0);
    AddListener(this, &LotusLeaf::CancelAllRepeatingInvokes);
    AddListener(this, &LotusLeaf::BounceAndRecover);
    AddListener(this, &LotusLeaf::PlayAnimation);
}

void LotusLeaf::Show() {
    SoundManagerGame::PlaySfx(_onshowSound, Object());
    _showTween.Kill();
    Object().scale = Vec3(0);
    _showTween = To<Vec3>(Object(), Object().scale, Vec3(1), SHOWS).Ease(Ease::OutBack).OnDone(this, &LotusLeaf::StartAllRepeatingInvokes);
}

// Both repeats share one random period, so the rings keep their distance from the dip. With a
// period of 2.5 the leaf dips at 0, 2.5 and 5 seconds, and the rings come at 0.7, 3.2 and 5.7,
// just after its lowest point at 0.6. A whole bounce takes 1.3 seconds, less than the shortest
// period of 2.
void LotusLeaf::StartAllRepeatingInvokes() {
    const double rate = The<Random>().Between(2.0f, 3.0f);
    _bounces = Every(rate, 0, this, &LotusLeaf::Bounce);
    _rings = Every(rate, FIRST_RINGS, this, &LotusLeaf::PlayAnimation);
}

void LotusLeaf::CancelAllRepeatingInvokes() {
    _bounces.Cancel();
    _rings.Cancel();
}

void LotusLeaf::Bounce() {
    _bounceSequence.Kill();
    SceneObject& leaf = Object();
    _bounceSequence = Sequence(this).Append(To<Vec3>(leaf, leaf.scale, Vec3(DIPS_TO), DIPS)).Append(To<Vec3>(leaf, leaf.scale, Vec3(1), COMES_UP).Ease(Ease::OutElastic));
}

void LotusLeaf::BounceAndRecover() {
    // It takes itself off the event, so the leaf gives way only to the first tap.
    RemoveListener(this, &LotusLeaf::BounceAndRecover);
    // The tap may come while the leaf is still growing. Both tweens write the scale and would
    // fight with the new one.
    _showTween.Kill();
    _bounceSequence.Kill();
    Object().scale = Vec3(1);                               // it may just be dipping
    _bounceSequence = TweenerHelper::BounceItem(Object(), PRESSED_TO, 1, PRESSED_FOR);
}

void LotusLeaf::PlayAnimation() {
    _animator->Stop();
    _animator->Play();
}

void LotusLeaf::OnDestroy() {
    CancelAllRepeatingInvokes();
    _bounceSequence.Kill();
    _showTween.Kill();
}

// What comes onto it

void SequenceItem::Initialize() {
    if (!BeginInitialize()) return;
    _lotusLeaf->Initialize();
    _lotusLeaf->AddListener(this, &SequenceItem::OnTouchAndRelease);
    if (_bubble) {
        _bubble->Initialize();
        _bubble->ForceScaleBubble(Vec3(0));
    }
    Object().SetActive(false);
}

void SequenceItem::Setup(SequenceItemController& controller, const DrawingLayer& layer, int order) {
    // The controller calls this again whenever it lays out the rows anew, so it must bear
    // repetition.
    _sequenceItemCtlr = controller;
    _sortingGroup->layer = layer;
    _sortingGroup->order = order;
}

void SequenceItem::MoveIn() {
    Object().SetActive(true);
    _lotusLeaf->Show();
}

void SequenceItem::MoveOut() {
    if (_bubble) _bubble->ToggleBubble(false, false);
    PlayMoveOut();
}

void SequenceItem::OnTouchAndRelease() {
    // One item may count only once: a second report would skip a number and end the game with a
    // leaf untapped.
    if (std::exchange(_tapped, true)) return;
    if (const auto touched = Object().GetBelow<Collider>()) touched->SetEnabled(false);
    PlayMoveIn();
    PlayBubbleAndSound();
    // The handler starts the idle clips when the arrival clip ends. Without the flag they start at
    // once and replace that clip.
    if (_bubblePlayAfterAnim) _animator->ended.Add(this, &SequenceItem::PlayIdleRandomly);
    else PlayIdleRandomly();
}

void SequenceItem::PlayBubbleAndSound() {
    // The number is read before the report at the end raises it. The third item tapped thus shows
    // numbers_3 and says VO_Numbers_03, wherever it lies.
    const std::string count = std::to_string(_sequenceItemCtlr->SquenceIndex());
    if (_bubble) {
        _bubble->UpdateAsset("numbers_" + count);
        _bubble->ToggleBubble(true, false);
    }
    SoundManagerGame::PlayVoSingleMode("VO_Numbers_0" + count, -1);
    _sequenceItemCtlr->TryDetectAllItemsCompleted();
}

void SequenceItem::PlayMoveIn() {
    StopLoopableAnimation();
    _animator->Play(MoveInName);
    SoundManagerGame::PlaySfx(_onshowSound, Object());
}

void SequenceItem::PlayMoveOut() {
    SoundManagerGame::PlaySfx(_onExitSound, Object());
    // The arrival clip may still be running. Were the handler left in place, the end of the exit
    // clip would start the idle clips again.
    _animator->ended.Remove(this, &SequenceItem::PlayIdleRandomly);
    StopLoopableAnimation();
    _animator->Play(MoveOutName);
}

void SequenceItem::PlayIdleRandomly() {
    // Idle clips end too, and each end would start the routine afresh and cut its rest short.
    _animator->ended.Remove(this, &SequenceItem::PlayIdleRandomly);
    StopLoopableAnimation();
    _loopableAnimationCoroutine = Start(Idle());
}

Routine SequenceItem::Idle() {
    for (;;) {
        _animator->Play(IdleName);
        // The rest of 3 to 10 seconds counts from the start of the clip, not from its end. The
        // loop has no end of its own; StopLoopableAnimation ends it.
        AWAIT(Seconds(The<Random>().Between(SHORTEST_REST, LONGEST_REST)));
    }
}

}
