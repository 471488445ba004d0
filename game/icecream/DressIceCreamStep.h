#pragma once
#include "IceCreamConeStep.h"

namespace KivoWorld::IceCream {

/// Balls go onto the cone. What is lifted from a dish is a copy, so there is always more.
class DressIceCreamStep : public IceCreamConeStep {
    void OnStepReady() override;
    void OnBeforeStepFinish() override;
    void LiftCopy(IceCreamBall& ball, KivRaycastHit hit);
    void DropBall(House::DraggableBase& item);
    void CountChanged(int before, int now);
    void ShowFinishButton() { _finishButton->SetActive(true); }

    std::vector<Ref<IceCreamBallContainer>> _containers;
    Ref<SceneObject> _newBallNode, _finishButton;
    float _showFinishButtonDelay = 0.5f;                    // seconds of real time

    Ref<IceCreamBall> _dressingBall, _dressingOriginBall;
    Delay _showFinishButtonTimer;

    BOOST_DESCRIBE_CLASS(DressIceCreamStep, (IceCreamConeStep), (), (), (_containers, _newBallNode, _finishButton, _showFinishButtonDelay))
};

}
