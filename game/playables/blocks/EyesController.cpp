/*
 * Runs blinking and gaze from two countdowns and the last touch. Each update first settles whether
 * the eyes are open, then moves every pupil a limited step towards the finger or its resting
 * place. A new resting place is picked while the eyes are closed, just before they open. The end
 * of the level drops the touch input, and blinking goes on.
 */
#include "EyesController.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables {

COMPONENT(EyesController);

void EyesController::OnEnable() {
    if (!BeginInitialize()) return;
    _userInput = std::make_unique<Core::Input::UserInput>(nullptr, std::make_shared<Core::Input::StandartTouchValidator>(0.0f));
    _userInput->Listener = {this, *this};
    if (const auto game = MinigameController::Instance()) game->OnEndLevelAction.Add(this, &EyesController::OnEndLevel);
    for (const EyeStructure& eye : _eyes)
        if (eye.ClosedEye) eye.ClosedEye->SetActive(false);
}

void EyesController::OnEndLevel() {
    _userInput.reset();
    // With the input gone no lift of the finger will arrive, so the flag is cleared here or the
    // pupils would keep following the last touch.
    _isTouching = false;
}

void EyesController::DoTouchDown(Vec2 position) {
    _isTouching = true;
    _lastTouchPosition = position;
}

void EyesController::SetEyeCloseColor(Color color) {
    for (const EyeStructure& eye : _eyes)
        if (const auto drawing = eye.ClosedEye ? eye.ClosedEye->Get<Sprite>() : nullptr) drawing->color = color;
}

void EyesController::CacheTimer() {
    _currentTimeBeforeClose = The<Whim>().Between(_minBlinkTime, _maxBlinkTime);
    _currentTimeBeforeOpen = _closedTime;
}

void EyesController::ForceClose(float length) {
    // At 0 the next update that passes any time takes the countdown below 0 and shuts the eyes.
    _currentTimeBeforeClose = 0;
    _currentTimeBeforeOpen = length;
}

void EyesController::SetEyeState(bool open) {
    _isOpen = open;
    for (const EyeStructure& eye : _eyes) {
        eye.Globe->SetActive(open);
        eye.Pupil->SetActive(open);
        if (eye.ClosedEye) eye.ClosedEye->SetActive(!open);
    }
}

void EyesController::SetPupilPosition() {
    // The root spreads the places evenly over the disc: a draw of 0.25 gives half the radius, and
    // that inner circle holds a quarter of the area.
    const float way = The<Whim>().Between(0.0f, 2 * glm::pi<float>()), far = std::sqrt(The<Whim>().Between(0.0f, 1.0f));
    // All eyes get the same offset, so they look the same way.
    for (EyeStructure& eye : _eyes) eye.TargetPosition = Vec2(std::cos(way), std::sin(way)) * far * _maxDistanceFromCenter;
}

Vec2 EyesController::AimOf(const EyeStructure& eye) const {
    const auto camera = Camera::Main();
    if (!camera) return eye.TargetPosition;
    const Vec2 way = Vec2(camera->ToWorld(_lastTouchPosition, 0)) - Vec2(eye.Globe->WorldPosition());
    // The 0 as the last component turns and scales the vector without adding the object's
    // position.
    const Vec2 own(Object().FromWorld() * Vec4(way, 0, 0));             // the face may be turned or mirrored
    const float far = glm::length(own);
    // The length is measured in the world and capped: with 0.15 as the limit, a finger 2 units
    // away gives 0.3. A finger right on the globe has no direction, and the test avoids dividing
    // by 0.
    return far > 0 ? own * (std::min(glm::length(way), 2 * _maxDistanceFromCenter) / far) : own;
}

void EyesController::OnUpdate() {
    if (_checkDisabled && _checkDisabled->IsActive()) return;
    const float passed = float(World::Get().time.delta);
    _currentTimeBeforeClose -= passed;
    // This stays below 0 during the whole blink, so the branch is entered each frame until
    // CacheTimer sets it anew. Both countdowns start at 0 with the eyes marked closed, so the
    // first passing of time opens them.
    if (_currentTimeBeforeClose < 0) {
        if (_isOpen) SetEyeState(false);
        _currentTimeBeforeOpen -= passed;
        if (_currentTimeBeforeOpen < 0) {
            SetPupilPosition();
            SetEyeState(true);
            CacheTimer();
        }
    }
    for (const EyeStructure& eye : _eyes) {
        Vec3& pupil = eye.Pupil->position;
        const Vec2 way = (_isTouching ? AimOf(eye) : eye.TargetPosition) - Vec2(pupil);
        const float far = glm::length(way), step = passed * _eyeLerpSpeed;
        // A pupil nearer than one step lands exactly on its aim instead of swinging past it.
        pupil = Vec3(Vec2(pupil) + (far > step ? way * (step / far) : way), 0);
    }
}

}
