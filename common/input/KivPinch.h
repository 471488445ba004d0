#pragma once
#include "KivGesture.h"

struct KivPinchResult {
    float deltaScale = 0;                                   ///< since the last event, as a share of the distance at the start
    float accumulatedScale = 1;                             ///< the distance now against that at the start
};

/// Two fingers that go apart or together. Each of them tells of its movement, so there are two events a frame.
class KivPinch : public KivTwoFingerGesture {
public:
    Event<KivPinchResult> OnPinchStart, OnPinch, OnPinchEnd;

    /// Centimetres by which the distance changes before the pinch begins.
    explicit KivPinch(float minScaleDistance) : minScaleDistance(minScaleDistance) {}

    void Touching(KivTouch& touch) override;
    void TriggerEvent() override { OnPinch(pinchResult); }

private:
    float Measure() const override;
    void TriggerEnd() override { OnPinchEnd(pinchResult); }

    float minScaleDistance;
    KivPinchResult pinchResult;
};
