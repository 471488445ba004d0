#pragma once
#include "engine/draw/Graphic.h"

/// How one graphic of a button looks while the button is pressed, or can't be used.
struct ButtonPressedEffect {
    Ref<Graphic> targetGraphic;
    Color pressedColor, disabledColor;
    Vec2 pressedScale{1, 1};

    /// Keeps the looks that it came with.
    void Initialize();
    void ShowPressedColors() { Show(pressedColor, pressedScale); }
    void ShowDefaultColors() { Show(_defaultColor, {1, 1}); }
    void ShowDisabledColors() { Show(disabledColor, {1, 1}); }
    void UpdateColors(Color newDefaultColor, Color newPressedColor);

private:
    void Show(Color color, Vec2 scale);
    Color _defaultColor;
    Vec3 _defaultScale{1};

    BOOST_DESCRIBE_CLASS(ButtonPressedEffect, (), (targetGraphic, pressedColor, disabledColor, pressedScale), (), ())
};
