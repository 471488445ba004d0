#pragma once
#include "engine/core/World.h"
#include "framework/core/events/KivFrameworkEvents.h"

namespace KivoWorld::Core::StartUp {

/// Starts the framework and ties the game to it: sounds follow the settings, the splash screen makes room for the framework's screens,
/// the boot scene is released. Each visit to the splash screen has one of its own, and all ties end with it.
class KivUtilitiesAndModulesInitializer : public Tracked {
public:
    static KivUtilitiesAndModulesInitializer& Instance();

    /// The callbacks: the framework is launched; the first screen of the account has gone.
    void Initialize(const std::optional<Handler<>>& onInitialized, const std::optional<Handler<>>& onAccountScreenGone);
    /// Ends this instance.
    void StopInitializer(bool closeCP3);

private:
    using Setting = Kiv::Base::GameSettings::KivGameSettingsProxySetting;
    struct Current { std::unique_ptr<KivUtilitiesAndModulesInitializer> instance; };

    void OnUtilitiesAndModulesLaunchedHandler();
    void OnGameCustomisableAlertReceived();
    void OnInitialAccountModuleIsOutOffScreen();
    void OnModuleIsOnScreen(const std::string& moduleKey, bool isOnScreen);
    void OnSettingsChanged(Setting setting, bool state);
    static void OnSFXToggled(bool enable);
    static void OnMusicToggled(bool enable);
    static void ReportUnlockItemEvent();

    Event<> _onUtilitiesAndModulesInitialized, _onInitialAccountModulesOutScreen;
};

}
