/*
 * Settles which word a level is about and hands it, with the difficulty settings, to the level's
 * IcebreakerWord. Its own word list goes before the library of the language. A debug run walks
 * through the words in turn, while a normal game draws one at random from those that no earlier
 * parameters hold.
 */
#include "IcebreakerLevelBuilder.h"
#include "IcebreakerWord.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include "game/playables/loop/SpriteLibrary.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

using namespace Core::Helpers::Extensions;

ASSET(IcebreakerLevelBuilder);

std::vector<std::string> IcebreakerLevelBuilder::Words() const {
    if (!_words.empty()) return _words;
    std::vector<std::string> words;
    for (const SpriteEntry& word : Core::Localization::DataOfLanguage<SpriteLibrary>("data/icebreaker/words").Library())
        if (int(word.KeyName.size()) == _letterNums) words.push_back(word.KeyName);
    return words;
}

std::shared_ptr<const IMinigameParameters> IcebreakerLevelBuilder::GetRandomParameters(const PlayedMinigame& played) {
    std::vector<std::string> words = Words();
    const auto parameters = std::make_shared<IcebreakerParameters>();
    if (MinigameDebugContext::IsFor(Data::MinigameType::GameIcebreaker)) {
        int& index = The<MinigameDebugContext>().CurrentIndex;
        // The remainder keeps an index left over from a longer list in range: 7 with 5 words takes
        // words[2].
        parameters->targetWord = words[std::size_t(index) % words.size()];
        index = ListExtensions::NextCircularIndex(words, index);
        if (index == 0) Log::Warning("IceBreaker word wrap to head");
        return parameters;
    }
    for (const auto& used : played.MinigameParameters)
        if (const auto* word = dynamic_cast<const IcebreakerParameters*>(used.get())) std::erase(words, word->targetWord);
    // Null tells the caller that every word has been played.
    if (words.empty()) return nullptr;
    parameters->targetWord = ListExtensions::RandomEntry(words);
    return parameters;
}

void IcebreakerLevelBuilder::ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>& parameters) {
    const auto word = level.Object().GetBelow<IcebreakerWord>(true);
    // Has to come before Reset, which at once picks the missing letters by the count and order set
    // here.
    word->Initialize(_missingLetterNums, _icecubeNums, _randomOrder, _optionCount);
    word->Reset(dynamic_cast<const IcebreakerParameters&>(*parameters).targetWord, _breakCount);
}

}
