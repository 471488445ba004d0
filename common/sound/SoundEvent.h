#pragma once
#include "SoundList.h"

namespace KivCommon::SoundInternal {

/// Moves a source's volume over time.
class SoundFade {
public:
    enum class FadeState { None, FadeIn, FadeOut };
    Event<FadeState> onFadeComplete;                    ///< with the kind of fade that has ended

    void FadeIn(Ref<AudioSource> source, float targetVol, float duration, float initialVolume);
    void FadeOut(float duration);
    void Update();
    /// Leaves the volume as it is.
    void Stop();
    /// Where a fade under way ends.
    void Redirect(float targetVol);
    FadeState CurrentState() const { return curState; }

private:
    void InitFade(float targetVol, float duration);
    void Finish();

    Ref<AudioSource> targetAudioSource;
    float fadeSpeed = 0, targetVolume = 0, volumeDiff = 0;
    bool doFade = false;
    FadeState curState = FadeState::None;
};

/// One play of a sound, from the request until it has died away.
class SoundEvent : public Tracked {
public:
    Event<SoundEvent&> onComplete;
    float TargetVolume = 1;                             ///< what an unmute returns to

    const std::string& Name() const { return name; }
    int EventID() const { return eventID; }
    const KivCommon::Sound& Sound() const { return sound; }

    void Start(int id, const KivCommon::Sound& aSound, Ref<SceneObject> parent, const Vec3& position, bool mute);
    void Update();
    void ToggleMute(bool mute);
    /// It runs on silently.
    void Mute(float fadeout);
    void UnMute(float fadein);
    void Stop(float fadeout);
    void SetPosition(const Vec3& position);
    void SetVolume(float volume, bool stopFade);
    float GetVolume() const;
    bool IsFadingIn() const { return fade.CurrentState() == SoundFade::FadeState::FadeIn; }
    bool IsFadingOut() const { return fade.CurrentState() == SoundFade::FadeState::FadeOut; }
    void SetPitch(float pitch);
    void SetNormalizedTime(float normalizedTime);
    float GetNormalizedTime() const;

private:
    void PrepareAudioSource(const Vec3& position);
    void FollowParent();
    void TryFadeOut();
    void OnFadeComplete(SoundFade::FadeState state);
    void CallOnComplete();

    std::string name;
    int eventID = -1;
    Ref<SceneObject> attachPoint;
    KivCommon::Sound sound;
    SoundFade fade;
    bool isDelaying = false;
    double startTime = 0;
};

/// Used events, to be used again.
class SoundEventPool {
public:
    explicit SoundEventPool(int poolSize = 0);
    std::shared_ptr<SoundEvent> GetInstance();
    void Recycle(std::shared_ptr<SoundEvent> event);

private:
    std::vector<std::shared_ptr<SoundEvent>> pool;
    int size;
};

class SoundEventIDGenerator {
public:
    int GetID();

private:
    int curInUseNumber = 0;
};

}
