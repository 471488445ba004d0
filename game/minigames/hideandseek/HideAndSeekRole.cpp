/*
 * Moves one character along paths, into a shelter and out again, as a chain of moves in which the
 * end of one starts the next. There is one move at a time with one waiting callback, and beginning
 * another move first calls the callback of the one it replaces. Hiding goes along the detour, to
 * the nearest jump-out point, then into the shelter while shrinking; being found plays the jump
 * the other way. _needUpdateOrder tells the level when it may sort the role, and is off during the
 * jump in.
 */
#include "HideAndSeekRole.h"
#include "HideAndSeekConfiguration.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

using InvokeExtensions::InvokeArray;

COMPONENT(HideAndSeekRole);

static constexpr float SMALL = 0.1f;                // as large as it is when it is out of sight

void HideAndSeekRole::Initialize() {
    if (_rayCastReceiver) _rayCastReceiver->OnTouch.Add(this, &HideAndSeekRole::HandleOnTouch);
}

void HideAndSeekRole::Uninitialize() {
    _moveTweener.Kill();
    _scaleTweener.Kill();
}

void HideAndSeekRole::InitParam(int roleIndex, float runSpeed, HideAndSeekConfiguration& configuration) {
    _configuration = configuration;
    _roleIndex = roleIndex;
    // The lower limit keeps the division in CalcDurationTimeForMove away from zero: a speed of 0
    // becomes 0.1, and 2 units then take 20 seconds.
    _runSpeed = std::max(ROLE_MIN_RUN_SPEED, runSpeed);
}

void HideAndSeekRole::HandleOnTouch(KivRaycastHit) { InvokeArray(_onTouch); }
void HideAndSeekRole::OnReHide() { InvokeArray(_onReHide); }
void HideAndSeekRole::Giggle() { InvokeArray(_onGiggle); }

void HideAndSeekRole::Cheer() {
    InvokeArray(_onComplete);
    Trigger(_cheerTriggerName);
}

void HideAndSeekRole::SetOriginPointInLevel(const Vec3& localPosition, bool needMove, float moveTime) {
    if (!needMove) {
        Object().position = localPosition;
        return;
    }
    PlayRun(true);
    RunToPosition(localPosition, [this] { PlayRun(false); }, moveTime);
}

void HideAndSeekRole::StandAt(const Vec3& localPosition) {
    if (!Object().IsActive()) return;
    Object().position = localPosition;
    // A role that is not on its way to hide just stops, and whoever waits for its move is called
    // as if it had arrived.
    if (!_hideFinishedAction || !_hideInShelter) return SafeKillMoveTweener();
    // Dropped without a call, or the next BeginMove would run it and carry on the old way. The
    // rest of the detour is skipped, and the size is set back because the role may have been
    // shrinking.
    _completeAction = nullptr;                      // of the way that it was on
    _scaleTweener.Kill();
    Object().scale = Vec3(1);
    HideToShelterLastStep();
}

// Moving

void HideAndSeekRole::Look(float way) {
    if (!_animator) return;
    float& size = _animator->Object().scale.x;
    // Turns only when direction and scale have opposite signs: a way of 3 with a scale of -1 gives
    // 1. A way straight up or down keeps the side it looks to.
    if (way * size < 0) size = -size;
}

void HideAndSeekRole::RunToWorldPosition(Vec2 place, Callback completeAction, float specialDuration) {
    const Vec2 way = place - Vec2(Object().WorldPosition());
    Look(way.x);
    BeginMove(MoveTo(Object(), Vec3(place, 0), CalcDurationTimeForMove(way, specialDuration)), std::move(completeAction));
}

void HideAndSeekRole::RunToPosition(Vec2 localPlace, Callback completeAction, float specialDuration) {
    const Vec2 way = localPlace - Vec2(Object().position);
    Look(way.x);
    BeginMove(To(Object(), Object().position, Vec3(localPlace, 0), CalcDurationTimeForMove(way, specialDuration)), std::move(completeAction));
}

void HideAndSeekRole::BeginMove(Tween move, Callback completeAction) {
    SafeKillMoveTweener();
    _moveTweener.Kill();                            // whoever waited may have begun another one
    _completeAction = std::move(completeAction);
    _moveTweener = move.Ease(Ease::Linear).OnDone(this, &HideAndSeekRole::FinishMove);
}

void HideAndSeekRole::SafeKillMoveTweener() {
    _moveTweener.Kill();
    FinishMove();
}

