#pragma once
#include "IceCreamRole.h"
#include "IceCreamStepBase.h"
#include "IceCreamWorkTable.h"

namespace KivoWorld::IceCream {

/// A customer comes, the child chooses a cone and scoops balls into dishes.
class MakeIceCreamStep : public IceCreamStepBase {
public:
    Event<> OnConesAppear, OnChooseCone, OnBallIsIn;
    /// One of those that are offered.
    void ChooseCone(int place);

private:
    void OnStepReady() override;
    void OnBeforeStepFinish() override;
    void ApplyNewBall(IceCreamBall& ball);
    void BallArrived();

    Ref<SceneObject> _customRoleParent, _coneParent, _workTableRoot;       // the table comes from below when the cone is chosen
    std::vector<Ref<SceneObject>> _optionsConeParents, _completeSlots;
    Ref<IceCreamWorkTable> _workTable;
    Ref<IceCreamRole> _customRole;
    Ref<SceneObject> _chooseCone;
    std::vector<Ref<IceCreamBall>> _balls;
    std::size_t _arrived = 0;

    BOOST_DESCRIBE_CLASS(MakeIceCreamStep, (IceCreamStepBase), (OnConesAppear, OnChooseCone, OnBallIsIn, ChooseCone), (),
        (_customRoleParent, _coneParent, _workTableRoot, _optionsConeParents, _completeSlots, _workTable))
};

/// Takes over what the step before has made.
class IceCreamConeStep : public IceCreamStepBase {
protected:
    void OnStepPrepare() override;
    void OnBeforeStepFinish() override;

    Ref<IceCreamRole> _customRole;
    Ref<IceCreamBallCone> _cone;

private:
    Ref<SceneObject> _coneParent, _customRoleParent;

    BOOST_DESCRIBE_CLASS(IceCreamConeStep, (IceCreamStepBase), (), (), (_coneParent, _customRoleParent))
};

/// The balls go onto the cone.
class DressIceCreamStep : public IceCreamConeStep {
    void OnStepReady() override;
    void BallCountChanged(int count);

    std::vector<Ref<SceneObject>> _slots;
    int _ballCount = 0;

    BOOST_DESCRIBE_CLASS(DressIceCreamStep, (IceCreamConeStep), (), (), (_slots))
};

/// Sauce, sprinkles, or something on top, until the child goes on.
class DecorationStep : public IceCreamConeStep {
    void OnStepReady() override;
    void OnBeforeStepFinish() override;

    Ref<SceneObject> _nextStepButton;

    BOOST_DESCRIBE_CLASS(DecorationStep, (IceCreamConeStep), (), (), (_nextStepButton))
};

/// The customer eats a ball after the other, and pays.
class EatingIceCreamStep : public IceCreamConeStep {
public:
    Event<> OnPay;

private:
    void OnStepReady() override;
    void OnBeforeStepFinish() override {}                   // nothing goes on
    void BallTaken(House::DraggableBase& ball);
    void BallReleased(House::DraggableBase& ball);
    void BallInMouth(IceCreamBall& ball) { _customRole->EatBall(ball); }
    void CheckEnd();

    BOOST_DESCRIBE_CLASS(EatingIceCreamStep, (IceCreamConeStep), (OnPay), (), ())
};

/// A present with something that will be offered from now on.
class GlcRewardStep : public IceCreamStepBase {
public:
    Event<> OnOpenRewardEvent;
    void OpenReward();

private:
    void OnStepReady() override;

    Ref<SceneObject> _present, _lid, _rewardItemParent, _lidNode, _rewardNode;     // the nodes say where lid and prize fly to
    bool _isOpen = false;

    BOOST_DESCRIBE_CLASS(GlcRewardStep, (IceCreamStepBase), (OnOpenRewardEvent, OpenReward), (), (_present, _lid, _rewardItemParent, _lidNode, _rewardNode))
};

}
