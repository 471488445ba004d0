#pragma once
#include "common/tools/Pickers.h"
#include "engine/sound/AudioSource.h"

namespace KivCommon {

namespace SoundInternal {
template <class T> using RandomList = KivCommon::RandomList<T>;
}

/// A sound as the game knows it, by the name of its file: one of its clips, chosen anew each time, and how that is played. Clips that need
/// no more than to be played can do without a data file: "sounds/pop" is all of "sounds/pop_1", "sounds/pop_2" ...
class SoundInfo : public Asset {
public:
    std::vector<Ref<AudioClip>> audioClips;
    bool looping = false;
    bool beginsAnywhere = false;                        ///< for noises that go on and on, whose beginning would soon be known
    float delayAtStart = 0;                             ///< seconds of real time
    bool fading = false;                                ///< switches both fades on
    float fadeInTime = 0;
    float fadeOutTime = 0;                              ///< before the end of the clip, and when stopped
    bool customVolume = false;
    float volume = 1;                                   ///< counts only with 'customVolume'
    bool randomPitch = false;
    float minPitch = 1, maxPitch = 1;
    Ref<AudioSource> audioSource;                       ///< a template, for a sound that needs a source of its own
    int poolSize = 0;                                   ///< how many of those are kept ready

    /// Each clip once before any comes again, whoever asks. Null if there is none.
    Ref<AudioClip> GetAudioClip();
    float GetVolume() const { return customVolume ? volume : 1; }
    float GetRandomPitch() const;
    bool AudioSourceNotNull() const { return bool(audioSource); }

private:
    SoundInternal::RandomList<Ref<AudioClip>> randomAudioClips{audioClips};

    BOOST_DESCRIBE_CLASS(SoundInfo, (), (audioClips, looping, beginsAnywhere, delayAtStart, fading, fadeInTime, fadeOutTime, customVolume, volume, randomPitch,
        minPitch, maxPitch, audioSource, poolSize), (), ())
};

}
