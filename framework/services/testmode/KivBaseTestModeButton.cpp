/*
 * Shows and hides a bar button by scaling it, sets and reads its colour and caption, and passes
 * drags on as events. A flag is raised when a drag begins and lowered when it ends; meanwhile
 * clicks are refused, so moving the bar doesn't press the button too.
 */
#include "KivBaseTestModeButton.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "framework/core/log/KivConsole.h"

COMPONENT(KivBaseTestModeButton);

void KivBaseTestModeButton::OnCreate() {
    Object().scale = Vec3(0, 0, 1);
    Object().SetActive(false);                                  // else it would catch touches, as small as it is
}

void KivBaseTestModeButton::AnimateButton(bool animateIn, float duration, float delay) {
    // Otherwise a hide still under way could end after a new show and switch the object off.
    KillTweens(Object());
    if (animateIn) Object().SetActive(true);
    To<Vec3>(Object(), Object().scale, animateIn ? Vec3(1) : Vec3(0, 0, 1), duration).Ease(animateIn ? Ease::OutBack : Ease::InSine).Delay(delay).Unscaled()
        .OnDone([this, animateIn] { Object().SetActive(animateIn); });
}

bool KivBaseTestModeButton::IsButtonOnClickDenied() const { return KivConsole::IsVisibleAndMaximized() || _isDragged; }

void KivBaseTestModeButton::ApplyConfig(const KivBaseTestModeButtonConfig& config) {
    Get<Picture>()->color = config.buttonColor;
    Object().GetBelow<Text>(true)->Set(config.buttonText);
}

KivBaseTestModeButtonConfig KivBaseTestModeButton::GetConfig() const { return {Object().GetBelow<Text>(true)->source, Get<Picture>()->color}; }

void KivBaseTestModeButton::OnBeginDrag(Touch& touch) {
    if (KivConsole::IsVisibleAndMaximized()) return;
    _isDragged = true;
    OnButtonBeginDrag(touch);
}

void KivBaseTestModeButton::OnEndDrag(Touch& touch) {
    // A drag refused at its start, under the maximized console, never raised the flag, so it sends
    // no end either.
    if (std::exchange(_isDragged, false)) OnButtonEndDrag(touch);
}
