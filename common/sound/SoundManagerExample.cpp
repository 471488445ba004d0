/*
 * Drives a SoundPlayer from scene data, keeping the ID of the latest play for the calls that
 * change or stop it.
 */
#include "SoundManagerExample.h"
#include "engine/data/Describe.h"

namespace KivCommon {

COMPONENT(SoundManagerExample);

void SoundManagerExample::OnCreate() {
    soundPlayer->OnSoundComplete.Add(this, &SoundManagerExample::SayFinished);
    SwitchSounds(true);
    SwitchMusic(true);
}

void SoundManagerExample::SayFinished(int id) { Log::Info("Sound " + std::to_string(id) + " finished to play."); }

// A failed play gives -1, and later calls with that ID find no sound.
void SoundManagerExample::Play(std::string name) { curId = soundPlayer->Play(name); }
void SoundManagerExample::PlayTransform(std::string name) { curId = soundPlayer->Play(name, attachTarget); }
void SoundManagerExample::PlayPosition(std::string name) { curId = soundPlayer->Play(name, playPos->WorldPosition()); }

void SoundManagerExample::SwitchSounds(bool isOn) {
    // A SoundPlayer reads this setting when it initialises, so toggling the mute alone would not
    // reach one that starts later.
    SoundPlayer::SfxGameSettingsState() = isOn;
    SoundPlayer::ToggleSoundsMute(!isOn);
}
void SoundManagerExample::SwitchMusic(bool isOn) {
    SoundPlayer::MusicGameSettingsStates() = isOn;
    SoundPlayer::ToggleMusicMute(!isOn);
}

}
