/*
 * Lays the menu's pages side by side on one canvas, moves it by drag, snap or jump, and keeps one
 * page current. OnUpdate drives the states: a drag ends in a snap or in free rolling, and rolling
 * ends in a snap or a stop. Every switch goes through SwitchMenuCategory, which tells the bar and
 * lets ShowCategoryPage move the canvas. Messages open and close the films above the pages.
 * InitializeUI must run before the rest, and Dispose takes its listeners away again.
 */
#include "MenuScrollView.h"
#include "ScrollViewTouch.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/menu/pages/MainMenuCategory.h"
#include "game/menu/videos/VideoSubCategory.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "game/presentation/widgets/UiInfiniteScroll.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::Menu {

using namespace Core::Messaging;
using Core::SceneManagment::KwLoader, Core::SceneManagment::LoaderType, Data::Manager::GameSession;
COMPONENT(MenuScrollView);
COMPONENT(ScrollViewTouch);

static constexpr float NOTHING = 0.5f;              // units of a page that no eye sees
static constexpr float BLOCKED = 0.5f, BLOCKED_BY_DAY = 0.25f;     // how dark the closed bar is, below the dark page and below others

void MenuScrollView::InitializeUI() {
    MessageCenter& messages = MessageCenter::Instance();
    messages.AddUniqueEventListener(MessageID::Common_Switch_Menu, this, &MenuScrollView::OnSwitchMenu);
    messages.AddUniqueEventListener(MessageID::Menu_Start_Appear_Chinese_Video, this, &MenuScrollView::OnStartAppearChineseVideo);
    messages.AddUniqueEventListener(MessageID::Menu_End_Appear_Chinese_Video, this, &MenuScrollView::OnEndAppearChineseVideo);
    if (_menuBarManager) _menuBarManager->Initialize();
    _menuTableEntries = _menuCategory->Entries();

    // In the order of the islands, beginning with the main page.
    const auto& islands = Catalogue::World::CategoriesDatas();
    // If there is no main page among them this is the size of the list, and the remainder below
    // begins at 0. With A, B, Main, C it is 2, and the others follow as C, A, B.
    const auto main = std::ranges::find(islands, GameMenuCategoryType::Main, &Data::IslandData::IslandType) - islands.begin();
    CreatePage(GameMenuCategoryType::Main);
    for (std::size_t i = 0; i < islands.size(); ++i)
        if (const auto type = islands[(std::size_t(main) + i) % islands.size()].IslandType; type != GameMenuCategoryType::Main) CreatePage(type);
    _infiniteScroll->Initialize(-1);
    // Pages need their places before the first switch below can aim at one.
    Arrange();
    _scrollRect->moved.Add(this, &MenuScrollView::UpdatePages);
    if (_videoSubCategory) _videoSubCategory->Initialize();
    if (_menuRootMove) _menuRootMove->Initialize();

    // A reference, so clearing it below clears it for the whole session. It is kept only when the
    // child returns from a game.
    GameMenuCategoryType& last = GameSession::LastCategoryEntered();
    if (KwLoader::UseLoaderType() != LoaderType::From_AnyTypeGames_To_Menu) last = GameMenuCategoryType::Unassigned;
    if (_pages.empty()) return;                             // all their files are damaged
    SwitchMenuCategory(_pages.contains(last) ? last : _pages.begin()->first, true);
    // Has to follow the switch, which always allows scrolling. The main page stays fixed until
    // FirstClickButton is true; any later switch frees it.
    _scrollRect->horizontal = Playables::AdventureDatabase::FirstClickButton() || _curretCategoryType != GameMenuCategoryType::Main;
    const auto& played = GameSession::LastMiniGamePlayed();
    if (_pages.contains(last) && played && played->Type == Data::MinigameType::Tv) ReturnToSeries();
}

// Opens the films again after one was watched. It looks for the last series among the tiles of the
// current page, and does nothing if the page has no tiles or none of them matches.
void MenuScrollView::ReturnToSeries() {
    const auto page = _pages.at(_curretCategoryType)->Get<GameMenuCategory>();
    for (const TileEntry& entry : page ? page->Entries() : std::vector<TileEntry>()) {
        const auto series = std::dynamic_pointer_cast<VideoMenuTileEntry>(entry);
        if (!series || series->VideoTypeName != VideoSubCategory::LastSeries()) continue;
        // The series is announced before the films rise, so that they have their data when they
        // are shown.
        MessageCenter::Instance().TriggerEvent(MessageID::Menu_Update_Chinese_Video_Data, entry);
        Data::MinigameEntry island;
        island.MenuCategory = _curretCategoryType;
        return OnStartAppearChineseVideo(island);
    }
}

