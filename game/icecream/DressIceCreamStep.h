#pragma once
#include "IceCreamConeStep.h"

namespace KivoWorld::IceCream {

/// The balls go onto the cone.
class DressIceCreamStep : public IceCreamConeStep {
    void OnStepReady() override;
    void BallCountChanged(int count);

    std::vector<Ref<SceneObject>> _slots;
    int _ballCount = 0;

    BOOST_DESCRIBE_CLASS(DressIceCreamStep, (IceCreamConeStep), (), (), (_slots))
};

}
