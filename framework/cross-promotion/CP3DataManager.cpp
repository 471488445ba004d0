/*
 * Decides which apps the panel shows and gathers their pictures. Text from the cache is processed
 * at the start, and text from the backend replaces it when it differs and can be read. Each round
 * chooses the icons, asks for one picture per icon and counts the answers down. When the last one
 * is in, icons without a picture are dropped and OnDataLoaded tells of the rest.
 */
#include "CP3DataManager.h"
#include "CP3AnalyticsHelper.h"
#include "CP3Logger.h"
#include "CP3PlatformHelperManager.h"
#include "engine/data/Json.h"
#include "engine/device/Settings.h"
#include "framework/core/events/KivFrameworkEvents.h"

using namespace Kiv::Base::EventAggregator;

static constexpr char DATA_MANAGER[] = "CP3DataManager", PICTURES[] = "CP3DataRequestProcessor";

std::string CP3DataPersistence::ReadCPDataFromCache() { return The<Settings>().Text(CP3_DATA_KEY); }

void CP3DataPersistence::WriteCPDataFromBackend(const std::string& json) {
    The<Settings>().Set(CP3_DATA_KEY, json);
    The<Settings>().Save();
}

void CP3DataPersistence::DeleteAllCPData() {
    The<Settings>().Remove(CP3_DATA_KEY);
    The<Settings>().Save();
}

// Pictures

CP3DataRequestProcessor::CP3DataRequestProcessor() {
    // Reports come with an address only, so _apps gives the app's name for the log.
    _pictures.told = [this](const std::string& url, RemotePictures::Source source, long) {
        const std::string& app = _apps[url];
        if (source == RemotePictures::CACHE) CP3Logger::Log(PICTURES, "Reading from cache for " + app);
        else if (source == RemotePictures::SERVER) CP3Logger::Log(PICTURES, "Icon for " + app + " has been downloaded");
        else CP3Logger::LogError(PICTURES, "CPDataManager was not able to download image for " + app + " at: " + url);
    };
}

void CP3DataRequestProcessor::RequestSprite(const CP3IconData& icon) {
    if (icon.iconDownloadUrl.empty()) CP3Logger::LogError(PICTURES, "URL of " + icon.appBundleId + " is empty or NULL, please check the backend configuration!");
    // Noted before the fetch, whose report looks the name up.
    _apps[icon.iconDownloadUrl] = icon.appBundleId;
    // The icon is captured as a copy, since the answer comes in a later frame.
    _pictures.Fetch(icon.iconDownloadUrl, [this, icon](const std::string& bytes) { OnRequestComplete(icon, bytes); });
}

// Which apps

void CP3DataManager::Initialize() {
    _requestProcessor.OnRequestComplete.Add(this, &CP3DataManager::PictureAnswered);
    _cachedBackendJSON = CP3DataPersistence::ReadCPDataFromCache();
    // The cached choice is shown without waiting for the backend. A cache that can't be read is
    // passed over.
    if (!_cachedBackendJSON.empty() && SetDataFromJSON(_cachedBackendJSON)) Process();
    On<OnCP3ReceiveDataEvent>().Subscribe(this, &CP3DataManager::ReceiveData);
}

void CP3DataManager::RequestData() const {
    if (!IsAProcessOnGoing() && !_icons.empty()) OnDataLoaded(_icons);
}

bool CP3DataManager::SetDataFromJSON(const std::string& json) {
    try {
        // Read into a local first, so that a text that breaks off halfway leaves _data as it was.
        CP3Data data;
        FromJson(json, data);
        _data = std::move(data);
        return true;
    } catch (const std::exception& fault) {
        CP3Logger::LogError(DATA_MANAGER, fault.what());
        return false;
    }
}

void CP3DataManager::ReceiveData(const std::string& json) {
    // With a cache, an empty text or the same one changes nothing. Without one, even an empty text
    // goes on to be read.
    if (!_cachedBackendJSON.empty() && (json.empty() || json == _cachedBackendJSON)) return CP3Logger::Log(DATA_MANAGER, "Cached data and backend data are the same, will not process backend data.");
    CP3Logger::Log(DATA_MANAGER, "Received backend data: " + json);
    if (!SetDataFromJSON(json)) return;
    CP3Logger::Log(DATA_MANAGER, "Will process newly received backend data.");
    // Stored only once it has been read without a fault, so a broken text never replaces a good
    // one in the cache.
    CP3DataPersistence::WriteCPDataFromBackend(json);
    _cachedBackendJSON = json;
    Process();
}

void CP3DataManager::Process() {
    // Must come first: a late answer from the former round would be counted against the new icons.
    _requestProcessor.StopAllRequests();
    _icons.clear();
    std::vector<std::string> apps;
    for (const CP3IconData& icon : _data.iconDatas) apps.push_back(icon.appBundleId);
    const auto missing = CP3PlatformHelperManager::QueryBundleIDsNotOnDevice(apps);
    const auto isInstalled = [&](const std::string& app) { return std::ranges::find(missing, app) == missing.end(); };
    const auto& [numberOfIconsToShow, randomizeIcons] = _data.panelConfigData;
    for (const CP3IconData& icon : CP3DataUtils::GetIconDatasToProcess(_data.iconDatas, std::min(numberOfIconsToShow, places), randomizeIcons, isInstalled, The<Random>()))
        _icons.push_back({icon, ""});
    // The full count stands before the first picture is asked for, so that no answer can seem to
    // be the last too early.
    _currentIconProcessesCount = _icons.size();
    // No picture will answer here, so the empty list is told at once, and no event about shown
    // icons is sent.
    if (_icons.empty()) return OnDataLoaded(_icons);
    for (const CP3LoadedIcon& icon : _icons) _requestProcessor.RequestSprite(icon.data);
}

void CP3DataManager::PictureAnswered(const CP3IconData& icon, const std::string& bytes) {
    // Icons may share an address, so each answer fills the first one still without bytes. This
    // relies on one answer at most for each icon.
    const auto isMeant = [&](const CP3LoadedIcon& one) { return one.pictureBytes.empty() && one.data.iconDownloadUrl == icon.iconDownloadUrl; };
    std::ranges::find_if(_icons, isMeant)->pictureBytes = bytes;
    // A failed picture counts down too, or the round would never end.
    if (--_currentIconProcessesCount > 0) return;
    // With 6 icons asked for and 2 pictures missing, 4 are reported and shown.
    std::erase_if(_icons, [](const auto& one) { return one.pictureBytes.empty(); });
    CP3AnalyticsHelper::SendIconsShownEvent(int(_icons.size()));
    OnDataLoaded(_icons);
}
