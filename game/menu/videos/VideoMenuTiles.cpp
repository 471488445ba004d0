/*
 * Gives the tiles of a series and of a single film their picture, title, pop-up text and answer to
 * a tap. Both override the steps of their base tile, mostly calling the base and then putting in
 * their own values from the entry. A tap on a series also sends its entry out as a message, from
 * which the page of the films learns what to show.
 */
#include "VideoMenuTiles.h"
#include "engine/data/Json.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/languages/LanguageManager.h"

namespace KivoWorld::Menu {

using namespace Analytics;
using Core::Localization::LocalizeStringManager, Core::Messaging::MessageCenter, Core::Messaging::MessageID, Data::Manager::DataManager;
COMPONENT(VideoSubMenuTile);
COMPONENT(VideoMenuTile);

/// Written with the base's own record, and saved with it.
static void RememberSeen(const std::string& url) { DataManager::Instance().CachedGameData().GameIsNewData.NewToOldVideo(url); }

/// What has none yet keeps its sign.
static void ShowPicture(const Ref<Picture>& place, const Ref<SceneObject>& sign, const VectorImage& picture) {
    if (sign) sign->SetActive(picture.empty());
    if (place) place->art = picture;
}

// A series

void VideoSubMenuTile::UpdateVideoAssetFromSave(const VectorImage& picture) { ShowPicture(_contentImage, _loadObject, picture); }

void VideoSubMenuTile::SetMenuTileData(Vec2 anchorPos, const TileEntry& entry) {
    // Null for an entry of another kind, which UpdateAsset, SetValuePopData and OnClick test for.
    // It is set before the base call, so that no override reached from there sees the old entry.
    _menuTileEntry = std::dynamic_pointer_cast<VideoMenuTileEntry>(entry);
    GameMenuBaseTile::SetMenuTileData(anchorPos, entry);
}

void VideoSubMenuTile::UpdateAsset() {
    if (!_menuTileEntry || !_menuTileEntry->TvEpisodes) return;
    GameMenuBaseTile::UpdateAsset();
    const TvEpisodes& series = *_menuTileEntry->TvEpisodes;
    const bool isChinese = _menuTileEntry->MenuCategory == GameMenuCategoryType::ChineseVideos;
    _minigameEntry.MinigameName = series.Title;
    SetTileTitle(LocalizeStringManager::Translate(series.Title), -1);
    // The title of a series still to come keeps the colour that it has.
    if (!series.ComingSoon) _textEqualizer->TextComponent()->color = isChinese ? _normalTextColor : _titleColor;
    if (_background) _background->color = series.ComingSoon ? _comingsoonBarColor : Color();
    UpdateVideoAssetFromSave(series.IconUrl.c_str());
}

void VideoSubMenuTile::SetValuePopData() {
    GameMenuBaseTile::SetValuePopData();
    if (!_menuTileEntry || !_menuTileEntry->TvEpisodes) return;
    const TvEpisodes& series = *_menuTileEntry->TvEpisodes;
    _valuePopup.Title = LocalizeStringManager::Translate(series.Title);
    // Without a description, whatever the base has put there stays.
    if (!series.Description.empty()) _valuePopup.Description = LocalizeStringManager::Translate(series.Description);
    _valuePopup.Picture = series.IconUrl.c_str();
}

bool VideoSubMenuTile::OnClick() {
    if (!_menuTileEntry || !_menuTileEntry->TvEpisodes) return false;
    // VideoSubCategory takes its series from this message, so it goes out before the base acts on
    // the tap. A series still to come sends none, and the open page keeps what it has.
    if (!_menuTileEntry->IsComingSoon) MessageCenter::Instance().TriggerEvent(MessageID::Menu_Update_Chinese_Video_Data, _tileEntry);
    if (!GameMenuBaseTile::OnClick()) return false;
    AnalHelper::Log(AnalEvent::MainMenuTap_Chinese_Sub_Video, AnalParam::EntrySource, _menuTileEntry->VideoTypeName, AnalyticsType::Dividi);
    return true;
}

void VideoSubMenuTile::ClickNewTagGame() {
    // This has to come before the base call, which saves the record.
    if (CheckNewTag()) RememberSeen(_menuTileEntry->TvEpisodes->IconUrl);
    GameMenuBaseTile::ClickNewTagGame();
}

// A film

void VideoMenuTile::UpdateVideoAssetFromSave(const VectorImage& picture) {
    ShowPicture(_contentImage, _loadingObject, picture);
    // The card shows the same picture as the tile.
    _valuePopup.Picture = picture;
}

void VideoMenuTile::SetValuePopData() {
    GameMenuTile::SetValuePopData();
    // ValuePopup heads the card with this name when there is no title.
    if (_menuTileEntry && _menuTileEntry->VideoInfo) _valuePopup.TileName = _menuTileEntry->VideoInfo->TitleEn;
}

/// All films are open.
void VideoMenuTile::SetUnlockState() {
    GameMenuTile::SetUnlockState();
    // Comes after the base call, to turn on again what that may have hidden.
    for (const auto& object : _objectsToHideIfLocked) object->SetActive(true);
}

void VideoMenuTile::UpdateAsset() {
    if (!_menuTileEntry || !_menuTileEntry->VideoInfo) return;
    GameMenuTile::UpdateAsset();
    const VideoInfo& film = *_menuTileEntry->VideoInfo;
    // The third film gets "3. " before its translated title.
    SetTileTitle(std::to_string(_currentVideoIndex) + ". " + LocalizeStringManager::Translate(film.Title), -1);
    _minigameEntry.MinigameName = film.TitleEn;
    _minigameEntry.SessionArgs = ToJson(VideoArgs{film.VideoUrl, film.TitleEn});
    UpdateVideoAssetFromSave(film.IconUrl.c_str());
    // Only the Chinese films go on to a translated title and description here. The key of the
    // description is made from the English title: "Boats" would look up "BoatsDescription".
    if (_menuTileEntry->MenuCategory != GameMenuCategoryType::ChineseVideos) return;
    _valuePopup.Title = LocalizeStringManager::Translate(film.Title);
    _valuePopup.Description = LocalizeStringManager::Translate(film.TitleEn + "Description");
}

bool VideoMenuTile::OnClick() {
    // With neither a film nor the mark that it is still to come, the tap ends here and the base is
    // not asked.
    return _menuTileEntry && (_menuTileEntry->VideoInfo || _menuTileEntry->IsComingSoon) && GameMenuTile::OnClick();
}

void VideoMenuTile::ClickNewTagGame() {
    // A film is remembered by the address of its video, a series by that of its picture.
    if (CheckNewTag() && _menuTileEntry->VideoInfo) RememberSeen(_menuTileEntry->VideoInfo->VideoUrl);
    GameMenuTile::ClickNewTagGame();
}

}
