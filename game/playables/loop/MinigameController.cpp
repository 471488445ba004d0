/*
 * Runs a mini-game session from level to level: chooses the difficulty from the saved skill, draws
 * a generator, builds a level, waits for its goal, then logs it, adjusts the skill and loads the
 * next. Control passes through events: ReachedLevelGoal starts EndLevel, whose end event reaches
 * OnLevelEnds by way of the goal tracker and then the LevelController, which calls back to save
 * the skill and show the next step. The count of levels left decides when the session is over.
 * Input is off from the goal until the next level starts or the session finishes.
 */
#include "MinigameController.h"
#include "LevelBackgroundController.h"
#include "LevelController.h"
#include "LevelGoalTracker.h"
#include "TransitionAnimation.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/DebugHelper.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::Playables {

using Analytics::AnalEvent;
using Analytics::AnalHelper;
using Analytics::AnalParam;
using Analytics::AnalyticsType;
using Core::Messaging::MessageCenter;
using Core::Messaging::MessageID;
using Core::SceneManagment::KwLoader;
using Core::SceneManagment::LoaderType;
using Data::Manager::DataManager;

BASE(MinigameArgsHandler);
COMPONENT(MinigameController);

void MinigameController::Initialize() {
    if (!BeginInitialize()) return;
    if (_sounds) _sounds->Instantiate(&Object());
    if (Instance()) return Log::Error("Instance should be null when MinigameController is initialized", Object().Path());
    Present<MinigameController>::Is(*this);
    _levelGoalTracker = Object().GetOrAdd<LevelGoalTracker>();
    _levelGoalTracker->Initialize();                    // the first to hear of a level's end
    _levelBackgroundController = Object().GetOrAdd<LevelBackgroundController>();
    _levelBackgroundController->Initialize();
    _levelTransitionAnimation = Get<TransitionAnimation>();
    if (_levelTransitionAnimation) _levelTransitionAnimation->Initialize();
    _levelTransitionEffect = Get<TransitionEffect>();
    _playerSkillPointsToAdd = Object().GetOrAdd<KivoWorld::Playables::PlayerSkillPointsToAdd>();
    // Without a getter the builder stays empty as well; LoadLevel then finds no generator and, on
    // its first call, leaves for the menu.
    if (!_levelGetter) return Log::Error("the game has no levels: set 'levelGetter'", Object().Path());
    LoadDifficultyEntries();
    _levelBuilder.emplace(_saveId);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::GamePlay_MoveToLastPage, this, &MinigameController::MoveToLastPage);

    // The debug case draws the generator already and keeps it, so the first LoadLevel plays the
    // one counted here. LoadDifficultyEntries must have run by then.
    if (KwLoader::UseLoaderType() == LoaderType::From_Adventure_To_Game) _levelsToPlay = 1;
    else if (MinigameDebugContext::IsFor(_saveId)) _levelsToPlay = LevelGenerator()->ConfigurationCount();
    else _levelsToPlay = _levelGetter->LevelsPerSession();
    _originalLevelToPlay = _levelsToPlay;
}

void MinigameController::OnDestroy() {
    ClearGameListeners();
    if (!_alreadyFinished) AnalHelper::StopAndRemoveChronometer(AnalEvent::GameSession_Minigame_Level, AnalParam::Time);
}

void MinigameController::LoadDifficultyEntries() {
    const auto& skills = DataManager::Instance().CachedGameData().GameProgression.GameSkillMap;
    const int points = skills.contains(SaveId()) ? skills.at(SaveId()) : 0;
    // A game without an entry has 0 points. The last argument is the highest index, so 4
    // difficulties give 3.
    int level = DifficultyUtils::GetDifficultyLevel(points, _levelGetter->DifficultyCount() - 1);
    Core::Helpers::GameDebugSkill::DebugLevel(level, points);
    const bool isDebugged = MinigameDebugContext::IsFor(_saveId);
    if (isDebugged) level = The<MinigameDebugContext>().DifficultyPoolIndex;
    _difficultySettings = _levelGetter->GetDifficultySettings(level);
    if (isDebugged) {
        const auto generators = _difficultySettings.GetLevelGenerators();
        const int index = The<MinigameDebugContext>().LevelGeneratorIndex;
        Log::Warning("Notice, you're DEBUGGING " + SaveId() + " " + std::string(_difficultySettings.LevelGeneratorPool()->Name()) + " " +
                     std::string(generators.at(std::size_t(index))->Name()));
    }
    _playerSkillPointsToAdd->Load(_difficultySettings);
}

