#pragma once
#include "IKivBaseModuleProxy.h"

namespace Kiv::Base::Core {

/// Loads the modules that the configuration enables, the important ones first, and waits for them. Afterwards it gives the screen to one
/// at a time: who asks for it sends the present one to the background, whence it returns when the other leaves.
class KivBaseModuleProxyManager : public Tracked {
public:
    /// Loaded first, in this order.
    static const std::vector<std::string> ModulePriorityList;
    /// How long the start waits for a module that never says that it is ready.
    static constexpr double ModuleInitializationLimit = 10;
    using Proxy = std::shared_ptr<IKivBaseModuleProxy>;

    KivBaseModuleProxyManager();

    Event<> OnAllModulesInitialized;                    ///< again too when a module reports later or repeatedly
    Event<const std::string&, bool> OnModuleOnScreen;   ///< key, whether it came or went

    void LoadAndInitializeEnabledModules();
    bool IsAnyModuleOnScreen() const { return GetModuleOnScreen() != nullptr; }
    /// Null if there is none.
    Proxy GetModuleOnScreen() const;
    Proxy GetModuleByKey(const std::string& key) const;
    /// Also of modules that this program lacks.
    static std::vector<std::string> GetEnabledModulesKeys();

private:
    static std::vector<Proxy> InstantiateEnabledModuleProxies();
    void HandleOnModuleInitialized(const std::string& moduleKey);
    void HandleOnModuleScreenRequest(const std::string& moduleKey);
    void HandleOnModuleOnScreenEvent(const std::string& moduleKey, bool isModuleOnScreen);
    void GoOnWithoutPendingModules();
    std::string PendingModules() const;

    std::vector<Proxy> moduleProxies;                   // in load order
    std::vector<Proxy> moduleProxiesInBackground;       // the last one returns first
    std::vector<std::string> pendingModulesKeys;
    Delay _limit;
};

}
