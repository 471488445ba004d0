/*
 * Turns a ".bank" or ".sf2" file into patches that can be looked up by bank and program. LoadBank
 * empties what was there and picks a reader by the name's ending. Both readers fill the samples
 * first, then build each patch against them, store it among the assets and enter it in its
 * programs. The assets own the patches, while the bank tables hold bare pointers to them, so the
 * two have to be filled and emptied together. The kinds of patch that a ".bank" file may name
 * stand in a table shared by every PatchBank.
 */
#include "PatchBank.h"
#include "Descriptors.h"
#include "engine/core/World.h"
#include "engine/data/Blank.h"
#include "game/minigames/synth/formats/SoundFont.h"
#include "game/minigames/synth/patches/BasicPatch.h"
#include "game/minigames/synth/patches/Fm2Patch.h"
#include "game/minigames/synth/patches/MultiPatch.h"
#include "game/minigames/synth/patches/Sf2Patch.h"
#include "game/minigames/synth/patches/SfzPatch.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/Resource.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Bank {

using Synthesis::Patch;
using Util::BinaryReader;
using Util::IOHelper;

template <class T> static std::unique_ptr<Patch> Make(std::string name) { return std::make_unique<T>(std::move(name)); }

// The keys are compared whole, so the space that fills "fm2 " and "sfz " up to four letters is
// part of the name.
struct PatchTypes {
    std::map<std::string, PatchBank::Maker> makers{{"mult", Make<Patches::MultiPatch>}, {"basc", Make<Patches::BasicPatch>},
                                                   {"fm2 ", Make<Patches::Fm2Patch>}, {"sfz ", Make<Patches::SfzPatch>}};
};

// A taken id throws, so the built-in kinds can't be replaced.
void PatchBank::AddCustomPatchType(const std::string& id, Maker maker) {
    auto& makers = The<PatchTypes>().makers;
    if (makers.contains(id)) throw std::invalid_argument("The specified id already exists.");
    if (IsBlank(id)) throw std::invalid_argument("The specified id is invalid.");
    makers[id] = maker;
}
// A fresh table holds the four built-in kinds again, so only the added ones are lost.
void PatchBank::ClearCustomPatchTypes() { The<PatchTypes>() = {}; }

std::vector<int> PatchBank::GetLoadedBanks() const {
    std::vector<int> numbers;
    for (const auto& [number, patches] : _bank) numbers.push_back(number);
    return numbers;
}

// The pointer leads into the map itself. Other banks may be added without moving it, but the next
// LoadBank ends its life.
const std::array<const Patch*, PatchBank::BankSize>* PatchBank::GetBank(int bankNumber) const {
    const auto found = _bank.find(bankNumber);
    return found == _bank.end() ? nullptr : &found->second;
}
const Patch* PatchBank::GetPatch(int bankNumber, int patchNumber) const {
    const auto* const patches = GetBank(bankNumber);
    // A number outside 0 to 127 throws when the bank exists, as a negative one becomes huge in the
    // cast. Without the bank the answer is null for any number.
    return patches ? patches->at(std::size_t(patchNumber)) : nullptr;
}
// If several programs have a patch of this name, the lowest program wins.
const Patch* PatchBank::GetPatch(int bankNumber, std::string_view name) const {
    if (const auto* const patches = GetBank(bankNumber))
        for (const Patch* const patch : *patches)
            if (patch && patch->Name() == name) return patch;
    return nullptr;
}

void PatchBank::LoadBank(const Util::IResource& bankFile) {
    if (!bankFile.ReadAllowed()) throw std::runtime_error("The bank file provided does not have read access.");
    // From here on the old contents are gone, even if reading fails later. Only a file without
    // read access leaves them as they were.
    _bank.clear();
    _assets = {};
    _bankName.clear();
    _comment.clear();
    const std::string ending = IOHelper::ToLower(IOHelper::GetExtension(bankFile.GetName()));
    if (ending == ".bank") {
        _bankName = IOHelper::GetFileNameWithoutExtension(bankFile.GetName());
        BinaryReader reader(*bankFile.OpenResourceForRead());
        ReadBank(reader);
    } else if (ending == ".sf2") ReadSoundFont(bankFile.OpenResourceForRead());
    else throw std::runtime_error("Invalid bank resource was provided. An extension must be included in the resource name.");
}

// The ".bank" format

static void Expect(BinaryReader& reader, const char* tag, const char* complaint) {
    // The four letters are consumed and made lower case first, so "RIFF" and "riff" both match and
    // 'tag' must be given in lower case.
    if (IOHelper::ToLower(IOHelper::Read8BitChars(reader, 4)) != tag) throw std::runtime_error(std::string("Invalid bank file. ") + complaint);
}

/// A list ends with the first part that reaches its declared end.
template <class Read> static void ReadList(BinaryReader& reader, const char* type, const char* missing, const char* wrong, const Read& read) {
    Expect(reader, "list", missing);
    const int size = reader.ReadInt32();
    // The size counts from here and so includes the four letters of the type. With a size of 4 the
    // end is reached right after the type and no part is read.
    const auto end = std::int64_t(reader.Position()) + size;
    Expect(reader, type, wrong);
    while (std::int64_t(reader.Position()) < end) read();
}

