/*
 * Turns MIDI messages into sound, one buffer at a time. Enqueue files messages under a micro
 * buffer; GetNext applies those of each micro buffer in turn, lets the active voices add their
 * sound to that stretch and frees the voices that have ended. A message changes either the state
 * of a channel, which its voices read as they play, or the voices themselves. Many methods take
 * the same lock and call each other while they hold it, so it has to be one that a thread can take
 * again. Voices point into the bank's patches, so they have to be silenced before the bank
 * changes.
 */
#include "Synthesizer.h"
#include "game/minigames/synth/bank/PatchBank.h"
#include "game/minigames/synth/patches/MultiPatch.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Synthesis {

static constexpr int MinSampleRate = 8000, MaxSampleRate = 96000;
static constexpr std::size_t LongestQueue = 4096;
// Counted from 0, so this is MIDI's channel 10.
static constexpr int DrumChannel = 9;

static int InRange(const char* name, int value, int min, int max) {
    if (value < min || value > max) throw std::invalid_argument(Util::Format("Invalid paramater: (%s) Valid ranges are %d to %d", name, min, max));
    return value;
}

// Throws for a channel count or sample rate out of range, but quietly bounds the polyphony and the
// buffer size.
Synthesizer::Synthesizer(int sampleRate, int audioChannels, int bufferSize, int bufferCount, int polyphony)
    : _voiceManager(SynthHelper::Clamp(polyphony, MinPolyphony, MaxPolyphony)), _audioChannels(InRange("audioChannels", audioChannels, 1, 2)),
      _sampleRate(InRange("sampleRate", sampleRate, MinSampleRate, MaxSampleRate)) {
    // The bounds are times, so they depend on the rate: at 44100 they are 44 and 2205 frames.
    bufferSize = SynthHelper::Clamp(bufferSize, int(sampleRate * MinBufferSize), int(sampleRate * MaxBufferSize));
    // Rounded up to whole blocks, since voices render 64 frames at a time: 1000 becomes 16 * 64 =
    // 1024.
    _microBufferSize = (bufferSize + DefaultBlockSize - 1) / DefaultBlockSize * DefaultBlockSize;
    // One count of messages for each micro buffer. The size of this list is also where the number
    // of micro buffers is kept.
    _midiEventCounts.resize(std::size_t(std::max(1, bufferCount)));
    // Enqueue stops at this length, so adding a message never has to move the queue.
    _midiEventQueue.reserve(LongestQueue);
    _sampleBuffer.resize(std::size_t(_microBufferSize * audioChannels) * _midiEventCounts.size());
    for (int i = 0; i < DefaultChannelCount; ++i) _synthChannels.push_back(std::make_unique<SynthParameters>(*this));
}

void Synthesizer::SetAudioChannelCount(int channels) {
    const Lock guard(_lock);
    _audioChannels = SynthHelper::Clamp(channels, 1, 2);
    // The buffer changes its size, and with it the number of bytes that GetNext(buffer) writes.
    // Sound already rendered in it is lost.
    _sampleBuffer.assign(std::size_t(_microBufferSize * _audioChannels) * _midiEventCounts.size(), 0);
}

int Synthesizer::ActiveVoices() const {
    const Lock guard(_lock);
    return int(_voiceManager.ActiveVoices().size());
}
int Synthesizer::FreeVoices() const {
    const Lock guard(_lock);
    return _voiceManager.FreeVoices();
}
VoiceStealEnum Synthesizer::VoiceStealMethod() const {
    const Lock guard(_lock);
    return _voiceManager.StealingMethod;
}
void Synthesizer::SetVoiceStealMethod(VoiceStealEnum method) {
    const Lock guard(_lock);
    _voiceManager.StealingMethod = method;
}
void Synthesizer::SetMasterVolume(float volume) {
    const Lock guard(_lock);
    // GetNext(buffer) multiplies by this before it limits the samples, so values above 1 can cut
    // off loud peaks.
    _mainVolume = SynthHelper::Clamp(volume, 0.0f, 3.0f);
}
void Synthesizer::SetMixGain(float gain) {
    const Lock guard(_lock);
    _synthGain = std::max(gain, 0.05f);
}

