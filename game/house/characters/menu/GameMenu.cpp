/*
 * Runs the game menu and fills its pages with tiles. The toggle sends the show and hide messages;
 * GameMenu hears them, plays its clips and announces that it has opened, upon which the mixed page
 * renews rows whose arguments have changed. A ScrollViewMinigame first collects entries, either
 * through one of its Choose methods or by itself at its start, and then sorts them and makes the
 * tiles. The mixed page is a list of such rows, each chosen right after it is made.
 */
#include "GameMenu.h"
#include "LockedTile.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/ScrollView.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"
#include "framework/core/base/KivBase.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/menu/tiles/GameMenuBaseTile.h"
#include "game/menu/tiles/MenuTileDataManager.h"
#include "game/menu/videos/VideoMenuTiles.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/presentation/widgets/ScrollViewSnap.h"
#include "game/presentation/widgets/UiInfiniteScroll.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/remote/ContentRemoteSettings.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(GameMenu);
COMPONENT(GameMenuToggle);
COMPONENT(ScrollViewMinigame);
COMPONENT(ScrollViewMixMinigame);

static constexpr float STICKS_OUT = 14;             // the tab of the open page
static constexpr double STANDS = 0.5;               // seconds before it can be used
static constexpr double NAMED = 0.5;                // seconds after which all names of a page have one size; only then may some be hidden
static constexpr int TITLES = 1000;                 // the first group of texts: those of a page are of one size

void GameMenu::Initialize() {
    if (!BeginInitialize()) return;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_ShowGameMenu, this, &GameMenu::OpenScrollView);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_HideGameMenu, this, &GameMenu::OnHideGameMenu);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_UI_Open_Collection, this, &GameMenu::OpenCollectionPage);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_UI_Close_Collection, this, &GameMenu::ShowGames);
    Dialogue::GlobalVariables::Set(GlobalKeys::HasInternet, true);
    if (const auto framework = ::World::Get().First<Kiv::Base::KivBase>()) framework->OnIsOnScreen.Add(this, &GameMenu::OnFrameworkModuleOnTheScreen);
}

void GameMenu::OnDestroy() { Menu::MenuTileDataManager::DestroySingleton(); }

void GameMenu::OpenScrollView() {
    // A second show message while the menu is open ends here and does not restart the clip.
    if (std::exchange(_isDisplayed, true)) return;
    _onMenuOpen();
    _animator->Play(std::string(_animator->tracks[0].clip->Name()));
    After(0, this, &GameMenu::ResetScrollContentPosition);
    TakeTapsIn(_animator->tracks[0].clip->Length() + STANDS);
    MessageCenter::Instance().TriggerEvent(MessageID::House_OnGameMenuOpened);
}

void GameMenu::TakeTapsIn(double seconds) {
    _canvasGroup->touchable = false;
    // An earlier, shorter wait would otherwise end the new one too soon: after ShowGames its 0.5
    // seconds could let taps through while the opening clip still plays.
    _settled.Cancel();
    _settled = After(seconds, this, [this] { _canvasGroup->touchable = true; });
}

/// What closes the collection may close the whole book, too: then its page is turned when nobody sees it.
void GameMenu::ShowGames() {
    After(0, this, [this] {
        // The state is read one step later, when a hide message sent right after this one has been
        // heard. It is read again after the leaving clip, so a menu opened in the meantime keeps
        // its page.
        if (_isDisplayed) ShowPage(0);
        else After(_animator->tracks[1].clip->Length(), this, [this] { if (!_isDisplayed) ShowPage(0); });
    });
    TakeTapsIn(STANDS);
}

void GameMenu::ResetScrollContentPosition() {
    // Pages that are not active are left out; ShowPage resets them when it brings them up.
    for (const auto& page : _pages)
        if (page->IsActive()) page->Get<ScrollView>()->SetShare({0, 1});
}

void GameMenu::OnHideGameMenu() {
    if (!std::exchange(_isDisplayed, false)) return;
    const auto leaving = _animator->tracks[1].clip;
    _animator->Play(std::string(leaving->Name()));
    // If the menu is open again when the clip's time is over, nothing is reported as closed.
    After(leaving->Length(), this, [this] { if (!_isDisplayed) _onMenuClosed(); });
}

