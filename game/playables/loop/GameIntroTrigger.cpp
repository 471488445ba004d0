/*
 * Plays a spoken introduction at the first level start, provided that a sound is set and the saved
 * progress does not know the game.
 */
#include "GameIntroTrigger.h"
#include "MinigameController.h"
#include "engine/data/Describe.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/data/DataManager.h"

namespace KivoWorld::Playables {

COMPONENT(GameIntroTrigger);

void GameIntroTrigger::OnCreate() {                   // the first level begins before anything starts
    _controller = Get<MinigameController>();
    _controller->OnStartLevelAction.Add(this, &GameIntroTrigger::StartLevel);
}

void GameIntroTrigger::StartLevel() {
    // The exchange yields the old value: false at the first start, true at later ones, which
    // return here.
    if (!_voSound || std::exchange(_firstLevelPlayed, true)) return;
    const auto& progress = Data::Manager::DataManager::Instance().CachedGameData().GameProgression;
    if (!progress.HasPlayedGameBefore(_controller->SaveId())) Presentation::SoundManagerGame::PlaySfx(_voSound, Object());
}

}
