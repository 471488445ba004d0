/*
 * Plays a note by letting one generator's output, scaled by an envelope, move the phase of
 * another. Load takes the settings, both generators, their envelopes and an LFO from a
 * description; Start puts a voice's phases and envelopes in place; Process renders blocks until
 * the first envelope has ended, and Stop only begins the release. Playing leaves the patch
 * unchanged, so whatever differs between notes lives in the voice. Its pData slots hold the
 * carrier phase, the modulator phase, the last sample and the modulation depth, in that order.
 */
#include "Fm2Patch.h"
#include "game/minigames/synth/synthesis/Synthesizer.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Bank::Patches {

using Components::Generators::Generator;
using namespace Synthesis;

SyncMode Fm2Patch::GetSyncModeFromString(const std::string& name) {
    if (name == "hard") return SyncMode::Hard;
    if (name == "soft") return SyncMode::Soft;
    throw std::runtime_error("Invalid sync mode: " + name + ".");
}

std::string Fm2Patch::ToText() const { return "Fm2Patch: " + Name() + ", GeneratorCount: 2, SyncMode: " + (_sync == SyncMode::Hard ? "Hard" : "Soft"); }

void Fm2Patch::Load(const Descriptors::DescriptorList& description, AssetManager& assets) {
    const auto* const settings = description.FindCustomDescriptor("fm2c");
    if (!settings) throw std::runtime_error("The patch: " + Name() + " has no fm2c descriptor.");
    _cIndex = settings->Get<double>(0);
    _mIndex = settings->Get<double>(1);
    _feedBack = settings->Get<double>(2);
    _sync = GetSyncModeFromString(settings->Get<std::string>(3));
    // The order in the description decides the roles: entry 0 is the carrier, entry 1 the
    // modulator, for generators and envelopes alike.
    for (std::size_t i = 0; i < 2; ++i) {
        auto generator = Need(description.GenDescriptions, i, *this).ToGenerator(assets);
        // Process lets phases run past the loop end within a block and wraps them only afterwards,
        // so both waves must go on without a stop.
        if (generator->LoopMode != Components::LoopModeEnum::Continuous) throw std::runtime_error("Fm2 patches must have continuous generators with wrapping bounds.");
        (i ? _mGen : _cGen) = std::move(generator);
        (i ? _mEnv : _cEnv) = Need(description.EnvelopeDescriptions, i, *this);
    }
    _lfo = Need(description.LfoDescriptions, 0, *this);
}

bool Fm2Patch::Start(VoiceParameters& voice) const {
    const int rate = voice.synthParams->synth.SampleRate();
    voice.pData[0].double1 = _cGen->LoopStartPhase;
    voice.pData[1].double1 = _mGen->LoopStartPhase;
    voice.envelopes[0].QuickSetup(rate, voice.velocity / 127.0f, _cEnv);
    voice.envelopes[1].QuickSetup(rate, voice.velocity / 127.0f, _mEnv);
    voice.lfos[0].QuickSetup(rate, _lfo);
    voice.pitchOffset = voice.synthParams->Tuning();
    voice.volOffset = VolumeOf(voice);
    return voice.envelopes[0].CurrentState() != Components::EnvelopeStateEnum::None;
}

void Fm2Patch::Process(VoiceParameters& voice, int startIndex, int endIndex) const {
    const SynthParameters& channel = *voice.synthParams;
    // Phase advance per sample. Note 72 with root key 60, KeyTrack 100 and no tuning gives 1200
    // cents, an octave, so the wave runs at twice its own frequency, times the index.
    const auto incrementOf = [&](const Generator& wave, double index) {
        const int cents = (voice.note - wave.RootKey) * wave.KeyTrack + wave.Tune + voice.pitchOffset + channel.currentPitch;
        return SynthHelper::CentsToPitch(cents) * wave.Period * wave.Frequency * index / channel.synth.SampleRate();
    };
    // Keeps the overshoot, so that the wave goes on smoothly: with a loop from 0 to 1, a phase of
    // 2.25 becomes 0.25.
    const auto wrap = [](double phase, const Generator& wave) {
        const double start = wave.LoopStartPhase, end = wave.LoopEndPhase;
        return phase < end ? phase : start + std::fmod(phase - end, end - start);
    };
    const double carrierIncrement = incrementOf(*_cGen, _cIndex), modulatorIncrement = incrementOf(*_mGen, _mIndex);
    double &carrier = voice.pData[0].double1, &modulator = voice.pData[1].double1, &last = voice.pData[2].double1;
    float& depth = voice.pData[3].float1;
    for (; startIndex < endIndex; startIndex += BLOCK * channel.synth.AudioChannels()) {
        const double bend = Vibrato(voice);
        voice.envelopes[0].Increment(BLOCK);
        voice.envelopes[1].Increment(BLOCK);
        // The depth moves in a straight line to the envelope's new value, because a jump at each
        // block would be heard as clicks.
        const float target = voice.envelopes[1].Value, step = (target - depth) / BLOCK;
        for (float& value : voice.blockBuffer) {
            depth += step;
            value = _cGen->GetValue(carrier + depth * _mGen->GetValue(modulator + last * _feedBack));
            last = value;
            carrier += carrierIncrement * bend;
            modulator += modulatorIncrement * bend;
        }
        // Sets the exact value, so that rounding in the many small steps does not pile up from
        // block to block.
        depth = target;
        voice.Mix(startIndex, voice.volOffset * channel.currentVolume * voice.envelopes[0].Value, channel.currentPan);
        // Soft sync wraps each phase by itself. Hard sync leaves the modulator alone until the
        // carrier has passed its end, then sends both back to their loop starts.
        if (_sync == SyncMode::Soft) carrier = wrap(carrier, *_cGen), modulator = wrap(modulator, *_mGen);
        else if (carrier >= _cGen->LoopEndPhase) carrier = _cGen->LoopStartPhase, modulator = _mGen->LoopStartPhase;
        if (voice.envelopes[0].CurrentState() == Components::EnvelopeStateEnum::None) {
            voice.state = VoiceStateEnum::Stopped;
            return;
        }
    }
}

// The voice sounds on after this. Process stops it once envelope 0, which sets the loudness, has
// run out; envelope 1 only shapes the timbre.
void Fm2Patch::Stop(VoiceParameters& voice) const {
    voice.envelopes[0].Release(SynthConstants::NonAudible);
    voice.envelopes[1].Release(SynthConstants::DenormLimit);
}

}
