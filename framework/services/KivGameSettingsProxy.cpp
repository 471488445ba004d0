#include "KivGameSettingsProxy.h"
#include "engine/device/Settings.h"

static bool GetToggleState(const std::string& key) { return The<Settings>().Number("KivGameSettings_" + key, 1) == 1; }

KivGameSettingsProxy::KivGameSettingsProxy() : _sfxEnabled(GetToggleState("SFX")), _musicEnabled(GetToggleState("Music")) {}
