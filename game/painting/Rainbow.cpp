/*
 * Turns hue, saturation and lightness into a Color, and moves the hue on by the time passed in.
 * GetRainbowColors keeps its place on the circle between calls and leaves the conversion to
 * FromAhsb, which throws on arguments out of range.
 */
#include "Rainbow.h"
#include <stdexcept>
#include <string>

namespace Kiv::Painting {

static void Check(const char* name, float value, int most) {
    // Asks for what is allowed, so NaN fails it too and throws.
    if (value >= 0 && value <= float(most)) return;
    throw std::out_of_range(std::string(name) + " is " + std::to_string(value) + ": Value must be within a range of 0 - " + std::to_string(most) + ".");
}

Color HSBColorModel::FromAhsb(int alpha, float hue, float saturation, float brightness) {
    Check("alpha", float(alpha), 255);
    Check("hue", hue, 360);
    Check("saturation", saturation, 1);
    Check("brightness", brightness, 1);
    const auto step = [](float channel) { return std::floor(channel * 255) / 255; };
    const float opacity = float(alpha) / 255;
    if (saturation == 0) return {step(brightness), step(brightness), step(brightness), opacity};

    const float share = brightness * saturation;
    const float most = brightness > 0.5f ? brightness - share + saturation : brightness + share;
    const float least = brightness > 0.5f ? brightness + share - saturation : brightness - share;
    const int sextant = int(hue / 60);
    // Distance from the nearest of 0, 120, 240 and 360 degrees, in units of 60 and negative below
    // it. Hue 90 is in sextant 1 and gives 1.5 - 2 = -0.5, so the middle channel lies halfway.
    const float way = (hue >= 300 ? hue - 360 : hue) / 60 - 2 * float((sextant + 1) % 6 / 2);
    const float high = step(most), low = step(least), middle = step(sextant % 2 ? least - way * (most - least) : least + way * (most - least));
    switch (sextant) {
    case 1: return {middle, high, low, opacity};
    case 2: return {low, high, middle, opacity};
    case 3: return {low, middle, high, opacity};
    case 4: return {middle, low, high, opacity};
    case 5: return {high, low, middle, opacity};
    default: return {high, middle, low, opacity};
    }
}

Color RainbowColorProvider::GetRainbowColors(float seconds) {
    _rainbowPercentage += seconds;
    // Exactly 1 may stay: hue 360 gives sextant 6 and way 0, which the default case turns into the
    // same red as hue 0.
    if (_rainbowPercentage > 1) _rainbowPercentage = std::fmod(_rainbowPercentage, 1.0f);
    return HSBColorModel::FromAhsb(255, _rainbowPercentage * 360, 1, 0.5f);
}

}
