#pragma once
#include "engine/core/Present.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Asset.h"
#include "game/actions/Invokable.h"
#include "game/core/helpers/Attributes.h"

namespace KivoWorld::Playables {

class LevelGenerator;
class LevelGeneratorPool;

/// How one difficulty of a game draws its levels, and how the child's skill points move.
class DifficultySettings {
public:
    Ref<KivoWorld::Playables::LevelGeneratorPool> LevelGeneratorPool() const { return _levelGeneratorPool; }
    std::vector<Ref<LevelGenerator>> GetLevelGenerators() const;
    Ref<LevelGenerator> GetRandomLevelGenerator() const;
    int AddWhenCorrect() const { return _addWhenCorrect; }
    int RemoveWhenWrong() const { return _removeWhenWrong; }
    int RemovedWhenHint() const { return _removePerHint; }
    int RemoveWhenAbort() const { return _removeWhenAbort; }
    /// The bounds of one level.
    int MaxToAdd() const { return _maxToAdd; }
    int MaxToRemove() const { return _maxToRemove; }

private:
    Ref<KivoWorld::Playables::LevelGeneratorPool> _levelGeneratorPool;
    int _addWhenCorrect = 0, _removeWhenWrong = 0, _removePerHint = 0, _removeWhenAbort = 0, _maxToAdd = 0, _maxToRemove = 0;

    BOOST_DESCRIBE_CLASS(DifficultySettings, (), (), (),
                         (_levelGeneratorPool, _addWhenCorrect, _removeWhenWrong, _removePerHint, _removeWhenAbort, _maxToAdd, _maxToRemove))
};

/// The difficulties of a game, the easiest first.
class DifficultyPool : public Asset {
public:
    static constexpr char AssetName[] = "DifficultyPool";

    int LevelsPerSession() const { return _levelsPerSession; }
    int DifficultyCount() const { return int(_difficultySettings.size()); }
    /// The last one for a level past the end.
    const DifficultySettings& GetDifficultySettings(int level) const;
    Ref<LevelGenerator> GetRandomLevel(int level) const { return GetDifficultySettings(level).GetRandomLevelGenerator(); }

private:
    int _levelsPerSession = 3;
    DifficultySettingsAttribute() std::vector<DifficultySettings> _difficultySettings;

    BOOST_DESCRIBE_CLASS(DifficultyPool, (), (), (), (_levelsPerSession, _difficultySettings))
};

/// Ten skill points are one difficulty.
struct DifficultyUtils {
    static constexpr int SkillPointsPerDifficultyLevel = 10;
    static int GetSkillPointsLimit(int topLevel) { return topLevel * SkillPointsPerDifficultyLevel; }
    static int GetDifficultyLevel(int points, int topLevel) { return std::min(points / SkillPointsPerDifficultyLevel, topLevel); }
    static int GetDifficultyLevel(const std::string& saveKey, const DifficultyPool& pool);
    /// A game that was never played enters the progress with 0.
    static int GetSkillPointsForMinigame(const std::string& saveKey);
};

/// Sums what the child's answers in this level are worth.
class PlayerSkillPointsToAdd : public Component {
public:
    /// That of the running game.
    static Ref<PlayerSkillPointsToAdd> Instance() { return Present<PlayerSkillPointsToAdd>::Get(); }

    void Load(const DifficultySettings& settings);
    void OnCorrectAction();
    void OnWrongAction();
    void OnPlayedHint() { _skillChange -= _currentDifficultySettings.RemovedWhenHint(); }
    int ClampSkillByBounds();
    int OnAbortValue() const { return _currentDifficultySettings.RemoveWhenAbort(); }
    void ResetBetweenLevel() { _skillChange = 0; }

private:
    void OnDisable() override;

    std::vector<Ref<Invokable>> _onCorrectAction, _onWrongAction;
    int _skillChange = 0;
    DifficultySettings _currentDifficultySettings;

    BOOST_DESCRIBE_CLASS(PlayerSkillPointsToAdd, (Component), (OnCorrectAction, OnWrongAction), (), (_onCorrectAction, _onWrongAction))
};

/// Reports a right or wrong answer.
class OnPlayerActionTrigger : public Invokable {
public:
    enum class State { Correct = 0, Wrong = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(State, Correct, Wrong)

    void InvokeAction() override { TriggerAction(); }
    virtual void TriggerAction();

private:
    State _actionType = State::Correct;

    BOOST_DESCRIBE_CLASS(OnPlayerActionTrigger, (Invokable), (TriggerAction), (), (_actionType))
};

}