void HideAndSeekRole::FinishMove() {
    // Emptied before the call, because the callback often begins another move and stores its own
    // callback here.
    if (const auto call = std::exchange(_completeAction, nullptr)) call();
}

void HideAndSeekRole::StartRunPath(Path path, Callback runPathFinishAction, bool runPathControlAnimation) {
    _runPath = std::move(path);
    _runPathFinishAction = std::move(runPathFinishAction);
    _runPathControlAnimation = runPathControlAnimation;
    _needUpdateOrder = true;
    if (runPathControlAnimation) PlayRun(true);
    RunPathStep();
}

void HideAndSeekRole::RunPathStep() {
    if (_runPath.empty()) return EndRunPath();
    const Vec2 next = _runPath.front();
    _runPath.pop_front();
    RunToWorldPosition(next, [this] { RunPathStep(); });
}

void HideAndSeekRole::EndRunPath() {
    // Hiding passes false, so the running animation goes on through the last step and stops only
    // inside the shelter.
    if (_runPathControlAnimation) PlayRun(false);
    _needUpdateOrder = false;
    if (const auto call = std::exchange(_runPathFinishAction, nullptr)) call();
}

// Hiding

void HideAndSeekRole::HideToShelter(HideAndSeekShelter& shelter, Path randomPath, RoleCallback hideFinishedAction) {
    // Shelter and callback are set before the path starts, because an empty path goes on to
    // HideToShelterLastStep at once.
    _hideInShelter = shelter;
    _hideFinishedAction = std::move(hideFinishedAction);
    PlayRun(true);
    StartRunPath(std::move(randomPath), [this] { HideToShelterLastStep(); }, false);
}

void HideAndSeekRole::HideToShelterLastStep() {
    _needUpdateOrder = true;
    RunToWorldPosition(_hideInShelter->GetNearestJumpoutPoint(Object().WorldPosition()), [this] { HandleRunToJumpInPointComplete(); });
}

void HideAndSeekRole::HandleRunToJumpInPointComplete() {
    InvokeArray(_onHidding);
    const float seconds = _configuration->HideAnimationDuration;
    // One below the shelter, such as 2 for a shelter at 3, so the role slips in behind it. Sorting
    // is switched off, or the level's next update would replace this order.
    SetOrderInLayer(_hideInShelter->GetOrderInLayer() - 1);
    _needUpdateOrder = false;
    RunToWorldPosition(_hideInShelter->Object().WorldPosition(), [this] { HandleJumpInAnimationComplete(); }, seconds);
    _scaleTweener.Kill();
    // Full size for most of the jump: with a duration of 1 second, shrinking starts at 0.8 and
    // takes the last 0.2.
    _scaleTweener = To<Vec3>(Object(), Object().scale, Vec3(SMALL), 0.2f * seconds).Delay(0.8f * seconds).Ease(Ease::Linear);
}

void HideAndSeekRole::HandleJumpInAnimationComplete() {
    PlayRun(false);
    // The shelter is told before the callback, because the last arrival resets the hint, which
    // looks for a shelter with somebody inside.
    _hideInShelter->HideRole(*this);
    SetVisible(false);
    if (const auto call = std::exchange(_hideFinishedAction, nullptr)) call(*this);
    _needUpdateOrder = true;
}

// Found

void HideAndSeekRole::BeenFind(Vec2 jumpOutPosition) {
    _needUpdateOrder = true;
    if (_hideInShelter) {
        Object().SetWorldPosition(Vec3(Vec2(_hideInShelter->Object().WorldPosition()), Object().WorldPosition().z));       // which a turned window has moved
        SetOrderInLayer(_hideInShelter->GetOrderInLayer() - 1);
    }
    InvokeArray(_onFindOut);
    _scaleTweener.Kill();
    SetVisible(true);
    PlayRun(true);
    const float seconds = _configuration->HideAnimationDuration;
    RunToWorldPosition(jumpOutPosition, [this] { HandleJumpOutAnimationFinish(); }, seconds);
    _scaleTweener = To<Vec3>(Object(), Object().scale, Vec3(1), 0.5f * seconds).Ease(Ease::Linear);
}

void HideAndSeekRole::HandleJumpOutAnimationFinish() {
    PlayRun(false);
    SayHi();
    // Cleared before the callback, which may end the hiding step; the local copy is kept to put
    // the role in front of its shelter afterwards.
    const auto shelter = std::exchange(_hideInShelter, nullptr);
    if (_beenFindAction) _beenFindAction(*this);
    if (shelter) SetOrderInLayer(shelter->GetOrderInLayer() + 1);
}

}
