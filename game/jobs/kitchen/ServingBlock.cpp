/*
 * Takes items through rounds of sliding in, being worked on and leaving on a plate. NextRound gets
 * items from the subclass, sends them to their places and spawns a plate; once an item is placed
 * there, the plate glides off and Collect hands the item to the collector. Collect then spawns the
 * next plate or starts the next round, and an empty round ends the block with the collector's
 * number. The index in _items stands for the place, and ShowWay uses the list with _timesWorked to
 * choose the hint.
 */
#include "ServingBlock.h"
#include "GroupDraggableItem.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/jobs/runner/ItemCollector.h"

namespace KivoWorld::Jobs {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
using House::DraggableBase, House::Interaction::ActionArea, Playables::HintSystem;
using Item = House::DraggableItemOnProvidedPlane;
BASE(ServingBlock);

void SpawnHelper::TryRemove(Ref<SceneObject>& object) {
    if (object) object->Destroy();
    object = nullptr;
}

Ref<SceneObject> SpawnHelper::SpawnPlate(const SceneObject& prefab, SceneObject& pivot) {
    const auto plate = prefab.Instantiate(&pivot);
    // The prefab's own scale is kept before it is set to zero, as it is the goal of the growth.
    const Vec3 size = plate->scale;
    plate->scale = Vec3(0);
    To<Vec3>(*plate, plate->scale, size, PLATE_SCALE_UP_TIME).Ease(Ease::OutBack);
    return plate;
}

void ServingBlock::OnCreate() {
    JobBlockInteger::OnCreate();
    MessageCenter::Instance().AddEventListener(MessageID::Jobs_Pizzeria_Automatic_Complete, this, &ServingBlock::MoveToPlate, MessageReceiverID::JOB);
}

void ServingBlock::OnDestroy() {
    JobBlockInteger::OnDestroy();
    // Its last step calls ItemsHaveCome on this block.
    _coming.Kill();
}

void ServingBlock::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    _newCollectorID = ItemCollector::Instance()->NewCollector();
    JobBlockInteger::LaunchBlock(input, onJobBlockEnds);
}

void ServingBlock::OnBlockEnded(int, int) { SpawnHelper::TryRemove(_plate); }

// In

void ServingBlock::NextRound() {
    _itemArea->UpdateItemCount(_itemCount);
    _items = NextItems();
    if (_items.empty()) {
        // A plate left from an earlier round means that the items are used up; without one, not
        // even the first round had any.
        if (!_plate) Log::Warning("there is nothing to work on", Object().Path());
        return EndBlock(_newCollectorID);
    }
    _timesWorked = 0;
    _isServedByItself = false;
    _coming.Kill();
    _coming = Sequence(Object());
    const auto places = _itemArea->Positions();
    // NextItems must not return more items than the area has places.
    for (std::size_t i = 0; i < _items.size(); ++i) BringIn(*_items[i], places[i]);
    _coming.Call(this, &ServingBlock::ItemsHaveCome);
    SpawnItemPlate();
}

void ServingBlock::BringIn(SceneObject& object, const Vec3& place) {
    object.SetActive(true);
    object.SetWorldPosition(_itemStartMovingPivot->WorldPosition());
    object.SetWorldScale(Vec3(_itemLossyScaleOnTable));
    const auto item = object.Get<Item>();
    // Dragging stays off until ItemsHaveCome, or a finger could pull against the slide.
    item->EnableDraggable(false);
    item->OnAttachingFailedEvent.Add(this, &ServingBlock::OnNotAttachingToPlate);
    item->OnAttachingSuccessfulEvent.Add(this, &ServingBlock::OnItemTriggerArea);
    item->OnItemDragStartEvent.Add(this, &ServingBlock::DragStarted);
    for (const auto& area : object.GetAllBelow<FoodPlateArea>()) {
        area->SetEnabled(true);
        area->ItemPlacedEvent.Add(this, &ServingBlock::Placed);
    }
    _coming.Interval(_dealyPlateMoveDuration);
    _coming.Append(GlideTo(object, place, _movingTimeOfItem).Ease(Ease::OutQuad));
}

void ServingBlock::ItemsHaveCome() {
    for (const auto& object : _items) {
        object->Get<Item>()->EnableDraggable(_canDraggable);
        if (const auto group = object->Get<GroupDraggableItem>()) group->TweenCompleteCallback();
    }
    ShowWay();
}

void ServingBlock::ReturnTo(SceneObject& item, const Vec3& place) { GlideTo(item, place, _itemRepositionDuration).Ease(Ease::InOutQuad); }

