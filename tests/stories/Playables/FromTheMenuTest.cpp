// Games as a child comes to them: from the menu, to the film at the end, and home again.
#include "common/input/KivInput.h"
#include "engine/device/Files.h"
#include "engine/driver/Player.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"
#include <gtest/gtest.h>

using namespace KivoWorld;
using namespace KivoWorld::Core::SceneManagment;
using Data::MinigameType, Playables::MinigameController;

class FromTheMenu : public testing::TestWithParam<MinigameType> {
protected:
    FromTheMenu() {
        start.scene = "Menu";
        start.headless = true;
        start.fps = 30;
        start.data = folder;
    }
    ~FromTheMenu() override { Files::Delete(folder); }
    static void Come(Player& player, const std::string& scene) {
        player.Until([&] { return player.world.Scenes() == std::vector{scene} && !KwLoader::IsLoading(); }, 30);
        player.Wait(1);
    }

    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / ("kivo-from-the-menu-" + ToText(GetParam()));
    Start start;
};

TEST_P(FromTheMenu, ToTheFilmAndHome) {
    Player player(start);
    player.shots = "build/shots/FromTheMenu";
    Come(player, "Menu");
    Data::MinigameEntry game;
    ASSERT_TRUE(Catalogue::World::TryFindMinigameEntry(GetParam(), game));
    Data::Manager::GameSession::LastCategoryEntered() = game.MenuCategory;
    Data::Manager::GameSession::Instance().StartSession(game.Path, "");
    KwLoader::UseLoaderType() = LoaderType::From_Menu_To_Game;
    SceneSwitcher::SwitchScene(SceneID::Playables);
    Come(player, "Playables");
    player.Wait(3);
    player.Shoot(ToText(GetParam()));
    ASSERT_EQ(GetParam(), MinigameController::Instance()->MinigameType());
    player.Wait(60);                                // somebody has called the child away
    for (int levels = MinigameController::Instance()->LevelsToPlay(); levels > 0; --levels) {
        player.Until([] { return KivInput::Instance()->IsEnableInput(); }, 20);
        player.Wait(0.5);
        MinigameController::Instance()->ReachedLevelGoal();
        player.Wait(0.1);
    }
    player.Until("Replay/Question", 60);
    player.Wait(3);
    player.Tap("Question/Home");
    Come(player, "Menu");
}
INSTANTIATE_TEST_SUITE_P(All, FromTheMenu, testing::Values(MinigameType::GameDumplingDash, MinigameType::GamePuffyPinguin, MinigameType::GameSwipeMaze,
    MinigameType::GameFindDifferences, MinigameType::GameBalance, MinigameType::GameIcebreaker, MinigameType::GamePanFlute, MinigameType::GameTangram,
    MinigameType::GameHideAndSeek, MinigameType::GameTrashSorting, MinigameType::GameTapBeats, MinigameType::GameTidyUpRoom), [](const auto& info) { return ToText(info.param); });
