#include "ParentsChoices.h"
#include "engine/canvas/Toggle.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "engine/sound/AudioMixer.h"
#include "framework/services/settings/KivGameSettings.h"
#include "game/shell/languages/LanguageUtility.h"
#include "game/shell/notifications/NotificationHandler.h"

namespace KivoWorld::Core::StartUp {

using LocalNotifications::Scripts::KivoWorldNotificationManager;
COMPONENT(LanguagesPage);

static constexpr char VOICES[] = "Voices", NOTIFICATIONS[] = "Notifications", LANGUAGE[] = "Language", VOICES_KEY[] = "VoicesAreOn";

static void SwitchVoices(bool isOn) { The<AudioMixer>().SetVolume(World::Get().Load<MixerGroup>("mixer/voices"), isOn ? 1 : 0); }

void ParentsChoices::Begin() {
    const bool hasVoices = The<Settings>().Number(VOICES_KEY, 1) != 0;
    SwitchVoices(hasVoices);
    KivGameSettings& settings = KivGameSettings::Instance();
    if (settings.HasPage()) {
        settings.SetCustomToggleButtonState(VOICES, hasVoices);
        settings.SetCustomToggleButtonState(NOTIFICATIONS, KivoWorldNotificationManager::IsAllowed());
    }
    if (std::exchange(_isListening, true)) return;
    settings.OnCustomSettingToggled.Add(this, &ParentsChoices::Toggled);
    settings.OnCustomButtonTapped.Add(this, &ParentsChoices::Tapped);
}

void ParentsChoices::Toggled(const std::string& id, bool isOn) {
    if (id == NOTIFICATIONS) KivoWorldNotificationManager::Allow(isOn);
    if (id != VOICES) return;
    The<Settings>().Set(VOICES_KEY, isOn);
    The<Settings>().Save();
    SwitchVoices(isOn);
}

void ParentsChoices::Tapped(const std::string& id) {
    if (id == LANGUAGE) World::Get().Template("parents/pages/Languages").Instantiate(&World::Get().Root());
}

void LanguagesPage::OnStart() {
    const std::string current = ToText(Localization::LanguageUtility::CurrentLanguage());
    for (const auto& line : _languages->Children())
        if (const auto toggle = line->Get<Toggle>()) {
            const bool isCurrent = line->name == current;
            toggle->SetOn(isCurrent);
            toggle->interactable = toggle->reacts = !isCurrent;
        }
}

void LanguagesPage::Choose(const std::string& language) {
    The<Settings>().Set(Host::LANGUAGE_KEY, language);
    The<Settings>().Write();
    The<Device>().Restart();
}

}
