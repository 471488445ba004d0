#pragma once
#include "Patch.h"
#include "SynthConstants.h"
#include "SynthParameters.h"
#include "game/minigames/synth/components/Envelope.h"
#include "game/minigames/synth/components/Filter.h"
#include "game/minigames/synth/components/Generator.h"
#include "game/minigames/synth/components/Lfo.h"
#include <array>

namespace MIDISynthesis::Synthesis {

enum class VoiceStateEnum { Stopped, Stopping, Playing };

/// All that belongs to one sounding note. What the components are for is up to the patch.
struct VoiceParameters {
    template <class T> using Components = std::array<T, SynthConstants::MaxVoiceComponents>;
    /// Room for the patch's own numbers.
    union UnionData {
        double double1 = 0;
        struct { float float1, float2; };
        struct { std::int32_t int1, int2; };
    };

    int channel = 0, note = 0, velocity = 0;
    bool noteOffPending = false;                            ///< its key was let go while the hold pedal was down
    VoiceStateEnum state = VoiceStateEnum::Stopped;
    int pitchOffset = 0;                                    ///< cents, settled when the note starts
    float volOffset = 0;                                    ///< loudness, likewise, in the patch's unit
    std::array<float, SynthConstants::DefaultBlockSize> blockBuffer{};
    Components<UnionData> pData{};
    SynthParameters* synthParams = nullptr;                 ///< the channel
    Components<Bank::Components::Generators::GeneratorParameters> generatorParams;
    Components<Bank::Components::Envelope> envelopes;
    Components<Bank::Components::Filter> filters;
    Components<Bank::Components::Lfo> lfos;
    float mix1 = 0, mix2 = 0;                               ///< how loud each side was at the end of the last block

    float CombinedVolume() const { return mix1 + mix2; }
    void Reset();
    /// Adds the block to the synthesizer's working buffer, on the way from the last volume to this one.
    void MixMonoToMonoInterp(int startIndex, float volume);
    void MixMonoToStereoInterp(int startIndex, float leftVol, float rightVol);
    /// One of these, as the synthesizer has one channel or two.
    void Mix(int startIndex, float volume, PanComponent pan);
    std::string ToText() const;
};

/// Plays one note of a patch. The synthesizer has a fixed number of them and uses them again and again.
class Voice {
public:
    const Synthesis::Patch* Patch() const { return _patch; }
    VoiceParameters& VoiceParams() { return _voiceparams; }
    const VoiceParameters& VoiceParams() const { return _voiceparams; }

    void Configure(int channel, int note, int velocity, const Synthesis::Patch* patch, SynthParameters* synthParams);
    void Start();
    void Stop();
    void StopImmediately() { _voiceparams.state = VoiceStateEnum::Stopped; }
    void Process(int startIndex, int endIndex);
    std::string ToText() const;

private:
    friend class VoiceManager;
    const Synthesis::Patch* _patch = nullptr;
    VoiceParameters _voiceparams;
    Voice* _next = nullptr;                                 // of the same note, in the registry
};

}
