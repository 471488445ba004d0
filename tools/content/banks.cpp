// Makes banks of instruments for the game's synthesizer: NAME.bank. How instruments are written is told in assets/recipes/README.md.
#include "engine/Prelude.h"
#include "Ledger.h"
#include "engine/core/World.h"
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/bank/PatchBank.h"
#include "game/minigames/synth/formats/WaveFile.h"
#include "game/minigames/synth/patches/SfzReader.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/Resource.h"
#include "game/minigames/synth/util/SynthHelper.h"
#include <fstream>
#include <map>

using namespace MIDISynthesis;
using Bank::Descriptors::DescriptorList;
using Util::IOHelper;
using Util::LittleEndianHelper;

// A chunk: the tag, the length of the body in 4 bytes, the body. The length leaves out the tag and
// itself, and a chunk can be nested by passing it as part of another's body.
static std::string Sized(const std::string& tag, const std::string& body) {
    std::ostringstream chunk;
    chunk << tag;
    LittleEndianHelper::WriteInt32(int(body.size()), chunk);
    return chunk.str() + body;
}

/// "0:8-15" are the programs 8 to 15 of bank 0.
static void WriteRange(std::ostream& to, const std::string& range) {
    // The dash is looked for only after the colon. "0:8-15" falls into 0, 8 and 15; "0:8" has no
    // dash, so first runs to the end and is written twice, as a range of one program.
    const auto colon = range.find(':'), dash = range.find('-', colon);
    if (colon == range.npos) throw std::runtime_error("'" + range + "' is no range of programs");
    const std::string first = range.substr(colon + 1, dash - colon - 1);
    LittleEndianHelper::WriteInt16(IOHelper::ParseNumber<std::int16_t>(range.substr(0, colon)), to);
    to << char(IOHelper::ParseNumber<std::uint8_t>(first)) << char(IOHelper::ParseNumber<std::uint8_t>(dash == range.npos ? first : range.substr(dash + 1)));
}

// Both lists have their count in front, so a reader knows where the descriptors end and the
// programs begin. A patch with an empty list of programs is there for other patches to name.
static std::string ToPatch(const std::string& name, const std::string& type, const DescriptorList& description, const Json& programs) {
    std::ostringstream body;
    IOHelper::Write8BitString(body, name, 20);
    IOHelper::Write8BitString(body, type, 4);
    LittleEndianHelper::WriteInt16(int(description.DescriptorCount()), body);
    description.Write(body);
    LittleEndianHelper::WriteInt16(int(programs.size()), body);
    for (const Json& range : programs) WriteRange(body, range.get<std::string>());
    return Sized("PTCH", body.str());
}

static DescriptorList Describe(const Json& lines) {
    std::stringstream text;
    for (const Json& line : lines) text << line.get<std::string>() << "\n";
    return DescriptorList(text);
}

static std::string ToSample(const std::string& name, const Wave::WaveFile& wave) {
    const SampleDataAsset sample(name, wave);
    std::ostringstream body;
    IOHelper::Write8BitString(body, name, 20);
    LittleEndianHelper::WriteInt32(sample.SampleRate, body);
    LittleEndianHelper::WriteInt16(sample.RootKey, body);
    LittleEndianHelper::WriteInt16(sample.Tune, body);
    // These two are doubles and go out as the 8 bytes they have in memory, not through
    // LittleEndianHelper like the numbers above.
    for (const double place : {sample.LoopStart, sample.LoopEnd}) body.write(reinterpret_cast<const char*>(&place), sizeof place);
    body << char(wave.Format().BitsPerSample) << char(wave.Format().ChannelCount) << wave.Data().RawSampleData;
    return Sized("SMPL", body.str());
}

/// A bank while it grows.
struct BankParts {
    // Finished chunks by sample name, so a sample that several regions use is stored once.
    std::map<std::string, std::string> samples;
    std::string patches;

