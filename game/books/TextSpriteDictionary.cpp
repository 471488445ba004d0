/*
 * Looks up a head by its short name; of several alike, the first counts.
 */
#include "TextSpriteDictionary.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Books {

COMPONENT(TextSpriteDictionary);

int TextSpriteDictionary::GetHeadSpriteIndexFromName(const std::string& name) const {
    // "heads/fox" is compared as "fox"; without a slash, npos + 1 is 0 and the whole name counts.
    const auto found = std::ranges::find(headSpriteAsset, name, [](const VectorImage& head) { return head.substr(head.rfind('/') + 1); });
    return found == headSpriteAsset.end() ? -1 : int(found - headSpriteAsset.begin());
}

}
