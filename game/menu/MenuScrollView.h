#pragma once
#include "MenuRootMove.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Dictionary.h"
#include "game/menu/pages/GameMenuCategory.h"

namespace KivoWorld::Presentation { class UiInfiniteScroll; }

namespace KivoWorld::Menu {

class ScrollViewTouch;

/// What the pages ask of the row of buttons, one for each of them.
class IMenuBar : public Core::Base::IInitializable {
public:
    virtual void Dispose() = 0;
    /// Of what lies over it as long as it can't be used.
    virtual void SetBlockAlpha(float alpha) = 0;
    virtual void SetBarClickState(bool enable) = 0;
};

/// The pages of the menu, side by side in a ring. A swipe ends on a page: one that fills the view, or one edge of a wider one at the
/// view's. The message Common_Switch_Menu jumps to a page.
class MenuScrollView : public Component {
public:
    enum class ScrollDirection { Unassigned, Left, Right };
    static constexpr float NORMAL_CATEGORY_OFFSET = 0.85f, MIN_SCROLL_VELOITY = 5;

    /// Which edge of a page has come into the view, and far enough: by 'offset' of half the view from the middle. x counts from there.
    static ScrollDirection CheckCategoryPosition(float pageLeft, float pageRight, float halfView, float offset);

    void InitializeUI();
    void Dispose();
    void ShowButtonWhenCameraCompleteMove();
    void SetCanvasScreenSpaceRenderMode() { _canvas->surface = Surface::Camera; }
    void SetCanvasWorldSpaceRenderMode() { _canvas->surface = Surface::World; }

    GameMenuCategoryType CurrentCategoryType() const { return _curretCategoryType; }
    /// Made when it is first asked for.
    Ref<MenuCategoryBase> GetMenuCategoryByType(GameMenuCategoryType type);
    void SwitchMenuCategory(GameMenuCategoryType type, bool immediately);

private:
    void OnUpdate() override;
    void InitializedCategoryPage();
    void Arrange();
    void ShowCategoryPage(bool immediately);
    void EndMove();
    bool CheckAndGotoNextCategory(float offset);
    ScrollDirection CheckCategoryPosition(const MenuCategoryBase& page, float offset) const;
    void SmoothColor();

    void OnBeginDragEvent();
    void OnEndDragEvent();
    void OnScrollValueChanged();
    void OnUpdateItemPosition(Ref<SceneObject> page, Vec3 position);
    void OnSwitchMenu(Data::MinigameEntry entry);
    void OnStartAppearChineseVideo(Data::MinigameEntry entry);
    void OnEndAppearChineseVideo(bool isShown);

    Ref<SceneObject> _canvasRoot;                   // of the pages: what is scrolled
    Ref<ScrollView> _scrollRect;
    Ref<ScrollViewTouch> _scrollViewTouch;
    Ref<Presentation::UiInfiniteScroll> _infiniteScroll;
    Ref<GameMenuTable> _menuCategory;
    Ref<SceneObject> _mainpagePrefab, _housepagePrefab, _chineseVideoMenuPrefab;
    Ref<IMenuBar> _menuBarManager;
    Ref<GameMenuCategory> _videoSubCategory;        // the page of one series, which comes from above
    Ref<MenuRootMove> _menuRootMove;
    Ref<Picture> _background;                       // in the colour of the page
    Ref<Canvas> _canvas;
    float _snapVelocity = 0.5f, _snapDuration = 0.3f;

    Dictionary<GameMenuCategoryType, Ref<MenuCategoryBase>> _pages;     // in the order in which they were made
    std::vector<MenuTableEntry> _menuTableEntries;
    GameMenuCategoryType _curretCategoryType{};
    ScrollDirection _nextMoveDirection{};
    Vec2 _view{0};                                  // its size when the pages were arranged
    bool _isTouched = false, _isMenuDragged = false, _isAllowedCheckPos = false;
    Tween _menuMoveTweener;

    BOOST_DESCRIBE_CLASS(MenuScrollView, (Component), (SetCanvasScreenSpaceRenderMode, SetCanvasWorldSpaceRenderMode), (),
        (_canvasRoot, _scrollRect, _scrollViewTouch, _infiniteScroll, _menuCategory, _mainpagePrefab, _housepagePrefab, _chineseVideoMenuPrefab,
         _menuBarManager, _videoSubCategory, _menuRootMove, _background, _canvas, _snapVelocity, _snapDuration))
};

/// Tells the scroll view when fingers begin and end to push it. It stands on the scrolled object.
class ScrollViewTouch : public Component {
public:
    Event<> OnBeginDragEvent, OnDragEvent, OnEndDragEvent;

private:
    void OnBeginDrag(Touch&) override { OnBeginDragEvent(); }
    void OnDrag(Touch&) override { OnDragEvent(); }
    void OnEndDrag(Touch&) override { OnEndDragEvent(); }

    BOOST_DESCRIBE_CLASS(ScrollViewTouch, (Component), (OnBeginDragEvent, OnDragEvent, OnEndDragEvent), (), ())
};

}
