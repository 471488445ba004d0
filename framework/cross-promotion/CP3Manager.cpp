#include "CP3Manager.h"
#include "CP3Controller.h"
#include "engine/core/Present.h"
#include "engine/data/Json.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseAppGroupManager.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/events/OnPastServiceReported.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/OpenOutside.h"
#include "framework/services/RemoteSettings.h"
#include <boost/algorithm/string/predicate.hpp>
#include <boost/algorithm/string/replace.hpp>

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

static constexpr char TAG[] = "<color=#BEC60D>CP3Manager</color>";

Ref<CP3Manager> CP3Manager::Instance() { return Present<CP3Manager>::Get(); }
std::string CP3Manager::GetModuleKey() const { return KivBaseModuleKeys::KivCrosspromotion3; }

void CP3Controller::AnimateIn() { if (const auto manager = CP3Manager::Instance()) manager->AnimateIn(false); }
void CP3Controller::AnimateInInstantly() { if (const auto manager = CP3Manager::Instance()) manager->AnimateIn(true); }
void CP3Controller::AnimateOut() { if (const auto manager = CP3Manager::Instance()) manager->AnimateOut(false); }
void CP3Controller::AnimateOutInstantly() { if (const auto manager = CP3Manager::Instance()) manager->AnimateOut(true); }

void CP3Manager::AnimateIn(bool instantly) { if (_hadFirstSession) _uiPanel->TryAnimateInPanel(instantly); }
void CP3Manager::AnimateOut(bool instantly) { _uiPanel->TryAnimateOutPanel(instantly); }

void CP3Manager::LoadAndInitializeModule() {
    if (!_uiPanel) {
        KivBase::Instance()->RuntimeCoreData().crossPromotion3InformationData.apiVersion = "1";
        World& world = World::Get();
        _uiPanel = world.Template("CP3Panel").Instantiate(&world.Root())->Get<CP3Panel>();
        _uiPanel->OnIconTapped.Add(this, &CP3Manager::IconTapped);
        _pictures = std::make_unique<RemotePictures>(GetModuleKey());
        ApplyFirstSession();
        Present<CP3Manager>::Is(*this);
        _cachedBackendJSON = The<Settings>().Text(CP3_DATA_KEY);
        if (!_cachedBackendJSON.empty() && Read(_cachedBackendJSON)) Process();
        On<OnCP3ReceiveDataEvent>().Subscribe(this, &CP3Manager::ReceiveData);
    }
    On<OnModuleInitializedEvent>().Publish(GetModuleKey());
}

void CP3Manager::ApplyFirstSession() {
    Settings& settings = The<Settings>();
    _hadFirstSession = settings.Has(CP3FirstSessionKey) || boost::iequals(The<RemoteSettings>().Text(CP3FirstSessionNotShowKillSwitchKey), "true");
    settings.Set(CP3FirstSessionKey, std::string(CP3FirstSessionKey));
    settings.Save();
}

// Which apps

bool CP3Manager::Read(const std::string& json) {
    try {
        CP3Data data;
        FromJson(json, data);
        _data = std::move(data);
        return true;
    } catch (const std::exception& fault) {
        KivLogger::LogError(TAG, fault.what());
        return false;
    }
}

void CP3Manager::ReceiveData(const std::string& json) {
    if (!_cachedBackendJSON.empty() && (json.empty() || json == _cachedBackendJSON)) return KivLogger::Log(TAG, "Cached data and backend data are the same, will not process backend data.");
    if (!Read(json)) return;
    _cachedBackendJSON = json;
    The<Settings>().Set(CP3_DATA_KEY, json);
    The<Settings>().Save();
    Process();
}

void CP3Manager::Process() {
    _pictures->StopAll();
    ++_pass;
    _icons.clear();
    const int places = std::min(_data.panelConfigData.numberOfIconsToShow, _uiPanel->Places());
    for (const CP3IconData& icon : CP3DataUtils::GetIconDatasToProcess(_data.iconDatas, places, _data.panelConfigData.randomizeIcons, CP3PlatformHelper::IsAppInstalled, The<Random>()))
        _icons.push_back({icon, ""});
    _pending = _icons.size();
    if (_icons.empty()) return _uiPanel->RefreshPanel({});
    for (std::size_t i = 0; i < _icons.size(); ++i)
        _pictures->Fetch(_icons[i].data.iconDownloadUrl, [this, pass = _pass, i](const std::string& bytes) { PictureCame(pass, i, bytes); });
}

void CP3Manager::PictureCame(int pass, std::size_t index, const std::string& bytes) {
    if (pass != _pass) return;
    _icons[index].pictureBytes = bytes;
    if (--_pending > 0) return;
    std::erase_if(_icons, [](const auto& icon) { return icon.pictureBytes.empty(); });
    On<OnPastServiceReported>().Publish("XP3_Shown", {{"NumberofGames", std::to_string(_icons.size())}});
    _uiPanel->RefreshPanel(_icons);
}

// The way to their stores

void CP3Manager::SetOnScreen(bool isOnScreen) {
    _isOnScreen = isOnScreen;
    On<OnModuleOnScreenEvent>().Publish(GetModuleKey(), isOnScreen);
}

void CP3Manager::IconTapped(const CP3IconData& icon, int index) {
    On<OnPastServiceReported>().Publish("XP3_Tap", {{"GameID", icon.appBundleId}, {"TileID", std::to_string(index)}, {"FeaturedStatus", icon.featureType}});
    if (KivBase::IsOnScreen()) return;
    _storeUrl = icon.appStoreUrl;
    SetOnScreen(true);
    KivParentsLockManager::Show({this, &CP3Manager::GateAnswered});
}

void CP3Manager::GateAnswered(bool isAdult) {
    SetOnScreen(false);
    if (!isAdult) return;
    OpenOutside(CP3PlatformHelper::TryToAppendIDFA(_storeUrl));
    KivParentsLockManager::ForceClose();                    // the title is seen again by who comes back
}

static constexpr char HELPER[] = "com.kivo.cp3androidhelper.CP3AndroidHelper";

bool CP3PlatformHelper::IsAppInstalled(const std::string& bundleId) {
    if (The<Host>().platform == Platform::Android) return std::get<bool>(The<Host>().Call(HELPER, "IsAppInstalled", {bundleId}));
    const auto group = KivBaseAppGroupManager::Instance().GetInstalledAppsList();
    return std::ranges::find(group, bundleId) != group.end();
}

std::string CP3PlatformHelper::TryToAppendIDFA(const std::string& url) {
    static constexpr char PLACE[] = "&idfa=input_value";
    if (!boost::iends_with(url, PLACE)) return url;
    const auto& device = KivBase::Instance()->RuntimeCoreData().deviceInformationData;
    return boost::replace_all_copy(url, PLACE, "&idfa=" + (device.advertisingIdentifierEnabled ? device.advertisingIdentifier : "none"));
}

/// This machine has none of the maker's other apps.
[[maybe_unused]] static const bool KNOWS_APPS = Host::StandIn(HELPER, [](const auto&, const auto&) -> HostValue { return false; });