Ref<LevelGenerator> MinigameController::LevelGenerator() {
    // The drawn generator stays until OnLevelEnds or a change of difficulty drops it, so repeated
    // calls within a level get the same one.
    if (_cachedLevel) return _cachedLevel;
    _drawnLevels.push_back(CachedLevelGenerator().GetAny());
    return _cachedLevel = _drawnLevels.back();
}

MinigameController::GeneratorList& MinigameController::CachedLevelGenerator() {
    auto all = _difficultySettings.GetLevelGenerators();
    if (MinigameDebugContext::IsFor(_saveId)) {
        all = {all.at(std::size_t(The<MinigameDebugContext>().LevelGeneratorIndex))};
        return _cachedLevelGenerators.insert_or_assign(nullptr, GeneratorList(std::move(all))).first->second;
    }
    // An existing list is kept with what it still has to offer. A new one first loses what other
    // difficulties have drawn: if A was played, a pool of A and B starts with B.
    const auto [entry, isNew] = _cachedLevelGenerators.try_emplace(_difficultySettings.LevelGeneratorPool().Get(), std::move(all));
    if (isNew)
        for (const auto& known : _drawnLevels) entry->second.RemoveFromRemaining(known);       // some are shared by several difficulties
    return entry->second;
}

// A level, from its beginning to its end

bool MinigameController::LoadLevel() {
    ++_loadLevelTimes;
    // The old level is remembered, not destroyed, as it stays in view while the background moves;
    // StartLevel removes it.
    _previousLevelGo = _currentLevelGo;
    const auto generator = _levelGetter ? LevelGenerator() : nullptr;
    Ref<SceneObject> level;
    if (generator) {
        Core::Helpers::GameDebugSkill::DebugGame(generator);
        level = _levelBuilder->BuildLevel(*_levelBackgroundController, *generator, _loadLevelTimes, _playedLevels);
    } else Log::Error("no level generator for " + SaveId(), Object().Path());
    if (level) {
        SetupLevel(*level);
        OnLevelStart();
        return true;
    }
    if (_loadLevelTimes == 1) {                         // nothing to play: the child must not sit before an empty scene
        KivInput::Instance()->EnableInput(*this);
        MessageCenter::Instance().TriggerEvent(MessageID::Common_GotoMenu);
    }
    return false;
}

void MinigameController::SetupLevel(SceneObject& level) {
    _currentLevelGo = level;
    _isLevelOver = false;
    _delayToEndCurrentLevel = level.Get<LevelController>()->DelayToEndLevel();
    // The order counts: the reset sets score and goal to zero, so goals set before it would be
    // lost.
    OnResetLevelAction();
    OnSetupLevelGoalsAction();
    OnSetupLevelAction();
    // The first level has no transition and is not started here. Later ones start when the move is
    // over, or within this call when nothing moves, thus before OnLevelStart.
    if (_loadLevelTimes > 1) _levelBackgroundController->PlayTransitionAnimation([call = Handler<>(this, &MinigameController::StartLevel)] { call(); });
}

void MinigameController::OnLevelStart() {
    if (_abortedMinigame) return;
    MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_MinigameLevelOnGoing, true);
    _alreadyFinished = false;
    if (_tapFeedback) _cachedTapFeedback = _tapFeedback->Instantiate();
    AnalHelper::StartChronometer(AnalEvent::GameSession_Minigame_Level, AnalParam::Time);
}

void MinigameController::StartLevel() {
    KivInput::Instance()->EnableInput(*this);
    ClearLevelListeners(_previousLevelGo);
    if (!_isNewMiniGame && _previousLevelGo) _previousLevelGo->Destroy();
    OnStartLevelAction();
}

