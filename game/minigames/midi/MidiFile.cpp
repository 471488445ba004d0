/*
 * Reads a Standard MIDI File into tracks of events and turns them into one list of messages placed
 * in frames of sound. The constructor finds the head, ReadHeader takes the format, the division
 * and the tracks, and ReadTrack hands each event to a helper chosen by its status byte. All of
 * them draw on the same reader, so a helper must consume exactly the bytes of its message or
 * everything behind it is misread. Broken input ends in a std::runtime_error. ToMessages may first
 * merge the tracks, which changes the file object for good.
 */
#include "MidiFile.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/Resource.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Midi {

using namespace Event;
using Util::BigEndianHelper;
using Util::BinaryReader;
using Util::IOHelper;
using EventPtr = std::unique_ptr<MidiEvent>;

static constexpr int LONGEST_GARBAGE = 500;                 // bytes before the song

std::string MidiEvent::ToText() const {
    std::string text = "MidiEvent: " + std::string(NameOf(MidiEventTypeEnum(Command())));
    if (Command() == 0xB0) text += "(" + std::string(NameOf(ControllerTypeEnum(Data1()))) + ")";
    return text;
}
std::string MetaEvent::ToText() const { return "MetaEvent: " + std::string(NameOf(MetaEventTypeEnum(MetaStatus()))); }
std::string SystemCommonEvent::ToText() const { return "SystemCommon: " + std::string(NameOf(SystemCommonTypeEnum(Command()))); }

// Reading

static bool FindHead(BinaryReader& reader, int attempts) {
    // The four letters count among the attempts, so with 500 of them at most 496 bytes can stand
    // before the head.
    static constexpr std::string_view HEAD = "MThd";
    for (std::size_t found = 0; attempts > 0; --attempts) {
        const char next = IOHelper::Read8BitChar(reader);
        // An M starts the search anew wherever it stands: in "MTMThd" found goes 1, 2, 1, 2, 3, 4.
        if (next == HEAD[0]) found = 1;
        else if (HEAD.find(next) != HEAD.npos) found = next == HEAD[found] ? found + 1 : 0;
        if (found == HEAD.size()) return true;
    }
    return false;
}

// Seven bits come from each byte, the high ones first, and a set top bit says that another byte
// follows: 0x81 0x48 gives 1 << 7 | 0x48 = 200. Four bytes fill at most 28 bits, so the result is
// never negative.
static std::int32_t ReadVariableLength(BinaryReader& reader) {
    std::int32_t value = 0;
    for (int i = 0; i < 4; ++i) {
        const int next = reader.ReadByte();
        value = value << 7 | (next & 0x7F);
        if (next < 0x80) return value;
    }
    throw std::runtime_error("A number of variable length has more than four bytes.");
}

static std::string ReadString(BinaryReader& reader) { return IOHelper::Read8BitChars(reader, ReadVariableLength(reader)); }

// The caller has already read data1, because with a running status that is the byte by which it
// notices that the status was left out.
static EventPtr ReadVoiceMessage(BinaryReader& reader, std::int32_t delta, int status, int data1) {
    switch (status & 0xF0) {
    case 0x80: case 0xA0: case 0xB0: case 0xE0: return std::make_unique<MidiEvent>(delta, status, data1, reader.ReadByte());
    case 0x90: {
        const int velocity = reader.ReadByte();
        // A note-on without velocity is a note-off by convention, so 0x93 becomes 0x83 on the same
        // channel. TrackVoiceStats and the sequencers rely on this when they look at the command
        // alone.
        return std::make_unique<MidiEvent>(delta, velocity == 0 ? 0x80 | (status & 0x0F) : status, data1, velocity);
    }
    // Program change and channel pressure have one data byte. Reading a second would swallow the
    // next delta time.
    case 0xC0: case 0xD0: return std::make_unique<MidiEvent>(delta, status, data1, 0);
    }
    throw std::runtime_error("The status provided was not that of a voice message.");
}

