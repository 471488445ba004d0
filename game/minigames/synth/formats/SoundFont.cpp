/*
 * Reads a SoundFont bank from a RIFF stream into its info, its sample pool and its presets and
 * instruments. Load goes through the three lists in a fixed order, and ReadList walks the chunks
 * of each and hands them to a callback, which must consume exactly the size it is given. The
 * preset chunks are first gathered in flat lists, since their records refer to each other by
 * index. Only when all are there does WithZones cut them into zones and give these to their
 * owners. Broken input ends in an exception.
 */
#include "SoundFont.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/Resource.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Sf2 {

using Util::BinaryReader;
using Util::Format;
using Util::IOHelper;

std::string Generator::ToText() const { return "Generator " + ::ToText(GeneratorType) + " " + std::to_string(RawAmount); }

// Unpacks one word: six bits of type, then one each for polarity, direction and the controller
// flag, and seven for the controller. 0x0502 gives type 1, polarity 0, direction 1, no continuous
// controller, and source 2.
ModulatorType::ModulatorType(std::uint16_t bits)
    : SourceType(SourceTypeEnum(bits >> 10)), Polarity(PolarityEnum(bits >> 9 & 1)), Direction(DirectionEnum(bits >> 8 & 1)),
      IsMidiContinousController(bits >> 7 & 1), ControllerSource(bits & 127) {}
std::string ModulatorType::ToText() const {
    return ::ToText(Polarity) + " : " + ::ToText(Direction) + " : " + ::ToText(SourceType) + " : " +
           (IsMidiContinousController ? "CC " + std::to_string(ControllerSource) : ::ToText(ControllerSourceEnum(ControllerSource)));
}

std::string Modulator::ToText() const { return Format("Modulator %s : Amount: %d", SourceModulationData.ToText().c_str(), Amount); }
std::string Zone::ToText() const { return Format("Gens:%d Mods:%d", int(Generators.size()), int(Modulators.size())); }
std::string PresetHeader::ToText() const { return Format("%d-%d %s", BankNumber, PatchNumber, Name.c_str()); }

SoundFont::SoundFont(const Util::IResource& resource) {
    if (!resource.ReadAllowed()) throw std::runtime_error("A soundFont resource must have read access.");
    BinaryReader reader(*resource.OpenResourceForRead());
    Load(reader);
}
SoundFont::SoundFont(std::unique_ptr<std::istream> stream) {
    BinaryReader reader(*stream);
    Load(reader);
}

[[noreturn]] static void Fail(const std::string& complaint) { throw std::runtime_error("Invalid soundfont. " + complaint); }
static std::string ReadTag(BinaryReader& reader) { return IOHelper::Read8BitChars(reader, 4); }

/// Reads a list, of which 'type' must say what it is: each chunk's tag in small letters, as it is written, and its size.
template <class Read> static void ReadList(BinaryReader& reader, const char* missing, const char* wrong, const auto& isType, const Read& read) {
    if (IOHelper::ToLower(ReadTag(reader)) != "list") Fail(missing);
    const int size = reader.ReadInt32();
    // Taken before the type is read, because the size counts those four bytes too: a list of size
    // 4 has no chunks.
    const auto end = std::int64_t(reader.Position()) + size;
    if (!isType(ReadTag(reader))) Fail(wrong);
    while (std::int64_t(reader.Position()) < end) {
        // Read in a statement of its own, so that the tag surely comes before the size. The
        // callback gets it in small letters to compare and as written for complaints.
        const std::string tag = ReadTag(reader);
        read(IOHelper::ToLower(tag), tag, reader.ReadInt32());
    }
}

void SoundFont::Load(BinaryReader& reader) {
    const std::string riff = ReadTag(reader);
    // The size of the whole file is read only to get past it; the lists bring their own.
    reader.ReadInt32();
    if (IOHelper::ToLower(riff) != "riff") Fail("Could not find RIFF header.");
    if (IOHelper::ToLower(ReadTag(reader)) != "sfbk") Fail("Riff type is invalid.");
    ReadInfo(reader);
    ReadSamples(reader);
    ReadPresets(reader);
}

