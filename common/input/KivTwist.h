#pragma once
#include "KivGesture.h"

/// Degrees, clockwise: since the last event, and since the start, from -180 to 180.
struct KivTwistResult { float deltaAngle = 0, accumulatedAngle = 0; };

/// Two fingers that turn around each other.
class KivTwist : public KivGesture {
public:
    Event<KivTwistResult> OnTwistStart, OnTwist, OnTwistEnd;

    /// Degrees before the twist begins; with 0 it begins when the second finger lands.
    explicit KivTwist(float minRotation) : minRotation(minRotation) {}

    void TouchDown(KivTouch& touch) override;
    void Touching(KivTouch& touch) override;
    void TouchUp(KivTouch& touch) override;
    void TriggerEvent() override { OnTwist(twistResult); }
    void Reset() override;

private:
    float AngleBetweenFingers() const;
    void Begin();

    float minRotation, firstRotation = 0, initialRotation = 0, previousRotation = 0;
    KivTwistResult twistResult;
};
