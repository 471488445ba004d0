#pragma once
#include "IceCreamConeStep.h"

namespace KivoWorld::IceCream {

/// Sauce, sprinkles, or something on top, until the child goes on.
class DecorationStep : public IceCreamConeStep {
    void OnStepReady() override;
    void OnBeforeStepFinish() override;

    Ref<SceneObject> _nextStepButton;

    BOOST_DESCRIBE_CLASS(DecorationStep, (IceCreamConeStep), (), (), (_nextStepButton))
};

}
