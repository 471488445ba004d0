#pragma once
#include "engine/core/Present.h"
#include "Difficulty.h"
#include "LevelGenerator.h"
#include "common/tools/Pickers.h"

namespace KivoWorld::Presentation { class GameSoundsHandler; }

namespace KivoWorld::Playables {

class LevelBackgroundController;
class LevelGoalTracker;
class TapFeedback;
class TransitionAnimation;
class TransitionEffect;

struct GameEnvironment {
    int CurrentLevel = 0;
    void Reset(int level) { CurrentLevel = std::max(0, level); }
    void IncreaseLevel() { ++CurrentLevel; }
};

/// Takes the argument text of a session, where a game needs one.
class MinigameArgsHandler : public Component {
public:
    virtual void HandleArgs(std::string minigameArgs) = 0;
    BOOST_DESCRIBE_CLASS(MinigameArgsHandler, (Component), (), (), ())
};

/// The root of a mini-game: runs its levels one after the other, as hard as the child's skill asks, and tells everybody what a level goes
/// through. Games don't derive from it: they listen to its events, raise the score and report right and wrong answers.
class MinigameController : public Component, public Core::Base::Initializable {
public:
    // In the order in which a level raises them.
    Event<> OnResetLevelAction, OnSetupLevelGoalsAction, OnSetupLevelAction, OnStartLevelAction, OnReachedGoalAction, OnEndLevelAction,
        OnFinishedAllLevelsAction;

    /// Null outside a mini-game.
    static Ref<MinigameController> Instance() { return Present<MinigameController>::Get(); }

    void Initialize() override;
    /// Builds the next level and sets it up. When the first one can't be built, touches are on again and the menu is asked for.
    bool LoadLevel();
    void StartLevel();
    void ReachedLevelGoal();

    // For games that play several stages in one level, too.
    void OnLevelStart();
    void OnLevelEnds();
    void SaveSkillLevelAndUpdateDifficulty();

    void ClearCurrentAndShowNextStep();
    bool GoToNextLevel();
    /// The child leaves before the end.
    void DoAbort();
    static void ClearLevelListeners(const Ref<SceneObject>& level);
    void ClearGameListeners();
    void StopSpecificRoutine(const Routine& routine) { routine.Stop(); }

    bool IsNewMiniGame() const { return _isNewMiniGame; }
    bool AlreadyFinished() const { return _alreadyFinished; }
    std::string SaveId() const { return ToText(_saveId); }
    std::string SaveName() const { return SaveId(); }
    Data::MinigameType MinigameType() const { return _saveId; }
    Ref<DifficultyPool> LevelGetter() const { return _levelGetter; }
    // Written out, since the class Playables hides the namespace where both are known; the plain names are those of the functions here.
    const KivoWorld::Playables::DifficultySettings& DifficultySettings() const { return _difficultySettings; }
    int DifficultyLevel() const { return DifficultyUtils::GetDifficultyLevel(SaveId(), *_levelGetter); }
    /// That of the present level; drawn when there is none.
    Ref<KivoWorld::Playables::LevelGenerator> LevelGenerator();
    using GeneratorList = KivCommon::RandomList<Ref<KivoWorld::Playables::LevelGenerator>>;
    /// What the present difficulty draws from: each once before any comes again.
    GeneratorList& CachedLevelGenerator();
    Ref<SceneObject> CurrentLevelGo() const { return _currentLevelGo; }
    int LevelsToPlay() const { return _levelsToPlay; }
    float SessionCompletionPercentage() const { return _sessionCompletionPercentage; }
    Ref<KivoWorld::Playables::PlayerSkillPointsToAdd> PlayerSkillPointsToAdd() const { return _playerSkillPointsToAdd; }

private:
    void OnDestroy() override;
    void LoadDifficultyEntries();
    void SetupLevel(SceneObject& level);
    Routine EndLevel();
    int SkillLimit() const { return DifficultyUtils::GetSkillPointsLimit(_levelGetter->DifficultyCount() - 1); }
    void ChangeSkill(int change);
    void MoveToLastPage();

    Data::MinigameType _saveId = Data::MinigameType::Unassigned;
    Ref<DifficultyPool> _levelGetter;
    Ref<SceneObject> _sounds, _tapFeedback;             // templates

    int _loadLevelTimes = 0, _levelsToPlay = 0, _originalLevelToPlay = 0;
    GameEnvironment _minigameEnvironment;
    std::optional<LevelBuilder> _levelBuilder;
    Ref<LevelBackgroundController> _levelBackgroundController;
    Ref<TransitionAnimation> _levelTransitionAnimation;
    Ref<TransitionEffect> _levelTransitionEffect;
    Ref<LevelGoalTracker> _levelGoalTracker;
    Ref<SceneObject> _previousLevelGo, _currentLevelGo, _cachedTapFeedback;
    Routine _delayToEndLevelRoutine;
    float _delayToEndCurrentLevel = 0, _sessionCompletionPercentage = 0;
    bool _isNewMiniGame = true, _hasFinishedAllLevels = false, _abortedMinigame = false, _alreadyFinished = true;
    bool _isLevelOver = true;                           // stages of a level are finished too, and it goes on
    std::vector<PlayedMinigame> _playedLevels;
    KivoWorld::Playables::DifficultySettings _difficultySettings;
    std::map<const LevelGeneratorPool*, GeneratorList> _cachedLevelGenerators;      // what each difficulty still has
    std::vector<Ref<KivoWorld::Playables::LevelGenerator>> _drawnLevels;
    Ref<KivoWorld::Playables::LevelGenerator> _cachedLevel;
    Ref<KivoWorld::Playables::PlayerSkillPointsToAdd> _playerSkillPointsToAdd;

    BOOST_DESCRIBE_CLASS(MinigameController, (Component), (StartLevel, ReachedLevelGoal), (), (_saveId, _levelGetter, _sounds, _tapFeedback))
};

}
