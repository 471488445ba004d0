/*
 * Connects the data of a level with its board: the builder passes its parameters to the map
 * controller found below the level's object, and the pool keeps the list from which picture
 * libraries are drawn.
 */
#include "MemoryLevelBuilder.h"
#include "MemoryMapController.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"
#include "game/playables/loop/DifficultyModifier.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

ASSET(MemoryLevelBuilder);
ASSET(MemoryCellLibrary);
ASSET(MemoryLevelPool);

void MemoryLevelBuilder::ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>& parameters) {
    level.Object().GetBelow<MemoryMapController>()->Setup(parameters);
}

std::shared_ptr<const IMinigameParameters> MemoryLevelBuilder::GetRandomParameters(const PlayedMinigame& excluding) {
    for (const auto& played : excluding.MinigameParameters)
        if (played.get() == &_parameters) KivLogger::LogError(CLASS_NAME, "DUPLICATED memory configuration on the same session!!");
    // The pointer shares no ownership and is valid only while this asset lives. Its address is
    // fixed, which is what the loop above compares.
    return {std::shared_ptr<void>(), &_parameters};         // they belong to this asset
}

KivCommon::RandomList<Ref<MemoryCellLibrary>>& MemoryLevelPool::RandomPoolList() {
    // Made on first use and then kept, so that draws continue where the last board left off.
    if (!_randomPool) _randomPool.emplace(_cellPool);
    return *_randomPool;
}

}
