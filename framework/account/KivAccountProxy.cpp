/*
 * Loads the account module and offers a button for it in the parents' centre.
 * LoadAndInitializeModule makes the account object or takes up one that exists; after that
 * StatusChanged decides, at each change of the data's status, whether LoadService publishes the
 * button or UnloadService ends it. A tap on the button leads to Open. The flags _hasCentre and
 * _accountServiceLoaded carry that decision from event to event. The rest answers other modules
 * and plays or stops the spoken login guidance.
 */
#include "KivAccountProxy.h"
#include "KivAccountAnalyticEvents.h"
#include "KivAccountLoginGuidance.h"
#include "KivAccountLogger.h"
#include "KivAccountMessages.h"
#include "engine/core/Present.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"
#include "framework/core/base/KivBase.h"
#include "framework/services/popup/KivGenericPopupManager.h"
#include "framework/services/prompts/KivBaseSFXPlayer.h"

using namespace KivAccountAnalyticEvents;
using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;
using DataStatus = KivAccountDataManager::DataStatusType;

COMPONENT(KivAccountMyCenterButton);
COMPONENT(KivBaseLanguageTextSnippetAccount);

static constexpr char PROXY[] = "KivAccountProxy", SERVICE[] = "KivAccountService";

// The module

void KivAccountProxy::LoadAndInitializeModule() {
    _hasCentre = true;                                  // it is loaded before all others
    On<OnAllServicesDisabled>().Subscribe(this, &KivAccountProxy::CentreUnloaded);
    // An account that is ready is announced again and its present status applied at once, since no
    // callback from Initialize will do it this time.
    if (KivAccount::IsInitialized()) {
        On<OnModuleInitializedEvent>().Publish(GetModuleKey());
        return StatusChanged(KivAccount::Instance()->DataManager.DataStatus());
    }
    // The object exists but isn't ready: the callback given to Initialize will call
    // OnModuleInitialized, so a second object must not be made.
    if (KivAccount::Instance()) return;                 // on its way
    World& world = World::Get();
    KivBase::Instance()->RuntimeCoreData().accountInformationData.apiVersion = "1";
    world.MakeObject(world.Root(), GetModuleKey()).Add<KivAccount>()->Initialize([this] { OnModuleInitialized(); });
}

static std::string OnScreen() { return KivAccount::IsOnScreen() ? "True" : "False"; }

bool KivAccountProxy::IsModuleOnScreen() const {
    KivAccountLogger::Log(PROXY, "IsModuleOnScreen is called : " + OnScreen());
    return KivAccount::IsOnScreen();
}

bool KivAccountProxy::IsModuleInTheBackground() const {
    KivAccountLogger::Log(PROXY, "IsModuleInTheBackground is called : " + OnScreen());
    return _isInBackground;
}

void KivAccountProxy::OnModuleInitialized() {
    On<OnModuleInitializedEvent>().Publish(GetModuleKey());
    KivAccountDataManager& data = KivAccount::Instance()->DataManager;
    // Listening starts first and the present status is applied by hand after it, so a status
    // reached before this point still counts.
    data.OnDataStatusChanged.Add(this, &KivAccountProxy::StatusChanged);
    StatusChanged(data.DataStatus());
}

// The button in the parents' centre

/// Who is signed in finds the account also while nobody says which accounts there are.
void KivAccountProxy::StatusChanged(DataStatus status) {
    // A missing account flow counts only once the data is Received; at other statuses None is not
    // taken as an answer.
    const bool isReceived = status == DataStatus::Received;
    if (isReceived && KivAccount::Instance()->DataManager.AccountFlowType() == KivAccountData::None) {
        KivAccountLogger::Log(SERVICE, "No Account Flow For My Center Button");
        // The removal request goes out before UnloadService, which clears the flag tested here.
        if (_accountServiceLoaded) On<OnServiceRemovalRequested>().Publish(ServiceName());
        return UnloadService();
    }
    if (_hasCentre && !_accountServiceLoaded && (isReceived || KivAccount::Instance()->AccountManager.IsUserLoggedIn())) LoadService();
}

void KivAccountProxy::LoadService() {
    // Set before the publish below, so that a status change raised by it can't load the service
    // twice.
    _accountServiceLoaded = true;
    KivAccountLogger::Log(SERVICE, ServiceName() + " Loading Account Service");
    On<OnModuleScreenGrantedEvent>().Subscribe(this, &KivAccountProxy::ScreenGranted);
    On<OnModuleScreenDeniedEvent>().Subscribe(this, &KivAccountProxy::ScreenDenied);
    World& world = World::Get();
    On<OnSecondaryServiceInitialized>().Publish(ServiceName(), ServiceOrder(), world.Template("KivAccountButtonContent").Instantiate(&world.Root()), Handler<>(this, &KivAccountProxy::Open));
}

