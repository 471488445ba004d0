/*
 * Gives the synthesizer the messages whose time has come, for a pushed stream, for whole songs and
 * for songs played step by step. The delta of a message is an absolute place in frames here,
 * measured on the same scale as _clock. For every block FillMidiEventQueue decides whether to go
 * on, and Send moves the clock and queues what lies before it. Send, Rewind and Skip take no lock
 * themselves: their callers hold it.
 */
#include "Sequencers.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Sequencer {

using Synthesis::SynthHelper;

// std::upper_bound passes the value first and the element second.
static bool IsBefore(std::int32_t time, const MidiMessage& message) { return time < message.delta; }

// What all share

bool MidiSequencer::IsPlaying() const {
    const Lock guard(_lock);
    return _playing;
}
double MidiSequencer::PlaySpeed() const {
    const Lock guard(_lock);
    return _playSpeed;
}
void MidiSequencer::SetPlaySpeed(double speed) {
    const Lock guard(_lock);
    _playSpeed = SynthHelper::Clamp(speed, 0.125, 8.0);
}

bool MidiSequencer::IsChannelMuted(int channel) const {
    const Lock guard(_lock);
    return channel >= 0 && channel < 16 && _blockList[std::size_t(channel)];
}
void MidiSequencer::SetMute(int channel, bool isMuted) {
    const Lock guard(_lock);
    // Unlike IsChannelMuted, which answers false, this throws for a channel out of range; a
    // negative one becomes a huge index.
    _blockList.at(std::size_t(channel)) = isMuted;
}
void MidiSequencer::SetMutes(bool areMuted) {
    const Lock guard(_lock);
    _blockList.fill(areMuted);
}

void MidiSequencer::PlayList::Add(const MidiMessage& message) {
    // Played messages stay until they are at least half of the list, so that not every push has to
    // move the rest: with 3 of 6 played, those 3 go and next is 0.
    if (next * 2 >= messages.size()) {
        messages.erase(messages.begin(), messages.begin() + std::ptrdiff_t(next));
        next = 0;
    }
    // The search starts at next, so a message that comes late is still played, at the next chance.
    // Among equal times the new one goes last, which keeps the order of pushing.
    messages.insert(std::upper_bound(messages.begin() + std::ptrdiff_t(next), messages.end(), message.delta, IsBefore), message);
}

void MidiSequencer::Send(PlayList& list, bool mutesOnlyNotes) {
    // The speed stretches the step, not the block: at 1.5, a block of 1024 frames moves the clock
    // by 1536.
    const int step = int(_synth.MicroBufferSize() * _playSpeed);
    for (int i = 0; i < _synth.MicroBufferCount(); ++i) {
        _clock += step;
        for (; !list.IsEmpty() && list.messages[list.next].delta < _clock; ++list.next) {
            const MidiMessage& message = list.messages[list.next];
            // In a song just the note-ons of a muted channel are dropped, so its programs and
            // controllers are right when it is heard again. A stream drops everything for it.
            if (message.channel < 16 && _blockList[message.channel] && (!mutesOnlyNotes || message.command == 0x90)) continue;
            if (IsAwaited(message)) {
                _playing = false;
                // The step is taken back and next stays on the awaited message, so playing on
                // tries the same stretch again.
                _clock -= step;
                return;
            }
            if (!_synth.Enqueue(message, i)) return;        // what finds no room is sent next time
        }
    }
}

// Leaves _song.next alone: whoever plays a song sets it to 0 before calling this. True cuts the
// notes, false lets them die away.
void MidiSequencer::Rewind(bool cutsNotes) {
    _playing = false;
    _clock = 0;
    _playList.Clear();
    _synth.NoteOffAll(cutsNotes);
    _synth.ResetPrograms();
    _synth.ResetSynthControls();
}

// The stream

std::int32_t MidiStreamSequencer::CurrentStamp() const {
    const Lock guard(_lock);
    return _clock;
}
void MidiStreamSequencer::Play() {
    const Lock guard(_lock);
    _playing = true;
}
void MidiStreamSequencer::Pause() {
    const Lock guard(_lock);
    _playing = false;
}
void MidiStreamSequencer::Stop() {
    const Lock guard(_lock);
    Rewind(true);
}
void MidiStreamSequencer::PushMessageToPlayList(const MidiMessage& message) {
    const Lock guard(_lock);
    _playList.Add(message);
    // FillMidiEventQueue stops when the list runs out, so a new message has to wake it.
    _playing = true;
}
void MidiStreamSequencer::Uninitialize() {
    const Lock guard(_lock);
    _playList.Clear();
}
void MidiStreamSequencer::FillMidiEventQueue() {
    const Lock guard(_lock);
    // While the synthesizer still has messages waiting, the clock stands still.
    if (!_playing || _synth.HasWaitingMessages()) return;
    Send(_playList, false);
    // The clock stops with it, so CurrentStamp keeps its value until the next push or Play.
    if (_playList.IsEmpty()) _playing = false;
}

// Songs

