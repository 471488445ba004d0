#include "IceCreamConeStep.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

BASE(IceCreamConeStep);

void IceCreamConeStep::OnStepPrepare() {
    const auto cone = TakeSceneObjectAndAttach(ICECREAM_HOLD_CONE_ID, *_coneParent, true), guest = TakeSceneObjectAndAttach(ICECREAM_HOLD_ROLE_ID, *_customRoleParent, true);
    if (!cone || !guest) return;
    _cone = cone->Get<IceCreamBallCone>();
    _customRole = guest->Get<IceCreamRole>();
    for (const auto& object : {cone, guest}) {
        To<Vec3>(*object, object->position, Vec3(0), _convertTime).Ease(Ease::InOutQuad);
        To<Vec3>(*object, object->scale, Vec3(1), _convertTime);
    }
}

void IceCreamConeStep::OnBeforeStepFinish() {
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_CONE_ID, _cone->Object());
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_ROLE_ID, _customRole->Object());
}

}
