/*
 * Describes the events of a MIDI song as small objects. A status byte and two data bytes are
 * packed into one integer in the base class, and the accessors take them apart again. Voice
 * messages split the status into command and channel, while the system, real-time and meta classes
 * override both accessors because their status has no channel in it. Content that does not fit in
 * the two bytes is kept in a field of the derived class.
 */
#pragma once
#include "engine/data/Enum.h"
#include "game/minigames/synth/synthesis/MidiMessage.h"

namespace MIDISynthesis::Midi {

// The values are the type bytes of meta events and have gaps, so a byte that is read may match
// none of them.
enum class MetaEventTypeEnum {
    SequenceNumber = 0, TextEvent = 1, CopyrightNotice = 2, SequenceOrTrackName = 3, InstrumentName = 4, LyricText = 5, MarkerText = 6, CuePoint = 7,
    MidiChannel = 0x20, MidiPort = 0x21, EndOfTrack = 0x2F, Tempo = 0x51, SmpteOffset = 0x54, TimeSignature = 0x58, KeySignature = 0x59, SequencerSpecific = 0x7F
};
// Boost.Describe knows only what is listed here, so a new enumerator has to be added in both
// places.
BOOST_DESCRIBE_ENUM(MetaEventTypeEnum, SequenceNumber, TextEvent, CopyrightNotice, SequenceOrTrackName, InstrumentName, LyricText, MarkerText, CuePoint, MidiChannel,
                    MidiPort, EndOfTrack, Tempo, SmpteOffset, TimeSignature, KeySignature, SequencerSpecific)

enum class SystemCommonTypeEnum { SystemExclusive = 0xF0, MtcQuarterFrame = 0xF1, SongPosition = 0xF2, SongSelect = 0xF3, TuneRequest = 0xF6 };
BOOST_DESCRIBE_ENUM(SystemCommonTypeEnum, SystemExclusive, MtcQuarterFrame, SongPosition, SongSelect, TuneRequest)

#define MIDI_CONTROLLERS(MEMBER) \
    MEMBER(BankSelectCoarse, 0) MEMBER(ModulationCoarse, 1) MEMBER(BreathControllerCoarse, 2) MEMBER(FootControllerCoarse, 4) MEMBER(PortamentoTimeCoarse, 5) \
    MEMBER(DataEntryCoarse, 6) MEMBER(VolumeCoarse, 7) MEMBER(BalanceCoarse, 8) MEMBER(PanCoarse, 10) MEMBER(ExpressionControllerCoarse, 11) \
    MEMBER(EffectControl1Coarse, 12) MEMBER(EffectControl2Coarse, 13) MEMBER(GeneralPurposeSlider1, 16) MEMBER(GeneralPurposeSlider2, 17) \
    MEMBER(GeneralPurposeSlider3, 18) MEMBER(GeneralPurposeSlider4, 19) MEMBER(BankSelectFine, 32) MEMBER(ModulationFine, 33) MEMBER(BreathControllerFine, 34) \
    MEMBER(FootControllerFine, 36) MEMBER(PortamentoTimeFine, 37) MEMBER(DataEntryFine, 38) MEMBER(VolumeFine, 39) MEMBER(BalanceFine, 40) MEMBER(PanFine, 42) \
    MEMBER(ExpressionControllerFine, 43) MEMBER(EffectControl1Fine, 44) MEMBER(EffectControl2Fine, 45) MEMBER(HoldPedal, 64) MEMBER(Portamento, 65) \
    MEMBER(SostenutoPedal, 66) MEMBER(SoftPedal, 67) MEMBER(LegatoPedal, 68) MEMBER(Hold2Pedal, 69) MEMBER(SoundVariation, 70) MEMBER(SoundTimbre, 71) \
    MEMBER(SoundReleaseTime, 72) MEMBER(SoundAttackTime, 73) MEMBER(SoundBrightness, 74) MEMBER(SoundControl6, 75) MEMBER(SoundControl7, 76) \
    MEMBER(SoundControl8, 77) MEMBER(SoundControl9, 78) MEMBER(SoundControl10, 79) MEMBER(GeneralPurposeButton1, 80) MEMBER(GeneralPurposeButton2, 81) \
    MEMBER(GeneralPurposeButton3, 82) MEMBER(GeneralPurposeButton4, 83) MEMBER(EffectsLevel, 91) MEMBER(TremuloLevel, 92) MEMBER(ChorusLevel, 93) \
    MEMBER(CelesteLevel, 94) MEMBER(PhaseLevel, 95) MEMBER(DataButtonIncrement, 96) MEMBER(DataButtonDecrement, 97) MEMBER(NonRegisteredParameterFine, 98) \
    MEMBER(NonRegisteredParameterCourse, 99) MEMBER(RegisteredParameterFine, 100) MEMBER(RegisteredParameterCourse, 101) MEMBER(AllSoundOff, 120) \
    MEMBER(ResetControllers, 121) MEMBER(LocalKeyboard, 122) MEMBER(AllNotesOff, 123) MEMBER(OmniModeOff, 124) MEMBER(OmniModeOn, 125) MEMBER(MonoMode, 126) \
    MEMBER(PolyMode, 127)
ENUM_TABLE(ControllerTypeEnum, MIDI_CONTROLLERS)

struct MidiHelper {
    // Divided by the microseconds of a beat, the first number gives beats a minute: 60000000 /
    // 500000 = 120. Channels count from 0, so drum channel 9 is the one usually called 10.
    static constexpr int MicroSecondsPerMinute = 60000000, MinChannel = 0, MaxChannel = 15, DrumChannel = 9;
};

}

