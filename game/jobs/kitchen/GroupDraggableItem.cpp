/*
 * Lets a set of parts be dragged as one whole, and later one by one. OnCreate gathers the parts'
 * colliders, and SetGroupState uses that list to give touch and drag either to the whole or to the
 * parts. SetAllParts and GetAllParts place the parts and hand out their drag actions; neither
 * changes the state, so the caller has to set Break itself.
 */
#include "GroupDraggableItem.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Jobs {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
COMPONENT(GroupDraggableItem);

void GroupDraggableItem::OnCreate() {
    DraggableItemOnProvidedPlane::OnCreate();
    MessageCenter::Instance().AddEventListener(MessageID::Jobs_Kitchen_Stop_Spray, this, &GroupDraggableItem::StopSpray);
    if (_plate) _plate->SetActive(false);
    for (const auto& part : _parts) {
        const auto all = part->GetAllBelow<Collider>(true);
        _colliders.insert(_colliders.end(), all.begin(), all.end());
    }
    SetGroupState(GroupDraggableState::Group);
}

void GroupDraggableItem::SetGroupState(GroupDraggableState state) {
    const bool isBroken = state == GroupDraggableState::Break;
    // Runs before the loop over the parts, whose own colliders get their final value there.
    for (const auto& collider : _colliders) collider->SetEnabled(state != GroupDraggableState::Disable);
    for (const auto& part : _parts) {
        part->Get<Collider>()->SetEnabled(isBroken);        // else fingers would find it before the whole
        part->Get<DraggableAction>()->SetEnabled(isBroken);
        if (const auto group = part->Get<SortingGroup>()) group->SetEnabled(isBroken);
    }
    EnableDraggable(state == GroupDraggableState::Group || state == GroupDraggableState::Enable);
    // Enable and Disable leave the sorting group as it is.
    if (const auto group = Get<SortingGroup>(); group && (isBroken || state == GroupDraggableState::Group)) group->SetEnabled(!isBroken);
    if (isBroken) SetEnabled(false);
}

void GroupDraggableItem::SetAllParts(float scale) {
    for (std::size_t i = 0; i < _parts.size(); ++i) {
        // Parts and break points belong together by index, so there must be at least as many
        // points as parts.
        _parts[i]->SetWorldPosition(_partsBreakPoint[i]->WorldPosition());
        _parts[i]->SetWorldScale(Vec3(scale));
    }
}

std::vector<Ref<DraggableAction>> GroupDraggableItem::GetAllParts() {
    if (_plate) _plate->SetActive(true);
    std::vector<Ref<DraggableAction>> all;
    for (const auto& part : _parts) all.push_back(part->Get<DraggableAction>());
    return all;
}

void GroupDraggableItem::StopSpray() {
    // The flag is cleared as it is read, so one AutomaticMove leads to one message.
    if (!std::exchange(_automaticMove, false)) return;
    MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Pizzeria_Automatic_Complete, Ref<House::DraggableItem>(this), MessageReceiverID::JOB);
}

}
