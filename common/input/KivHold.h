#pragma once
#include "KivGesture.h"

/// Fingers that rest for a while.
class KivHold : public KivGesture {
public:
    Event<float> OnHold, OnHoldEnd;                         ///< seconds since the last of them landed

    /// The distance is in pixels.
    KivHold(int requiredTouches, float minDuration, float allowedDistance)
        : requiredTouches(requiredTouches), minDuration(minDuration), allowedDistance(allowedDistance) {}

    void TouchDown(KivTouch& touch) override;
    void Touching(KivTouch& touch) override;
    void TouchUp(KivTouch& touch) override;
    void TriggerEvent() override { OnHold(Held()); }
    void Reset() override;

private:
    float Held() const { return float(World::Get().time.now - startTime); }
    void End();

    int requiredTouches;
    float minDuration, allowedDistance;
    double startTime = 0;
};
