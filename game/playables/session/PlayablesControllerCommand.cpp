/*
 * Console commands that change the saved skill progress, and the word list that completes their
 * arguments.
 */
#include "PlayablesControllerCommand.h"
#include "game/shell/data/DataManager.h"

namespace KivoWorld::Playables {

using Data::Manager::DataManager;

void PlayablesControllerCommand::ResetSkills() {
    DataManager::Instance().CachedGameData().GameProgression = {};
    // Written out at once, as the line above changes only the cached data.
    DataManager::Instance().SaveData();
    Log::Info(" ALL SKILLS ARE NOW RESET !");
}

void PlayablesControllerCommand::AddSkillPoints(std::string minigame, int amount) {
    DataManager::Instance().CachedGameData().GameProgression.GameSkillMap[minigame] = amount;
    DataManager::Instance().SaveData();
    Log::Info("ADDING " + std::to_string(amount) + " to the game: " + minigame);
}

std::vector<Command> PlayablesControllerCommand::All() {
    return {{"ResetSkills", "Reset Skills", &ResetSkills},
            {"AddSkillPoints", "Add Skills", &AddSkillPoints, {&MinigameSuggestion::Suggestion}}};
}

Command::Words MinigameSuggestion::Suggestion(const Command::Words& previousArguments) {
    Command::Words words;
    // Typed words that name a type go first. The full list follows unfiltered, so such a word is
    // offered twice if it is spelled like its name.
    for (const std::string& word : previousArguments)
        if (ParseEnum<Data::MinigameType>(word)) words.push_back(word);
    for (const EnumName& one : NamesOf<Data::MinigameType>()) words.emplace_back(one.name);
    return words;
}

}
