#pragma once
#include "engine/driver/Player.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"
#include <gmock/gmock.h>

inline void Come(Player& player, const std::string& scene, double within = 30) {
    player.Until([&] { return player.world.Scenes() == std::vector{scene} && !KivoWorld::Core::SceneManagment::KwLoader::IsLoading(); }, within);
}

/// From the menu into a job, as a child goes there. The player begins at the menu.
inline void EnterJob(Player& player, KivoWorld::Data::MinigameType type) {
    using namespace KivoWorld::Core::SceneManagment;
    KivoWorld::Data::MinigameEntry job;
    ASSERT_TRUE(KivoWorld::Catalogue::World::TryFindMinigameEntry(type, job));
    KivoWorld::Data::Manager::GameSession::LastCategoryEntered() = job.MenuCategory;
    KivoWorld::Data::Manager::GameSession::Instance().StartJobSession(job.Path, type);
    KwLoader::UseLoaderType() = LoaderType::From_Menu_To_Game;
    SceneSwitcher::SwitchScene(SceneID::Jobs);
    Come(player, "Jobs");
}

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
