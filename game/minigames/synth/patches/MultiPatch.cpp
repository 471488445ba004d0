/*
 * Picks the patches that sound for a channel, key and velocity out of a list of intervals. Load
 * fills the list from patches the asset manager already has, LoadSf2 builds a new patch for each
 * SoundFont region, and both finish with DetermineIntervalType, which notes what ranges need
 * checking. FindPatches relies on that result, so it must be worked out again whenever the list
 * changes.
 */
#include "MultiPatch.h"
#include "Sf2Patch.h"
#include "game/minigames/synth/bank/AssetManager.h"
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Bank::Patches {

std::string PatchInterval::ToText() const {
    return Util::Format("%s, Channel: %d-%d, Key: %d-%d, Velocity: %d-%d", patch ? patch->ToText().c_str() : "null", startChannel, endChannel, startKey, endKey,
                        startVelocity, endVelocity);
}

std::string MultiPatch::ToText() const {
    // Indexed by the value of IntervalType, so the names must keep the order of that enum.
    static constexpr const char* TYPES[] = {"Channel_Key_Velocity", "Channel_Key", "Key_Velocity", "Key"};
    return Util::Format("MultiPatch: %s, IntervalCount: %d, IntervalType: %s", Name().c_str(), int(_intervalList.size()), TYPES[int(_iType)]);
}

int MultiPatch::FindPatches(int channel, int key, int velocity, std::span<const Patch*> layers) const {
    std::size_t count = 0;
    for (const PatchInterval& one : _intervalList) {
        // Intervals may overlap, and then the earlier ones in the list win the room there is.
        // Further matches are dropped without an error.
        if (count == layers.size()) break;
        const bool fits = _iType == IntervalType::Key ? one.CheckKey(key) : _iType == IntervalType::Key_Velocity ? one.CheckKeyAndVelocity(key, velocity)
                        : _iType == IntervalType::Channel_Key ? one.CheckChannelAndKey(channel, key) : one.CheckAllIntervals(channel, key, velocity);
        // The caller gets a plain pointer, good only as long as this interval list keeps the patch
        // alive.
        if (fits) layers[count++] = one.patch.get();
    }
    return int(count);
}

void MultiPatch::Load(const Descriptors::DescriptorList& description, AssetManager& assets) {
    for (const auto& one : description.CustomDescriptions) {
        if (Util::IOHelper::ToLower(one.ID()) != "mpat") throw std::runtime_error("The patch: " + Name() + " has an invalid descriptor with id " + one.ID());
        const std::string& name = one.Get<std::string>(0);
        const PatchAsset* const part = assets.FindPatch(name);
        if (!part) throw std::runtime_error("The patch: " + name + " could not be found. For multi patches all sub patches must be loaded first.");
        // Playing a nested multi patch would throw in the middle of a note, so it is turned down
        // while loading.
        if (dynamic_cast<const MultiPatch*>(part->Patch.get())) Refuse();
        const auto bound = [&](std::size_t index) { return one.Get<std::uint8_t>(index); };
        // The patch is shared with the asset, not copied. Values 1 to 6 are the low and high
        // bounds of channel, key and velocity, in the order of the fields.
        _intervalList.push_back({part->Patch, bound(1), bound(2), bound(3), bound(4), bound(5), bound(6)});
    }
    DetermineIntervalType();
}

void MultiPatch::LoadSf2(const std::vector<Sf2Region>& regions, AssetManager& assets) {
    for (const Sf2Region& region : regions) {
        const auto patch = std::make_shared<Sf2Patch>(Name() + "_" + std::to_string(_intervalList.size()));
        patch->Load(region, assets);
        // Each range packs its low bound in the low byte and its high bound in the high byte:
        // 0x3C24 means 36 to 60.
        const auto keys = region[Sf2::GeneratorEnum::KeyRange], velocities = region[Sf2::GeneratorEnum::VelocityRange];
        _intervalList.push_back({patch, 0, 15, std::uint8_t(keys), std::uint8_t(keys >> 8), std::uint8_t(velocities), std::uint8_t(velocities >> 8)});
    }
    DetermineIntervalType();
}

// A range that is full in all intervals can't tell them apart, so FindPatches may skip it. One
// interval with a narrower range is enough to have it checked for all. An empty list ends as Key
// and matches nothing.
void MultiPatch::DetermineIntervalType() {
    const auto any = [&](const auto& condition) { return std::any_of(_intervalList.begin(), _intervalList.end(), condition); };
    const bool channelsMatter = any([](const PatchInterval& one) { return one.startChannel != 0 || one.endChannel != 15; });
    const bool velocitiesMatter = any([](const PatchInterval& one) { return one.startVelocity != 0 || one.endVelocity != 127; });
    _iType = channelsMatter ? velocitiesMatter ? IntervalType::Channel_Key_Velocity : IntervalType::Channel_Key
           : velocitiesMatter ? IntervalType::Key_Velocity : IntervalType::Key;
}

}
