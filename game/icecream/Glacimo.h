#pragma once
#include "IceCreamBG.h"
#include "IceCreamConfiguration.h"
#include "IceCreamIntroScreen.h"
#include "IceCreamStepBase.h"
#include "engine/motion/Director.h"

namespace KivoWorld::IceCream {

/// The ice-cream game: steps in a row, from the choice of a cone to the present, with the camera going from each to the next.
class Glacimo : public Component {
public:
    /// Past the last step, or when a step asks for the next customer. What was on the screen stays there.
    Event<> OnFinishAllStep;

    /// Of the last stand that was opened.
    static Ref<IceCreamConfiguration> Configuration() { return _staticConfiguration; }
    /// The button that leads home.
    static void ShowBackButton();
    static void HideBackButton();
    /// For testers. Before the stand was opened once nobody knows what it offers.
    static void UnlockAllRewards();
    /// From the first step, unless one is under way: what was won is offered as new by the first step that is seen.
    void StartWorkFlow();
    /// Only if it is the present one.
    void FinishCurrentStep(int stepIndex);
    void MoveToNextStep() { StartStepByIndex(_currentStepIndex + 1); }

private:
    void OnCreate() override;
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDestroy() override;
    void StartStepByIndex(std::size_t index);
    void FinishWorkFlow();
    void HandleCameraMoveComplete(IceCreamStepBase& step);
    void HandleStepFinish(IceCreamStepBase& step);

    static inline Ref<IceCreamConfiguration> _staticConfiguration;

    Ref<IceCreamConfiguration> _configuration;
    Ref<Camera> _camera;                                    // else the main one
    std::vector<Ref<SceneObject>> _steps;                   // templates
    Vec3 _stepOffset{12.8f, 0, 0};                          // from each to the next
    Ref<IceCreamBG> _background;                            // stays behind the camera
    Ref<IceCreamIntroScreen> _introScreen;                  // the steps begin after it
    Ref<Timeline> _introTimeline;                           // played once
    std::size_t _currentStepIndex = 0;
    bool _isFinishAllStep = true;
    Ref<IceCreamStepBase> _lastStep, _currentStep;

    BOOST_DESCRIBE_CLASS(Glacimo, (Component), (OnFinishAllStep, StartWorkFlow, MoveToNextStep), (),
        (_configuration, _camera, _steps, _stepOffset, _background, _introScreen, _introTimeline))
};

}
