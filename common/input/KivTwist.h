#pragma once
#include "KivGesture.h"

/// Degrees, clockwise: since the last event, and since the start, from -180 to 180.
struct KivTwistResult { float deltaAngle = 0, accumulatedAngle = 0; };

/// Two fingers that turn around each other.
class KivTwist : public KivTwoFingerGesture {
public:
    Event<KivTwistResult> OnTwistStart, OnTwist, OnTwistEnd;

    /// Degrees before the twist begins; with 0 it begins when the second finger lands.
    explicit KivTwist(float minRotation) : minRotation(minRotation) {}

    void Touching(KivTouch& touch) override;
    void TriggerEvent() override { OnTwist(twistResult); }

private:
    float Measure() const override;
    void BothAreDown() override { if (minRotation == 0) Begin(); }
    void TriggerEnd() override { OnTwistEnd(twistResult); }
    void Begin();

    float minRotation;
    KivTwistResult twistResult;
};
