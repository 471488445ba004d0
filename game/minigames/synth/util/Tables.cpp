/*
 * Makes the synth's lookup tables, window curves and unit conversions, and formats text in printf
 * style. Each table is a static inside its function, so it is worked out once, on the first call,
 * and later calls hand back the same array. SemitoneToPitch and CentsToPitch read their ratios
 * from these tables; the other conversions compute their result on each call.
 */
#include "Tables.h"
#include "SynthHelper.h"
#include "game/minigames/synth/bank/AssetManager.h"
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/synthesis/SynthConstants.h"
#include <cstdarg>

namespace MIDISynthesis::Util {

using Synthesis::SynthConstants;

// The text is written twice: first into nothing, only to learn its length, then into a string of
// that size. The first pass uses up the argument list, so the second needs its own copy. The extra
// 1 is for the closing null, which lands on the string's own.
std::string Format(const char* format, ...) {
    va_list arguments, again;
    va_start(arguments, format);
    va_copy(again, arguments);
    std::string text(std::size_t(std::vsnprintf(nullptr, 0, format, arguments)), '\0');
    std::vsnprintf(text.data(), text.size() + 1, format, again);
    va_end(again);
    va_end(arguments);
    return text;
}

// Both log curves use a squared ratio times 5/24. For i = 64 the concave one gives about 0.127 and
// the convex one about 0.876. The ends 127 and 0 are set by hand, since the logarithm of 0 is
// minus infinity.
const std::array<Tables::Curve, 4>& Tables::EnvelopeTables() {
    static const auto TABLES = [] {
        static constexpr double STEEPNESS = 5 / 24.0;
        std::array<Curve, 4> tables;
        for (int i = 0; i < 128; ++i) {
            const double up = i * i / (127.0 * 127), down = (127 - i) * (127 - i) / (127.0 * 127);
            tables[0][std::size_t(i)] = 1;
            tables[1][std::size_t(i)] = float(i / 127.0);
            tables[2][std::size_t(i)] = i == 127 ? 1 : float(-STEEPNESS * std::log10(down));
            tables[3][std::size_t(i)] = i == 0 ? 0 : float(STEEPNESS * std::log10(up) + 1);
        }
        for (Curve& table : tables) RemoveDenormals(table);
        return tables;
    }();
    return TABLES;
}

// The middle entry is the ratio 1, so readers add SIZE / 2 to their step. With 255 entries and 12
// steps, entry 127 is 1 and entry 139 is 2, an octave up.
template <std::size_t SIZE> static std::array<double, SIZE> Ratios(double steps) {
    std::array<double, SIZE> ratios;
    for (std::size_t i = 0; i < SIZE; ++i) ratios[i] = std::exp2((double(i) - double(SIZE / 2)) / steps);
    return ratios;
}
const std::array<double, 255>& Tables::SemitoneTable() {
    static const auto TABLE = Ratios<255>(12);
    return TABLE;
}
const std::array<double, 201>& Tables::CentTable() {
    static const auto TABLE = Ratios<201>(1200);
    return TABLE;
}

std::span<float> Tables::RemoveDenormals(std::span<float> data) {
    for (float& value : data)
        if (std::abs(value) <= SynthConstants::DenormLimit) value = 0;
    return data;
}

// The samples start at the wave's StartPhase and stop one step short of a full period, so that the
// table can repeat without a doubled point. A size of 4 reads at 0, 1/4, 1/2 and 3/4 of the
// period.
std::vector<float> Tables::CreateTable(int size, Bank::Components::WaveformEnum type) {
    if (type == Bank::Components::WaveformEnum::SampleData) return {};
    Bank::Descriptors::GeneratorDescriptor description;
    description.SamplerType = type;
    AssetManager none;
    const auto wave = description.ToGenerator(none);
    std::vector<float> table;
    for (int i = 0; i < size; ++i) table.push_back(wave->GetValue(wave->StartPhase + i * wave->Period / size));
    return table;
}

// Shifted by half a cycle against the two below: it is 1 at i = 0 and 0 at i = size / 2, while
// those are lowest at 0 and peak in the middle.
double Tables::VonHannWindow(double i, int size) { return 0.5 - 0.5 * std::cos(SynthConstants::TwoPi * (i / size + 0.5)); }
double Tables::HammingWindow(double i, int size) { return 0.54 - 0.46 * std::cos(SynthConstants::TwoPi * i / size); }
double Tables::BlackmanWindow(double i, int size) {
    return 0.42659 - 0.49656 * std::cos(SynthConstants::TwoPi * i / size) + 0.076849 * std::cos(2 * SynthConstants::TwoPi * i / size);
}

}

namespace MIDISynthesis::Synthesis {

using Util::Tables;

// Division goes toward zero, so the rest keeps the sign of the cents: -250 becomes -2 semitones
// and -50 cents, which is entry 50 of the cent table.
double SynthHelper::CentsToPitch(int cents) {
    const int semitones = cents / 100;
    return SemitoneToPitch(semitones) * Tables::CentTable()[std::size_t(cents - semitones * 100 + 100)];
}
double SynthHelper::SemitoneToPitch(int semitones) { return Tables::SemitoneTable()[std::size_t(Clamp(semitones, -127, 127) + 127)]; }
// Here rootkey is the key that sounds at 440 Hz: with rootkey 69, key 81 gives 880. FrequencyToKey
// is the reverse.
double SynthHelper::KeyToFrequency(double key, int rootkey) { return std::exp2((key - rootkey) / 12) * 440; }
double SynthHelper::FrequencyToKey(double frequency, int rootkey) { return 12 * std::log2(frequency / 440) + rootkey; }
double SynthHelper::DBtoLinear(double dB) { return std::pow(10, dB / 20); }
double SynthHelper::LineartoDB(double volume) { return 20 * std::log10(volume); }
// Nearest in octaves, not in plain distance: 5.6 gives 4, but 5.7 gives 8.
double SynthHelper::NearestPowerOfTwo(double value) { return std::exp2(std::nearbyint(std::log2(value))); }
// The stretch must lie within the data, and its length must not be 0, as the sum is divided by it.
double SynthHelper::CalculateRMS(std::span<const float> data, int start, int length) {
    double sum = 0;
    for (const float value : data.subspan(std::size_t(start), std::size_t(length))) sum += double(value) * value;
    return std::sqrt(sum / length);
}

}
