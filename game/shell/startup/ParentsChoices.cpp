#include "ParentsChoices.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Toggle.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "engine/sound/AudioMixer.h"
#include "engine/text/Text.h"
#include "framework/services/settings/KivGameSettings.h"
#include "game/shell/databases/LanguageDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Core::StartUp {

COMPONENT(LanguagesPage);

static constexpr char VOICES[] = "Voices", LANGUAGE[] = "Language", VOICES_KEY[] = "VoicesAreOn";

static void SwitchVoices(bool isOn) { The<AudioMixer>().SetVolume(World::Get().Load<MixerGroup>("mixer/voices"), isOn ? 1 : 0); }

void ParentsChoices::Begin() {
    const bool hasVoices = The<Settings>().Number(VOICES_KEY, 1) != 0;
    SwitchVoices(hasVoices);
    KivGameSettings& settings = KivGameSettings::Instance();
    if (settings.HasPage()) settings.SetCustomToggleButtonState(VOICES, hasVoices);
    if (std::exchange(_isListening, true)) return;
    settings.OnCustomSettingToggled.Add(this, &ParentsChoices::Toggled);
    settings.OnCustomButtonTapped.Add(this, &ParentsChoices::Tapped);
}

void ParentsChoices::Toggled(const std::string& id, bool isOn) {
    if (id != VOICES) return;
    The<Settings>().Set(VOICES_KEY, isOn);
    The<Settings>().Save();
    SwitchVoices(isOn);
}

void ParentsChoices::Tapped(const std::string& id) {
    if (id == LANGUAGE) World::Get().Template("parents/pages/Languages").Instantiate(&World::Get().Root());
}

void LanguagesPage::OnStart() {
    Ref<SceneObject> current;
    for (const House::Database::Language& language : *House::Database::Resource::LanguageDatabase()) {
        const auto line = _line->Instantiate(_languages.Get());
        line->name = ToText(language.Value);
        line->Find("Line")->SetActive(_languages->Children()[1] != line);        // the card's paper is before them
        line->Find("Label")->Get<Text>()->source = language.Name;
        const auto toggle = line->Get<Toggle>();
        const bool isCurrent = language.Value == Localization::LanguageUtility::CurrentLanguage();
        toggle->SetOn(isCurrent);
        toggle->interactable = toggle->reacts = !isCurrent;
        toggle->clicked.Add(this, &LanguagesPage::Choose);
        if (isCurrent) current = line;
    }
    if (current) Object().GetBelow<ScrollView>()->Centre(*current);
}

void LanguagesPage::Choose() {
    for (const House::Database::Language& language : *House::Database::Resource::LanguageDatabase())
        if (const auto toggle = _languages->Find(ToText(language.Value))->Get<Toggle>(); toggle->interactable && toggle->IsOn())
            The<Settings>().Set(Host::LANGUAGE_KEY, language.Locale);
    The<Settings>().Write();
    The<Device>().Restart();
}

}
