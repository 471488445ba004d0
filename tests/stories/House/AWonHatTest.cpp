// A child wins a hat in a game that it chose at home, finds it there, and Kivo wears it everywhere from then on.
#include "engine/device/Files.h"
#include "engine/draw/Stage.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/menu/CollectionPage.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/shell/data/DataManager.h"
#include "tests/tools/OwnFolder.h"
#include "tests/tools/Travel.h"
#include <gtest/gtest.h>

using namespace KivoWorld;

// Two tests play the real game with a simulated finger and follow a won hat from the film back to
// the house, into the collection, through the closet and out to the menu. Begin replaces the
// player but keeps the data folder, so whatever outlives a restart must have been saved there. Win
// covers the whole way from the games tab through two rounds and back home, and FindNewThing and
// PutOnNextHat go on from there. Whether Kivo wears the hat is read from the crown below his head.
class AWonHat : public testing::Test {
protected:
    AWonHat() { Begin("House"); }
    /// The game is started anew, on the same device.
    void Begin(const char* scene) {
        // The running game ends here, before the next one is set up, so two players never share
        // the folder at the same time.
        player.reset();
        Start start;
        start.scene = scene;
        start.headless = true;
        start.fps = 30;
        // The same folder goes into every start. A fresh one would lose the hat and the waiting
        // gifts between two calls of Begin.
        start.data = folder;
        player.emplace(start);
        player->shots = "build/shots/AWonHat";
        player->Wait(4);
    }
    void Open(const char* tab) {
        player->Tap("Usual/Menu");
        player->Wait(1);
        player->Tap(tab);
        player->Wait(0.5);
    }
    // Starts in the house and ends there. The first round is answered with Again and the second
    // with Home, so the hat is looked for in the film, beside the next game and in the film once
    // more.
    void Win() {
        Open("Tabs/Games");
        player->Drag(Vec2(800, 500), Vec2(100, 500), 1);
        player->Wait(1);
        player->Tap("Featured/Window/Tiles/GamePickCorrect");
        Come(*player, "Playables");
        WinAllLevels(*player);
        player->Until("Stage/Open", 60);
        player->Wait(1);
        player->Tap("Stage/Open");
        AwaitQuestion(*player);
        EXPECT_TRUE(player->Find("Question/Stage/Kivo/root/body/head/hat/crown")) << "he has just put it on";
        player->Shoot("question");
        player->Tap("Question/Again");
        // Find is dereferenced unchecked, so the question has to stay in the world while it is
        // hidden. Only its being active tells that it has closed.
        player->Until([&] { return !player->Find("Replay/Question")->IsActive(); }, 20);
        player->Wait(3);
        EXPECT_TRUE(player->Find("Friends/Kivo/root/body/head/hat/crown")) << "also while he looks on";
        WinAllLevels(*player);
        player->Until("Stage/HighFive", 60);
        player->Wait(1);
        player->Shoot("film");
        EXPECT_TRUE(player->Find("Stage/Kivo/root/body/head/hat/crown")) << "still on in the next game";
        player->Tap("Stage/HighFive");
        AwaitQuestion(*player);
        player->Shoot("again");
        EXPECT_TRUE(player->Find("Question/Stage/Kivo/root/body/head/hat/crown"));
        player->Tap("Question/Home");
        Come(*player, "House", 60);
        player->Wait(1);
    }
    /// In the collection.
    Ref<SceneObject> FindNewThing() {
        Open("Tabs/Collection");
        player->Wait(1.5);
        // Gives the first thing still marked as new, or null if there is none. The test relies on
        // that null later, once the hat has been looked at. The collection stays open afterwards.
        for (const auto& thing : player->world.All<House::CollectionItem>())
            if (thing->IsNew()) return thing->Object();
        return nullptr;
    }
    // Takes whichever hat the closet offers at the moment. The caller has to ask IsWorn which one
    // it was.
    void PutOnNextHat() {
        player->Drag("KivoHat", "Heroes/Kivo/Model/root/body/head");
        player->Wait(0.5);
    }
    // Holds for the house alone, as the path goes through Heroes. In the menu the test looks for
    // the crown under a shorter path.
    bool IsWorn() const { return bool(player->Find("Heroes/Kivo/Model/root/body/head/hat/crown")); }
    /// It belongs on his own cap.
    bool HasBadge() const { return player->Find("hat/BadgeLeft")->IsActive() || player->Find("hat/BadgeRight")->IsActive(); }

    // Stands before the player, so it is made before the constructor calls Begin and goes only
    // after the last player has gone.
    const OwnFolder folder;
    std::optional<Player> player;
};

