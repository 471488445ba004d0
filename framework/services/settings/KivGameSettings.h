#pragma once
#include "KivGameSettingsOverlay.h"
#include "framework/core/base/KivModuleVersionChecker.h"
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/configuration/KivBaseRuntimeCoreData.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/languages/KivBaseLanguageTextSnippet.h"
#include "framework/core/modules/IKivBaseModuleProxy.h"
#include "framework/core/modules/IServiceImplementer.h"

/// The settings of the game: sound effects and music, which it keeps, and whatever other switches the game adds. The parents' centre has its
/// button.
class KivGameSettings : public Kiv::Base::IKivBaseModuleProxy, public Kiv::Base::IServiceImplementer, public Tracked {
public:
    /// Never null; before the module is loaded, one that does nothing.
    static KivGameSettings& Instance();

    Event<KivCoreGameSettingType, bool> OnCoreSettingToggled;
    Event<const std::string&, bool> OnCustomSettingToggled;         ///< id, whether it is on
    Event<const std::string&> OnCustomButtonTapped;                 ///< id

    bool SFXEnabled() const { return _sfxEnabled; }
    bool MusicEnabled() const { return _musicEnabled; }
    bool HasPage() const { return bool(_gameSettingsOverlay); }
    // What the game adds to the page. Nothing happens before the module is loaded.
    void AddCustomSettingButton(const std::string& id, const std::string& title, const std::string& pathInResources);
    void AddCustomToggleableSettingButton(const std::string& id, const std::string& title, bool toggleState, const std::string& pathInResources);
    void SetCustomToggleButtonState(const std::string& id, bool targetState);

    void LoadAndInitializeModule() override;
    std::string GetModuleKey() const override;
    bool IsModuleOnScreen() const override { return _gameSettingsOverlay && _gameSettingsOverlay->IsShowing(); }
    bool IsModuleInTheBackground() const override { return _isInBackground; }
    bool TryMoveModuleToScreen() override;
    bool TryMoveModuleToBackground() override;
    std::string ServiceName() const override { return GetModuleKey(); }
    int ServiceOrder() const override { return 20; }

private:
    using Setting = Kiv::Base::GameSettings::KivGameSettingsProxySetting;

    void TryLoadGameSettingsService();
    void UnloadService();
    void RequestScreen();
    void OnScreenGranted(const std::string& moduleKey);
    void OnScreenDenied(const std::string& moduleKey);
    void ToggleUI(bool isShown);
    void Close();
    void DoOnCoreSettingToggled(KivCoreGameSettingType setting, bool state);
    void SendCoreSettingToggledEvent(Setting setting, bool shouldEnable);
    void Relay(KivCoreGameSettingType setting, bool state);
    void RelayToggle(const std::string& id, bool state) { OnCustomSettingToggled(id, state); }
    void RelayTap(const std::string& id) { OnCustomButtonTapped(id); }
    // For hosts that silence the game for a while: nothing is stored.
    void OnSettingShouldEnable(Setting setting) { SendCoreSettingToggledEvent(setting, true); }
    void OnSettingShouldDisable(Setting setting) { SendCoreSettingToggledEvent(setting, false); }

    Ref<KivGameSettingsOverlay> _gameSettingsOverlay;
    bool _sfxEnabled = false, _musicEnabled = false, _isInitialized = false, _isInBackground = false;
};

/// Words of this module: texts/KivGameSettings/Language.
class KivGameSettingsLanguageTextSnippet : public KivBaseLanguageTextSnippet {
public:
    std::string GetModuleKey() const override { return Kiv::Base::KivBaseModuleKeys::KivGameSettings; }

    BOOST_DESCRIBE_CLASS(KivGameSettingsLanguageTextSnippet, (KivBaseLanguageTextSnippet), (), (), ())
};

class KivGameSettingsModuleVersionInformation : public Kiv::Base::IModuleVersionInformation {
public:
    std::type_index TargetModuleInformationType() const override { return typeid(Kiv::Base::GameSettingsInformationData); }
    std::string ChangelogPath() const override { return "Assets/KivGameSettings/changelog.txt"; }
};
