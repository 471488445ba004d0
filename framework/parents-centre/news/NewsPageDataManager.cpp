/*
 * Holds the news data from the backend and fetches the two pictures that go with it.
 * ApplyBackendData drops what came before and asks for both pictures; each answer is stored and
 * then checked for its partner. Whichever comes second raises the event with both, so listeners
 * needn't care about the order of arrival.
 */
#include "NewsPageDataManager.h"
#include "framework/parents-centre/KivMyCenterLogger.h"

static constexpr char PICTURES[] = "NewsPageDataRequestProcessor";

NewsPageDataManager::NewsPageDataManager() {
    _pictures.told = [](const std::string& url, RemotePictures::Source source, long code) {
        const std::string name = RemotePictures::FileName(url);
        KivMyCenterLogger::Log(PICTURES, source == RemotePictures::CACHE    ? "Reading from cache for " + name + " Icon image."
                                         : source == RemotePictures::SERVER ? name + " Icon has been downloaded"
                                                                            : name + " Icon Request failed with code: " + std::to_string(code));
    };
}

void NewsPageDataManager::ApplyBackendData(const KivMyCenterNewsPageData& data) {
    _newsPageData = data;
    // Requests for the former data end before the bytes are cleared, or a late picture could be
    // paired with one of the new data.
    _pictures.StopAll();
    _newsPageIconBytes.clear();
    _promptIconBytes.clear();
    if (data.enabled) HandleRequestNewsPageIconAndPromptIcon(data);
}

void NewsPageDataManager::HandleRequestNewsPageIconAndPromptIcon(const KivMyCenterNewsPageData& data) {
    // A picture without an address stays empty, so the event isn't raised for this data even when
    // the other picture arrives.
    if (data.iconImageURL.empty()) KivMyCenterLogger::LogError(PICTURES, "News Page Icon URL is null, please check backend-data!");
    else RequestIcon(_newsPageIconBytes, data.iconImageURL);
    if (data.promptData.iconImageURL.empty()) KivMyCenterLogger::LogError(PICTURES, "News Page Prompt Icon URL is null, please check backend-data!");
    else RequestIcon(_promptIconBytes, data.promptData.iconImageURL);
}

void NewsPageDataManager::RequestIcon(std::string& iconBytes, const std::string& url) {
    _pictures.Fetch(url, [this, &iconBytes](const std::string& bytes) {
        iconBytes = bytes;
        LoadNewsPageIconAndPromptIconFromCache();
    });
}

void NewsPageDataManager::LoadNewsPageIconAndPromptIconFromCache() const {
    if (!_newsPageIconBytes.empty() && !_promptIconBytes.empty()) OnNewsPageIconAndPromptIconLoaded(_newsPageIconBytes, _promptIconBytes);
}
