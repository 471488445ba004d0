/*
 * Follows one finger from landing to lift, collects its positions, and tests after each new one
 * whether they make a swipe. The first landing while Idle starts the clock, and a completed test
 * moves the state from Began to Recognized. TriggerEvent reports the result and empties the
 * gesture for the next finger.
 */
#include "KivSwipe.h"
#include "common/math/MathTools.h"
#include <numbers>

/// The way may be so much longer than the straight line.
static constexpr float STRAIGHT = 1.1f;

void KivSwipe::TouchDown(KivTouch& touch) {
    if (state != KivGestureState::Idle) return;             // another finger never joins
    trackedTouches.push_back(touch);
    touchPoints.push_back(touch.touchPosition);
    startTime = World::Get().time.now;
    SetState(KivGestureState::Began);
}

void KivSwipe::Touching(KivTouch& touch) {
    if (state != KivGestureState::Began || !IsTracked(touch)) return;
    touchPoints.push_back(touch.touchPosition);
    // A no is not final here: a path that is too short or too crooked may still pass later, and
    // only the lift turns it into a failure.
    if (IsSwipeCompleted()) SetState(KivGestureState::Recognized);
}

void KivSwipe::TouchUp(KivTouch& touch) {
    if (state != KivGestureState::Began || !IsTracked(touch)) return;
    touchPoints.push_back(touch.touchPosition);
    SetState(IsSwipeCompleted() ? KivGestureState::Recognized : KivGestureState::FailedOrEnded);
}

/// By the angle clockwise from the right, in steps of 45 degrees around each direction. On the border the first of the list counts.
static SwipeDirection GetDirection(float angle) {
    using enum SwipeDirection;
    // Right is missing because its range lies across the jump from 360 to 0, where a distance from
    // one middle would not do. What no entry takes is Right.
    static constexpr std::pair<float, SwipeDirection> MIDDLES[] = {{315, UpRight}, {270, Up}, {225, UpLeft}, {180, Left}, {135, DownLeft}, {90, Down}, {45, DownRight}};
    for (const auto& [middle, direction] : MIDDLES)
        if (std::abs(angle - middle) <= 22.5f) return direction;
    return Right;
}

bool KivSwipe::IsSwipeCompleted() {
    const float passed = float(World::Get().time.now - startTime);
    if ((maxTime > 0 && passed > maxTime) || touchPoints.size() < 2) return false;
    float path = 0;
    for (std::size_t i = 1; i < touchPoints.size(); ++i) path += distance(touchPoints[i - 1], touchPoints[i]);
    const Vec2 way = EndPoint() - StartPoint();
    const float chord = length(way);
    // With a chord of 100 pixels the finger may travel up to 110.
    if (path > chord * STRAIGHT || KivGestureRecognizer::ScreenPixelsToCM(chord) < minDistance) return false;
    swipeVelocity = passed > 0 ? KivGestureRecognizer::ScreenPixelsToCM(path) / passed : 0;
    const float angle = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
    // Positions grow upwards, so atan2 counts counter-clockwise, and 360 minus the angle turns
    // that round. A way of (0, 10) gives 90, then 270, which is Up.
    swipeDirection = GetDirection(360 - KivoWorld::Core::Helpers::MathTools::BoundAnglePosition(angle));
    return true;
}

void KivSwipe::TriggerEvent() {
    // The event goes first, since Reset clears the points that StartPoint and EndPoint read.
    OnSwipe({swipeDirection, swipeVelocity, StartPoint(), EndPoint()});
    Reset();
}

void KivSwipe::Reset() {
    KivGesture::Reset();
    trackedTouches.clear();
    touchPoints.clear();
}