std::int32_t SongSequencer::CurrentTime() const {
    const Lock guard(_lock);
    return _clock;
}
bool SongSequencer::LoadMidi(const Util::IResource& resource) {
    Midi::MidiFile song(resource);
    return LoadMidi(song);
}
bool SongSequencer::LoadMidi(Midi::MidiFile& song) {
    // IsPlaying takes the lock itself, so it is asked before the guard below. The song is
    // converted without the lock too, which keeps FillMidiEventQueue from waiting for it.
    if (IsPlaying()) return false;
    std::vector<MidiMessage> messages = song.ToMessages(_synth.SampleRate());
    const Lock guard(_lock);
    _song = {std::move(messages)};
    _clock = 0;
    return true;
}
bool SongSequencer::UnloadMidi() {
    const Lock guard(_lock);
    if (!_playing) _song.Clear();
    return !_playing;
}
void SongSequencer::Play() {
    const Lock guard(_lock);
    _playing = IsMidiLoaded();
}
void SongSequencer::Pause() {
    const Lock guard(_lock);
    _playing = false;
}
void SongSequencer::Stop() {
    const Lock guard(_lock);
    _song.next = 0;
    Rewind(false);
}

void MidiFileSequencer::Seek(double seconds) {
    const Lock guard(_lock);
    const std::int32_t target = SynthHelper::Truncate(seconds * _synth.SampleRate());
    if (target == _clock) return;
    // The note-offs of what sounds now may lie far from the target, so the notes are cut.
    _synth.NoteOffAll(true);
    // Controllers and programs can't be undone one by one. Going back therefore starts from a
    // reset synthesizer and runs through the song again up to the target; Rewind has set the clock
    // to 0, so Skip gets the whole way.
    if (target < _clock) {
        const bool wasPlaying = _playing;
        _song.next = 0;
        Rewind(true);
        _playing = wasPlaying;
    }
    Skip(target - _clock);
}
void MidiFileSequencer::SilentProcess(std::int32_t amount) {
    const Lock guard(_lock);
    Skip(amount);
}
void MidiFileSequencer::Skip(std::int32_t amount) {
    _clock += amount;
    for (; !_song.IsEmpty() && _song.messages[_song.next].delta < _clock; ++_song.next) {
        const MidiMessage& message = _song.messages[_song.next];
        // Note-ons are left out, and the rest goes straight to the synthesizer instead of the
        // queue, so programs and controllers are as they would be had the song been played.
        if (message.command != 0x90) _synth.ProcessMidiMessage(message.channel, message.command, message.data1, message.data2);
    }
}
void MidiFileSequencer::FillMidiEventQueue() {
    const Lock guard(_lock);
    if (!_playing || _synth.HasWaitingMessages()) return;
    if (_clock < EndTime()) return Send(_song, true);
    // At its end the song stops and stands at the beginning, ready for the next Play, while the
    // last notes die away.
    _song.next = 0;
    Rewind(false);
}

bool MidiImitateSequencer::IsAwaited(const MidiMessage& message) const {
    // Send pauses in front of such a note-off. Once IgnoreAutoPauseStamp is raised to its delta it
    // no longer counts as awaited, and the song can play on.
    return IsAutoPauseAtNote && message.command == 0x80 && message.delta > IgnoreAutoPauseStamp;
}
std::int32_t MidiImitateSequencer::GetCurrentStampWaitNotes(std::vector<MidiMessage>& notes) const {
    const Lock guard(_lock);
    notes.clear();
    for (std::size_t i = _song.next; i < _song.messages.size(); ++i) {
        const MidiMessage& message = _song.messages[i];
        if (message.command != 0x80 || message.delta <= IgnoreAutoPauseStamp) continue;
        // The messages are in order of time, so the first later note-off ends the group: with offs
        // at 1000, 1000 and 1500, two are returned with the stamp 1000.
        if (!notes.empty() && message.delta != notes[0].delta) break;
        notes.push_back(message);
    }
    return notes.empty() ? -1 : notes[0].delta;
}

void MidiStepSequencer::PlayNextStep(std::int32_t stepSpan) {
    const Lock guard(_lock);
    std::optional<std::int32_t> base;                       // where the step's first note begins
    const auto push = [&](MidiMessage message) {
        // Moves the message from its place in the song to the clock: with base 22050 and clock
        // 5000, 22100 becomes 5050. What comes before the first note has no base yet and lands on
        // the clock itself. The parameter is a copy, so the song stays as it is.
        message.delta = SynthHelper::Truncate(double(_clock) + message.delta - base.value_or(message.delta));
        _playList.Add(message);
    };
    for (; !_song.IsEmpty(); ++_song.next) {
        const MidiMessage& message = _song.messages[_song.next];
        if (message.IsNoteOn()) {
            if (!base) base = message.delta;
            else if (message.delta > std::int64_t(*base) + stepSpan) break;
        }
        push(message);
        if (!message.IsNoteOn()) continue;
        // The end of a note often lies behind the point where the loop breaks, so it is looked up
        // and pushed along with the note.
        const auto off = std::find_if(_song.messages.begin() + std::ptrdiff_t(_song.next), _song.messages.end(),
                                      [&](const MidiMessage& later) { return later.IsNoteOff() && later.data1 == message.data1; });
        if (off != _song.messages.end()) push(*off);
    }
    _playing = IsMidiLoaded();
}
void MidiStepSequencer::FillMidiEventQueue() {
    const Lock guard(_lock);
    if (!_playing || _synth.HasWaitingMessages()) return;
    Send(_playList, false);
    if (!_playList.IsEmpty()) return;
    // The step is over, and the clock waits for PlayNextStep.
    _playing = false;
    if (!_song.IsEmpty()) return;
    _song.next = 0;                                         // all was played: the next step is the first
    Rewind(false);
}

}
