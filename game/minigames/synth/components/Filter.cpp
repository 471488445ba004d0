/*
 * Filters blocks of sound with a one-pole or two-pole filter whose memory carries over from block
 * to block. QuickSetup fixes the cutoff for a note and works out the coefficients. After a later
 * change, UpdateCoeff takes the new ones at once, while ApplyFilterInterp glides to them over one
 * block.
 */
#include "Filter.h"
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/synthesis/SynthConstants.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Bank::Components {

using Synthesis::SynthConstants;
using Synthesis::SynthHelper;
using Kind = FilterTypeEnum;

void Filter::QuickSetup(int sampleRate, int note, float velocity, const Descriptors::FilterDescriptor& d) {
    *this = {};
    _cutOff = d.CutOff;
    _resonance = d.Resonance;
    // A cutoff or resonance of zero or less turns the filter off, as the default cutoff of -1
    // does.
    FilterMethod = _cutOff <= 0 || _resonance <= 0 ? Kind::None : d.FilterMethod;
    if (FilterMethod == Kind::None) return;
    // Shifts the cutoff in cents. Twelve keys above the root with a KeyTrack of 100 make 1200, an
    // octave up.
    _cutOff *= SynthHelper::CentsToPitch(int(d.VelTrack * velocity) + (note - d.RootKey) * d.KeyTrack);
    UpdateCoeff(sampleRate);
}

void Filter::UpdateCoeff(int sampleRate) {
    _coefficients = GenerateFilterCoeff(_cutOff / sampleRate, _resonance);
    _coeffUpdateRequired = false;
}

std::array<float, 4> Filter::GenerateFilterCoeff(double fc, double q) const {
    // Keeps the cutoff above zero and below half the sample rate: 30000 Hz at 44100 is 0.68 and
    // becomes 0.49.
    const double w = SynthConstants::TwoPi * SynthHelper::Clamp<double>(fc, SynthConstants::DenormLimit, 0.49);
    if (FilterMethod == Kind::None) return {};
    if (FilterMethod == Kind::OnePoleLowpass) return {float(1 - std::exp(-w)), 0, 0, 0};
    // More resonance lowers the whole output: a q of 4 halves the gain.
    const double alpha = std::sin(w) / (2 * q), scale = 1 / (1 + alpha), gain = scale / std::sqrt(q);
    const double b1 = FilterMethod == Kind::BiquadLowpass ? (1 - std::cos(w)) * gain : -(1 + std::cos(w)) * gain;
    // b2 is half the size of b1 because Apply uses it twice. For the highpass b1 is negative, so
    // the three cancel out for a constant input.
    return {float(-2 * std::cos(w) * scale), float((1 - alpha) * scale), float(b1), float(std::abs(b1) * 0.5)};
}

void Filter::ApplyFilter(std::span<float> data) { Apply(data, {}); }

void Filter::ApplyFilterInterp(std::span<float> data, int sampleRate) {
    const auto target = GenerateFilterCoeff(_cutOff / sampleRate, _resonance);
    std::array<float, 4> step;
    for (std::size_t i = 0; i < 4; ++i) step[i] = (target[i] - _coefficients[i]) / float(data.size());
    Apply(data, step);
    // Apply moves only its own copies, so the target is stored here, exact and without the
    // rounding of the steps.
    _coefficients = target;
    _coeffUpdateRequired = false;
}

void Filter::Apply(std::span<float> data, const std::array<float, 4>& step) {
    if (FilterMethod == Kind::None) return;
    auto [a1, a2, b1, b2] = _coefficients;
    for (float& x : data) {
        // Stepping first lets the last sample of the block reach the target.
        a1 += step[0], a2 += step[1], b1 += step[2], b2 += step[3];
        if (FilterMethod == Kind::OnePoleLowpass) {
            x = _m1 += a1 * (x - _m1);
            continue;
        }
        // For two poles _m1 and _m2 hold the last two of these inner values, not outputs. Both are
        // needed for the output before they shift.
        const float m3 = x - a1 * _m1 - a2 * _m2;
        x = b2 * (m3 + _m2) + b1 * _m1;
        _m2 = std::exchange(_m1, m3);
    }
}

std::string Filter::ToText() const {
    static constexpr const char* TYPES[] = {"None", "BiquadLowpass", "BiquadHighpass", "OnePoleLowpass"};
    return Enabled() ? Util::Format("Type: %s, CutOff: %gHz, Resonance: %g", TYPES[int(FilterMethod)], _cutOff, _resonance) : "Disabled";
}

}
