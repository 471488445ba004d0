#pragma once
#include "SoundEvent.h"
#include "engine/core/World.h"

namespace KivCommon {

/// Plays sounds by name: those of its lists, the first list first. Each play has an id, by which it can be changed until it has ended.
/// Ids that are not, or no longer, playing are ignored.
class SoundPlayer : public Component {
public:
    Event<int> OnSoundComplete;                         ///< the id, when everything about it is cleaned up

    virtual void Initialize();
    /// Initialise the list before it is used. It leaves the player when it is destroyed.
    void AddSoundList(Ref<SoundList> soundList) {
        std::erase(soundLists, nullptr);
        soundLists.push_back(soundList);
    }
    void RemoveSoundList(Ref<SoundList> soundList);
    /// Whether a list holds a sound of that name.
    bool Has(std::string_view name) const;

    /// Follows the parent, if there is one. -1 if the name is in no list.
    int Play(const std::string& name, Ref<SceneObject> parent = nullptr, const Vec3& position = Vec3(0));
    int Play(const std::string& name, const Vec3& position) { return Play(name, nullptr, position); }
    /// This very sound where a list holds it, since others may be called alike; else the first of its name.
    int Play(const Ref<SoundInfo>& info, Ref<SceneObject> parent);

    /// A fade of -1 is the sound's own; only sounds that have 'fading' set can fade.
    void Stop(int soundEventID, float fadeout = -1);
    void Stop(const std::string& name, float fadeout = -1);
    void StopAll();
    /// The sound runs on silently. A fade of -1 is none.
    void Mute(int soundEventID, float fadeout = -1);
    void Mute(const std::string& name, float fadeout = -1);
    void UnMute(int soundEventID, float fadein = -1);
    void UnMute(const std::string& name, float fadein = -1);

    void SetPitch(int soundEventID, float pitch);
    /// Without 'stopFade' this is where a fade-in ends, or an unmute.
    void SetVolume(int soundEventID, float volume, bool stopFade);
    void SetVolumeForSoundPlayer(float volume, bool stopFade);
    void SetNormalizedTime(int soundEventID, float normalizedTime);
    /// These give -1 when the id does not play.
    float GetVolume(int soundEventID) const;
    float GetTargetVolume(int soundEventID) const;
    float GetNormalizedTime(int soundEventID) const;
    bool IsFadingIn(int soundEventID) const;
    bool IsFadingOut(int soundEventID) const;
    /// Until it is cleaned up, at the end of the frame in which it ends.
    bool IsSoundPlaying(int soundEventID) const { return Find(soundEventID) != nullptr; }
    bool IsSoundPlaying(const std::string& soundName) const;
    /// In the order in which they began.
    const std::vector<std::shared_ptr<SoundInternal::SoundEvent>>& PlayingSounds() const { return curPlayingTraceableSounds; }

    /// The game's settings, on or off: write them when they are known or change, then ask for the mute of that kind.
    static bool& SfxGameSettingsState() { return The<Shared>().sfx; }
    static bool& MusicGameSettingsStates() { return The<Shared>().music; }
    /// For all players of a kind. Nothing unmutes a kind whose setting is off.
    static void ToggleSoundsMute(bool mute) { The<Shared>().onSoundsMute(mute || !SfxGameSettingsState()); }
    static void ToggleMusicMute(bool mute) { The<Shared>().onMusicMute(mute || !MusicGameSettingsStates()); }
    /// A factor on every volume that is set or faded.
    static float RelativeVolume() { return The<Shared>().relativeVolume; }
    static void SetRelativeVolume(float volume) { The<Shared>().relativeVolume = std::clamp(volume, 0.0f, 1.0f); }

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    using SoundEvent = SoundInternal::SoundEvent;
    struct Shared {
        bool sfx = false, music = false;
        float relativeVolume = 1;
        Event<bool> onSoundsMute, onMusicMute;
    };

    int Begin(const Sound& sound, Ref<SceneObject> parent, const Vec3& position);
    SoundEvent* Find(int soundEventID) const;
    bool IsStopping(int soundEventID) const;
    /// Null too for one that has ended in this frame.
    SoundEvent* FindRunning(int soundEventID) const { return IsStopping(soundEventID) ? nullptr : Find(soundEventID); }
    template <class Work> void EachRunning(const Work& work) const;
    void Complete(SoundEvent& event);
    void SetMute(bool isMute);

    bool playMusic = false;                             // what kind it is: muted by the music setting, or by that of the effects
    std::vector<Ref<SoundList>> soundLists;
    int soundEventPoolSize = 10;                        // as many as may sound at once
    bool autoInitialize = true;
    SoundInternal::SoundEventPool soundEventPool;
    std::vector<std::shared_ptr<SoundEvent>> curPlayingTraceableSounds;
    std::vector<int> soundEventsToStop;                 // those that ended in this frame, in their order
    SoundInternal::SoundEventIDGenerator eventIDGenerator;
    bool mute = false, initialized = false;

    BOOST_DESCRIBE_CLASS(SoundPlayer, (Component), (OnSoundComplete, Initialize, StopAll), (), (playMusic, soundLists, soundEventPoolSize, autoInitialize))
};

}
