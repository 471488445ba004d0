/*
 * Reads and writes the descriptions of envelopes, filters, LFOs, generators and custom chunks, as
 * bytes and as tagged text. Each of the four known kinds has one Fields function, which hands its
 * fields one by one to a form: FromBytes, ToBytes or FromLine. Descriptor's Read and Write choose
 * the form, and after a read CheckValidParameters brings the values into range. CustomDescriptor
 * keeps a list of typed values instead, and needs its size before it reads bytes. DescriptorList
 * goes through a whole list, picks the kind by its tag and leaves unknown tags to
 * CustomDescriptor.
 */
#include "Descriptors.h"
#include "AssetManager.h"
#include "engine/data/Enum.h"
#include "game/minigames/synth/components/SampleGenerator.h"
#include "game/minigames/synth/synthesis/SynthConstants.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/SynthHelper.h"
#include <sstream>

using namespace MIDISynthesis::Bank::Components;
using MIDISynthesis::Synthesis::SynthConstants;
using MIDISynthesis::Synthesis::SynthHelper;
using MIDISynthesis::Util::BinaryReader;
using MIDISynthesis::Util::IOHelper;
using MIDISynthesis::Util::LittleEndianHelper;

/// The values that a field may have, with their names in texts; one value may have several.
struct NamedValues {
    const char* complaint;
    std::initializer_list<EnumName> names;

    // For texts: any of the names will do, so "saw" and "sawtooth" both give 2 as waveforms. A
    // text that fits none throws, with the complaint in front of it.
    int Of(std::string_view text) const {
        for (const EnumName& one : names)
            if (IsSameText(one.name, text, true)) return int(one.value);
        throw std::runtime_error(complaint + std::string(text));
    }
    // For bytes: only a number that has a name passes. A curve may be 0 to 3, so 4 throws instead
    // of becoming an enum value that nobody handles.
    int Checked(int number) const {
        for (const EnumName& one : names)
            if (one.value == number) return number;
        throw std::runtime_error(complaint + std::to_string(number));
    }
};
static const NamedValues CURVES{"Unsupported envelope mode: ", {{"constant", 0}, {"sustain", 0}, {"linear", 1}, {"lin", 1}, {"straight", 1}, {"concave", 2}, {"convex", 3}}};
static const NamedValues FILTERS{"Unknown filter type: ", {{"none", 0}, {"biquadlowpass", 1}, {"biquadhighpass", 2}, {"lowpass", 3}, {"onepolelowpass", 3}}};
static const NamedValues WAVEFORMS{"No such waveform: ", {{"sine", 0}, {"square", 1}, {"saw", 2}, {"sawtooth", 2}, {"triangle", 3}, {"sample", 4}, {"sampledata", 4},
                                                     {"noise", 5}, {"whitenoise", 5}}};
static const NamedValues LOOP_MODES{"No such loop mode: ", {{"noloop", 0}, {"none", 0}, {"oneshot", 1}, {"continuous", 2}, {"sustain", 3}}};
static const NamedValues INTERPOLATIONS{"No such interpolation: ", {{"none", 0}, {"linear", 1}, {"cosine", 2}, {"cubic", 3}}};

/// Splits "key = value"; false for a line without "=".
static bool Split(std::string_view line, std::string& key, std::string_view& value) {
    // Only the first "=" splits, so "a = b=c" gives the key "a" and the value "b=c". The key is
    // put in lower case, while the value keeps its case.
    const auto equals = line.find('=');
    if (equals == line.npos) return false;
    key = IOHelper::ToLower(std::string(IOHelper::Trim(line.substr(0, equals))));
    value = IOHelper::Trim(line.substr(equals + 1));
    return true;
}

namespace MIDISynthesis::Bank::Components {

WaveformEnum GetWaveformFromString(std::string_view name) { return WaveformEnum(WAVEFORMS.Of(IOHelper::Trim(name))); }
LoopModeEnum GetLoopModeFromString(std::string_view name) { return LoopModeEnum(LOOP_MODES.Of(name)); }
InterpolationEnum GetInterpolationFromString(std::string_view name) { return InterpolationEnum(INTERPOLATIONS.Of(name)); }

}

