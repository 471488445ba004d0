#pragma once
#include "StateMachine.h"

/// Feet follow the ground, not the clock: whoever moves the object, its machine learns how fast and the walk keeps pace. Sets
/// "walking", "running" and "pace": rounds of the walk a second, below 0 backwards.
class Steps : public Component {
public:
    Event<> stepped;                                ///< a foot has come down

private:
    void OnEnable() override;
    void OnAnimate() override;

    float _stride = 2;                              // units of the puppet in one round of the walk
    float _runsFrom = 1.8f;                         // rounds a second; a walk that would be faster is a run
    double _lingers = 0.05;                         // seconds that it must have stood to count as standing

    Vec3 _last;
    double _movedAt = -1, _rounds = 0;
    bool _isRunning = false;

    BOOST_DESCRIBE_CLASS(Steps, (Component), (stepped), (), (_stride, _runsFrom, _lingers))
};
