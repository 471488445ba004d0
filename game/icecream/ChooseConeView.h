/*
 * Declares a touchable cone option and the view that makes several of them and accepts one choice.
 */
#pragma once
#include "IceCreamBallCone.h"
#include "engine/motion/ClipPlayer.h"

namespace KivoWorld::IceCream {

/// A cone that is offered.
class IceCreamConeOption : public Component {
public:
    // Raised by a touch, but only while the option can be triggered.
    Event<IceCreamConeOption&> OnBeenChoosen;

    void Offer(SceneObject& targetConePrefab, bool isNew);
    void SetCanTrigger(bool canTrigger) { _canTrigger = canTrigger; }
    // Needs Offer first, which sets the prefab.
    SceneObject& TargetConePrefab() const { return *_targetConePrefab; }

private:
    void OnCreate() override { _raycastReceiver->OnTouch.Add(this, &IceCreamConeOption::HandleTouch); }
    void HandleTouch(KivRaycastHit hit);

    Ref<KivRaycastReceiver> _raycastReceiver;
    Ref<ClipPlayer> _choosenTimeline;
    Ref<SceneObject> _newSign, _targetConePrefab;
    // False until Offer, so an option that was not offered yet ignores touches.
    bool _canTrigger = false;

    BOOST_DESCRIBE_CLASS(IceCreamConeOption, (Component), (), (), (_raycastReceiver, _choosenTimeline, _newSign))
};

/// The child chooses one of a few cones. Those that were just won come first.
class ChooseConeView : public Component {
public:
    Event<IceCreamBallCone&> OnChooseFinish;

    void Hide() { Object().SetActive(false); }
    /// Once.
    void Appear();

private:
    void Choose(IceCreamConeOption& option);

    Ref<SceneObject> _coneParent;
    // Their number decides how many cones are offered.
    std::vector<Ref<SceneObject>> _optionsConeParents;      // a place for each
    Event<> _onAppear, _onChoose;
    // Stays filled after the choice; Appear takes that as the sign that it has already run.
    std::vector<Ref<IceCreamConeOption>> _coneOptions;
    // Null until a cone is chosen, and not reset afterwards, so the view serves for one choice.
    Ref<IceCreamBallCone> _chooseCone;

    BOOST_DESCRIBE_CLASS(ChooseConeView, (Component), (), (), (_coneParent, _optionsConeParents, _onAppear, _onChoose))
};

}
