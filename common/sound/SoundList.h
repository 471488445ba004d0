#pragma once
#include "SoundInfo.h"

namespace KivCommon {

/// Copies of one audio source: those that play, and as many idle ones as it may keep.
class AudioSourcePool {
public:
    /// Without a template the copies are plain sources.
    AudioSourcePool(Ref<AudioSource> source, int size, SceneObject& parent);
    /// Never refuses.
    Ref<AudioSource> GetInstance();
    void Recycle(const Ref<AudioSource>& source);

private:
    Ref<AudioSource> Make() const;

    Ref<AudioSource> _template;
    std::vector<Ref<AudioSource>> _pool;
    int _size;
    Ref<SceneObject> _parent;
};

/// One play of a sound: on which source, and where that goes back to.
struct Sound {
    Ref<SoundInfo> soundInfo;
    Ref<AudioSource> audioSource;
    std::shared_ptr<AudioSourcePool> audioSourcePool;
    void RecycleAudioSource() const { audioSourcePool->Recycle(audioSource); }
};

/// Sounds that belong together, and the sources they play on. Initialise it again when the sounds have changed.
class SoundList : public Component {
public:
    Ref<AudioSource> standardAudioSource;               ///< a template for all sounds without their own; none: a plain source
    int poolSize = -1;                                  ///< -1: as the player says
    std::vector<Ref<SoundInfo>> sounds;

    void Initialize(int standardPoolSize);
    void InitializeAudioSourcePools();
    /// The first sound of that name; null if there is none.
    Ref<SoundInfo> GetSoundInfo(std::string_view soundName) const;
    std::optional<Sound> GetSound(std::string_view soundName) const;

private:
    std::map<const SoundInfo*, std::shared_ptr<AudioSourcePool>> soundPoolDic;

    BOOST_DESCRIBE_CLASS(SoundList, (Component), (standardAudioSource, poolSize, sounds), (), ())
};

}
