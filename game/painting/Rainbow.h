#pragma once
#include "engine/core/Math.h"

namespace Kiv::Painting {

struct HSBColorModel {
    /// Alpha from 0 to 255, hue in degrees, the others from 0 to 1; brightness is lightness: the full colour stands at 0.5. Comes in steps of 1/255.
    static Color FromAhsb(int alpha, float hue, float saturation, float brightness);
};

/// Goes round the colours once in a second of painting.
class RainbowColorProvider {
public:
    Color GetRainbowColors(float seconds);

private:
    float _rainbowPercentage = 0;
};

}