void MinigameController::ReachedLevelGoal() {
    if (_isLevelOver) return;                           // a late score ends no level twice
    KivInput::Instance()->DisableInput(*this);
    OnReachedGoalAction();
    // A further score during the delay comes here again; the wait then starts afresh, and one
    // EndLevel runs at a time.
    _delayToEndLevelRoutine.Stop();
    _delayToEndLevelRoutine = Start(EndLevel());
}

Routine MinigameController::EndLevel() {
    if (_delayToEndCurrentLevel > 0) AWAIT(Seconds(_delayToEndCurrentLevel));
    else AWAIT(NextFrame());
    // The count still includes this level: with 3 to play, the animation runs at 3 and 2 but not
    // at 1, the last.
    if (_levelTransitionAnimation && _levelsToPlay > 1) {
        _levelTransitionAnimation->StartTransition();
        AWAIT(Seconds(_levelTransitionAnimation->AnimInTime));
        if (_levelTransitionAnimation->StopAnimationsAfterAnimInTime()) _levelTransitionAnimation->StopTransition();
    }
    // Set before the event, so that scores made by its listeners no longer reach the goal.
    _isLevelOver = true;
    OnEndLevelAction();
    if (_levelTransitionAnimation) AWAIT(Seconds(_levelTransitionAnimation->AnimOutTime));
    if (_levelTransitionEffect) _levelTransitionEffect->StartTransition();
}

void MinigameController::OnLevelEnds() {
    MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_MinigameLevelOnGoing, false);
    if (_cachedTapFeedback) _cachedTapFeedback->Destroy();
    // What follows happens once per level; an abort has set the flag too, so an aborted level is
    // neither logged nor counted.
    if (std::exchange(_alreadyFinished, true)) return;
    const std::string level = _cachedLevel ? std::string(_cachedLevel->Name()) : "";
    const float seconds = AnalHelper::StopAndRemoveChronometer(AnalEvent::GameSession_Minigame_Level, AnalParam::Time);
    AnalHelper::Log(AnalEvent::GameSession_Minigame_Level,
                    {{AnalParam::MinigameName, SaveId()}, {AnalParam::LevelName, level}, {AnalParam::DifficultyLevel, std::to_string(DifficultyLevel())},
                     {AnalParam::Time, Writer::ToText(seconds)}}, AnalyticsType::Dividi);
    AnalHelper::Summarise(AnalParam::LevelName, Analytics::CumulativeDataType::DataForMixPanel, level);
    --_levelsToPlay;
    // With 4 levels per session and 3 left the share is 1 - 3/4 = 0.25; the lower bound of 1
    // prevents a division by zero.
    _sessionCompletionPercentage = KwLoader::UseLoaderType() == LoaderType::From_AnyTypeGames_To_Menu
                                       ? 1 : 1 - float(_levelsToPlay) / float(std::max(1, _levelGetter->LevelsPerSession()));
    _cachedLevel = nullptr;
    DataManager::Instance().CachedGameData().GamesPlayedCounter.IncreaseMinigamePlayedCount(_saveId);
    DataManager::Instance().SaveData();
}

// The child's skill

void MinigameController::ChangeSkill(int change) {
    int& points = DataManager::Instance().CachedGameData().GameProgression.GameSkillMap[SaveId()];
    // Points stay between 0 and the limit: 2 points and a change of -5 give 0. A negative limit
    // counts as 0, since clamp needs its bounds in order.
    points = std::clamp(points + change, 0, std::max(0, SkillLimit()));
    DataManager::Instance().SaveData();
}

/// How long the child has played at this difficulty in games that were left.
static float EarlierSeconds() {
    const auto earlier = AnalHelper::RemoveDataEntry(AnalEvent::Time_Total_Minigame_Difficulty);
    if (!earlier) return 0;
    const auto time = std::ranges::find(earlier->Params(), AnalParam::Time, [](const auto& one) { return one->AnalParam; });
    float seconds = 0;
    // On failure from_chars leaves the value alone, so unreadable text counts as 0 seconds.
    if (time != earlier->Params().end() && std::from_chars((*time)->Value.data(), (*time)->Value.data() + (*time)->Value.size(), seconds).ec != std::errc{})
        Log::Error("There is an ERROR on the value of our Analytics data... Please check why!");
    return seconds;
}