// The bank

std::shared_ptr<const Bank::PatchBank> Synthesizer::SoundBank() const {
    // The caller gets a share of the bank, which stays alive for it even if another is loaded
    // meanwhile.
    const Lock guard(_lock);
    return _bank;
}

// The bank is built before ChangeBank takes the lock, so sound can go on while it loads.
void Synthesizer::LoadBank(const Util::IResource& resource) { LoadBank(std::make_shared<Bank::PatchBank>(resource)); }

void Synthesizer::LoadBank(std::shared_ptr<const Bank::PatchBank> bank) {
    if (!bank) throw std::invalid_argument("The parameter bank was null.");
    ChangeBank(bank);
}
void Synthesizer::UnloadBank() {
    std::shared_ptr<const Bank::PatchBank> none;
    ChangeBank(none);
}
void Synthesizer::ChangeBank(std::shared_ptr<const Bank::PatchBank>& bank) {
    const Lock guard(_lock);
    // Voices hold plain pointers to patches of the old bank, so they are stopped and freed before
    // it is swapped out. Without a bank no note can have started.
    if (_bank) NoteOffAll(true);
    _voiceManager.UnloadPatches();
    _bank.swap(bank);                                       // the caller frees the old one, behind the lock
}

// Messages

bool Synthesizer::Enqueue(const MidiMessage& message, int microBuffer) {
    const Lock guard(_lock);
    if (_midiEventQueue.size() == LongestQueue) return false;
    _midiEventQueue.push_back(message);
    ++_midiEventCounts[std::size_t(microBuffer)];
    return true;
}

std::vector<MidiMessage> Synthesizer::WaitingMessages() const {
    const Lock guard(_lock);
    return _midiEventQueue;
}
bool Synthesizer::HasWaitingMessages() const {
    const Lock guard(_lock);
    return !_midiEventQueue.empty();
}
bool Synthesizer::IsIdle() const {
    // One lock covers both questions, so no message can turn into a voice between them.
    const Lock guard(_lock);
    return _midiEventQueue.empty() && _voiceManager.ActiveVoices().empty();
}

void Synthesizer::ProcessMidiMessage(int channel, int command, int data1, int data2) {
    // A bad channel or first data byte drops the message, while the second is only bounded.
    // Commands without a case below, such as note aftertouch, do nothing.
    if (channel < 0 || channel >= DefaultChannelCount || data1 < 0 || data1 > 127) return;
    const auto value = std::uint8_t(SynthHelper::Clamp(data2, 0, 127));
    const Lock guard(_lock);
    SynthParameters& state = *_synthChannels[std::size_t(channel)];
    switch (command) {
    case 0x80: return NoteOff(channel, data1);
    case 0x90: return value == 0 ? NoteOff(channel, data1) : NoteOn(channel, data1, value);
    case 0xB0: return Control(state, channel, data1, value);
    case 0xC0: state.program = std::uint8_t(data1); return;
    case 0xD0: state.channelAfterTouch = std::uint8_t(data1); return;
    case 0xE0:
        // The second data byte is the coarse one: 0 and 64 combine to 64 * 128 = 8192, no bend.
        state.pitchBend = {value, std::uint8_t(data1)};
        state.UpdateCurrentPitch();
        return;
    }
}

