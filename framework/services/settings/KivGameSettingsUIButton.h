#pragma once
#include "engine/core/World.h"
#include "engine/draw/Graphic.h"

/// A part of a button that takes another colour while it is pressed.
struct KivGameSettingsUIButtonPressedEffect {
    Ref<Graphic> _targetGraphic;
    Color _pressedColor;
    Color defaultColor;                                 ///< that it came with

    BOOST_DESCRIBE_CLASS(KivGameSettingsUIButtonPressedEffect, (), (_targetGraphic, _pressedColor), (), ())
};

/// Beside a button of the pages for parents.
class KivGameSettingsUIButton : public Component {
    void OnCreate() override;
    void OnPressed();
    void OnReleased();

    std::vector<KivGameSettingsUIButtonPressedEffect> _pressedEffects;

    BOOST_DESCRIBE_CLASS(KivGameSettingsUIButton, (Component), (), (), (_pressedEffects))
};
