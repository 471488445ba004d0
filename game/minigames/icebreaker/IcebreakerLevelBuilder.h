#pragma once
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

struct IcebreakerParameters : IMinigameParameters {
    std::string targetWord;
};

/// Chooses a word that was not there yet, and says how hard it is to complete.
class IcebreakerLevelBuilder : public LevelGenerator {
public:
    static constexpr std::string_view AssetName = "Icebreaker";

    std::vector<std::string> Words() const;
    int ConfigurationCount() const override { return int(Words().size()); }
    bool AreSingleLevelGenerators() const override { return false; }
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& played) override;
    void ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>& parameters) override;

private:
    std::vector<std::string> _words;
    int _letterNums = 0;                                    // else it takes those of so many letters that the game's language spells
    RangeAttribute(1, 10) int _missingLetterNums = 1;
    bool _randomOrder = true;
    RangeAttribute(1, 6) int _icecubeNums = 3;              // in a round
    RangeAttribute(1, 4) int _breakCount = 1;               // taps
    RangeAttribute(1, 5) int _optionCount = 1;              // pictures, one of which is the word's

    BOOST_DESCRIBE_CLASS(IcebreakerLevelBuilder, (LevelGenerator), (), (), (_words, _letterNums, _missingLetterNums, _randomOrder, _icecubeNums, _breakCount, _optionCount))
};

}
