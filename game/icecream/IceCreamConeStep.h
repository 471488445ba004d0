#pragma once
#include "IceCreamBallCone.h"
#include "IceCreamRole.h"
#include "IceCreamStepBase.h"

namespace KivoWorld::IceCream {

/// Takes over what the step before has made.
class IceCreamConeStep : public IceCreamStepBase {
protected:
    void OnStepPrepare() override;
    void OnBeforeStepFinish() override;
    /// The highest one that a finger reaches: towers grow out of the window, and up behind a button. Null if there are none.
    static Ref<IceCreamBall> InReach(const std::vector<Ref<IceCreamBall>>& balls);

    Ref<IceCreamRole> _customRole;
    Ref<IceCreamBallCone> _cone;

private:
    Ref<SceneObject> _coneParent, _customRoleParent;

    BOOST_DESCRIBE_CLASS(IceCreamConeStep, (IceCreamStepBase), (), (), (_coneParent, _customRoleParent))
};

}
