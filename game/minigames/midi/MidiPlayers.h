#pragma once
#include "Sequencers.h"
#include "engine/data/RawFile.h"
#include "engine/sound/AudioSource.h"
#include "game/minigames/synth/bank/PatchBank.h"
#include "game/minigames/synth/components/Effects.h"

namespace External::MIDIPlayer {

/// What all players share: a bank, a synthesizer that plays it and a sequencer that tells it what, heard through an audio source. The
/// lock of a player stands before those of its sequencer and synthesizer; whoever holds it must not call the source.
class MidiPlayerBase : public Component, private AudioStream {
public:
    using PatchBank = MIDISynthesis::Bank::PatchBank;
    using Synthesizer = MIDISynthesis::Synthesis::Synthesizer;
    using IAudioEffect = MIDISynthesis::Bank::Components::Effects::IAudioEffect;
    ~MidiPlayerBase() override;

    const std::shared_ptr<const PatchBank>& Bank() const { return _bank; }
    Synthesizer* GetSynthesizer() const { return _synthesizer.get(); }
    void LoadBank(std::shared_ptr<const PatchBank> bank);
    /// What is heard is so much of the plain sound and so much of the changed one. Null takes the effect away.
    void SetEffect(std::unique_ptr<IAudioEffect> effect, float plain = 0, float changed = 1);
    /// Throws what is wrong, with the file's name.
    static MIDISynthesis::Midi::MidiFile ReadSong(Ref<RawFile> midiFile);

protected:
    using Lock = std::lock_guard<std::mutex>;
    using MidiSequencer = MIDISynthesis::Sequencer::MidiSequencer;

    /// A new synthesizer with a new sequencer. What a broken bank throws leaves both without one, and silent.
    template <class Sequencer> void SetUp(int sampleRate, int channels, int bufferSize, Ref<RawFile> bankFile) {
        auto synthesizer = std::make_unique<Synthesizer>(sampleRate, channels, bufferSize, 1);
        auto sequencer = std::make_unique<Sequencer>(*synthesizer);
        _sampleRate = sampleRate, _channel = channels, _bufferSize = bufferSize, _bankFile = bankFile;
        Install(std::move(synthesizer), std::move(sequencer));
        LoadBank(ReadBank(bankFile));
    }
    void Install(std::unique_ptr<Synthesizer> synthesizer, std::unique_ptr<MidiSequencer> sequencer);
    static std::shared_ptr<const PatchBank> ReadBank(Ref<RawFile> bankFile);
    template <class Sequencer> Sequencer* SequencerAs() const { return static_cast<Sequencer*>(_sequencer.get()); }
    /// Lets the sound thread render, or ends its sound.
    void SetPlaying(bool isPlaying);
    void PlaySource();
    /// It is heard as soon as the source plays.
    void LinkSource() { if (_audioSource) _audioSource->SetStream(this); }
    void StopSource();

    Ref<RawFile> _bankFile;
    Ref<AudioSource> _audioSource;
    bool _playOnAwake = false;
    int _channel = 1;                                       ///< 1 is heard on both sides
    int _sampleRate = 44100;                                ///< the source plays it as if it were this
    int _bufferSize = 1024;                                 ///< frames between two looks at the sequencer

private:
    int Read(float* stereo, int frames) noexcept override;
    void Render();
    void ApplyEffect();

    std::mutex _lock;
    std::shared_ptr<const PatchBank> _bank;
    std::unique_ptr<Synthesizer> _synthesizer;
    std::unique_ptr<MidiSequencer> _sequencer;
    std::unique_ptr<IAudioEffect> _effect;
    float _plain = 0, _changed = 1;
    std::vector<float> _sides[2];                           // the working buffer for the effect, as long as that
    int _bufferHead = 0;                                    // frames of the working buffer that have been heard
    bool _isPlaying = false;
    bool _isOther = false;                                  // the effect, since the last block

    BOOST_DESCRIBE_CLASS(MidiPlayerBase, (Component), (), (_bankFile, _audioSource, _playOnAwake, _channel, _sampleRate, _bufferSize), ())
};

/// Plays messages that the game pushes: the player of the tap-beats game.
class MidiPlayerByStream : public MidiPlayerBase {
public:
    using StreamSequencer = MIDISynthesis::Sequencer::MidiStreamSequencer;

