/*
 * Builds the commands that change or print what the saved game holds of rewards and beaten games.
 * They work on the cached game data, and those that change it call SaveData once at the end. The
 * reward database supplies the actors and ids, both for suggestions and for unlocking everything.
 */
#include "Commands.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"

namespace KivoWorld::House::Qa {

using Data::GameRewardPointType, Data::MinigameType, Data::RewardType, Data::Manager::DataManager, Database::Resource;

// Gives the cached data itself and no copy, so changes made through it are what SaveData is then
// called for.
static auto& Save() { return DataManager::Instance().CachedGameData(); }

static void AddReward(int actorId, RewardType type, int id) {
    Log::Info("AddReward " + std::to_string(actorId) + " " + ToText(type) + " " + std::to_string(id));
    // An actor's id is used as a place in Rewards: with four entries, 0 to 3 pass.
    if (actorId < 0 || actorId >= int(Save().Rewards.size())) throw std::runtime_error("there is no actor " + std::to_string(actorId));
    Save().AddActorReward(actorId, type, id);
    DataManager::Instance().SaveData();
}

static Command::Words SuggestActors(const Command::Words&) {
    Command::Words words;
    for (const auto& actor : Resource::RewardDatabase()->Database) words.push_back(std::to_string(actor.ActorId));
    return words;
}

/// The first that the actor does not own yet.
static Command::Words SuggestReward(const Command::Words& before) {
    // Word 1 is the actor and word 2 the type. Nothing is suggested if the type cannot be read,
    // the actor is not in the database or everything listed is owned.
    const auto type = ParseEnum<RewardType>(before[2], true);
    for (const auto& actor : Resource::RewardDatabase()->Database)
        if (std::to_string(actor.ActorId) == before[1] && type)
            for (const int id : actor.ListIDs(*type))
                if (!Save().GetRewardDatas(actor.ActorId).Contains(*type, id)) return {std::to_string(id)};
    return {};
}

static void UnlockAllOutfits() {
    // Adds just what is still lacking, so a second run adds nothing, and saves once after all
    // actors instead of once per reward.
    for (const auto& actor : Resource::RewardDatabase()->Database)
        for (const RewardType type : {RewardType::Hat, RewardType::Clothes, RewardType::Furniture})
            for (const int id : actor.ListIDs(type))
                if (!Save().GetRewardDatas(actor.ActorId).Contains(type, id)) Save().AddActorReward(actor.ActorId, type, id);
    DataManager::Instance().SaveData();
}

static void BeatGame(MinigameType game) {
    Save().BeatGame(game);
    DataManager::Instance().SaveData();
}

static void PrintTicketPoints(GameRewardPointType type) {
    const auto& games = Save().FindGameRewardTicket(type);
    Log::Info("GameReward: " + ToText(type) + " has " + std::to_string(games.size()) + " points");
    for (const MinigameType game : games) Log::Info("GameReward: " + ToText(game));
}

std::vector<Command> RewardCommands() {
    // The empty braces keep the place of the second argument, the type, so that SuggestReward
    // serves the third.
    return {{"AddReward", "Add Reward", AddReward, {SuggestActors, {}, SuggestReward}},
            {"UnlockAllOutfits", "Unlock all outfits and furniture", UnlockAllOutfits},
            {"BeatGame", "Beat Game", BeatGame},
            {"PrintTicketPoints", "Print Reward Ticket Points", PrintTicketPoints}};
}

}
