#pragma once
#include "engine/draw/Camera.h"
#include "engine/motion/StateMachine.h"
#include "engine/physics/Collider.h"
#include "game/actions/Invokable.h"
#include "game/core/helpers/Chance.h"

namespace KivoWorld::IceCream {

/// Looks now and then whether a ball hides one of some points on the screen, and then does what belongs to that point.
class Glc_BehindWatch : public Playables::Invokable {
public:
    void Play();
    void Stop() { _checkHandle.Cancel(); }
    void SetCamera(Ref<Camera> camera) { _camera = camera; }
    void SetAnimator(Ref<StateMachine> animator) { _animator = animator; }
    /// Looks now.
    void InvokeAction() override;
    void TriggerByIndex(int index);

private:
    void OnCreate() override { if (_playOnAwake) Play(); }
    void Check();

    Layers _checkLayers;
    std::vector<Ref<SceneObject>> _checkPoints;
    std::vector<std::string> _pointTriggers;                // of the state machine, one for each point
    std::vector<Ref<Invokable>> _pointInvokables;
    Core::Helpers::MinMaxRange _checkSpan{1, 2};            // seconds between two looks
    bool _playOnAwake = false;
    Ref<Camera> _camera;
    Ref<StateMachine> _animator;
    Delay _checkHandle;

    BOOST_DESCRIBE_CLASS(Glc_BehindWatch, (Invokable), (Play, Stop), (), (_checkLayers, _checkPoints, _pointTriggers, _pointInvokables, _checkSpan, _playOnAwake, _camera, _animator))
};

}
