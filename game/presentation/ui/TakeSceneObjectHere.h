#pragma once
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Presentation {

/// Lets a thing of the scene fly to where this screen element is seen, and vanish there.
class TakeSceneObjectHere : public Component {
public:
    static constexpr float MOVING_DURATION = 0.5f, SCALING_DURATION = 0.5f;     // seconds

    void Take(Ref<Tracked> userData);

private:
    void OnDisable() override { _takingTween.Complete(); }
    void Received() { _onReceived(); }

    Ref<Camera> _uiCamera;                                  // that shows this element, if it is not on the screen itself
    Event<> _onReceived;
    Tween _takingTween;

    BOOST_DESCRIBE_CLASS(TakeSceneObjectHere, (Component), (Take), (), (_uiCamera, _onReceived))
};

/// Tells everybody where in the world a screen element stands, and again when the screen is turned.
class UiTargetPoint : public Component {
public:
    void SendUITargetPosition();

private:
    void OnCreate() override;
    void OnLateUpdate() override;
    void OnDisable() override { _toldOn.reset(); }

    std::optional<Vec2> _toldOn;                            // a screen of this size

    BOOST_DESCRIBE_CLASS(UiTargetPoint, (Component), (SendUITargetPosition), (), ())
};

}