void PatchBank::ReadBank(BinaryReader& reader) {
    Expect(reader, "riff", "The riff header is missing.");
    reader.ReadInt32();
    Expect(reader, "bank", "The riff type is incorrect.");
    Expect(reader, "info", "The INFO chunk is missing.");
    const int size = reader.ReadInt32();
    // The version takes up the first four bytes of the chunk, which is why the comment below is
    // four shorter than the size: 20 leaves 16 characters.
    if (reader.ReadSingle() != BankVersion)
        throw std::runtime_error(Util::Format("Invalid bank file. The bank version is incorrect, the correct version is %.3f.", double(BankVersion)));
    _comment = IOHelper::Read8BitString(reader, std::int64_t(size) - 4);
    // Samples have to come before instruments, because each patch gets _assets in its Load.
    ReadList(reader, "aset", "The ASET LIST chunk is missing.", "The LIST chunk is not of type ASET.", [&] {
        Expect(reader, "smpl", "Only SMPL chunks are allowed in the asset list chunk.");
        const int length = reader.ReadInt32();
        _assets.SampleAssetList.emplace_back(length, reader);
    });
    ReadList(reader, "inst", "The INST LIST chunk is missing.", "The LIST chunk is not of type INST.", [&] {
        Expect(reader, "ptch", "Only PTCH chunks are allowed in the instrument list chunk.");
        ReadPatch(reader);
    });
}

void PatchBank::ReadPatch(BinaryReader& reader) {
    // The chunk's size is passed over. The next patch is found only by reading this one to its
    // exact end, so an unknown type can't be skipped and throws.
    reader.ReadInt32();
    const std::string name = IOHelper::Read8BitString(reader, 20), type = IOHelper::Read8BitString(reader, 4);
    const auto& makers = The<PatchTypes>().makers;
    const auto maker = makers.find(type);
    if (maker == makers.end()) throw std::runtime_error("Invalid patch type \"" + type + "\"! Patch ID: " + name);
    const std::shared_ptr<Patch> patch = maker->second(name);
    // The descriptions live only until the end of this statement, so a patch can't keep pointers
    // into them.
    patch->Load(Descriptors::DescriptorList(reader), _assets);
    // This shared pointer keeps the patch alive once the local one is gone; the tables in _bank
    // don't.
    _assets.PatchAssetList.push_back({name, patch});
    // Each entry is a bank and a first and last program, so one patch can serve many places. With
    // a count of zero it is stored but gets no program.
    for (int count = reader.ReadInt16(); count > 0; --count) {
        const int bank = reader.ReadInt16(), first = reader.ReadByte(), last = reader.ReadByte();
        AssignPatchToBank(*patch, bank, first, last);
    }
}

// Both ends belong to the range and may come in either order: 7 and 3 fill programs 3 to 7. A
// negative bank assigns nothing, and a later patch replaces an earlier one in the same program.
void PatchBank::AssignPatchToBank(const Patch& patch, int bankNumber, int startRange, int endRange) {
    if (bankNumber < 0) return;
    if (startRange > endRange) std::swap(startRange, endRange);
    if (startRange < 0 || startRange >= BankSize) throw std::out_of_range("startRange");
    if (endRange >= BankSize) throw std::out_of_range("endRange");
    // A new bank starts with all programs null. It is made only after the checks, so a bad range
    // doesn't leave an empty bank behind.
    auto& patches = _bank[bankNumber];
    std::fill(patches.begin() + startRange, patches.begin() + endRange + 1, &patch);
}

// SoundFonts: each preset becomes a patch of many parts

void PatchBank::ReadSoundFont(std::unique_ptr<std::istream> stream) {
    // Stands as the name only if the font can't be read; otherwise its own name replaces it.
    _bankName = "SoundFont";
    const Sf2::SoundFont font(std::move(stream));
    _bankName = font.Info().BankName;
    _comment = font.Info().Comments;
    const auto pool = Wave::PcmData::Create(font.SampleData().BitsPerSample, font.SampleData().SampleData, true);
    // One sample is added per header and in the same order, so sample number n belongs to header
    // n. All are built on the one pool.
    for (const Sf2::SampleHeader& header : font.Presets().SampleHeaders) _assets.SampleAssetList.emplace_back(header, pool);
    // Converted once, as presets may share instruments.
    const auto instruments = Patches::ReadInstruments(font.Presets().Instruments);
    for (const Sf2::PresetHeader& preset : font.Presets().PresetHeaders) {
        const auto patch = std::make_shared<Patches::MultiPatch>(preset.Name);
        patch->LoadSf2(Patches::RegionsOf(preset, instruments), _assets);
        _assets.PatchAssetList.push_back({preset.Name, patch});
        AssignPatchToBank(*patch, preset.BankNumber, preset.PatchNumber, preset.PatchNumber);
    }
}

}
