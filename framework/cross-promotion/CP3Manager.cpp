#include "CP3Manager.h"
#include "CP3Controller.h"
#include "CP3Logger.h"
#include "engine/core/Present.h"
#include "engine/data/Json.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseAppGroupManager.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/events/OnPastServiceReported.h"
#include "framework/services/OpenOutside.h"
#include "framework/services/RemoteSettings.h"
#include <boost/algorithm/string/predicate.hpp>
#include <boost/algorithm/string/replace.hpp>

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

static constexpr char MANAGER[] = "CP3Manager", DATA_MANAGER[] = "CP3DataManager", PICTURES[] = "CP3DataRequestProcessor", PLATFORM[] = "CP3PlatformHelperManager";

Ref<CP3Manager> CP3Manager::Instance() { return Present<CP3Manager>::Get(); }
std::string CP3Manager::GetModuleKey() const { return KivBaseModuleKeys::KivCrosspromotion3; }

void CP3Controller::AnimateIn() { if (const auto manager = CP3Manager::Instance()) manager->AnimateIn(false); }
void CP3Controller::AnimateInInstantly() { if (const auto manager = CP3Manager::Instance()) manager->AnimateIn(true); }
void CP3Controller::AnimateOut() { if (const auto manager = CP3Manager::Instance()) manager->AnimateOut(false); }
void CP3Controller::AnimateOutInstantly() { if (const auto manager = CP3Manager::Instance()) manager->AnimateOut(true); }

void CP3Manager::AnimateIn(bool instantly) { if (_hadFirstSession) _uiPanel->TryAnimateInPanel(instantly); }
void CP3Manager::AnimateOut(bool instantly) { _uiPanel->TryAnimateOutPanel(instantly); }

void CP3Manager::LoadAndInitializeModule() {
    if (_uiPanel) RequestData();
    else {
        auto& module = KivBase::Instance()->RuntimeCoreData().crossPromotion3InformationData;
        module.apiVersion = "1";
        CP3Logger::Log(MANAGER, "Initializing " + module.version);
        World& world = World::Get();
        _uiPanel = world.Template("CP3Panel").Instantiate(&world.Root())->Get<CP3Panel>();
        _uiPanel->OnIconTapped.Add(this, &CP3Manager::IconTapped);
        _pictures = std::make_unique<RemotePictures>(GetModuleKey());
        _pictures->told = [this](const std::string& url, RemotePictures::Source source, long) { TellOfPicture(url, source); };
        ApplyFirstSession();
        Present<CP3Manager>::Is(*this);
        _cachedBackendJSON = The<Settings>().Text(CP3_DATA_KEY);
        if (!_cachedBackendJSON.empty() && Read(_cachedBackendJSON)) Process();
        On<OnCP3ReceiveDataEvent>().Subscribe(this, &CP3Manager::ReceiveData);
    }
    On<OnModuleInitializedEvent>().Publish(GetModuleKey());
}

void CP3Manager::RequestData() {
    if (_pending == 0 && !_icons.empty()) _uiPanel->RefreshPanel(_icons);
}

void CP3Manager::DeleteAllCPData() {
    The<Settings>().Remove(CP3_DATA_KEY);
    The<Settings>().Save();
}

void CP3Manager::ApplyFirstSession() {
    Settings& settings = The<Settings>();
    if (!settings.Has(CP3FirstSessionKey)) CP3Logger::Log(MANAGER, "This is CP3 first game session, CP3 will not show in first session");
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
        CP3Logger::LogError(DATA_MANAGER, fault.what());
        return false;
    }
}

void CP3Manager::ReceiveData(const std::string& json) {
    if (!_cachedBackendJSON.empty() && (json.empty() || json == _cachedBackendJSON)) return CP3Logger::Log(DATA_MANAGER, "Cached data and backend data are the same, will not process backend data.");
    CP3Logger::Log(DATA_MANAGER, "Received backend data: " + json);
    if (!Read(json)) return;
    CP3Logger::Log(DATA_MANAGER, "Will process newly received backend data.");
    _cachedBackendJSON = json;
    The<Settings>().Set(CP3_DATA_KEY, json);
    The<Settings>().Save();
    Process();
}

