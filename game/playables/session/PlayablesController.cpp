/*
 * Runs a play session from its first game to the way out. OnStart picks a path and BuildGame puts
 * an instance of that template in place of the present game. When the game reports its last level
 * finished, the way leads to the next game behind a transition, to the adventure, or through the
 * reward check to the replay popup or the menu. A replay loads the whole scene again, so the count
 * of replays is kept outside the component, and a popup still in its fade-in tells the new scene
 * how it was reached.
 */
#include "PlayablesController.h"
#include "Playables.h"
#include "PlayablesControllerCommand.h"
#include "PlayablesTransitionController.h"
#include "PlayablesUI.h"
#include "ReplayConfirmPopup.h"
#include "adventure/Adventure.h"
#include "adventure/AdventureDatabase.h"
#include "adventure/StageAdventure.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "game/core/base/IGamePercentage.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/UnlockableDatabase.h"

namespace KivoWorld::Playables {

using namespace Analytics;
using namespace Core::SceneManagment;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Data::Manager::GameSession, Data::MinigameTypeConstants;
COMPONENT(PlayablesController);

static constexpr int LAST_REPORTED_STEP = 7;
static constexpr double PAUSE = 1;                          // seconds before what comes after the game is painted

namespace { struct Run { int replayTimes = 0; }; }      // in a row

/// One service knows books by events of their own.
static void Report(const MinigameController& game, AnalEvent ofBooks, AnalEvent ofAll, AnalHelper::Parameters parameters) {
    parameters[AnalParam::MinigameName] = game.SaveId();
    parameters[AnalParam::DifficultyLevel] = std::to_string(game.DifficultyLevel());
    // The two calls share the services between them: Dividi is served here and taken out of All
    // below, so that it does not get the event twice.
    AnalHelper::Log(MinigameTypeConstants::IsABook(game.MinigameType()) ? ofBooks : ofAll, parameters, AnalyticsType::Dividi);
    AnalHelper::Log(ofAll, parameters, AnalyticsType::All - AnalyticsType::Dividi);
}

// Stays hidden until ShowExitButton, when a game has been built.
void PlayablesController::OnCreate() { _exitButton->SetActive(false); }

void PlayablesController::OnStart() {
    Present<PlayablesController>::Is(*this);
    if (_soundBoatManager) _soundBoatManager->Initialize();
    _playablesUI->Initialize();
    // Must come before BuildGame, which uses the optional without a test.
    _gameBuilder.emplace(_gameRootTransform);
    if (_playablesTransitionController) _playablesTransitionController->Initialize();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_GotoMenu, this, &PlayablesController::AbortGame);
    // As two arguments of one call, FirstGame and SessionArgs could be evaluated in either order.
    const std::string path = FirstGame();               // may begin the session, which holds the arguments
    BuildGame(path, GameSession::SessionArgs());
}

void PlayablesController::OnDestroy() {
    ClearPreviousMiniGame();
    StopChronometers();
    // A popup in its fade-in is covering the scene change of a replay. It is left as it is, for
    // ShowExitButton of the new scene to fade out.
    const auto popup = ReplayConfirmPopup::Instance();
    if (popup && !popup->IsInSwitchFadein()) popup->Reset();
}

static std::string PathOf(const GameSession::Minigame& game) { return game ? game->MinigamePath : ""; }

std::string PlayablesController::FirstGame() {
    if (GameSession::SessionStarted()) {
        std::string& chosen = PlayablesControllerCommand::NextMinigamePath();
        // The exchange empties the console's choice as it hands it over, so the next start of the
        // scene goes by the session again.
        const std::string path = chosen.empty() ? PathOf(GameSession::GetFirstMinigame()) : std::exchange(chosen, "");
        if (!path.empty()) return path;                 // else it was begun for a job
    }
    // Not only for the session: LoadGameTransition picks its figures by this category.
    GameSession::LastCategoryEntered() = _fallbackCategory;
    GameSession::Instance().StartSession();
    return PathOf(GameSession::GetSpecificMinigame(_fallbackMinigamePath));
}

// From the template to the first level

