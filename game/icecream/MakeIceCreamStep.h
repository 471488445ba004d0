#pragma once
#include "IceCreamBallCone.h"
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

}