namespace MIDISynthesis::Bank::Descriptors {

// The fields of each description, once for all its forms: in the order of the bytes, with the keys of the text.

template <class Form> static void Fields(EnvelopeDescriptor& d, const Form& field) {
    // The bytes carry no names, so the order of these calls is the layout itself: a call that is
    // moved or added shifts all that follows it. In a text the order doesn't matter. The keys must
    // be in lower case here, because Split hands them over that way.
    field("delaytime", d.DelayTime), field("attacktime", d.AttackTime), field("attackgraph", d.AttackGraph, CURVES);
    field("holdtime", d.HoldTime), field("decaytime", d.DecayTime), field("decaygraph", d.DecayGraph, CURVES);
    field("sustaintime", d.SustainTime), field("releasetime", d.ReleaseTime), field("releasegraph", d.ReleaseGraph, CURVES);
    field("sustainlevel", d.SustainLevel), field("attacklevel", d.PeakLevel), field("startlevel", d.StartLevel), field("depth", d.Depth);
    field("vel2delay", d.Vel2Delay), field("vel2attack", d.Vel2Attack), field("vel2hold", d.Vel2Hold), field("vel2decay", d.Vel2Decay);
    field("vel2sustain", d.Vel2Sustain), field("vel2release", d.Vel2Release), field("vel2depth", d.Vel2Depth);
}

template <class Form> static void Fields(FilterDescriptor& d, const Form& field) {
    field("type", d.FilterMethod, FILTERS), field("cutoff", d.CutOff), field("resonance", d.Resonance);
    field("keycenter", d.RootKey), field("keytrack", d.KeyTrack), field("velocitytrack", d.VelTrack);
}

template <class Form> static void Fields(LfoDescriptor& d, const Form& field) {
    field("delaytime", d.DelayTime), field("frequency", d.Frequency), field("depth", d.Depth);
    // The description holds a pointer to a shared generator, but files hold a waveform. So the
    // pointer becomes a waveform, passes through the form, and becomes a pointer again. When
    // FromLine is at another key, the type comes back unchanged and the pointer stays the same.
    WaveformEnum type = LfoDescriptor::GetWaveform(d.Generator);
    field("type", type, WAVEFORMS);
    using Components::Generators::Generator;
    // The names allow more waveforms than an LFO has; "noise", for example, ends as the sine.
    d.Generator = type == WaveformEnum::Square ? &Generator::DefaultSquare() : type == WaveformEnum::Triangle ? &Generator::DefaultTriangle()
                : type == WaveformEnum::Saw ? &Generator::DefaultSaw() : &Generator::DefaultSine();
}

template <class Form> static void Fields(GeneratorDescriptor& d, const Form& field) {
    field("loopmode", d.LoopMethod, LOOP_MODES), field("type", d.SamplerType, WAVEFORMS), field("assetname", d.AssetName);
    field("endphase", d.EndPhase), field("startphase", d.StartPhase), field("loopendphase", d.LoopEndPhase), field("loopstartphase", d.LoopStartPhase);
    field("offset", d.Offset), field("period", d.Period);
    field("rootkey", d.Rootkey), field("keytrack", d.KeyTrack), field("velocitytrack", d.VelTrack), field("tune", d.Tune);
}

// The forms share one shape, a call with key and value and perhaps a choice of names, so that
// Fields can take any of them. This one ignores the key, since the place in the stream says which
// value comes next.
struct FromBytes {
    BinaryReader& reader;
    void operator()(const char*, std::int16_t& value) const { value = reader.ReadInt16(); }
    void operator()(const char*, float& value) const { value = reader.ReadSingle(); }
    void operator()(const char*, double& value) const { value = reader.ReadDouble(); }
    // A string takes a fixed 20 bytes, the same number as in ToBytes. The two must change
    // together.
    void operator()(const char*, std::string& value) const { value = IOHelper::Read8BitString(reader, 20); }
    template <class T> void operator()(const char*, T& value, const NamedValues& choice) const { value = T(choice.Checked(reader.ReadInt16())); }
};

struct ToBytes {
    std::ostream& writer;
    void operator()(const char*, std::int16_t value) const { LittleEndianHelper::WriteInt16(value, writer); }
    // The bits of the float are written, not its value rounded to an integer.
    void operator()(const char*, float value) const { LittleEndianHelper::WriteInt32(std::bit_cast<std::int32_t>(value), writer); }
    void operator()(const char*, double value) const {
        // The low half goes first, which makes eight little-endian bytes: 1.0 has the bits
        // 3FF00000 00000000 and ends in F0 3F.
        const auto bits = std::bit_cast<std::uint64_t>(value);
        LittleEndianHelper::WriteInt32(std::int32_t(bits), writer);
        LittleEndianHelper::WriteInt32(std::int32_t(bits >> 32), writer);
    }
    void operator()(const char*, const std::string& value) const { IOHelper::Write8BitString(writer, value, 20); }
    // An enum goes out as 16 bits, the width in which FromBytes reads it before it checks the
    // number.
    template <class T> void operator()(const char* key, T value, const NamedValues&) const { (*this)(key, std::int16_t(value)); }
};

// Holds a single line, and Fields offers it all the fields in turn; the one whose name is the key
// takes the text. A key that fits none changes nothing, so unknown keys are passed over without an
// error.
struct FromLine {
    const std::string& key;
    std::string_view text;
    template <class T> void operator()(const char* name, T& value) const {
        if (key != name) return;
        // A string takes the whole text, spaces inside it included; anything else is parsed as a
        // number of the field's own type.
        if constexpr (std::is_same_v<T, std::string>) value = text;
        else value = IOHelper::ParseNumber<T>(text);
    }
    template <class T> void operator()(const char* name, T& value, const NamedValues& choice) const {
        if (key == name) value = T(choice.Of(text));
    }
};

template <class T> void Descriptor<T>::Read(BinaryReader& reader) {
    T& self = static_cast<T&>(*this);
    Fields(self, FromBytes{reader});
    self.CheckValidParameters();
}

template <class T> void Descriptor<T>::Read(const std::vector<std::string>& lines) {
    T& self = static_cast<T&>(*this);
    // A text may leave out keys, and those get their defaults, not what an earlier read left here.
    // Bytes need no such reset, because they fill every field.
    self = T();
    std::string key;
    std::string_view value;
    for (const std::string& line : lines) {
        if (!Split(line, key, value)) continue;
        // Generators accept both names for the root key. Filters must not be renamed so, because
        // "keycenter" is the name of their own field and would no longer be found.
        if (std::is_same_v<T, GeneratorDescriptor> && key == "keycenter") key = "rootkey";
        Fields(self, FromLine{key, value});
    }
    self.CheckValidParameters();
}

template <class T> void Descriptor<T>::Write(std::ostream& writer) const {
    // Fields takes a reference that it may change, and the one for LFOs does set the generator
    // again. The copy keeps this method const.
    T copy = static_cast<const T&>(*this);
    Fields(copy, ToBytes{writer});
}

// The bodies of the template are in this file, so other files can link only to the kinds named
// here. A new kind needs its line, too.
template struct Descriptor<EnvelopeDescriptor>;
template struct Descriptor<FilterDescriptor>;
template struct Descriptor<LfoDescriptor>;
template struct Descriptor<GeneratorDescriptor>;

std::int16_t EnvelopeDescriptor::GetGraphID(std::string_view name) { return std::int16_t(CURVES.Of(name)); }

void EnvelopeDescriptor::CheckValidParameters() {
    // A release has a least length as well: 0 becomes 0.001, and 5 becomes 2.
    ReleaseTime = SynthHelper::Clamp(ReleaseTime, 0.001f, 2.0f);
    for (float* const value : {&DelayTime, &AttackTime, &HoldTime, &DecayTime, &SustainTime, &ReleaseTime, &SustainLevel, &PeakLevel}) *value = std::max(*value, 0.0f);
    // Comes after the loop, because the peak is the upper limit and must not be negative by then.
    // A peak of -1 has become 0, and a start of 0.5 then becomes 0 as well.
    StartLevel = SynthHelper::Clamp(StartLevel, 0.0f, PeakLevel);
}

FilterTypeEnum FilterDescriptor::GetFilterType(std::string_view name) { return FilterTypeEnum(FILTERS.Of(name)); }

void FilterDescriptor::CheckValidParameters() {
    // A cutoff of 0 or less turns the filter off, whatever type was read.
    if (CutOff <= 0) FilterMethod = FilterTypeEnum::None;
    // A key outside 0 to 127 isn't moved to the nearest end but replaced: 128 gives 60.
    if (RootKey < 0 || RootKey > 127) RootKey = 60;
    KeyTrack = SynthHelper::Clamp<std::int16_t>(KeyTrack, 0, 1200);
    VelTrack = SynthHelper::Clamp<std::int16_t>(VelTrack, -9600, 9600);
}

// Compares addresses, not kinds of generator. Only the four shared defaults are known; a generator
// made separately throws, even if it is a sine, and so does null.
WaveformEnum LfoDescriptor::GetWaveform(const Components::Generators::Generator* generator) {
    using Components::Generators::Generator;
    if (generator == &Generator::DefaultSaw()) return WaveformEnum::Saw;
    if (generator == &Generator::DefaultSine()) return WaveformEnum::Sine;
    if (generator == &Generator::DefaultSquare()) return WaveformEnum::Square;
    if (generator == &Generator::DefaultTriangle()) return WaveformEnum::Triangle;
    throw std::runtime_error("Invalid lfo waveform.");
}

void LfoDescriptor::CheckValidParameters() {
    DelayTime = std::max(DelayTime, 0.0f);
    // Too fast an LFO is slowed down, not refused: 50 becomes 20.
    Frequency = SynthHelper::Clamp(Frequency, SynthConstants::NonAudible, 20.0f);
}

// Each call makes a new generator, which belongs to the caller. Only the one for samples needs the
// assets.
std::unique_ptr<Components::Generators::Generator> GeneratorDescriptor::ToGenerator(const AssetManager& assets) const {
    using namespace Components::Generators;
    switch (SamplerType) {
    case WaveformEnum::Sine: return std::make_unique<SineGenerator>(*this);
    case WaveformEnum::Square: return std::make_unique<SquareGenerator>(*this);
    case WaveformEnum::Saw: return std::make_unique<SawGenerator>(*this);
    case WaveformEnum::Triangle: return std::make_unique<TriangleGenerator>(*this);
    case WaveformEnum::SampleData: return std::make_unique<SampleGenerator>(*this, assets);
    case WaveformEnum::WhiteNoise: return std::make_unique<WhiteNoiseGenerator>(*this);
    }
    throw std::runtime_error("Unsupported generator: " + std::to_string(int(SamplerType)));
}

// Custom descriptors

void CustomDescriptor::Fail() const { throw std::runtime_error("Invalid custom descriptor: " + _id); }

void CustomDescriptor::Read(BinaryReader& reader) {
    _objs.clear();
    const std::size_t start = reader.Position();
    const auto read = [&] { return std::int64_t(reader.Position() - start); };
    // The size is the only sign of the end, as there is no count of values. Each value has a
    // letter for its type in front.
    while (read() < _size) {
        switch (reader.ReadByte()) {
        // Zero bytes between values are filling, such as the one that makes an odd size even.
        case 0: break;
        case 'b': _objs.emplace_back(reader.ReadByte()); break;
        case 's': _objs.emplace_back(reader.ReadInt16()); break;
        case 'i': _objs.emplace_back(reader.ReadInt32()); break;
        case 'f': _objs.emplace_back(reader.ReadSingle()); break;
        case 'd': _objs.emplace_back(reader.ReadDouble()); break;
        case '&': _objs.emplace_back(IOHelper::Read8BitChars(reader, reader.ReadByte())); break;
        default: Fail();
        }
    }
    // The last value may have run past the size, and then the reader stands inside the next chunk.
    // That is an error, not something to skip.
    if (_size > 0 && read() > _size) Fail();
}

// The last character of a value is its type: "12i" is a 32-bit 12, "3.5f" a float and "abc&" the
// string "abc". A value without such a letter, like "12", is left out without an error.
void CustomDescriptor::Read(const std::vector<std::string>& lines) {
    std::vector<std::string> keys;
    _objs.clear();
    std::string key;
    std::string_view value;
    for (const std::string& line : lines) {
        if (!Split(line, key, value) || value.empty()) continue;
        const std::string_view text = value.substr(0, value.size() - 1);
        Object object;
        switch (value.back()) {
        case 'b': object = IOHelper::ParseNumber<std::uint8_t>(text); break;
        case 's': object = IOHelper::ParseNumber<std::int16_t>(text); break;
        case 'i': object = IOHelper::ParseNumber<std::int32_t>(text); break;
        case 'f': object = IOHelper::ParseNumber<float>(text); break;
        case 'd': object = IOHelper::ParseNumber<double>(text); break;
        case '&': object = std::string(text); break;
        default: continue;
        }
        // Keys and values grow together, so a key's index is also that of its value. A key that
        // comes again replaces the value at its first place; the keys themselves are forgotten
        // after the read.
        const auto known = std::size_t(std::find(keys.begin(), keys.end(), key) - keys.begin());
        if (known < keys.size()) _objs[known] = object;
        else keys.push_back(key), _objs.push_back(object);
    }
    // A text states no size, so it is measured on the bytes and made even: "12i" takes a letter
    // and four bytes, 5 in all, and gets 6.
    _size = int(Bytes().size());
    _size += _size % 2;
}

std::string CustomDescriptor::Bytes() const {
    std::ostringstream bytes;
    const ToBytes write{bytes};
    for (const Object& object : _objs) {
        // The index of the variant's type picks the letter, so the letters must stand in the order
        // of the variant's types, and must match those in both Read methods.
        bytes << "bsifd&"[object.index()];
        std::visit([&](const auto& value) {
            using T = std::decay_t<decltype(value)>;
            // Bytes and 32-bit numbers are written here because ToBytes has no overload of exactly
            // their type, and the call would be ambiguous. Strings differ from its fixed 20 bytes:
            // they have their length in one byte, so what goes beyond 255 characters is cut off.
            if constexpr (std::is_same_v<T, std::uint8_t>) bytes << char(value);
            else if constexpr (std::is_same_v<T, std::int32_t>) LittleEndianHelper::WriteInt32(value, bytes);
            else if constexpr (std::is_same_v<T, std::string>) bytes << char(std::min<std::size_t>(value.size(), 255)) << value.substr(0, 255);
            else write("", value);
        }, object);
    }
    return bytes.str();
}

void CustomDescriptor::Write(std::ostream& writer) const {
    const std::string bytes = Bytes();
    // The size stands in front of the chunk already, so more bytes than that would spill into the
    // next one.
    if (std::int64_t(bytes.size()) > _size) throw std::runtime_error("More bytes were written than expected.");
    IOHelper::Write8BitString(writer, bytes, std::size_t(_size));
}

// The list

DescriptorList::DescriptorList(BinaryReader& reader) {
    const auto add = [&](auto& list) { list.emplace_back().Read(reader); };
    for (int count = reader.ReadInt16(); count > 0; --count) {
        // The tag is compared in lower case, but a custom descriptor gets it as it was written.
        const std::string tag = IOHelper::Read8BitChars(reader, 4), id = IOHelper::ToLower(tag);
        // Only a custom descriptor uses the size. The known kinds read all their fields, whatever
        // it says.
        const int size = reader.ReadInt32();
        if (id == EnvelopeDescriptor::ID) add(EnvelopeDescriptions);
        else if (id == FilterDescriptor::ID) add(FilterDescriptions);
        else if (id == LfoDescriptor::ID) add(LfoDescriptions);
        else if (id == GeneratorDescriptor::ID) add(GenDescriptions);
        else CustomDescriptions.emplace_back(tag, size).Read(reader);
    }
}

DescriptorList::DescriptorList(std::istream& text) {
    const auto tagAt = [&] {
        std::string tag;
        std::getline(text, tag, '>');
        return IOHelper::ToLower(std::string(IOHelper::Trim(tag)));
    };
    // Skips what stands before the next "<", and ends when there is none. Then come the tag, the
    // body up to the next "<", and the closing tag; so tags can't be nested.
    for (std::string body; std::getline(text, body, '<') && !text.eof();) {
        const std::string tag = tagAt();
        std::getline(text, body, '<');
        const std::string closing = tagAt();
        // The length check refuses "<></>", whose tags would otherwise match with an empty name.
        if (closing.size() < 2 || closing != "/" + tag) throw std::runtime_error("Invalid tag! <" + tag + ">...<" + closing + ">");
        std::vector<std::string> items;
        std::istringstream parts(body);
        // Commas divide the items, so no value can contain one. In "<x>a=1i,b=2f</x>" the items
        // are "a=1i" and "b=2f".
        for (std::string item; std::getline(parts, item, ',');)
            if (!item.empty()) items.push_back(item);
        const auto add = [&](auto& list) { list.emplace_back().Read(items); };
        if (tag == EnvelopeDescriptor::TAG) add(EnvelopeDescriptions);
        else if (tag == FilterDescriptor::TAG) add(FilterDescriptions);
        else if (tag == LfoDescriptor::TAG) add(LfoDescriptions);
        else if (tag == GeneratorDescriptor::TAG) add(GenDescriptions);
        else CustomDescriptions.emplace_back(tag, 0).Read(items);
    }
}

std::size_t DescriptorList::DescriptorCount() const {
    return EnvelopeDescriptions.size() + FilterDescriptions.size() + LfoDescriptions.size() + GenDescriptions.size() + CustomDescriptions.size();
}

// The first with exactly this name, or null. Case counts, and tags from a text are handed over in
// lower case. The pointer leads into the list, so it lasts only as long as its element stays
// there.
const CustomDescriptor* DescriptorList::FindCustomDescriptor(std::string_view name) const {
    for (const CustomDescriptor& one : CustomDescriptions)
        if (one.ID() == name) return &one;
    return nullptr;
}

void DescriptorList::Write(std::ostream& writer) const {
    // Writes tag, size and body, as the constructor for bytes reads them. The size isn't measured
    // here, so for the known kinds SIZE has to agree with what Fields writes.
    const auto write = [&](const std::string& id, int size, const auto& description) {
        IOHelper::Write8BitString(writer, id, 4);
        LittleEndianHelper::WriteInt32(size, writer);
        description.Write(writer);
    };
    const auto writeAll = [&](const auto& list) {
        for (const auto& one : list) write(one.ID, one.SIZE, one);
    };
    // The descriptions go out by kind, so their order may differ from the one in which they were
    // read; within a kind it stays. No count is written in front, though the constructor for bytes
    // begins with one.
    writeAll(EnvelopeDescriptions);
    writeAll(FilterDescriptions);
    writeAll(LfoDescriptions);
    writeAll(GenDescriptions);
    for (const CustomDescriptor& one : CustomDescriptions) write(one.ID(), one.Size(), one);
}

}
