#pragma once
#include "MenuRootMove.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Dictionary.h"
#include "game/menu/pages/GameMenuCategory.h"

namespace KivoWorld::Presentation { class UiInfiniteScroll; }

namespace KivoWorld::Menu {

/// What the pages ask of the row of buttons, one for each of them.
class IMenuBar : public Core::Base::Initializable {
public:
    virtual void Dispose() = 0;
    /// How dark it is as long as it can't be used.
    virtual void SetBlockAlpha(float alpha) = 0;
    virtual void SetBarClickState(bool enable) = 0;
};

/// The pages of the menu, side by side in a ring. A swipe ends on a page: one that fills the view, or with one edge of a wider one at the
/// view's; one that begins inside a wider page goes no further than to its edge. The message Common_Switch_Menu jumps to a page.
/// A new child finds the main page at rest, so that it sees the balloon; whoever has opened a page by its tile swipes freely.
class MenuScrollView : public Component {
public:
    enum class ScrollDirection { Unassigned, Left, Right };
    static constexpr float NORMAL_CATEGORY_OFFSET = 0.85f;

    /// Which edge of a page has come into the view, and far enough: up to 'offset' of half the view beyond its middle, where x is 0.
    static ScrollDirection CheckCategoryPosition(float pageLeft, float pageRight, float halfView, float offset);

    void InitializeUI();
    void Dispose();
    void ShowButtonWhenCameraCompleteMove();
    void SetCanvasScreenSpaceRenderMode() { _canvas->surface = Surface::Camera; }
    void SetCanvasWorldSpaceRenderMode() { _canvas->surface = Surface::World; }

    GameMenuCategoryType CurrentCategoryType() const { return _curretCategoryType; }
    bool IsAtRest() const { return _scrollState == ScrollState::Idle; }
    /// Null if there is no such page.
    Ref<MenuCategoryBase> GetMenuCategoryByType(GameMenuCategoryType type) const;
    void SwitchMenuCategory(GameMenuCategoryType type, bool immediately);

private:
    enum class ScrollState { Idle, DragMoving, FreeMoving, Snapping };
    /// A page's edges as seen from the middle of the view.
    struct Span { float left, right; };

    void OnUpdate() override;
    void CreatePage(GameMenuCategoryType type);
    /// Null if there is no such island.
    static const Data::IslandData* GetIslandDataByType(GameMenuCategoryType type);
    /// Where the child chose the film that is over.
    void ReturnToSeries();
    /// Gives all pages their sizes and places, as after the window has changed.
    void Arrange();
    void ShowCategoryPage(bool immediately);
    /// Hides what is out of view, and blends the colours of what is in it.
    void UpdatePages();
    /// Beyond which edge of a wide page the view was pushed by a finger that began before it.
    ScrollDirection PassedEdge() const;
    bool CheckAndGotoNextCategory(float offset);
    /// A page that was caught as it came in may have been pushed out again: the wide one that is in sight then is the current one.
    void StayInside();
    Span SpanOf(const MenuCategoryBase& page) const;
    ScrollDirection CheckCategoryPosition(const MenuCategoryBase& page, float offset) const;
    void SetState(ScrollState state);

    void OnSwitchMenu(Data::MinigameEntry entry);
    void OnStartAppearChineseVideo(Data::MinigameEntry entry);
    void OnEndAppearChineseVideo(bool isShown);

    Ref<SceneObject> _canvasRoot;                   // of the pages: what is scrolled
    Ref<ScrollView> _scrollRect;
    Ref<Presentation::UiInfiniteScroll> _infiniteScroll;
    Ref<GameMenuTable> _menuCategory;
    Ref<SceneObject> _mainpagePrefab, _housepagePrefab, _chineseVideoMenuPrefab;
    Ref<IMenuBar> _menuBarManager;
    Ref<GameMenuCategory> _videoSubCategory;        // the page of one series, over the others
    Ref<MenuRootMove> _menuRootMove;
    Ref<Picture> _background;                       // in the colour of the page
    Ref<Canvas> _canvas;
    float _snapVelocity = 0.5f, _snapDuration = 0.3f;

    Dictionary<GameMenuCategoryType, Ref<MenuCategoryBase>> _pages;     // in the order in which they were made
    std::vector<MenuTableEntry> _menuTableEntries;
    GameMenuCategoryType _curretCategoryType{};
    ScrollDirection _nextMoveDirection{};
    ScrollState _scrollState{};
    Vec2 _view{0};                                  // its size when the pages were arranged
    Span _held{};                                   // the page when a finger took it
    Tween _menuMoveTweener;

    BOOST_DESCRIBE_CLASS(MenuScrollView, (Component), (SetCanvasScreenSpaceRenderMode, SetCanvasWorldSpaceRenderMode), (),
        (_canvasRoot, _scrollRect, _infiniteScroll, _menuCategory, _mainpagePrefab, _housepagePrefab, _chineseVideoMenuPrefab, _menuBarManager,
         _videoSubCategory, _menuRootMove, _background, _canvas, _snapVelocity, _snapDuration))
};

}
