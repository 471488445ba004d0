/*
 * Gives the game one place to ask for and hear of its on/off settings, whichever module implements
 * them. Questions go to the selected proxy; changes come back through its event, which the manager
 * raises again as its own.
 */
#pragma once
#include "KivBaseProxyManager.h"
#include "framework/core/events/KivFrameworkEvents.h"

namespace Kiv::Base::GameSettings {

/// What the game-settings module offers to the game.
class IKivGameSettingsProxy {
public:
    virtual ~IKivGameSettingsProxy() = default;
    Event<KivGameSettingsProxySetting, bool> OnSettingChanged;
    virtual void Dispose() = 0;
    virtual bool GetSettingState(KivGameSettingsProxySetting setting) const = 0;
};
std::vector<Implementer<IKivGameSettingsProxy>> ImplementersOf(IKivGameSettingsProxy*);

/// Whether sound effects and music are on.
class KivGameSettingsProxyManager : public KivBaseProxyManager<KivGameSettingsProxyManager, IKivGameSettingsProxy> {
public:
    KivGameSettingsProxyManager();
    Event<KivGameSettingsProxySetting, bool> OnSettingChanged;
    // False without a proxy, just as for a setting that is off.
    bool GetSettingState(KivGameSettingsProxySetting setting) const { return proxy && proxy->GetSettingState(setting); }

private:
    void HandleOnSettingChanged(KivGameSettingsProxySetting setting, bool state) { OnSettingChanged(setting, state); }
};

}
