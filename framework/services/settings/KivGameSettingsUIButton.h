/*
 * Declares a component that listens to a button's pressing and releasing and passes both on to a
 * list of colour effects.
 */
#pragma once
#include "framework/services/ButtonPressedEffect.h"

using KivGameSettingsUIButtonPressedEffect = ButtonPressedEffect;

/// Beside a button of the pages for parents.
class KivGameSettingsUIButton : public Component {
    void OnCreate() override;
    void OnPressed();
    void OnReleased();

    std::vector<KivGameSettingsUIButtonPressedEffect> _pressedEffects;

    BOOST_DESCRIBE_CLASS(KivGameSettingsUIButton, (Component), (), (), (_pressedEffects))
};
