/*
 * Gives the level a random word from its own list through Reset alone, so the number of missing
 * letters, cubes and pictures stays as it was. With no words, or no IcebreakerWord below the
 * level, it logs and changes nothing.
 */
#include "IcebreakerModifier.h"
#include "IcebreakerWord.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include "game/playables/loop/SpriteLibrary.h"

namespace KivoWorld::Playables {
using CategoryGames::IceBreaker::IcebreakerWord;

ASSET(IcebreakerModifier);

void IcebreakerModifier::ApplyModifier(PrefabComponentsCache& level) {
    const auto word = level.Object().GetBelow<IcebreakerWord>(true);
    if (!word || _words.empty()) return Log::Error("'" + Path() + "' has no words, or the level none to break", level.Object().Path());
    word->Reset(_words[std::size_t(The<Random>().Between(0, int(_words.size())))], _breakCount);
}

}
