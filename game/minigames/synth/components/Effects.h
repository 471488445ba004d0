#pragma once
#include "Lfo.h"
#include <span>
#include <vector>

namespace MIDISynthesis::Bank::Components::Effects {

/// Changes sound in place, block after block without a seam. The second form takes the left and the right side.
class IAudioEffect {
public:
    virtual ~IAudioEffect() = default;
    virtual void ApplyEffect(std::span<float> source) = 0;
    virtual void ApplyEffect(std::span<float> source1, std::span<float> source2) = 0;
    /// As if nothing had been heard yet.
    virtual void Reset() = 0;
};

/// Nothing but the sound, later: by one sample less than its seconds.
class Delay : public IAudioEffect {
public:
    Delay(int sampleRate, double delay) : Delay(sampleRate, delay, delay) {}
    Delay(int sampleRate, double delay1, double delay2) : _lines{{sampleRate, delay1}, {sampleRate, delay2}} {}
    void ApplyEffect(std::span<float> source) override { _lines[0].Apply(source); }
    void ApplyEffect(std::span<float> source1, std::span<float> source2) override { _lines[0].Apply(source1), _lines[1].Apply(source2); }
    void Reset() override;

private:
    struct Line {
        std::vector<float> buffer;
        std::size_t position = 0;
        Line(int sampleRate, double delay) : buffer(std::max(std::size_t(sampleRate * delay), std::size_t(1))) {}
        void Apply(std::span<float> source);
    };
    Line _lines[2];
};

/// The sound with itself, a little later by a time that sways.
class Flanger : public IAudioEffect {
public:
    /// Delays in seconds, in any order.
    Flanger(int sampleRate, double minDelay, double maxDelay);

    Components::Lfo Lfo;                                    ///< must stay between -1 and 1
    float FeedBack = 0.15f, WetMix = 0.5f, DryMix = 0.5f;

    void ApplyEffect(std::span<float> source) override;
    void ApplyEffect(std::span<float> source1, std::span<float> source2) override;
    void Reset() override;

private:
    struct Side {
        std::vector<float> inputs, outputs;
        std::size_t position = 0;
    };
    /// 'sway' is the place between the shortest and the longest delay, from 0 to 1.
    float Next(Side& side, float value, double sway);
    double Sway();

    int _baseDelay, _minDelay;
    Side _sides[2];
};

/// A flanger with longer delays.
class Chorus : public Flanger {
public:
    using Flanger::Flanger;
};

}