void SoundFont::ReadInfo(BinaryReader& reader) {
    // The text chunks differ only in where they go, so a table from tag to field handles them all.
    // Its keys must be in small letters, as ReadList passes the id that way.
    const std::map<std::string, std::string*> texts{{"isng", &_info.SoundEngine}, {"inam", &_info.BankName}, {"irom", &_info.DataROM}, {"icrd", &_info.CreationDate},
                                                    {"ieng", &_info.Author}, {"iprd", &_info.TargetProduct}, {"icop", &_info.Copyright}, {"icmt", &_info.Comments},
                                                    {"isft", &_info.Tools}};
    const auto isInfo = [](const std::string& type) { return IOHelper::ToLower(type) == "info"; };
    ReadList(reader, "Could not find INFO LIST chunk.", "The LIST chunk is not of type INFO.", isInfo, [&](const std::string& id, const std::string& tag, int size) {
        // The comma fixes the order: the major number is read before the minor one.
        if (id == "ifil") _info.SFVersionMajor = reader.ReadInt16(), _info.SFVersionMinor = reader.ReadInt16();
        else if (id == "iver") _info.ROMVersionMajor = reader.ReadInt16(), _info.ROMVersionMinor = reader.ReadInt16();
        else if (const auto text = texts.find(id); text != texts.end()) *text->second = IOHelper::Read8BitString(reader, size);
        else Fail("The Chunk: " + tag + " was not expected.");
    });
}

void SoundFont::ReadSamples(BinaryReader& reader) {
    // Unlike the other two list types, this one is compared as written.
    const auto isSamples = [](const std::string& type) { return type == "sdta"; };
    ReadList(reader, "Could not find SDTA LIST chunk.", "List is not of type sdta.", isSamples, [&](const std::string& id, const std::string& tag, int size) {
        if (id == "smpl") {
            _data = {IOHelper::Read8BitChars(reader, size), 16};
        } else if (id == "sm24") {                          // the lowest bytes of all samples
            // Taken even if the check below fails, so that the reader stands behind the chunk in
            // either case.
            const std::string_view low = reader.Take(size);
            const std::string& high = _data.SampleData;
            // One low byte belongs to each sample of two bytes: 6 bytes need 3. If the sizes do
            // not match, or no 16 bit data came before, the low bytes are left out and the data
            // stays as it is.
            if (_data.BitsPerSample == 16 && low.size() == (high.size() + 1) / 2) {
                std::string all;
                all.reserve(high.size() + low.size());
                // Little-endian, so the low byte goes first: 0x12 with the bytes 0x34 and 0x56
                // becomes the sample 0x563412. The result is built apart, because high still
                // refers to the data it will replace.
                for (std::size_t i = 0; i + 1 < high.size(); i += 2) all += {low[i / 2], high[i], high[i + 1]};
                _data = {std::move(all), 24};
            }
            // RIFF pads chunks of odd size with a byte. It is skipped only if it is 0, so a file
            // without it goes on at the next tag.
            if (size % 2 && reader.PeekByte() == 0) reader.ReadByte();
        } else Fail("Unknown chunk id: " + tag + ".");
    });
    // Still 0 if the list held no smpl chunk.
    if (_data.BitsPerSample == 0) throw std::runtime_error("Only 16 and 24 bit samples are supported.");
}

// The presets are spread over nine chunks of records. Each record says where its part of the next chunk begins; a last one, which is
// nothing but that, ends them.

struct Bag { std::uint16_t generators, modulators; };
struct Bags {
    std::vector<Bag> bags;
    std::vector<Modulator> modulators;
    std::vector<Generator> generators;
};
// Keeps the index of the first zone beside the thing it belongs to; it is needed only until
// WithZones has resolved it.
template <class T> struct Owner { T thing; std::uint16_t firstZone; };

/// The part between two of those places.
template <class T> static std::vector<T> Slice(const std::vector<T>& all, std::size_t from, std::size_t to) {
    // Checked before the iterators are made, as the indexes come straight from the file. Two equal
    // places are fine and give an empty part.
    if (from > to || to > all.size()) Fail("A record points behind the end of its list.");
    return {all.begin() + std::ptrdiff_t(from), all.begin() + std::ptrdiff_t(to)};
}

// Generator places 0, 3, 5 in the bags make two zones, with generators 0 to 2 and 3 to 4. Owners
// with first zones 0, 2, 2 then make two things: the first gets both zones, the second none. The
// last bag and the last owner serve only as ends. The things are moved out, so the owners are used
// up afterwards.
template <class T> static std::vector<T> WithZones(std::vector<Owner<T>>& owners, const Bags& bags) {
    std::vector<Zone> zones;
    // Adding 1 on the left keeps an empty list from wrapping the unsigned size.
    for (std::size_t i = 0; i + 1 < bags.bags.size(); ++i) {
        const Bag &bag = bags.bags[i], &next = bags.bags[i + 1];
        zones.push_back({Slice(bags.generators, bag.generators, next.generators), Slice(bags.modulators, bag.modulators, next.modulators)});
    }
    std::vector<T> all;
    for (std::size_t i = 0; i + 1 < owners.size(); ++i) {
        all.push_back(std::move(owners[i].thing));
        all.back().Zones = Slice(zones, owners[i].firstZone, owners[i + 1].firstZone);
    }
    return all;
}

