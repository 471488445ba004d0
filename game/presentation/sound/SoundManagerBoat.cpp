/*
 * Registers the one sound manager of the harbour and plays through it. Creation hands the effects
 * and voices to one player and the music to another; the start then brings the entrance and the
 * water, and a second later the music.
 */
#include "SoundManagerBoat.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(SoundManagerBoat);

void SoundManagerBoat::OnCreate() {
    if (Instance()) {
        Log::Error("We can only have one instance of the SoundManagerGame in the game", Object().Path());
        // Leaves before Present is set, so the first manager stays the instance and the lists of
        // this one reach no player.
        return Object().Destroy();
    }
    Present<SoundManagerBoat>::Is(*this);
    const auto add = [](KivCommon::SoundPlayer& player, const Ref<KivCommon::SoundList>& list) {
        if (!list) return;
        player.AddSoundList(list);
        list->Initialize(list->poolSize);
    };
    add(*_soundPlayerFx, _gameSpecificSounds);
    add(*_soundPlayerFx, _gameSpecificVo);
    add(*_soundPlayerMusic, _gameMusicList);
}

Routine SoundManagerBoat::Begin() {
    PlayEntrance();
    StartAmbient();
    AWAIT(Seconds(1));
    PlayMusic();
}

int SoundManagerBoat::PlaySfx(const std::string& soundName, Ref<SceneObject> parent) {
    const auto boat = Instance();
    return boat ? boat->_soundPlayerFx->Play(soundName, parent ? parent : Ref(boat->Object())) : -1;
}

void SoundManagerBoat::PlayVoSingleMode(const std::string& soundName) {
    const auto boat = Instance();
    if (!boat) return;
    // The new number is stored even if it is -1; the next call then has nothing to stop.
    const int id = PlaySfx(soundName), last = std::exchange(boat->_previousVo, id);
    if (last != -1) boat->_soundPlayerFx->Stop(last, 0.2f);
}

void SoundManagerBoat::PlayMusic() {
    if (const auto boat = Instance()) boat->_soundPlayerMusic->Play(Music);
}

void SoundManagerBoat::StopMusic() {
    if (const auto boat = Instance()) boat->_soundPlayerMusic->Stop(Music, 1.5f);
}

}
