#pragma once
#include "KivGesture.h"
#include <optional>

enum class RotateDirection { Left = 0, Right = 1 };
BOOST_DESCRIBE_ENUM(RotateDirection, Left, Right)

struct KivFingerRotateResult {
    RotateDirection rotateDirection = RotateDirection::Right;
    float rotateValocity = 0;                               ///< degrees a second since the start; this and the angles are positive clockwise
    float deltaAngle = 0, accumulatedAngle = 0;
};

/// One finger that draws a circle.
class KivFingerRotate : public KivGesture {
public:
    Event<KivFingerRotateResult> OnRotateStart, OnRotate, OnRotateEnd;

    /// What it takes to begin: centimetres from where the finger landed, degrees, and degrees a second.
    KivFingerRotate(float minDistance, float minAngle, float minVelocity, std::optional<RotateDirection> allowedDirection = {})
        : minDistance(minDistance), minAngle(minAngle), minVelocity(minVelocity), allowedDirection(allowedDirection) {}

    void TouchDown(KivTouch& touch) override;
    void Touching(KivTouch& touch) override;
    void TouchUp(KivTouch& touch) override;
    void TriggerEvent() override { OnRotate(fingerRotateResult); }
    void Reset() override;

private:
    float GetAngleBetweenVectors(Vec2 position);
    float Velocity() const;

    float minDistance, minAngle, minVelocity;
    std::optional<RotateDirection> allowedDirection;
    Vec2 lastPosition{0}, currentPosition{0};
    double startTime = 0;
    float accumulatedAngle = 0;
    KivFingerRotateResult fingerRotateResult;
};
