#pragma once
#include "AssetManager.h"
#include <map>
#include <vector>

namespace MIDISynthesis::Util { class IResource; }

namespace MIDISynthesis::Bank {

/// Instruments by bank and program, with the samples that they play. Read from a ".bank" or ".sf2" file and never changed while it
/// is played.
class PatchBank {
public:
    static constexpr float BankVersion = 1;
    static constexpr int DrumBank = 128, BankSize = 128;

    PatchBank() = default;
    explicit PatchBank(const Util::IResource& bankFile) { LoadBank(bankFile); }
    PatchBank(const PatchBank&) = delete;
    /// Instead of all it had. The name's ending tells the format. Throws when the file is broken.
    void LoadBank(const Util::IResource& bankFile);

    const std::string& Name() const { return _bankName; }
    const std::string& Comments() const { return _comment; }
    std::vector<int> GetLoadedBanks() const;
    bool IsBankLoaded(int bankNumber) const { return _bank.contains(bankNumber); }
    /// Null if there is none. Its programs may be empty too.
    const std::array<const Synthesis::Patch*, BankSize>* GetBank(int bankNumber) const;
    const Synthesis::Patch* GetPatch(int bankNumber, int patchNumber) const;
    const Synthesis::Patch* GetPatch(int bankNumber, std::string_view name) const;

    /// Makes patches of a kind that ".bank" files name by four letters, until the world ends or the kinds are cleared.
    using Maker = std::unique_ptr<Synthesis::Patch> (*)(std::string name);
    template <std::derived_from<Synthesis::Patch> T> static void AddCustomPatchType(const std::string& id) {
        AddCustomPatchType(id, [](std::string name) -> std::unique_ptr<Synthesis::Patch> { return std::make_unique<T>(std::move(name)); });
    }
    static void ClearCustomPatchTypes();

private:
    static void AddCustomPatchType(const std::string& id, Maker maker);
    void ReadBank(Util::BinaryReader& reader);
    void ReadPatch(Util::BinaryReader& reader);
    void ReadSoundFont(std::unique_ptr<std::istream> stream);
    void AssignPatchToBank(const Synthesis::Patch& patch, int bankNumber, int startRange, int endRange);

    std::map<int, std::array<const Synthesis::Patch*, BankSize>> _bank;
    AssetManager _assets;
    std::string _bankName, _comment;
};

}
