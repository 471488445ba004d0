#pragma once
#include <algorithm>
#include <cmath>
#include <span>

/// Hears stereo sound as people do: how loud it is, and which tone stands out.
struct Ear {
    static constexpr double RATE = 44100;
    std::span<const float> heard;

    /// The left side of a part, in seconds.
    std::span<const float> Part(double from, double seconds) const {
        const auto start = std::min(std::size_t(from * RATE) * 2, heard.size());
        return heard.subspan(start, std::min(std::size_t(seconds * RATE) * 2, heard.size() - start));
    }
    double Loudness(double from, double seconds) const {
        const auto part = Part(from, seconds);
        double sum = 1e-12;
        for (const float value : part) sum += double(value) * value;
        return 10 * std::log10(sum / double(std::max<std::size_t>(part.size(), 1)));
    }
    float Peak() const {
        float peak = 0;
        for (const float value : heard) peak = std::max(peak, std::fabs(value));
        return peak;
    }
    /// The strongest tone, as a key of the piano with its share: 69.1 is an a that is 10 cents too high.
    double Key(double from, double seconds, double lowest = 36, double highest = 100) const {
        const auto part = Part(from, seconds);
        const std::size_t length = part.size() / 2;
        double best = 0, key = 0;
        for (double at = lowest; at <= highest; at += 0.1) {
            const double turn = 2 * M_PI * 440 * std::exp2((at - 69) / 12) / RATE, twice = 2 * std::cos(turn);
            double a = 0, b = 0;
            for (std::size_t i = 0; i < length; ++i) {
                const double window = 0.5 - 0.5 * std::cos(2 * M_PI * double(i) / double(length));
                const double next = part[i * 2] * window + twice * a - b;
                b = a, a = next;
            }
            const double power = a * a + b * b - twice * a * b;
            if (power > best) best = power, key = at;
        }
        return key;
    }
};
