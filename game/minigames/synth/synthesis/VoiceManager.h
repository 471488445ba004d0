#pragma once
#include "Voice.h"
#include <memory>
#include <vector>

namespace MIDISynthesis::Synthesis {

/// Whose voice a new note takes when none is free. Skip: the new note is not heard.
enum class VoiceStealEnum { Oldest, Quietest, Skip };

/// Hands out the voices, and knows which of them play a note. Every voice is either free or active. Allocates nothing later on.
class VoiceManager {
public:
    explicit VoiceManager(int voiceCount);

    VoiceStealEnum StealingMethod = VoiceStealEnum::Quietest;
    int Polyphony() const { return int(_voicePool.size()); }
    int FreeVoices() const { return int(_freeVoices.size()); }
    /// The oldest first.
    const std::vector<Voice*>& ActiveVoices() const { return _activeVoices; }

    /// A free voice, or one stolen from its note; null when it is to be skipped. Make it active or free again.
    Voice* GetFreeVoice();
    void MakeActive(Voice& voice) { _activeVoices.push_back(&voice); }
    /// From the active ones; it is the next to be handed out.
    void MakeFree(Voice& voice);

    void AddToRegistry(Voice& voice);
    void RemoveFromRegistry(int channel, int note);
    /// Harmless when it is not there.
    void RemoveFromRegistry(Voice& voice);
    void ClearRegistry();
    /// Calls it for all voices of a note, the youngest first.
    template <class Visit> void EachOf(int channel, int note, const Visit& visit) const {
        for (Voice* voice = _registry[std::size_t(channel)][std::size_t(note)]; voice; voice = voice->_next) visit(*voice);
    }
    /// No voice knows its patch any more.
    void UnloadPatches();
    /// A note that is fading away already, or else the oldest of all.
    Voice* StealOldest();
    Voice* StealQuietestVoice();

private:
    Voice* Steal(Voice* voice);
    Voice*& First(const Voice& voice) { return _registry[std::size_t(voice.VoiceParams().channel)][std::size_t(voice.VoiceParams().note)]; }

    std::vector<Voice> _voicePool;
    std::vector<Voice*> _freeVoices, _activeVoices;         // the next free one is the last
    std::array<std::array<Voice*, SynthConstants::DefaultKeyCount>, SynthConstants::DefaultChannelCount> _registry{};
};

}
