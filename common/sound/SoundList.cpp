/*
 * Finds sounds by name and lends each play an audio source. Sounds with a template of their own
 * get their own pool; the others share the standard one. GetSound takes a source out, and Recycle
 * has to bring it back.
 */
#include "SoundList.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivCommon {

COMPONENT(SoundList);

AudioSourcePool::AudioSourcePool(Ref<AudioSource> source, int size, SceneObject& parent) : _template(source), _size(size), _parent(parent) {
    for (int i = 0; i < size; ++i) _pool.push_back(Make());
}

Ref<AudioSource> AudioSourcePool::Make() const {
    if (_template) return _template->Object().Instantiate(_parent.Get())->Get<AudioSource>();
    return World::Get().MakeObject(*_parent, "AudioSource").Add<AudioSource>();
}

Ref<AudioSource> AudioSourcePool::GetInstance() {
    if (_pool.empty()) return Make();
    const Ref<AudioSource> source = _pool.front();
    _pool.erase(_pool.begin());
    return source;
}

void AudioSourcePool::Recycle(const Ref<AudioSource>& source) {
    if (!source) return;                                // its list has gone
    source->Stop();
    // The next play sets a pitch only if its sound has a random one, so a changed pitch would
    // otherwise carry over.
    source->pitch = _template ? _template->pitch : 1;
    // Sources made beyond the pool's size are destroyed when they come back.
    if (int(_pool.size()) < _size) _pool.push_back(source);
    else source->Object().Destroy();
}

void SoundList::Initialize(int standardPoolSize) {
    if (poolSize == -1) poolSize = standardPoolSize;
    InitializeAudioSourcePools();
}

void SoundList::InitializeAudioSourcePools() {
    // A Sound still playing shares ownership of its old pool, so its source can go back there
    // after this.
    soundPoolDic.clear();
    const auto standard = std::make_shared<AudioSourcePool>(standardAudioSource, poolSize, Object());
    for (const Ref<SoundInfo>& sound : sounds)
        soundPoolDic.try_emplace(sound.Get(), sound->AudioSourceNotNull() ? std::make_shared<AudioSourcePool>(sound->audioSource, sound->poolSize, Object())
                                                                          : standard);
}

Ref<SoundInfo> SoundList::GetSoundInfo(std::string_view soundName) const {
    for (const Ref<SoundInfo>& sound : sounds)
        if (sound->Name() == soundName) return sound;
    return nullptr;
}

std::optional<Sound> SoundList::GetSound(std::string_view soundName) const {
    const Ref<SoundInfo> info = GetSoundInfo(soundName);
    const auto pool = soundPoolDic.find(info.Get());
    // A sound added since the pools were built is found by name but has no pool, and is refused
    // until they are built again.
    if (!info || pool == soundPoolDic.end()) return std::nullopt;
    return Sound{info, pool->second->GetInstance(), pool->second};
}

}
