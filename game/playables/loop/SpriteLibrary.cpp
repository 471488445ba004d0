/*
 * Finds pictures by exact key, and picks a random one by shuffling the stored list itself and
 * taking its front.
 */
#include "SpriteLibrary.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::Playables {

ASSET(SpriteLibrary);

SpriteEntry SpriteLibrary::Find(std::string_view key) const {
    const auto found = std::ranges::find(_library, key, &SpriteEntry::KeyName);
    return found == _library.end() ? SpriteEntry() : *found;
}

// The reference is to the front slot, so the next shuffle can put another entry there.
const SpriteEntry& SpriteLibrary::Mix() {
    Core::Helpers::Extensions::ListExtensions::Shuffle(_library);
    return _library.front();
}

}
