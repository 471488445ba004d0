#pragma once
#include "engine/data/Enum.h"
#include <cmath>

/// The framework's curves, numbered as data and other modules know them, each with its equation.
#define KIV_TWEEN_EASE_TYPES(MEMBER) \
    MEMBER(LinearNone, 0, CsLinear::EaseNone) MEMBER(LinearEaseIn, 1, CsLinear::EaseIn) MEMBER(LinearEaseOut, 2, CsLinear::EaseOut) \
    MEMBER(LinearEaseInOut, 3, CsLinear::EaseInOut) \
    MEMBER(BounceIn, 4, CsBounce::EaseIn) MEMBER(BounceOut, 5, CsBounce::EaseOut) MEMBER(BounceInOut, 6, CsBounce::EaseInOut) \
    MEMBER(BackIn, 7, CsBack::EaseIn) MEMBER(BackOut, 8, CsBack::EaseOut) MEMBER(BackInOut, 9, CsBack::EaseInOut) \
    MEMBER(CircularIn, 10, CsCirc::EaseIn) MEMBER(CircularOut, 11, CsCirc::EaseOut) MEMBER(CircularInOut, 12, CsCirc::EaseInOut) \
    MEMBER(CubicIn, 13, CsCubic::EaseIn) MEMBER(CubicOut, 14, CsCubic::EaseOut) MEMBER(CubicInOut, 15, CsCubic::EaseInOut) \
    MEMBER(ElasticIn, 16, CsElastic::EaseIn) MEMBER(ElasticOut, 17, CsElastic::EaseOut) MEMBER(ElasticInOut, 18, CsElastic::EaseInOut) \
    MEMBER(ExpoIn, 19, CsExpo::EaseIn) MEMBER(ExpoOut, 20, CsExpo::EaseOut) MEMBER(ExpoInOut, 21, CsExpo::EaseInOut) \
    MEMBER(QuadIn, 22, CsQuad::EaseIn) MEMBER(QuadOut, 23, CsQuad::EaseOut) MEMBER(QuadInOut, 24, CsQuad::EaseInOut) \
    MEMBER(QuartIn, 25, CsQuart::EaseIn) MEMBER(QuartOut, 26, CsQuart::EaseOut) MEMBER(QuartInOut, 27, CsQuart::EaseInOut) \
    MEMBER(QuintIn, 28, CsQuint::EaseIn) MEMBER(QuintOut, 29, CsQuint::EaseOut) MEMBER(QuintInOut, 30, CsQuint::EaseInOut) \
    MEMBER(SineIn, 31, CsSine::EaseIn) MEMBER(SineOut, 32, CsSine::EaseOut) MEMBER(SineInOut, 33, CsSine::EaseInOut) \
    MEMBER(StrongIn, 34, CsStrong::EaseIn) MEMBER(StrongOut, 35, CsStrong::EaseOut) MEMBER(StrongInOut, 36, CsStrong::EaseInOut)
ENUM_TABLE(KivTweenEaseType, KIV_TWEEN_EASE_TYPES)

class KivTweenEasing {
public:
    /// Mind the order: 'd' is the change, 'c' the duration. 0 for a type that there is none of.
    static float GetEasingFactor(KivTweenEaseType easeType, float t, float b, float d, float c);
};

// The equations: time, start, change, duration.

using EaseDelegate = double (*)(double t, double b, double c, double d);

struct CsEase {
    static constexpr double TWO_PI = 6.283185307179586, HALF_PI = 1.5707963267948966;
};

/// A family that is known by how it comes in, from 0 to 1: it goes out the same way backwards, or does both in half the time.
template <double (*In)(double)> struct CsMirrored : CsEase {
    static double EaseIn(double t, double b, double c, double d) { return b + c * In(t / d); }
    static double EaseOut(double t, double b, double c, double d) { return b + c * (1 - In(1 - t / d)); }
    static double EaseInOut(double t, double b, double c, double d) {
        return t < d / 2 ? EaseIn(2 * t, b, c / 2, d) : EaseOut(2 * t - d, b + c / 2, c / 2, d);
    }
};

struct CsLinear : CsEase {
    static double EaseNone(double t, double b, double c, double d) { return c * t / d + b; }
    static constexpr EaseDelegate EaseIn = EaseNone, EaseOut = EaseNone, EaseInOut = EaseNone;
};

namespace KivTweenCurves {
template <int Power> double Raised(double x) { return std::pow(x, Power); }
double Sine(double x);
double Circ(double x);
double Bounce(double x);
}
struct CsQuad : CsMirrored<KivTweenCurves::Raised<2>> {};
struct CsCubic : CsMirrored<KivTweenCurves::Raised<3>> {};
struct CsQuart : CsMirrored<KivTweenCurves::Raised<4>> {};
struct CsQuint : CsMirrored<KivTweenCurves::Raised<5>> {};
struct CsStrong : CsMirrored<KivTweenCurves::Raised<5>> {};
struct CsSine : CsMirrored<KivTweenCurves::Sine> {};
struct CsCirc : CsMirrored<KivTweenCurves::Circ> {};
struct CsBounce : CsMirrored<KivTweenCurves::Bounce> {};

/// Comes in a thousandth too short, as it was published.
struct CsExpo : CsEase {
    static double EaseIn(double t, double b, double c, double d);
    static double EaseOut(double t, double b, double c, double d);
    static double EaseInOut(double t, double b, double c, double d);
};

/// Swings about its end. An amplitude below the change, or a period of 0, stand for the usual ones.
struct CsElastic : CsEase {
    static double EaseIn(double t, double b, double c, double d) { return EaseIn(t, b, c, d, 0, 0); }
    static double EaseOut(double t, double b, double c, double d) { return EaseOut(t, b, c, d, 0, 0); }
    static double EaseInOut(double t, double b, double c, double d) { return EaseInOut(t, b, c, d, 0, 0); }
    static double EaseIn(double t, double b, double c, double d, double a, double p);
    static double EaseOut(double t, double b, double c, double d, double a, double p);
    static double EaseInOut(double t, double b, double c, double d, double a, double p);
};

/// Goes too far, by more the larger 's' is.
struct CsBack : CsEase {
    static constexpr double OVERSHOOT = 1.70158;
    static double EaseIn(double t, double b, double c, double d) { return EaseIn(t, b, c, d, OVERSHOOT); }
    static double EaseOut(double t, double b, double c, double d) { return EaseOut(t, b, c, d, OVERSHOOT); }
    static double EaseInOut(double t, double b, double c, double d) { return EaseInOut(t, b, c, d, OVERSHOOT); }
    static double EaseIn(double t, double b, double c, double d, double s);
    static double EaseOut(double t, double b, double c, double d, double s);
    static double EaseInOut(double t, double b, double c, double d, double s);
};
