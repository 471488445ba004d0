/*
 * Fills menu tiles from catalogue records with a title, a picture, a tag while new and the data
 * for a pop-up. SetMenuTileData settles lock, pop-up and tag at once, while title and picture wait
 * for UpdateAsset until the tile has appeared near the view. A tap runs from GameMenuTile, which
 * adds the path, to the base, which turns away what is still to come, clears the tag and reports,
 * and then to MenuBaseTile, which sends the message. Tiles can share a record, so a cleared tag is
 * announced and those with the same TileId redraw.
 */
#include "GameMenuBaseTile.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/languages/LanguageManager.h"

namespace KivoWorld::Menu {

using namespace Core::Messaging;
using namespace Analytics;
using Data::Manager::DataManager;
BASE(GameMenuBaseTile);
COMPONENT(GameMenuTile);

void GameMenuBaseTile::Initialize() {
    MenuBaseTile::Initialize();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_UpdateNewTagStateInMenu, this, &GameMenuBaseTile::UpdateNewTagStateInMenu);
}

void GameMenuBaseTile::Dispose() {
    MenuBaseTile::Dispose();
    // The base stops only the bounce, so the pop-in has to be stopped here.
    _appearTweener.Kill();
    MessageCenter::Instance().RemoveEventListener(MessageID::House_UpdateNewTagStateInMenu, this, &GameMenuBaseTile::UpdateNewTagStateInMenu);
}

void GameMenuBaseTile::SetMenuTileData(Vec2 anchorPos, const TileEntry& entry) {
    MenuBaseTile::SetMenuTileData(anchorPos, entry);
    // Must come before ShowNewTag, which shows nothing unless _unlock is set.
    SetUnlockState();
    SetValuePopData();
    ShowNewTag();
    // A filled tile waits at 1.5 times its size, from which Show shrinks it to 1.
    if (entry) Object().scale = Vec3(APPEAR_ORIGINAL_SIZE);
}

bool GameMenuBaseTile::Show() {
    if (MenuBaseTile::Show()) return true;
    // A tile can appear without any scrolling, so the first check is made here, once the base has
    // set the mark that IsAppear reads.
    OnScrollViewChanged();
    return false;
}

bool GameMenuBaseTile::Hide() {
    if (MenuBaseTile::Hide()) return true;
    _updatedAssets = false;
    // UpdateAsset only ever sets the coming-soon colour; without this step a tile used again for
    // an open game would keep it.
    if (_textEqualizer) _textEqualizer->TextComponent()->color = _titleColor;
    return false;
}

void GameMenuBaseTile::OnScrollViewChanged() {
    const float x = Object().WorldPosition().x, view = _view.Size().x;
    // One view's width is allowed on either side: with a view from 0 to 1000, x must lie between
    // -1000 and 2000, both ends excluded. _updatedAssets keeps the work to once per appearance.
    if (!IsAppear() || _updatedAssets || x <= _view.from.x - view || x >= _view.to.x + view) return;
    _updatedAssets = true;
    UpdateAsset();
    if (_about) _about->SetActive(!_valuePopup.Description.empty());
}

void GameMenuBaseTile::UpdateAsset() {
    const bool isComingSoon = _tileEntry && _tileEntry->IsComingSoon;
    _minigameEntry.MinigameName = !_tileEntry ? "" : isComingSoon ? COMING_SOON_TEXT : ToText(_tileEntry->MinigameType);
    // The group -1 counts only without a record; otherwise SetTileTitle takes the category's
    // group.
    SetTileTitle(_tileEntry ? Core::Localization::LocalizeStringManager::Translate(_minigameEntry.MinigameName) : "", -1);
    for (const auto& object : _comingSoonObject) object->SetActive(isComingSoon);
    if (isComingSoon && _textEqualizer) _textEqualizer->TextComponent()->color = _comingsoonTextColor;
}

void GameMenuBaseTile::SetValuePopData() {
    // Emptied first, so that nothing of an earlier record stays in the pop-up.
    _valuePopup = {};
    if (_tileEntry) _valuePopup.TileName = ToText(_tileEntry->MinigameType);
}