TEST_F(AWonHat, IsThereToUse) {
    auto& save = Data::Manager::DataManager::Instance().CachedGameData();
    for (int stamps = 0; stamps < 2; ++stamps) save.BeatGame(Data::MinigameType::GameColors);
    Win();
    EXPECT_FALSE(IsWorn()) << "he has only tried it on in the film";
    EXPECT_TRUE(HasBadge());
    player->Shoot("gift");
    player->Tap("LivingRoom/Gift/Box");
    // The opening is followed by the clock: 1 + 1.2 + 1.2 makes 3.4 seconds from the tap until the
    // box must be gone and the hat on his head.
    player->Wait(1);
    player->Shoot("opened");
    player->Wait(1.2);
    player->Shoot("flies");
    player->Wait(1.2);
    EXPECT_FALSE(player->Find("LivingRoom/Gift")->IsActive());
    EXPECT_TRUE(IsWorn() && !HasBadge());

    const auto crown = FindNewThing();
    // Ends the test if nothing is new, since the lambda below dereferences the crown.
    ASSERT_TRUE(crown);
    // Asks afresh on each call, because every pull moves the thing.
    const auto place = [&] { return *The<Stage>().ToPixels(*crown, Vec3(0)); };
    // Pixels count from the lower edge, so a small y lies far down. Each pull carries the finger
    // from 160 up to 460, and the loop ends once the thing stands at 160 or higher.
    while (place().y < 160) {                               // among what belongs to it, further down
        player->Drag(Vec2(500, 160), Vec2(500, 460), 0.6);
        player->Wait(1);
    }
    player->Shoot("collection");
    player->Tap(place());
    player->Until("Closet/Inside");
    player->Wait(5);
    PutOnNextHat();
    EXPECT_FALSE(IsWorn()) << "it was on, so the closet showed another one";
    // Three more hats at most, and it stops at the first fitting one, as a further drag would
    // replace it again.
    for (int others = 0; others < 3 && !IsWorn(); ++others) PutOnNextHat();
    EXPECT_TRUE(IsWorn());
    player->Shoot("worn");
    EXPECT_FALSE(FindNewThing()) << "it has been looked at";

    Begin("Menu");
    EXPECT_TRUE(player->Find("root/body/head/hat/crown"));
    Begin("House");
    EXPECT_TRUE(IsWorn());
}

TEST_F(AWonHat, WaitsAtHomeUntilItsBoxIsOpened) {
    for (int boxes = 0; boxes < 2; ++boxes) {
        // Each box is claimed right after it is made, because the claim takes the last one. After
        // two rounds two things wait, which the menu shows as 2.
        ASSERT_TRUE(House::RewardSystem::GenerateRewardBox(Data::MinigameType::GameColors));
        House::RewardSystem::ClaimLastRewardBox(Data::GameRewardType::Unlockable);
    }
    Begin("Menu");
    // Read hands back the text with its quotation marks, so they belong to the expected value.
    EXPECT_EQ(player->Read("Gifts/Count/Number/Text.source"), "\"2\"");
    auto& waiting = Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData.RemainRewardList;
    // The unknown number goes to the front, so it is met before the two real things, and it must
    // neither be shown nor block them.
    waiting.insert(waiting.begin(), 99999);                 // the game does not know it any more
    Data::Manager::DataManager::Instance().SaveData();
    player->Wait(0.2);
    Begin("House");
    player->Tap("LivingRoom/Gift/Box");
    // Waits a second before it reads, so the second picture is taken 1.6 + 1 = 2.6 seconds after
    // the first.
    const auto seen = [&] { player->Wait(1); return player->Read("LivingRoom/Gift/Thing/Sprite.art"); };
    const auto first = seen();
    EXPECT_TRUE(House::ActorBridge::GetActor(1)->IsTalking()) << "it is his";
    player->Wait(1.6);
    const auto second = seen();
    EXPECT_NE(second, first) << "one after the other";
    Begin("Menu");
    EXPECT_EQ(player->Read("Gifts/Count/Number/Text.source"), "\"1\"") << "it was left before all had been seen";
    Begin("House");
    player->Tap("LivingRoom/Gift/Box");
    // Only the first thing was used up. The one that was cut short by the restart comes again.
    EXPECT_EQ(seen(), second);
    player->Tap("Usual/Menu");
    player->Wait(3);
    EXPECT_EQ(Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData.RemainRewardCount(), 1) << "the book lies before it";
    player->Tap("Open/Close");
    player->Wait(1);
    player->Tap("Below/Up");
    player->Wait(4);
    EXPECT_EQ(Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData.RemainRewardCount(), 1) << "nobody sees it from upstairs";
    player->Tap("Ways/Down");
    player->Wait(5);
    Begin("Menu");
    // Five seconds downstairs with nothing before it are enough for the last thing. The sign is
    // still in the menu, but inactive.
    EXPECT_FALSE(player->Find("Bounce/Gifts")->IsActive());
}
