/*
 * Plays one sample through a filter, with an envelope and an LFO each for pitch, filter and
 * loudness. Load reads these from a description, Start sets up a voice and works out what stays
 * fixed for the note, Process renders block by block, and Stop begins the release. Load, Start and
 * Process index envelopes and LFOs by the same uses, so a description must list them in that
 * order. The voice ends when its loudness envelope or its sample does.
 */
#include "SfzPatch.h"
#include "BasicPatch.h"
#include "game/minigames/synth/synthesis/Synthesizer.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Bank::Patches {

using namespace Synthesis;
using Components::EnvelopeStateEnum;
using Components::GeneratorStateEnum;

void SfzPatch::Load(const Descriptors::DescriptorList& description, AssetManager& assets) {
    const auto* const settings = description.FindCustomDescriptor("sfzi");
    if (!settings) throw std::runtime_error("The patch: " + Name() + " has no sfzi descriptor.");
    ExclusiveGroupTarget = settings->Get<std::int32_t>(0);
    ExclusiveGroup = settings->Get<std::int32_t>(1);
    _sfzVolume = settings->Get<float>(2);
    _sfzPan = PanComponent(settings->Get<float>(3), PanFormulaEnum::Neg3dBCenter);
    _ampKeyTrack = settings->Get<float>(4);
    _ampRootKey = settings->Get<std::uint8_t>(5);
    _ampVelTrack = settings->Get<float>(6);
    const Descriptors::GeneratorDescriptor& wave = Need(description.GenDescriptions, 0, *this);
    if (wave.SamplerType != Components::WaveformEnum::SampleData) throw std::runtime_error("Sfz can only support sample data generators.");
    _gen = wave.ToGenerator(assets);
    for (std::size_t i = 0; i < USES; ++i) {
        _envelopes[i] = Need(description.EnvelopeDescriptions, i, *this);
        _lfos[i] = Need(description.LfoDescriptions, i, *this);
    }
    _filter = Need(description.FilterDescriptions, 0, *this);
}

bool SfzPatch::Start(VoiceParameters& voice) const {
    const int rate = voice.synthParams->synth.SampleRate();
    const float velocity = voice.velocity / 127.0f;
    voice.generatorParams[0].QuickSetup(*_gen);
    for (std::size_t i = 0; i < USES; ++i) {
        voice.envelopes[i].QuickSetup(rate, velocity, _envelopes[i]);
        voice.lfos[i].QuickSetup(rate, _lfos[i]);
    }
    voice.filters[0].QuickSetup(rate, voice.note, velocity, _filter);
    // The filter's starting cutoff is kept, because Process sets a new one for each block and must
    // always reckon from this one; otherwise the sweeps would add up.
    voice.pData[0].double1 = voice.filters[0].Cutoff();
    // With the filter off, zero depths let Process skip both sources.
    if (!voice.filters[0].Enabled()) voice.envelopes[FILTER].Depth = 0, voice.lfos[FILTER].Depth = 0;

    // In cents: seven keys above the root with a KeyTrack of 100 are 700, before velocity and
    // tuning are added.
    voice.pitchOffset = int(velocity * _gen->VelocityTrack) + (voice.note - _gen->RootKey) * _gen->KeyTrack + _gen->Tune + voice.synthParams->Tuning();
    // 16383 is the largest 14-bit value. The share is squared further down, so half the controller
    // gives a quarter of the level.
    const float volume = voice.synthParams->volume.Combined() / 16383.0f;
    // With full velocity tracking, a velocity of 64 costs about 11.9 dB, and 127 costs nothing.
    const double decibels = _sfzVolume + 40 * std::log10(velocity) * _ampVelTrack + _ampKeyTrack * (voice.note - _ampRootKey);
    // A linear factor, already with the synthesizer's gain; Process only multiplies it.
    voice.volOffset = volume * volume * voice.synthParams->synth.MixGain() * float(SynthHelper::DBtoLinear(decibels));
    return voice.generatorParams[0].currentState != GeneratorStateEnum::Finished && voice.envelopes[AMP].CurrentState() != EnvelopeStateEnum::None;
}

void SfzPatch::Stop(VoiceParameters& voice) const {
    _gen->Release(voice.generatorParams[0]);
    // A one-shot sample ignores the end of the key, so its envelopes must not be released.
    if (_gen->LoopMode == Components::LoopModeEnum::OneShot) return;
    voice.envelopes[PITCH].Release(SynthConstants::DenormLimit);
    voice.envelopes[FILTER].Release(SynthConstants::DenormLimit);
    voice.envelopes[AMP].Release(SynthConstants::NonAudible);
}

void SfzPatch::Process(VoiceParameters& voice, int startIndex, int endIndex) const {
    const SynthParameters& channel = *voice.synthParams;
    const double increment = SynthHelper::CentsToPitch(voice.pitchOffset + channel.currentPitch) * _gen->Frequency / channel.synth.SampleRate();
    const PanComponent pan(_sfzPan.Right * channel.currentPan.Right, _sfzPan.Left * channel.currentPan.Left);
    auto& envelopes = voice.envelopes;
    auto& lfos = voice.lfos;
    auto& filter = voice.filters[0];
    for (; startIndex < endIndex; startIndex += BLOCK * channel.synth.AudioChannels()) {
        // The modulation wheel deepens the vibrato, so the LFO may have to run even where the
        // patch gives it no depth.
        const double pitchDepth = lfos[PITCH].Depth + channel.currentMod;
        // A source without depth adds nothing and needn't run. The loudness envelope has no such
        // test, as it also ends the voice.
        for (const Use use : {PITCH, FILTER})
            if (envelopes[use].Depth != 0) envelopes[use].Increment(BLOCK);
        envelopes[AMP].Increment(BLOCK);
        if (pitchDepth != 0) lfos[PITCH].Increment(BLOCK);
        if (lfos[FILTER].Depth != 0) lfos[FILTER].Increment(BLOCK);
        // Here 1 is the neutral depth, not 0, since the depth is the base of a power below.
        if (lfos[AMP].Depth != 1) lfos[AMP].Increment(BLOCK);

        const int bend = SynthHelper::Truncate(lfos[PITCH].Value * pitchDepth + envelopes[PITCH].Value * envelopes[PITCH].Depth);
        _gen->GetValues(voice.generatorParams[0], voice.blockBuffer.data(), increment * SynthHelper::CentsToPitch(bend));
        if (filter.Enabled()) {
            const int cents = SynthHelper::Truncate(envelopes[FILTER].Value * envelopes[FILTER].Depth + lfos[FILTER].Value * lfos[FILTER].Depth);
            // 1200 cents double the kept cutoff: 1000 Hz becomes 2000.
            filter.SetCutoff(voice.pData[0].double1 * SynthHelper::CentsToPitch(cents));
            if (filter.CoeffNeedsUpdating()) filter.ApplyFilterInterp(voice.blockBuffer, channel.synth.SampleRate());
            else filter.ApplyFilter(voice.blockBuffer);
        }
        // The LFO swings the level evenly in decibels: with a depth of 2, values from -1 to 1 give
        // factors from 0.5 to 2.
        const double level = voice.volOffset * channel.currentVolume * envelopes[AMP].Value * std::pow(lfos[AMP].Depth, lfos[AMP].Value);
        voice.Mix(startIndex, float(level), pan);
        if (envelopes[AMP].CurrentState() == EnvelopeStateEnum::None || voice.generatorParams[0].currentState == GeneratorStateEnum::Finished) {
            voice.state = VoiceStateEnum::Stopped;
            return;
        }
    }
}

}
