/*
 * Builds sounds straight from clip files when no data file describes them, and makes the random
 * choices of clip and pitch.
 */
#include "SoundInfo.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivCommon {

/// Of a name without a data file: its clip, or all its variants.
static std::unique_ptr<Asset> LoadSound(const std::string& name) {
    World& world = World::Get();
    bool isDescribed = false;                           // beside a spoken line lies its text
    if (world.resources.Has(name + ".json")) ReadFile(name + ".json", [&](const Value& value) {
        const auto type = value.Get("type");
        isDescribed = type && type->IsText() && type->Text() == "SoundInfo";
    });
    if (isDescribed) return nullptr;
    auto sound = std::make_unique<SoundInfo>();
    // Both times stay 0, so nothing fades by itself, but SoundEvent::Update advances a fade asked
    // for by Stop or Mute only when this is on.
    sound->fading = true;
    // Counts from 1 and ends at the first gap: with _1, _2 and _4 only two clips are loaded.
    for (int i = 1; world.resources.Has(name + "_" + std::to_string(i) + ".ogg"); ++i)
        sound->audioClips.push_back(world.Load<AudioClip>(name + "_" + std::to_string(i)));
    if (sound->audioClips.empty()) sound->audioClips.push_back(world.Load<AudioClip>(name));
    return sound;
}

ASSET(SoundInfo, LoadSound);

Ref<AudioClip> SoundInfo::GetAudioClip() { return randomAudioClips.GetAny(); }
float SoundInfo::GetRandomPitch() const { return The<Random>().Between(minPitch, maxPitch); }

}
