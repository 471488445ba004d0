/*
 * Keeps the sound and music switches in memory for the game, and reads and writes them in the
 * device's settings. The proxy loads both in its constructor and registers itself as the present
 * one until Dispose. Later changes reach it through DoOnSettingChanged, which tells listeners but
 * stores nothing; SaveToggleState does that.
 */
#include "KivGameSettingsProxy.h"
#include "engine/core/Present.h"
#include "engine/data/Enum.h"
#include "engine/device/Settings.h"

Ref<KivGameSettingsProxy> KivGameSettingsProxy::Instance() { return Present<KivGameSettingsProxy>::Get(); }

KivGameSettingsProxy::KivGameSettingsProxy()
    : _sfxEnabled(GameSettingsDataManager::GetToggleState(KivCoreGameSettingType::SFX)),
      _musicEnabled(GameSettingsDataManager::GetToggleState(KivCoreGameSettingType::Music)) {
    Present<KivGameSettingsProxy>::Is(*this);
}

void KivGameSettingsProxy::Dispose() { Present<KivGameSettingsProxy>::IsNot(*this); }

void KivGameSettingsProxy::DoOnSettingChanged(KivCoreGameSettingType setting, bool state) {
    // Everything other than SFX is treated as music.
    const bool isSfx = setting == KivCoreGameSettingType::SFX;
    (isSfx ? _sfxEnabled : _musicEnabled) = state;
    OnSettingChanged(isSfx ? Setting::SFX : Setting::Music, state);
}

static std::string KeyOf(KivCoreGameSettingType setting) { return "KivGameSettings_" + ToText(setting); }

// A missing key reads as 1, hence on; any other number means off.
bool GameSettingsDataManager::GetToggleState(KivCoreGameSettingType setting) { return The<Settings>().Number(KeyOf(setting), 1) == 1; }

void GameSettingsDataManager::SaveToggleState(KivCoreGameSettingType setting, bool state) {
    The<Settings>().Set(KeyOf(setting), state);
    The<Settings>().Write();
}
