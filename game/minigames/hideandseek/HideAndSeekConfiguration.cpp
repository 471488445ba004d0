/*
 * Chooses the layout and the numbers of roles and runners for a level, and looks up the roles and
 * shelters that can fill it. GetRandomParameters draws the layout, and ConfigureLevel then
 * prepares the level with it and hands it to the game found above. Roles and layouts come from
 * lists that are built on first use and kept, so their turns go on from level to level. Check
 * reports shelters that a layout asks for and a world doesn't have.
 */
#include "HideAndSeekConfiguration.h"
#include "HideAndSeek.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

ASSET(HideAndSeekConfiguration);
ASSET(HideAndSeekLevelData);
ASSET(HideAndSeekLevelGenerator);

HideAndSeekRoleConfig HideAndSeekConfiguration::NextRole(const std::vector<HideAndSeekRoleConfig>& there) {
    if (!_rolesRandomList) _rolesRandomList.emplace(Roles);
    // Roles count as equal when their prefab is the same, whatever their names.
    for (const auto& one : there) _rolesRandomList->RemoveFromRemaining(one);
    return _rolesRandomList->GetAny();
}

const HideAndSeekShelterConfig* HideAndSeekConfiguration::GetShelterConfigByID(int id, HideAndSeekAssetsType assetsType) const {
    const auto world = std::ranges::find(Shelters, assetsType, &HideAndSeekSheltersConfig::AssetsType);
    if (world == Shelters.end() || world->Shelters.empty()) return nullptr;
    const auto found = std::ranges::find_if(world->Shelters, [&](const auto& shelter) { return shelter.Prefab && shelter.Prefab->ShelterID() == id; });
    // An unknown id gives the first shelter and not null, so whoever needs the right one must
    // compare the id, as Check does.
    return found == world->Shelters.end() ? &world->Shelters.front() : &*found;
}

void HideAndSeekLevelGenerator::ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) {
    const auto game = cache.Object().GetAbove<HideAndSeek>();
    const auto level = cache.Get<HideAndSeekLevel>();
    if (!game || !level || LevelDatas.empty()) return Log::Error("hide and seek needs its game, its level and a layout", cache.Object().Path());
    const auto& chosen = dynamic_cast<const HideAndSeekLevelParameter&>(*parameters);
    // Must come before SetCurrentLevel, which hands Mibu to the level and sets its start going.
    level->Initialize(*game->Configuration(), *chosen.LevelData, chosen);
    game->SetCurrentLevel(*level);
}

// An empty list means 0, so a generator can leave its runners out.
static int Pick(const std::vector<int>& numbers) { return numbers.empty() ? 0 : Core::Helpers::Extensions::ListExtensions::RandomEntry(numbers); }

std::shared_ptr<const IMinigameParameters> HideAndSeekLevelGenerator::GetRandomParameters(const PlayedMinigame& excluding) {
    const int roles = Pick(RoleNums);
    const auto chosen = std::make_shared<HideAndSeekLevelParameter>(roles, Pick(RunnerNums), AdditionPathChance, MaxAdditionPathNum);
    // Compares the layouts alone: the same one with other numbers of roles or runners still counts
    // as played.
    const auto isKnown = [&](const auto& played) { return dynamic_cast<const HideAndSeekLevelParameter&>(*played).LevelData == chosen->LevelData; };
    if (!_randomLevelDatas) _randomLevelDatas.emplace(LevelDatas);
    // With 4 layouts there are at most 8 draws, and if all were played the last one stays. Without
    // layouts the loop is skipped, and ConfigureLevel stops with an error before it uses the empty
    // reference.
    for (std::size_t draws = 0; draws < 2 * LevelDatas.size(); ++draws) {               // in so many each comes
        chosen->LevelData = _randomLevelDatas->GetAny();
        if (std::ranges::none_of(excluding.MinigameParameters, isKnown)) break;
    }
    return chosen;
}

void HideAndSeekLevelGenerator::Check(const HideAndSeekConfiguration& configuration, const std::function<void(std::string fault)>& tell) const {
    for (const auto& layout : LevelDatas)
        for (const auto& shelter : layout->ShelterDatas) {
            if (shelter.JumpOutPoints.empty()) tell("nobody gets out of shelter " + std::to_string(shelter.ShelterID));
            for (const auto world : {HideAndSeekAssetsType::Farm, HideAndSeekAssetsType::Beach}) {
                const auto* found = configuration.GetShelterConfigByID(shelter.ShelterID, world);
                if (!found || found->Prefab->ShelterID() != shelter.ShelterID) tell(ToText(world) + " lacks shelter " + std::to_string(shelter.ShelterID));
            }
        }
}

/// What the layouts ask for stands in every world.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    // Without this file the rule has nothing to look at, and the loads below are not tried.
    if (!World::Get().resources.Has("data/hideandseek/Difficulties.json")) return;
    const auto& levels = World::Get().Load<DifficultyPool>("data/hideandseek/Difficulties");
    const auto& configuration = World::Get().Load<HideAndSeekConfiguration>("data/hideandseek/Configuration");
    for (int i = 0; i < levels.DifficultyCount(); ++i)
        for (const auto& generator : levels.GetDifficultySettings(i).GetLevelGenerators())
            dynamic_cast<const HideAndSeekLevelGenerator&>(*generator).Check(configuration, [&](const std::string& fault) { tell(generator->Path() + ": " + fault); });
});

}