void PlayablesController::BuildGame(const std::string& path, const std::string& args) {
    // From here on _currentGame is null, and it stays so if anything below fails. That is what the
    // test after the try block relies on.
    ClearPreviousMiniGame();
    try {
        Ref<SceneObject> built;
        // The callback has to run before BuildMinigame returns, since it writes to a local that is
        // read on the next line.
        _gameBuilder->BuildMinigame(path, [&](const Ref<SceneObject>& game) { built = game; });
        const auto handler = built ? built->Get<MinigameArgsHandler>() : nullptr;
        if (handler) handler->HandleArgs(args);
        // Set only after HandleArgs has returned, so arguments that make it throw lead to the menu
        // just as a missing template does.
        _currentGame = built;
    } catch (const std::exception& error) {
        Log::Error(error.what(), path);
    }
    if (!_currentGame) {                                // the child must not sit before an empty scene
        Log::Error("the game '" + path + "' can't be built", Object().Path());
        return EndPlayableAndBacktoMenu();
    }
    // Without a controller there are no levels, no timing and no report; the exit button is then
    // the way out.
    if (const auto game = _currentGame->Get<MinigameController>()) {
        SetupMinigame(game);
        StartMiniGame();
    } else ShowExitButton();
    // Told last, so that listeners already find CurrentMinigame set if the game has a controller.
    OnBuiltGame(_currentGame);
}

void PlayablesController::SetupMinigame(Ref<MinigameController> game) {
    _currentMinigame = game;
    game->OnFinishedAllLevelsAction.Add(this, &PlayablesController::OnFinishedAllLevels);
}

void PlayablesController::StartMiniGame() {
    AnalHelper::StartChronometer(AnalEvent::GameSession_Minigame, AnalParam::Time);
    AnalHelper::StartChronometer(AnalEvent::Time_Total_Minigame_Difficulty, AnalParam::Time);
    // From here until StopChronometers, an abort is reported as a game broken off.
    _isTimed = true;
    const bool isABook = MinigameTypeConstants::IsABook(_currentMinigame->MinigameType());
    AnalHelper::Summarise(isABook ? AnalParam::BookName : AnalParam::MinigameName, CumulativeDataType::DataForMixPanel, _currentMinigame->SaveId());
    // The scene's first game waits for the loading screen to go. A later one was built behind the
    // closed transition, which starts the level once it has opened again.
    if (_isLoadGameFromMainPage) Start(StartWhenSeen());
    else if (_playablesTransitionController && _playablesTransitionController->IsInForward())
        _playablesTransitionController->BackwardTransition({_currentMinigame.Get(), &MinigameController::StartLevel});
    ShowExitButton();
}

/// So that the child misses nothing of its beginning behind the loading screen. What it wins is painted while it plays.
Routine PlayablesController::StartWhenSeen() {
    AWAIT(Until([] { return !KwLoader::IsLoading(); }));
    // The game may have been cleared during the wait, so it is looked at anew after each one.
    if (!_currentMinigame) co_return;
    _currentMinigame->StartLevel();
    AWAIT(Seconds(PAUSE));
    if (_currentMinigame) House::RewardSystem::PaintAhead(_currentMinigame->MinigameType());
}

void PlayablesController::ShowExitButton() {
    const auto popup = ReplayConfirmPopup::Instance();
    // A popup still in its fade-in means that this scene was loaded for a replay. The exit button
    // then appears only when the cover has faded out.
    if (popup && popup->IsInSwitchFadein()) popup->PlaySwitchFadeout({this, &PlayablesController::HandleReplayConfirmSwitchFadeoutFinish});
    else _exitButton->SetActive(true);
}

void PlayablesController::HandleReplayConfirmSwitchFadeoutFinish() {
    _exitButton->SetActive(true);
    ReplayConfirmPopup::Instance()->Reset();
}

// Undoes SetupMinigame before the object is destroyed. Both references are nulled so that a
// StartWhenSeen that is still waiting finds no game. It may be called with nothing built, as at
// the first BuildGame.
void PlayablesController::ClearPreviousMiniGame() {
    if (_currentMinigame) {
        _currentMinigame->OnFinishedAllLevelsAction.Remove(this, &PlayablesController::OnFinishedAllLevels);
        _currentMinigame->ClearGameListeners();
    }
    if (_currentGame) _currentGame->Destroy();
    _currentMinigame = nullptr;
    _currentGame = nullptr;
}

// After the last level

/// The next of a session of several; what is not built yet is passed over.
static std::string NextGame() {
    const GameSession& session = GameSession::Instance();
    // An empty path means that the session has no further game: either none is left, or the
    // catalogue lets none in the pool be played.
    if (!session.HasNextMinigame()) return "";
    const auto& pool = session.MinigamesPool();
    const auto catalogue = House::Database::Resource::UnlockableDatabase();
    const auto next = std::ranges::find_if(pool, [&](const auto& game) { return catalogue->CanBePlayed(game.Type); });
    return next == pool.end() ? "" : next->MinigamePath;
}

