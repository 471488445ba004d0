/*
 * Makes an area that takes food, lines it up with the plate's centre or leaves it where it was let
 * go, and can bring it to scale 1 while it lies there. Global drag messages drive the hint and
 * give a lifted item its former scale back. With _acceptOnlyPlacedInArea, the contact callbacks
 * keep a list of touching items, and that list alone decides what is accepted.
 */
#include "FoodPlateArea.h"
#include "engine/data/Describe.h"
#include "engine/physics/Contact.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/items/ItemTweens.h"

namespace KivoWorld::Jobs {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using House::DraggableBase, House::Interaction::ActionArea;
COMPONENT(FoodPlateArea);

static constexpr float RESET_SCALE_DURATION = 0.2f;

void FoodPlateArea::OnEnable() {
    MessageCenter::Instance().AddEventListener(MessageID::Common_Hint_DraggingItem, this, &FoodPlateArea::DragStarted);
    MessageCenter::Instance().AddEventListener(MessageID::Common_Hint_StopDraggingItem, this, &FoodPlateArea::DragEnded);
}

void FoodPlateArea::OnDisable() {
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_Hint_DraggingItem, this, &FoodPlateArea::DragStarted);
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_Hint_StopDraggingItem, this, &FoodPlateArea::DragEnded);
    // While disabled it hears no stop message, so items left in the list would keep the hint on.
    _draggingItems.clear();
}

bool FoodPlateArea::CanItemTriggerArea(DraggableBase& item, bool ignoreActiveStatus) {
    if (!IsEnabled()) return false;
    return _acceptOnlyPlacedInArea ? std::ranges::find(_contactedItems, Ref(item)) != _contactedItems.end() : ActionArea::CanItemTriggerArea(item, ignoreActiveStatus);
}

void FoodPlateArea::OnContactEnter(const Contact& contact) {
    const auto item = contact.other.Get<DraggableBase>();
    // Whether the item fits is checked here, at the touch; CanItemTriggerArea later only looks it
    // up.
    if (item && _acceptOnlyPlacedInArea && ActionArea::CanItemTriggerArea(*item, false)) _contactedItems.push_back(item);
}

void FoodPlateArea::OnContactExit(const Contact& contact) { std::erase(_contactedItems, contact.other.Get<DraggableBase>()); }

Vec2 FoodPlateArea::GetClampPositionInArea(Collider& area, Vec2 targetPosition) {
    // With the centre at y 1, an item let go at (2, 5) lands at (2, 1), if the base leaves x
    // alone.
    return _acceptOnlyPlacedInArea ? targetPosition : Vec2(ActionArea::GetClampPositionInArea(area, targetPosition).x, CenterOfPlate().y);
}

void FoodPlateArea::StartPositionItemSequence(DraggableBase& item, Vec2 targetPosition) {
    ActionArea::StartPositionItemSequence(item, targetPosition);
    if (!_scaleItemToOne) return;
    SceneObject& object = item.Object();
    // The target is brought into the parent's space, as object.position is local.
    const float time = House::ItemTweens::GetMoveTime(object.position, object.Parent()->FromWorld() * targetPosition);
    // Keeps the scale from before the tween, for DragStarted to restore.
    _initialScales.push_back({item, object.scale, To<Vec3>(object, object.scale, Vec3(1), time)});
}

void FoodPlateArea::OnItemPlaced(DraggableBase& item) {
    ActionArea::OnItemPlaced(item);
    ItemPlacedEvent(Ref(item));
}

void FoodPlateArea::DragStarted(Ref<DraggableBase> item) {
    // Asks the base, because the override may demand a contact that an item just picked up doesn't
    // have yet.
    if (ActionArea::CanItemTriggerArea(*item, false)) _draggingItems.push_back(item);
    if (_animationHint && !_draggingItems.empty()) _animationHint->Activate(true);
    const auto resized = std::ranges::find(_initialScales, item, &Resized::item);
    if (resized == _initialScales.end()) return;
    // Stopped first, or two tweens would pull at the same scale.
    resized->tween.Kill();
    To<Vec3>(item->Object(), item->Object().scale, resized->scale, RESET_SCALE_DURATION);
    _initialScales.erase(resized);
}

void FoodPlateArea::DragEnded(Ref<DraggableBase> item) {
    std::erase(_draggingItems, item);
    // With two items carried, the hint stays until the second is let go.
    if (_animationHint && _draggingItems.empty()) _animationHint->Activate(false);
}

}
