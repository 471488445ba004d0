#pragma once
#include "DifficultyModifier.h"
#include "HintSystem.h"
#include "engine/data/Asset.h"
#include "game/core/helpers/Attributes.h"
#include "game/shell/data/ContentTypes.h"

namespace KivoWorld::Playables {

class LevelBackgroundController;
class PrefabComponentsCache;

/// One set of parameters for a level; each game has its own kind.
struct IMinigameParameters {
    virtual ~IMinigameParameters() = default;
};

/// A template that the running game has used, and with what.
struct PlayedMinigame {
    std::string PrefabPath;
    std::vector<std::shared_ptr<const IMinigameParameters>> MinigameParameters;
};

/// Makes the levels of a game: draws a template that was not played yet, or parameters that were not used with it, and sets it up. Each game
/// derives its own.
class LevelGenerator : public Asset {
public:
    static constexpr char CLASS_NAME[] = "LevelGenerator";
    static constexpr char AssetName[] = "Generic";          ///< the usual name of a new file, as with the others below

    ResourcePathAttribute() std::vector<TemplateName> LevelPrefabs;
    std::vector<Ref<DifficultyModifier>> Modifiers;

    virtual int ConfigurationCount() const { return int(LevelPrefabs.size()); }
    /// Whether each template is complete by itself, and so is played once.
    virtual bool AreSingleLevelGenerators() const { return true; }
    virtual void ConfigureLevel(PrefabComponentsCache&, const std::shared_ptr<const IMinigameParameters>&) {}
    /// None of those that the record holds; null when all were used.
    virtual std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame&) { return nullptr; }

    /// Null, and an error in the log, when nothing new is left.
    Ref<SceneObject> InstantiateLevel(SceneObject& parent, std::vector<PlayedMinigame>& played, Data::MinigameType type);
    std::string GetLevelPrefabPath(Data::MinigameType type);
    void ApplyModifiersAndUpdaters(PrefabComponentsCache& level);

private:
    /// The template to play next, noted as played, and its parameters; nothing when none is left.
    std::optional<std::pair<std::string, std::shared_ptr<const IMinigameParameters>>> Draw(std::vector<PlayedMinigame>& played, Data::MinigameType type);

    HintSystem::Hint _hint;

    BOOST_DESCRIBE_CLASS(LevelGenerator, (), (LevelPrefabs, Modifiers), (), (_hint))
};

/// The generators of one difficulty.
class LevelGeneratorPool : public Asset {
public:
    static constexpr char AssetName[] = "LevelGeneratorPool";

    /// One that stands within a game's file has no name of its own: its first generator tells which it is.
    std::string_view Name() const { return _levelGenerators.empty() || Path().find(": ") == Path().npos ? Asset::Name() : _levelGenerators.front()->Name(); }
    const std::vector<Ref<LevelGenerator>>& LevelGenerators() const { return _levelGenerators; }
    Ref<LevelGenerator> GetRandomLevelGenerator() const;

private:
    std::vector<Ref<LevelGenerator>> _levelGenerators;

    BOOST_DESCRIBE_CLASS(LevelGeneratorPool, (), (), (), (_levelGenerators))
};

/// Puts new levels of a game in their place.
class LevelBuilder {
public:
    explicit LevelBuilder(Data::MinigameType type) : _minigameType(type) {}
    /// The count is 1 for the first level. Null when none could be made.
    Ref<SceneObject> BuildLevel(LevelBackgroundController& background, LevelGenerator& generator, int buildCount, std::vector<PlayedMinigame>& played) const;

private:
    Data::MinigameType _minigameType;
};

/// What developers want to play instead of what the child's skill says; nothing by default.
struct MinigameDebugContext {
    Data::MinigameType MinigameType = Data::MinigameType::Unassigned;
    int DifficultyPoolIndex = 0, LevelGeneratorIndex = 0, CurrentLevelPrefabIndex = 0;
    int CurrentIndex = 0;                                       ///< of games with content of their own: how far they have gone through it
    static bool IsFor(Data::MinigameType type);
};

}
