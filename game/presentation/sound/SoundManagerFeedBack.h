#pragma once
#include "engine/core/Present.h"
#include "common/sound/SoundPlayer.h"

namespace KivoWorld::Presentation {

/// Answers to what the child does, with sounds that each game chooses. Without a game's own sounds it says nothing.
class SoundManagerFeedBack : public Component {
public:
    using SoundInfo = KivCommon::SoundInfo;

    static Ref<SoundManagerFeedBack> Instance() { return Present<SoundManagerFeedBack>::Get(); }

    static void PlayFeedBackGreat() { Play(&SoundManagerFeedBack::_feedBackGreat); }
    static void PlayFeedbackPositive() { Play(&SoundManagerFeedBack::_feedbackPositive); }
    static void PlayFeedbackNegative() { Play(&SoundManagerFeedBack::_feedbackNegative); }
    static void PlayFeedbackIdle() { Play(&SoundManagerFeedBack::_feedbackIdle); }
    static void PlayFeedbackHint();
    /// -1 if nothing was played. Without a parent it is heard from the player.
    static int PlaySpecificSfx(const std::string& sfxName, Ref<SceneObject> parent = nullptr);

    static void AddSpecificSoundList(Ref<KivCommon::SoundList> soundlist);
    /// A null one leaves what was there.
    static void ReplaceHintsSounds(Ref<SoundInfo> greatSoundInfo, Ref<SoundInfo> positiveSoundInfo, Ref<SoundInfo> negativeSoundInfo,
                                   Ref<SoundInfo> idleSoundInfo, Ref<SoundInfo> hintSoundInfo);

    void StopCustomItemSound(int id) { _soundPlayerFx->Stop(id, 0.5f); }
    bool IsSoundPlaying(int id) const { return _soundPlayerFx->IsSoundPlaying(id); }
    bool IsSoundPlaying(const std::string& soundName) const { return _soundPlayerFx->IsSoundPlaying(soundName); }
    void SetPitch(int soundId, float pitch) { _soundPlayerFx->SetPitch(soundId, pitch); }

private:
    void OnCreate() override;
    static void Play(std::string SoundManagerFeedBack::* sound);

    Ref<KivCommon::SoundPlayer> _soundPlayerFx;
    std::string _feedBackGreat, _feedbackPositive, _feedbackNegative, _feedbackIdle, _feedbackHint;

    BOOST_DESCRIBE_CLASS(SoundManagerFeedBack, (Component), (), (), (_soundPlayerFx))
};

}
