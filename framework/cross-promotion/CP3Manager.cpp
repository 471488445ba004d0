/*
 * Joins the title, the icon data and the panel. The title's calls reach the manager through
 * CP3Controller, which does nothing while there is no manager. Loading builds the panel and then
 * starts the data manager, whose icons go to the panel, while taps go from the panel to analytics
 * and the store. Whether the panel may come in depends on two flags: _isWanted, the title's wish,
 * and _hadFirstSession, which holds it back in the first session unless a remote setting allows
 * it.
 */
#include "CP3Manager.h"
#include "CP3AnalyticsHelper.h"
#include "CP3Controller.h"
#include "CP3Logger.h"
#include "engine/core/Present.h"
#include "engine/device/Settings.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/services/RemoteSettings.h"

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

static constexpr char MANAGER[] = "CP3Manager";

/// Of what the backend sends to it.
struct CP3ModuleAPIVersion { static constexpr char APIVersion[] = "1"; };

Ref<CP3Manager> CP3Manager::Instance() { return Present<CP3Manager>::Get(); }
std::string CP3Manager::GetModuleKey() const { return KivBaseModuleKeys::KivCrosspromotion3; }

void CP3Controller::AnimateIn() { if (const auto manager = CP3Manager::Instance()) manager->AnimateIn(false); }
void CP3Controller::AnimateInInstantly() { if (const auto manager = CP3Manager::Instance()) manager->AnimateIn(true); }
void CP3Controller::AnimateOut() { if (const auto manager = CP3Manager::Instance()) manager->AnimateOut(false); }
void CP3Controller::AnimateOutInstantly() { if (const auto manager = CP3Manager::Instance()) manager->AnimateOut(true); }

void CP3Manager::AnimateIn(bool instantly) {
    if (std::exchange(_isWanted, true)) return;             // the title asks more than once: a closed panel stays closed
    // In a first session only the wish is kept; ApplyRemoteSettings can still act on it later.
    if (_hadFirstSession) _uiPanel->TryAnimateInPanel(instantly);
}

void CP3Manager::AnimateOut(bool instantly) {
    // Taking back the wish lets the next AnimateIn work again, and keeps a late remote setting
    // from bringing in a panel the title has left.
    _isWanted = false;
    _uiPanel->TryAnimateOutPanel(instantly);
}

void CP3Manager::LoadAndInitializeModule() {
    // Loading again builds nothing new; the icons are only told once more.
    if (_uiPanel) _dataManager.RequestData();
    else {
        auto& module = KivBase::Instance()->RuntimeCoreData().crossPromotion3InformationData;
        module.apiVersion = CP3ModuleAPIVersion::APIVersion;
        CP3Logger::Log(MANAGER, "Initializing " + module.version);
        _platformHelper.OnParentsLockOpened.Add(this, &CP3Manager::HandleOnParentsLockOpened);
        _platformHelper.OnParentsLockClosed.Add(this, &CP3Manager::HandleOnParentsLockClosed);
        World& world = World::Get();
        _uiPanel = world.Template("CP3Panel").Instantiate(&world.Root())->Get<CP3Panel>();
        _uiPanel->OnIconTapped.Add(this, &CP3Manager::IconTapped);
        ApplyFirstSession();
        // The title can reach the manager from here on. AnimateIn and AnimateOut use _uiPanel
        // without asking, so the panel has to exist before this.
        Present<CP3Manager>::Is(*this);
        // Both this and the listener must be set before Initialize: with places still 0 no icon
        // would be chosen, and an empty choice from the cache is told before Initialize returns.
        _dataManager.places = _uiPanel->Places();
        _dataManager.OnDataLoaded.Add(this, &CP3Manager::HandleOnDataLoaded);
        _dataManager.Initialize();
    }
    On<OnModuleInitializedEvent>().Publish(GetModuleKey());
}

void CP3Manager::ApplyFirstSession() {
    Settings& settings = The<Settings>();
    // Only the key's presence counts, not its value. It is saved at once, so the next start is no
    // longer the first, while _hadFirstSession stays false for this one.
    _hadFirstSession = settings.Has(CP3FirstSessionKey);
    if (_hadFirstSession) return;
    settings.Set(CP3FirstSessionKey, std::string(CP3FirstSessionKey));
    settings.Save();
    CP3Logger::Log(MANAGER, "This is CP3 first game session, CP3 will not show in first session");
    // Applies values that are there already; those fetched later come through the event.
    ApplyRemoteSettings();
    The<RemoteSettings>().fetched.Add(this, &CP3Manager::ApplyRemoteSettings);
}

void CP3Manager::ApplyRemoteSettings() {
    const RemoteSettings& remote = The<RemoteSettings>();
    const std::string text = remote.Text(CP3FirstSessionNotShowKillSwitchKey);
    // Without a value the first session keeps its rule.
    if (text.empty()) return;
    CP3Logger::Log(MANAGER, std::string(CP3FirstSessionNotShowKillSwitchKey) + " = " + text);
    // Switched on, the setting treats the first session as if it were over. Switched off later, it
    // holds back further calls but does not take out a panel that is in.
    _hadFirstSession = remote.IsOn(CP3FirstSessionNotShowKillSwitchKey);
    if (_isWanted && _hadFirstSession) _uiPanel->TryAnimateInPanel(false);
}

void CP3Manager::HandleOnDataLoaded(const std::vector<CP3LoadedIcon>& icons) {
    CP3Logger::Log(MANAGER, "CP3 data loaded");
    _uiPanel->RefreshPanel(icons);
}

void CP3Manager::IconTapped(const CP3IconData& icon, int index) {
    CP3AnalyticsHelper::SendIconTappedEvent(icon.appBundleId, index, icon.featureType);
    _platformHelper.OpenAppStore(icon.appStoreUrl);
}

void CP3Manager::SetOnScreen(bool isOnScreen) {
    _isOnScreen = isOnScreen;
    On<OnModuleOnScreenEvent>().Publish(GetModuleKey(), isOnScreen);
}
