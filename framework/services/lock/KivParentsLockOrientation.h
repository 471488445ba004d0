#pragma once
#include "engine/canvas/Group.h"
#include "engine/text/Text.h"

/// A box for one figure of an answer.
class KivParentsLockUIEnteredDigit : public Component {
public:
    int digitPlace = 0;                                 ///< 0 for the first

    BOOST_DESCRIBE_CLASS(KivParentsLockUIEnteredDigit, (Component), (digitPlace), (), ())
};

/// The gate's panel for one shape of the screen.
class KivParentsLockOrientation : public Component {
public:
    /// With two factors it asks for their product, else for the year of birth.
    void Ask(std::optional<std::pair<int, int>> factors);
    /// Asks nothing, and says so.
    void Rest();
    void Write(const std::vector<int>& digits);

    Ref<SceneObject> panel;                             ///< shakes after a wrong answer, and grows at the start

    // What its buttons call.
    /// Not while other fingers rest on the screen.
    void OnKeypadButtonPressedUI(int digit);
    void OnBackButtonPressedUI();
    void OnCloseButtonPressedUI();
    void OnFinishButtonPressedUI();

private:
    void SetResting(bool isResting);

    Ref<SceneObject> _lockTypeYearOfBirth, _lockTypeMathMultiplication, _finishButton, _rest;
    Ref<Group> _keypad;
    Ref<Text> _txtFirst, _txtSecond;

    BOOST_DESCRIBE_CLASS(KivParentsLockOrientation, (Component),
                         (panel, OnKeypadButtonPressedUI, OnBackButtonPressedUI, OnCloseButtonPressedUI, OnFinishButtonPressedUI), (),
                         (_lockTypeYearOfBirth, _lockTypeMathMultiplication, _finishButton, _rest, _keypad, _txtFirst, _txtSecond))
};