void MenuScrollView::Dispose() {
    MessageCenter& messages = MessageCenter::Instance();
    messages.RemoveEventListener(MessageID::Common_Switch_Menu, this, &MenuScrollView::OnSwitchMenu);
    messages.RemoveEventListener(MessageID::Menu_Start_Appear_Chinese_Video, this, &MenuScrollView::OnStartAppearChineseVideo);
    messages.RemoveEventListener(MessageID::Menu_End_Appear_Chinese_Video, this, &MenuScrollView::OnEndAppearChineseVideo);
    for (const auto& [type, page] : _pages)
        if (page) page->Dispose();
    _pages.clear();
    if (_videoSubCategory) _videoSubCategory->Dispose();
    if (_menuBarManager) _menuBarManager->Dispose();
    if (_menuRootMove) _menuRootMove->Dispose();
}

void MenuScrollView::ShowButtonWhenCameraCompleteMove() {
    // Holds the bar itself and not this object, as the main page may call it later.
    const auto block = [bar = _menuBarManager](float alpha) { if (bar) bar->SetBlockAlpha(alpha); };
    if (KwLoader::UseLoaderType() != LoaderType::From_Splash_To_Menu) return block(BLOCKED_BY_DAY);
    // After the title screen the bar darkens only when the main page reports that it is ready.
    if (const auto main = _canvasRoot->GetBelow<MainMenuCategory>()) main->ShowButtonWhenCompleteLoad([block] { block(BLOCKED); });
}

void MenuScrollView::CreatePage(GameMenuCategoryType type) {
    // The main page falls back to the house page if its own prefab is absent. A type without any
    // prefab gets no page at all, which is why others ask _pages before they use a type.
    const Ref<SceneObject> prefab = type == GameMenuCategoryType::Main && _mainpagePrefab ? _mainpagePrefab
                                  : type == GameMenuCategoryType::Main ? _housepagePrefab          // its file is damaged
                                  : type == GameMenuCategoryType::House ? _housepagePrefab
                                  : type == GameMenuCategoryType::ChineseVideos ? _chineseVideoMenuPrefab
                                  : _menuCategory->PagePrefab;
    if (!prefab) return Log::Error("The menu has no page for " + ToText(type));
    const auto page = prefab->Instantiate(&*_canvasRoot, [&](SceneObject& copy) { copy.name = ToText(type); })->Get<MenuCategoryBase>();
    page->Initialize();
    // What a page is given depends on the components it carries, not on its type. Without island
    // data it stays, but gets no tiles from here.
    if (const auto game = page->Get<GameMenuCategory>()) {
        if (const Data::IslandData* island = GetIslandDataByType(type)) game->SetCategoryData(*island, _menuTableEntries, _scrollRect);
    }
    if (const auto main = page->Get<MainMenuCategory>()) main->SetCategorySize(_scrollRect);
    _pages[type] = page;
}

const Data::IslandData* MenuScrollView::GetIslandDataByType(GameMenuCategoryType type) {
    const Data::IslandData* island = GameSession::GetIslandData(type);
    if (!island) Log::Error("dont find the IslandData, type is " + ToText(type));
    return island;
}

// Sets the pages in a row and the canvas to their total width. Pages of 1000, 1500 and 1000 units
// start at 0, 1000 and 2500 on a canvas of 3500. Each must calculate its size for the view before
// its width is read.
void MenuScrollView::Arrange() {
    _view = _scrollRect->Object().Extent();
    float width = 0;
    for (int index = 0; const auto& [type, page] : _pages) {
        page->CalculateViewSize(_view);
        page->RectTransform().SetIndex(index++);
        page->RectTransform().position = {width, 0, 0};
        width += page->CategorySize().x;
    }
    _canvasRoot->size.x = width;
    _infiniteScroll->Reset(true);
}

Ref<MenuCategoryBase> MenuScrollView::GetMenuCategoryByType(GameMenuCategoryType type) const {
    return _pages.contains(type) ? _pages.at(type) : nullptr;
}

// Also used with the current type, to pull a page back to one of its edges.
void MenuScrollView::SwitchMenuCategory(GameMenuCategoryType type, bool immediately) {
    if (!_pages.contains(type)) return Log::Warning("The menu has no page " + ToText(type));
    if (_menuRootMove && _menuRootMove->IsRootUp()) _menuRootMove->MoveDown();      // else the films would cover the page
    _curretCategoryType = type;
    _scrollRect->horizontal = true;
    MessageCenter::Instance().TriggerEvent(MessageID::Common_Switch_Menu_Bar, type);
    ShowCategoryPage(immediately);
}

