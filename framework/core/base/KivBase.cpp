/*
 * Starts the framework, brings the backend's data to the modules and passes changes of the test
 * mode on. Initialize() creates the managers and hooks up the handlers, so it has to run before
 * LaunchUtilitiesAndModules(), which loads the language and then the modules. Once all modules are
 * initialised, the first fetch is tried and the launch is announced. Fetched text goes to
 * KivModulesDataServices for parsing; a module's appearance on the screen or an explicit request
 * can start another fetch.
 */
#include "KivBase.h"
#include "KivBaseActionCleaner.h"
#include "KivBaseAppGroupManager.h"
#include "KivBaseTestMode.h"
#include "KivDeepLinker.h"
#include "engine/data/Describe.h"
#include "framework/core/configuration/KivBaseData.h"
#include "framework/core/data/KivBaseDataFetcher.h"
#include "framework/core/data/KivModulesDataServices.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include "framework/core/log/KivConsole.h"
#include "framework/core/log/KivDiagnostics.h"
#include "framework/core/log/KivLogger.h"
#include "framework/core/modules/KivBaseAccountProxyManager.h"
#include "framework/core/modules/KivBaseHuaweiProxyManager.h"
#include "framework/core/modules/KivBaseModuleProxyManager.h"
#include "framework/core/modules/KivGameSettingsProxyManager.h"