void Synthesizer::Control(SynthParameters& channel, int index, int controller, std::uint8_t value) {
    // Chosen earlier by controllers 101 and 100, this says what data entry sets: 0 the bend range,
    // 1 the fine tuning, 2 the coarse tuning. Other numbers, 0x3FFF among them, make data entry do
    // nothing.
    const int parameter = channel.rpn.Combined();
    const bool isOn = value > 63;
    switch (controller) {
    case 0: {                                               // bank select
        // Drum banks are counted from DrumBank upwards. If the wanted bank is not loaded, or there
        // is no bank at all, the channel falls back to its standard one.
        const int standard = index == DrumChannel ? Bank::PatchBank::DrumBank : 0, wanted = standard + value;
        channel.bankSelect = std::uint8_t(_bank && _bank->IsBankLoaded(wanted) ? wanted : standard);
        return;
    }
    case 1: channel.modRange.SetCoarse(value); return channel.UpdateCurrentMod();
    case 33: channel.modRange.SetFine(value); return channel.UpdateCurrentMod();
    case 6:                                                 // data entry
        if (parameter == 0) channel.pitchBendRangeCoarse = value, channel.UpdateCurrentPitch();
        else if (parameter == 1) channel.masterFineTune.SetCoarse(value);
        else if (parameter == 2) channel.masterCoarseTune = std::int16_t(value - 64);
        return;
    case 38:
        if (parameter == 0) channel.pitchBendRangeFine = value, channel.UpdateCurrentPitch();
        else if (parameter == 1) channel.masterFineTune.SetFine(value);
        return;
    case 7: return channel.volume.SetCoarse(value);
    case 39: return channel.volume.SetFine(value);
    case 10: channel.pan.SetCoarse(value); return channel.UpdateCurrentPan();
    case 42: channel.pan.SetFine(value); return channel.UpdateCurrentPan();
    case 11: channel.expression.SetCoarse(value); return channel.UpdateCurrentVolume();
    case 43: channel.expression.SetFine(value); return channel.UpdateCurrentVolume();
    case 64:
        // Only a pedal that was down releases the waiting notes; repeated messages for a raised
        // pedal do nothing.
        if (!isOn && channel.holdPedal) ReleaseHoldPedal(index);
        channel.holdPedal = isOn;
        return;
    case 68: channel.legatoPedal = isOn; return;
    // These choose a parameter of another numbering, so data entry that follows must not reach the
    // one chosen before.
    case 98: case 99: return channel.rpn.SetCombined(0x3FFF);
    case 100: return channel.rpn.SetFine(value);
    case 101: return channel.rpn.SetCoarse(value);
    case 120: return NoteOffAll(true);
    // Resets less than ResetControllers does: volume, pan, program, bank, bend range and tuning
    // stay as they are.
    case 121:
        channel.expression.SetCombined(0x3FFF);
        channel.modRange.SetCombined(0);
        if (channel.holdPedal) ReleaseHoldPedal(index);
        channel.holdPedal = channel.legatoPedal = false;
        channel.rpn.SetCombined(0x3FFF);
        channel.pitchBend.SetCombined(0x2000);
        channel.channelAfterTouch = 0;
        channel.UpdateCurrentPitch();
        channel.UpdateCurrentVolume();
        return channel.UpdateCurrentMod();
    case 123: return NoteOffAll(false);
    }
}