    void Initialize(int sampleRate, int channels, int bufferSize, Ref<RawFile> bankFile);
    void Uninitialize();
    /// Null until it is initialised.
    StreamSequencer* Sequencer() const { return SequencerAs<StreamSequencer>(); }
    void Play();
    void Pause();
    /// Silent at once; a frame later the notes are cut and the source stops, also when it plays again by then.
    void Stop();
    /// Its delta is a place on the clock that CurrentStamp reads.
    void PushMidiMessage(const MIDISynthesis::MidiMessage& message);
    std::int32_t CurrentStamp() const { return Sequencer() ? Sequencer()->CurrentStamp() : 0; }
    void SetVolume(float volume);
    float GetVolume() const { return _audioSource ? _audioSource->volume : 0; }

private:
    void OnCreate() override;
    void OnDestroy() override { Uninitialize(); }
    void StopNow();

    bool _hasInitialize = false;
    Delay _delayStopTimer;

    BOOST_DESCRIBE_CLASS(MidiPlayerByStream, (MidiPlayerBase), (Play, Pause, Stop, SetVolume), (), ())
};

/// Has a song, which the sequencer plays in its own way.
template <class Kind> class MidiSongPlayer : public MidiPlayerBase {
public:
    void Setup(int sampleRate, int channels, int bufferSize, Ref<RawFile> bankFile, Ref<RawFile> midiFile) {
        SetUp<Kind>(sampleRate, channels, bufferSize, bankFile);
        _midiFile = midiFile;
        LoadMidi(ReadSong(midiFile));
    }
    /// Null until it is set up.
    Kind* Sequencer() const { return SequencerAs<Kind>(); }
    /// Nobody needs to have set it up: its own settings do.
    void Play() {
        if (!Sequencer()) Setup(_sampleRate, _channel, _bufferSize, _bankFile, _midiFile);
        Sequencer()->Play();
        PlaySource();
    }
    /// Another song, from the beginning; the notes of the old one die away.
    void LoadMidi(MIDISynthesis::Midi::MidiFile song) {
        Sequencer()->Stop();
        Sequencer()->LoadMidi(song);
    }

private:
    void OnCreate() override {
        if (_playOnAwake) Play();
    }
    Ref<RawFile> _midiFile;

    BOOST_DESCRIBE_CLASS(MidiSongPlayer, (MidiPlayerBase), (Play), (), (_midiFile))
};

/// Plays a whole song.
class MidiPlayer : public MidiSongPlayer<MIDISynthesis::Sequencer::MidiFileSequencer> {
    BOOST_DESCRIBE_CLASS(MidiPlayer, (MidiSongPlayer<MIDISynthesis::Sequencer::MidiFileSequencer>), (), (), ())
};

/// Plays a song step by step.
class MidiPlayerByStep : public MidiSongPlayer<MIDISynthesis::Sequencer::MidiStepSequencer> {
public:
    void Pause() {
        if (Sequencer()) Sequencer()->Pause();
    }
    void Stop() {
        if (Sequencer()) Sequencer()->Stop();
        StopSource();
    }
    void NextStep(int stepSpan) {
        if (!Sequencer()) Play();
        Sequencer()->PlayNextStep(stepSpan);
    }

    BOOST_DESCRIBE_CLASS(MidiPlayerByStep, (MidiSongPlayer<MIDISynthesis::Sequencer::MidiStepSequencer>), (Pause, Stop, NextStep), (), ())
};

}

namespace KivoWorld::External::MIDIPlayer {

/// Plays single messages as they come. It knows its song, but leaves the playing to others.
class MidiPlayerByInput : public ::External::MIDIPlayer::MidiPlayerBase {
public:
    using InputSequencer = MIDISynthesis::Sequencer::MidiInputSequencer;

    void Setup(int sampleRate, int channels, int bufferSize, Ref<RawFile> bankFile);
    InputSequencer* Sequencer() const { return SequencerAs<InputSequencer>(); }
    void LoadMidi(MIDISynthesis::Midi::MidiFile song);
    const std::vector<MIDISynthesis::MidiMessage>& MidiMessages() const { return _midiMessages; }
    float TotalTime() const { return _totalTime; }

private:
    void OnCreate() override;
    Ref<RawFile> _midiFile;
    std::vector<MIDISynthesis::MidiMessage> _midiMessages;
    float _totalTime = 0;                                   // of the last message, in frames

    BOOST_DESCRIBE_CLASS(MidiPlayerByInput, (::External::MIDIPlayer::MidiPlayerBase), (), (), (_midiFile))
};

}
