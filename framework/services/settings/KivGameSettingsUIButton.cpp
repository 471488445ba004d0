/*
 * Shows the pressed colours of its effects while the button is held and the default ones once it
 * is released.
 */
#include "KivGameSettingsUIButton.h"
#include "engine/canvas/Button.h"
#include "engine/data/Describe.h"

COMPONENT(KivGameSettingsUIButton);

void KivGameSettingsUIButton::OnCreate() {
    // Effects are initialized before the button is bound, so no press reaches one that isn't
    // ready.
    for (auto& effect : _pressedEffects) effect.Initialize();
    Get<Button>()->pressed.Add(this, &KivGameSettingsUIButton::OnPressed);
    Get<Button>()->released.Add(this, &KivGameSettingsUIButton::OnReleased);
}

void KivGameSettingsUIButton::OnPressed() {
    for (auto& effect : _pressedEffects) effect.ShowPressedColors();
}

void KivGameSettingsUIButton::OnReleased() {
    for (auto& effect : _pressedEffects) effect.ShowDefaultColors();
}
