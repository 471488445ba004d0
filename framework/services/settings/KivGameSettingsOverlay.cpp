/*
 * Runs the settings page: it binds the buttons, builds the ones the game adds, and turns taps into
 * analytics and events. Initialize collects the custom buttons already in the page by id, and Make
 * adds later ones to the same dictionary, through which states are set afterwards. Each tap is
 * sent to analytics first and then raised as an event for the owner of the page.
 */
#include "KivGameSettingsOverlay.h"
#include "KivGameSettingsAnalytics.h"
#include "engine/canvas/ScrollView.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/log/KivLogger.h"

COMPONENT(KivGameSettingsOverlay);

static constexpr char CLASS_NAME[] = "KivGameSettingsOverlay", NormalButtonTemplateName[] = "KivGameSettingsButton", ToggleButtonTemplateName[] = "KivGameSettingsToggleButton";

void KivGameSettingsOverlay::Initialize() {
    _versionText->Set(Kiv::Base::KivBase::Instance()->RuntimeCoreData().buildInformationData.bundleVersion);
    _sfxButton->tapped.Add(this, &KivGameSettingsOverlay::OnSFXButtonToggled);
    _musicButton->tapped.Add(this, &KivGameSettingsOverlay::OnMusicButtonToggled);
    // Buttons that already stand in the page join the custom ones if they carry an id, so their
    // ids are taken before the game adds its own.
    for (const auto& button : Object().GetAllBelow<KivGameSettingsButton>(true))
        if (!button->id.empty()) {
            _customButtonsDict[button->id] = button;
            button->tapped.Add(this, &KivGameSettingsOverlay::OnCustomButtonTapped);
        }
    Hide();
}

void KivGameSettingsOverlay::Hide() {
    _scrollRect->Stop();
    _scrollRect->SetShare({0, 1});
    Object().SetActive(false);
}

// Reports hang on taps alone, so putting stored values on the switches neither raises
// OnCoreSettingToggled nor counts as a parent's choice.
void KivGameSettingsOverlay::SetSFXAndMusicButtonState(bool sfx, bool music) {
    _sfxButton->SetToggledState(sfx);
    _musicButton->SetToggledState(music);
}

void KivGameSettingsOverlay::OnSFXButtonToggled(KivGameSettingsButton&) {
    // The switch has changed before tapped is raised, so what is read here is the new state, not
    // the one to be left.
    KivGameSettingsAnalytics::SendGameSettingsSFXToggleEvent(_sfxButton->IsToggledOn());
    OnCoreSettingToggled(KivCoreGameSettingType::SFX, _sfxButton->IsToggledOn());
}

void KivGameSettingsOverlay::OnMusicButtonToggled(KivGameSettingsButton&) {
    KivGameSettingsAnalytics::SendGameSettingsBGMToggleEvent(_musicButton->IsToggledOn());
    OnCoreSettingToggled(KivCoreGameSettingType::Music, _musicButton->IsToggledOn());
}

void KivGameSettingsOverlay::OnCustomButtonTapped(KivGameSettingsButton& button) {
    // A copy, so the id stays valid for the listeners whatever they do to the button.
    const std::string id = button.id;
    // Both kinds arrive through the same tapped event; the button's real type decides whether a
    // state is reported with the id.
    if (const auto* toggle = dynamic_cast<const KivGameSettingsToggleButton*>(&button)) {
        const bool isOn = toggle->IsToggledOn();
        KivGameSettingsAnalytics::SendCustomToggleButtonToggleEvent(id, isOn);
        OnCustomSettingToggled(id, isOn);
    } else {
        KivGameSettingsAnalytics::SendCustomNormalButtonTapEvent(id);
        OnCustomSettingButtonTapped(id);
    }
}

Ref<KivGameSettingsButton> KivGameSettingsOverlay::Make(const std::string& resource, const std::string& id, const std::string& title,
                                                        const std::string& pathInResources) {
    // Buttons and switches share one set of ids. A taken id is logged and refused before anything
    // is instantiated, so the first holder stays as it is.
    if (_customButtonsDict.contains(id)) {
        KivLogger::LogError(CLASS_NAME, std::string(resource == NormalButtonTemplateName ? "A custom button" : "A custom toggle button") + " with the id: " + id + " already exists.");
        return nullptr;
    }
    // Asking for the base type serves both templates, since a switch is a KivGameSettingsButton
    // too.
    const auto button = World::Get().Template(resource).Instantiate(&*_buttonParent)->Get<KivGameSettingsButton>();
    button->id = button->Object().name = id;
    button->SetVisuals(title, pathInResources);
    button->tapped.Add(this, &KivGameSettingsOverlay::OnCustomButtonTapped);
    return _customButtonsDict[id] = button;
}

void KivGameSettingsOverlay::AddCustomButton(const std::string& id, const std::string& title, const std::string& pathInResources) {
    Make(NormalButtonTemplateName, id, title, pathInResources);
}

void KivGameSettingsOverlay::AddCustomToggleButton(const std::string& id, const std::string& title, const std::string& pathInResources, bool isOn) {
    // The state is set only on a switch made just now. If "hints" were already taken, going on
    // would change the switch that holds the id.
    if (Make(ToggleButtonTemplateName, id, title, pathInResources)) SetCustomToggleButtonState(id, isOn);
}

void KivGameSettingsOverlay::SetCustomToggleButtonState(const std::string& id, bool targetState) {
    const auto found = _customButtonsDict.find(id);
    if (found == _customButtonsDict.end()) return KivLogger::LogError(CLASS_NAME, "No custom button with the id: " + id + " found.");
    // A plain button has no such component, so its id is found but ends in the error below.
    if (const auto toggle = found->second->Get<KivGameSettingsToggleButton>()) return toggle->SetToggledState(targetState);
    KivLogger::LogError(CLASS_NAME, "Button with the id: " + id + " is not a toggle button.");
}
