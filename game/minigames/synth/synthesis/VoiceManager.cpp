/*
 * Lends voices from a fixed pool and finds them again by channel and note. A voice goes from
 * GetFreeVoice to MakeActive and back through MakeFree, while the registry links the voices of one
 * note through their _next. When none is free, the stealing method picks an active one.
 */
#include "VoiceManager.h"

namespace MIDISynthesis::Synthesis {

VoiceManager::VoiceManager(int voiceCount) : _voicePool(std::size_t(voiceCount)) {
    _freeVoices.reserve(_voicePool.size());
    _activeVoices.reserve(_voicePool.size());
    // Backwards, so that the first voice of the pool is at the end and handed out first.
    for (auto voice = _voicePool.rbegin(); voice != _voicePool.rend(); ++voice) _freeVoices.push_back(&*voice);
}

Voice* VoiceManager::GetFreeVoice() {
    if (!_freeVoices.empty()) {
        Voice* const voice = _freeVoices.back();
        _freeVoices.pop_back();
        return voice;
    }
    switch (StealingMethod) {
    case VoiceStealEnum::Oldest: return StealOldest();
    case VoiceStealEnum::Quietest: return StealQuietestVoice();
    default: return nullptr;
    }
}

void VoiceManager::MakeFree(Voice& voice) {
    std::erase(_activeVoices, &voice);
    _freeVoices.push_back(&voice);
}

void VoiceManager::AddToRegistry(Voice& voice) { voice._next = std::exchange(First(voice), &voice); }

void VoiceManager::RemoveFromRegistry(int channel, int note) { _registry[std::size_t(channel)][std::size_t(note)] = nullptr; }

void VoiceManager::RemoveFromRegistry(Voice& voice) {
    // The link is either the head of the list or the _next of the voice before, so the first voice
    // is no special case: taking B out of C, B, A makes C point to A.
    for (Voice** link = &First(voice); *link; link = &(*link)->_next)
        if (*link == &voice) {
            *link = voice._next;
            return;
        }
}

void VoiceManager::ClearRegistry() { _registry = {}; }

void VoiceManager::UnloadPatches() {
    // This sets channel and note to 0 but touches neither state nor registry. Voices must be
    // stopped before, as Process would call a null patch.
    for (Voice& voice : _voicePool) voice.Configure(0, 0, 0, nullptr, nullptr);
}

Voice* VoiceManager::StealOldest() {
    const auto fading = std::find_if(_activeVoices.begin(), _activeVoices.end(), [](const Voice* voice) { return voice->VoiceParams().state != VoiceStateEnum::Playing; });
    return Steal(fading == _activeVoices.end() ? _activeVoices.front() : *fading);
}

Voice* VoiceManager::StealQuietestVoice() {
    Voice* quietest = _activeVoices.front();
    float volume = 1000;
    // Voices still Playing are passed over, however quiet. With one playing at 0.1 and others
    // stopping at 0.5 and 0.3, the one at 0.3 goes; if none is stopping, the oldest does.
    for (Voice* const voice : _activeVoices)
        if (voice->VoiceParams().state != VoiceStateEnum::Playing && voice->VoiceParams().CombinedVolume() < volume) {
            quietest = voice;
            volume = voice->VoiceParams().CombinedVolume();
        }
    return Steal(quietest);
}

Voice* VoiceManager::Steal(Voice* voice) {
    RemoveFromRegistry(*voice);
    std::erase(_activeVoices, voice);
    voice->StopImmediately();
    return voice;
}

}