void GameMenu::ShowPage(int page) {
    for (int i = 0; i < int(_pages.size()); ++i) {
        const bool isShown = i == page, wasShown = _pages[std::size_t(i)]->IsActiveItself();
        _pages[std::size_t(i)]->SetActive(isShown);
        // The tab moves by a step, not to a fixed place, so only a real change may move it;
        // showing the same page twice would otherwise push it out by 28. At the start the tabs
        // must already match which pages are active.
        if (isShown != wasShown) _tabs[std::size_t(i)]->position.x += isShown ? STICKS_OUT : -STICKS_OUT;
    }
    After(0, this, &GameMenu::ResetScrollContentPosition);
}

void GameMenu::OpenCollectionPage() {
    // The menu is opened by message and not by a direct call, so that the toggle learns of it,
    // too. The collection is the last page.
    if (!_isDisplayed) {
        MessageCenter::Instance().TriggerEvent(MessageID::House_ShowGameMenu);
        MessageCenter::Instance().TriggerEvent(MessageID::House_CameraZoomOut);
    }
    ShowPage(int(_pages.size()) - 1);
}

void GameMenu::CloseCollectionPage() {
    if (IsCollectionOpen()) MessageCenter::Instance().TriggerEvent(MessageID::House_UI_Close_Collection);
}

void GameMenu::GoBack() { IsCollectionOpen() ? CloseCollectionPage() : Get<GameMenuToggle>()->GoBack(); }

// The toggle

void GameMenuToggle::OnCreate() {
    // Listening to the messages keeps _isOpen right even when something other than the toggle
    // opens or closes the menu.
    MessageCenter::Instance().AddEventListener(MessageID::House_ShowGameMenu, this, &GameMenuToggle::UpdateToShow);
    MessageCenter::Instance().AddEventListener(MessageID::House_HideGameMenu, this, &GameMenuToggle::UpdateToHide);
}

void GameMenuToggle::TriggerGameMenu() {
    const double now = World::Get().time.real;
    if (now < _free) return;
    _free = now + _disableDuration;
    // The first message changes _isOpen through UpdateToShow or UpdateToHide, so the old state is
    // kept for the camera message; read afresh, it would zoom the wrong way.
    const bool wasOpen = _isOpen;
    MessageCenter::Instance().TriggerEvent(wasOpen ? MessageID::House_HideGameMenu : MessageID::House_ShowGameMenu);
    MessageCenter::Instance().TriggerEvent(wasOpen ? MessageID::House_CameraZoomIn : MessageID::House_CameraZoomOut);
}

// Tiles

using Menu::MenuTileDataManager, Data::MinigameData;

void ScrollViewMinigame::Add(const MinigameData& item, GameMenuCategoryType island) {
    const auto rows = _gameMenuTable->Entries();
    const auto category = Data::MinigameTypeConstants::ConvertToStageCategory(item.Type);
    const auto row = std::ranges::find(rows, category, [](const auto& one) { return one.Category; });
    // An item is dropped if the page's categories leave it out or if the table has no row for its
    // category.
    if ((!_categories.empty() && !std::ranges::count(_categories, category)) || row == rows.end()) return;
    if (category != StageCategory::Tv) return _tiles.push_back({MenuTileDataManager::Instance().SetGameMenuTileData(item, *row, island), row->TilePrefab});
    // The one film item becomes a tile for each episode: two series of 3 and 4 episodes give 7
    // tiles, all with the item's path, type and lock.
    for (const auto& [name, series] : Catalogue::World::CategoriseVideoArgs())
        for (const VideoInfo& film : series.Episodes) _tiles.push_back({MenuTileDataManager::Instance().SetVideoMenuTileData({item.MinigamePath, item.Type, item.Lock, film}, *row, island), _filmPrefab});
}

/// It has yet to be won.
static bool IsLocked(const Menu::BaseTileEntry& entry) {
    // What is coming soon and films never count as locked, whatever their lock state says.
    return !entry.IsComingSoon && entry.MinigameType != Data::MinigameType::Tv && entry.LockState == Database::Base::Unlockable::LockState::Locked;
}

static std::vector<std::string> ArgumentsOf(GameMenuCategoryType island) {
    const auto* all = Catalogue::World::GetCategoriesArgs(ToText(island));
    return all ? *all : std::vector<std::string>();
}

