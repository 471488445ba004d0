/*
 * Starts the account module and joins its managers to the events that the rest of the game listens
 * to. Initialize subscribes to the managers, starts them and loads the texts; only when these are
 * there does the module count as initialized, and Launch can start the flow. Results from the
 * managers come in through the Handle methods and go out as the module's own events. The helper at
 * the end remembers in the settings which version was opened last.
 */
#include "KivAccount.h"
#include "KivAccountLogger.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "framework/account/ui/KivAccountUIPanel.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include "framework/services/updater/KivUpdater.h"

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

COMPONENT(KivAccount);

static constexpr char NAME[] = "KivAccount";

void KivAccount::Initialize(std::function<void()> onInitialized) {
    KivAccountLogger::Log(NAME, "Trying to initialize");
    if (_isInitialized) {
        KivAccountLogger::Log(NAME, "Already initialized. Skipping.");
        return onInitialized();
    }
    // Subscribed before the managers start, so that nothing they report while starting is missed.
    AccountManager.OnAccountDataRefreshCompleted.Add(this, &KivAccount::HandleRefresh);
    AccountManager.OnRegistrationComplete.Add(this, &KivAccount::HandleRegistration);
    AccountManager.OnLoginComplete.Add(this, &KivAccount::HandleLogin);
    AccountManager.OnActiveKidChanged.Add(this, &KivAccount::HandleActiveKid);
    AccountManager.Initialize();
    DataManager.Initialize();
    FlowManager.OnScreen.Add(this, &KivAccount::HandleScreen);
    KivBaseLanguageManager::Instance().LoadModuleLanguage(KivBaseModuleKeys::KivAccount, [this, onInitialized = std::move(onInitialized)] {
        UIManager = World::Get().MakeObject(Object(), "Pages").Add<KivAccountUIManager>();
        // Set after the pages are made and before the caller hears of it, so that the caller can
        // launch from within its callback.
        _isInitialized = true;
        onInitialized();
    });
}

void KivAccount::Launch() {
    // The flag is only touched once the module is initialized: a call that comes too early does
    // nothing, and a later one still launches.
    if (_isInitialized && !std::exchange(_isLaunched, true)) FlowManager.Launch();
}

bool KivAccount::IsNonSkippableFlowEnabled() { return KivBase::Instance()->RuntimeCoreData().accountInformationData.nonSkippableFlowEnabled; }

void KivAccount::ReportInitialModuleOutOffScreen() {
    // However often it is reported, the event is raised once.
    if (!std::exchange(_isInitialModuleOutOffScreen, true)) OnInitialModuleIsOutOffScreen();
}

void KivAccount::HandleRefresh(int code) {
    if (code == KivAccountAPIResponseCodes::Success) OnNonSkippableFlowActivateGameRewards();
}

void KivAccount::HandleRegistration() {
    // A new account raises two events, first that it exists and then that the rewards are due.
    OnAccountRegistered();
    OnNonSkippableFlowActivateGameRewards();
}

void KivAccount::HandleScreen(bool isOnScreen) {
    _isOnScreen = isOnScreen;
    KivBaseEventAggregator::GetEvent<OnModuleOnScreenEvent>().Publish(KivBaseModuleKeys::KivAccount, isOnScreen);
}

void KivAccount::UploadGameData(const std::string& gameData, const KivAccountGameDataManager::Done& done) {
    const auto& user = AccountManager.AccountUserData;
    // Without a valid child the manager answers done with false at once and sends nothing.
    _gameDataManager.UploadGameData(user.data.id, user.ActiveKidId, AccountManager.AuthorizationToken(), gameData, done);
}

void KivAccount::DownloadGameData(const std::string& gameData, const KivAccountGameDataManager::Done& done) {
    const auto& user = AccountManager.AccountUserData;
    _gameDataManager.DownloadGameData(user.data.id, user.ActiveKidId, AccountManager.AuthorizationToken(), gameData, done);
}

bool KivAccountHelper::IsFirstRunOrUpdate() {
    const Settings& settings = The<Settings>();
    // A missing key means a first run. It is tested first, so that the comparison only gets a
    // version that was stored. The answer changes once SaveCurrentAppVersion has run.
    return !settings.Has(LastAppVersionOpenedKey) || KivBaseVersionChecker::IsVersionHigher(World::Get().project.version, settings.Text(LastAppVersionOpenedKey));
}

void KivAccountHelper::SaveCurrentAppVersion() {
    The<Settings>().Set(LastAppVersionOpenedKey, World::Get().project.version);
    // Written out at once, so that the next start finds it.
    The<Settings>().Save();
}
