/*
 * Reacts to touches through an input object of its own, made in InitializeInput and given up in
 * DisableInput; only the touch-down does anything.
 */
#pragma once
#include "engine/core/SceneObject.h"
#include "game/core/input/UserInput.h"

namespace KivoWorld::Presentation { class EffectController; }

namespace KivoWorld::Playables {

/// A small effect where a touch lands on nothing.
class TapFeedback : public Component, public Core::Input::IUserInputListener {
public:
    void InitializeInput();
    // May be called repeatedly, as resetting an empty pointer does nothing; InitializeInput makes
    // a new input object afterwards.
    void DisableInput() { _input.reset(); }
    void DoTouchDown(Vec2 position) override;
    void DoTouching(Vec2) override {}
    void DoTouchUp() override {}

private:
    // How far the cast in DoTouchDown reaches along the camera's ray.
    static constexpr float Distance = 100;
    void OnStart() override { InitializeInput(); }
    void OnDestroy() override { DisableInput(); }

    Ref<Presentation::EffectController> _effect;
    Layers _testedLayers;
    float _radius = 0;
    std::unique_ptr<Core::Input::UserInput> _input;

    BOOST_DESCRIBE_CLASS(TapFeedback, (Component), (), (), (_effect, _testedLayers, _radius))
};

}
