#pragma once
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/components/SampleGenerator.h"
#include "game/minigames/synth/synthesis/Patch.h"
#include "game/minigames/synth/synthesis/SynthParameters.h"

namespace MIDISynthesis::Bank::Patches {

/// Plays a sample as an SFZ region describes it: pitch, filter and loudness each have an envelope and an LFO.
class SfzPatch : public Synthesis::Patch {
public:
    using Patch::Patch;
    void Process(Synthesis::VoiceParameters& voice, int startIndex, int endIndex) const override;
    bool Start(Synthesis::VoiceParameters& voice) const override;
    void Stop(Synthesis::VoiceParameters& voice) const override;
    void Load(const Descriptors::DescriptorList& description, AssetManager& assets) override;

private:
    enum Use { PITCH, FILTER, AMP, USES };
    float _sfzVolume = 0, _ampKeyTrack = 0, _ampVelTrack = 1;       // decibels, decibels per key, a share
    int _ampRootKey = 60;
    Synthesis::PanComponent _sfzPan;
    std::unique_ptr<Components::Generators::Generator> _gen;
    std::array<Descriptors::EnvelopeDescriptor, USES> _envelopes;
    std::array<Descriptors::LfoDescriptor, USES> _lfos;
    Descriptors::FilterDescriptor _filter;
};

}
