/*
 * Starts a scene's sounds: it sets up the sound manager on its own object, makes itself the
 * present StartSounds, waits a second, then plays music, ambience and title. PlayEffect works
 * during that second already, as the instance is registered before the wait.
 */
#include "StartSounds.h"
#include "SoundManagerGame.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(StartSounds);

Routine StartSounds::Begin() {
    Get<SoundManagerGame>()->Initialize();
    Present<StartSounds>::Is(*this);
    AWAIT(Seconds(1));
    SoundManagerGame::PlayMusic(_startMusic);
    if (_startAmbient) SoundManagerGame::PlaySfx(_startAmbient, Object());
    // The id is kept for StopTitleSound, which stops by it and not by name.
    if (_titleSound) titleId = SoundManagerGame::PlaySfx(_titleSound, Object());
}

void StartSounds::PlayEffect(Ref<SoundInfo> sound) {
    if (const auto start = Present<StartSounds>::Get()) SoundManagerGame::PlaySfx(sound, start->Object());
}

void StartSounds::StopEffect(Ref<SoundInfo> sound) {
    if (sound) SoundManagerGame::StopSfx(std::string(sound->Name()));
}

void StartSounds::StopTitleSound() {
    if (const auto start = Present<StartSounds>::Get()) SoundManagerGame::StopSfx(start->titleId, 2);
}

}