void ServingBlock::OnNotAttachingToPlate(DraggableBase& item) {
    const auto at = std::ranges::find(_items, Ref(item.Object())) - _items.begin();
    // Asked for anew, so the item returns to where the area is now and not to where it was when
    // the round began.
    const auto places = _itemArea->Positions();
    if (std::size_t(at) < places.size()) ReturnTo(item.Object(), places[std::size_t(at)]);
}

// Out

void ServingBlock::SpawnItemPlate() {
    SpawnHelper::TryRemove(_plate);
    _plate = SpawnHelper::SpawnPlate(*_itemPlatePrefab, *_platePivot);
    _plate->GetBelow<FoodPlateArea>()->ItemPlacedEvent.Add(this, &ServingBlock::OnItemPlacedInPlate);
    ShowWay();
}

void ServingBlock::ShowWay() {
    const auto hints = HintSystem::Instance();
    const auto item = std::ranges::find_if(_items, [](const auto& one) { return bool(one); });
    if (!hints || item == _items.end()) return;
    hints->ClearHints();
    const auto tops = (*item)->GetAllBelow<FoodPlateArea>();
    // Hints go round the areas on the item: with three of them and _timesWorked at 4, 4 % 3 = 1
    // picks the second. An item without areas is itself the place.
    const auto place = [&] { return tops.empty() ? *item : Ref(tops[std::size_t(_timesWorked) % tops.size()]->Object()); };
    while (_timesWorked < TimesToWork() && IsWorkedOn(*place())) ++_timesWorked;
    // Once enough work is done, or when there is no tool, the hint leads the item to the plate.
    const auto tool = _timesWorked < TimesToWork() ? Tool() : nullptr;
    if (tool) hints->AddHintDrag(place(), tool, 0);
    else hints->AddHintDrag(_plate, (*item)->Get<Collider>(), 0);
}

void ServingBlock::WorkedOn() {
    if (_timesWorked >= TimesToWork()) return;
    ++_timesWorked;
    ShowWay();
}

void ServingBlock::MoveToPlate(Ref<House::DraggableItem> item) {
    // Passes over items that are not in this round. With _canDraggable set, the second test also
    // leaves out those that still slide in or are already attached to the plate.
    if (std::ranges::find(_items, Ref(item->Object())) == _items.end() || item->IsDraggable() != _canDraggable || item->IsBeingDragged()) return;
    item->EnableDraggable(false);
    MoveTo(item->Object(), _platePivot->WorldPosition(), _movingTimeOfItem).Ease(Ease::InOutQuad).OnDone([item] {
        item->EnableDraggable(true);                        // the window may have been turned, and the plate be elsewhere
        item->TryToAttach();
    });
}

void ServingBlock::MoveAllToPlate() {
    _isServedByItself = true;
    // One item per call, the first that is neither served nor in a hand. Collect calls again after
    // each, as long as _isServedByItself is set.
    const auto next = std::ranges::find_if(_items, [](const auto& item) { return item && !item->template Get<Item>()->IsBeingDragged(); });
    if (next != _items.end()) MoveToPlate((*next)->Get<House::DraggableItem>());
}

void ServingBlock::OnItemTriggerArea(DraggableBase& item, ActionArea& plate) {
    plate.SetEnabled(false);                                // it carries one
    item.EnableDraggable(false);
    // The areas on the item close too, so nothing more is laid on it while it leaves.
    for (const auto& area : item.Object().GetAllBelow<FoodPlateArea>()) area->SetEnabled(false);
}

void ServingBlock::OnItemPlacedInPlate(Ref<DraggableBase> item) {
    // Kept for Collect, which gets no argument when the plate has arrived.
    _served = item->Object();
    MoveTo(*_plate, _plateMovingEndPivot->WorldPosition(), _plateMovingDuration).Ease(Ease::InQuad).OnDone(this, &ServingBlock::Collect);
}

void ServingBlock::Collect() {
    const auto item = _served->Get<Item>();
    // The item goes on to the collector, so its events must no longer call this block.
    item->OnAttachingFailedEvent.Remove(this, &ServingBlock::OnNotAttachingToPlate);
    item->OnAttachingSuccessfulEvent.Remove(this, &ServingBlock::OnItemTriggerArea);
    item->OnItemDragStartEvent.Remove(this, &ServingBlock::DragStarted);
    for (const auto& area : _served->GetAllBelow<FoodPlateArea>()) area->ItemPlacedEvent.Remove(this, &ServingBlock::Placed);
    ItemCollector::Instance()->Enqueue(_newCollectorID, *_served);
    // The entry becomes null and is not erased: the other items keep their index, and with it
    // their place.
    std::ranges::replace(_items, _served, Ref<SceneObject>());
    if (std::ranges::none_of(_items, [](const auto& left) { return bool(left); })) return NextRound();
    SpawnItemPlate();
    if (_isServedByItself) MoveAllToPlate();
}

}
