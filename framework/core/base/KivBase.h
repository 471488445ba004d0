#pragma once
#include "KivBaseService.h"
#include "framework/core/configuration/KivBaseRuntimeCoreData.h"

namespace Kiv::Base {

namespace Core { class KivBaseModuleProxyManager; }
namespace GameSettings { class KivGameSettingsProxyManager; }
namespace Account { class KivBaseAccountProxyManager; }
namespace Huawei { class KivBaseHuaweiProxyManager; }

/// The framework's beginning. Asked for the first time, it reads the configuration and gets everything ready; LaunchUtilitiesAndModules
/// then loads the modules, fetches their data from the backend, and tells when the game can go on.
class KivBase : public KivBaseService<KivBase> {
public:
    static Ref<KivBase> Instance() { return KivBaseService::Instance(&KivBase::Initialize); }
    KivBase();
    ~KivBase() override;

    /// Whether a module covers the game: the parents' centre, the settings, the account. Makes nothing.
    static bool IsOnScreen();
    Event<const std::string&, bool> OnIsOnScreen;       ///< the module's key, whether it came or went
    Event<> OnUtilitiesAndModulesLaunched;              ///< all modules are ready

    /// Listen first.
    void LaunchUtilitiesAndModules();
    /// One record for the whole run: modules may adjust their own section while they load, the backend fills in the game's.
    KivBaseRuntimeCoreData& RuntimeCoreData() { return runtimeCoreData; }

private:
    void Initialize();
    void HandleOnAllModulesInitialized();
    void TryFetchData();
    void FetchData(bool isForced);
    void HandleOnDataReFetchRequested();
    void HandleOnDataFetchComplete(const std::string& dataString);
    void HandleOnDataFetchFailure();
    void HandleOnModuleOnScreen(const std::string& moduleKey, bool isModuleOnScreen);
    void HandleOnTestModeToggled(bool isEnabled);
    void HandleOnTestModeHidden();

    KivBaseRuntimeCoreData runtimeCoreData;
    std::unique_ptr<Core::KivBaseModuleProxyManager> moduleProxyManager;
    std::unique_ptr<GameSettings::KivGameSettingsProxyManager> gameSettingsProxyManager;
    std::unique_ptr<Account::KivBaseAccountProxyManager> accountProxyManager;
    std::unique_ptr<Huawei::KivBaseHuaweiProxyManager> huaweiProxyManager;

    BOOST_DESCRIBE_CLASS(KivBase, (Component), (LaunchUtilitiesAndModules), (), ())
};

}
