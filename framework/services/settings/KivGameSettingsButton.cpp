/*
 * Draws the lines of the settings page and passes clicks on as taps. A switch does the same and
 * also recolours its two halves whenever its Toggle changes.
 */
#include "KivGameSettingsButton.h"
#include "engine/data/Blank.h"
#include "engine/data/Describe.h"

COMPONENT(KivGameSettingsButton);
COMPONENT(KivGameSettingsToggleButton);

void KivGameSettingsButton::OnCreate() { Get<Button>()->clicked.Add(this, &KivGameSettingsButton::Tap); }

void KivGameSettingsButton::SetVisuals(const std::string& title, const std::string& pathInResources) {
    _titleText->Set(title);
    // A blank path turns the icon's object off and leaves its art untouched.
    const bool hasIcon = !IsBlank(pathInResources);
    _iconImage->Object().SetActive(hasIcon);
    if (hasIcon) _iconImage->SetArt(pathInResources);
}

void KivGameSettingsToggleButton::OnCreate() {
    // Binds the click; without this call a switch would change but never raise tapped.
    KivGameSettingsButton::OnCreate();
    Get<Toggle>()->changed.Add(this, &KivGameSettingsToggleButton::Redraw);
    // Draws the state it starts with, before any change has been reported.
    Redraw(IsToggledOn());
}

void KivGameSettingsToggleButton::Redraw(bool isOn) {
    // The halves get opposite values, so exactly one of them is coloured as holding.
    for (const auto& [background, text, holds] : {std::tuple(_onBg, _onText, isOn), std::tuple(_offBg, _offText, !isOn)}) {
        background->color = holds ? ToggledBackgroundColor : UntoggledBackgroundColor;
        text->color = holds ? ToggledTextColor : UntoggledTextColor;
    }
}