void GameMenuBaseTile::AppearValuePopup() { MessageCenter::Instance().TriggerEvent(MessageID::Menu_Appear_ValuePopup, _valuePopup); }

bool GameMenuBaseTile::OnClick() {
    // Leaves before ClickNewTagGame and ReportTap, so such a tap neither uses up the tag nor gets
    // counted.
    if (_tileEntry && _tileEntry->IsComingSoon) {
        Wobble();
        Say({ToText(_tileEntry->MinigameType), COMING_SOON_VOICE});
        return false;
    }
    ClickNewTagGame();
    if (_tileEntry) ReportTap();
    return MenuBaseTile::OnClick();
}

void GameMenuBaseTile::ReportTap() const {
    static const std::map<GameMenuCategoryType, AnalEvent> TAPS{
        {GameMenuCategoryType::LifeSkills, AnalEvent::Category_LifeSkills_Tap},
        {GameMenuCategoryType::EmotionalLearning, AnalEvent::Category_Emotional_Tap},
        {GameMenuCategoryType::BrainTrainer, AnalEvent::Category_BrainTraining_Tap}};
    const auto tap = TAPS.find(_tileEntry->MenuCategory);
    if (tap == TAPS.end()) return;
    const AnalHelper::Parameters what{{AnalParam::ActivityName, ToText(_tileEntry->MinigameType)}};
    AnalHelper::LogActivityCountIfFirstSession(tap->second, what, AnalyticsType::Mixpanel);
}

void GameMenuBaseTile::ClickNewTagGame() {
    // An empty icon means that the tag has gone already, so a record is marked old and saved just
    // once. CheckNewTag also vouches for _tileEntry being set.
    if (!CheckNewTag() || _tileEntry->NewTagIcon.empty()) return;
    DataManager::Instance().CachedGameData().GameIsNewData.NewToOldGame(_tileEntry->MinigameType);
    // Cleared before the message goes out, because the listeners redraw from this very field.
    _tileEntry->NewTagIcon.clear();
    MessageCenter::Instance().TriggerEvent(MessageID::House_UpdateNewTagStateInMenu, _tileEntry);
    DataManager::Instance().SaveData();
}

void GameMenuBaseTile::UpdateNewTagStateInMenu(TileEntry entry) {
    if (entry && _tileEntry && entry->TileId == _tileEntry->TileId) ShowNewTag();
}

void GameMenuBaseTile::ShowNewTag() {
    if (!_newTag) return;
    const bool isNew = _tileEntry && _unlock && !_tileEntry->NewTagIcon.empty();
    _newTag->Object().SetActive(isNew);
    if (isNew) _newTag->art = _tileEntry->NewTagIcon;
}

void GameMenuTile::SetMenuTileData(Vec2 anchorPos, const TileEntry& entry) {
    // Set before the base is called, since that calls SetValuePopData, which already reads
    // _menuTileEntry. A record of another kind gives null, and the overrides below then add
    // nothing.
    _menuTileEntry = std::dynamic_pointer_cast<MenuTileEntry>(entry);
    GameMenuBaseTile::SetMenuTileData(anchorPos, entry);
}

void GameMenuTile::SetValuePopData() {
    GameMenuBaseTile::SetValuePopData();
    if (_menuTileEntry) _valuePopup.Picture = _menuTileEntry->ValuePopupIamge;
}

bool GameMenuTile::OnClick() {
    // The path has to be in _minigameEntry before the base sends it.
    if (_menuTileEntry) _minigameEntry.Path = _menuTileEntry->MinigamePath;
    return GameMenuBaseTile::OnClick();
}

void GameMenuTile::UpdateAsset() {
    GameMenuBaseTile::UpdateAsset();
    if (_menuTileEntry && !_menuTileEntry->TileSvgAsset.empty() && _contentSvg) _contentSvg->art = _menuTileEntry->TileSvgAsset;
}

}
