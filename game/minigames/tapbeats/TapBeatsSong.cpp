/*
 * Turns MIDI messages into two lists in one pass: all messages for the sound, and a thinned list
 * of notes for the lines on screen. Steps and animal seats are worked out on the shown notes,
 * while StretchedEndOf takes an index into the full list. Notes are copied between the lists, so a
 * seat marked in one is not seen in the other.
 */
#include "TapBeatsSong.h"
#include "game/minigames/midi/MidiPlayers.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

using MIDISynthesis::MidiMessage;
using MIDISynthesis::MidiEventTypeEnum;

static constexpr std::uint8_t LOUD = 255, CHANNEL_VOLUME = 7;

TapBeatsSong::TapBeatsSong(const TapBeatsConfiguration& configuration, Ref<RawFile> file)
    : TapBeatsSong(configuration, ::External::MIDIPlayer::MidiPlayerBase::ReadSong(file).ToMessages(configuration.SampleRate), configuration.GetStepStampSpanByFile(file)) {}

TapBeatsSong::TapBeatsSong(const TapBeatsConfiguration& configuration, std::vector<MidiMessage> messages, int stepStampSpan) : _stepStampSpan(stepStampSpan) {
    for (MidiMessage message : messages) {
        if (message.command == int(MidiEventTypeEnum::ProgramChange)) message.data1 = message.data2 = 0;        // one instrument plays all
        if (message.command == int(MidiEventTypeEnum::Controller) && message.data1 == CHANNEL_VOLUME) message.data2 = LOUD;
        // A key without a line gives null: its note is still heard, but never shown.
        const auto* line = message.IsNoteOn() ? configuration.GetMusicScoreLineConfig(message.data1) : nullptr;
        if (message.IsNoteOn()) message.data2 = LOUD;
        TapBeatsMidiMessage known{message};
        if (line) {
            known.KeyIndex = line->KeyBoardIndex;
            known.YPosition = line->YPosition;
            AddMessageToMusicScoreNoteList(known);
        }
        _midiMessages.push_back(known);
        _maxStampOfSong = std::max(_maxStampOfSong, int(message.delta));
    }
}

/// One that stands on another is heard, but not shown.
void TapBeatsSong::AddMessageToMusicScoreNoteList(const TapBeatsMidiMessage& note) {
    // Compared with shown notes only. With one key at 10000, 14000 and 15000, the second is
    // dropped, but the third stays, being 5000 from the first.
    const bool isDouble = std::ranges::any_of(_musicScoreNotes, [&](const auto& other) {
        return other.KeyIndex == note.KeyIndex && std::abs(other.Msg.delta - note.Msg.delta) < TAPBEATS_CHECK_NOTE_DUPLICATE_SPAN;
    });
    if (!isDouble) _musicScoreNotes.push_back(note);
}

// Relies on notes in order of their stamps. A step ends at the first note that lies more than the
// span behind its first note, or that repeats the key just before it after more than 4410. With a
// span of 44100 and different keys at 0, 22050 and 66150, the result is 66150, where the next step
// begins.
int TapBeatsSong::GetNextStepEndStamp(int startStamp) const {
    const TapBeatsMidiMessage *first = nullptr, *previous = nullptr;
    for (const auto& note : _musicScoreNotes) {
        const int stamp = note.Msg.delta;
        if (stamp < startStamp) continue;
        if (!first) first = &note;
        const bool isRepeated = previous && previous->KeyIndex == note.KeyIndex && stamp - previous->Msg.delta > TAPBEATS_SAMELINE_STAMP_SPAN;
        if (stamp - first->Msg.delta > _stepStampSpan || isRepeated) return stamp;
        previous = &note;
    }
    // One past the last message, so that the final step includes it.
    return _maxStampOfSong + 1;
}

std::optional<MidiMessage> TapBeatsSong::StretchedEndOf(std::size_t noteOn, float multiplier, int stepEnd) const {
    const MidiMessage& on = _midiMessages[noteOn].Msg;
    const auto off = std::find_if(_midiMessages.begin() + std::ptrdiff_t(noteOn) + 1, _midiMessages.end(), [&](const auto& later) {
        return later.Msg.IsNoteOff() && later.Msg.data1 == on.data1;
    });
    if (off == _midiMessages.end() || off->Msg.delta < stepEnd) return std::nullopt;      // a second end would damp the key's next stroke
    MidiMessage end = off->Msg;
    // Only the length is stretched, not the start: on at 1000, off at 3000 and a multiplier of 1.5
    // give 4000.
    end.delta = int(std::floor(multiplier * float(end.delta - on.delta) + float(on.delta)));
    return end;
}

void TapBeatsSong::SeatAnimals(int count) {
    const int notes = int(_musicScoreNotes.size());
    // Ten notes and three animals give the indices 2, 5 and 7. Needing more notes than animals
    // keeps the indices distinct and off the first note; otherwise nobody is seated.
    for (int i = 1; i <= count && notes > count; ++i) _musicScoreNotes[std::size_t(i * notes / (count + 1))].IsAnimal = true;
}

}
