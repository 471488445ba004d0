/*
 * Fills each holder on the shelf with an addon and refills it whenever one is dragged off. The
 * released item moves under _dropItemParent and falls; its landing brings up the finish button.
 * GlcOffer chooses the addons, and a cone without balls ends the step as soon as the customer has
 * arrived.
 */
#include "GlcAddonStep.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(GlcAddonStep);

void GlcAddonStep::OnStepReady() {
    // The offer reads Glacimo's configuration when it is built, so it is made here, before the
    // first CreateItemInParent.
    _unlockConfigList.emplace();
    for (const auto& holder : _itemParents) {
        holder->DragAreaController().fallbackPlane = Get<KivPlane>();
        holder->DragAreaController().dragOnPlane = true;
        holder->OnDragStart.Add(this, &GlcAddonStep::HandleItemDragStart);
        holder->OnDragEnd.Add(this, &GlcAddonStep::HandleItemDragEnd);
        holder->SetEnabled(true);
        CreateItemInParent(holder->Object());
    }
    if (const auto ball = InReach(_cone->Balls())) ShowHint(_itemParents.front()->Get<Collider>(), ball->Object().WorldPosition());
    _customRole->PlayChangeStep(Handler<>(this, &GlcAddonStep::HandleRoleArrived));
}

/// There is nothing to stick it into.
void GlcAddonStep::HandleRoleArrived() {
    if (_cone->GetBallCount() == 0) FinishStep();
}

void GlcAddonStep::CreateItemInParent(SceneObject& parent) {
    // Gathers what all holders contain, including an item just being released, so that Next can
    // strike these from what remains.
    std::vector<const IceCreamAddonConfig*> standing;
    for (const auto& holder : _itemParents)
        for (const auto& item : holder->Object().GetAllBelow<GlcAddonItem>()) standing.push_back(&item->GetConfig());
    bool isNewReward = false;
    const auto& addon = _unlockConfigList->Next(standing, isNewReward);
    const auto item = addon.ItemPrefab->Instantiate(&parent)->Get<GlcAddonItem>();
    item->SetConfig(addon, isNewReward);
    item->OnLanding.Add(this, &GlcAddonStep::HandleItemLanding);
    Grow(item->Object(), 0);
}

void GlcAddonStep::HandleItemDragStart(KivCommon::KivDrag& holder) {
    for (const auto& item : holder.Object().GetAllBelow<GlcAddonItem>()) item->OnStartDrag();
}

/// It falls from there, unless it broke on the ground before, and something else is on the shelf.
void GlcAddonStep::HandleItemDragEnd(KivCommon::KivDrag& holder) {
    // Listed before the refill, or the new item would be dropped along with the old one.
    const auto items = holder.Object().GetAllBelow<GlcAddonItem>();
    CreateItemInParent(holder.Object());
    for (const auto& item : items) {
        item->OnEndDrag();
        item->Object().SetParent(*_dropItemParent, Keep::WorldPlace);
    }
    // Only after the old items have left, keeping their world place; the holder then takes just
    // the new one back to the shelf.
    holder.Object().position = Vec3(0);
}

void GlcAddonStep::HandleItemLanding(GlcAddonItem&) {
    _finishButton->SetActive(true);
    HintAtArrow(*_finishButton);
}

void GlcAddonStep::OnBeforeStepFinish() {
    _finishButton->SetActive(false);
    IceCreamConeStep::OnBeforeStepFinish();
}

}
