#pragma once
#include "engine/console/Command.h"
#include "engine/core/World.h"

namespace KivoWorld::Playables {

/// What developers may do to the games from the console.
struct PlayablesControllerCommand {
    /// Played once in place of a session's first game: a template.
    static std::string& NextMinigamePath() { return The<PlayablesControllerCommand>()._nextMinigamePath; }

    static void ResetSkills();
    /// In place of what the game had.
    static void AddSkillPoints(std::string minigame, int amount);
    static std::vector<Command> All();

    std::string _nextMinigamePath;
};

/// Names of items of content, those that were typed before first.
struct MinigameSuggestion {
    static Command::Words Suggestion(const Command::Words& previousArguments);
};

}