void SoundFont::ReadPresets(BinaryReader& reader) {
    std::vector<Owner<PresetHeader>> presets;
    std::vector<Owner<Instrument>> instruments;
    Bags presetBags, instrumentBags;
    int found = 0;
    // The reader returns signed numbers; the cast keeps an index such as 40000 from turning
    // negative.
    const auto word = [&] { return std::uint16_t(reader.ReadInt16()); };
    const auto number = [&] { return std::uint32_t(reader.ReadInt32()); };
    const auto records = [&](int size, int recordSize, const char* name, const auto& read) {
        // A size of 0 is refused too, so at least one record is read and the later pop_back has
        // something to remove.
        if (size <= 0 || size % recordSize) throw std::runtime_error(std::string("Invalid SoundFont. The ") + name + " chunk was invalid.");
        for (int i = size / recordSize; i > 0; --i) read();
        ++found;
    };
    const auto bags = [&](int size, std::vector<Bag>& to) {
        records(size, 4, "presetzone", [&] { const auto first = word(); to.push_back({first, word()}); });
    };
    const auto modulators = [&](int size, std::vector<Modulator>& to) {
        records(size, 10, "presetzone", [&] {
            Modulator& one = to.emplace_back();
            one.SourceModulationData = ModulatorType(word());
            one.DestinationGenerator = GeneratorEnum(word());
            one.Amount = reader.ReadInt16();
            one.SourceModulationAmount = ModulatorType(word());
            one.SourceTransform = TransformEnum(word());
        });
        // Drops the closing record, after which the last bag's place equals the size of this list.
        // Bags, presets and instruments keep theirs, because WithZones needs it as the end of the
        // last part.
        to.pop_back();
    };
    const auto generators = [&](int size, std::vector<Generator>& to) {
        records(size, 4, "presetzone", [&] { const auto type = GeneratorEnum(word()); to.push_back({type, word()}); });
        to.pop_back();
    };
    const auto isPresets = [](const std::string& type) { return IOHelper::ToLower(type) == "pdta"; };
    ReadList(reader, "Could not find pdta LIST chunk.", "The LIST chunk is not of type pdta.", isPresets, [&](const std::string& id, const std::string& tag, int size) {
        // The 38 bytes are 20 of name, three words and three numbers of four bytes. Each callback
        // must read just its record size, or the following records shift.
        if (id == "phdr") records(size, 38, "preset", [&] {
            auto& [preset, firstZone] = presets.emplace_back();
            preset.Name = IOHelper::Read8BitString(reader, 20);
            preset.PatchNumber = word(), preset.BankNumber = word(), firstZone = word();
            preset.Library = reader.ReadInt32(), preset.Genre = reader.ReadInt32(), preset.Morphology = reader.ReadInt32();
        });
        else if (id == "inst") records(size, 22, "preset", [&] {
            auto& [instrument, firstZone] = instruments.emplace_back();
            instrument.Name = IOHelper::Read8BitString(reader, 20);
            firstZone = word();
        });
        else if (id == "pbag") bags(size, presetBags.bags);
        else if (id == "ibag") bags(size, instrumentBags.bags);
        else if (id == "pmod") modulators(size, presetBags.modulators);
        else if (id == "imod") modulators(size, instrumentBags.modulators);
        else if (id == "pgen") generators(size, presetBags.generators);
        else if (id == "igen") generators(size, instrumentBags.generators);
        else if (id == "shdr") {
            // 46 bytes: 20 of name, five numbers of four, two single bytes and two words. The
            // pointers in the loop stand in the order of the file.
            records(size, 46, "sample header", [&] {
                SampleHeader& sample = _presets.SampleHeaders.emplace_back();
                sample.Name = IOHelper::Read8BitString(reader, 20);
                for (std::uint32_t* const value : {&sample.Start, &sample.End, &sample.StartLoop, &sample.EndLoop, &sample.SampleRate}) *value = number();
                // The tuning is a signed byte: 0xFE means -2.
                sample.RootKey = reader.ReadByte(), sample.Tune = std::int8_t(reader.ReadByte());
                sample.SampleLink = word(), sample.SoundFontSampleLink = SFSampleLink(word());
            });
            _presets.SampleHeaders.pop_back();
        } else Fail("Unrecognized sub chunk: " + tag);
    });
    if (found < 9) Fail("A part of the presets is missing.");
    // Done after the whole list, so the chunks may come in any order.
    _presets.PresetHeaders = WithZones(presets, presetBags);
    _presets.Instruments = WithZones(instruments, instrumentBags);
}

}
