/*
 * Sizes the stones, and moves them between the child's pan and the space outside. When a drag
 * ends, TryToAttach looks for areas under the stone; the stone then joins the nearest, is sorted
 * anew on its own pan, or leaves it. WeightsArea keeps the attached stones in one list, front row
 * first, and lays them out again at each change. Attach and Detach update parent, lists and layout
 * before they tell the BalanceControl.
 */
#include "Weights.h"
#include "BalanceControl.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/SortedRaycaster.h"
#include "game/core/helpers/SortingExtensions.h"
#include "game/playables/blocks/TweenerHelper.h"

namespace KivoWorld::Playables::CategoryGames::Balance {

using ComponentUtils::ActionArea;
using Core::Helpers::SortedRaycaster;

COMPONENT(WeightControl);
COMPONENT(WeightDraggable);
COMPONENT(WeightDraggableEvent);
COMPONENT(WeightsArea);

static constexpr float FOR_FINGERS = 0.5f;                 // more than is seen, of the stone's own units
static constexpr float ROW_DEPTH = 0.2f, FRONT = -1, LAYS = 0.5f, HINT_DELAY = 1;
static constexpr float PILED = 0.9f;                       // so much higher stands each row behind another, or nobody could see and reach it

// A stone

void WeightControl::OnCreate() {
    // Scale() adds to this stored value and not to the current scale, so calling SetWeight again
    // doesn't make the stone grow further.
    _origScale = Object().scale;
    if (_collider) _collider->SetSize(SVGBoundsSize() + FOR_FINGERS);
}

// Each step above 1 adds a twentieth to the scale: number 11 adds 0.5. Size() counts this in even
// when scale is false and the object itself is left as it was.
void WeightControl::SetWeight(int number, bool scale) {
    _number = number;
    if (_collider) _collider->SetSize(SVGBoundsSize() + FOR_FINGERS);
    _textMesh->Set(std::to_string(number));
    if (scale) Object().scale = Scale();
}

void WeightDraggable::HandleOnDragEndSpecificActions() {
    TryToAttach();
    // Earlier scale animations are stopped first, so that two of them don't work on the same scale
    // at once.
    _scaleSequence.Kill();
    TryKillScaleSequence();
    _scaleSequence = TweenerHelper::ScaleDownItemDraggable(*this, {});
    if (Scale) Scale->ResetHint(HINT_DELAY);
}

void WeightDraggable::TryToAttach() {
    // Null while the stone isn't a child of a pan.
    const auto own = Object().Parent()->Get<WeightsArea>();
    // Reads and clears the flag in one go, so it counts for this drop only. The stone goes back to
    // its pan wherever it was let go.
    if (std::exchange(returnToWeightArea, false)) {
        if (own) own->OnItemDraggedInArea(*this);
        return;
    }
    const Vec2 here(Object().WorldPosition());
    auto areas = SortedRaycaster::RaycastForwardUnsorted<ActionArea>(here, RaycastMask).targets;
    // An area on the stone itself would be the nearest at distance 0 and hide the real one.
    std::erase_if(areas, [&](const auto& area) { return &area->Object() == &Object(); });
    const auto nearest = std::ranges::min_element(areas, {}, [&](const auto& area) { return distance(here, Vec2(area->Object().WorldPosition())); });
    if (nearest != areas.end() && (*nearest)->TriggerAction(*this, true, {})) return OnStartAttached();
    if (own) {
        // Some area lies below but the nearest didn't take the stone, so it stays on its pan and
        // is sorted in by where it was dropped. Only with no area below does it leave the pan.
        if (!areas.empty()) return own->OnItemDraggedInArea(*this);
        own->Detach(*this);
    }
    // Reached by stones that no area took, including one just detached.
    if (!CachePosition) return;
    TryKillScaleSequence();
    TryResetToOrigin();
}

void WeightDraggable::OnDestroy() {
    BcDraggable::OnDestroy();
    _scaleSequence.Kill();
}

void WeightDraggableEvent::OnEnable() {
    _sortingGroup = Get<SortingGroup>();
    // Must follow the line above, because SetOrder uses the sorting group. The stone starts with
    // order 10, behind the front row of the pan at 15; a held one has 20.
    OnReturnedToOrigin();
}

void WeightDraggableEvent::SetOrder(int order) {
    using namespace Core::Helpers::Extensions;
    SortingExtensions::SetSortingGroupOrder(*_sortingGroup, SortingExtensions::LayerName::Default, order);
}

// The pan

bool WeightsArea::IsAttached(const BcDraggable& item) const { return std::ranges::find(_weightsAttached, &item, &Ref<BcDraggable>::Get) != _weightsAttached.end(); }
bool WeightsArea::CanItemTriggerArea(BcDraggable& item, bool) { return !_balance->IsBalanced() && !IsAttached(item); }

// The tween flag and the wished position are ignored, as LayoutWeights alone decides where stones
// stand.
void WeightsArea::PositionItem(BcDraggable& item, bool, std::optional<Vec2>) {
    Attach(item);
    OnItemPositioned(item);
}

int WeightsArea::CaculateAttachIndex(const BcDraggable& item, const Stones& stones) const {
    const float x = item.Object().WorldPosition().x;
    // Counts the stones of the front row that lie left of the item. With stones at -1, 0 and 1, an
    // item at 0.5 gets index 2. The result is never above 3, and 0 on an empty pan.
    int index = 0;
    while (index < std::min(MAX_NUM_OF_WEIGHTS_IN_ROW, int(stones.size())) && stones[std::size_t(index)]->Object().WorldPosition().x < x) ++index;
    return index;
}

void WeightsArea::Attach(BcDraggable& item) {
    if (IsAttached(item)) return;
    item.Object().SetParent(Object(), Keep::WorldPlace);        // and is soon as large as others there
    // A stone put into a full front row pushes the last one back: X at index 1 of A, B, C gives A,
    // X, B and then C behind. At index 3 it starts the second row itself.
    _weightsAttached.insert(_weightsAttached.begin() + CaculateAttachIndex(item, _weightsAttached), item);
    std::erase(_weightsOutside, Ref(item));
    LayoutWeights();
    _balance->AddWeight(*item.Get<WeightControl>());
}

void WeightsArea::Detach(BcDraggable& item) {
    if (IsAttached(item)) {
        // Keeping the world place prevents a jump when the parent changes.
        item.Object().SetParent(*_balance->OutsideWeightsRoot(), Keep::WorldPlace);
        std::erase(_weightsAttached, Ref(item));
        _weightsOutside.push_back(item);
        LayoutWeights();
    }
    _balance->RemoveWeight(*item.Get<WeightControl>());
}

void WeightsArea::OnItemDraggedInArea(BcDraggable& item) {
    const auto at = std::ranges::find(_weightsAttached, Ref(item));
    // Only stones of the front row can change places. One from a row behind skips this and just
    // glides back.
    if (at - _weightsAttached.begin() < MAX_NUM_OF_WEIGHTS_IN_ROW && at != _weightsAttached.end()) {
        const auto row = _weightsAttached.begin() + std::min(MAX_NUM_OF_WEIGHTS_IN_ROW, int(_weightsAttached.size()));
        Stones front(_weightsAttached.begin(), row), all(row, _weightsAttached.end());
        // Taken out first, so that it isn't compared with itself. If A of A, B, C, D is dropped to
        // the right of C, B and C remain, A gets index 2, and the list becomes B, C, A, D.
        std::erase(front, Ref(item));
        front.insert(front.begin() + CaculateAttachIndex(item, front), item);
        all.insert(all.begin(), front.begin(), front.end());
        _weightsAttached = std::move(all);
    }
    LayoutWeights();
}

void WeightsArea::LayoutWeights() {
    // Old movements would pull against the new ones. The exchange also empties the list for
    // LayoutRow to fill.
    for (const Tween& tween : std::exchange(_weightTweens, {})) tween.Kill();
    for (int row = 0; row * MAX_NUM_OF_WEIGHTS_IN_ROW < int(_weightsAttached.size()); ++row) {
        const auto from = _weightsAttached.begin() + row * MAX_NUM_OF_WEIGHTS_IN_ROW;
        const auto count = std::min<std::ptrdiff_t>(MAX_NUM_OF_WEIGHTS_IN_ROW, _weightsAttached.end() - from);
        // Five stones make a row of 3 at depth -1 with order 15, and one of 2 at -0.8 with order
        // 14.
        LayoutRow(Stones(from, from + count), float(row) * ROW_DEPTH + FRONT, SORTING_ORDER_FROM - row);
    }
}

void WeightsArea::LayoutRow(const Stones& row, float z, int order) {
    std::vector<Ref<WeightControl>> lying;
    // A held stone keeps its place in the list but gets no movement, and the others close up
    // around the middle.
    for (const auto& stone : row)
        if (!stone->IsBeingDragged()) lying.push_back(stone->Get<WeightControl>());
    const auto box = Get<BoxCollider>();
    // The row's index is won back from its order: 14 is row 1, which stands 0.9 above the lower
    // edge of the box.
    const float base = box->Offset().y - box->Size().y / 2 + float(SORTING_ORDER_FROM - order) * PILED;
    Arrange(lying, _spaceBetweenWeights, base, [&](WeightControl& weight, Vec2 place) {
        // The order changes at once, while the stone takes half a second to arrive.
        weight.Get<SortingGroup>()->order = order;
        _weightTweens.push_back(To(weight.Object(), weight.Object().position, Vec3(place, z), LAYS));
    });
}

float WeightsArea::Arrange(const std::vector<Ref<WeightControl>>& weights, float space, float base, const std::function<void(WeightControl&, Vec2)>& put) {
    float width = space * float(int(weights.size()) - 1);
    for (const auto& weight : weights) width += weight->Size().x;
    // Widths 2 and 1 with a space of 0.5 make 3.5, so the row begins at -1.75 and the centres are
    // at -0.75 and 1.25.
    float left = -width / 2;
    for (const auto& weight : weights) {
        const Vec2 size = weight->Size();
        put(*weight, {left + size.x / 2, base + size.y / 2});
        left += size.x + space;
    }
    return width;
}

void WeightsArea::SetColliders(bool areOn) const {
    for (const auto* stones : {&_weightsAttached, &_weightsOutside})
        for (const auto& stone : *stones) stone->SetColliderState(areOn);
}

void WeightsArea::CheckHasDraggedItemsInside() const {
    // Marks held stones that still belong to the pan, so that TryToAttach puts them back there.
    // The cast needs each attached item to be a WeightDraggable.
    for (const auto& stone : _weightsAttached)
        if (stone->IsBeingDragged()) static_cast<WeightDraggable&>(*stone).returnToWeightArea = true;
}

void WeightsArea::OnDestroy() {
    ActionArea::OnDestroy();
    // The movements act on the stones, which are objects of their own, so they are stopped here
    // explicitly.
    for (const Tween& tween : _weightTweens) tween.Kill();
}

}
