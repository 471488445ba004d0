#pragma once
#include "EffectController.h"
#include "common/input/KivRaycastReceiver.h"

namespace KivoWorld::Presentation {

/// Plays an effect when its object is tapped.
class EffectPlayOnClick : public Component {
public:
    Event<> onClicked;

private:
    void OnCreate() override;
    void RaycastReceiver_OnTouchAndRelease(KivRaycastHit hit);

    Ref<EffectController> _effectController;                // those of its own object, if none are given
    Ref<KivRaycastReceiver> _raycastReceiver;

    BOOST_DESCRIBE_CLASS(EffectPlayOnClick, (Component), (onClicked), (), (_effectController, _raycastReceiver))
};

/// Plays particles whenever it is switched on.
class EffectTriggerEnable : public Component {
    void OnEnable() override { _particle->Play(); }

    Ref<Particles> _particle;

    BOOST_DESCRIBE_CLASS(EffectTriggerEnable, (Component), (), (), (_particle))
};

/// Lets a single particle system loose at a place. It stays in the scene, and plays anew each time unless it plays by itself.
class ParticlePlayer : public Playables::ColorReceiver {
public:
    void InvokeAction() override;
    /// For the system that is still to be made.
    void ReceiveColor(Color color) override { _color = color; }
    void Stop();

private:
    Ref<Particles> _particleSystem;                         // a template
    Ref<SceneObject> _location;
    Color _color{0, 0, 0, 0};                               // clear: the template's own
    Ref<Particles> _cache;

    BOOST_DESCRIBE_CLASS(ParticlePlayer, (ColorReceiver), (Stop), (), (_particleSystem, _location))
};

}
