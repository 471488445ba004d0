#pragma once
#include "framework/parents-centre/KivMyCenterData.h"
#include "framework/services/RemotePictures.h"

/// What the backend says of the news, and the two pictures that lead to them.
class NewsPageDataManager : public Tracked {
public:
    Event<const std::string&, const std::string&> OnNewsPageIconAndPromptIconLoaded;            ///< the files' bytes: the button's picture, the prompt's

    NewsPageDataManager();
    void ApplyBackendData(const KivMyCenterNewsPageData& data);
    const KivMyCenterNewsPageData& Data() const { return _newsPageData; }
    /// Tells of the pictures again, if both are here.
    void LoadNewsPageIconAndPromptIconFromCache() const;

private:
    void HandleRequestNewsPageIconAndPromptIcon(const KivMyCenterNewsPageData& data);
    void RequestIcon(std::string& iconBytes, const std::string& url);

    KivMyCenterNewsPageData _newsPageData;
    RemotePictures _pictures{"KivMyCenter"};
    std::string _newsPageIconBytes, _promptIconBytes;
};
