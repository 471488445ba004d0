/*
 * Tints and scales a button's graphic by state; Initialize has to run first, as it keeps the
 * normal looks.
 */
#include "ButtonPressedEffect.h"
#include "engine/core/SceneObject.h"

void ButtonPressedEffect::Initialize() {
    _defaultColor = targetGraphic->color;
    _defaultScale = targetGraphic->Object().scale;
}

void ButtonPressedEffect::Show(Color color, Vec2 scale) {
    targetGraphic->color = color;
    // Starts from the kept scale, so repeated presses don't add up.
    targetGraphic->Object().scale = _defaultScale * Vec3(scale, 1);
}

void ButtonPressedEffect::UpdateColors(Color newDefaultColor, Color newPressedColor) {
    _defaultColor = newDefaultColor;
    pressedColor = newPressedColor;
    ShowDefaultColors();
}
