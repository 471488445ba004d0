/*
 * Builds the DebugMinigame command, which leaves a game, a difficulty and a generator in the
 * shared MinigameDebugContext. Suggestions are read from the game's own template, through the same
 * pools against which the command later checks its numbers, so what is offered is also accepted.
 * Words go out as a number and a name, and come back as the number alone.
 */
#include "Commands.h"
#include "engine/core/World.h"
#include "game/playables/loop/LevelGenerator.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/catalogue/World.h"

namespace KivoWorld::House::Qa {

using Data::MinigameType, KivoWorld::Playables::MinigameDebugContext, KivoWorld::Playables::MinigameController;

/// Of the game's template; null if it has none.
static Ref<MinigameController> GetMinigameController(MinigameType type) {
    for (const auto& island : Catalogue::World::CategoriesDatas())
        for (const auto& item : island.Minigames)
            if (item.Type == type) return World::Get().Template(item.MinigamePath).Get<MinigameController>();
    return nullptr;
}

/// "1,Hard_ones": the number is what counts.
static int IndexOf(const std::string& word) {
    // stoi throws by itself when no number leads the word. Otherwise end is the first character it
    // left: "2,Hard" and "2" both give 2, while "2x" is refused.
    std::size_t end = 0;
    const int index = std::stoi(word, &end);
    if (end < word.size() && word[end] != ',') throw std::runtime_error("'" + word + "' is no number");
    return index;
}

template <class Things> static Command::Words Numbered(const Things& things) {
    Command::Words words;
    // The size before the push is the place of the thing, so counting starts at 0. The third
    // thing, called "Very hard", ends as "2,Very_hard".
    for (const auto& thing : things) words.push_back(std::to_string(words.size()) + "," + std::string(thing->Name()));
    for (std::string& word : words) std::ranges::replace(word, ' ', '_');
    return words;
}

static auto PoolsOf(MinigameType type) {
    std::vector<Ref<KivoWorld::Playables::LevelGeneratorPool>> pools;
    // Pools stand in the order of the difficulties, so a place in this list is the difficulty's
    // number. A game without controller or level getter gives an empty list.
    if (const auto game = GetMinigameController(type); game && game->LevelGetter())
        for (int i = 0; i < game->LevelGetter()->DifficultyCount(); ++i) pools.push_back(game->LevelGetter()->GetDifficultySettings(i).LevelGeneratorPool());
    return pools;
}

static Command::Words SuggestGames(const Command::Words&) {
    Command::Words words{ToText(MinigameType::Unassigned)};
    for (const MinigameType type : Data::MinigameTypeConstants::AllMinigames()) words.push_back(ToText(type));
    return words;
}

static Command::Words SuggestDifficulties(const Command::Words& before) {
    // Word 0 is the command itself, so the game is word 1. A word that is no game counts as
    // Unassigned, for which "0" is filler: the command ignores both numbers then.
    const auto type = ParseEnum<MinigameType>(before.at(1), true).value_or(MinigameType::Unassigned);
    return type == MinigameType::Unassigned ? Command::Words{"0"} : Numbered(PoolsOf(type));
}

static Command::Words SuggestGenerators(const Command::Words& before) {
    const auto type = ParseEnum<MinigameType>(before.at(1), true).value_or(MinigameType::Unassigned);
    // at() throws for a difficulty outside the pools; a negative one becomes a huge index and ends
    // the same way.
    return type == MinigameType::Unassigned ? Command::Words{"0"} : Numbered(PoolsOf(type).at(std::size_t(IndexOf(before.at(2))))->LevelGenerators());
}

static void DebugMinigame(MinigameType type, std::string difficulty, std::string generator) {
    auto& context = The<MinigameDebugContext>();
    if (type == MinigameType::Unassigned) {
        context.MinigameType = type;
        return Log::Warning("Stop to debug minigame");
    }
    const auto pools = PoolsOf(type);
    const int level = IndexOf(difficulty), index = IndexOf(generator);
    // The level is checked before it is used to reach a pool. All checks come before the context
    // is written, so a refused command leaves the former choice as it was.
    if (level < 0 || level >= int(pools.size()) || index < 0 || index >= int(pools[std::size_t(level)]->LevelGenerators().size())) throw std::runtime_error(ToText(type) + " has no such levels");
    context = {type, level, index};
    Log::Warning("Request to DEBUG " + ToText(type) + " " + difficulty + " " + generator);
}

std::vector<Command> MinigameCommands() { return {{"DebugMinigame", "Debug Minigame", DebugMinigame, {SuggestGames, SuggestDifficulties, SuggestGenerators}}}; }

}
