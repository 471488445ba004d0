#pragma once
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/synthesis/Patch.h"

namespace MIDISynthesis::Bank::Patches {

/// One wave, shaped by one envelope. The modulation wheel makes it tremble.
class BasicPatch : public Synthesis::Patch {
public:
    using Patch::Patch;
    std::string ToText() const override { return "BasicPatch: " + Name() + ", GeneratorCount: 1"; }
    void Process(Synthesis::VoiceParameters& voice, int startIndex, int endIndex) const override;
    bool Start(Synthesis::VoiceParameters& voice) const override;
    void Stop(Synthesis::VoiceParameters& voice) const override;
    void Load(const Descriptors::DescriptorList& description, AssetManager& assets) override;

private:
    std::unique_ptr<Components::Generators::Generator> _gen;
    Descriptors::EnvelopeDescriptor _env;
    Descriptors::LfoDescriptor _lfo;
};

/// How loud a note of the basic and the FM patches is: by velocity, channel and synthesizer.
float VolumeOf(const Synthesis::VoiceParameters& voice);
/// The ratio by which the modulation wheel bends the next block.
double Vibrato(Synthesis::VoiceParameters& voice);
/// What a list lacks fails with the patch's name.
template <class T> const T& Need(const std::vector<T>& list, std::size_t index, const Synthesis::Patch& patch) {
    if (index >= list.size()) throw std::runtime_error("The patch: " + patch.Name() + " lacks a part of its description.");
    return list[index];
}

}