void PlayablesController::OnFinishedAllLevels() {
    // Once the clouds are closing, a finished game is neither reported nor rewarded.
    if (Playables::IsLeaving()) return;
    // Reports while _currentMinigame is still the finished game; BuildNextGame will replace it.
    FinishedAllLevels();
    // Must be cleared before the transition, or StartMiniGame would treat the next game as the
    // scene's first and never open the transition again.
    _isLoadGameFromMainPage = false;
    if (_playablesTransitionController && !NextGame().empty()) return _playablesTransitionController->ForwardTransition({this, &PlayablesController::BuildNextGame});
    Presentation::SoundManagerGame::StopCurrentMusic();
    if (KwLoader::UseLoaderType() == LoaderType::From_Adventure_To_Game) {
        Start(ReturnToAdventure());
        return;
    }
    const auto& played = GameSession::LastMiniGamePlayed();
    const Handler<bool> end(this, &PlayablesController::EndPlayable);
    // The handler leads to EndPlayable, so the replay popup or the menu comes after the reward
    // check has called back.
    const bool hasFilm = House::RewardSystem::CheckRewardingPlayer(played ? played->Type : Data::MinigameType::Unassigned, [end](bool hasReward) { end(hasReward); });
    // Asked again because the reward check may already have run EndPlayable, which goes straight
    // to the menu for a type that is no mini-game.
    if (!hasFilm && !Playables::IsLeaving()) Presentation::SoundManagerGame::PlayMusic(_partyMusic);     // who has won everything sees no film
}

void PlayablesController::BuildNextGame() {
    // The path is looked up afresh once the scene is covered, not carried over from
    // OnFinishedAllLevels.
    const auto game = GameSession::GetSpecificMinigame(NextGame());
    BuildGame(PathOf(game), GameSession::SessionArgs());
}

// Whether there was a reward makes no difference here. The replay is offered only for types that
// count as mini-games, and only if the popup exists; otherwise the way leads to the menu.
void PlayablesController::EndPlayable(bool) {
    const auto type = _currentMinigame ? _currentMinigame->MinigameType() : Data::MinigameType::Unassigned;
    if (MinigameTypeConstants::IsAMinigame(type) && ReplayConfirmPopup::Instance()) ReplayConfirmSceneLoaded();
    else EndPlayableAndBacktoMenu();
}

void PlayablesController::EndPlayableAndBacktoMenu() {
    ForgetReplay();
    if (const auto scene = World::Get().First<Playables>()) scene->GoBackToMenu();
}

void PlayablesController::ForgetReplay() {
    // The count outlives the scene, as it must from one replay to the next, so it has to be
    // cleared by hand when the run ends.
    The<Run>().replayTimes = 0;
    if (const auto popup = ReplayConfirmPopup::Instance()) popup->Reset();
}

Routine PlayablesController::ReturnToAdventure() {
    _onCompleteInAdventure();
    // Leaves time for what _onCompleteInAdventure has set off before the map appears.
    AWAIT(Seconds(WAIT_GAME_COMPLETE));
    ForgetReplay();
    const int step = AdventureDatabase::CurrentStep() + 1;
    AdventureDatabase::SetCurrentStep(step);
    // Reports odd steps up to 7 that are above the stored number. If CurrentStep was 4, step is 5
    // and is logged when the stored number is below 5; 6 is even and 9 is too high, so neither is
    // logged.
    if (step % 2 == 1 && step <= LAST_REPORTED_STEP && The<Settings>().Number(StageAdventure::ARRIVED_TO_ADVENTURE_SCREEN_KEY) < step)
        AnalHelper::LogIfFirstSession(AnalEvent::ArrivedTo_Adventure, AnalParam::Count, std::to_string(step), AnalyticsType::Mixpanel);
    Adventure::Instance()->Appear();
    GameSession::Instance().EndSession();
}

// Once more

void PlayablesController::ReplayConfirmSceneLoaded() {
    _exitButton->SetActive(false);
    const Handler<> again(this, &PlayablesController::ReplayMinigame), home(this, &PlayablesController::EndPlayableAndBacktoMenu);
    ReplayConfirmPopup::Instance()->SetAndStartCountdown(again, home, again);
}

void PlayablesController::ReplayMinigame() {
    ++The<Run>().replayTimes;
    // The scene is switched only when this fade-in has ended. Its state is also what OnDestroy and
    // the new scene's ShowExitButton go by.
    ReplayConfirmPopup::Instance()->PlaySwitchFadein({this, &PlayablesController::HandleReplayConfirmSwitchFadeinFinish});
}

