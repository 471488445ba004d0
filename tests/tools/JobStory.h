#pragma once
#include "game/shell/data/DataManager.h"
#include "tests/tools/Travel.h"
#include <gmock/gmock.h>

/// The job is done: the film with the stamps comes, wants a tap, and the way leads home.
inline void TakePresent(Player& player, KivoWorld::Data::MinigameType type) {
    const auto played = [&] { return KivoWorld::Data::Manager::DataManager::Instance().CachedGameData().GamesPlayedCounter.GetPlayedCount(type); };
    const int before = played();
    const auto isShown = [&](const char* button) {
        const auto found = player.Find(button);
        return found && found->IsActive();
    };
    player.Until([&] { return isShown("Stage/HighFive") || isShown("Stage/Open"); }, 20);
    player.Wait(0.5);
    player.Tap(isShown("Stage/Open") ? "Stage/Open" : "Stage/HighFive");
    Come(player, "Menu");
    EXPECT_EQ(played(), before + 1);
}
