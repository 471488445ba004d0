/*
 * Plays, from its own object, the first of its sounds whose name equals the key.
 */
#include "SoundsTriggerList.h"
#include "SoundManagerGame.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(SoundsTriggerList);

void SoundsTriggerList::TryPlayEffect(std::string key) {
    const auto found = std::ranges::find_if(_effects, [&](const auto& sound) { return sound->Name() == key; });
    if (found != _effects.end()) SoundManagerGame::PlaySfx(*found, Object());
}

}
