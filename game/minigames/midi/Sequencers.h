#pragma once
#include "MidiFile.h"
#include "game/minigames/synth/synthesis/Synthesizer.h"

namespace MIDISynthesis::Sequencer {

/// Gives a synthesizer its messages when their time has come. Time is counted in frames of sound, and runs only while one plays. The
/// sound thread asks for messages, the game does all else; the lock of each stands before that of its synthesizer.
class MidiSequencer {
public:
    explicit MidiSequencer(Synthesis::Synthesizer& synth) : _synth(synth) {}
    virtual ~MidiSequencer() = default;
    MidiSequencer(const MidiSequencer&) = delete;

    bool IsPlaying() const;
    double PlaySpeed() const;
    /// From 1/8 to 8.
    void SetPlaySpeed(double speed);
    bool IsChannelMuted(int channel) const;
    void MuteAllChannels() { SetMutes(true); }
    void UnMuteAllChannels() { SetMutes(false); }
    /// Throws for a channel above 15.
    void SetMute(int channel, bool isMuted);
    /// Before each rendering: hands over what is due in it.
    virtual void FillMidiEventQueue() = 0;

protected:
    using Lock = std::lock_guard<std::mutex>;
    /// Messages by time, those at the same time in the order of coming.
    struct PlayList {
        std::vector<MidiMessage> messages;
        std::size_t next = 0;
        bool IsEmpty() const { return next == messages.size(); }
        void Add(const MidiMessage& message);
        void Clear() { messages.clear(), next = 0; }
    };
    /// Moves the clock over all micro-buffers and sends what it passes.
    void Send(PlayList& list, bool mutesOnlyNotes);
    /// A message for which the player must be waited for: all stands still before it.
    virtual bool IsAwaited(const MidiMessage&) const { return false; }
    /// Back to the beginning, with a synthesizer as new. Notes are cut, or let go. Nothing waits any more: its time would be another.
    void Rewind(bool cutsNotes);

    mutable std::mutex _lock;
    Synthesis::Synthesizer& _synth;
    bool _playing = false;
    std::int32_t _clock = 0;
    PlayList _playList;                                     // what the game has released

private:
    void SetMutes(bool areMuted);
    std::array<bool, 16> _blockList{};
    double _playSpeed = 1;
};

/// Plays messages as the game gives them.
class MidiStreamSequencer : public MidiSequencer {
public:
    using MidiSequencer::MidiSequencer;
    std::int32_t CurrentStamp() const;
    void Play();
    void Pause();
    void Stop();
    /// Its delta says when it is due, on this sequencer's clock. The past is now.
    void PushMessageToPlayList(const MidiMessage& message);
    void Uninitialize();
    void FillMidiEventQueue() override;
};

/// What sequencers of whole songs share. While one plays it takes no other song.
class SongSequencer : public MidiSequencer {
public:
    using MidiSequencer::MidiSequencer;
    bool IsMidiLoaded() const { return !_song.messages.empty(); }
    std::int32_t CurrentTime() const;
    std::int32_t EndTime() const { return IsMidiLoaded() ? _song.messages.back().delta : 0; }
    const std::vector<MidiMessage>& MidiMessages() const { return _song.messages; }
    bool LoadMidi(const Util::IResource& resource);
    bool LoadMidi(Midi::MidiFile& song);
    bool UnloadMidi();
    void Play();
    void Pause();
    /// Notes that sound are let go.
    void Stop();

protected:
    PlayList _song;
};

/// Plays a song from its beginning to its end.
class MidiFileSequencer : public SongSequencer {
public:
    using SongSequencer::SongSequencer;
    /// Programs and controllers are then as they would be there, and nothing sounds.
    void Seek(double seconds);
    void SilentProcess(std::int32_t amount);
    void FillMidiEventQueue() override;

private:
    void Skip(std::int32_t amount);
};

/// Stops before the end of each note until the player has played it too.
class MidiImitateSequencer : public MidiFileSequencer {
public:
    using MidiFileSequencer::MidiFileSequencer;
    bool IsAutoPauseAtNote = false;
    std::int32_t IgnoreAutoPauseStamp = 0;                  ///< up to here it runs on
    void SetIgnoreAutoPauseStamp(std::int32_t stamp) { IgnoreAutoPauseStamp = stamp; }
    /// Fills in the notes that end next, all at one time, and returns that time; -1 if there are none.
    std::int32_t GetCurrentStampWaitNotes(std::vector<MidiMessage>& notes) const;

private:
    bool IsAwaited(const MidiMessage& message) const override;
};

/// Plays a song in steps, when the game asks for the next.
class MidiStepSequencer : public SongSequencer {
public:
    using SongSequencer::SongSequencer;
    /// Releases the notes that begin within a span of frames, each with its end.
    void PlayNextStep(std::int32_t stepSpan);
    void FillMidiEventQueue() override;
};

/// Passes on single messages at once, and plays on in silence until the next.
class MidiInputSequencer : public MidiSequencer {
public:
    explicit MidiInputSequencer(Synthesis::Synthesizer& synth) : MidiSequencer(synth) { _playing = true; }
    void AddMidiEvent(const MidiMessage& message) { _synth.Enqueue(message); }
    void FillMidiEventQueue() override {}
};

}