/// Null for an exclusive message that is empty.
static EventPtr ReadSystemCommonMessage(BinaryReader& reader, std::int32_t delta, int status) {
    const auto make = [&](int data1, int data2) { return std::make_unique<SystemCommonEvent>(delta, status, data1, data2); };
    switch (status) {
    case 0xF0: case 0xF7: {
        int id = reader.ReadByte();
        if (id == 0xF7) return nullptr;
        if (id == 0) id = std::uint16_t(reader.ReadInt16());
        std::string data;
        for (int next; (next = reader.ReadByte()) != 0xF7;) data += char(next);
        return std::make_unique<SystemExclusiveEvent>(delta, status, id, data);
    }
    case 0xF1: case 0xF3: return make(reader.ReadByte(), 0);
    case 0xF2: {
        // Read into a variable first, since C++ doesn't fix the order in which the arguments of a
        // call are evaluated and the two bytes could change places.
        const int data1 = reader.ReadByte();
        return make(data1, reader.ReadByte());
    }
    case 0xF6: return make(0, 0);
    }
    throw std::runtime_error("The system common message was invalid or unsupported : " + std::to_string(status));
}

// The status 0xFF is already consumed; the type and the size come next. Where the size is fixed,
// expect reads it and throws on a mismatch before any data is taken.
static EventPtr ReadMetaMessage(BinaryReader& reader, std::int32_t delta, int status) {
    const int type = reader.ReadByte();
    const auto expect = [&](int size, const char* name) {
        if (reader.ReadByte() != size) throw std::runtime_error(std::string("Invalid ") + name + " event. Expected size of " + std::to_string(size) + ".");
    };
    /// Numbers such as "4:2:24:8".
    const auto numbers = [&](int size, const char* name) {
        expect(size, name);
        std::string text;
        for (int i = 0; i < size; ++i) text += (i ? ":" : "") + std::to_string(reader.ReadByte());
        return std::make_unique<MetaTextEvent>(delta, status, type, text);
    };
    if (type >= 1 && type <= 9) return std::make_unique<MetaTextEvent>(delta, status, type, ReadString(reader));
    switch (type) {
    case 0x00: {
        const int size = reader.ReadByte();
        if (size != 0 && size != 2) throw std::runtime_error("Invalid sequence number event.");
        // The cast keeps numbers from 0x8000 up positive, so -1 can only mean that the event
        // carried no number.
        return std::make_unique<MetaNumberEvent>(delta, status, type, size ? std::uint16_t(BigEndianHelper::ReadInt16(reader)) : -1);
    }
    case 0x20: expect(1, "midi channel"); return std::make_unique<MetaEvent>(delta, status, type, reader.ReadByte());
    case 0x21: expect(1, "midi port"); return std::make_unique<MetaEvent>(delta, status, type, reader.ReadByte());
    // What is kept here is the size byte, as no data is read after it. The event doesn't end the
    // track: ReadTrack goes by the length of the chunk.
    case 0x2F: return std::make_unique<MetaEvent>(delta, status, type, reader.ReadByte());
    // Microseconds in a beat. The mask leaves the low 24 bits, so the value is never negative:
    // 0x07A120 is 500000, which ToMessages turns into a tempo of 120.
    case 0x51: expect(3, "tempo"); return std::make_unique<MetaNumberEvent>(delta, status, type, BigEndianHelper::ReadInt24(reader) & 0xFFFFFF);
    case 0x54: return numbers(5, "smpte");
    case 0x58: return numbers(4, "time signature");
    case 0x59: return numbers(2, "key signature");
    case 0x7F: return std::make_unique<MetaDataEvent>(delta, status, type, ReadString(reader));
    }
    throw std::runtime_error("Not a valid meta message Status: " + std::to_string(status) + " Meta: " + std::to_string(type));
}

