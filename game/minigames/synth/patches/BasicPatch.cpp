/*
 * Plays a voice from one generator, one envelope and one LFO. Load sets these up, Start prepares a
 * voice from them, Process renders it block by block, and Stop lets it fade or run out. What
 * changes while playing lives in VoiceParameters, so the const methods can serve many voices.
 */
#include "BasicPatch.h"
#include "game/minigames/synth/synthesis/Synthesizer.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Bank::Patches {

using Components::EnvelopeStateEnum;
using Components::GeneratorStateEnum;
using namespace Synthesis;

float VolumeOf(const VoiceParameters& voice) {
    const float volume = voice.synthParams->volume.Combined() / 16383.0f;
    // Squared, so half the controller value gives a quarter of the loudness factor.
    return volume * volume * (voice.velocity / 127.0f) * voice.synthParams->synth.MixGain();
}

double Vibrato(VoiceParameters& voice) {
    // A factor of 1 leaves the pitch alone; the LFO stands still meanwhile.
    if (voice.synthParams->modRange.Combined() == 0) return 1;
    voice.lfos[0].Increment(BLOCK);
    return SynthHelper::CentsToPitch(int(voice.lfos[0].Value * voice.synthParams->currentMod));
}

void BasicPatch::Load(const Descriptors::DescriptorList& description, AssetManager& assets) {
    _gen = Need(description.GenDescriptions, 0, *this).ToGenerator(assets);
    _env = Need(description.EnvelopeDescriptions, 0, *this);
    _lfo = Need(description.LfoDescriptions, 0, *this);
}

bool BasicPatch::Start(VoiceParameters& voice) const {
    const int rate = voice.synthParams->synth.SampleRate();
    const float velocity = voice.velocity / 127.0f;
    voice.generatorParams[0].QuickSetup(*_gen);
    voice.envelopes[0].QuickSetup(rate, velocity, _env);
    voice.lfos[0].QuickSetup(rate, _lfo);
    // A sum in cents: with a KeyTrack of 100, twelve keys above the root add 1200, an octave.
    voice.pitchOffset = int(velocity * _gen->VelocityTrack) + (voice.note - _gen->RootKey) * _gen->KeyTrack + _gen->Tune + voice.synthParams->Tuning();
    voice.volOffset = VolumeOf(voice);
    return voice.generatorParams[0].currentState != GeneratorStateEnum::Finished && voice.envelopes[0].CurrentState() != EnvelopeStateEnum::None;
}

void BasicPatch::Process(VoiceParameters& voice, int startIndex, int endIndex) const {
    const SynthParameters& channel = *voice.synthParams;
    const double increment = SynthHelper::CentsToPitch(channel.currentPitch + voice.pitchOffset) * _gen->Period * _gen->Frequency / channel.synth.SampleRate();
    // The index counts output values of all channels, so a block moves it by BLOCK times their
    // number.
    for (; startIndex < endIndex; startIndex += BLOCK * channel.synth.AudioChannels()) {
        voice.envelopes[0].Increment(BLOCK);
        _gen->GetValues(voice.generatorParams[0], voice.blockBuffer.data(), increment * Vibrato(voice));
        voice.Mix(startIndex, voice.volOffset * channel.currentVolume * voice.envelopes[0].Value, channel.currentPan);
        // Asked after mixing, so the last block is still heard.
        if (voice.envelopes[0].CurrentState() == EnvelopeStateEnum::None || voice.generatorParams[0].currentState == GeneratorStateEnum::Finished) {
            voice.state = VoiceStateEnum::Stopped;
            return;
        }
    }
}

void BasicPatch::Stop(VoiceParameters& voice) const {
    _gen->Release(voice.generatorParams[0]);
    // A one-shot sound plays to its end, so its envelope is not released.
    if (_gen->LoopMode != Components::LoopModeEnum::OneShot) voice.envelopes[0].Release(SynthConstants::NonAudible);
}

}
