/*
 * Carries a note from its start to its end and adds its sound to the synthesizer's working buffer.
 * Voice keeps the state and leaves the sound itself to the patch, which works on the
 * VoiceParameters. Configure must come before Start, and Process does nothing while the state is
 * Stopped. The mixing methods share mix1 and mix2, through which each block takes up the volume
 * where the last one ended.
 */
#include "Voice.h"
#include "Synthesizer.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Synthesis {

static constexpr float LOUDEST = 1000;                      // only a broken bank goes beyond it, or makes sound that is no number

void VoiceParameters::Reset() {
    noteOffPending = false;
    pitchOffset = 0;
    volOffset = 0;
    pData = {};
    mix1 = mix2 = 0;
}

void VoiceParameters::MixMonoToMonoInterp(int startIndex, float volume) {
    float* __restrict const out = synthParams->synth.WorkingBuffer().data() + startIndex;
    const float* __restrict const in = blockBuffer.data();
    // The last sample has i + 1 == BLOCK and so reaches the new volume: from 0.2 to 0.6, the
    // middle of the block is at 0.4 and its end at 0.6. A jump between blocks would click.
    const float from = mix1, step = (volume - mix1) / BLOCK;
    for (int i = 0; i < BLOCK; ++i) out[i] += in[i] * (from + step * float(i + 1));
    mix1 = volume;
}

void VoiceParameters::MixMonoToStereoInterp(int startIndex, float leftVol, float rightVol) {
    float* __restrict const out = synthParams->synth.WorkingBuffer().data() + startIndex;
    const float* __restrict const in = blockBuffer.data();
    const float left = mix1, right = mix2, leftStep = (leftVol - mix1) / BLOCK, rightStep = (rightVol - mix2) / BLOCK;
    for (int i = 0; i < BLOCK; ++i) {
        out[i * 2] += in[i] * (left + leftStep * float(i + 1));
        out[i * 2 + 1] += in[i] * (right + rightStep * float(i + 1));
    }
    mix1 = leftVol;
    mix2 = rightVol;
}

void VoiceParameters::Mix(int startIndex, float volume, PanComponent pan) {
    // The negation also catches a volume that is NaN, as comparing with NaN gives false. Returning
    // here leaves mix1 and mix2 as they were.
    if (!(std::abs(volume) <= LOUDEST) || !std::isfinite(blockBuffer.back())) return;
    if (synthParams->synth.AudioChannels() == 2) MixMonoToStereoInterp(startIndex, volume * pan.Left, volume * pan.Right);
    else MixMonoToMonoInterp(startIndex, volume);
}

std::string VoiceParameters::ToText() const {
    static constexpr const char* STATES[] = {"Stopped", "Stopping", "Playing"};
    return Util::Format("Channel: %d, Key: %d, Velocity: %d, State: %s", channel, note, velocity, STATES[int(state)]);
}

// Leaves the state alone, and Start ignores a voice that is not Stopped. Channel and note also
// tell VoiceManager where the voice is registered, so take it out of the registry before they
// change.
void Voice::Configure(int channel, int note, int velocity, const Synthesis::Patch* patch, SynthParameters* synthParams) {
    _voiceparams.Reset();
    _voiceparams.channel = channel;
    _voiceparams.note = note;
    _voiceparams.velocity = velocity;
    _voiceparams.synthParams = synthParams;
    for (auto& place : _voiceparams.generatorParams) place.interpolation = Synthesizer::InterpolationMode;
    _patch = patch;
}

void Voice::Start() {
    if (_voiceparams.state == VoiceStateEnum::Stopped && _patch->Start(_voiceparams)) _voiceparams.state = VoiceStateEnum::Playing;
}

void Voice::Stop() {
    if (_voiceparams.state != VoiceStateEnum::Playing) return;
    // Set before the patch is called, so a state that the patch sets in Stop remains.
    _voiceparams.state = VoiceStateEnum::Stopping;
    _patch->Stop(_voiceparams);
}

void Voice::Process(int startIndex, int endIndex) {
    if (_voiceparams.state != VoiceStateEnum::Stopped) _patch->Process(_voiceparams, startIndex, endIndex);
}

std::string Voice::ToText() const { return _voiceparams.ToText() + ", PatchName: " + (_patch ? _patch->Name() : "null"); }

}
