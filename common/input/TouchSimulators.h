#pragma once
#include "KivTouch.h"

// Fingers for developers without a touch screen. They work where the platform is a desktop, and pass for real ones.

/// The arrow keys move a finger that right Alt presses down. The first one stays for all scenes.
class KivKeyboardTouchSimulator : public Component {
public:
    float speed = 200;                                      ///< pixels a second

private:
    void OnStart() override;
    void OnUpdate() override;

    Vec2 currentPosition{0};
    KivTouch touch;

    BOOST_DESCRIBE_CLASS(KivKeyboardTouchSimulator, (Component), (speed), (), ())
};

/// While left Alt is held, a second finger mirrors the mouse around the point where Alt was pressed.
class KivDoubleTouchSimulator : public Component {
    void OnStart() override;
    void OnUpdate() override;

    Vec2 startPosition{0};
    KivTouch secondTouch;

    BOOST_DESCRIBE_CLASS(KivDoubleTouchSimulator, (Component), (), (), ())
};
