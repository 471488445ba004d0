/*
 * Joins a bank, a synthesizer and a sequencer to an audio source, which fetches its sound through
 * Read. Read hands out the working buffer frame by frame and calls Render when it is used up;
 * Render has the sequencer queue its messages, the synthesizer make the next block and the effect
 * change it. Install, SetEffect and SetPlaying change what Read uses, so they share its lock. The
 * stream player adds a stop in two stages, and the input player turns its song into a list of
 * messages without playing it.
 */
#include "MidiPlayers.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"
#include "game/minigames/synth/util/Resource.h"

using MIDISynthesis::Midi::MidiFile;
using MIDISynthesis::Util::TextAssetResource;

namespace External::MIDIPlayer {

// What all share

MidiPlayerBase::~MidiPlayerBase() {
    // The source must let go of the stream while the buffers and the synthesizer that Read uses
    // still exist; members die after this body.
    if (_audioSource) _audioSource->SetStream(nullptr);
}

/// Whatever is wrong, the log says with which file.
static auto ReadNamed(Ref<RawFile> file, const auto& read) {
    try {
        return read(TextAssetResource(file));
    } catch (const std::exception& problem) {
        throw std::runtime_error(file->Path() + ": " + problem.what());
    }
}
std::shared_ptr<const MidiPlayerBase::PatchBank> MidiPlayerBase::ReadBank(Ref<RawFile> bankFile) {
    return ReadNamed(bankFile, [](const TextAssetResource& bank) { return std::make_shared<PatchBank>(bank); });
}
MidiFile MidiPlayerBase::ReadSong(Ref<RawFile> midiFile) {
    return ReadNamed(midiFile, [](const TextAssetResource& song) { return MidiFile(song); });
}

void MidiPlayerBase::Install(std::unique_ptr<Synthesizer> synthesizer, std::unique_ptr<MidiSequencer> sequencer) {
    const Lock guard(_lock);
    // The effect's buffers get their size here, so that Render needn't allocate any.
    if (synthesizer)
        for (auto& side : _sides) side.resize(std::size_t(synthesizer->WorkingBufferSize()));
    _sequencer.swap(sequencer);                             // the old ones are freed behind the lock, the sequencer first
    _synthesizer.swap(synthesizer);
    // Beyond the end of any block, so the next Read renders a new one before it takes a frame.
    _bufferHead = INT_MAX;
    _isPlaying = _sequencer != nullptr;
}

void MidiPlayerBase::LoadBank(std::shared_ptr<const PatchBank> bank) {
    _bank = std::move(bank);
    if (_synthesizer) _synthesizer->LoadBank(_bank);
}

void MidiPlayerBase::SetEffect(std::unique_ptr<IAudioEffect> effect, float plain, float changed) {
    const Lock guard(_lock);
    // The old effect ends up in the parameter, which outlives the guard, so it is freed without
    // keeping Read waiting.
    _effect.swap(effect);
    _plain = plain, _changed = changed;
    _isOther = true;
}

void MidiPlayerBase::SetPlaying(bool isPlaying) {
    const Lock guard(_lock);
    _isPlaying = isPlaying;
}

void MidiPlayerBase::PlaySource() {
    if (!_audioSource || _audioSource->IsPlaying()) return;
    _audioSource->SetStream(this);
    _audioSource->Play();
}
void MidiPlayerBase::StopSource() {
    if (_audioSource) _audioSource->Stop();
}

int MidiPlayerBase::Read(float* stereo, int frames) noexcept {
    const Lock guard(_lock);
    // Install sets both or neither, so a sequencer implies a synthesizer.
    if (!_isPlaying || !_sequencer) return 0;
    const int channels = _synthesizer->AudioChannels(), length = _synthesizer->MicroBufferSize();
    // The head outlives the call, so requests needn't match blocks: with blocks of 1024, a request
    // of 1500 from head 0 takes one block and 476 frames of the next, and the following call goes
    // on at 476.
    for (int frame = 0; frame < frames; ++frame, ++_bufferHead) {
        if (_bufferHead >= length) {
            // Checked just between blocks. The head stays at the end, so the first call after the
            // sequencer plays again renders at once.
            if (!_sequencer->IsPlaying() && _synthesizer->IsIdle()) break;     // silence, until something is to be played again
            Render();
            _bufferHead = 0;
        }
        const float* const from = _synthesizer->WorkingBuffer().data() + _bufferHead * channels;
        stereo[frame * 2] = from[0];
        // With one channel this is the same sample as from[0], so mono is heard on both sides.
        stereo[frame * 2 + 1] = from[channels - 1];
    }
    return frames;
}

/// The next block. Where an effect comes or goes, it begins as the last one ended: a step would click.
void MidiPlayerBase::Render() {
    std::vector<float>& sound = _synthesizer->WorkingBuffer();
    const auto channels = std::size_t(_synthesizer->AudioChannels());
    // Saved first, because GetNext overwrites the buffer with the new block.
    const float last[2] = {sound[sound.size() - channels], sound.back()};
    // The queue must be filled before GetNext, or the messages would miss the block they belong
    // to.
    _sequencer->FillMidiEventQueue();
    _synthesizer->GetNext();
    if (_effect) ApplyEffect();
    // Cleared after ApplyEffect, which looks at the flag too.
    if (!std::exchange(_isOther, false)) return;
    const float steps[2] = {last[0] - sound[0], last[1] - sound[channels - 1]};
    // The difference fades out evenly over the block: if the last one ended at 0.5 and this begins
    // at 0.1, 0.4 is added at the start and 0.2 in the middle.
    for (std::size_t i = 0; i < sound.size(); ++i) sound[i] += steps[i % channels] * (1 - float(i) / float(sound.size()));
}

// The effect works on copies split by channel, so the plain sound is still in the buffer for the
// mix at the end. Sample 5 of a stereo buffer is frame 2 on the right.
void MidiPlayerBase::ApplyEffect() {
    std::vector<float>& sound = _synthesizer->WorkingBuffer();
    const auto channels = std::size_t(_synthesizer->AudioChannels()), frames = sound.size() / channels;
    for (std::size_t i = 0; i < sound.size(); ++i)          // a new one hears it softly at first, and gives that back later
        _sides[i % channels][i / channels] = _isOther ? sound[i] * float(i) / float(sound.size()) : sound[i];
    const std::span left(_sides[0].data(), frames), right(_sides[1].data(), frames);
    if (channels == 1) _effect->ApplyEffect(left);
    else _effect->ApplyEffect(left, right);
    for (std::size_t i = 0; i < sound.size(); ++i) sound[i] = _plain * sound[i] + _changed * _sides[i % channels][i / channels];
}

// By stream

void MidiPlayerByStream::OnCreate() {
    if (_playOnAwake) Initialize(_sampleRate, _channel, _bufferSize, _bankFile);
}

void MidiPlayerByStream::Initialize(int sampleRate, int channels, int bufferSize, Ref<RawFile> bankFile) {
    if (_hasInitialize) Uninitialize();
    _delayStopTimer.Cancel();                               // it was for the old synthesizer
    // Set before SetUp, which can throw on a broken bank after the synthesizer is installed;
    // Uninitialize then still removes it.
    _hasInitialize = true;
    SetUp<StreamSequencer>(sampleRate, channels, bufferSize, bankFile);
    Play();
}

void MidiPlayerByStream::Uninitialize() {
    Stop();
    // The timer that Stop has started finds no sequencer any more and just stops the source.
    if (_hasInitialize) Install(nullptr, nullptr);
    _hasInitialize = false;
}

void MidiPlayerByStream::Play() {
    SetPlaying(true);
    if (Sequencer()) Sequencer()->Play();
    PlaySource();
}
void MidiPlayerByStream::Pause() {
    SetPlaying(false);
    if (Sequencer()) Sequencer()->Pause();
}
void MidiPlayerByStream::Stop() {
    // Read returns 0 from here on, before the timer has run.
    SetPlaying(false);
    _delayStopTimer.Cancel();
    _delayStopTimer = After(0.001, this, &MidiPlayerByStream::StopNow);
}
void MidiPlayerByStream::StopNow() {
    // This clears the play list and sets the clock to 0, so messages pushed since Stop are lost as
    // well.
    if (Sequencer()) Sequencer()->Stop();
    StopSource();
}

void MidiPlayerByStream::PushMidiMessage(const MIDISynthesis::MidiMessage& message) {
    if (Sequencer()) Sequencer()->PushMessageToPlayList(message);
}
void MidiPlayerByStream::SetVolume(float volume) {
    if (_audioSource) _audioSource->volume = std::clamp(volume, 0.0f, 1.0f);
}

BASE(MidiPlayerBase);
COMPONENT(MidiPlayerByStream);
COMPONENT(MidiPlayer);
COMPONENT(MidiPlayerByStep);

}

namespace KivoWorld::External::MIDIPlayer {

void MidiPlayerByInput::OnCreate() {
    if (_playOnAwake) Setup(_sampleRate, _channel, _bufferSize, _bankFile);
}
void MidiPlayerByInput::Setup(int sampleRate, int channels, int bufferSize, Ref<RawFile> bankFile) {
    SetUp<InputSequencer>(sampleRate, channels, bufferSize, bankFile);
    // Links without playing, so the source has to be started elsewhere.
    LinkSource();
    if (_midiFile) LoadMidi(ReadSong(_midiFile));
}
void MidiPlayerByInput::LoadMidi(MidiFile song) {
    // Needs a synthesizer, as its rate decides the places in frames. The song comes by value
    // because ToMessages may merge its tracks.
    _midiMessages = song.ToMessages(GetSynthesizer()->SampleRate());
    _totalTime = _midiMessages.empty() ? 0 : float(_midiMessages.back().delta);
}

COMPONENT(MidiPlayerByInput);

}