void MenuScrollView::ShowCategoryPage(bool immediately) {
    const MenuCategoryBase& page = *_pages.at(_curretCategoryType);
    // The direction serves for one move only; taking it out here lets the next switch align left
    // again unless it sets its own.
    const bool alignsRight = std::exchange(_nextMoveDirection, ScrollDirection::Unassigned) == ScrollDirection::Right;
    // Puts the page's left edge on the view's left, or right on right. For a view of 1000 and a
    // page of 1500 that starts at 1000, the canvas goes to -1000 or to -1500.
    const float target = -page.RectTransform().position.x + (alignsRight ? _view.x - page.CategorySize().x : 0);
    // Neither an older snap nor the speed of a throw may go on pulling at the canvas.
    _menuMoveTweener.Kill();
    _scrollRect->Stop();
    if (immediately) {
        _canvasRoot->position.x = target;
        // The canvas was placed directly, so visibility and colours are brought up to date here.
        // The fade comes after it, since the update sets the background's alpha too.
        UpdatePages();
        _pages.at(_curretCategoryType)->FadeBackgroundIn();
        return SetState(ScrollState::Idle);
    }
    SetState(ScrollState::Snapping);
    _menuMoveTweener = To(*_canvasRoot, _canvasRoot->position.x, target, _snapDuration).OnDone([this] { SetState(ScrollState::Idle); });
}

void MenuScrollView::SetState(ScrollState state) {
    _scrollState = state;
    // While a page is being dragged the bar takes no clicks, so it can't ask for another page
    // meanwhile.
    if (_menuBarManager) _menuBarManager->SetBarClickState(state != ScrollState::DragMoving);
}

// Measured from the middle of the view: with a view of 1000, a page that fills it exactly spans
// -500 to 500.
MenuScrollView::Span MenuScrollView::SpanOf(const MenuCategoryBase& page) const {
    const float left = _canvasRoot->position.x + page.RectTransform().position.x - _view.x / 2;
    return {left, left + page.CategorySize().x};
}

void MenuScrollView::UpdatePages() {
    const float half = _view.x / 2;
    Color color{0, 0, 0, 1};
    for (const auto& [type, page] : _pages) {
        const auto [left, right] = SpanOf(*page);
        // If two pages meet at 200 in a view of 1000, the left one has 700 units and a share of
        // 0.7, the right one 300 and 0.3. The background mixes their colours in these shares. A
        // page outside gives a negative length, which counts as 0.
        const float seen = std::min(right, half) - std::max(left, -half), share = std::max(seen, 0.0f) / _view.x;
        if (seen > NOTHING) page->Show();
        else page->Hide();
        page->SetBackgroundAlpha(share);
        const Color own = page->BackgroundColor();
        color = {color.r + own.r * share, color.g + own.g * share, color.b + own.b * share, 1};
    }
    if (_background) _background->color = color;
}

// Tells which edge of a page lies inside the view far enough to be snapped to. With half a view of
// 500 and an offset of 0.5, a left edge above -500 and up to 250 gives Left, a right edge from
// -250 to below 500 gives Right. At offset 0 the edge must have reached the middle. An edge
// exactly on the border gives nothing, so a page in place isn't moved again.
MenuScrollView::ScrollDirection MenuScrollView::CheckCategoryPosition(float pageLeft, float pageRight, float halfView, float offset) {
    if (pageLeft > -halfView && pageLeft <= halfView * offset) return ScrollDirection::Left;
    if (pageRight < halfView && pageRight >= -halfView * offset) return ScrollDirection::Right;
    return ScrollDirection::Unassigned;
}

MenuScrollView::ScrollDirection MenuScrollView::CheckCategoryPosition(const MenuCategoryBase& page, float offset) const {
    const auto [left, right] = SpanOf(page);
    return CheckCategoryPosition(left, right, _view.x / 2, offset);
}

// Makes a wide page stop at its own edge before the next page comes. With a view of 1000, a right
// edge held at 1000 and dragged to 400 gives Right, and the page snaps back to 500. The next drag
// starts with that edge at 500, so it can lead onwards.
MenuScrollView::ScrollDirection MenuScrollView::PassedEdge() const {
    const MenuCategoryBase& page = *_pages.at(_curretCategoryType);
    const float half = _view.x / 2;
    const auto [left, right] = SpanOf(page);
    if (page.CategorySize().x < _view.x + NOTHING) return ScrollDirection::Unassigned;
    if (_held.right > half + NOTHING && right < half) return ScrollDirection::Right;
    return _held.left < -half - NOTHING && left > -half ? ScrollDirection::Left : ScrollDirection::Unassigned;
}

