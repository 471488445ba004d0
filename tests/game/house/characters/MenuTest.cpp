// The book with all games.
#include "engine/driver/Player.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/catalogue/World.h"
#include <gtest/gtest.h>

using namespace KivoWorld;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;

// Opens the games menu in a running house and checks that the BrainTrainer row follows the
// catalogue's categories: three arguments give three tiles, while the row keeps its place in the
// column. Before each look the menu is hidden and shown again, with waits for both moves.
TEST(HouseMenu, HasATileForEachArgumentOfTheBrainTrainer) {
    Player player("House");
    player.Wait(4);
    const auto open = [&] {
        MessageCenter::Instance().TriggerEvent(MessageID::House_HideGameMenu);
        player.Wait(1.5);
        MessageCenter::Instance().TriggerEvent(MessageID::House_ShowGameMenu);
        player.Wait(2);
    };
    const auto row = [&](const std::string& island) { return player.Find("Games/Column/" + island + "/Window/Tiles"); };
    const auto index = [&](const std::string& island) { return player.Find("Games/Column/" + island)->Index(); };
    open();
    const auto skills = row("LifeSkills");
    const std::size_t all = row("BrainTrainer")->Children().size();
    const int place = index("BrainTrainer");
    // With three tiles or fewer at the start, the later count of three would not prove that the
    // new arguments had replaced anything.
    ASSERT_GT(all, 3u);
    Catalogue::World::SetCategoriesArgs("BrainTrainer", {"easy", "medium", "hard"});
    open();
    EXPECT_EQ(row("BrainTrainer")->Children().size(), 3u);
    EXPECT_EQ(index("BrainTrainer"), place);
    const auto made = row("BrainTrainer");
    open();
    // This compares the row objects themselves, so a row thrown away and built again with the same
    // three tiles would fail.
    EXPECT_EQ(row("BrainTrainer"), made) << "nothing has changed";
    EXPECT_EQ(row("LifeSkills"), skills);
}
