/*
 * Runs the parents' centre: its button, its full-screen page and the services that put their
 * buttons there. LoadAndInitializeModule builds the UI and then lets the services announce
 * themselves by events; UnloadMyCenter takes it down so that it can be loaded again. When the page
 * gives way, _hiddenFor or _isInBackground records why, and the matching event or call brings it
 * back through TryToggleFullScreenOverlay.
 */
#include "KivMyCenter.h"
#include "KivMyCenterLogger.h"
#include "engine/data/Describe.h"
#include "engine/data/Json.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/modules/CurrentModule.h"
#include "web/KivMyCenterWebView.h"

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

COMPONENT(KivMyCenterLanguageTextSnippet);

static constexpr char UI[] = "KivMyCenterUI", MY_CENTER[] = "KivMyCenter";

/// Of what the backend sends to it.
struct KivMyCenterAPIVersion { static constexpr char APIVersion[] = "1"; };

KivMyCenter& KivMyCenter::Instance() { return CurrentModule<KivMyCenter>::Get(); }
std::string KivMyCenter::GetModuleKey() const { return KivBaseModuleKeys::KivMyCenter; }

// Holds what is done once and outlasts UnloadMyCenter; the subscriptions that need the UI are made
// in LoadAndInitializeModule instead.
void KivMyCenter::InitializeModule() {
    auto& loaded = The<CurrentModule<KivMyCenter>>().loaded;
    if (loaded) return;
    loaded = *this;
    KivBaseLanguageManager::Instance().LoadModuleLanguage(GetModuleKey());
    KivBase::Instance()->RuntimeCoreData().myCenterInformationData.apiVersion = KivMyCenterAPIVersion::APIVersion;
    On<OnMyCenterDataReceivedEvent>().Subscribe(this, &KivMyCenter::OnBackendDataReceived);
    On<EventAggregator::OnServiceOpened>().Subscribe(this, &KivMyCenter::OnServiceOpened);
    On<EventAggregator::OnServiceClosed>().Subscribe(this, &KivMyCenter::OnServiceClosed);
    On<OnWebViewRequested>().Subscribe(this, &KivMyCenter::OpenURL);
    _newsPage.OnUIToggled.Add(this, &KivMyCenter::SendOnModuleOnScreenEvent);
    const auto& popups = KivBaseReflectionHelper::GetInterfaceImplementers<KivMyCenterMarketingPopup>();
    // Asked only on this first pass: a flag turned on later makes no popup.
    if (KivBase::Instance()->RuntimeCoreData().myCenterInformationData.marketingPopupEnabled && !popups.empty()) {
        (_marketingPopup = popups.front().make())->Initialize();
        KivMyCenterLogger::Log(MY_CENTER, "Initializing Promotional Popup: " + popups.front().name);
    }
    KivMyCenterLogger::Log(MY_CENTER, "Initialized.");
}

void KivMyCenter::LoadAndInitializeModule() {
    InitializeModule();
    if (!_ui) {
        // These come before the sub-services start below, because _support.Initialize publishes
        // OnSecondaryServiceInitialized at once and its button would otherwise be lost.
        On<OnPrimaryServiceInitialized>().Subscribe(this, &KivMyCenter::AddPrimaryService);
        On<OnCustomSecondaryServiceInitialized>().Subscribe(this, &KivMyCenter::AddCustomSecondaryService);
        On<OnSecondaryServiceInitialized>().Subscribe(this, &KivMyCenter::AddSecondaryService);
        On<OnServiceRemovalRequested>().Subscribe(this, &KivMyCenter::RemoveService);
        World& world = World::Get();
        _ui = world.Template(UI).Instantiate(&world.Root())->Get<KivMyCenterUI>();
        _ui->OnParentsLockToggled.Add(this, &KivMyCenter::SendOnModuleOnScreenEvent);
        _ui->OnHideFullScreenOverlay.Add(this, &KivMyCenter::SendOnModuleOnScreenEvent);
        _ui->OnShowFullScreenOverlay.Add(this, &KivMyCenter::CentreShown);
        _ui->OnBackButtonPressed.Add(this, &KivMyCenter::BackButtonPressed);
        _ui->Initialize();
        _newsPage.Initialize();
        _aboutUs.Initialize();
        _support.Initialize();
        On<OnModuleInitializedEvent>().Publish(GetModuleKey());
        return On<OnAllServicesCanEnable>().Publish();
    }
    On<OnModuleInitializedEvent>().Publish(GetModuleKey());
}

// The service handlers go first, since they use _ui without a check. The services then hear
// OnAllServicesDisabled while the UI still exists, and only at the end is it destroyed.
void KivMyCenter::UnloadMyCenter() {
    if (!_ui) return;
    On<OnPrimaryServiceInitialized>().Unsubscribe(this, &KivMyCenter::AddPrimaryService);
    On<OnCustomSecondaryServiceInitialized>().Unsubscribe(this, &KivMyCenter::AddCustomSecondaryService);
    On<OnSecondaryServiceInitialized>().Unsubscribe(this, &KivMyCenter::AddSecondaryService);
    On<OnServiceRemovalRequested>().Unsubscribe(this, &KivMyCenter::RemoveService);
    On<OnAllServicesDisabled>().Publish();
    CloseMyCenter();
    // Left filled, a late OnServiceClosed for that service would open the centre of the next load
    // unasked.
    _hiddenFor.clear();
    _newsPage.Dispose();
    _ui->Object().Destroy();
    _ui = nullptr;
}