namespace Kiv::Base {

using namespace EventAggregator;
COMPONENT(KivBase);

static void Log(const std::string& message) { KivLogger::Log("<color=orange>KivBase</color>", message); }
template <class T> static void Publish(auto... what) { KivBaseEventAggregator::GetEvent<T>().Publish(what...); }

/// What developers can ask in the console.
struct KivBaseConsoleCommands {
    static void Initialize() {
        // The console may already know the command from an earlier call; this keeps it from being
        // added twice.
        if (The<Console>().Find("LogCurrentModuleOnScreen")) return;
        The<Console>().Add({"LogCurrentModuleOnScreen", "Logs The Current Module On Screen", &LogCurrentModuleOnScreen});
    }
    static void LogCurrentModuleOnScreen() { KivLogger::Log(std::string("KivBase IsOnScreen = ") + (KivBase::IsOnScreen() ? "True" : "False")); }
};

// Defined here, where the managers' headers are included, because destroying a unique_ptr needs
// the complete type.
KivBase::KivBase() = default;
KivBase::~KivBase() = default;

void KivBase::Initialize() {
    Log("Initializing!");
    KivBaseConsoleCommands::Initialize();
    // FetchData() reads from this whether outgoing traffic is allowed, so it is filled before any
    // fetch can start.
    runtimeCoreData = Data::KivBaseData::GetRuntimeCoreData();
    KivBaseAppGroupManager::Instance().Initialize();
    KivDeepLinker::Instance().Initialize();                     // hears of fetched data before this does
    const auto testMode = KivBaseTestMode::Instance();
    // Both handlers are added before the test mode is initialised, so a change announced during
    // that call is heard too.
    testMode->OnTestModeToggled.Add(this, &KivBase::HandleOnTestModeToggled);
    testMode->OnTestModeHidden.Add(this, &KivBase::HandleOnTestModeHidden);
    testMode->Initialize();
    gameSettingsProxyManager = std::make_unique<GameSettings::KivGameSettingsProxyManager>();
    accountProxyManager = std::make_unique<Account::KivBaseAccountProxyManager>();
    huaweiProxyManager = std::make_unique<Huawei::KivBaseHuaweiProxyManager>();
    moduleProxyManager = std::make_unique<Core::KivBaseModuleProxyManager>();
    moduleProxyManager->OnAllModulesInitialized.Add(this, &KivBase::HandleOnAllModulesInitialized);
    const auto fetcher = Core::KivBaseDataFetcher::Instance();
    fetcher->OnDataFetchComplete.Add(this, &KivBase::HandleOnDataFetchComplete);
    fetcher->OnDataFetchFailure.Add(this, &KivBase::HandleOnDataFetchFailure);
    Log("Initialization complete.");
}

bool KivBase::IsOnScreen() {
    // Gives false, rather than failing, as long as the object or its module manager has not been
    // made.
    return IfMade() && IfMade()->moduleProxyManager && IfMade()->moduleProxyManager->IsAnyModuleOnScreen();
}

// The launch

void KivBase::LaunchUtilitiesAndModules() {
    Log("Launching utilities and modules.");
    // The modules wait for the language, so the framework's texts are there when they load. The
    // object may be gone by the time the callback runs, hence the reference that is checked first.
    KivBaseLanguageManager::Instance().LoadModuleLanguage(KivBaseModuleKeys::KivBase, [self = Ref(this)] {
        if (!self) return;
        Log("Loading enabled modules.");
        self->moduleProxyManager->LoadAndInitializeEnabledModules();
    });
}

void KivBase::HandleOnAllModulesInitialized() {
    moduleProxyManager->OnModuleOnScreen.Remove(this, &KivBase::HandleOnModuleOnScreen);        // it was launched before
    moduleProxyManager->OnModuleOnScreen.Add(this, &KivBase::HandleOnModuleOnScreen);
    // The fetch waits until all modules are initialised, so that they are there to receive what it
    // brings.
    TryFetchData();
    KivBaseEventAggregator::GetEvent<OnDataReFetchRequestedEvent>().Subscribe(this, &KivBase::HandleOnDataReFetchRequested);

    Log("Utilities and modules launched.");
    KivDeepLinker::Instance().TryToRunAccessPoint();
    Publish<OnUtilitiesAndModulesLaunchedEvent>();
    KivBaseActionCleaner::CleanAction(OnUtilitiesAndModulesLaunched);
    OnUtilitiesAndModulesLaunched();
}

void KivBase::HandleOnModuleOnScreen(const std::string& moduleKey, bool isModuleOnScreen) {
    Log("Module with a key " + moduleKey + " is " + (isModuleOnScreen ? "" : " not ") + " on the screen.");
    KivBaseActionCleaner::CleanAction(OnIsOnScreen);
    OnIsOnScreen(moduleKey, isModuleOnScreen);
    // This is also how a failed fetch gets another chance; once data is complete, TryFetchData()
    // only logs and returns.
    if (isModuleOnScreen) TryFetchData();                       // there may be a network now
}

// The backend's data

void KivBase::TryFetchData() {
    Log("Trying to fetch the data.");
    const auto fetcher = Core::KivBaseDataFetcher::Instance();
    if (!fetcher) return;                                       // the game ends
    // Repeated calls are harmless: a running fetch is not doubled and a finished one is not
    // repeated. A request to fetch again goes straight to FetchData(true) and skips this test.
    if (fetcher->IsCompleted() || fetcher->IsFetching()) return Log("Data is already present or is being fetched now.");
    FetchData(false);
}

void KivBase::HandleOnDataReFetchRequested() {
    Log("Refetch data request received.");
    FetchData(true);
}

void KivBase::FetchData(bool isForced) {
    // Both the ordinary and the forced fetch pass through here, so this one flag stops them both.
    // Listeners then hear that fetching is not allowed, and no start is announced.
    if (runtimeCoreData.baseInformationData.killOutgoingTraffic) {
        Log("Outgoing traffic is not allowed. Data fetching will not start.");
        return Publish<OnDataFetchNotAllowedEvent>();
    }
    Log("Starting the data fetch.");
    // Announced before the fetcher is called, so listeners hear of the start before any result,
    // even an immediate one.
    Publish<OnDataFetchStartedEvent>();
    Core::KivBaseDataFetcher::Instance()->FetchData(isForced);
}

void KivBase::HandleOnDataFetchComplete(const std::string& dataString) {
    Log("Fetching the data complete.\n" + dataString);
    ModulesDataServices::KivModulesDataServices::ParseAndSendToModules(dataString);
}

// Nothing is retried here. The next attempt comes when a module appears on the screen or someone
// asks for a new fetch.
void KivBase::HandleOnDataFetchFailure() {
    Log("Announcing the data fetch failure.");
    Publish<OnDataFetchFailureEvent>();
}

// The test mode

void KivBase::HandleOnTestModeToggled(bool isEnabled) {
    // Logged first, since the logger may be switched off further down.
    if (!isEnabled) Log("Disabling test mode.");
    KivConsole::Toggle(isEnabled);
    if (isEnabled) Log("Test mode is enabled.");
    // Diagnostics keep the log alive on their own: with the test mode off and diagnostics on,
    // logging continues.
    KivLogger::Enabled(isEnabled || KivDiagnostics::IsEnabled());
    Publish<OnTestModeToggledEvent>(KivBaseTestMode::Instance()->IsEnabled());
}

// Hiding closes the console and leaves logging to the diagnostics alone. It has its own event, so
// listeners can tell it from switching the test mode off.
void KivBase::HandleOnTestModeHidden() {
    Log("Hiding test mode.");
    KivLogger::Enabled(KivDiagnostics::IsEnabled());
    KivConsole::Toggle(false);
    Publish<OnTestModeHiddenEvent>();
}

}