void CP3Manager::Process() {
    _pictures->StopAll();
    ++_pass;
    _icons.clear();
    std::vector<std::string> apps, missing;
    for (const CP3IconData& icon : _data.iconDatas) apps.push_back(icon.appBundleId);
    std::ranges::copy_if(apps, std::back_inserter(missing), [](const auto& app) { return !CP3PlatformHelper::IsAppInstalled(app); });
    CP3Logger::Log(PLATFORM, CP3PlatformHelper::GetCollectionString("Bundle IDs on device to check:", apps));
    CP3Logger::Log(PLATFORM, CP3PlatformHelper::GetCollectionString("Bundle IDs not installed on device:", missing));
    const auto isInstalled = [&](const std::string& app) { return std::ranges::find(missing, app) == missing.end(); };
    const int places = std::min(_data.panelConfigData.numberOfIconsToShow, _uiPanel->Places());
    for (const CP3IconData& icon : CP3DataUtils::GetIconDatasToProcess(_data.iconDatas, places, _data.panelConfigData.randomizeIcons, isInstalled, The<Random>()))
        _icons.push_back({icon, ""});
    _pending = _icons.size();
    if (_icons.empty()) return _uiPanel->RefreshPanel({});
    for (const auto& icon : _icons)
        if (icon.data.iconDownloadUrl.empty())
            CP3Logger::LogError(PICTURES, "URL of " + icon.data.appBundleId + " is empty or NULL, please check the backend configuration!");
    for (std::size_t i = 0; i < _icons.size(); ++i)
        _pictures->Fetch(_icons[i].data.iconDownloadUrl, [this, pass = _pass, i](const std::string& bytes) { PictureCame(pass, i, bytes); });
}

void CP3Manager::TellOfPicture(const std::string& url, RemotePictures::Source source) const {
    const auto icon = std::ranges::find(_icons, url, [](const auto& one) { return one.data.iconDownloadUrl; });
    const std::string app = icon == _icons.end() ? "" : icon->data.appBundleId;
    if (source == RemotePictures::CACHE) CP3Logger::Log(PICTURES, "Reading from cache for " + app);
    else if (source == RemotePictures::SERVER) CP3Logger::Log(PICTURES, "Icon for " + app + " has been downloaded");
    else CP3Logger::LogError(PICTURES, "CPDataManager was not able to download image for " + app + " at: " + url);
}

void CP3Manager::PictureCame(int pass, std::size_t index, const std::string& bytes) {
    if (pass != _pass) return;
    _icons[index].pictureBytes = bytes;
    if (--_pending > 0) return;
    std::erase_if(_icons, [](const auto& icon) { return icon.pictureBytes.empty(); });
    On<OnPastServiceReported>().Publish("XP3_Shown", {{"NumberofGames", std::to_string(_icons.size())}});
    CP3Logger::Log(MANAGER, "CP3 data loaded");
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

std::string CP3PlatformHelper::GetCollectionString(const std::string& header, const std::vector<std::string>& collection) {
    std::string text = header + "\n";
    for (std::size_t i = 0; i < collection.size(); ++i) text += std::to_string(i + 1) + ". " + collection[i] + "\n";
    return text;
}

std::string CP3PlatformHelper::TryToAppendIDFA(const std::string& url) {
    static constexpr char PLACE[] = "&idfa=input_value";
    if (!boost::iends_with(url, PLACE)) return url;
    const auto& device = KivBase::Instance()->RuntimeCoreData().deviceInformationData;
    return boost::replace_all_copy(url, PLACE, "&idfa=" + (device.advertisingIdentifierEnabled ? device.advertisingIdentifier : "none"));
}

/// This machine has none of the maker's other apps.
[[maybe_unused]] static const bool KNOWS_APPS = Host::StandIn(HELPER, [](const auto&, const auto&) -> HostValue { return false; });
