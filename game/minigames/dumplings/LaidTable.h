#pragma once
#include <vector>

namespace KivoWorld::Playables {

class PrefabComponentsCache;
class SpriteLibrary;

namespace LaidTable {

/// Sets a level up for a sum: the card shows it, each plate gets its number as its name and so many dumplings, and all of them look alike. A hand
/// may show which to serve.
void Lay(PrefabComponentsCache& level, const std::vector<int>& slotValues, const std::vector<int>& plateValues, const SpriteLibrary& food);

}

}
