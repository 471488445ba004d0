// Games as a child comes to them: from the menu, to the film at the end, and home again.
#include "engine/device/Files.h"
#include "tests/tools/Travel.h"
#include <gtest/gtest.h>

using namespace KivoWorld;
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

    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / ("kivo-from-the-menu-" + ToText(GetParam()));
    Start start;
};

TEST_P(FromTheMenu, ToTheFilmAndHome) {
    Player player(start);
    player.shots = "build/shots/FromTheMenu";
    Come(player, "Menu");
    EnterFromMenu(player, GetParam());
    player.Wait(3);
    player.Shoot(ToText(GetParam()));
    ASSERT_EQ(GetParam(), MinigameController::Instance()->MinigameType());
    player.Wait(60);                                // somebody has called the child away
    WinAllLevels(player);
    AwaitQuestion(player);
    player.Tap("Question/Home");
    Come(player, "Menu");
}
INSTANTIATE_TEST_SUITE_P(All, FromTheMenu, testing::Values(MinigameType::GameDumplingDash, MinigameType::GamePuffyPinguin, MinigameType::GameSwipeMaze,
    MinigameType::GameFindDifferences, MinigameType::GameBalance, MinigameType::GameIcebreaker, MinigameType::GamePanFlute, MinigameType::GameTangram,
    MinigameType::GameHideAndSeek, MinigameType::GameTrashSorting, MinigameType::GameTapBeats, MinigameType::GameTidyUpRoom), [](const auto& info) { return ToText(info.param); });
