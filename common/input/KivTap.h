#pragma once
#include "KivGesture.h"

/// One or more taps, all within one stretch of time.
class KivTap : public KivGesture {
public:
    Event<int> OnTap;                                       ///< the number of taps

    /// In seconds from the first landing to the last lift, and centimetres that the finger may move.
    KivTap(int requiredTaps, float maxDuration, float maxDistance) : requiredTaps(requiredTaps), maxDuration(maxDuration), maxDistance(maxDistance) {}

    void TouchDown(KivTouch& touch) override;
    void Touching(KivTouch& touch) override;
    void TouchUp(KivTouch& touch) override;
    void TriggerEvent() override;
    void Reset() override;

private:
    bool IsLate() const { return World::Get().time.now > startTime + maxDuration; }
    bool IsTouchOutsideOfRange(const KivTouch& touch) const;

    int requiredTaps, tapCount = 0;
    float maxDuration, maxDistance;
    double startTime = 0;
};
