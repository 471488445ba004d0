#pragma once
#include "KivGesture.h"

struct KivPinchResult {
    float deltaScale = 0;                                   ///< since the last event, as a share of the distance at the start
    float accumulatedScale = 1;                             ///< the distance now against that at the start
};

/// Two fingers that go apart or together. Each of them tells of its movement, so there are two events a frame.
class KivPinch : public KivGesture {
public:
    Event<KivPinchResult> OnPinchStart, OnPinch, OnPinchEnd;

    /// Centimetres by which the distance changes before the pinch begins.
    explicit KivPinch(float minScaleDistance) : minScaleDistance(minScaleDistance) {}

    void TouchDown(KivTouch& touch) override;
    void Touching(KivTouch& touch) override;
    void TouchUp(KivTouch& touch) override;
    void TriggerEvent() override { OnPinch(pinchResult); }
    void Reset() override;

private:
    float DistanceBetweenTouches() const;

    float minScaleDistance, firstDistance = 0, initialDistance = 0, previousDistance = 0;
    KivPinchResult pinchResult;
};
