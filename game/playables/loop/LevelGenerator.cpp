/*
 * Picks a level template, builds it under a background root and prepares it for play. LevelBuilder
 * asks the background for a place and hands its root to the generator, which draws a template,
 * instantiates it, configures it and initialises its controller before modifiers and updaters run.
 * The list of played levels belongs to the caller and carries over from draw to draw: it decides
 * what is still new, and an empty list marks the first draw.
 */
#include "LevelGenerator.h"
#include "LevelBackgroundController.h"
#include "LevelController.h"
#include "common/tools/Pickers.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"
#include "game/playables/blocks/MatchUpdater.h"
#include "game/playables/blocks/PositionUpdater.h"

namespace KivoWorld::Playables {

ASSET(LevelGenerator);
ASSET(LevelGeneratorPool);

bool MinigameDebugContext::IsFor(Data::MinigameType type) {
    // Unassigned is the context's default, so it must not match a game whose own type is
    // unassigned.
    return type != Data::MinigameType::Unassigned && The<MinigameDebugContext>().MinigameType == type;
}

std::string LevelGenerator::GetLevelPrefabPath(Data::MinigameType type) {
    if (LevelPrefabs.empty()) return "";
    if (!MinigameDebugContext::IsFor(type)) return LevelPrefabs[std::size_t(The<Random>().Between(0, int(LevelPrefabs.size())))];
    int& index = The<MinigameDebugContext>().CurrentLevelPrefabIndex;
    // The index is shared by the generators, so it may exceed this list: 7 with 3 templates picks
    // number 1, counted from 0, and leaves 2 for the next call.
    const std::string path = LevelPrefabs[std::size_t(index) % LevelPrefabs.size()];
    index = (index + 1) % int(LevelPrefabs.size());
    Log::Warning("now playing " + path + (index == 0 ? ", wrapped to head" : ""));
    return path;
}

/// Of a level: its file, or what it is called where it is written in place. There several difficulties have the same one, with more to do
/// each time.
static std::string_view NameOf(std::string_view path) { return path.find(": ") == path.npos ? path : path.substr(path.find_last_of("/ ") + 1); }

std::optional<std::pair<std::string, std::shared_ptr<const IMinigameParameters>>> LevelGenerator::Draw(std::vector<PlayedMinigame>& played,
                                                                                                       Data::MinigameType type) {
    const bool isFirst = played.empty();
    KivCommon::RandomList<TemplateName> paths(LevelPrefabs);
    // The first draw gets one attempt; later ones get as many as there are templates, so the loop
    // ends even when each is refused.
    for (std::size_t attempts = isFirst ? std::min<std::size_t>(1, LevelPrefabs.size()) : LevelPrefabs.size(); attempts > 0; --attempts) {
        const std::string path = isFirst || MinigameDebugContext::IsFor(type) ? GetLevelPrefabPath(type) : paths.GetAny();
        const auto known = std::ranges::find(played, path, &PlayedMinigame::PrefabPath);
        // A copy is worked on, so a refused draw leaves the played list as it was.
        PlayedMinigame record = known == played.end() ? PlayedMinigame{path, {}} : *known;
        std::shared_ptr<const IMinigameParameters> parameters;
        if (AreSingleLevelGenerators()) {
            // Paths such as 'Game: Easy/Row' and 'Game: Hard/Row' both come down to 'Row', so
            // playing one rules out the other.
            if (std::ranges::any_of(played, [&](const auto& one) { return NameOf(one.PrefabPath) == NameOf(path); })) continue;
        } else {
            parameters = GetRandomParameters(record);
            if (!parameters) continue;
            record.MinigameParameters.push_back(parameters);
        }
        if (known == played.end()) played.push_back(std::move(record));
        else *known = std::move(record);
        return std::pair(path, parameters);
    }
    return std::nullopt;
}

Ref<SceneObject> LevelGenerator::InstantiateLevel(SceneObject& parent, std::vector<PlayedMinigame>& played, Data::MinigameType type) {
    HintSystemHelper::InstantiateHint(parent, _hint);
    // Read before Draw, which adds to the list; it tells a game without usable levels from one
    // that has run out.
    const bool isFirst = played.empty();
    const auto drawn = Draw(played, type);
    if (!drawn) {
        if (isFirst) Log::Error("There is NO SINGLE GAME that can be played for this session!... Please check the configuration of " + std::string(Name()));
        else Log::Error("ERROR: you need to create more level for this game!", CLASS_NAME);
        return nullptr;
    }
    Ref<SceneObject> level;
    try {
        level = World::Get().Template(drawn->first).Instantiate(&parent);
    } catch (const DataError& error) {
        Log::Error("Could not find the level for : " + std::string(Name()) + ": " + error.what());
        return nullptr;
    }
    const auto cache = level->Get<PrefabComponentsCache>();
    const auto controller = level->Get<LevelController>();
    if (!cache || !controller) {
        Log::Error("The level '" + drawn->first + "' needs a PrefabComponentsCache and a LevelController on its root");
        // Removed again, else the unusable level would stay under the background root.
        level->Destroy();
        return nullptr;
    }
    // Configured before the controller's Initialize, which also initialises the cache, so a
    // derived game can shape the level beforehand.
    ConfigureLevel(*cache, drawn->second);
    controller->Initialize();
    ApplyModifiersAndUpdaters(*cache);
    return level;
}

void LevelGenerator::ApplyModifiersAndUpdaters(PrefabComponentsCache& level) {
    for (const auto& modifier : Modifiers)
        if (modifier) modifier->ApplyModifier(level);
    for (const auto& one : level.Object().GetAllBelow<Core::Base::IInitializable>()) one->Initialize();         // what they have switched on
    // Filters and positions come last, since they work on what modifiers and initialisation have
    // left.
    for (const auto& updater : level.MatchUpdater)
        if (updater) updater->ApplyFilters();
    for (const auto& updater : level.PositionUpdater)
        if (updater) updater->ApplyPositions();
}

Ref<LevelGenerator> LevelGeneratorPool::GetRandomLevelGenerator() const {
    if (_levelGenerators.empty()) return nullptr;
    return _levelGenerators[std::size_t(The<Random>().Between(0, int(_levelGenerators.size())))];
}

Ref<SceneObject> LevelBuilder::BuildLevel(LevelBackgroundController& background, LevelGenerator& generator, int buildCount,
                                          std::vector<PlayedMinigame>& played) const {
    const auto place = background.GetLevelParent(buildCount);
    if (!place) {
        Log::Error("A game needs at least one background root to put its levels on", background.Object().Path());
        return nullptr;
    }
    const auto level = generator.InstantiateLevel(*place->LevelParent, played, _minigameType);
    if (level) level->position = place->LevelLocalPosition;
    return level;
}

}