void MinigameController::SaveSkillLevelAndUpdateDifficulty() {
    if (_abortedMinigame) return;
    const int before = DifficultyLevel();
    ChangeSkill(_playerSkillPointsToAdd->ClampSkillByBounds());
    if (DifficultyLevel() != before) {
        const float seconds = EarlierSeconds() + AnalHelper::StopAndRemoveChronometer(AnalEvent::Time_Total_Minigame_Difficulty, AnalParam::Time);
        AnalHelper::Log(AnalEvent::Time_Total_Minigame_Difficulty, {{AnalParam::MinigameName, SaveId()}, {AnalParam::DifficultyLevel, std::to_string(DifficultyLevel())},
                                                                    {AnalParam::Time, Writer::ToText(seconds)}});
        AnalHelper::StartChronometer(AnalEvent::Time_Total_Minigame_Difficulty, AnalParam::Time);
        AnalHelper::Summarise(AnalParam::DifficultyLevel, Analytics::CumulativeDataType::DataForMixPanel,
                                        std::string(_difficultySettings.LevelGeneratorPool()->Name()));
        _cachedLevel = nullptr;
    }
    LoadDifficultyEntries();
}

/// The game is still seen for a moment. Whatever ends in that counts no more.
void MinigameController::DoAbort() {
    // Only the first abort costs points, and none does once the session is finished.
    if (_hasFinishedAllLevels || std::exchange(_abortedMinigame, true)) return;
    _isLevelOver = true;
    _delayToEndLevelRoutine.Stop();
    if (!std::exchange(_alreadyFinished, true)) AnalHelper::StopAndRemoveChronometer(AnalEvent::GameSession_Minigame_Level, AnalParam::Time);
    ChangeSkill(-_playerSkillPointsToAdd->OnAbortValue());
}

// From level to level

void MinigameController::ClearCurrentAndShowNextStep() {
    if (_abortedMinigame) return;
    // Must precede the next load: a new LevelController that finds this one still present logs an
    // error and does not listen.
    ClearLevelListeners(_currentLevelGo);
    // OnLevelEnds has already taken this level off the count. A load that fails ends the session
    // as if none were left.
    if (_levelsToPlay > 0 && GoToNextLevel()) return;
    KivInput::Instance()->EnableInput(*this);
    OnFinishedAllLevelsAction();
    _hasFinishedAllLevels = true;
}

bool MinigameController::GoToNextLevel() {
    _playerSkillPointsToAdd->ResetBetweenLevel();
    _isNewMiniGame = false;
    _minigameEnvironment.IncreaseLevel();
    return LoadLevel();
}

/// The reader turned a page back: the page before is still to come.
void MinigameController::MoveToLastPage() {
    // From level 5 the count is reset to 3, and GoToNextLevel then raises it to 4, the page
    // before.
    _minigameEnvironment.Reset(_minigameEnvironment.CurrentLevel - 2);
    // OnLevelEnds will take one off for the page being left. In a session of 5 with 3 to play this
    // gives 5, then 4; with 5 to play the cap gives 6, then 5 again.
    _levelsToPlay = std::min(_originalLevelToPlay + 1, _levelsToPlay + 2);
}

void MinigameController::ClearLevelListeners(const Ref<SceneObject>& level) {
    if (!level) return;
    if (const auto controller = level->Get<LevelController>()) controller->ClearListeners();
}

void MinigameController::ClearGameListeners() {
    _delayToEndLevelRoutine.Stop();
    if (_levelGoalTracker) _levelGoalTracker->ClearListeners();
    if (_levelBackgroundController) _levelBackgroundController->ClearListeners();
    ClearLevelListeners(_currentLevelGo);
    MessageCenter::Instance().RemoveEventListener(MessageID::GamePlay_MoveToLastPage, this, &MinigameController::MoveToLastPage);
    // Comes last, because the tracker and the LevelController look up the mini-game through
    // Instance to remove their handlers; without it they would leave them registered.
    Present<MinigameController>::IsNot(*this);
}

}
