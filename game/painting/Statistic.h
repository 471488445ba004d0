#pragma once
#include "PaintProperties.h"

namespace Kiv::Painting {

/// Hears of every texel under a stamp of the types DrawOver, Stamp and CutOut, also of those that stay as they are.
class IDrawOverStatistic {
public:
    virtual ~IDrawOverStatistic() = default;
    virtual void RecordPixel(Texel before, Texel stamp) = 0;
    virtual void UpdatePixel(Texel after) = 0;
    virtual void StartDrawCall() {}
    virtual void FinishDrawCall() {}
};

}
