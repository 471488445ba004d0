#pragma once
#include "common/sound/SoundInfo.h"

namespace KivoWorld::Core::Helpers::Extensions::AudioExtensions {

/// Seconds of a clip of it; 0 if there is none.
inline float GetAverageLength(const Ref<KivCommon::SoundInfo>& sound) {
    if (!sound || sound->audioClips.empty()) return 0;
    double sum = 0;
    for (const Ref<AudioClip>& clip : sound->audioClips) sum += clip->Length();
    return float(sum / double(sound->audioClips.size()));
}

/// Heard the same wherever it stands.
inline void SetAudioSource2D(AudioSource& source, bool playOnAwake, bool looping) {
    source.loop = looping;
    source.spatialBlend = 0;
    source.playsByItself = playOnAwake;
}

}