void Synthesizer::NoteOn(int channel, int note, int velocity) {
    if (channel < 0 || channel >= DefaultChannelCount || note < 0 || note >= DefaultKeyCount) return;
    const Lock guard(_lock);
    // Without a bank, or without a patch for the channel's program, the note is passed over and
    // sounding ones go on.
    const Patch* const patch = GetProgram(channel);
    if (!patch) return;
    velocity = SynthHelper::Clamp(velocity, 1, 127);
    int count = 1;
    _layerList[0] = patch;
    // A MultiPatch plays nothing itself but puts the patches that fit this key and velocity into
    // the list. Other patches are their own single layer.
    if (const auto* const parts = dynamic_cast<const Bank::Patches::MultiPatch*>(patch)) count = parts->FindPatches(channel, note, velocity, _layerList);
    const std::span layers(_layerList.data(), std::size_t(count));

    // Voices still sounding on this key begin to fade and leave the registry, so the next note off
    // reaches only the new ones.
    _voiceManager.EachOf(channel, note, [](Voice& voice) { voice.Stop(); });
    _voiceManager.RemoveFromRegistry(channel, note);
    // Groups are silenced before any new voice starts. Otherwise layers of this same note could
    // silence each other when they share a group.
    for (const Patch* const layer : layers)
        if (layer->ExclusiveGroupTarget != 0)
            for (Voice* const voice : _voiceManager.ActiveVoices())
                if (voice->Patch() && voice->Patch()->ExclusiveGroup == layer->ExclusiveGroupTarget) Release(*voice);
    for (const Patch* const layer : layers) {
        Voice* const voice = _voiceManager.GetFreeVoice();
        // With no voice to be had, the remaining layers stay silent.
        if (!voice) break;
        // The registry is handed only the voice, so channel and note have to be set in it first.
        voice->Configure(channel, note, velocity, layer, _synthChannels[std::size_t(channel)].get());
        _voiceManager.AddToRegistry(*voice);
        _voiceManager.MakeActive(*voice);
        voice->Start();
    }
}

void Synthesizer::NoteOff(int channel, int note) {
    if (channel < 0 || channel >= DefaultChannelCount || note < 0 || note >= DefaultKeyCount) return;
    const Lock guard(_lock);
    const bool isHeld = _synthChannels[std::size_t(channel)]->holdPedal;
    _voiceManager.EachOf(channel, note, [&](Voice& voice) {
        // With the pedal down the voice sounds on and stays in the registry, marked for
        // ReleasePending to end it later.
        if (isHeld) voice.VoiceParams().noteOffPending = true;
        else voice.Stop();
    });
    if (!isHeld) _voiceManager.RemoveFromRegistry(channel, note);
}

// The voice may still fade out, so it stays among the active ones until GetNext finds it stopped.
// Loops over the active voices can therefore call this.
void Synthesizer::Release(Voice& voice) {
    voice.Stop();
    _voiceManager.RemoveFromRegistry(voice);
}

void Synthesizer::NoteOffAll(bool immediate) {
    const Lock guard(_lock);
    if (immediate) {
        _voiceManager.ClearRegistry();
        // MakeFree takes the voice off the active list, so the front is a new one each round and
        // the loop comes to an end.
        while (!_voiceManager.ActiveVoices().empty()) {
            Voice& voice = *_voiceManager.ActiveVoices().front();
            voice.StopImmediately();
            _voiceManager.MakeFree(voice);
        }
        return;
    }
    for (Voice* const voice : _voiceManager.ActiveVoices()) {
        // Voices that are already fading are left to finish.
        if (voice->VoiceParams().state != VoiceStateEnum::Playing) continue;
        if (voice->VoiceParams().synthParams->holdPedal) voice->VoiceParams().noteOffPending = true;
        else Release(*voice);
    }
}

// A negative channel stands for all channels.
void Synthesizer::ReleasePending(int channel) {
    for (Voice* const voice : _voiceManager.ActiveVoices())
        if (voice->VoiceParams().noteOffPending && (channel < 0 || voice->VoiceParams().channel == channel)) Release(*voice);
}
void Synthesizer::ReleaseAllHoldPedals() {
    const Lock guard(_lock);
    ReleasePending(-1);
}
void Synthesizer::ReleaseHoldPedal(int channel) {
    const Lock guard(_lock);
    ReleasePending(channel);
}

void Synthesizer::ResetSynthControls() {
    const Lock guard(_lock);
    for (const auto& channel : _synthChannels) channel->ResetControllers();
    // Has to follow the loop, as ResetControllers sets the bank of each channel to 0.
    _synthChannels[DrumChannel]->bankSelect = Bank::PatchBank::DrumBank;
    // The reset has raised the pedals without a message, so notes that waited for one have to be
    // let go here.
    ReleasePending(-1);
}
void Synthesizer::ResetPrograms() {
    const Lock guard(_lock);
    for (const auto& channel : _synthChannels) channel->program = 0;
}

