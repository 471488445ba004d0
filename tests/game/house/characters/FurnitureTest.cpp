// What was won for the house stands there, and is there again the next day.
#include "engine/console/Console.h"
#include "engine/driver/Player.h"
#include "engine/draw/Sprite.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/shell/data/DataManager.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace KivoWorld;
using Data::RewardType;

class Furnishing : public testing::Test {
protected:
    static constexpr int FUNNY_SOFA = 20010, CROWN = 20004;
    Furnishing() { std::filesystem::remove_all(folder); }
    /// The game begins anew, with what was kept.
    std::unique_ptr<Player> Begin(const char* scene) const {
        Start start;
        start.scene = scene;
        start.headless = true;
        start.data = folder;
        return std::make_unique<Player>(start);
    }
    void Win(RewardType type, int id) const {
        const auto player = Begin("Menu");
        Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(1).Add(type, id);
        Data::Manager::DataManager::Instance().SaveData();
        player->Wait(0.2);
    }
    static std::string ArtOf(const Player& player, const char* path) { return player.Find(path)->Get<Sprite>()->art; }
    static bool IsSeen(int actor) { return House::ActorBridge::GetActor(actor)->IsIn(House::VisibilityZone::CAMERA); }

    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "furnishing";
};

TEST_F(Furnishing, KeepsTheNewSofa) {
    const char* sofa = "LivingRoom/Sofa/Design";
    Win(RewardType::Furniture, FUNNY_SOFA);
    auto player = Begin("House");
    player->Wait(5);
    EXPECT_EQ(ArtOf(*player, sofa), "house/sofa/simple");
    player->Tap("Furnish");
    player->Wait(1.5);
    player->Tap("Television/Design");
    player->Wait(0.3);
    EXPECT_FALSE(player->Find("Television/On")->IsActiveItself()) << "fingers choose furniture now";
    player->Tap("Choices/Sofas/Button");
    player->Wait(0.5);
    EXPECT_EQ(ArtOf(*player, sofa), "house/sofa/funny");
    player->Drag("Choices/Sofas/Button", "LivingRoom/LowTable", 0.3);
    player->Wait(0.5);
    EXPECT_EQ(ArtOf(*player, sofa), "house/sofa/simple") << "carried into the room";
    player->Tap("Choices/Sofas/Button");
    player->Tap("Choices/Armchairs/Button");
    EXPECT_EQ(ArtOf(*player, "LivingRoom/Armchair/Design"), "house/armchair/simple") << "no other was won";
    player->Until([&] { return player->Find("Left/Arrow")->IsActive(); }, 15);
    player->Tap("Left/Arrow");
    player->Wait(1.5);
    EXPECT_TRUE(player->Find("Kitchen/Choices/Tables/Button")->IsActive());
    EXPECT_FALSE(player->Find("Choices/Sofas/Button")->IsActive());
    player->Tap("Done");
    player->Wait(6);
    EXPECT_TRUE(IsSeen(1) && IsSeen(2)) << "the heroes are back";
    // Out again at once, while they are still on their way.
    player->Tap("Furnish");
    player->Wait(0.8);
    player->Strike(Key::Back);
    player->Wait(5);
    EXPECT_TRUE(IsSeen(1) && IsSeen(2)) << "they need not go any more";
    EXPECT_TRUE(player->Find("Furnish")->IsActive());

    player.reset();
    player = Begin("House");
    EXPECT_EQ(ArtOf(*player, sofa), "house/sofa/funny");
}

TEST_F(Furnishing, KeepsWhatTheHeroesWear) {
    Win(RewardType::Hat, CROWN);
    auto player = Begin("House");
    player->Wait(5);
    player->Tap("Below/Up");
    player->Wait(5);
    player->Tap("Closet/DoorLeft");
    player->Wait(6);
    for (int i = 0; i < 4 && !player->Find("Kivo/Model/root/body/head/hat/crown"); ++i) {       // one of the hats that he has
        player->Drag("KivoHat", "Heroes/Kivo/Model/root/body/head");
        player->Wait(0.5);
    }
    for (const char* scene : {"House", "Menu"}) {
        player.reset();
        player = Begin(scene);
        player->Wait(0.5);
        EXPECT_TRUE(player->Find("root/body/head/hat/crown")) << scene;
    }
}

TEST_F(Furnishing, OnlyTestersGetItForNothing) {
    const auto player = Begin("House");
    auto& wardrobe = Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(1);
    EXPECT_FALSE(The<Console>().Find("UnlockAllOutfits"));
    KivBaseTestMode::Instance()->OnTestModeToggled(true);
    EXPECT_TRUE(The<Console>().Run("AddReward 1 Hat 20004"));
    EXPECT_TRUE(wardrobe.Contains(RewardType::Hat, CROWN));
    EXPECT_TRUE(The<Console>().Run("UnlockAllOutfits"));
    EXPECT_TRUE(wardrobe.Contains(RewardType::Furniture, FUNNY_SOFA));
    KivBaseTestMode::Instance()->OnTestModeToggled(false);
    EXPECT_FALSE(The<Console>().Find("UnlockAllOutfits"));
}
