/*
 * Shows the films of the series whose tile was tapped last. The message from that tile sets
 * _entry, and GetValidMinigameData later makes an item for each of its episodes. The message
 * therefore has to arrive before the films are asked for, and the page hears it only between
 * Initialize and Dispose.
 */
#include "VideoSubCategory.h"
#include "VideoMenuTileGroup.h"
#include "engine/data/Describe.h"
#include "game/menu/pages/Backgrounds.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/remote/ContentRemoteSettings.h"

namespace KivoWorld::Menu {

using Core::Localization::LocalizeStringManager, Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(VideoSubCategory);

static constexpr MessageID SERIES = MessageID::Menu_Update_Chinese_Video_Data;

namespace { struct Opened { std::string series; }; }

// The name is held apart from the page, so it can be asked for without one.
const std::string& VideoSubCategory::LastSeries() { return The<Opened>().series; }

void VideoSubCategory::Initialize() {
    GameMenuCategory::Initialize();
    MessageCenter::Instance().AddUniqueEventListener(SERIES, this, &VideoSubCategory::OnUpdateChineseVideoData);
}

void VideoSubCategory::Dispose() {
    GameMenuCategory::Dispose();
    MessageCenter::Instance().RemoveEventListener(SERIES, this, &VideoSubCategory::OnUpdateChineseVideoData);
}

void VideoSubCategory::OnUpdateChineseVideoData(TileEntry entry) {
    // An entry of another kind leaves _entry null, and the page then has no films. The texts and
    // the last series stay as they were.
    _entry = std::dynamic_pointer_cast<VideoMenuTileEntry>(entry);
    if (!_entry || !_entry->TvEpisodes) return;
    The<Opened>().series = _entry->VideoTypeName;
    if (_title) _title->source = LocalizeStringManager::Translate(_entry->TvEpisodes->Title);
    if (_description) _description->source = LocalizeStringManager::Translate(_entry->TvEpisodes->Description);
}

void VideoSubCategory::SetCategoryData(const Data::IslandData& island, const std::vector<MenuTableEntry>& rows, Ref<ScrollView>) {
    // The page scrolls by itself, so its own view goes to the base in place of the one it is
    // given.
    GameMenuCategory::SetCategoryData(island, rows, _selfScrollRect);
    SetBackgroundAlpha(1);
    if (_background) _background->color = BackgroundColor();
    if (_chineseBackgroudRoot) _chineseBackgroudRoot->SetActive(IsChinese());
    if (_MibuTimeBackgroundRoot) _MibuTimeBackgroundRoot->SetActive(!IsChinese());
}

std::vector<Data::MinigameData> VideoSubCategory::GetValidMinigameData(const Data::IslandData& island) {
    // One item of the island stands for all films: it lends them its path, and when it is absent
    // or hidden the list stays empty.
    const auto item = std::ranges::find(island.Minigames, Data::MinigameType::Tv, &Data::MinigameData::Type);
    std::vector<Data::MinigameData> films;
    if (item == island.Minigames.end() || !_entry || !_entry->TvEpisodes) return films;
    if (House::Database::ContentRemoteSettings::Instance().IsHiddenContent(item->Type)) return films;
    for (const VideoInfo& film : _entry->TvEpisodes->Episodes) films.push_back(CreateTvMinigameData(film, item->MinigamePath));
    return films;
}

void VideoSubCategory::OnSpawnedTiles() {
    // The colour belongs to the page and not to the tile, so it is set again each time tiles have
    // been spawned.
    const Color color = IsChinese() ? _chineseVideoTitleColor : _mibuTimeTextColor;
    for (const auto& group : VideoTiles())
        if (const auto films = group->Get<VideoMenuTileGroup>()) films->SetTitleColor(color);
}

}
