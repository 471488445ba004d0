/*
 * Brings a sideways list to rest on an item. Initialize has to come first, since it finds the
 * scroll view, and Reset supplies the items. GotoSpecificTile and a finished drag both lead to an
 * entry in _goal, which OnUpdate hands to Go when no tween is running. A goal without a place
 * means the nearest item, which is looked up only at that moment.
 */
#include "ScrollViewSnap.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Presentation {

COMPONENT(ScrollViewSnap);

void ScrollViewSnap::Initialize(bool isHorizontal, bool isVertical) {
    _scrollRect = Get<ScrollView>();
    _scrollRect->horizontal = isHorizontal;
    _scrollRect->vertical = isVertical;
    _items.clear();
    _currentTileIndex = 0;
    _enableSnap = false;
}

void ScrollViewSnap::Reset(bool enableSnap, std::optional<int> tileIndex) {
    // Without an index it returns to the current item.
    Reset(enableSnap, enableSnap ? _scrollRect->Content()->Children() : _items, tileIndex.value_or(_currentTileIndex));
}

void ScrollViewSnap::Reset(bool enableSnap, std::vector<Ref<SceneObject>> items, std::optional<int> tileIndex) {
    _enableSnap = enableSnap;
    _moveTween.Kill();
    if (!enableSnap) return;
    _goal.reset();
    _items = std::move(items);
    if (_items.empty()) return;
    _scrollRect->SetShare({0, _scrollRect->Share().y});
    if (tileIndex) GotoSpecificTile(*tileIndex, true, 0);
}

// The place is worked out now, from the content's present position, though the move starts in
// OnUpdate. The index must be one of the items, or at() throws.
void ScrollViewSnap::GotoSpecificTile(int index, bool instantly, float duration) {
    if (_items.empty()) return;
    _goal = {GetSpecificPageInfo(index).TargetPos, duration, instantly};
    _currentTileIndex = index;
}

float ScrollViewSnap::PlaceOf(int index, float x) const {
    const SceneObject& item = *_items.at(std::size_t(index));
    return (_scrollRect->Content()->ToParent() * (item.ToParent() * Vec3(x, 0, 0))).x;
}

Vec3 ScrollViewSnap::GetTargetPosRight(int pageIndex) const {
    const float right = _items.at(std::size_t(pageIndex))->Bounds().to.x;
    return _scrollRect->Content()->position - Vec3(PlaceOf(pageIndex, right), 0, 0) - _snapOffset;
}

int ScrollViewSnap::ClampNewPageIndex(int index, bool nextPage) const {
    const int all = int(_items.size());
    // Adding all - 1 steps back without going below 0: from 0 of 5 it gives 4.
    return all ? (index + (nextPage ? 1 : all - 1)) % all : -1;
}

ContentInfo ScrollViewSnap::GetSpecificPageInfo(int index) const {
    // An item seen at 120 with the content at -300 needs the content at -420.
    return {_scrollRect->Content()->position - Vec3(PlaceOf(index), 0, 0), index};
}

int ScrollViewSnap::GetClosestIndexLeft() const {
    int closest = -1;
    for (int i = 0; i < int(_items.size()); ++i)
        if (closest < 0 || std::abs(PlaceOf(i)) < std::abs(PlaceOf(closest))) closest = i;
    return closest;
}

void ScrollViewSnap::OnBeginDrag(Touch&) {
    if (!_scrollRect || !_scrollRect->IsDragged()) return;      // the view passed it on, so its end is not heard here
    _moveTween.Kill();
    _isAllowedCheckPos = false;
}

void ScrollViewSnap::OnUpdate() {
    if (!_enableSnap || _moveTween.Running() || _items.empty()) return;
    if (!_goal) _scrollRect->inertia = true;
    else if (Go(*_goal)) {
        _goal.reset();
        _scrollRect->inertia = false;
    }
    // After a drag, waits until the list is slow enough, then asks once for the nearest item.
    if (!_isAllowedCheckPos || std::abs(_scrollRect->Velocity().x) > _snapVelocity) return;
    _isAllowedCheckPos = false;
    _goal.emplace();
}

bool ScrollViewSnap::Go(const Goal& goal) {
    SceneObject& content = *_scrollRect->Content();
    if (goal.isAtOnce) {
        // No tween runs here, so no House_MenuOnReachedPage is sent.
        content.position = round(*goal.place);
        return true;
    }
    const int closest = GetClosestIndexLeft();
    const Vec3 place = round(goal.place.value_or(GetTargetPosLeft(closest))), way = place - content.position;
    // The goal stays and is tried again at the next update.
    if (dot(way, way) > _maxSqrDistanceToSnap) return false;
    // GotoSpecificTile has already set the index for its own goal.
    if (!goal.place) _currentTileIndex = closest;
    _moveTween = To(content, content.position, place, goal.place ? goal.seconds : _snapDuration).OnDone([this] {
        using namespace Core::Messaging;
        MessageCenter::Instance().TriggerEvent(MessageID::House_MenuOnReachedPage, _currentTileIndex);
    });
    return true;
}

}
