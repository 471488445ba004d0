#pragma once
#include <cstdint>
#include <span>
#include <string>

namespace MIDISynthesis::Util {

/// As printf writes it.
[[gnu::format(printf, 1, 2)]] std::string Format(const char* format, ...);

}

namespace MIDISynthesis::Synthesis {

/// Pitch, loudness and time in their different units. Pitch is carried in cents and becomes a ratio of frequencies at last.
struct SynthHelper {
    static double CentsToPitch(int cents);
    static double SemitoneToPitch(int semitones);
    static double KeyToFrequency(double key, int rootkey);
    static double FrequencyToKey(double frequency, int rootkey);
    static double DBtoLinear(double dB);
    static double LineartoDB(double volume);
    static double SamplesFromTime(int sampleRate, double seconds) { return sampleRate * seconds; }
    static double TimeFromSamples(int sampleRate, int samples) { return samples / double(sampleRate); }
    static double NearestPowerOfTwo(double value);
    static double CalculateRMS(std::span<const float> data, int start, int length);

    /// The lower bound wins; what is no number becomes it.
    template <class T> static T Clamp(T value, T min, T max) { return !(value > min) ? min : value >= max ? max : value; }
    /// Toward zero; what is too large for a whole number becomes the largest.
    static std::int32_t Truncate(double value) { return std::int32_t(Clamp(value, -2147483648.0, 2147483647.0)); }
};

}
