#pragma once
#include "AnimatedActivity.h"
#include "Balloon.h"
#include "game/core/helpers/SortedObject.h"

namespace KivoWorld::House {

/// The pump and all balloons that come from it.
class BalloonActivity : public AnimatedActivity {
    BOOST_DESCRIBE_CLASS(BalloonActivity, (AnimatedActivity), (), (), ())
};

/// Five strokes fill a balloon. Too fast, and it bursts; too few, and it is off before it is full.
class Pump : public SortedObject {
public:
    static constexpr float MAX_PUMP_TIME = 1, MAX_TAP_GAP_TIME = 2;         // seconds
    static constexpr int MAX_TAP_COUNT = 5;

    void DoPump();
    void ResetPump();
    void OnBalloonDestroyed(Balloon& balloon);

private:
    void OnCreate() override;
    void OnStart() override { DoPump(); }           // whoever touched it wants to see something
    void BreakBalloon();
    void ReleaseBalloonNotFull();
    void ReleaseBalloon(Balloon::BalloonState state, Vec3 scale, Angles rotation);

    std::vector<Color> _balloonColors;
    std::vector<BalloonFacade> _normalFacades, _reshapableFacades;
    Ref<Sprite> _svgRender;                         // the balloon that grows
    Ref<SceneObject> _pump, _port;                  // the handle, and what grows
    float _handleWay = 0.5f;                        // downwards
    Ref<Balloon> _balloonPrefab;
    Ref<SceneObject> _balloonSpawer;
    Ref<FlipBook> _animator;                        // of a balloon that bursts on it
    Event<> _onBurst;
    Presentation::SoundInfoReference _releaseBalloonSound, _breakBalloonSound, _balloonDeflatSound, _balloonInflatSound;

    Ref<BalloonActivity> _activity;
    Color balloonColor;
    BalloonFacade facade;
    Balloon::BalloonType balloonType{};
    int tapCount = 0;
    double _firstStroke = 0;
    Vec3 _portScale{1};
    Angles _portRotation;
    float _handleHeight = 0;
    Tween _handleTween, _portScaleTween, _portRotationTween;
    Delay _release;

    BOOST_DESCRIBE_CLASS(Pump, (SortedObject), (DoPump, ResetPump), (), (_balloonColors, _normalFacades, _reshapableFacades, _svgRender, _pump, _port, _handleWay,
        _balloonPrefab, _balloonSpawer, _animator, _onBurst, _releaseBalloonSound, _breakBalloonSound, _balloonDeflatSound, _balloonInflatSound))
};

}
