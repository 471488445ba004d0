/*
 * Lets the listener that was enabled last set the mixer's volume. Listeners queue in a shared
 * list; when the last one goes, the one before it takes over, or volume 1 if none is left.
 */
#include "AudioListener.h"
#include "AudioMixer.h"
#include "engine/data/Describe.h"

struct Listeners { std::vector<Ref<AudioListener>> all; };

Ref<AudioListener> AudioListener::Current() {
    const auto& all = The<Listeners>().all;
    return all.empty() ? nullptr : all.back();
}

void AudioListener::BlendTo(Ref<MixerSnapshot> snapshot) { The<AudioMixer>().BlendTo(*snapshot); }

void AudioListener::OnEnable() {
    The<Listeners>().all.push_back(this);
    OnLateUpdate();
}

void AudioListener::OnLateUpdate() {
    if (Current() == this) The<AudioMixer>().SetVolume(volume);
}

void AudioListener::OnDisable() {
    // Has to come first, or Current could still return this one.
    std::erase(The<Listeners>().all, Ref(this));
    const auto next = Current();
    The<AudioMixer>().SetVolume(next ? next->volume : 1);
}

COMPONENT(AudioListener, 999);
