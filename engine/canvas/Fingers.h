#pragma once
#include "engine/core/World.h"
#include <list>

/// A finger is in exactly one of these in each frame, so a tap between two frames shows as Began and then as Ended.
enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };
BOOST_DESCRIBE_ENUM(TouchPhase, Began, Moved, Stationary, Ended, Canceled)

/// What one finger does. Places are pixels of the window, from the lower left corner.
struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 start{0}, position{0}, delta{0};
    Ref<SceneObject> target;                ///< the front-most element of a canvas that it came down on

    /// Where the finger is in an element's own rectangle, and how far it has moved there in this frame.
    Vec2 In(const SceneObject& element) const;
    Vec2 DeltaIn(const SceneObject& element) const;
    /// In OnBeginDrag: leaves the drag to the next above that takes drags.
    void PassOn() { _isPassedOn = true; }
    /// In Fingers::touched: it may still become a drag, but no element is pressed or clicked.
    void Hush() { _isHushed = true; }

private:
    friend class Fingers;
    bool _isOverCanvas = false, _isHeard = false, _isPassedOn = false, _isHushed = false;
    Ref<SceneObject> _pressed, _clicked, _dragged;          // who hears of it
};

/// All fingers on the screen, and what they do to the elements of canvases: The<Fingers>().
class Fingers {
public:
    static constexpr int MOUSE = -1;

    Fingers();

    // Reports of the device, or of a script. They show in the next frame.
    void Down(int finger, Vec2 at);
    void Move(int finger, Vec2 at);
    void Up(int finger, Vec2 at);
    /// Ends a touch without a tap, as when the system takes the finger away.
    void Cancel(int finger);
    /// All of them, as when the game loses the focus.
    void Cancel();

    /// This frame's touches, the oldest first.
    const std::list<Touch>& Touches() const { return _touches; }
    /// Settled when the finger comes down, so it stays true in the frame in which its tap closes what it tapped.
    bool IsOverCanvas(int finger) const;
    /// Whether a finger that came down on this object, or on anything below it, still rests on the screen.
    bool Hold(const SceneObject& object) const;
    /// A finger came down, on an element or on none. For what closes or stops when something is touched.
    Event<Touch&> touched;

private:
    struct Report { TouchPhase phase; int finger; Vec2 at; };

    void Take();
    void Deliver();
    void Press(Touch& touch);
    void Drag(Touch& touch);
    void Lift(Touch& touch, bool isTap);
    void Strike();

    std::vector<Report> _reports;
    std::list<Touch> _touches;
    Ref<SceneObject> _selected;             // hears of the keys
};
