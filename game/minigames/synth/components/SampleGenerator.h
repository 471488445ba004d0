#pragma once
#include "Generator.h"
#include "game/minigames/synth/formats/PcmData.h"

namespace MIDISynthesis {
class AssetManager;
}

namespace MIDISynthesis::Bank::Components::Generators {

/// Plays a recorded sound of the bank.
class SampleGenerator : public Generator {
public:
    /// To be filled by hand; Settle then ends it.
    SampleGenerator();
    /// Of the sample that the description names; what it leaves open is taken from there.
    SampleGenerator(const Descriptors::GeneratorDescriptor& description, const AssetManager& assets);

    std::shared_ptr<const Wave::PcmData> Samples;

    /// Brings all bounds into the data, so that playing needs no checks. Throws for a rate that cannot be played.
    void Settle();
    float GetValue(double phase) const override { return (*Samples)[int(phase)]; }

private:
    void Fill(GeneratorParameters& at, float* block, double increment, int count) const override;
    template <int BITS> void Interpolate(GeneratorParameters& at, float* block, double increment, int count) const;
};

}
