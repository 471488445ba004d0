/*
 * Takes food through a fixed course: hovering is reported to the bridge, an open mouth accepts the
 * item, and once in place it shrinks and is swallowed. The area's collider is off from acceptance
 * until the food is swallowed or the action is interrupted.
 */
#include "MouthArea.h"
#include "FoodItem.h"
#include "engine/data/Describe.h"
#include "game/shell/analytics/AnalyticsActorBehavior.h"

namespace KivoWorld::House {

COMPONENT(MouthArea);

void MouthArea::OnCreate() {
    ActionAreaSlot::OnCreate();
    _actorBridge = Object().GetAbove<ActorBridge>();
}

bool MouthArea::CanItemTriggerHooverArea(SortedObject& item) { return bool(item.Get<FoodItem>()); }

void MouthArea::OnItemHovering(SortedObject& item) {
    ActionAreaSlot::OnItemHovering(item);
    _actorBridge->OnMouthHovered();
}

bool MouthArea::CanItemTriggerArea(DraggableBase& item, bool) { return item.Get<FoodItem>() && _actorBridge->IsMouthOpen(); }

void MouthArea::OnActionTriggered(DraggableBase& item) {
    // Keeps a second item out while this one is on its way. OnActionInterrupted and Swallow switch
    // it on again.
    AreaCollider->SetEnabled(false);
    ActionAreaSlot::OnActionTriggered(item);
}

void MouthArea::OnActionInterrupted(DraggableBase& item) {
    ActionAreaSlot::OnActionInterrupted(item);
    item.Object().SetParent(*_actorBridge->Object().Parent(), Keep::WorldPlace);       // it stays in the hand when he goes
    AreaCollider->SetEnabled(true);
}

void MouthArea::OnItemPositioned(DraggableBase& item) {
    ActionAreaSlot::OnItemPositioned(item);
    item.EnableDraggable(false);                    // too late to take it back
    // CanItemTriggerArea lets in only things with a FoodItem, so it is used unchecked.
    if (item.Get<FoodItem>()->IsDrink) _onDrink();
    if (const auto body = item.Get<RigidBody>()) body->SetEnabled(false);
    _itemScaleTween.Kill();
    // The item may be destroyed during the 0.35 seconds of shrinking, so its reference is checked
    // before use.
    _itemScaleTween = To(item.Object(), item.Object().scale, Vec3(0), SCALE_TIME).OnDone([this, food = Ref(item)] { if (food) Swallow(*food); });
    if (_eatEffect) _eatEffect->Play();
}

void MouthArea::Swallow(DraggableBase& item) {
    if (const auto food = item.Get<FoodItem>()) {
        // The remark and the log need the item's data, so both come before Destroy.
        food->OnConsumed(_actorBridge->ActorId());
        Analytics::AnalyticsActorBehavior::LogFeed(_actorBridge->ActorId(), item.Object().name);
    }
    item.Object().Destroy();
    AreaCollider->SetEnabled(true);
    Forget(item);
}

}
