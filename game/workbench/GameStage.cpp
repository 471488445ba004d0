/*
 * Plays a mini-game in a loop: Begin copies the template and starts it, the end of its levels sets
 * off a pause, and Clear destroys the copy and calls for the next Begin. Only _round outlives a
 * copy.
 */
#include "GameStage.h"
#include "common/sound/SoundPlayer.h"
#include "engine/core/Delay.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/analytics/AnalHelper.h"

using namespace KivoWorld::Analytics;
using namespace KivoWorld::Playables;

COMPONENT(GameStage);

static constexpr double APPLAUSE = 2.5;             // seconds between two games

void GameStage::OnCreate() { KivCommon::SoundPlayer::SfxGameSettingsState() = KivCommon::SoundPlayer::MusicGameSettingsStates() = true; }

void GameStage::OnStart() {
    AnalHelper::StartChronometer(AnalEvent::Time_Total_Minigame_Difficulty, AnalParam::Time);
    Begin();
}

void GameStage::Begin() {
    _playing = _game->Instantiate(&Object());
    const auto game = _playing->Get<MinigameController>();
    if (_difficulty >= 0) {                         // one generator after the other
        const auto generators = game->LevelGetter()->GetDifficultySettings(_difficulty).GetLevelGenerators();
        // Set before Initialize and LoadLevel, so that it is there when the game loads. Three
        // generators are taken as 0, 1, 2, then 0 again.
        The<MinigameDebugContext>() = {game->MinigameType(), _difficulty, _round++ % int(generators.size()), 0};
    }
    game->Initialize();
    // Every round has a new controller, so the handler is added each time.
    game->OnFinishedAllLevelsAction.Add(this, &GameStage::FinishedAllLevels);
    // If no level loads, nothing is started and the loop rests here.
    if (game->LoadLevel()) After(0, &*game, &MinigameController::StartLevel);      // its sounds are ready by then
}

void GameStage::FinishedAllLevels() { After(APPLAUSE, this, &GameStage::Clear); }

/// The next game begins when nothing is left of this one.
void GameStage::Clear() {
    _playing->Destroy();
    After(0, this, &GameStage::Begin);
}
