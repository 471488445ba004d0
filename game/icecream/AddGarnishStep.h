/*
 * Declares the step that keeps bottles on a shelf and connects their events to the cone, the role
 * and the next step button.
 */
#pragma once
#include "GarnishBottle.h"
#include "GlcOffer.h"
#include "IceCreamConeStep.h"

namespace KivoWorld::IceCream {

/// Sauce and sprinkles, until the child goes on. For a bottle that was used another one comes.
class AddGarnishStep : public IceCreamConeStep {
    IceCreamStepType IceCreamStep() const override { return IceCreamStepType::Garnish_Step; }
    void OnStepReady() override;
    void OnBeforeStepFinish() override;
    // An index past the last parent does nothing, and HandleOnRelease relies on that.
    void CreateGarnishBottleByIndex(std::size_t index);
    // Replaces what the slot held without destroying it, as the old bottle may still be in use.
    GarnishBottle& CreateGarnishBottle(SceneObject& parent, std::size_t index);
    void HandleCreateGarnish(GarnishBottle& bottle, const Vec3& place, const Vec3& velocity);
    void HandleOnRelease(GarnishBottle& bottle);
    void HandlePick(House::DraggableBase& bottle);
    void HandlePutDown(House::DraggableBase&) { _customRole->WatchNothing(); }
    void ShowNextStepButton() { _nextStepButton->SetActive(true); }

    std::vector<Ref<SceneObject>> _bottleParents;
    Ref<SceneObject> _dropBottleParent, _nextStepButton;
    // Empty until OnStepReady makes it, so no bottle can be created earlier.
    std::optional<GlcOffer<IceCreamGarnishConfig>> _garnishConfigRandomList;
    std::vector<Ref<GarnishBottle>> _garnishBottles;        // one for each parent

    BOOST_DESCRIBE_CLASS(AddGarnishStep, (IceCreamConeStep), (), (), (_bottleParents, _dropBottleParent, _nextStepButton))
};

}
