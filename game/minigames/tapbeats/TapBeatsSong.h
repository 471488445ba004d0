#pragma once
#include "TapBeatsConfiguration.h"
#include "game/minigames/synth/synthesis/MidiMessage.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

/// A message of a song. Its delta is the stamp where it stands.
struct TapBeatsMidiMessage {
    MIDISynthesis::MidiMessage Msg;
    int KeyIndex = 0;                               ///< the line and the key of a note that is shown
    float YPosition = 0;
    bool IsAnimal = false;                          ///< somebody sits on the note, and comes to the party
};

/// A song, cut into steps. The child plays one after the other.
class TapBeatsSong {
public:
    static constexpr int TAPBEATS_SAMELINE_STAMP_SPAN = 4410, TAPBEATS_CHECK_NOTE_DUPLICATE_SPAN = 4410;

    TapBeatsSong() = default;
    /// Throws when the file is no song.
    TapBeatsSong(const TapBeatsConfiguration& configuration, Ref<RawFile> file);
    TapBeatsSong(const TapBeatsConfiguration& configuration, std::vector<MIDISynthesis::MidiMessage> messages, int stepStampSpan);

    const std::vector<TapBeatsMidiMessage>& Messages() const { return _midiMessages; }
    /// Those that are shown.
    const std::vector<TapBeatsMidiMessage>& Notes() const { return _musicScoreNotes; }
    int FirstStamp() const { return _musicScoreNotes.empty() ? 0 : _musicScoreNotes.front().Msg.delta; }
    /// The first stamp behind the step that begins there.
    int GetNextStepEndStamp(int startStamp) const;
    /// The end of a note that rings on behind its step, later than it is written; nothing for what has no end, or ends before.
    std::optional<MIDISynthesis::MidiMessage> StretchedEndOf(std::size_t noteOn, float multiplier, int stepEnd) const;
    /// So many notes, spread over the song, carry somebody.
    void SeatAnimals(int count);

private:
    void AddMessageToMusicScoreNoteList(const TapBeatsMidiMessage& note);

    std::vector<TapBeatsMidiMessage> _midiMessages, _musicScoreNotes;
    int _stepStampSpan = 4410, _maxStampOfSong = 0;
};

}
