#pragma once
#include "engine/canvas/Group.h"
#include "engine/motion/ClipPlayer.h"
#include "game/core/base/IInitializable.h"
#include "game/menu/tiles/GameMenuTable.h"
#include "game/menu/tiles/TileEntry.h"

namespace KivoWorld::House {

/// The game menu of the house: a book with a page for each kind of things. It opens and closes with the messages that all others hear, too.
class GameMenu : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    void OpenScrollView();
    /// One of the pages; its tab comes out a little.
    void ShowPage(int page);
    /// The back key: from the collection to the games, then out of the menu.
    void GoBack();

private:
    void OnCreate() override { Initialize(); }
    void OnDestroy() override;
    void OnHideGameMenu();
    void ShowGames();
    void OpenCollectionPage();
    void CloseCollectionPage();
    /// A tap that was meant for what lay there before must not choose a game.
    void TakeTapsIn(double seconds);
    /// The pages begin at their top whenever they are opened. Their rows stay where the child left them.
    void ResetScrollContentPosition();
    void OnFrameworkModuleOnTheScreen(const std::string&, bool isOnScreen) { if (isOnScreen) CloseCollectionPage(); }
    bool IsCollectionOpen() const { return _isDisplayed && !_pages.empty() && _pages.back()->IsActiveItself(); }

    Ref<ClipPlayer> _animator;                      // comes in with its first clip, and leaves with its second
    std::vector<Ref<SceneObject>> _pages, _tabs;
    Ref<Group> _canvasGroup;                        // of all pages
    Event<> _onMenuOpen, _onMenuClosed;

    bool _isDisplayed = false;
    Delay _settled;

    BOOST_DESCRIBE_CLASS(GameMenu, (Component), (OpenScrollView, ShowPage, GoBack), (), (_animator, _pages, _tabs, _canvasGroup, _onMenuOpen, _onMenuClosed))
};

/// Opens the menu, or closes it. After a tap it needs a moment.
class GameMenuToggle : public Component {
public:
    void TriggerGameMenu();
    /// The back key.
    void GoBack() { _isOpen ? TriggerGameMenu() : _nothingToClose(); }

private:
    void OnCreate() override;
    void UpdateToShow() { _isOpen = true; }
    void UpdateToHide() { _isOpen = false; }

    float _disableDuration = 0.7f;                  // seconds
    Event<> _nothingToClose;
    double _free = 0;
    bool _isOpen = false;

    BOOST_DESCRIBE_CLASS(GameMenuToggle, (Component), (TriggerGameMenu, GoBack), (), (_disableDuration, _nothingToClose))
};

/// A page of tiles: all things of some kinds that the islands have. What is new comes first, what has yet to be won and what sleeps last.
/// They are made when the page is first seen.
class ScrollViewMinigame : public Component {
public:
    /// Only what this island has, or only what is new or put forward. False if there is nothing of that.
    bool ChooseIsland(GameMenuCategoryType island);
    bool ChooseNews();

private:
    struct Tile { Menu::TileEntry entry; Ref<SceneObject> prefab; };

    void OnStart() override;
    void OnDestroy() override;
    void Collect(std::optional<GameMenuCategoryType> island);
    void Add(const Data::MinigameData& item, GameMenuCategoryType island);
    /// A row that is longer than its window goes round without end, and rests with a tile at the window's own point.
    void SetupScrollView();
    void HideUnseen();

    std::vector<StageCategory> _categories;         // none: all
    Ref<Menu::GameMenuTable> _gameMenuTable;
    Ref<SceneObject> _filmPrefab, _lockPrefab, _root;
    int _maxCountOneLine = 20;                      // of a row; then a second line begins

    std::vector<Tile> _tiles;

    BOOST_DESCRIBE_CLASS(ScrollViewMinigame, (Component), (), (), (_categories, _gameMenuTable, _filmPrefab, _lockPrefab, _root, _maxCountOneLine))
};

/// A page with a row for what is new, if anything is, and one for each island, under its name.
class ScrollViewMixMinigame : public Component {
    void OnStart() override;
    /// When the menu opens again: an island whose arguments are others now gets a new row.
    void ResetScrollView();
    void AddIsland(GameMenuCategoryType island);
    /// Its name is that of the pictures and of the texts.
    void AddRow(const std::string& name, const std::string& icon, const std::function<bool(ScrollViewMinigame&)>& choose);

    Ref<SceneObject> _pagePrefab;
    std::string _icons;                             // where the pictures of the islands lie
    VectorImage _newsIcon;
    std::map<std::string, std::vector<std::string>> _cachedCategoryArgs;

    BOOST_DESCRIBE_CLASS(ScrollViewMixMinigame, (Component), (), (), (_pagePrefab, _icons, _newsIcon))
};

}
