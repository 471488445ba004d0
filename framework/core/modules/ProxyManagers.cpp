/*
 * Builds the three managers. Each constructor first lets SelectProxy fill 'proxy', leaves if that
 * stays null, and otherwise logs the implementer's class and subscribes its handlers to the
 * proxy's events.
 */
#include "KivBaseAccountProxyManager.h"
#include "KivBaseHuaweiProxyManager.h"
#include "KivGameSettingsProxyManager.h"
#include "engine/core/Type.h"
#include "framework/core/log/KivLogger.h"

namespace Kiv::Base {

// typeid of a reference to a polymorphic object yields the object's own class, so the log names
// the implementer, not the interface.
template <class Proxy> static std::string NameOf(const Proxy& proxy) { return ClassName(typeid(proxy)); }

GameSettings::KivGameSettingsProxyManager::KivGameSettingsProxyManager() {
    static constexpr char CLASS_NAME[] = "KivGameSettingsProxyManager";
    const auto all = SelectProxy();
    if (!proxy) return;
    KivLogger::Log(CLASS_NAME, "Selected settings proxy: " + NameOf(*proxy));
    if (all.size() > 1) KivLogger::LogError(CLASS_NAME, "More than 1 IKivGameSettingsProxy exists.");
    // The first is 'proxy' and stays in use; of three, the second and third are disposed.
    for (std::size_t i = 1; i < all.size(); ++i) all[i]->Dispose();
    proxy->OnSettingChanged.Add(this, &KivGameSettingsProxyManager::HandleOnSettingChanged);
}

Account::KivBaseAccountProxyManager::KivBaseAccountProxyManager() {
    SelectProxy();
    if (!proxy) return;
    KivLogger::Log("KivBaseAccountProxyManager", "Selected account proxy: " + NameOf(*proxy));
    proxy->Initialize();
    proxy->OnAccountLandingPageShown.Add(this, &KivBaseAccountProxyManager::HandleOnAccountLandingPageShown);
}

Huawei::KivBaseHuaweiProxyManager::KivBaseHuaweiProxyManager() {
    SelectProxy();
    if (!proxy) return;
    KivLogger::Log("KivBaseHuaweiProxyManager", "Selected Huawei Proxy: " + NameOf(*proxy));
    // Before Initialize, so that an event raised during that call is already heard.
    proxy->OnInitialized.Add(this, &KivBaseHuaweiProxyManager::HandleOnInitialized);
    proxy->OnAccountSignIn.Add(this, &KivBaseHuaweiProxyManager::HandleOnAccountSignIn);
    proxy->OnAccountSignOut.Add(this, &KivBaseHuaweiProxyManager::HandleOnAccountSignOut);
    proxy->Initialize();
}

}