    void Add(const std::string& name, const Json& instrument) {
        patches += ToPatch(name, instrument.at("type"), Describe(instrument.at("made-of")), instrument.at("programs"));
    }
    /// Each region becomes a patch, and one more chooses between them.
    void AddSfz(World& world, const std::string& name, const std::filesystem::path& file, const Json& programs) {
        auto text = std::make_unique<std::ifstream>(file);
        if (!*text) throw std::runtime_error("there is no " + file.generic_string());
        const Sfz::SfzReader reader(std::move(text), file.generic_string());
        Json choices = Json::array();
        for (const Sfz::SfzRegion& region : reader.Regions()) {
            DescriptorList description(region);
            // A reference, so that the name set here is the one ToPatch writes below. Each region
            // must therefore bring at least one generator.
            std::string& sample = description.GenDescriptions[0].AssetName;
            sample = IOHelper::GetFileNameWithoutExtension(region.Sample);
            if (!samples.contains(sample)) samples[sample] = ToSample(sample, Wave::WaveFileReader(Util::TextAssetResource(world.Load<RawFile>(region.Sample))).ReadWaveFile());
            // Counted from 1 by the choices so far: "piano-1", "piano-2". The patch and the choice
            // that refers to it must carry the same name.
            const std::string part = name + "-" + std::to_string(choices.size() + 1);
            patches += ToPatch(part, "sfz ", description, Json::array());
            choices.push_back(Util::Format("<mpat> name=%s&, fromchannel=%db, tochannel=%db, fromkey=%db, tokey=%db, fromvelocity=%db, tovelocity=%db </mpat>", part.c_str(),
                                           region.LoChan, region.HiChan, region.LoKey, region.HiKey, region.LoVel, region.HiVel));
        }
        // Only this patch gets the programs; the parts are reached through its choices, by
        // channel, key and velocity.
        patches += ToPatch(name, "mult", Describe(choices), programs);
    }
};

static std::string ToBank(World& world, const std::string& name, const Json& recipe, const std::filesystem::path& folder) {
    std::ostringstream info;
    // bit_cast stores the bits of the version unchanged instead of rounding it to a whole number.
    LittleEndianHelper::WriteInt32(std::bit_cast<std::int32_t>(Bank::PatchBank::BankVersion), info);
    info << name;
    BankParts parts;
    for (const auto& [patch, instrument] : recipe.items())
        if (instrument.contains("sfz")) parts.AddSfz(world, patch, folder / instrument.at("sfz"), instrument.at("programs"));
        else parts.Add(patch, instrument);
    std::string samples = "ASET";
    for (const auto& [sample, chunk] : parts.samples) samples += chunk;
    // The outer chunk holds the information and two lists, first the samples, then the patches
    // that name them.
    return Sized("RIFF", "BANK" + Sized("INFO", info.str()) + Sized("LIST", samples) + Sized("LIST", "INST" + parts.patches));
}

int main(int count, char** arguments) {
    return Make(count, arguments, [](const Folders& from, const std::filesystem::path& to) {
        World world;
        world.resources.folders = {"assets", to.parent_path()};                             // for samples
        Ledger ledger(to);
        EachRecipe(from, [&](const std::string& name, const Json& recipe) {
            // An sfz file is looked for in the first recipe folder, whichever folder its recipe
            // came from.
            const std::string file = name + ".bank", bytes = ToBank(world, name, recipe, from.front());
            // With this, Load can find the bank before any file of it is written.
            world.resources.memory[file] = bytes;
            Bank::PatchBank(Util::TextAssetResource(world.Load<RawFile>(file)));            // fails here, not in the game
            // The finished bytes serve as the recipe, so a changed sample or sfz file makes the
            // bank due even if its JSON is the same. The price is that each bank is built and read
            // back on each run, and only the writing is saved. IsDue also creates the folder for
            // the file.
            if (ledger.IsDue(file, bytes)) std::ofstream(to / file, std::ios::binary) << bytes;
        });
        ledger.Close();
    });
}
