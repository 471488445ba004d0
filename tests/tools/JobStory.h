#pragma once
#include "engine/physics/Collider.h"
#include "game/shell/data/DataManager.h"
#include "tests/tools/Travel.h"
#include <gmock/gmock.h>

/// The job is done: the film with the stamps comes, wants a tap, and the way leads home.
inline void TakePresent(Player& player, KivoWorld::Data::MinigameType type) {
    const auto played = [&] { return KivoWorld::Data::Manager::DataManager::Instance().CachedGameData().GamesPlayedCounter.GetPlayedCount(type); };
    const int before = played();
    const auto isShown = [&](const char* button) {
        const auto found = player.Find(button);
        return found && found->Get<Collider>()->IsAwake();
    };
    player.Until([&] { return isShown("Stage/HighFive") || isShown("Stage/Open"); }, 30);
    player.Tap(isShown("Stage/Open") ? "Stage/Open" : "Stage/HighFive", 0);         // at once, and quickly
    Come(player, "Menu");
    EXPECT_EQ(played(), before + 1);
}