void KivAccountProxy::UnloadService() {
    KivAccountLogger::Log(SERVICE, ServiceName() + " Unloading Account Service");
    _accountServiceLoaded = false;
    On<OnModuleScreenGrantedEvent>().Unsubscribe(this, &KivAccountProxy::ScreenGranted);
    On<OnModuleScreenDeniedEvent>().Unsubscribe(this, &KivAccountProxy::ScreenDenied);
}

void KivAccountProxy::CentreUnloaded() {
    // Cleared so that a backend answer after this brings no button, until LoadAndInitializeModule
    // sets it again.
    _hasCentre = false;
    if (_accountServiceLoaded) UnloadService();
}

// Uses the account without a test, so callers must know that it exists: OnUpdate asks only once
// isLoggedIn has proved it.
static bool IsReachable() { return KivAccount::Instance()->DataManager.DataStatus() == DataStatus::Received; }

void KivAccountProxy::Open() {
    using namespace KivAccountMessages;
    if (IsReachable()) return KivAccount::Instance()->OpenAccountModuleWithoutParentsLock(GenericParamValueMyCenterScreen);
    // Without Received data the parent gets a popup and a new fetch is tried. Nothing here opens
    // the page afterwards, so the parent has to tap again.
    KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration(GetLocalizedMessage(NoInternet), GetLocalizedMessage(OK), HeaderIcons::Mibu_Annoyed, "", true, true));
    KivAccount::Instance()->DataManager.TryToReFetchData();
}

void KivAccountProxy::ScreenGranted(const std::string& moduleKey) {
    if (moduleKey != GetModuleKey()) return;
    KivAccountLogger::Log(SERVICE, ServiceName() + " OnModuleScreenGrantedEvent");
    _isInBackground = false;
}

void KivAccountProxy::ScreenDenied(const std::string& moduleKey) {
    if (moduleKey == GetModuleKey()) KivAccountLogger::Log(SERVICE, "OnTryCloseAccount is called");
}

void KivAccountMyCenterButton::OnUpdate() {
    using namespace KivAccountMessages;
    const bool isLoggedIn = KivAccount::IsInitialized() && KivAccount::Instance()->AccountManager.IsUserLoggedIn();
    // Signed in with data not Received shows the account text, a line break and the offline title;
    // signed out shows LoginAndSignUp alone, offline or not.
    _buttonText->Set(GetLocalizedMessage(isLoggedIn ? KivAccountMessages::Account : LoginAndSignUp) + (isLoggedIn && !IsReachable() ? "\n" + OfThePages("OfflineTitle") : ""));
}

// What others ask

Ref<KivBaseAccountProxy> KivBaseAccountProxy::Instance() { return Present<KivBaseAccountProxy>::Get(); }
void KivBaseAccountProxy::Initialize() { Present<KivBaseAccountProxy>::Is(*this); }

void KivBaseAccountProxy::PlayLoginGuidance(bool isLocalized, int specificLanguage) {
    if (KivAccount::IsInitialized()) KivAccountLoginGuidance::PlayGuidanceRequiredSFX(isLocalized, KivBaseLanguage(specificLanguage), true);
}

void KivAccountLoginGuidance::PlayGuidanceRequiredSFX(bool isLocalized, KivBaseLanguage specificLanguage, bool ignoreGameSFXState) {
    const auto player = KivBaseSFXPlayer::Instance();
    // The id is kept for StopGuidanceRequiredSFX. specificLanguage matters only when isLocalized
    // is false: it then becomes the folder between speech/ and the sound's name.
    The<KivAccountLoginGuidance>()._currentSoundID =
        isLocalized ? player->PlayLocalizedSFX(LOGIN_GUIDANCE_RESOURCES_SFX_FOLDER_NAME, ignoreGameSFXState)
                    : player->PlaySFX(World::Get().TryLoad<AudioClip>("speech/" + ToText(specificLanguage) + "/" + LOGIN_GUIDANCE_RESOURCES_SFX_FOLDER_NAME), ignoreGameSFXState);
}

void KivAccountLoginGuidance::StopGuidanceRequiredSFX() {
    // The id is swapped for 0, which stands for no sound, so a second call stops nothing.
    if (const int mine = std::exchange(The<KivAccountLoginGuidance>()._currentSoundID, 0)) KivBaseSFXPlayer::Instance()->StopSFX(mine);
}
