#pragma once
#include "framework/core/modules/KivGameSettingsProxyManager.h"

/// Whether sound effects and music are on, as the settings remember it; on until somebody switches them off.
class KivGameSettingsProxy : public Kiv::Base::GameSettings::IKivGameSettingsProxy {
public:
    using Setting = Kiv::Base::GameSettings::KivGameSettingsProxySetting;

    KivGameSettingsProxy();
    void Dispose() override {}
    bool GetSettingState(Setting setting) const override { return setting == Setting::SFX ? _sfxEnabled : _musicEnabled; }

private:
    bool _sfxEnabled, _musicEnabled;
};
