/*
 * Measures and shapes sound in memory and writes it to a file. LoudnessOf builds on PowerOf, and
 * Level on LoudnessOf; levelling belongs at the end, since filters and echoes change the loudness.
 * Filters and echoes count in frames of RATE, so sound of another rate must go through Resample
 * first. No state outlives a call.
 */
#include "Wave.h"
#include <algorithm>
#include <cmath>
#include <numeric>
#include <sndfile.h>
#include <stdexcept>
#include <utility>

/// A filter of two poles and two zeros.
struct Filter {
    double b0, b1, b2, a1, a2, x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    double Next(double x) {
        const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = std::exchange(x1, x);
        y2 = std::exchange(y1, y);
        return y;
    }
};

std::vector<double> PowerOf(std::span<const Wave> sides, std::size_t frames) {
    const auto shelf = [] {                                 // + 4 dB from 1700 Hz on
        const double k = std::tan(M_PI * 1681.97 / RATE), q = 0.70718, high = std::pow(10, 4.0 / 20), band = std::pow(high, 0.49966), a0 = 1 + k / q + k * k;
        return Filter{(high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
    };
    const auto floor = [] {                                 // nothing below 40 Hz
        const double k = std::tan(M_PI * 38.135 / RATE), q = 0.50033, a0 = 1 + k / q + k * k;
        return Filter{1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
    };
    // Rounded up, so 5 frames in pieces of 2 give 3 powers. The last piece is still divided by the
    // full length and counts as if filled up with silence. There must be at least one side, and
    // none longer than the first.
    std::vector<double> power((sides[0].size() + frames - 1) / frames);
    for (const Wave& wave : sides) {
        Filter first = shelf(), second = floor();
        for (std::size_t i = 0; i < wave.size(); ++i) power[i / frames] += std::pow(second.Next(first.Next(wave[i])), 2) / double(frames * sides.size());
    }
    return power;
}

/// RMS of the pieces that are no more than 10 dB below the loudest.
double LoudnessOf(std::span<const Wave> sides) {
    std::vector<double> power = PowerOf(sides, RATE / 20);
    const double top = power.empty() ? 0 : *std::max_element(power.begin(), power.end());
    // A tenth of the power is 10 dB less, so pauses and fading ends don't pull the mean down. Of
    // powers 1, 0.5 and 0.05 the last is left out, and the mean is 0.75, or -1.2 dB. Silence ends
    // at -120 dB, not at minus infinity.
    std::erase_if(power, [&](double one) { return one < top / 10; });
    return 10 * std::log10(std::max(power.empty() ? 0 : std::accumulate(power.begin(), power.end(), 0.0) / double(power.size()), 1e-12));
}

void Level(std::span<Wave> sides, double loudness) {
    const float gain = float(std::pow(10, (loudness - LoudnessOf(sides)) / 20)), top = 0.85f, knee = top * 0.7f;
    for (Wave& wave : sides)
        for (float& value : wave) {
            float size = std::fabs(value * gain);
            // Above 0.595 the curve bends and approaches 0.85: a peak of 1 becomes about 0.83.
            // Where many peaks are bent, the sound ends a little below the loudness asked for.
            if (size > knee) size = knee + (top - knee) * std::tanh((size - knee) / (top - knee));
            value = std::copysign(size, value);
        }
}

void Soften(Wave& wave, double low, double high, bool isLoop) {
    const auto share = [](double pitch) { return float(1 - std::exp(-2 * M_PI * pitch / RATE)); };
    const float slow = share(low), quick = share(high);
    float rumble = 0, soft = 0;
    // A slow average follows what is lowest and is taken off; a quick average of the rest loses
    // what is highest. Both live outside the lambda, so the copy that for_each works on still
    // prepares them for the transform.
    const auto next = [&](float value) {
        rumble += slow * (value - rumble);
        return soft += quick * (value - rumble - soft);
    };
    if (isLoop) std::for_each(wave.end() - std::ptrdiff_t(std::min<std::size_t>(wave.size(), RATE / 4)), wave.end(), next);     // what came before the beginning
    std::transform(wave.begin(), wave.end(), wave.begin(), next);
}

void AddRoom(Wave& wave, double size, bool isLoop, std::size_t spread) {
    // A size of 0 still adds a tail of 0.3 s to what is no loop; 1 adds 1.5 s.
    const std::size_t length = wave.size(), tail = std::size_t(RATE * (0.3 + 1.2 * size));
    Wave echo(length + tail);
    for (const std::size_t base : {1116, 1277, 1422, 1617}) {       // four combs, then two all-passes
        const std::size_t delay = base + spread;
        Wave line(delay);
        float dull = 0;
        for (std::size_t i = 0; i < echo.size(); ++i) {
            float& cell = line[i % delay];
            echo[i] += cell * 0.25f;
            dull = dull * 0.4f + cell * 0.6f;
            // The feedback is 0.85 at size 1; it must stay below 1 for the echo to die.
            cell = (i < length ? wave[i] : 0) + dull * float(0.55 + 0.3 * size);
        }
    }
    for (const std::size_t delay : {556, 225}) {
        Wave line(delay);
        for (float& value : echo) {
            float& cell = line[std::size_t(&value - echo.data()) % delay];
            const float out = cell - 0.5f * value;
            cell = value + 0.5f * out;
            value = out;
        }
    }
    if (!isLoop) wave.resize(echo.size());
    // The echo keeps its strength for the length of the wave and then fades to nothing over the
    // tail. In a loop the index wraps, more than once if the loop is shorter than the tail.
    for (std::size_t i = 0; i < echo.size(); ++i)
        wave[i % wave.size()] += echo[i] * float(size) * std::min(1.0f, float(echo.size() - i) / float(tail));
}

Wave Resample(const Wave& wave, int from, int to) {
    if (from == to) return wave;
    constexpr int HALF = 24;                                // a windowed sinc; its weights repeat, so each set is made once
    // The place between two values repeats after this many outputs: 160 when going from 44100 to
    // 48000.
    const int phases = to / std::gcd(to, from);
    // Going down, the cut lies below half the new rate, so that higher pitches don't fold back.
    const double cut = std::min(1.0, double(to) / from) * 0.95;
    std::vector<float> weights(std::size_t(phases * 2 * HALF));
    for (int phase = 0; phase < phases; ++phase) {
        const double place = double(std::int64_t(phase) * from % to) / to;
        for (int k = 0; k < 2 * HALF; ++k) {
            const double away = place - (k - HALF + 1);
            weights[std::size_t(phase * 2 * HALF + k)] = float((0.5 + 0.5 * std::cos(M_PI * away / HALF)) * (away == 0 ? cut : std::sin(M_PI * cut * away) / (M_PI * away)));
        }
    }
    // The zeros let the 48 weights reach past both ends. Places are counted in 64 bits, as i *
    // from would overflow 32 after about a second at 44100.
    Wave padded(wave.size() + 2 * HALF), out(std::size_t(std::int64_t(wave.size()) * to / from));
    std::copy(wave.begin(), wave.end(), padded.begin() + HALF - 1);
    for (std::size_t i = 0; i < out.size(); ++i)
        out[i] = std::inner_product(&weights[i % std::size_t(phases) * 2 * HALF], &weights[i % std::size_t(phases) * 2 * HALF] + 2 * HALF,
                                    &padded[std::size_t(std::int64_t(i) * from / to)], 0.0f);
    return out;
}

void Write(const std::filesystem::path& path, const std::vector<Wave>& channels, double quality, int rate) {
    SF_INFO info{};
    info.samplerate = rate;
    info.channels = int(channels.size());
    info.format = path.extension() == ".wav" ? SF_FORMAT_WAV | SF_FORMAT_PCM_16 : SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    SNDFILE* const file = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!file) throw std::runtime_error(path.string() + ": " + sf_strerror(nullptr));
    // Must come before the first values are written.
    sf_command(file, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    Wave part;
    const std::size_t frames = channels[0].size();
    for (std::size_t i = 0; i < frames; i += 4096) {        // the writer puts all that it is given on its stack
        part.clear();
        for (std::size_t k = i; k < std::min(frames, i + 4096); ++k)
            for (const Wave& channel : channels) part.push_back(channel[k]);
        sf_write_float(file, part.data(), sf_count_t(part.size()));
    }
    sf_close(file);
}