namespace MIDISynthesis::Midi::Event {

/// One event of a song. What is no voice message belongs to no channel and has its whole status as command.
class MidiEvent {
public:
    // The status takes the lowest byte, then data1, then data2: 0x93, 0x3C and 0x64 become
    // 0x643C93. Nothing is masked here, so each value must fit in a byte or it spills into the
    // next.
    MidiEvent(std::int32_t delta, int status, int data1, int data2) : DeltaTime(delta), message(status | data1 << 8 | data2 << 16) {}
    // Virtual, so that a derived event with a string can be deleted through a pointer to this
    // class.
    virtual ~MidiEvent() = default;

    std::int32_t DeltaTime;                                 ///< ticks after the event before
    // The low half of the status: 0x93 is on channel 3.
    virtual int Channel() const { return message & 0x0F; }
    // The high half stays in its place, so 0x93 gives 0x90 and not 9.
    virtual int Command() const { return message & 0xF0; }
    int Data1() const { return message >> 8 & 0xFF; }
    int Data2() const { return message >> 16 & 0xFF; }
    virtual std::string ToText() const;

protected:
    std::int32_t message;
};

// The low half of such a status is part of the message type, as in 0xF1 and 0xF2, so masking it
// off as a channel would make these alike.
class SystemCommonEvent : public MidiEvent {
public:
    using MidiEvent::MidiEvent;
    // No channel has this number, so a comparison with a channel from 0 to 15 fails.
    int Channel() const override { return -1; }
    int Command() const override { return message & 0xFF; }
    std::string ToText() const override;
};

class SystemExclusiveEvent : public SystemCommonEvent {
public:
    // The id is spread over both data bytes, low byte first: 0x1234 is stored as 0x34 and 0x12.
    // Higher bits are dropped.
    SystemExclusiveEvent(std::int32_t delta, int status, int id, std::string data)
        : SystemCommonEvent(delta, status, id & 0xFF, id >> 8 & 0xFF), Data(std::move(data)) {}
    // Shifting out the status puts both bytes together again, which gives back 0x1234.
    int ManufacturerId() const { return message >> 8; }
    std::string Data;
};

// Keeps the whole status as command, like SystemCommonEvent, but is a type of its own, so a cast
// to that class does not match it.
class RealTimeEvent : public MidiEvent {
public:
    using MidiEvent::MidiEvent;
    int Channel() const override { return -1; }
    int Command() const override { return message & 0xFF; }
};

// The first data byte holds the type from MetaEventTypeEnum. The derived classes pass 0 as the
// second and carry their content beside the message.
class MetaEvent : public MidiEvent {
public:
    using MidiEvent::MidiEvent;
    int Channel() const override { return -1; }
    int Command() const override { return message & 0xFF; }
    int MetaStatus() const { return Data1(); }
    std::string ToText() const override;
};

class MetaTextEvent : public MetaEvent {
public:
    MetaTextEvent(std::int32_t delta, int status, int type, std::string text) : MetaEvent(delta, status, type, 0), Text(std::move(text)) {}
    std::string Text;
};

/// The number of a sequence, or the microseconds of a beat.
class MetaNumberEvent : public MetaEvent {
public:
    // The value has a field of its own because a tempo such as 500000 needs more than the one byte
    // that is left.
    MetaNumberEvent(std::int32_t delta, int status, int type, std::int32_t value) : MetaEvent(delta, status, type, 0), Value(value) {}
    std::int32_t Value;
};

// For content kept as raw bytes. A std::string holds its length, so zero bytes inside it do not
// end it.
class MetaDataEvent : public MetaEvent {
public:
    MetaDataEvent(std::int32_t delta, int status, int type, std::string data) : MetaEvent(delta, status, type, 0), Data(std::move(data)) {}
    std::string Data;
};

}
