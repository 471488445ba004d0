#pragma once
#include "game/minigames/synth/formats/PcmData.h"
#include "game/minigames/synth/synthesis/Patch.h"
#include <deque>
#include <string_view>

namespace MIDISynthesis {

namespace Util { class BinaryReader; }
namespace Wave { class WaveFile; }
namespace Sf2 { struct SampleHeader; }

struct PatchAsset {
    std::string Name;
    std::shared_ptr<const Synthesis::Patch> Patch;
    std::string ToText() const { return Patch ? Patch->ToText() : "null"; }
};

/// A recorded sound of a bank: one channel, with the part of it to be played. All places are frames.
struct SampleDataAsset {
    std::string Name;
    int Channels = 1, SampleRate = 0;
    std::int16_t RootKey = 60, Tune = 0;                    ///< the key that sounds as recorded, and cents
    double Start = 0, End = 0;
    double LoopStart = -1, LoopEnd = -1;                    ///< -1 for none
    std::shared_ptr<const Wave::PcmData> SampleData;

    /// From a chunk of a ".bank" file, whose size has been read.
    SampleDataAsset(int size, Util::BinaryReader& reader);
    /// From a SoundFont, whose samples all lie in one pool.
    SampleDataAsset(const Sf2::SampleHeader& header, std::shared_ptr<const Wave::PcmData> pool);
    SampleDataAsset(std::string name, const Wave::WaveFile& wave);
    std::string ToText() const;
};

/// What a bank was read from, for patches that look for their parts.
class AssetManager {
public:
    std::deque<PatchAsset> PatchAssetList;
    std::deque<SampleDataAsset> SampleAssetList;

    /// The first of exactly this name, or null.
    const PatchAsset* FindPatch(std::string_view name) const { return Find(PatchAssetList, name); }
    const SampleDataAsset* FindSample(std::string_view name) const { return Find(SampleAssetList, name); }

private:
    template <class List> static auto Find(const List& list, std::string_view name) -> const typename List::value_type* {
        for (const auto& one : list)
            if (one.Name == name) return &one;
        return nullptr;
    }
};

}
