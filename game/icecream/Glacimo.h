#pragma once
#include "IceCreamConfiguration.h"
#include "IceCreamStepBase.h"

namespace KivoWorld::IceCream {

/// The ice-cream game: steps in a row, from the choice of a cone to the last bite, and then the next customer. The message
/// Glc_GotoSplashScreen leaves it.
class Glacimo : public Component {
public:
    static Ref<IceCreamConfiguration> Configuration() { return _staticConfiguration; }
    /// From the first step. Once it runs it goes on.
    void StartWorkFlow();

private:
    void OnCreate() override;
    void OnStart() override { StartWorkFlow(); }
    void OnDestroy() override;
    void GoBackToSplashScreen();
    void StartStepByIndex(std::size_t index);
    void HandleCameraMoveComplete(IceCreamStepBase& step);
    void HandleStepFinish(IceCreamStepBase& step);

    static inline Ref<IceCreamConfiguration> _staticConfiguration;

    Ref<IceCreamConfiguration> _configuration;
    Ref<Camera> _camera;                                    // else the main one
    std::vector<Ref<SceneObject>> _steps;                   // templates
    Vec3 _stepOffset{12.8f, 0, 0};                          // from each to the next
    std::size_t _currentStepIndex = 0;
    Ref<IceCreamStepBase> _lastStep, _currentStep;

    BOOST_DESCRIBE_CLASS(Glacimo, (Component), (StartWorkFlow), (), (_configuration, _camera, _steps, _stepOffset))
};

}
