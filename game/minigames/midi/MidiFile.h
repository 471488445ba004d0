#pragma once
#include "MidiEvent.h"
#include <memory>
#include <vector>

namespace MIDISynthesis::Util { class BinaryReader; class IResource; }

namespace MIDISynthesis::Midi {

struct MidiTrack {
    std::vector<std::uint8_t> Instruments, DrumInstruments; ///< the programs that it uses
    std::vector<std::unique_ptr<Event::MidiEvent>> MidiEvents;
    int NoteOnCount = 0;
    int ActiveChannels = 0;                                 ///< a bit for each that has notes
    std::int64_t EndTime = 0;                               ///< ticks

    bool isChannelActive(int channel) const { return ActiveChannels >> channel % 32 & 1; }
    std::string ToText() const { return "MessageCount: " + std::to_string(MidiEvents.size()) + ", TotalTime: " + std::to_string(EndTime); }
};

/// A song in the Standard MIDI File format. Throws when it is broken.
class MidiFile {
public:
    enum TrackFormat { SingleTrack, MultiTrack, MultiSong };
    enum TimeFormat { TicksPerBeat, FamesPerSecond };

    explicit MidiFile(const Util::IResource& resource);

    int Division() const { return _division; }              ///< ticks in a beat
    TrackFormat MidiFormat() const { return _trackFormat; }
    TimeFormat TimingStandard() const { return _timeFormat; }
    const std::vector<MidiTrack>& Tracks() const { return _tracks; }
    /// Makes one track of all. What happens at the same time stays in the order of the tracks.
    void CombineTracks();
    /// The song as a synthesizer understands it, combined if it must be. Each message has its place in frames of sound.
    std::vector<MidiMessage> ToMessages(int sampleRate);

private:
    void ReadHeader(Util::BinaryReader& reader);

    int _division = 0;
    TrackFormat _trackFormat = SingleTrack;
    TimeFormat _timeFormat = TicksPerBeat;
    std::vector<MidiTrack> _tracks;
};

}
