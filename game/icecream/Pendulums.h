#pragma once
#include "engine/motion/Tween.h"

namespace KivoWorld::IceCream {

/// Swings about a point and comes to rest on one side of it.
class Pendulum2D : public Component {
public:
    static constexpr float IGNORE_UPDATE_UNSCALED_DELTATIME_MIN = 0.1f;     ///< seconds: the longest step

    void SetAnchor(const Vec3& anchor) { _anchor = anchor; }
    void Play() { _isPlaying = true; }
    void Stop() { _isPlaying = false; }
    void Reset() { _w = 0; }
    void AddEnengy(float push) { Turn(_enengyFactor * push); }

private:
    void OnStart() override { if (_autoStart) Play(); }
    void OnUpdate() override;
    void Turn(float faster) { _w = std::clamp(_w + faster, -_wLimit, _wLimit); }

    Vec3 _anchor{0};                                        // in the world
    float _g = 9.8f;
    Vec3 _targetVector{0, -1, 0};                           // from the anchor to where it rests
    Vec3 _rotateAxis{0, 0, 1};
    float _w = 0, _wLimit = 5;                              // radians a second
    float _losePowerFactor = 0;                             // of its speed, each second
    float _enengyFactor = 1;
    bool _autoStart = false, _isPlaying = false;

    BOOST_DESCRIBE_CLASS(Pendulum2D, (Component), (Play, Stop, Reset, AddEnengy), (), (_g, _targetVector, _rotateAxis, _wLimit, _losePowerFactor, _enengyFactor, _autoStart))
};

/// Rocks in place, less and less.
class PendulumWobble2D : public Component {
public:
    void Play() { Begin(_swingAngle); }
    /// One that rocks already gets so much more.
    void PlayBy(float angle);
    void Stop();

private:
    void OnUpdate() override;
    void Begin(float angle);

    float _swingAngle = 0, _maxSwingAngle = 30;             // degrees
    float _attenuation = 2, _speed = 3;                     // degrees a second; radians of its phase
    bool _isPlaying = false;
    float _curSwingAngle = 0, _curTime = 0;

    BOOST_DESCRIBE_CLASS(PendulumWobble2D, (Component), (Play, PlayBy, Stop), (), (_swingAngle, _maxSwingAngle, _attenuation, _speed))
};

/// Leads a thing once round its parent's middle and back there.
class CircleMoveControl : public Component {
public:
    void SetTargetNode(SceneObject& node) { _node = node; }
    void Play();
    void Stop();
    bool IsPlaying() const { return _isInPlaying; }

private:
    void OnUpdate() override;
    void OnDestroy() override { _backOriginTweener.Kill(); }

    Ref<SceneObject> _node;
    float _radius = 1, _angleSpeed = 180;                   // degrees a second
    float _smoothTime = 0.5f;                               // seconds that it lags behind
    Vec3 _smoothSpeed{0};
    bool _isInPlaying = false;
    float _curAngle = 0;
    Tween _backOriginTweener;

    BOOST_DESCRIBE_CLASS(CircleMoveControl, (Component), (Play, Stop), (), (_node, _radius, _angleSpeed, _smoothTime))
};

}
