#pragma once
#include "BasicPatch.h"

namespace MIDISynthesis::Bank::Patches {

/// Whether both waves run for themselves, or the second begins anew with each cycle of the first.
enum class SyncMode { Soft, Hard };

/// A wave whose phase is moved by a second one: bells, wood and much else.
class Fm2Patch : public Synthesis::Patch {
public:
    using Patch::Patch;
    SyncMode SynchronizationMethod() const { return _sync; }
    double ModulationIndex() const { return _mIndex; }
    double CarrierIndex() const { return _cIndex; }
    static SyncMode GetSyncModeFromString(const std::string& name);

    std::string ToText() const override;
    void Process(Synthesis::VoiceParameters& voice, int startIndex, int endIndex) const override;
    bool Start(Synthesis::VoiceParameters& voice) const override;
    void Stop(Synthesis::VoiceParameters& voice) const override;
    void Load(const Descriptors::DescriptorList& description, AssetManager& assets) override;

private:
    SyncMode _sync = SyncMode::Soft;
    double _mIndex = 1, _cIndex = 1;                        // frequencies, as multiples of the note's
    double _feedBack = 0;                                   // how much of the last sample moves the second wave
    std::unique_ptr<Components::Generators::Generator> _cGen, _mGen;
    Descriptors::EnvelopeDescriptor _cEnv, _mEnv;
    Descriptors::LfoDescriptor _lfo;
};

}
