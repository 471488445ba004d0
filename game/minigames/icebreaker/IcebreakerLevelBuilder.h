#pragma once
#include "framework/core/languages/KivBaseLanguage.h"
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

struct IcebreakerParameters : IMinigameParameters {
    std::string targetWord;
};

/// The words of a language that has its own.
struct IcebreakerWords {
    KivBaseLanguage Language{};
    std::vector<std::string> Words;
    BOOST_DESCRIBE_CLASS(IcebreakerWords, (), (Language, Words), (), ())
};

/// Chooses a word that was not there yet, and says how hard it is to complete.
class IcebreakerLevelBuilder : public LevelGenerator {
public:
    static constexpr std::string_view AssetName = "Icebreaker";

    /// In the game's language.
    const std::vector<std::string>& Words() const;
    int ConfigurationCount() const override { return int(Words().size()); }
    bool AreSingleLevelGenerators() const override { return false; }
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& played) override;
    void ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>& parameters) override;

private:
    std::vector<std::string> _words;
    std::vector<IcebreakerWords> _otherWords;
    int _missingLetterNums = 1;
    bool _randomOrder = true;
    int _icecubeNums = 3;                                   // in a round
    int _breakCount = 1;                                    // taps

    BOOST_DESCRIBE_CLASS(IcebreakerLevelBuilder, (LevelGenerator), (), (), (_words, _otherWords, _missingLetterNums, _randomOrder, _icecubeNums, _breakCount))
};

}
