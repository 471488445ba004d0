#pragma once
#include "framework/core/modules/KivGameSettingsProxyManager.h"
#include "framework/services/settings/KivGameSettingsOverlay.h"

/// Whether sound effects and music are on, as the game asks for it. It also answers when there is no settings' page.
class KivGameSettingsProxy : public Kiv::Base::GameSettings::IKivGameSettingsProxy, public Tracked {
public:
    using Setting = Kiv::Base::GameSettings::KivGameSettingsProxySetting;

    /// Null once it is disposed of.
    static Ref<KivGameSettingsProxy> Instance();
    KivGameSettingsProxy();
    void Dispose() override;
    bool GetSettingState(Setting setting) const override { return setting == Setting::SFX ? _sfxEnabled : _musicEnabled; }
    void DoOnSettingChanged(KivCoreGameSettingType setting, bool state);

private:
    bool _sfxEnabled, _musicEnabled;
};

/// What the settings remember: on until somebody switches it off.
struct GameSettingsDataManager {
    static bool GetToggleState(KivCoreGameSettingType setting);
    /// On the disk at once.
    static void SaveToggleState(KivCoreGameSettingType setting, bool state);
};