void PlayablesController::HandleReplayConfirmSwitchFadeinFinish() {
    const auto popup = ReplayConfirmPopup::Instance();
    Start(Replay(popup->ReplayMiniGamePath(), popup->ReplayMiniGameSessionArgs()));
}

// Goes round the popup, so replayTimes does not grow and no cover is faded in.
void PlayablesController::OnPlayablesReplay() { Start(Replay(PathOf(GameSession::LastMiniGamePlayed()), GameSession::SessionArgs())); }

// Path and args are taken by value because the coroutine goes on after its caller's temporaries
// are gone.
Routine PlayablesController::Replay(std::string path, std::string args) {
    // The session must be started before the switch, since FirstGame of the new scene takes its
    // game from it.
    GameSession::Instance().StartSession(path, args);
    AWAIT(Playables::SwitchScene(SceneID::Playables, LoaderType::From_AnyTypeGames_To_Menu));
    EndPlayableAndBacktoMenu();                         // the scene could not be brought
}

// What is reported

float PlayablesController::StopChronometers() {
    // The flag falls as it is read, so a later call from AbortGame or OnDestroy stops nothing
    // twice.
    if (!std::exchange(_isTimed, false)) return 0;
    AnalHelper::StopChronometer(AnalEvent::Time_Total_Minigame_Difficulty, AnalParam::Time, CumulativeDataType::DataForTheFuture);
    return AnalHelper::StopAndRemoveChronometer(AnalEvent::GameSession_Minigame, AnalParam::Time);
}

void PlayablesController::FinishedAllLevels() {
    const float seconds = StopChronometers();
    Report(*_currentMinigame, AnalEvent::Book_Completed, AnalEvent::GameSession_Minigame_Completed,
           {{AnalParam::Time, Writer::ToText(seconds)}});
    const auto summarise = [&](AnalParam count, AnalParam time, AnalParam completed) {
        AnalHelper::Summarise(count, CumulativeDataType::DataForNextSession, 1);
        AnalHelper::Summarise(time, CumulativeDataType::DataForNextSession, seconds);
        AnalHelper::Summarise(completed, CumulativeDataType::DataForMixPanel, _currentMinigame->SaveId());
    };
    const auto type = _currentMinigame->MinigameType();
    // A type that is neither a book nor a mini-game has been reported above but is not summed up.
    if (MinigameTypeConstants::IsABook(type)) summarise(AnalParam::BookCount, AnalParam::BookTime, AnalParam::BookCompleted);
    if (MinigameTypeConstants::IsAMinigame(type)) summarise(AnalParam::MinigameCount, AnalParam::MinigameTime, AnalParam::MinigameCompleted);
}

void PlayablesController::AbortGame() {
    if (const auto popup = ReplayConfirmPopup::Instance()) popup->Reset();
    // Read before StopChronometers, which clears it.
    const bool isPlayed = _isTimed;
    const float seconds = StopChronometers();
    if (!_currentMinigame) return;
    MinigameController& game = *_currentMinigame;
    // The game is told of the abort even if it had already finished; only the report below is kept
    // for one still being played.
    game.DoAbort();
    if (!isPlayed) return;
    float completed = 0;                                // as far as a book was read
    // The furthest reader counts: 0.25 and 0.6 give 0.6, and without a reader it stays 0. For a
    // mini-game the value is replaced below.
    for (const auto& reader : World::Get().All<Core::Base::IGamePercentage>()) completed = std::max(completed, reader->GetGamePercentage());
    if (MinigameTypeConstants::IsAMinigame(game.MinigameType())) {
        AnalHelper::Summarise(AnalParam::MinigameAborted, CumulativeDataType::DataForMixPanel, game.SaveId());
        completed = game.SessionCompletionPercentage();
    }
    const auto level = game.LevelGenerator();
    // Ends the run as it reads it: an abort after two replays reports 2, and the next run counts
    // from 0.
    const int replays = std::exchange(The<Run>().replayTimes, 0);
    Report(game, AnalEvent::Book_Aborted, AnalEvent::GameSession_Minigame_Aborted,
           {{AnalParam::Time, Writer::ToText(seconds)}, {AnalParam::LevelName, level ? std::string(level->Name()) : ""},
            {AnalParam::Percentage, Writer::ToText(completed)}, {AnalParam::Count, std::to_string(replays)}});
}

}