// A long throw can end in the middle of another wide page, with no edge to snap to. That page
// becomes the current one where it stands, and just the bar is told.
void MenuScrollView::StayInside() {
    const float half = _view.x / 2;
    for (const auto& [type, page] : _pages)
        if (const auto [left, right] = SpanOf(*page); type != _curretCategoryType && left < -half + NOTHING && right > half - NOTHING) {
            _curretCategoryType = type;
            return MessageCenter::Instance().TriggerEvent(MessageID::Common_Switch_Menu_Bar, type);
        }
}

// Tries the current page's own edge first, then the other pages, then the current page again. True
// means that a snap has begun; on false the canvas keeps rolling or is stopped by the caller.
bool MenuScrollView::CheckAndGotoNextCategory(float offset) {
    if (const auto edge = PassedEdge(); edge != ScrollDirection::Unassigned) {
        _nextMoveDirection = edge;
        SwitchMenuCategory(_curretCategoryType, false);
        return true;
    }
    GameMenuCategoryType next = _curretCategoryType;
    for (const auto& [type, page] : _pages)
        if (type != _curretCategoryType && CheckCategoryPosition(*page, offset) != ScrollDirection::Unassigned) {
            next = type;
            break;
        }
    // If no other page was near enough, this is the current page. With a view of 1000 and offset
    // 0.5, a neighbour whose left edge has come only to 400 is refused, and the current page,
    // whose right edge is at 400, snaps back.
    _nextMoveDirection = CheckCategoryPosition(*_pages.at(next), offset);
    if (_nextMoveDirection == ScrollDirection::Unassigned) {
        StayInside();
        return false;
    }
    SwitchMenuCategory(next, false);
    return true;
}

void MenuScrollView::OnUpdate() {
    if (_pages.empty()) return;
    // All places and widths depend on the view, so they are laid out anew and the current page is
    // shown at once, whatever was moving.
    if (_scrollRect->Object().Extent() != _view) {                  // the window has changed
        Arrange();
        if (_videoSubCategory && _videoSubCategory->IsAppear()) _videoSubCategory->CalculateViewSize(_view);
        return ShowCategoryPage(true);
    }
    if (_scrollRect->IsDragged()) {
        // The finger takes over from a snap that is still running.
        _menuMoveTweener.Kill();
        if (_scrollState != ScrollState::DragMoving) SetState(ScrollState::DragMoving);
    } else if (_scrollState == ScrollState::DragMoving) {
        if (!CheckAndGotoNextCategory(NORMAL_CATEGORY_OFFSET)) SetState(ScrollState::FreeMoving);
    } else if (_scrollState == ScrollState::FreeMoving) {           // through a page that is wider than the view
        const bool isSlow = std::abs(_scrollRect->Velocity().x) <= _snapVelocity;
        const bool isAtEdge = CheckCategoryPosition(*_pages.at(_curretCategoryType), NORMAL_CATEGORY_OFFSET) != ScrollDirection::Unassigned;
        // At an edge it tries to snap even at high speed; in the middle of a page it waits until
        // the canvas is slow. If nothing is there to snap to, a fast canvas rolls on.
        if ((isSlow || isAtEdge) && !CheckAndGotoNextCategory(0) && isSlow) {
            _scrollRect->Stop();                                    // it would roll on, beyond the page's edge
            SetState(ScrollState::Idle);
        }
    }
    // Stands still during a drag, so that at its end PassedEdge can compare with where the page
    // was when the drag began.
    if (_scrollState != ScrollState::DragMoving) _held = SpanOf(*_pages.at(_curretCategoryType));
}

void MenuScrollView::OnSwitchMenu(Data::MinigameEntry entry) {
    // A jump would tear the page away from under the finger.
    if (_scrollState != ScrollState::DragMoving) SwitchMenuCategory(entry.MenuCategory, true);
}

void MenuScrollView::OnStartAppearChineseVideo(Data::MinigameEntry entry) {
    const Data::IslandData* island = GetIslandDataByType(entry.MenuCategory);
    // Must leave before input is disabled: without a move no end message would follow to enable it
    // again.
    if (!island || !_videoSubCategory) return;
    KivInput::Instance()->DisableInput(*this);
    _videoSubCategory->Hide();                                      // the last series may still be sliding away
    // The films get their data while hidden and are shown before the menu lifts, so they are there
    // when it uncovers them.
    _videoSubCategory->SetCategoryData(*island, _menuTableEntries, _scrollRect);
    _videoSubCategory->Show();
    _menuRootMove->MoveUp();
}

void MenuScrollView::OnEndAppearChineseVideo(bool isShown) {
    // On the way down they stay visible until the menu has arrived and covers them.
    if (!isShown) _videoSubCategory->Hide();
    KivInput::Instance()->EnableInput(*this);
}

}
