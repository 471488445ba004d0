#pragma once
#include "KivTouch.h"
#include "engine/console/Sketchbook.h"

// Fingers for developers without a touch screen. They work where the platform is a desktop, and pass for real ones.

/// The arrow keys move a finger that right Alt presses down. The first one stays for all scenes.
class KivKeyboardTouchSimulator : public Component, public Sketched {
public:
    float speed = 200;                                      ///< pixels a second
    float radius = 0.004f;                                  ///< of the mark that developers see, as a share of the screen's height

private:
    void OnStart() override;
    void OnUpdate() override;
    void OnSketch(const Sketchbook& book) override;

    Vec2 currentPosition{0};
    KivTouch touch;

    BOOST_DESCRIBE_CLASS(KivKeyboardTouchSimulator, (Component), (speed, radius), (), ())
};

/// While left Alt is held, a second finger mirrors the mouse around the point where Alt was pressed.
class KivDoubleTouchSimulator : public Component, public Sketched {
public:
    float radius = 0.004f;

private:
    void OnStart() override;
    void OnUpdate() override;
    void OnSketch(const Sketchbook& book) override;

    Vec2 startPosition{0};
    KivTouch secondTouch;

    BOOST_DESCRIBE_CLASS(KivDoubleTouchSimulator, (Component), (radius), (), ())
};
