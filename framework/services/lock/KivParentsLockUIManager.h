#pragma once
#include "engine/motion/Tween.h"

class KivParentsLockOrientation;

/// What parents see of the gate. Its two panels always show the same, so that the device may be turned.
class KivParentsLockUIManager : public Component {
public:
    Event<int> OnKeypadButtonPressedEvent;
    Event<> OnBackButtonPressedEvent, OnCloseButtonPressedEvent, OnFinishButtonPressed;

    static bool IsLandscape();
    void SetGateTypeYearOfBirthUI();
    void SetGateTypeMathMultiplicationUI(int first, int second);
    /// Nothing can be answered for a while.
    void SetRestUI();
    void SetUserGivenInput(const std::vector<int>& digits);
    /// Calls back when the next answer can be given, or with 'closeAfterShake' when the panel has shrunk to nothing.
    void ShakeToShowError(std::function<void()> onFinished, bool closeAfterShake);
    void ForceShakeToStop();
    void ScaleParentsLock(std::function<void()> onFinished);
    /// All of it, in steps.
    void Fade(float targetAlpha, std::function<void()> onFinished);

private:
    /// How far both panels are from their place, and how large.
    void Place(float offset);
    void Scale(float scale);

    std::vector<Ref<KivParentsLockOrientation>> _orientations;
    Tween _motion;

    BOOST_DESCRIBE_CLASS(KivParentsLockUIManager, (Component), (), (), (_orientations))
};
