// Which classes the framework finds by their interface, in the order in which it takes them. A new module adds its line here.
#include "framework/account/HuaweiLoginProvider.h"
#include "framework/account/KivAccountProxy.h"
#include "framework/analytics/KivAnalytics.h"
#include "framework/core/base/KivModuleVersionChecker.h"
#include "framework/core/modules/IKivBaseModuleProxy.h"
#include "framework/core/modules/KivBaseAccountProxyManager.h"
#include "framework/core/modules/KivBaseHuaweiProxyManager.h"
#include "framework/cross-promotion/CP3Manager.h"
#include "framework/parents-centre/KivMyCenter.h"
#include "framework/services/KivGameSettingsProxy.h"
#include "framework/services/settings/KivGameSettings.h"
#include "framework/services/updater/KivUpdater.h"
#include "game/shell/startup/DeepLinkChecker.h"
#include "game/shell/startup/KivoWorldProxy.h"

namespace Kiv::Base {

using List = KivBaseReflectionHelper;

// The pointer only selects the overload by its type; it has no name and is never read, so a null
// one will do. Each interface has its own overload.
std::vector<Implementer<IKivBaseModuleProxy>> ImplementersOf(IKivBaseModuleProxy*) {
    // The first type is the interface, and those after it are the classes that implement it.
    return List::ListOf<IKivBaseModuleProxy, KivoWorld::Core::StartUp::KivoWorldProxy, KivUpdaterProxy, KivMyCenter, KivGameSettings, CP3Manager,
                        KivAnalytics, KivAccountProxy>();
}

// The return type stands before the function's name and needs the full path; the parameter after
// it is already looked up inside GameSettings.
std::vector<Implementer<GameSettings::IKivGameSettingsProxy>> GameSettings::ImplementersOf(IKivGameSettingsProxy*) {
    return List::ListOf<IKivGameSettingsProxy, KivGameSettingsProxy>();
}

std::vector<Implementer<Account::IKivBaseAccountProxy>> Account::ImplementersOf(IKivBaseAccountProxy*) { return List::ListOf<IKivBaseAccountProxy, KivBaseAccountProxy>(); }

// Only the interface is named here, so there is no implementer to list.
std::vector<Implementer<Huawei::IKivBaseHuaweiProxy>> Huawei::ImplementersOf(IKivBaseHuaweiProxy*) { return List::ListOf<IKivBaseHuaweiProxy>(); }

std::vector<Implementer<IModuleVersionInformation>> ImplementersOf(IModuleVersionInformation*) {
    // This list is separate from that of the modules: a module that also reports its version needs
    // an entry in both.
    return List::ListOf<IModuleVersionInformation, Core::KivBaseModuleVersionInformation, KivAnalyticsModuleVersionInformation, KivGameSettingsModuleVersionInformation,
                        KivUpdaterModuleVersionInformation, KivMyCenterModuleVersion, CP3ModuleVersionInformation, KivAccountModuleVersionInformation>();
}

}

// This interface lives outside any namespace, and so does its overload, where a call finds it
// through the type of its argument.
std::vector<Kiv::Base::Implementer<IKivDeepLinker>> ImplementersOf(IKivDeepLinker*) {
    return Kiv::Base::KivBaseReflectionHelper::ListOf<IKivDeepLinker, KivoWorld::Core::StartUp::DeepLinkToActivityBoard, KivoWorld::Core::StartUp::KivDeepLinkerTestAccessPoint>();
}

std::vector<Kiv::Base::Implementer<IThirdPartyLoginProvider>> ImplementersOf(IThirdPartyLoginProvider*) {
    return Kiv::Base::KivBaseReflectionHelper::ListOf<IThirdPartyLoginProvider, HuaweiLoginProvider>();
}

// No class is entered for this type, so whoever asks gets an empty list.
std::vector<Kiv::Base::Implementer<KivMyCenterMarketingPopup>> ImplementersOf(KivMyCenterMarketingPopup*) { return {}; }
