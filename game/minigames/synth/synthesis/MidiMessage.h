/*
 * Describes a MIDI message with its type and channel held apart, so that command is compared with
 * a plain type such as 0x90 and may not carry the channel in its low bits.
 */
#pragma once
#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>

namespace MIDISynthesis {

enum class MidiEventTypeEnum {
    NoteOff = 0x80, NoteOn = 0x90, NoteAftertouch = 0xA0, Controller = 0xB0, ProgramChange = 0xC0, ChannelAftertouch = 0xD0, PitchBend = 0xE0
};
// Lets code find the enumerators' names at run time, so a new one belongs in this list too.
BOOST_DESCRIBE_ENUM(MidiEventTypeEnum, NoteOff, NoteOn, NoteAftertouch, Controller, ProgramChange, ChannelAftertouch, PitchBend)

/// What sequencers say to the synthesizer.
struct MidiMessage {
    std::int32_t delta = 0;                                 ///< a place in time in frames of sound, as its user counts them
    std::uint8_t channel = 0, command = 0, data1 = 0, data2 = 0;

    MidiMessage() = default;
    MidiMessage(std::uint8_t channel, std::uint8_t command, std::uint8_t data1, std::uint8_t data2) : MidiMessage(0, channel, command, data1, data2) {}
    MidiMessage(std::int32_t delta, std::uint8_t channel, std::uint8_t command, std::uint8_t data1, std::uint8_t data2)
        : delta(delta), channel(channel), command(command), data1(data1), data2(data2) {}
    bool operator==(const MidiMessage&) const = default;

    bool IsNoteOn() const { return command == 0x90 && data2 != 0; }
    // A note on with velocity 0 counts as a note off, so no message is both.
    bool IsNoteOff() const { return command == 0x80 || (command == 0x90 && data2 == 0); }
    std::string ToText() const;
};
// Four bytes of delta and four single bytes leave no room for padding.
static_assert(sizeof(MidiMessage) == 8);

}
