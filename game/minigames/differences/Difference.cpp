/*
 * Runs a level in which differences are to be found. A found place swaps what it shows, closes its
 * colliders and reports to its goal, while a tap that hits no collider plays a sound and may count
 * as a mistake. The two meet in the shared tap cool-down, which the first starts and the second
 * respects. Stars are given the score row when the level is set up, and can't fly without it.
 */
#include "Difference.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateMachine.h"
#include "engine/physics/PhysicsWorld.h"
#include "game/playables/blocks/BcTappable.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/playables/blocks/SequenceScoreCounter.h"
#include "game/playables/loop/MinigameController.h"
#include "game/presentation/effects/EffectController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::FindDifferences {

COMPONENT(DifferenceFoundAnimation);
COMPONENT(DetectTouchNothing);
COMPONENT(DifferenceFlyStar);
COMPONENT(DifferenceStarter);
COMPONENT(DifferenceAnimationSwither, -1);          // before the machine

// A difference

void DifferenceFoundAnimation::OnEnable() {
    _goal = Get<BcUpdateGoal>();
    // The scale is kept before it goes to zero, since both the reveal and ForceDisabled bring it
    // back from _cachedScale.
    if (_hiddenOnInit) _cachedScale = std::exchange(_hiddenOnInit->scale, Vec3(0));
}

void DifferenceFoundAnimation::InvokeAction() {
    // DetectTouchNothing ignores taps during this pause, so that one at a place whose colliders
    // have just gone isn't taken for a miss.
    TappableGlobalCoolDown::Use();
    if (const auto skill = PlayerSkillPointsToAdd::Instance()) skill->OnCorrectAction();
    _tapSequence.Kill();
    DisableColliders(true);
    // Both changes are joined and run side by side: the old thing is gone after 0.1 s, the new one
    // is full after 0.55 s.
    Sequence change(*this);
    if (_hiddenOnInit) change.Join(To<Vec3>(*_hiddenOnInit, _hiddenOnInit->scale, _cachedScale, ShowTime));
    if (_hideOnTap) change.Join(To<Vec3>(*_hideOnTap, _hideOnTap->scale, Vec3(0), HideTime));
    _tapSequence = change;
    _goal->OnReceiveTap();
}

void DifferenceFoundAnimation::DisableColliders(bool showCircle) {
    for (const auto& collider : _collidersToDisable) {
        collider->SetEnabled(false);
        if (showCircle && _circlePrefab) _circlePrefab->Object().Instantiate(&collider->Object())->Get<Presentation::EffectController>()->Play(0);
    }
}

// Puts the place in its found state at once, without ring, tween or report. Before OnEnable has
// run there is no goal to take away, hence the test.
void DifferenceFoundAnimation::ForceDisabled() {
    DisableColliders(false);
    if (_goal) {
        _goal->SetEnabled(false);                   // at once: the goals are counted before this frame ends
        _goal->Destroy();
    }
    if (_hiddenOnInit) _hiddenOnInit->scale = _cachedScale;
    if (_hideOnTap) _hideOnTap->scale = Vec3(0);
    Destroy();
}

// Beside all of them

void DetectTouchNothing::OnStart() {
    _input = std::make_unique<Core::Input::UserInput>(nullptr, std::make_shared<Core::Input::StandartTouchValidator>(0.0f));
    _input->Listener = Ref<Core::Input::IUserInputListener>(this, *this);
    if (const auto game = MinigameController::Instance()) {
        // After a reached goal a miss still makes its sound, but no longer counts as a wrong
        // action.
        game->OnReachedGoalAction.Add(this, &DetectTouchNothing::DoReachedGoal);
        game->OnEndLevelAction.Add(this, &DetectTouchNothing::DoEndLevel);
    }
}

void DetectTouchNothing::OnDestroy() { _input.reset(); }

void DetectTouchNothing::DoTouchDown(Vec2 position) {
    if (!TappableGlobalCoolDown::IsReady()) return;
    std::array<RayHit, 1> hits;
    // A ray of no length tests just the point under the finger. One hit is enough to know that
    // something is there, so there is room for one.
    if (The<PhysicsWorld>().Raycast(Vec2(Camera::Main()->ToWorld(position, 0)), Vec2(0), 0, hits) > 0) return;
    const auto skill = PlayerSkillPointsToAdd::Instance();
    if (_triggerWrongAction && skill) skill->OnWrongAction();
    Presentation::SoundManagerGame::PlaySfx(_wrongSound, Object());
}

// Stars

void DifferenceFlyStar::Trigger() {
    if (_sequenceScoreCounter) _sequenceScoreCounter->FlyingSequence(Object());
}

void DifferenceStarter::OnCreate() {
    if (const auto game = MinigameController::Instance()) game->OnSetupLevelAction.Add(this, &DifferenceStarter::Setup);
}

void DifferenceStarter::Setup() {
    // Taken off first, so that a later setup event doesn't do all this again.
    MinigameController::Instance()->OnSetupLevelAction.Remove(this, &DifferenceStarter::Setup);
    _sequenceScoreCounter = Object().Parent()->GetBelow<SequenceScoreCounter>();
    // Without a row the stars keep a null counter, and their Trigger does nothing.
    if (!_sequenceScoreCounter) return;
    _sequenceScoreCounter->Setup();
    for (const auto& star : Object().GetAllBelow<DifferenceFlyStar>()) star->SetSequenceScoreCounter(_sequenceScoreCounter);
}

void DifferenceStarter::OnDestroy() { if (_sequenceScoreCounter) _sequenceScoreCounter->FrezzeAndReset(); }

void DifferenceAnimationSwither::OnEnable() {
    if (!Object().IsActive()) return;
    // Counts from 1 to _animationsCount and round again: with 3 it gives 1, 2, 3, 1. The count is
    // static, so the next one enabled goes on where another stopped.
    if (++_times > _animationsCount) _times = 1;
    Get<StateMachine>()->Set(_integerParameter, float(_times));
}

}
