#pragma once
#include <array>
#include <span>
#include <string>

namespace MIDISynthesis::Bank::Descriptors {
struct FilterDescriptor;
}

namespace MIDISynthesis::Bank::Components {

enum class FilterTypeEnum { None, BiquadLowpass, BiquadHighpass, OnePoleLowpass };

/// Takes away what is above or below a frequency.
class Filter {
public:
    FilterTypeEnum FilterMethod = FilterTypeEnum::None;
    double Cutoff() const { return _cutOff; }
    double Resonance() const { return _resonance; }
    void SetCutoff(double hertz) { Change(_cutOff, hertz); }
    void SetResonance(double q) { Change(_resonance, q); }
    bool CoeffNeedsUpdating() const { return _coeffUpdateRequired; }
    bool Enabled() const { return FilterMethod != FilterTypeEnum::None; }
    void Disable() { FilterMethod = FilterTypeEnum::None; }

    void QuickSetup(int sampleRate, int note, float velocity, const Descriptors::FilterDescriptor& description);
    void UpdateCoeff(int sampleRate);
    /// a1, a2, b1 and b2 for a cutoff as a share of the sample rate.
    std::array<float, 4> GenerateFilterCoeff(double fc, double q) const;
    void ApplyFilter(std::span<float> data);
    /// On the way to a new cutoff or resonance, without a step.
    void ApplyFilterInterp(std::span<float> data, int sampleRate);
    std::string ToText() const;

private:
    void Change(double& value, double to) {
        _coeffUpdateRequired |= value != to;
        value = to;
    }
    /// Moves the coefficients by a step before each sample.
    void Apply(std::span<float> data, const std::array<float, 4>& step);

    std::array<float, 4> _coefficients{};                   // a1, a2, b1, b2
    float _m1 = 0, _m2 = 0;
    double _cutOff = 0, _resonance = 0;
    bool _coeffUpdateRequired = false;
};

}
