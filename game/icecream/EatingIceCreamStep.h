#pragma once
#include "IceCreamConeStep.h"

namespace KivoWorld::IceCream {

/// The customer eats a ball after the other, and pays.
class EatingIceCreamStep : public IceCreamConeStep {
public:
    Event<> OnPay;

private:
    void OnStepReady() override;
    void OnBeforeStepFinish() override {}                   // nothing goes on
    void BallTaken(House::DraggableBase& ball);
    void BallReleased(House::DraggableBase& ball);
    void BallInMouth(IceCreamBall& ball);
    void BallGone(IceCreamBall& ball);
    void CheckEnd();

    bool _isInFinishProcess = false;

    BOOST_DESCRIBE_CLASS(EatingIceCreamStep, (IceCreamConeStep), (OnPay), (), ())
};

}