void KivMyCenter::SendOnModuleOnScreenEvent() { On<OnModuleOnScreenEvent>().Publish(GetModuleKey(), IsModuleOnScreen()); }

// Keeps the wish in the UI, where IsShown and the moves to and from the background read it; the
// news page follows the button.
void KivMyCenter::Toggle(bool isShown, bool instantly) {
    if (!_ui) return;
    _ui->IsOpenMyCenterButtonActive = isShown;
    _ui->ToggleOpenMyCenterButton(isShown, instantly);
    if (isShown) _newsPage.TryShowNewsPage(instantly);
    else _newsPage.TryHideNewsPage(instantly);
}

void KivMyCenter::TryOpenMyCenter() {
    if (_ui && !_ui->IsShowing) _ui->OnOpenCenterButtonPressed();
}

// While a popup is up, a press removes it alone; the centre closes with the next.
void KivMyCenter::BackButtonPressed() {
    if (HasMarketingPopup()) _marketingPopup->HidePopup();
    else CloseMyCenter();
}

// False means that nothing changed: there is no UI, or the page is already as asked. Hiding sends
// no on-screen event here, as that is left to the UI's OnHideFullScreenOverlay.
bool KivMyCenter::TryToggleFullScreenOverlay(bool enable) {
    if (!_ui || _ui->IsShowing == enable) return false;
    if (enable) {
        _ui->ShowFullScreenOverlay();
        SendOnModuleOnScreenEvent();
        On<OnServicesCanLoad>().Publish();
    } else {
        _ui->HideFullScreenOverlay();
        On<OnServicesCanUnload>().Publish();
    }
    return true;
}

bool KivMyCenter::TryMoveModuleToBackground() {
    // The toggle stands last because it acts: it must not hide the page unless the other checks
    // have passed.
    if (_isInBackground || !_ui || !_ui->IsOpen() || !TryToggleFullScreenOverlay(false)) return false;
    _isInBackground = true;
    // The wish itself is not changed here, so TryMoveModuleToScreen can tell whether to bring the
    // button back.
    if (_ui->IsOpenMyCenterButtonActive) _ui->ToggleOpenMyCenterButton(false, true);
    _newsPage.SendToBackground();
    return true;
}

bool KivMyCenter::TryMoveModuleToScreen() {
    if (!_isInBackground || !TryToggleFullScreenOverlay(true)) return false;
    _isInBackground = false;
    if (_ui->IsOpenMyCenterButtonActive) _ui->ToggleOpenMyCenterButton(true, true);
    _newsPage.ReturnToForeground();
    return true;
}

void KivMyCenter::AddPrimaryService(const std::string& service, int order, Ref<Button> button) { _ui->AddPrimaryService(service, order, button->Object()); }
void KivMyCenter::AddCustomSecondaryService(const std::string& service, int order, Ref<Button> button) { _ui->AddCustomSecondaryServiceButton(service, order, button->Object()); }

void KivMyCenter::AddSecondaryService(const std::string& service, int order, Ref<SceneObject> content, const Handler<>& open) {
    _ui->AddSecondaryServiceButton(service, order, *content, open);
}

void KivMyCenter::RemoveService(const std::string& service) { _ui->RemoveServiceObject(service); }

// When support opens over the centre, the page hides and _hiddenFor names support. Another service
// that closes meanwhile changes nothing; the closing of support shows the page again. If the
// centre was not open when a service came, nothing is noted and its closing opens nothing.
void KivMyCenter::HandleServiceTriggered(const std::string& service, bool isOpened) {
    KivLogger::Log(service + (isOpened ? " is on screen." : " is off screen."));
    if (isOpened) {
        if (_ui && _ui->IsOpen() && TryToggleFullScreenOverlay(false)) _hiddenFor = service;
    } else if (_hiddenFor == service) {
        // Cleared so that a second closing event does not open the page again after parents have
        // closed it.
        _hiddenFor.clear();
        TryToggleFullScreenOverlay(true);
    }
}

// The whole text is parsed before anything is applied: if FromJson throws, the three parts keep
// what they had and the error ends in the log.
void KivMyCenter::OnBackendDataReceived(const std::string& json) {
    KivMyCenterLogger::Log(MY_CENTER, "Backend data received");
    try {
        KivMyCenterData data;
        FromJson(json, data);
        _aboutUs.ApplyBackendData(data.aboutData);
        _support.ApplyBackendData(data.supportData);
        _newsPage.ApplyBackendData(data.newsPageData);
    } catch (const std::exception& error) {
        KivMyCenterLogger::LogError(MY_CENTER, std::string("Failed to parse Backend data. ") + error.what());
    }
}

void KivMyCenter::OpenURL(const std::string& address) { KivMyCenterWebView::OpenURL(address); }
