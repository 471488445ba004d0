/*
 * Brings medicine and other things to the patient's mouth or forehead. An item announces the start
 * and end of its drag by message, and the awake mouth areas with the same attach part open and
 * close in answer. When an item is dropped on a matching area, it is taken out of the child's
 * hand, moved to the area's middle and, once there, answered with an animation chosen by its type.
 */
#include "Medicine.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/items/ItemTweens.h"

namespace KivoWorld::Jobs {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using House::DraggableBase, House::Interaction::ActionArea, House::Interaction::ForceReposition;
COMPONENT(MedicineDragItem);
COMPONENT(PatientMouthArea);

static constexpr char THERMOMETER_IN_MOUTH_ANIMATION[] = "Sad_ThermometerlnMouth", MOUTH_OPEN_ANIMATION[] = "Sad_MouthOpen", MOUTH_CLOSE_ANIMATION[] = "Sad_MouthClose",
    EAT_BANANA[] = "Eat", YUCK_ANIMATION[] = "Yuck", SPIT_OUT_PENCIL_ANIMATION[] = "Sad_SpitOutPencil_Start";
static constexpr float BLEND = 0.12f;

void MedicineDragItem::OnStart() {
    ReturningItem::OnStart();
    if (_hintPlace) AddHint(*_hintPlace);
}

void MedicineDragItem::OnDragStart(KivCommon::KivDrag& drag) {
    ReturningItem::OnDragStart(drag);
    MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Doctor_Drag_Medicine_Start, Ref(*this));
}

void MedicineDragItem::OnDragEnd(KivCommon::KivDrag& drag) {
    // Sent before the base handles the drop, so the mouth's closing starts first and an animation
    // for the item that arrives can replace it.
    MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Doctor_Drag_Medicine_End, Ref(*this));
    ReturningItem::OnDragEnd(drag);
}

void MedicineDragItem::CompleteAttach() {
    EnableDraggable(false);
    _onCompleteAttach();
}

// The patient

void PatientMouthArea::OnStart() {
    ActionArea::OnStart();
    MessageCenter::Instance().AddEventListener(MessageID::Jobs_Doctor_Drag_Medicine_Start, this, &PatientMouthArea::OnMedicineDragStart);
    MessageCenter::Instance().AddEventListener(MessageID::Jobs_Doctor_Drag_Medicine_End, this, &PatientMouthArea::OnMedicineDragEnd);
}

void PatientMouthArea::PlayAnimation(const std::string& name) {
    // Yuck itself still plays, as the flag is set only after this check; every later call is
    // dropped.
    if (_isEndAnimation) return;
    _isEndAnimation = name == YUCK_ANIMATION;
    _animator->CrossFade(name, BLEND);
}

void PatientMouthArea::OnMedicineDragStart(Ref<MedicineDragItem> medicine) {
    // The message reaches every listening area, so each one sorts out the items meant for another
    // part. A forehead has nothing to open.
    if (!IsAwake() || _attachPart == AttachPart::ForeHead || medicine->AttachPart() != _attachPart) return;
    if (_dragItemCount <= 0) PlayAnimation(MOUTH_OPEN_ANIMATION);
    // Counts the items under way, so a second finger does not open the mouth again. A PillStop is
    // not counted, and each drag of a pill plays the opening.
    if (_attachPart != AttachPart::PillStop) ++_dragItemCount;
}

void PatientMouthArea::OnMedicineDragEnd(Ref<MedicineDragItem> medicine) {
    if (!IsAwake() || _attachPart == AttachPart::ForeHead || _attachPart == AttachPart::PillStop || medicine->AttachPart() != _attachPart) return;
    // With two items in hand, letting go of one leaves 1 and the mouth open; the second brings it
    // to 0 and closes it.
    if (--_dragItemCount <= 0) PlayAnimation(MOUTH_CLOSE_ANIMATION);
}

bool PatientMouthArea::CanItemTriggerArea(DraggableBase& item, bool ignoreActiveStatus) {
    const auto medicine = item.Get<MedicineDragItem>();
    return medicine && medicine->AttachPart() == _attachPart && ActionArea::CanItemTriggerArea(item, ignoreActiveStatus);
}

// The wanted position is ignored, so items settle in the middle of the area.
bool PatientMouthArea::TriggerAction(DraggableBase& item, bool useTween, std::optional<Vec2>, ForceReposition forceReposition) {
    return ActionArea::TriggerAction(item, useTween, Vec2(Object().WorldPosition()), forceReposition);
}

void PatientMouthArea::OnActionTriggered(DraggableBase& item) {
    // Dragging stops as soon as the item is accepted, so it cannot be pulled away during the move.
    item.EnableDraggable(false);
    ActionArea::OnActionTriggered(item);
    if (!item.Get<MedicineDragItem>()->WillDisappear()) return;
    // Shrinking takes twice as long as the move, so the item does not vanish before it arrives: a
    // move of 0.3 seconds goes with 0.6 of shrinking.
    const float time = 2 * House::ItemTweens::GetMoveTime(item.Object().WorldPosition(), Object().WorldPosition());
    To<Vec3>(item, item.Object().scale, Vec3(0), time);
}

void PatientMouthArea::OnItemPositioned(DraggableBase& item) {
    ActionArea::OnItemPositioned(item);
    const auto medicine = item.Get<MedicineDragItem>();
    medicine->CompleteAttach();
    switch (medicine->MedicineType()) {
    case MedicineDragType::Temperature: return PlayAnimation(THERMOMETER_IN_MOUTH_ANIMATION);
    case MedicineDragType::Banana: return PlayAnimation(EAT_BANANA);
    case MedicineDragType::Pencil:
        // A pencil does not stay: it goes back after the time in the mouth. This follows
        // CompleteAttach, which has switched its dragging off.
        medicine->ReturnToOriginalPosition(_stayMouthTime);
        return PlayAnimation(SPIT_OUT_PENCIL_ANIMATION);
    default: return;
    }
}

}
