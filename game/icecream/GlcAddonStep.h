/*
 * Declares the step in which addons are dragged from a shelf onto the balls, tying holders, items
 * and the finish button together through event handlers.
 */
#pragma once
#include "GlcAddonItem.h"
#include "GlcOffer.h"
#include "IceCreamConeStep.h"
#include "common/input/KivDrag.h"

namespace KivoWorld::IceCream {

/// One thing for each ball. What is taken off the shelf is followed by something else.
class GlcAddonStep : public IceCreamConeStep {
    IceCreamStepType IceCreamStep() const override { return IceCreamStepType::Decoration_Step; }
    void OnStepReady() override;
    void OnBeforeStepFinish() override;
    void CreateItemInParent(SceneObject& parent);
    void HandleItemDragStart(KivCommon::KivDrag& holder);
    void HandleItemDragEnd(KivCommon::KivDrag& holder);
    void HandleItemLanding(GlcAddonItem& item);
    void HandleRoleArrived();

    // The shelf item is a child of its holder, so dragging the holder carries it.
    std::vector<Ref<KivCommon::KivDrag2D>> _itemParents;
    Ref<SceneObject> _dropItemParent, _finishButton;
    // Empty until OnStepReady; CreateItemInParent reads it without a check.
    std::optional<GlcOffer<IceCreamAddonConfig>> _unlockConfigList;

    BOOST_DESCRIBE_CLASS(GlcAddonStep, (IceCreamConeStep), (), (), (_itemParents, _dropItemParent, _finishButton))
};

}
