#pragma once
#include "game/core/base/Singleton.h"
#include "game/shell/data/ContentTypes.h"

namespace KivoWorld::House::Database {

/// Which items of content the menus put forward or leave out. They ask when they are built.
class ContentRemoteSettings : public Core::Base::Singleton<ContentRemoteSettings>, public Tracked {
public:
    bool HasFeaturedContentOverrides() const { return !_featuredContents.empty(); }
    bool IsFeaturedContent(Data::MinigameType type) const { return std::ranges::count(_featuredContents, type) > 0; }
    bool IsHiddenContent(Data::MinigameType type) const { return std::ranges::count(_hiddenContents, type) > 0; }

    /// Takes over what is known, and again what the server will answer.
    void SyncGameRemoteSettings();
    void UpdateRemoteSettings();

    void Initialize() override;
    void Unintialize() override {}                  // its subscriptions end with it

private:
    std::vector<Data::MinigameType> _featuredContents, _hiddenContents;
};

}
