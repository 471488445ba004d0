/*
 * Pauses by stopping time and setting pitches to 0, and later restores both.
 */
#include "GamePauseHelper.h"
#include "engine/core/World.h"

namespace KivoWorld::Core::SceneManagment {

void GamePauseHelper::PauseGame() {
    World::Get().time.scale = 0;
    // Skipping pitch 0 keeps a second pause from recording 0 as the value to restore.
    for (const auto& source : World::Get().All<AudioSource>())
        if (!source->loop && source->pitch != 0) audioSourcePitchs.emplace_back(source, std::exchange(source->pitch, 0));
}

void GamePauseHelper::ResumeGame() {
    World::Get().time.scale = 1;
    for (const auto& [source, pitch] : std::exchange(audioSourcePitchs, {}))
        if (source) source->pitch = pitch;
}

}
