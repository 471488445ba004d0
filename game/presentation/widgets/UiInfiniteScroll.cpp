/*
 * Moves items that have left one side of a scroll view by one round to the other side, each time
 * the view reports a move. Initialize connects it and switches the layouts off; Reset then
 * measures the round, and until it has done so Wrap does nothing. Wrap relies on the order of the
 * children matching their order on the screen, which Carry keeps up.
 */
#include "UiInfiniteScroll.h"
#include "engine/canvas/Layout.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Presentation {

COMPONENT(UiInfiniteScroll);

void UiInfiniteScroll::Initialize(int maxItemInOneRow) {
    // Only the first call counts; a later one with another number changes nothing.
    if (std::exchange(_isInitialized, true)) return;
    _asked = maxItemInOneRow;
    _scrollRect = Get<ScrollView>();
    _isHorizontal = _scrollRect->horizontal;
    _scrollRect->elastic = false;
    _scrollRect->moved.Add(this, &UiInfiniteScroll::Wrap);
    if (_scrollRect->horizontal && _scrollRect->vertical)
        Log::Error("UI_InfiniteScroll doesn't support scrolling in both directions, plase choose one direction (horizontal or vertical)",
                   Object().Path());
    Stage::Measure(Object());                               // the last time that a layout places them
    // A layout left on could put carried items back in their old places.
    for (const auto& layout : _scrollRect->Content()->GetAll<Layout>()) layout->SetEnabled(false);
    _isEnableScroll = true;
}

void UiInfiniteScroll::Reset(bool isEnableScroll) {
    _isEnableScroll = isEnableScroll;
    if (!isEnableScroll) return;
    _items = _scrollRect->Content()->Children();
    const int all = int(_items.size()), line = _asked <= 0 || _asked > all ? all : _asked;
    _round = {0, 0};
    for (int i = 0; i < line; ++i) _round += _items[std::size_t(i)]->Extent();
    // Three items of 100 by 50 add up to (300, 150): a horizontal round is (300, 0), a vertical
    // one (0, -150), since the list runs downwards.
    _round *= _isHorizontal ? Vec2(1, 0) : Vec2(0, -1);
}

/// A vertical list begins at the top.
float UiInfiniteScroll::Before(const SceneObject& item) const {
    // Both steps lead from the item through the content into the view's space, so the content has
    // to be a direct child of the view.
    const Box view = Object().Bounds(), box = _scrollRect->Content()->ToParent() * (item.ToParent() * item.Bounds());
    return _isHorizontal ? box.from.x - view.from.x : view.to.y - box.to.y;
}

float UiInfiniteScroll::Behind(const SceneObject& item) const {
    const Box view = Object().Bounds(), box = _scrollRect->Content()->ToParent() * (item.ToParent() * item.Bounds());
    return _isHorizontal ? view.to.x - box.to.x : box.from.y - view.from.y;
}

void UiInfiniteScroll::Carry(SceneObject& item, bool isToFront) {
    item.position += Vec3(isToFront ? -_round : _round, 0);
    // Wrap takes the first and last child for the outermost items, so the index has to follow the
    // position.
    item.SetIndex(isToFront ? 0 : -1);
    OnUpdateItemPosition(item, item.position);
}

void UiInfiniteScroll::Wrap() {
    const SceneObject& content = *_scrollRect->Content();
    const auto length = [this](const SceneObject& item) { return _isHorizontal ? item.Extent().x : item.Extent().y; };
    if (!_isEnableScroll || _round == Vec2(0)) return;
    // A quick finger may push by more than a round in one frame.
    for (bool isGap = true, isToFront = true; isGap;) {
        const auto all = content.Children();
        if (all.empty()) return;
        std::vector<Ref<SceneObject>> gone;
        // The front gap is looked at first. With A B C D and the last two out of sight, D is
        // carried and then C, which gives C D A B.
        if (isToFront && Before(*all.front()) > -_treshold) {
            for (const auto& item : all)
                if (Behind(*item) < -length(*item)) gone.insert(gone.begin(), item);        // the last one first: their order stays
        } else if (Behind(*all.back()) > -_treshold) {
            // From here on only the end is filled. Otherwise too few items could be thrown from
            // side to side without end.
            isToFront = false;
            for (const auto& item : all)
                if (Before(*item) < -length(*item)) gone.push_back(item);
        }
        for (const auto& item : gone) Carry(*item, isToFront);
        // If a gap shows but no item is wholly out of sight, nothing can fill it and the loop
        // ends.
        isGap = !gone.empty();
    }
}

}
