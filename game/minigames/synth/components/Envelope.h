#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string>

namespace MIDISynthesis::Bank::Descriptors {
struct EnvelopeDescriptor;
}

namespace MIDISynthesis::Bank::Components {

enum class EnvelopeStateEnum { Delay, Attack, Hold, Decay, Sustain, Release, None };

struct EnvelopeStage {
    int time = 0;                                           ///< samples
    std::span<const float> graph;                           ///< from 0 to 1, then scaled and moved
    float scale = 0, offset = 0;
    bool reverse = false;
};

/// A level that moves through the stages of a note's life. Stages without length are left out.
class Envelope {
public:
    Envelope();

    float Value = 0, Depth = 0;
    EnvelopeStateEnum CurrentState() const { return _envState; }

    /// For a velocity from 0 to 1.
    void QuickSetup(int sampleRate, float velocity, const Descriptors::EnvelopeDescriptor& description);
    /// As SoundFonts want it: high keys may hold and decay faster, and a volume goes down to -100 decibels.
    void QuickSetupSf2(int sampleRate, int note, std::int16_t keyNumToHold, std::int16_t keyNumToDecay, bool isVolumeEnvelope, const Descriptors::EnvelopeDescriptor& description);
    void Increment(int samples);
    /// Down from where it is; at once if that is no more than the limit.
    void Release(float lowerLimit) { ReleaseTo(0, lowerLimit); }
    void ReleaseSf2VolumeEnvelope() { ReleaseTo(-100, -100); }
    std::string ToText() const;

private:
    EnvelopeStage& Stage(EnvelopeStateEnum state) { return _stages[std::size_t(state)]; }
    void Begin();
    void ReleaseTo(float floor, float lowerLimit);

    std::array<EnvelopeStage, 7> _stages;
    EnvelopeStateEnum _envState = EnvelopeStateEnum::None;
    int _index = 0;
};

}
