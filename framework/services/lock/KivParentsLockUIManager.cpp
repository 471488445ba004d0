/*
 * Shows one gate on two panels at once: questions, digits, offsets and scales go to each entry of
 * _orientations, so turning the device mid-answer loses nothing. Movements are tweens that call
 * back when done, and the last one started is kept in _motion, where ForceShakeToStop can end it.
 * A shake moves the panels, scaling sizes them, and a fade changes the alpha of the group around
 * both.
 */
#include "KivParentsLockUIManager.h"
#include "KivParentsLockOrientation.h"
#include "engine/canvas/Group.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include <numbers>

COMPONENT(KivParentsLockUIManager);

static constexpr float SHAKE_OFFSET = 41, SHAKE_DURATION = 0.095f, DELAY_BEFORE_SHAKE_DURATION = 0.2f;     // of one swing
static constexpr int SWINGS = 9;
static constexpr float SHRUNK_SIZE = 0.1f, ANIMATION_DURATION = 0.5f;
static constexpr float FADE_CANVAS_STEP = 0.07f, FADE_CANVAS_DELTA = 0.01f;         // of its alpha, each so many seconds

bool KivParentsLockUIManager::IsLandscape() { return The<Stage>().size.x > The<Stage>().size.y; }

void KivParentsLockUIManager::SetGateTypeYearOfBirthUI() {
    // An empty question stands for the year of birth; the multiplication passes a pair of numbers
    // instead.
    for (const auto& one : _orientations) one->Ask({});
}

void KivParentsLockUIManager::SetGateTypeMathMultiplicationUI(int first, int second) {
    for (const auto& one : _orientations) one->Ask(std::pair(first, second));
}

void KivParentsLockUIManager::SetRestUI() {
    for (const auto& one : _orientations) one->Rest();
}

void KivParentsLockUIManager::SetUserGivenInput(const std::vector<int>& digits) {
    for (const auto& one : _orientations) one->Write(digits);
}

void KivParentsLockUIManager::Place(float offset) {
    for (const auto& one : _orientations) one->panel->position.x = offset;
}

void KivParentsLockUIManager::Scale(float scale) {
    for (const auto& one : _orientations) one->panel->scale = Vec3(scale);
}

void KivParentsLockUIManager::ShakeToShowError(std::function<void()> onFinished, bool closeAfterShake) {
    // Runs as the end of the shake, so onFinished waits until the scale has gone from 1 to 0.
    const auto close = [this, onFinished] {
        _motion = To<float>(*this, 1, 0, ANIMATION_DURATION, [this](float scale) { Scale(scale); }).Ease(Ease::InBack).Unscaled().OnDone(onFinished);
    };
    // Counts swings, not seconds: 0.5 puts the panels at -41, 1 back in place, 1.5 at +41. SWINGS
    // must stay whole for the sine to end at zero. Nine swings take 0.855 seconds, after the
    // delay.
    _motion = To<float>(*this, 0, SWINGS, SWINGS * SHAKE_DURATION, [this](float swings) {
        Place(-SHAKE_OFFSET * std::sin(swings * std::numbers::pi_v<float>));
    }).Ease(Ease::Linear).Delay(DELAY_BEFORE_SHAKE_DURATION).Unscaled().OnDone(closeAfterShake ? std::function<void()>(close) : onFinished);
}

void KivParentsLockUIManager::ForceShakeToStop() {
    // Killing the tween leaves the panels wherever they were, so offset and scale are reset by
    // hand.
    _motion.Kill();
    Place(0);
    Scale(1);
}

void KivParentsLockUIManager::ScaleParentsLock(std::function<void()> onFinished) {
    _motion = To<float>(*this, SHRUNK_SIZE, 1, ANIMATION_DURATION, [this](float scale) { Scale(scale); }).Ease(Ease::OutBack).Unscaled().OnDone(onFinished);
}

void KivParentsLockUIManager::Fade(float targetAlpha, std::function<void()> onFinished) {
    const auto group = Object().GetOrAdd<Group>();
    // The time follows the distance, at 0.07 of alpha per 0.01 seconds: from 0 to 1 takes about
    // 0.14 seconds, from 0.5 to 1 half of that.
    const float duration = std::abs(targetAlpha - group->alpha) / FADE_CANVAS_STEP * FADE_CANVAS_DELTA;
    _motion = To(*group, group->alpha, targetAlpha, duration).Ease(Ease::Linear).Unscaled().OnDone(onFinished);
}