static EventPtr ReadRealTimeMessage(BinaryReader& reader, std::int32_t delta, int status) {
    // On a cable 0xFF is a reset, but in a file it opens a meta event.
    if (status == 0xFF) return ReadMetaMessage(reader, delta, status);
    if (status == 0xFD) throw std::runtime_error("The real time message was invalid or unsupported : " + std::to_string(status));
    return std::make_unique<RealTimeEvent>(delta, status, 0, 0);
}

// Keeps the list free of duplicates and in order of first use; true if the program was new.
static bool AddOnce(std::vector<std::uint8_t>& programs, int program) {
    const bool isNew = std::find(programs.begin(), programs.end(), program) == programs.end();
    if (isNew) programs.push_back(std::uint8_t(program));
    return isNew;
}

static void TrackVoiceStats(const MidiEvent& event, MidiTrack& track) {
    // Notes with velocity 0 have become 0x80 by now, so they neither count nor make a channel
    // active.
    if (event.Command() == 0x90) {
        track.ActiveChannels |= 1 << event.Channel();
        ++track.NoteOnCount;
    } else if (event.Command() == 0xC0 && (event.Channel() != MidiHelper::DrumChannel || !AddOnce(track.DrumInstruments, event.Data1())))
        AddOnce(track.Instruments, event.Data1());
}

static MidiTrack ReadTrack(BinaryReader& reader) {
    std::string tag = IOHelper::Read8BitChars(reader, 4);
    int length = BigEndianHelper::ReadInt32(reader);
    // Chunks of other kinds are passed over by their own length. A negative length counts as 0, so
    // the reader never goes back.
    while (tag != "MTrk") {
        reader.Take(std::max(0, length));
        tag = IOHelper::Read8BitChars(reader, 4);
        length = BigEndianHelper::ReadInt32(reader);
    }
    // Added in 64 bits, so that a huge length can't overflow.
    const auto end = std::int64_t(reader.Position()) + length;
    MidiTrack track;
    int running = 0;                                        // voice messages may leave out a status that stays the same
    while (std::int64_t(reader.Position()) < end) {
        const std::int32_t delta = ReadVariableLength(reader);
        track.EndTime += delta;
        // Data bytes that come before any status has been set belong to nothing and are skipped.
        int next = reader.ReadByte();
        while (next < 0x80 && running == 0) next = reader.ReadByte();
        if (next < 0xF0) {
            // A byte from 0x80 up is a new status, and data1 follows it. Otherwise next is data1
            // already: after 90 3C 40, a delta and 3E 40 make a second note-on.
            if (next >= 0x80) running = next, next = reader.ReadByte();
            track.MidiEvents.push_back(ReadVoiceMessage(reader, delta, running, next));
            TrackVoiceStats(*track.MidiEvents.back(), track);
        } else if (next < 0xF8) {
            if (EventPtr event = ReadSystemCommonMessage(reader, delta, next)) track.MidiEvents.push_back(std::move(event));
            // After a system common message the next voice message must name its status again;
            // data bytes without one are skipped above.
            running = 0;
        } else track.MidiEvents.push_back(ReadRealTimeMessage(reader, delta, next));
    }
    // The loop ends at or behind the end, so this catches a last event that runs over the chunk.
    if (std::int64_t(reader.Position()) != end) throw std::runtime_error("The track length was invalid for the current MTrk chunk.");
    // Program 0 is listed even if no event names it: with the drums when the track has notes on
    // the drum channel, else with the instruments.
    AddOnce(track.isChannelActive(MidiHelper::DrumChannel) ? track.DrumInstruments : track.Instruments, 0);
    return track;
}

MidiFile::MidiFile(const Util::IResource& resource) {
    if (!resource.ReadAllowed()) throw std::runtime_error("The midi file must have read access.");
    BinaryReader reader(*resource.OpenResourceForRead());
    if (!FindHead(reader, LONGEST_GARBAGE)) throw std::runtime_error("Invalid midi file : MThd chunk could not be found.");
    ReadHeader(reader);
}

