/*
 * Speaks a game's introduction when its first level starts, unless the saved progress shows that
 * the game was played before.
 */
#include "GameIntroTrigger.h"
#include "SoundManagerGame.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/data/DataManager.h"

namespace KivoWorld::Presentation {

COMPONENT(GameIntroTrigger);

void GameIntroTrigger::OnCreate() {                   // the first level begins before anything starts
    _controller = Get<Playables::MinigameController>();
    _controller->OnStartLevelAction.Add(this, &GameIntroTrigger::StartLevel);
}

void GameIntroTrigger::StartLevel() {
    // The order counts: without a sound the flag stays as it is; otherwise the first call sets it,
    // and later levels return here.
    if (!_voSound || std::exchange(_firstLevelPlayed, true)) return;
    const auto& progress = Data::Manager::DataManager::Instance().CachedGameData().GameProgression;
    if (!progress.HasPlayedGameBefore(_controller->SaveId())) SoundManagerGame::PlaySfx(_voSound, Object());
}

}
