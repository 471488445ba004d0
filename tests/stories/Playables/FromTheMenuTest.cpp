// Games as a child comes to them: from the menu, to the film at the end, and home again.
#include "engine/device/Files.h"
#include "tests/tools/Item.h"
#include "tests/tools/OwnFolder.h"
#include "tests/tools/Travel.h"
#include <gtest/gtest.h>

using namespace KivoWorld;
using Playables::MinigameController;

// The parameter is the name that Item() takes; it also names the screenshot and, through the
// lambda at the end of the instantiation, the test case.
class FromTheMenu : public testing::TestWithParam<const char*> {
protected:
    FromTheMenu() {
        start.scene = "Menu";
        start.headless = true;
        start.fps = 30;
        start.data = folder;
    }

    // The fixture outlives the Player made in the test body, so the folder is there for as long as
    // the player may write to it.
    const OwnFolder folder;
    Start start;
};

TEST_P(FromTheMenu, ToTheFilmAndHome) {
    Player player(start);
    player.shots = "build/shots/FromTheMenu";
    Come(player, "Menu");
    EnterFromMenu(player, Item(GetParam()));
    player.Wait(3);
    player.Shoot(GetParam());
    // ASSERT rather than EXPECT: with the wrong game open, winning its levels below would prove
    // nothing about this one.
    ASSERT_EQ(Item(GetParam()), MinigameController::Instance()->MinigameType());
    player.Wait(60);                                // somebody has called the child away
    WinAllLevels(player);
    AwaitQuestion(player);
    player.Tap("Question/Home");
    Come(player, "Menu");
}
INSTANTIATE_TEST_SUITE_P(All, FromTheMenu, testing::Values("GameDumplingDash", "GamePuffyPinguin", "GameSwipeMaze",
    "GameFindDifferences", "GameBalance", "GameIcebreaker", "GamePanFlute", "GameTangram",
    "GameHideAndSeek", "GameTrashSorting", "GameTapBeats", "GameTidyUpRoom"), [](const auto& info) { return std::string(info.param); });
