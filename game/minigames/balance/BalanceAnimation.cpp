/*
 * Plays the end of a balance level step by step: the locks, Quil's run and, at the last level, the
 * finish line. PlayLevelEndAnimation waits between the steps, while the run goes on beside it as a
 * tween that ends in Arrived. BalanceCompleteEvent waits for the routine and then tells the goal.
 * The two small actions at the end play a sound after a delay and start the level.
 */
#include "BalanceAnimation.h"
#include "BalanceControl.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/playables/loop/MinigameController.h"
#include "game/presentation/effects/EffectData.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::Playables::CategoryGames::Balance {

using Core::SceneManagment::KwLoader, Core::SceneManagment::LoaderType;
using Presentation::EffectData, Presentation::SoundManagerGame;

COMPONENT(BalanceAnimation);
COMPONENT(BalanceCompleteEvent);
COMPONENT(DelayInvokeSound);
COMPONENT(OnBalanceGameStart);

// Seconds from the start of the run. The run takes 2, so the finish line begins 0.2 before Quil
// arrives.
static constexpr float BEFORE_FINISH_LINE = 1.8f;
static constexpr Vec3 DUST_PLACE{-0.5f, 0, 3};
static constexpr float DUST_SCALE = 0.6f;
static constexpr Color GUIDE{0, 1, 0, 0.5f};

// Without a template nothing plays and the result is null. Otherwise a fresh copy is hung below
// the parent.
static Ref<EffectData> PlayEffect(const Ref<EffectData>& original, SceneObject& parent) {
    if (!original) return nullptr;
    const auto effect = original->Object().Instantiate(&parent)->Get<EffectData>();
    effect->PlayEffects();
    return effect;
}

// The parent of the animated object is what runs, so that is what the tween moves and what carries
// the dust.
void BalanceAnimation::OnCreate() { _quil = _quilAnimator->Object().Parent(); }

void BalanceAnimation::OnStart() {
    const auto game = MinigameController::Instance();
    // Settled once for the whole level: the finish line belongs to the last level to play. Without
    // a controller there is none.
    _showFinishLine = game && game->LevelsToPlay() == 1;
    if (!_showFinishLine) return;
    _finishLineOne->Object().Parent()->SetActive(true);
    // On the way from an adventure to a game, what else waits for the first line to complete must
    // not be called.
    if (KwLoader::UseLoaderType() == LoaderType::From_Adventure_To_Game) _finishLineOne->RemoveAllOnCompleteListeners();
}

void BalanceAnimation::OnDestroy() {
    // The tween calls back into this object, so it must not outlive it.
    _sequence.Kill();
    for (const auto& line : {_finishLineOne, _finishLineTwo})
        if (line) line->Stop();
}

Routine BalanceAnimation::PlayLevelEndAnimation() {
    const float locks = PlayLock();
    AWAIT(Seconds(locks));
    CreateLockEffect();
    SoundManagerGame::PlaySfx("S_Balance_Correct");
    _quilAnimator->On("startJogging");
    AWAIT(Seconds(DELAY_TO_START_JOGGING));
    CreateRunEffect();
    PlayWalkSound();
    StartJogging();
    AWAIT(Seconds(BEFORE_FINISH_LINE));
    // Without a finish line the routine ends here, 0.2 seconds before Quil is out. The rest of the
    // run is left to the tween and Arrived.
    if (!_showFinishLine) co_return;
    const float finish = PlayFinishLine();
    CreateFinishLineEffect();
    AWAIT(Seconds(finish));
}

float BalanceAnimation::PlayLock() {
    // The left lock sets the time for both, so they close together.
    const float time = _LockLeft->Duration();
    for (const auto& [lock, end] : {std::pair(_LockLeft, LEFT_LOCK_END_POSITION), std::pair(_LockRight, RIGHT_LOCK_END_POSITION)}) {
        To(lock->Object(), lock->Object().position.x, end, time);
        lock->Play();
    }
    return time;
}

float BalanceAnimation::PlayFinishLine() {
    _finishLineOne->Play();
    _finishLineTwo->Play();
    SoundManagerGame::PlaySfx("S_Weights_Complete");
    // Both lines start at once, but the wait goes by the first.
    return _finishLineOne->Duration();
}

void BalanceAnimation::CreateLockEffect() const {
    for (const auto& lock : {_LockLeft, _LockRight}) PlayEffect(_fxLock, lock->Object());
}

void BalanceAnimation::CreateFinishLineEffect() const { PlayEffect(_fxFinishLine, *_finishLineOne->Object().Parent()); }

void BalanceAnimation::CreateRunEffect() {
    _fxRun = PlayEffect(_fxStartRun, *_quil);
    if (!_fxRun) return;
    _fxRun->Object().position = DUST_PLACE;
    _fxRun->Object().scale = Vec3(DUST_SCALE);
}

void BalanceAnimation::StopRunEffect() {
    if (_fxRun) _fxRun->StopEffects();
}

void BalanceAnimation::StartJogging() {
    _sequence.Kill();
    // Only x changes. With a finish line Quil stops there, else he runs on to the outer position
    // and is hidden on arrival.
    _sequence = To(*_quil, _quil->position.x, _showFinishLine ? _quilJoggingStopPosition : _quilJoggingOutPosition, JOGGING_DURATION);
    _sequence.Ease(Ease::Linear).OnDone(this, &BalanceAnimation::Arrived);
}

void BalanceAnimation::Arrived() {
    if (_showFinishLine) {
        _quilAnimator->On("endJogging");
        _quilAnimator->On("congrate");
    } else _quil->SetActive(false);
    StopWalkSound();
    StopRunEffect();
}

void BalanceAnimation::PlayWalkSound() {
    _isWalking = true;
    // The handle is kept so that StopWalkSound can end the steps from outside.
    _footsteps = Start(Steps());
}

void BalanceAnimation::StopWalkSound() {
    // The flag ends the loop in Steps, and the stop cuts short the wait between two steps.
    _isWalking = false;
    _footsteps.Stop();
}

Routine BalanceAnimation::Steps() {
    // At 0.2 seconds a step, a run of 2 seconds has about ten.
    while (_isWalking) {
        SoundManagerGame::PlaySfx("S_Weights_QuilWalk");
        AWAIT(Seconds(FOOT_STEP_INTERVAL));
    }
}

/// How high Quil jogs, and where he stops.
void BalanceAnimation::OnSketch(const Sketchbook& book) {
    // Quil's positions count within his parent, so they are brought into the world for drawing.
    const Matrix toWorld = _quil->Parent()->ToWorld();
    const Vec3 start = _quil->position, stop(_quilJoggingStopPosition, start.y, start.z);
    book.Line(toWorld * start, toWorld * stop, GUIDE);
    book.Line(toWorld * (stop - Vec3(0, 1, 0)), toWorld * (stop + Vec3(0, 1, 0)), GUIDE);
}

Routine BalanceCompleteEvent::Complete() {
    AWAIT(_animtion->PlayLevelEndAnimation());
    // The goal hears of it only when the whole end has been played.
    _goal->OnReceiveTap();
}

Routine DelayInvokeSound::Play() {
    AWAIT(Seconds(_delay));
    SoundManagerGame::PlaySfx(_sound, Object());
}

void OnBalanceGameStart::InvokeAction() {
    Log::Info("OnBalanceGameStart");
    _balanceControl->OnLevelStart();
}

}
