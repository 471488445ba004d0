#include "KivGameSettingsUIButton.h"
#include "engine/canvas/Button.h"
#include "engine/data/Describe.h"

COMPONENT(KivGameSettingsUIButton);

void KivGameSettingsUIButton::OnCreate() {
    for (auto& effect : _pressedEffects) effect.defaultColor = effect._targetGraphic->color;
    Get<Button>()->pressed.Add(this, &KivGameSettingsUIButton::OnPressed);
    Get<Button>()->released.Add(this, &KivGameSettingsUIButton::OnReleased);
}

void KivGameSettingsUIButton::OnPressed() {
    for (const auto& effect : _pressedEffects) effect._targetGraphic->color = effect._pressedColor;
}

void KivGameSettingsUIButton::OnReleased() {
    for (const auto& effect : _pressedEffects) effect._targetGraphic->color = effect.defaultColor;
}
