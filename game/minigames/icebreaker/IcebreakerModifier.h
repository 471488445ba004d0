#pragma once
#include "game/playables/loop/DifficultyModifier.h"

namespace KivoWorld::Playables {

/// One of its words, and how many taps an ice cube takes.
class IcebreakerModifier : public DifficultyModifier {
public:
    void ApplyModifier(PrefabComponentsCache& level) override;

private:
    std::vector<std::string> _words;
    RangeAttribute(1, 3) int _breakCount = 1;
    Ref<SpriteLibrary> _spriteLib;                  // files have these two; the words need neither
    RangeAttribute(1, 5) int _optionCount = 1;
    BOOST_DESCRIBE_CLASS(IcebreakerModifier, (DifficultyModifier), (), (), (_words, _breakCount, _spriteLib, _optionCount))
};

}
