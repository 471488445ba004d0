/*
 * Keeps in memory what a SoundFont 2 file holds: its texts and versions, the shared pool of sample
 * bytes, and the presets that play from it. A preset is made of zones, a zone of generators and
 * modulators, and an instrument is built from the same kind of zone. In the format, a preset's
 * zone names its instrument by the amount of an Instrument generator, and an instrument's zone
 * names its sample by that of a SampleID generator. A SoundFont is filled while it is constructed
 * and afterwards only read, through const references.
 */
#pragma once
#include "engine/data/Enum.h"
#include <istream>
#include <memory>
#include <vector>

namespace MIDISynthesis::Util { class BinaryReader; class IResource; }

namespace MIDISynthesis::Sf2 {

/// What a generator sets, numbered as in the files.
#define SF2_GENERATORS(MEMBER) \
    MEMBER(StartAddressOffset, 0) MEMBER(EndAddressOffset, 1) MEMBER(StartLoopAddressOffset, 2) MEMBER(EndLoopAddressOffset, 3) \
    MEMBER(StartAddressCoarseOffset, 4) MEMBER(ModulationLFOToPitch, 5) MEMBER(VibratoLFOToPitch, 6) MEMBER(ModulationEnvelopeToPitch, 7) \
    MEMBER(InitialFilterCutoffFrequency, 8) MEMBER(InitialFilterQ, 9) MEMBER(ModulationLFOToFilterCutoffFrequency, 10) \
    MEMBER(ModulationEnvelopeToFilterCutoffFrequency, 11) MEMBER(EndAddressCoarseOffset, 12) MEMBER(ModulationLFOToVolume, 13) MEMBER(Unused1, 14) \
    MEMBER(ChorusEffectsSend, 15) MEMBER(ReverbEffectsSend, 16) MEMBER(Pan, 17) MEMBER(Unused2, 18) MEMBER(Unused3, 19) MEMBER(Unused4, 20) \
    MEMBER(DelayModulationLFO, 21) MEMBER(FrequencyModulationLFO, 22) MEMBER(DelayVibratoLFO, 23) MEMBER(FrequencyVibratoLFO, 24) \
    MEMBER(DelayModulationEnvelope, 25) MEMBER(AttackModulationEnvelope, 26) MEMBER(HoldModulationEnvelope, 27) MEMBER(DecayModulationEnvelope, 28) \
    MEMBER(SustainModulationEnvelope, 29) MEMBER(ReleaseModulationEnvelope, 30) MEMBER(KeyNumberToModulationEnvelopeHold, 31) \
    MEMBER(KeyNumberToModulationEnvelopeDecay, 32) MEMBER(DelayVolumeEnvelope, 33) MEMBER(AttackVolumeEnvelope, 34) MEMBER(HoldVolumeEnvelope, 35) \
    MEMBER(DecayVolumeEnvelope, 36) MEMBER(SustainVolumeEnvelope, 37) MEMBER(ReleaseVolumeEnvelope, 38) MEMBER(KeyNumberToVolumeEnvelopeHold, 39) \
    MEMBER(KeyNumberToVolumeEnvelopeDecay, 40) MEMBER(Instrument, 41) MEMBER(Reserved1, 42) MEMBER(KeyRange, 43) MEMBER(VelocityRange, 44) \
    MEMBER(StartLoopAddressCoarseOffset, 45) MEMBER(KeyNumber, 46) MEMBER(Velocity, 47) MEMBER(InitialAttenuation, 48) MEMBER(Reserved2, 49) \
    MEMBER(EndLoopAddressCoarseOffset, 50) MEMBER(CoarseTune, 51) MEMBER(FineTune, 52) MEMBER(SampleID, 53) MEMBER(SampleModes, 54) \
    MEMBER(Reserved3, 55) MEMBER(ScaleTuning, 56) MEMBER(ExclusiveClass, 57) MEMBER(OverridingRootKey, 58) MEMBER(Unused5, 59) MEMBER(UnusedEnd, 60)
// The numbers run from 0 to 60 without a hole, so the unused and reserved places have names too.
// They belong to the file format, and an entry must not be renumbered.
ENUM_TABLE(GeneratorEnum, SF2_GENERATORS)

enum class SFSampleLink {
    // A Rom kind is the plain kind with the bit 0x8000 added: 0x8002 is 0x8000 | 2.
    MonoSample = 1, RightSample = 2, LeftSample = 4, LinkedSample = 8,
    RomMonoSample = 0x8001, RomRightSample = 0x8002, RomLeftSample = 0x8004, RomLinkedSample = 0x8008
};
enum class ControllerSourceEnum {
    NoController = 0, NoteOnVelocity = 2, NoteOnKeyNumber = 3, PolyPressure = 10, ChannelPressure = 13, PitchWheel = 14, PitchWheelSensitivity = 16, Link = 127
};
enum class SourceTypeEnum { Linear, Concave, Convex, Switch };
enum class DirectionEnum { MinToMax, MaxToMin };
enum class PolarityEnum { Unipolar, Bipolar };
enum class TransformEnum { Linear = 0, AbsoluteValue = 2 };
// The members are listed by hand a second time here, so a new one must be added in both places or
// reflection does not see it.
BOOST_DESCRIBE_ENUM(ControllerSourceEnum, NoController, NoteOnVelocity, NoteOnKeyNumber, PolyPressure, ChannelPressure, PitchWheel, PitchWheelSensitivity, Link)
BOOST_DESCRIBE_ENUM(SourceTypeEnum, Linear, Concave, Convex, Switch)
BOOST_DESCRIBE_ENUM(DirectionEnum, MinToMax, MaxToMin)
BOOST_DESCRIBE_ENUM(PolarityEnum, Unipolar, Bipolar)

/// One setting of a zone. A range has its lower end in the low byte.
struct Generator {
    // Starts as number 0, which is StartAddressOffset and not a mark for an unset type.
    GeneratorEnum GeneratorType{};
    // Kept as plain 16 bits, because the type decides whether they are one signed number or two
    // bytes. A KeyRange of 0x3C24 goes from key 36 (0x24) to key 60 (0x3C), while 0xFFFF as a
    // signed amount is -1.
    std::uint16_t RawAmount = 0;