/// With arguments, the brain trainer has its first game for each of them in place of all its games.
void ScrollViewMinigame::Collect(std::optional<GameMenuCategoryType> only) {
    std::set<Data::MinigameType> known;
    for (const auto& island : Catalogue::World::CategoriesDatas()) {
        // Without a chosen island, each is compared with itself and so passes.
        if (island.IslandType != only.value_or(island.IslandType)) continue;
        const std::size_t arguments = island.IslandType == GameMenuCategoryType::BrainTrainer && !island.Minigames.empty() ? ArgumentsOf(island.IslandType).size() : 0;
        for (std::size_t i = 0; i < arguments; ++i) Add(island.Minigames.front(), island.IslandType);
        if (arguments) continue;
        // A type found on several islands gets in once, through the first of them that lists it.
        // The repeated brain trainer entries above do not go through this set.
        for (const auto& item : island.Minigames)
            if (!Database::ContentRemoteSettings::Instance().IsHiddenContent(item.Type) && known.insert(item.Type).second) Add(item, island.IslandType);
    }
}

// Collect adds to _tiles without clearing them, so a page is to be chosen only once, and before
// OnStart.
bool ScrollViewMinigame::ChooseIsland(GameMenuCategoryType island) {
    Collect(island);
    return !_tiles.empty();
}

/// What the maker puts forward now stands in for what is new, but for films.
bool ScrollViewMinigame::ChooseNews() {
    Collect({});
    const auto& remote = Database::ContentRemoteSettings::Instance();
    // Featured content stays in any case. With overrides in force, a new game that is not featured
    // goes, while a new film stays; without them, both stay.
    std::erase_if(_tiles, [&](const Tile& one) {
        const auto& [entry, prefab] = one;
        const bool counts = !remote.HasFeaturedContentOverrides() || entry->MinigameType == Data::MinigameType::Tv;
        return !(counts && entry->IsNew) && !remote.IsFeaturedContent(entry->MinigameType);
    });
    return !_tiles.empty();
}

void ScrollViewMinigame::OnStart() {
    // Tiles that are already there come from ChooseIsland or ChooseNews and are kept as the page's
    // whole content.
    if (_tiles.empty()) Collect({});
    const auto& remote = Database::ContentRemoteSettings::Instance();
    // The first difference decides: a new but locked game (false, true, false) comes after an old
    // open one (false, false, true), and all that is coming soon comes last. Equals keep the order
    // of the islands.
    std::ranges::stable_sort(_tiles, {}, [&](const Tile& one) { return std::tuple(one.entry->IsComingSoon, IsLocked(*one.entry), !one.entry->IsNew && !remote.IsFeaturedContent(one.entry->MinigameType)); });
    for (const auto& [entry, prefab] : _tiles) {
        const auto tile = prefab->Instantiate(_root.Get())->Get<Menu::GameMenuBaseTile>();
        tile->Object().name = ToText(entry->MinigameType);
        tile->Initialize();
        tile->SetMenuTileData({0, 0}, entry);
        if (auto* film = dynamic_cast<Menu::VideoMenuTile*>(tile.Get())) film->SetVideoIndex(entry->SortingIndex);
        tile->SetViewWorldCorners({Vec2(-1e6f), Vec2(1e6f)});
        tile->Show();
        // Pages with the same first category share a group number; a page without categories uses
        // 1000 itself.
        tile->Object().GetBelow<Core::Helpers::Text::TextSizeEqualizer_Text>()->Equalize(TITLES + (_categories.empty() ? 0 : int(_categories.front())));
        // The cast to a reference throws if the entry is of another type, so every entry that
        // IsLocked lets through must be a MenuTileEntry.
        if (IsLocked(*entry)) _lockPrefab->Instantiate(&tile->Object())->Get<LockedTile>()->Setup(dynamic_cast<const Menu::MenuTileEntry&>(*entry));
    }
    SetupScrollView();
}

