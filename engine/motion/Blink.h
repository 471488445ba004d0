#pragma once
#include "Motion.h"

/// Blinks now and then, sometimes twice; not while the lids show something else.
class Blink : public Component {
    void OnEnable() override;
    void OnAnimate() override;

    AnyClip _clip;
    float _from = 1.8f, _to = 5;                    // seconds between

    double _next = 0;
    bool _isBusy = false;

    BOOST_DESCRIBE_CLASS(Blink, (Component), (), (), (_clip, _from, _to))
};
