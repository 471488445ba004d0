// The presents before the menu.
#include "engine/driver/Player.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/menu/rewards/RewardPopUp.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/DataManager.h"
#include <gtest/gtest.h>

using namespace KivoWorld;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;

// Keeps only the last count it was sent with Menu_Show_Reward_Items, so a count that comes too
// early or is left out can be seen.
struct HouseTile : Tracked {
    void Count(int count) { shown = count; }
    int shown = 0;
};

TEST(Presents, GoHomeOneByOne) {
    Player player("ContentRoom");
    HouseTile tile;
    MessageCenter::Instance().AddEventListener(MessageID::Menu_Show_Reward_Items, &tile, &HouseTile::Count);
    // A reference, so the ids added below go into the cached data itself and the counts at the end
    // are read from there.
    auto& save = Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData;
    // In the order they are saved, which is also the order they must be shown in; box names the
    // one of the two children of Present that must be active for that reward.
    const struct { int id; const char *icon, *box; } rewards[] = {
        {20004, "pictures/crown", "Gift"}, {30033, "characters/mibu/clothes/tutu/body", "Gift"}, {20010, "house/sofa/funny", "Treasure"}, {12, "menu/items/GamePuffyPinguin", "Treasure"}};
    for (const auto& reward : rewards) save.AddRemainRewardId(reward.id);
    House::Dialogue::GlobalVariables::Set(GlobalKeys::HasGift, true);

    const auto popUp = World::Get().Template("menu/RewardPopUp").Instantiate(player.Find("Board").Get());
    popUp->Get<Menu::RewardPopUp>()->Initialize();
    popUp->Get<Menu::RewardPopUp>()->Show();
    int handedOut = 0;
    for (const auto& reward : rewards) {
        player.Wait(1);
        EXPECT_EQ(player.Read("Present/Icon/Picture.art"), '"' + std::string(reward.icon) + '"');
        for (const char* box : {"Gift", "Treasure"}) EXPECT_EQ(popUp->Find("Present")->Find(box)->IsActiveItself(), box == std::string(reward.box)) << reward.id;
        // Compared before it is raised: 0 while the first present is shown and 3 at the fourth, so
        // a count is sent only after the tap.
        EXPECT_EQ(tile.shown, handedOut++);
        EXPECT_EQ(House::Dialogue::GlobalVariables::Get<bool>(GlobalKeys::HasGift), true) << "it waits for who leaves the menu now";
        player.Tap("Block/Touch");
        player.Wait(1);
    }
    EXPECT_EQ(tile.shown, 4);
    EXPECT_EQ(popUp->scale.x, 0);
    EXPECT_FALSE(popUp->Find("Block")->IsActiveItself()) << "the menu can be used";
    EXPECT_EQ(save.RemainRewardCount(), 4) << "they lie in the house now";
    EXPECT_EQ(save.RemainLastRewardCount(), 4);
    EXPECT_EQ(House::Dialogue::GlobalVariables::Get<bool>(GlobalKeys::HasGift), false);
}