void ScrollViewMinigame::SetupScrollView() {
    const auto view = Object().GetAbove<ScrollView>();
    const auto snap = view->Get<Presentation::ScrollViewSnap>();
    const auto ring = view->Get<Presentation::UiInfiniteScroll>();
    const auto tiles = _root->Children();
    if (!snap || !ring || tiles.empty()) return;            // a page, not a row
    // Rounds up: with 20 to a line, 20 tiles give 19 / 20 + 1 = 1 line and 21 give 2. The test for
    // no tiles has to come before this and before front().
    const int all = int(tiles.size()), lines = (all - 1) / _maxCountOneLine + 1;
    if (lines > 1) _root->Get<Layout>()->columns = _maxCountOneLine;
    view->Object().size.y *= float(lines);
    const float tile = tiles.front()->Extent().x;
    // The row goes round only if it fills the window with one tile less. Six tiles of 200 count as
    // 1000: in a window of 1100 the row stays plain, in one of 900 it becomes a ring.
    if (tile * float(std::min(all, _maxCountOneLine) - 1) < view->Object().Extent().x) return;         // it comes back to its ends
    ring->Initialize(_maxCountOneLine);
    ring->Reset(true);
    snap->Initialize(true, false);
    snap->Reset(true, 0);
    // Rows that returned above never get this listener, so their tiles are never hidden.
    After(NAMED, this, [this, view] { view->moved.Add(this, &ScrollViewMinigame::HideUnseen); });
}

void ScrollViewMinigame::HideUnseen() {
    const Box window = Object().GetAbove<ScrollView>()->Object().Bounds();
    for (const auto& tile : _root->Children()) {
        // Two steps bring the tile's bounds into the space of _root's parent. They can be compared
        // with the window only if that parent is the scroll view's object.
        const Box box = _root->ToParent() * (tile->ToParent() * tile->Bounds());
        // Only the x axis counts, and touching an edge is enough: in a window from 0 to 1000, a
        // tile from -150 to 50 stays and one from -250 to -50 is hidden.
        tile->SetActive(box.to.x >= window.from.x && box.from.x <= window.to.x);
    }
}

void ScrollViewMinigame::OnDestroy() {
    // _root may be gone or never set; then there is nothing to dispose.
    for (const auto& tile : _root ? _root->GetAllBelow<Menu::GameMenuBaseTile>() : std::vector<Ref<Menu::GameMenuBaseTile>>()) tile->Dispose();
}

// Rows

void ScrollViewMixMinigame::OnStart() {
    AddRow("Feature Title", _newsIcon, &ScrollViewMinigame::ChooseNews);
    for (const auto& island : Catalogue::World::CategoriesDatas()) AddIsland(island.IslandType);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_OnGameMenuOpened, this, &ScrollViewMixMinigame::ResetScrollView);
}

void ScrollViewMixMinigame::AddIsland(GameMenuCategoryType island) {
    const std::string name = ToText(island);
    // Remembered even if the row turns out empty, so that ResetScrollView tries again only when
    // the arguments change.
    _cachedCategoryArgs[name] = ArgumentsOf(island);
    AddRow(name, _icons + name, [&](ScrollViewMinigame& tiles) { return tiles.ChooseIsland(island); });
}

void ScrollViewMixMinigame::ResetScrollView() {
    for (const auto& island : Catalogue::World::CategoriesDatas()) {
        const std::string name = ToText(island.IslandType);
        const auto arguments = ArgumentsOf(island.IslandType), known = _cachedCategoryArgs[name];
        // An island that has no arguments now keeps the row it has.
        if (arguments.empty() || arguments == known) continue;
        const auto before = Object().Find(name);
        if (before) before->Destroy();
        AddIsland(island.IslandType);
        if (before) Object().Children().back()->SetIndex(before->Index());
    }
}

void ScrollViewMixMinigame::AddRow(const std::string& name, const std::string& icon, const std::function<bool(ScrollViewMinigame&)>& choose) {
    const auto row = _pagePrefab->Instantiate(&Object());
    row->name = name;
    // The choice has to fill the row before its OnStart, which would take an empty list as a wish
    // for everything. A row without tiles is removed before its title is set.
    if (!choose(*row->GetBelow<ScrollViewMinigame>())) return row->Destroy();
    row->Find("Title/Icon")->Get<Picture>()->art = icon;
    row->Find("Title/Name")->Get<Text>()->Set(Core::Localization::LocalizeStringManager::Translate(name));
}

}
