#pragma once
#include "SoundPlayer.h"

namespace KivCommon {

/// Shows the use of a sound player: scene data calls it, and it does things to the sound that began last.
class SoundManagerExample : public Component {
public:
    void Play(std::string name);
    /// Goes with the target.
    void PlayTransform(std::string name);
    /// Where the place was.
    void PlayPosition(std::string name);
    void ChangeCurSoundPitch(float pitch) { soundPlayer->SetPitch(curId, pitch); }
    void StopCurrentSound() { soundPlayer->Stop(curId); }
    void StopEverySound() { soundPlayer->StopAll(); }
    /// In place of the game's settings.
    void SwitchSounds(bool isOn);
    void SwitchMusic(bool isOn);

private:
    void OnCreate() override;
    void SayFinished(int id);

    Ref<SoundPlayer> soundPlayer;
    Ref<SceneObject> attachTarget, playPos;
    int curId = -1;

    BOOST_DESCRIBE_CLASS(SoundManagerExample, (Component), (Play, PlayTransform, PlayPosition, ChangeCurSoundPitch, StopCurrentSound, StopEverySound,
        SwitchSounds, SwitchMusic), (), (soundPlayer, attachTarget, playPos))
};

}
