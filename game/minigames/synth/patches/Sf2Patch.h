#pragma once
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/components/SampleGenerator.h"
#include "game/minigames/synth/formats/SoundFont.h"
#include "game/minigames/synth/synthesis/Patch.h"
#include "game/minigames/synth/synthesis/SynthParameters.h"

namespace MIDISynthesis::Bank::Patches {

/// Some keys and velocities of a SoundFont's instrument, with a value for every generator.
struct Sf2Region {
    std::array<std::int16_t, 61> Generators{};

    std::int16_t& operator[](Sf2::GeneratorEnum type) { return Generators.at(std::size_t(type)); }
    std::int16_t operator[](Sf2::GeneratorEnum type) const { return Generators.at(std::size_t(type)); }
    void ApplyDefaultValues();
};

/// The regions of every instrument of a SoundFont.
std::vector<std::vector<Sf2Region>> ReadInstruments(const std::vector<Sf2::Instrument>& instruments);
/// Those that a preset plays, changed as it wants them.
std::vector<Sf2Region> RegionsOf(const Sf2::PresetHeader& preset, const std::vector<std::vector<Sf2Region>>& instruments);

/// Plays one region of a SoundFont. Its modulators and filters are not heard.
class Sf2Patch : public Synthesis::Patch {
public:
    using Patch::Patch;
    void Process(Synthesis::VoiceParameters& voice, int startIndex, int endIndex) const override;
    bool Start(Synthesis::VoiceParameters& voice) const override;
    void Stop(Synthesis::VoiceParameters& voice) const override;
    void Load(const Descriptors::DescriptorList& description, AssetManager& assets) override;
    void Load(const Sf2Region& region, const AssetManager& assets);

    /// A controller's value as a share of its range, bent by a curve.
    static double CalculateModulator(Sf2::SourceTypeEnum source, Sf2::TransformEnum transform, Sf2::DirectionEnum direction, Sf2::PolarityEnum polarity,
                                     int value, int min, int max);

private:
    float _initialAttn = 0, _modLfoToVolume = 0;            // decibels
    std::int16_t _keyOverride = -1, _velOverride = -1;      // -1 for the note's own
    std::int16_t _keynumToModEnvHold = 0, _keynumToModEnvDecay = 0, _keynumToVolEnvHold = 0, _keynumToVolEnvDecay = 0;
    std::int16_t _modLfoToPitch = 0, _vibLfoToPitch = 0, _modEnvToPitch = 0;        // cents
    Synthesis::PanComponent _pan;
    Components::Generators::SampleGenerator _gen;
    Descriptors::EnvelopeDescriptor _modEnv, _velEnv;
    Descriptors::LfoDescriptor _modLfo, _vibLfo;
};

}
