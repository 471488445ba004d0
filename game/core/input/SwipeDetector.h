#pragma once
#include "UserInput.h"
#include <deque>

namespace KivoWorld::Core::Input {

using SwipeDirection = Direction;
struct SwipeResult { bool Swiped; Input::SwipeDirection SwipeDirection; };

class ISwipeDetectorListner {
public:
    virtual ~ISwipeDetectorListner() = default;
    virtual void DoSwipe(Direction direction) = 0;
};

/// Tells where to a finger was thrown when it lifts. Its speed is the mean of the last few movements, those of an earlier gesture included.
class SwipeDetector : public IGestureDetector {
public:
    static constexpr int MaxPositionSample = 5;

    /// In screen widths a second, and screen widths.
    SwipeDetector(float minNormalizedSpeedOnScreen, float minScreenNormalizedDistance, Ref<ISwipeDetectorListner> listener)
        : _minNormalizedSpeedOnScreen(minNormalizedSpeedOnScreen), _minScreenNormalizedDistance(minScreenNormalizedDistance), _listener(listener) {}

    void TouchDown(Vec2 touchPosition) override { _previousPosition = touchPosition; }
    void Touching(Vec2 touchPosition, float deltaTime) override;
    void TouchUp(Vec2 touchPosition, float deltaTime) override;

    SwipeResult GetSwipeResult() const;
    float GetAverageHorizontalSpeedWhenReleased() const { return AverageSpeed().x; }
    float GetAverageVerticalSpeedWhenReleased() const { return AverageSpeed().y; }

private:
    Vec2 AverageSpeed() const;

    float _minNormalizedSpeedOnScreen, _minScreenNormalizedDistance;
    Ref<ISwipeDetectorListner> _listener;
    std::deque<Vec2> _speeds;                               // pixels a second
    float _distance = 0;
    Vec2 _previousPosition{0};
};

}
