// Makes banks of instruments for the game's synthesizer: NAME.bank. How instruments are written is told in assets/recipes/README.md.
#include "engine/Prelude.h"
#include "Ledger.h"
#include "engine/core/World.h"
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/bank/PatchBank.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/Resource.h"
#include <fstream>

using namespace MIDISynthesis;
using Util::IOHelper;
using Util::LittleEndianHelper;

static std::string Sized(const std::string& tag, const std::string& body) {
    std::ostringstream chunk;
    chunk << tag;
    LittleEndianHelper::WriteInt32(int(body.size()), chunk);
    return chunk.str() + body;
}

/// "0:8-15" are the programs 8 to 15 of bank 0.
static void WriteRange(std::ostream& to, const std::string& range) {
    const auto colon = range.find(':'), dash = range.find('-', colon);
    if (colon == range.npos) throw std::runtime_error("'" + range + "' is no range of programs");
    const std::string first = range.substr(colon + 1, dash - colon - 1);
    LittleEndianHelper::WriteInt16(IOHelper::ParseNumber<std::int16_t>(range.substr(0, colon)), to);
    to << char(IOHelper::ParseNumber<std::uint8_t>(first)) << char(IOHelper::ParseNumber<std::uint8_t>(dash == range.npos ? first : range.substr(dash + 1)));
}

static std::string ToPatch(const std::string& name, const Json& instrument) {
    std::ostringstream body;
    IOHelper::Write8BitString(body, name, 20);
    IOHelper::Write8BitString(body, instrument.at("type").get<std::string>(), 4);
    std::stringstream text;
    for (const Json& line : instrument.at("made-of")) text << line.get<std::string>() << "\n";
    const Bank::Descriptors::DescriptorList description(text);
    LittleEndianHelper::WriteInt16(int(description.DescriptorCount()), body);
    description.Write(body);
    LittleEndianHelper::WriteInt16(int(instrument.at("programs").size()), body);
    for (const Json& range : instrument.at("programs")) WriteRange(body, range.get<std::string>());
    return Sized("PTCH", body.str());
}

/// No samples are needed: all that sounds is calculated.
static std::string ToBank(const std::string& name, const Json& recipe) {
    std::ostringstream info;
    LittleEndianHelper::WriteInt32(std::bit_cast<std::int32_t>(Bank::PatchBank::BankVersion), info);
    info << name;
    std::string patches = "INST";
    for (const auto& [patch, instrument] : recipe.items()) patches += ToPatch(patch, instrument);
    return Sized("RIFF", "BANK" + Sized("INFO", info.str()) + Sized("LIST", "ASET") + Sized("LIST", patches));
}

int main(int count, char** arguments) {
    return Make(count, arguments, [](const Folders& from, const std::filesystem::path& to) {
        World world;
        Ledger ledger(to);
        EachRecipe(from, [&](const std::string& name, const Json& recipe) {
            const std::string file = name + ".bank", bytes = ToBank(name, recipe);
            world.resources.memory[file] = bytes;
            Bank::PatchBank(Util::TextAssetResource(world.Load<RawFile>(file)));            // fails here, not in the game
            if (ledger.IsDue(file, recipe.dump())) std::ofstream(to / file, std::ios::binary) << bytes;
        });
        ledger.Close();
    });
}