// Sound

void Synthesizer::GetNext() {
    const Lock guard(_lock);
    // Voices add to what the buffer holds, so it has to start out silent.
    std::fill(_sampleBuffer.begin(), _sampleBuffer.end(), 0.0f);
    auto message = _midiEventQueue.begin();
    int start = 0;
    for (int& count : _midiEventCounts) {
        // Messages take effect at the start of their micro buffer; delta plays no part here. Each
        // count runs down to 0 and is thereby ready for new messages.
        for (; count > 0; --count, ++message) ProcessMidiMessage(message->channel, message->command, message->data1, message->data2);
        // Positions count single samples, not frames: 1024 frames in stereo take 2048 places.
        const int end = start + _microBufferSize * _audioChannels;
        for (std::size_t i = 0; i < _voiceManager.ActiveVoices().size();) {
            Voice& voice = *_voiceManager.ActiveVoices()[i];
            voice.Process(start, end);
            // The index moves on only past a voice that stays. A stopped one leaves the list, and
            // another may take its place at i.
            if (voice.VoiceParams().state != VoiceStateEnum::Stopped) { ++i; continue; }
            _voiceManager.RemoveFromRegistry(voice);
            _voiceManager.MakeFree(voice);
        }
        start = end;
    }
    // Erased only now, as message points into the queue throughout the loop.
    _midiEventQueue.erase(_midiEventQueue.begin(), message);
}

// Writes 16-bit samples, two bytes each, so the buffer must hold twice as many bytes as there are
// samples; this is not checked. The lock is held across both steps, so no other thread can render
// or resize in between.
void Synthesizer::GetNext(std::span<char> buffer) {
    const Lock guard(_lock);
    GetNext();
    for (std::size_t i = 0; i < _sampleBuffer.size(); ++i) {
        // At a volume of 1, a sample of 0.5 becomes 16384, while 1.0 would be 32768 and is held at
        // 32767.
        const auto value = std::uint16_t(std::int16_t(SynthHelper::Clamp(_sampleBuffer[i] * _mainVolume * 32768, -32768.0f, 32767.0f)));
        // For little-endian output the low byte goes to i * 2 and the high byte behind it;
        // otherwise they change places.
        buffer[i * 2 + !_littleEndian] = char(value);
        buffer[i * 2 + _littleEndian] = char(value >> 8);
    }
}

// Channels

const Patch* Synthesizer::GetProgram(int channel) const {
    // The channel is not checked here. The patch belongs to the bank, so the pointer is good only
    // as long as that bank is.
    const Lock guard(_lock);
    const SynthParameters& state = *_synthChannels[std::size_t(channel)];
    return _bank ? _bank->GetPatch(state.bankSelect, state.program) : nullptr;
}
std::string Synthesizer::GetProgramName(int channel) const {
    const Lock guard(_lock);
    const Patch* const patch = GetProgram(channel);
    return patch ? patch->Name() : "Null";
}
float Synthesizer::GetChannelVolume(int channel) const { return _synthChannels[std::size_t(channel)]->volume.Combined() / 16383.0f; }
float Synthesizer::GetChannelExpression(int channel) const { return _synthChannels[std::size_t(channel)]->expression.Combined() / 16383.0f; }
// Runs from -1 over 0 in the middle, 8192, to 8191 / 8192, just short of 1.
float Synthesizer::GetChannelPan(int channel) const { return float(_synthChannels[std::size_t(channel)]->pan.Combined() - 8192) / 8192.0f; }
float Synthesizer::GetChannelPitchBend(int channel) const { return float(_synthChannels[std::size_t(channel)]->pitchBend.Combined() - 8192) / 8192.0f; }
bool Synthesizer::GetChannelHoldPedalStatus(int channel) const { return _synthChannels[std::size_t(channel)]->holdPedal; }

}