    std::int16_t AmountInt16() const { return std::int16_t(RawAmount); }
    std::uint8_t LowByteAmount() const { return std::uint8_t(RawAmount); }
    std::uint8_t HighByteAmount() const { return std::uint8_t(RawAmount >> 8); }
    void SetAmountInt16(std::int16_t amount) { RawAmount = std::uint16_t(amount); }
    // The mask keeps the upper end of a range: 0x3C24 with 48 becomes 0x3C30.
    void SetLowByteAmount(std::uint8_t amount) { RawAmount = std::uint16_t((RawAmount & 0xFF00) | amount); }
    void SetHighByteAmount(std::uint8_t amount) { RawAmount = std::uint16_t((RawAmount & 0xFF) | amount << 8); }
    std::string ToText() const;
};

/// Where a modulator takes its value from.
struct ModulatorType {
    SourceTypeEnum SourceType;
    PolarityEnum Polarity;
    DirectionEnum Direction;
    // Decides how ControllerSource is read: as a MIDI controller number when true, otherwise as a
    // value of ControllerSourceEnum.
    bool IsMidiContinousController;
    std::uint8_t ControllerSource;

    explicit ModulatorType(std::uint16_t bits = 0);
    std::string ToText() const;
};

// In the format the source is scaled by Amount and by the second source, SourceModulationAmount,
// and the transformed result is added to the destination generator.
struct Modulator {
    ModulatorType SourceModulationData;
    GeneratorEnum DestinationGenerator{};
    std::int16_t Amount = 0;
    ModulatorType SourceModulationAmount;
    TransformEnum SourceTransform{};
    std::string ToText() const;
};

struct Zone {
    std::vector<Generator> Generators;
    std::vector<Modulator> Modulators;
    std::string ToText() const;
};

struct Instrument {
    std::string Name;
    std::vector<Zone> Zones;
};

struct PresetHeader {
    std::string Name;
    std::uint16_t PatchNumber = 0, BankNumber = 0;
    std::int32_t Library = 0, Genre = 0, Morphology = 0;
    std::vector<Zone> Zones;
    std::string ToText() const;
};

/// Places are frames of the pool that all samples share.
struct SampleHeader {
    std::string Name;
    // Counted in frames and not in bytes: at 16 bits, frame 1000 begins at byte 2000 of the pool.
    std::uint32_t Start = 0, End = 0, StartLoop = 0, EndLoop = 0, SampleRate = 0;
    std::uint8_t RootKey = 0;
    std::int8_t Tune = 0;
    // For a stereo pair this is the index of the other half's header, and SoundFontSampleLink
    // tells which half this one is.
    std::uint16_t SampleLink = 0;
    SFSampleLink SoundFontSampleLink{};
};

struct SoundFontInfo {
    std::int16_t SFVersionMajor = 0, SFVersionMinor = 0, ROMVersionMajor = 0, ROMVersionMinor = 0;
    std::string SoundEngine, BankName, DataROM, CreationDate, Author, TargetProduct, Copyright, Comments, Tools;
    std::string ToText() const { return "Bank Name: " + BankName + "\nAuthor: " + Author + "\n\nComments:\n" + Comments; }
};

struct SoundFontSampleData {
    // The string is a byte buffer. Zero bytes are part of the sound, so its size() counts and not
    // the first zero.
    std::string SampleData;                                 ///< little-endian
    int BitsPerSample = 0;                                  ///< 16 or 24
};

struct SoundFontPresets {
    std::vector<SampleHeader> SampleHeaders;
    std::vector<PresetHeader> PresetHeaders;
    std::vector<Instrument> Instruments;
};

/// A SoundFont 2 file as it is stored. The bank makes patches of it.
class SoundFont {
public:
    explicit SoundFont(const Util::IResource& resource);
    // Takes over the stream. No field keeps it, so what is needed later must have been copied out
    // by the time the constructor ends.
    explicit SoundFont(std::unique_ptr<std::istream> stream);

    // The references point into this object and must not outlive it.
    const SoundFontInfo& Info() const { return _info; }
    const SoundFontSampleData& SampleData() const { return _data; }
    const SoundFontPresets& Presets() const { return _presets; }

private:
    void Load(Util::BinaryReader& reader);
    void ReadInfo(Util::BinaryReader& reader);
    void ReadSamples(Util::BinaryReader& reader);
    void ReadPresets(Util::BinaryReader& reader);

    SoundFontInfo _info;
    SoundFontSampleData _data;
    SoundFontPresets _presets;
};

}
