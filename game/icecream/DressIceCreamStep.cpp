#include "DressIceCreamStep.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(DressIceCreamStep);

static constexpr float APPEAR_INTERVAL = 0.2f, LOOK_TIME = 1.2f;

void DressIceCreamStep::OnStepReady() {
    for (std::size_t i = 0; i < _slots.size(); ++i) {
        const auto object = TakeSceneObjectAndAttach(ICECREAM_HOLD_BALL_ID_START + int(i), *_slots[i], false);
        if (!object) continue;
        ++_ballCount;
        object->position = Vec3(0);
        object->scale = Vec3(1);
        object->Get<IceCreamBall>()->SetInMaking(false);
        object->Get<IceCreamBall>()->AddHint(_cone->Object());
        Grow(*object, float(i) * APPEAR_INTERVAL);
    }
    _customRole->WantEat();
    _cone->OnBallCountChanged.Add(this, &DressIceCreamStep::BallCountChanged);
}

void DressIceCreamStep::BallCountChanged(int count) {
    if (count < _ballCount) return _customRole->WantEat();
    _customRole->Enjoy();
    After(LOOK_TIME, this, &DressIceCreamStep::FinishStep);
}

}
