#include "KivGameSettingsProxy.h"
#include "engine/data/Enum.h"
#include "engine/device/Settings.h"

struct CurrentGameSettingsProxy { Ref<KivGameSettingsProxy> instance; };

Ref<KivGameSettingsProxy> KivGameSettingsProxy::Instance() { return The<CurrentGameSettingsProxy>().instance; }

KivGameSettingsProxy::KivGameSettingsProxy()
    : _sfxEnabled(GameSettingsDataManager::GetToggleState(KivCoreGameSettingType::SFX)),
      _musicEnabled(GameSettingsDataManager::GetToggleState(KivCoreGameSettingType::Music)) {
    The<CurrentGameSettingsProxy>().instance = *this;
}

void KivGameSettingsProxy::Dispose() { The<CurrentGameSettingsProxy>().instance = nullptr; }

void KivGameSettingsProxy::DoOnSettingChanged(KivCoreGameSettingType setting, bool state) {
    const bool isSfx = setting == KivCoreGameSettingType::SFX;
    (isSfx ? _sfxEnabled : _musicEnabled) = state;
    OnSettingChanged(isSfx ? Setting::SFX : Setting::Music, state);
}

static std::string KeyOf(KivCoreGameSettingType setting) { return "KivGameSettings_" + ToText(setting); }

bool GameSettingsDataManager::GetToggleState(KivCoreGameSettingType setting) { return The<Settings>().Number(KeyOf(setting), 1) == 1; }

void GameSettingsDataManager::SaveToggleState(KivCoreGameSettingType setting, bool state) {
    The<Settings>().Set(KeyOf(setting), state);
    The<Settings>().Write();
}
