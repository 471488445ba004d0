/*
 * Decides whether a dropped piece belongs here and brings it into place. An accepted piece becomes
 * a child of the slot, waits a frame and flies to the attach point, where OnItemPositioned tells
 * the piece, the actions and the slot event. Until then the waiting routine and the flight can
 * both be cancelled, by pulling the piece out or by switching the slot off.
 */
#include "BcSlot.h"
#include "BcDraggable.h"
#include "BcSlotEvent.h"
#include "TweenerHelper.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Playables {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
using InvokeExtensions::InvokeArray;

COMPONENT(BcSlot);

void BcSlot::OnEnable() {
    _collider = Get<Collider>();
    SlotEvent = Get<BcSlotEvent>();
}

void BcSlot::OnDisable() {
    if (SyncDisable) SyncDisable->SetActive(false);
    _bringing.Stop();
    MovingSequence.Kill();
    GiveUpMovingIn();
}

void BcSlot::SetColliderState(bool isOn) {
    if (_collider) _collider->SetEnabled(isOn);
}

void BcSlot::OnItemHovering(BcDraggable& item) {
    ActionArea::OnItemHovering(item);
    InvokeArray(_actionItemHovering);
}

// More than a question: either answer sends a message and tells the slot event, and a refusal also
// runs the actions for a wrong piece and calls its OnFailToAttach. Asking twice does all this
// twice.
bool BcSlot::CanItemTriggerArea(BcDraggable& item, bool) {
    if (&item.Object() == &Object()) return false;
    const Ref<BcSlot> self = this;
    if (_fitsIn ? _fitsIn(item) : item.Object().name == Object().name) {
        MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_DraggableTriggerSlotCorrect, self, MessageReceiverID::MINIGAME_TANGRAM);
        if (_disableColliderOnAttached) SetColliderState(false);
        if (SlotEvent) SlotEvent->OnItemPositionedStarted();
        return true;
    }
    if (_redirectItemOnWrongSLot) Start(Redirect(item));
    InvokeArray(_actionSlotReceivedObjectWrong);
    item.OnFailToAttach();
    if (SlotEvent) SlotEvent->OnItemFailPositioned();
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_DraggableTriggerSlotWrong, self, MessageReceiverID::MINIGAME_TANGRAM);
    return false;
}

Routine BcSlot::Redirect(Ref<BcDraggable> item) {
    // TryToAttach sends the piece home only after the refusal, so the way home can be stopped no
    // earlier than a frame later.
    AWAIT(NextFrame());
    if (!item) co_return;
    if (item->CachePosition) item->CachePosition->MoveTween.Kill();         // it has set out for home
    // The tween works in the parent's space, so the world position is converted first.
    const Vec2 place = item->Object().Parent()->FromWorld() * Vec2(_redirectItemOnWrongSLot->WorldPosition());
    MovingSequence = TweenerHelper::MoveItemDraggable(*item, place, false, {});
}

void BcSlot::PositionItem(BcDraggable& item, bool, std::optional<Vec2>) {
    item.HangOn(Object());
    StartPositionItemSequence(item, AttachPoint().WorldPosition());
    if (!Goal) Goal = Get<BcUpdateGoal>();
    if (Goal) Goal->OnSlotReceiveObject(item.Object());
    OnItemPositioningStarted(item);
}

void BcSlot::StartPositionItemSequence(BcDraggable& item, Vec2) {
    if (UseSnapping) Bring(Snap(item));
}

Routine BcSlot::Snap(Ref<BcDraggable> item) { return SnapTo(item, AttachPoint()); }

Routine BcSlot::SnapTo(Ref<BcDraggable> item, Ref<SceneObject> place) {
    // This frame lets the drop finish before the flight begins. The piece may vanish meanwhile,
    // hence the check below.
    AWAIT(NextFrame());
    MovingSequence.Kill();
    if (item) MovingSequence = TweenerHelper::SnapObjectToSlot(*item, *place, IsItemTransitionSmooth, [this](BcDraggable& arrived) { OnItemPositioned(arrived); });
}

void BcSlot::OnActionInterrupted(BcDraggable& item) {
    if (IsMovingIn(item)) {                         // pulled out before it was there
        // The piece may still be waiting for its frame or already be flying, so both are stopped.
        // The collider was switched off on acceptance and must come back for the next try.
        _bringing.Stop();
        MovingSequence.Kill();
        if (_disableColliderOnAttached) SetColliderState(true);
    }
    ActionArea::OnActionInterrupted(item);
}

void BcSlot::OnItemPositioned(BcDraggable& item) {
    ActionArea::OnItemPositioned(item);
    if (_triggerItemReachedDestinationSlot) item.OnItemReachedDestinationSlot();
    if (_disableColliderOnAttached) SetColliderState(false);
    InvokeArray(_actionSlotReceivedObjectCorrect);
    if (SlotEvent) SlotEvent->OnItemPositioned();
}

}
