/*
 * Computes the values behind the ease types. GetEasingFactor picks an equation from a table made
 * of the header's list. Sine, Circ and Bounce are only the way in from 0 to 1, which CsMirrored
 * turns into three equations; Expo, Elastic and Back have their own.
 */
#include "KivTweenEasing.h"

float KivTweenEasing::GetEasingFactor(KivTweenEaseType easeType, float t, float b, float d, float c) {
#define KIV_TWEEN_EQUATION(name, value, equation) equation,
    // The list's order counts here, not its numbers: an entry out of sequence would be found under
    // the wrong type.
    static constexpr EaseDelegate ALL[] = {KIV_TWEEN_EASE_TYPES(KIV_TWEEN_EQUATION)};
    const auto type = std::size_t(easeType);
    return type < std::size(ALL) ? float(ALL[type](t, b, d, c)) : 0;
}

double KivTweenCurves::Sine(double x) { return 1 - std::cos(x * CsEase::HALF_PI); }
double KivTweenCurves::Circ(double x) { return 1 - std::sqrt(1 - x * x); }

// Each arc is a parabola about its 'middle'. For x = 0.5, 'back' is 1.375, which is in the second
// arc: 1 - (0.125 * 0.125 + 0.75) = 0.234375.
double KivTweenCurves::Bounce(double x) {
    static constexpr struct { double end, middle, height; } ARCS[] = {{1, 0, 0}, {2, 1.5, 0.75}, {2.5, 2.25, 0.9375}, {HUGE_VAL, 2.625, 0.984375}};
    const double back = (1 - x) * 2.75;                         // the ball falls backwards in time
    for (const auto& [end, middle, height] : ARCS)
        if (back < end) return 1 - ((back - middle) * (back - middle) + height);
    return 0;
}

// Expo

static double Grow(double x) { return std::pow(2, 10 * (x - 1)); }

double CsExpo::EaseIn(double t, double b, double c, double d) { return t == 0 ? b : c * (Grow(t / d) - 0.001) + b; }
double CsExpo::EaseOut(double t, double b, double c, double d) { return t == d ? b + c : c * (1 - Grow(1 - t / d)) + b; }
double CsExpo::EaseInOut(double t, double b, double c, double d) {
    if (t == 0) return b;
    return t < d / 2 ? c / 2 * Grow(2 * t / d) + b : EaseOut(2 * t - d, b + c / 2, c / 2, d);
}

// Elastic

/// The usual way if the amplitude is too small.
struct ElasticSwing {
    ElasticSwing(double change, double amplitude, double period) : amplitude(amplitude), period(period) {
        // The shift makes At(0) equal -change, so that EaseOut starts at b and EaseIn ends at b +
        // c. With amplitude 2, change 1 and period 0.3 it is 0.025.
        if (amplitude == 0 || amplitude < std::abs(change)) { this->amplitude = change; shift = period / 4; }
        else shift = period / CsEase::TWO_PI * std::asin(change / amplitude);
    }
    double At(double time) const { return amplitude * std::sin((time - shift) * CsEase::TWO_PI / period); }
    double amplitude, period, shift;
};

double CsElastic::EaseIn(double t, double b, double c, double d, double a, double p) {
    if (t == 0 || t == d) return t == 0 ? b : b + c;
    return b - Grow(t / d) * ElasticSwing(c, a, p ? p : 0.3 * d).At(t - d);
}

double CsElastic::EaseOut(double t, double b, double c, double d, double a, double p) {
    if (t == 0 || t == d) return t == 0 ? b : b + c;
    return b + c + Grow(1 - t / d) * ElasticSwing(c, a, p ? p : 0.3 * d).At(t);
}

double CsElastic::EaseInOut(double t, double b, double c, double d, double a, double p) {
    if (t == 0 || t == d) return t == 0 ? b : b + c;
    const ElasticSwing swing(c, a, p ? p : 0.45 * d);
    const double x = 2 * t / d - 1;                             // from -1 to 1
    // Both halves give b + c / 2 at x = 0, and so meet there.
    return x < 0 ? b - 0.5 * Grow(1 + x) * swing.At(x * d) : b + c + 0.5 * Grow(1 - x) * swing.At(x * d);
}

// Back

double CsBack::EaseIn(double t, double b, double c, double d, double s) {
    const double x = t / d;
    // Negative while x < s / (s + 1), about 0.63 for the usual 's'; at 0.5 it is about -0.088 of
    // the change.
    return c * x * x * ((s + 1) * x - s) + b;
}

double CsBack::EaseOut(double t, double b, double c, double d, double s) { return b + c - EaseIn(d - t, 0, c, d, s); }

double CsBack::EaseInOut(double t, double b, double c, double d, double s) {
    // Each half covers only half the change. With the usual 's' raised to about 2.595 it
    // overshoots by a fifth of that, again a tenth of the whole.
    s *= 1.525;
    return t < d / 2 ? EaseIn(2 * t, b, c / 2, d, s) : EaseOut(2 * t - d, b + c / 2, c / 2, d, s);
}
