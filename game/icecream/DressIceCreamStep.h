#pragma once
#include "DressingHand.h"
#include "Glc_BehindWatch.h"
#include "IceCreamConeStep.h"
#include "framework/core/log/KivLogger.h"

namespace KivoWorld::IceCream {

/// Balls go onto the cone. What is lifted from a dish is a copy, so there is always more; one dish has a surprise, and then another one.
class DressIceCreamStep : public IceCreamConeStep {
public:
    IceCreamStepType IceCreamStep() const override { return IceCreamStepType::MakeIcecream_Step; }
    /// What lies beside the cone falls off first, and what still comes down onto it is waited for. If too little is left, there is more to do.
    void WantFinishStep();

private:
    void OnCreate() override;
    void OnStepReady() override;
    void OnBeforeStepFinish() override;
    void RoleArrive() { KivLogger::Log("Role Arrive"); }
    void HintAtBall();
    void CreateRandomBall();
    void Refill(Ref<IceCreamBall> origin);
    void LiftCopy(IceCreamBall& ball, KivRaycastHit hit);
    void LiftRandomBall(IceCreamBall& ball, KivRaycastHit hit);
    void BallDropped(Ref<IceCreamBall> origin);
    void BallLost(Ref<IceCreamBall> origin);
    void ConeBallDestroyed(IceCreamBall&) { _customRole->OnLoseBall(); }
    void CountChanged(int before, int now);
    static bool IsBallUpOnCone(const IceCreamBall& ball);
    void HideFinishButton();
    void ShowFinishButton() { _finishButton->SetActive(true); }

    std::vector<Ref<IceCreamBallContainer>> _containers;
    Ref<IceCreamBallContainer> _randomBallContainer;
    Ref<SceneObject> _newBallNode, _finishButton;
    int _minMuchBallCount = 3;                              // more than these are many
    Event<> _onInitBall, _onDressBall, _onLoseBall, _onAddFewBall, _onAddMuchBall;
    Ref<Glc_BehindWatch> _behindWatch;
    float _showFinishButtonDelay = 0.5f;                    // seconds of real time

    DressingHand _hand{*this};
    Delay _showFinishButtonTimer, _reaction;

    BOOST_DESCRIBE_CLASS(DressIceCreamStep, (IceCreamConeStep), (WantFinishStep), (), (_containers, _randomBallContainer, _newBallNode, _finishButton, _minMuchBallCount,
        _onInitBall, _onDressBall, _onLoseBall, _onAddFewBall, _onAddMuchBall, _behindWatch, _showFinishButtonDelay))
};

}
