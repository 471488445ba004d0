#include "SoundInfo.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivCommon {

ASSET(SoundInfo);

Ref<AudioClip> SoundInfo::GetAudioClip() { return randomAudioClips.GetAny(); }
float SoundInfo::GetRandomPitch() const { return The<Random>().Between(minPitch, maxPitch); }

}