void MidiFile::ReadHeader(BinaryReader& reader) {
    const int length = BigEndianHelper::ReadInt32(reader);
    // The head holds three numbers of two bytes: format, count of tracks and division.
    if (length != 6) throw std::runtime_error("Midi header is invalid.");
    _trackFormat = TrackFormat(BigEndianHelper::ReadInt16(reader));
    // Declarators are evaluated from left to right, so the count is read before the division, as
    // the file has them. The casts keep values from 0x8000 up positive.
    const int count = std::uint16_t(BigEndianHelper::ReadInt16(reader)), division = std::uint16_t(BigEndianHelper::ReadInt16(reader));
    // The top bit tells the time format and the other 15 are the division: 0x01E0 gives 480 ticks
    // in a beat.
    _division = division & 0x7FFF;
    _timeFormat = TimeFormat(division >> 15);
    // ToMessages divides by it.
    if (_division == 0) throw std::runtime_error("Midi header is invalid.");
    for (int i = 0; i < count; ++i) _tracks.push_back(ReadTrack(reader));
}

// Using

void MidiFile::CombineTracks() {
    struct Placed { std::int64_t time; EventPtr event; };
    std::vector<Placed> all;
    MidiTrack combined;
    for (MidiTrack& track : _tracks) {
        std::int64_t time = 0;
        for (EventPtr& event : track.MidiEvents) {
            time += event->DeltaTime;
            all.push_back({time, std::move(event)});
        }
        for (const int program : track.Instruments) AddOnce(combined.Instruments, program);
        for (const int program : track.DrumInstruments) AddOnce(combined.DrumInstruments, program);
        combined.NoteOnCount += track.NoteOnCount;
        combined.ActiveChannels |= track.ActiveChannels;
    }
    std::stable_sort(all.begin(), all.end(), [](const Placed& a, const Placed& b) { return a.time < b.time; });
    for (Placed& one : all) {
        // EndTime serves as the time of the previous event, and after the loop it is that of the
        // last one.
        one.event->DeltaTime = std::int32_t(one.time - std::exchange(combined.EndTime, one.time));
        combined.MidiEvents.push_back(std::move(one.event));
    }
    // The old tracks hold nothing but null pointers now, since their events were moved out.
    _tracks.clear();
    _tracks.push_back(std::move(combined));
    _trackFormat = SingleTrack;
}

std::vector<MidiMessage> MidiFile::ToMessages(int sampleRate) {
    // Combining leaves exactly one track even if there was none, so _tracks[0] exists below.
    if (_tracks.size() != 1 || _tracks[0].EndTime == 0) CombineTracks();
    double tempo = 120, place = 0;
    std::vector<MidiMessage> messages;
    for (const EventPtr& event : _tracks[0].MidiEvents) {
        // The sum stays a double and is cut to whole frames for each message alone, so the losses
        // don't add up. At tempo 120, division 480 and 44100 frames a second, 480 ticks are 22050
        // frames. The product is made in 64 bits, as 100000 ticks would already overflow 32.
        place += 60 / (tempo * _division) * double(std::int64_t(sampleRate) * event->DeltaTime);
        messages.emplace_back(Synthesis::SynthHelper::Truncate(place), std::uint8_t(event->Channel()), std::uint8_t(event->Command()), std::uint8_t(event->Data1()),
                              std::uint8_t(event->Data2()));
        // Taken after the event was placed: the time up to it ran at the old tempo, and the new
        // one, rounded to two decimals, holds from the next event on.
        if (const auto* const number = dynamic_cast<const MetaNumberEvent*>(event.get()); number && number->MetaStatus() == int(MetaEventTypeEnum::Tempo))
            tempo = std::round(100.0 * MidiHelper::MicroSecondsPerMinute / number->Value) / 100;
    }
    return messages;
}

}
