#include "KivGameSettingsButton.h"
#include "engine/data/Describe.h"

COMPONENT(KivGameSettingsButton);
COMPONENT(KivGameSettingsToggleButton);

void KivGameSettingsButton::OnCreate() { Get<Button>()->clicked.Add(this, &KivGameSettingsButton::Tap); }

void KivGameSettingsButton::SetVisuals(const std::string& title, const std::string& pathInResources) {
    _titleText->Set(title);
    const bool hasIcon = pathInResources.find_first_not_of(" \t") != pathInResources.npos;
    _iconImage->Object().SetActive(hasIcon);
    if (hasIcon) _iconImage->SetArt(pathInResources);
}
