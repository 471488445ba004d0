/*
 * Drives the tiles of the main page: those that open a page, the house with its waiting rewards,
 * and one promoted item. MainMenuTile works without a record; its message carries only a category,
 * and its title is translated from the text it already holds. HouseTile builds on that, but sends
 * the category of the page it stands on and listens for reward counts. FeatureMenuTile goes
 * through GameMenuTile instead and gets its record from MenuTileDataManager, or hides when the
 * catalogue has nothing to offer. Analytics are logged after the base has handled the tap.
 */
#include "MainMenuTile.h"
#include "MenuTileDataManager.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/menu/pages/MenuCategoryBase.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/remote/ContentRemoteSettings.h"

namespace KivoWorld::Menu {

using namespace Core::Messaging;
using namespace Analytics;
using Core::Localization::LocalizeStringManager;
COMPONENT(MainMenuTile);
COMPONENT(HouseTile);
COMPONENT(FeatureMenuTile);

static constexpr int MAIN_TEXTS = 3;                // the group of all titles of the main page

void MainMenuTile::Initialize() {
    MenuBaseTile::Initialize();
    SetMenuTileData();
    if (!_textEqualizer)
        return Log::Warning("The text equalizer of " + Object().name + " is not assigned... Please make sure that this is intended!");
    // The text's source serves as the translation key. There is no record here, so SetTileTitle
    // really uses the group MAIN_TEXTS.
    SetTileTitle(LocalizeStringManager::Translate(_textEqualizer->TextComponent()->source), MAIN_TEXTS);
}

// Ignores both arguments and leaves out the base version, so the tile keeps its position and its
// appeared state.
void MainMenuTile::SetMenuTileData(Vec2, const TileEntry&) {
    _minigameEntry = {};
    _minigameEntry.MenuCategory = _openCategoryType;
    SetUnlockState();
}

// Unassigned stands for the adventure here, as it does in OnClick; a category without a case of
// its own counts as home.
static AnalEvent TapOn(GameMenuCategoryType page) {
    switch (page) {
    case GameMenuCategoryType::Unassigned: return AnalEvent::MainMenuTap_Adventure;
    case GameMenuCategoryType::LifeSkills: return AnalEvent::MainMenuTap_LifeSkills;
    case GameMenuCategoryType::EmotionalLearning: return AnalEvent::MainMenuTap_Emotional;
    case GameMenuCategoryType::BrainTrainer: return AnalEvent::MainMenuTap_BrainTraining;
    case GameMenuCategoryType::ChineseVideos: return AnalEvent::MainMenuTap_Chinese_Video;
    default: return AnalEvent::MainMenuTap_Home;
    }
}

bool MainMenuTile::OnClick() {
    if (_isComingSoon) {
        Wobble();
        const bool isAdventure = _openCategoryType == GameMenuCategoryType::Unassigned;
        Say({isAdventure ? "Adventure" : ToText(_openCategoryType), GameMenuBaseTile::COMING_SOON_VOICE});
        return false;
    }
    const bool isTaken = MenuBaseTile::OnClick();
    // The adventure is left out because AdventureButton says its own name once this call returns
    // true.
    if (isTaken && _openCategoryType != GameMenuCategoryType::Unassigned) Say({ToText(_openCategoryType)});
    // Logged whether or not the base took the tap; only a coming-soon tile, which returned above,
    // goes unlogged.
    AnalHelper::Log(TapOn(_openCategoryType), AnalyticsType::Dividi);
    if (_openCategoryType != GameMenuCategoryType::ChineseVideos)
        AnalHelper::LogActivityCountIfFirstSession(TapOn(_openCategoryType), {}, AnalyticsType::Mixpanel);
    return isTaken;
}

void HouseTile::Initialize() {
    MainMenuTile::Initialize();
    // Has to follow the base's Initialize, which writes _openCategoryType into the same field.
    // Voice and analytics go on using _openCategoryType.
    if (const auto page = Object().GetAbove<MenuCategoryBase>()) _minigameEntry.MenuCategory = page->GameMenuCategoryType();     // which leads there
    const auto& waiting = Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData;
    _remainLastRewardCount = waiting.RemainLastRewardCount();
    _remainRewardCount = waiting.RemainRewardCount();
    // Draws the initial state from the two counts just read; they are not read again later.
    OnShowRewardItems(0);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Menu_Show_Reward_Items, this, &HouseTile::OnShowRewardItems);
}

void HouseTile::Dispose() {
    MainMenuTile::Dispose();
    MessageCenter::Instance().RemoveEventListener(MessageID::Menu_Show_Reward_Items, this, &HouseTile::OnShowRewardItems);
}

void HouseTile::OnShowRewardItems(int rewardCount) {
    for (const auto& icon : _rewardIconObjects) icon->SetActive(_remainRewardCount > 0 && !IsComingSoon());
    _appearRewardAnimation();
    // The message's count is added to what was left over, not to earlier messages: with 3 left
    // over, messages of 1 and then 2 show 4 and then 5. At 0 the text is empty. The icons go by
    // the other count, _remainRewardCount.
    const int count = rewardCount + _remainLastRewardCount;
    if (_remainRewardCountText) _remainRewardCountText->Set(count > 0 ? std::to_string(count) : "");
}

bool HouseTile::OnClick() {
    const bool isTaken = MainMenuTile::OnClick();
    // A refused tap leaves the presents in sight, as the house was not entered.
    if (isTaken)
        for (const auto& icon : _rewardIconObjects) icon->SetActive(false);
    return isTaken;
}

/// Where the child finds it: the first island that shows it.
static std::pair<const Data::MinigameData*, GameMenuCategoryType> Find(Data::MinigameType type) {
    // Hidden content gives the same null item as an unknown type, so the caller needs a single
    // test.
    if (House::Database::ContentRemoteSettings::Instance().IsHiddenContent(type)) return {};
    for (const Data::IslandData& island : Catalogue::World::CategoriesDatas())
        for (const Data::MinigameData& item : island.Minigames)
            if (item.Type == type) return {&item, island.IslandType};
    return {};
}

void FeatureMenuTile::Initialize() {
    GameMenuTile::Initialize();
    const auto [item, island] = Find(_entryMinigameType);
    if (!item) return Object().SetActive(false);
    const StageCategory kind = Data::MinigameTypeConstants::ConvertToStageCategory(_entryMinigameType);
    // Made by hand because no table row is at hand; SetGameMenuTileData reads only the icons, so
    // the prefab may be null.
    const MenuTableEntry row{{kind, nullptr}, _menuCategory->MenuTableAssets};
    // The manager keeps one record per type, so this tile shares it with the item's tile on its
    // island, and a tag cleared on one goes from the other.
    SetMenuTileData({}, MenuTileDataManager::Instance().SetGameMenuTileData(*item, row, island));
}

void FeatureMenuTile::SetMenuTileData(Vec2 anchorPos, const TileEntry& entry) {
    GameMenuTile::SetMenuTileData(anchorPos, entry);
    // The base builds _minigameEntry anew, so the name can only be set after it.
    _minigameEntry.MinigameName = ToText(_entryMinigameType);
    Object().scale = Vec3(1);                       // it was always there
}

bool FeatureMenuTile::OnClick() {
    const bool isTaken = GameMenuTile::OnClick();
    const AnalHelper::Parameters what{{AnalParam::ActivityName, ToText(_entryMinigameType)}};
    // Counts refused taps as well, those on a coming-soon item included.
    AnalHelper::LogActivityCountIfFirstSession(AnalEvent::MainMenuTap_PromotedActivity, what, AnalyticsType::Mixpanel);
    return isTaken;
}

}
