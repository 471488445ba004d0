// Who comes home from the menu sees the heroes dress, and then hears hello.
#include "common/input/KivInput.h"
#include "engine/driver/Player.h"
#include "engine/motion/Puppet.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/dialogue/RuntimeDialoguePlayer.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/scenes/KwLoader.h"
#include "tests/tools/Item.h"
#include <gtest/gtest.h>

using namespace KivoWorld;
using House::ActorBridge, House::Dialogue::RuntimeDialoguePlayer;

// Plays the way between the menu and the house in both directions: heroes are dressed, greet the
// child and unwrap presents on arrival, and leave for a game or a job. Most arrivals first change
// the shared game data while the menu is open, then tap the house and wait until its objects
// appear. From there the tests follow the heroes' states, the voice and the book. What is equipped
// or won must be in the data before the tap, because the house shows it on entering.
TEST(Arrivals, ShowWhatTheHeroesWear) {
    Player player{"Menu"};
    player.Wait(1.5);
    auto& wardrobe = Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(int(House::Actors::KIVO));
    // wardrobe is a reference into the cached game data, so what is equipped here is still there
    // when the house opens.
    for (const auto kind : {Data::RewardType::Hat, Data::RewardType::Clothes}) wardrobe.EquipDisplaying(kind);
    player.Tap("Home/House");
    player.Until("Lower/LivingRoom");
    const auto kivo = ActorBridge::GetActor(int(House::Actors::KIVO));
    const auto hat = [&] { return kivo->Model()->Get<Puppet>()->Hat(); };
    player.Wait(0.5);
    EXPECT_EQ(kivo->Actor()->CurrentState(), kivo->CatchHatSate());
    // The hat is above its place on the head, and its height comes down to 0 by the time he wears
    // it.
    EXPECT_GT(hat()->position.y, 0.5) << "it is on its way";
    // The same lamp is tapped twice: now it must stay lit, and once the heroes talk it must go
    // out.
    player.Tap("LivingRoom/Lamp");
    player.Wait(0.1);
    EXPECT_TRUE(player.Find("LivingRoom/Lamp/On")->IsActive()) << "the child only watches";
    player.Until([&] { return kivo->Actor()->CurrentState() == kivo->WearOutfitState(); });
    EXPECT_NEAR(hat()->position.y, 0, 0.01);
    player.Until([] { return RuntimeDialoguePlayer::IsTalking(); });
    EXPECT_EQ(hat()->name, "strawberry");
    player.Tap("LivingRoom/Lamp");
    player.Wait(0.1);
    EXPECT_FALSE(player.Find("LivingRoom/Lamp/On")->IsActive()) << "now the house answers";
    // After the greeting ends, another second must stay silent, so that a second one starting
    // right behind it would be noticed.
    player.Until([] { return !RuntimeDialoguePlayer::IsTalking(); });
    player.Wait(1);
    EXPECT_FALSE(RuntimeDialoguePlayer::IsTalking()) << "once is enough";
}

TEST(Arrivals, AreDressedWhateverComesBetween) {
    Player player{"Menu"};
    player.Wait(1.5);
    Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(int(House::Actors::MIBU)).EquipDisplaying(Data::RewardType::Hat);
    player.Tap("Home/House");
    player.Until("Lower/LivingRoom");
    player.Wait(0.2);
    const auto mibu = ActorBridge::GetActor(int(House::Actors::MIBU));
    EXPECT_EQ(mibu->Actor()->CurrentState(), mibu->CatchHatSate());
    // Enabling him breaks off the catching of the hat. It must sit on him at once all the same, as
    // no time passes before the check.
    mibu->Actor()->EnableActor();
    EXPECT_EQ(mibu->Model()->Get<Puppet>()->Hat()->name, "frog");
}

TEST(Arrivals, FollowTheChildUpstairsAtOnce) {
    Player player{"Menu"};
    player.Wait(1.5);
    Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(int(House::Actors::KIVO)).EquipDisplaying(Data::RewardType::Hat);
    player.Tap("Home/House");
    player.Until("Lower/LivingRoom");
    player.Wait(0.7);
    player.Tap("Ways/Below/Up");                    // the hat is still falling
    // Long enough for the dressing to end and for both heroes to follow; then each must be in the
    // camera's view.
    player.Wait(9);
    for (const auto& hero : ActorBridge::All()) EXPECT_TRUE(hero->IsIn(House::VisibilityZone::CAMERA)) << hero->Object().name;
}

TEST(Arrivals, LeaveWhoPlaysAlone) {
    // The two rounds differ in a single tap on the lamp, and each starts again from the menu.
    for (const bool plays : {false, true}) {
        Player player{"Menu"};
        player.Wait(1.5);
        player.Tap("Home/House");
        player.Until("Lower/LivingRoom");
        player.Wait(1);
        if (plays) player.Tap("LivingRoom/Lamp");
        // A child who plays is given the full 12 seconds in which the book must not open;
        // otherwise the wait ends as soon as it does.
        if (plays) player.Wait(12);
        else player.Until("Book/Open", 12);
        EXPECT_EQ(player.Find("Book/Open")->IsActive(), !plays) << "the book comes by itself only to who does nothing";
        if (plays) continue;
        player.Wait(0.6);
        // The tap lands just after the book has opened by itself. It must neither start loading
        // nor set off a timeline, and the book must stay open.
        player.Tap(Vec2(400, 300));                 // it was meant for the television
        player.Wait(0.3);
        EXPECT_FALSE(Core::SceneManagment::KwLoader::IsLoading() || ActorBridge::GetActor(1)->IsPlayingTimeline());
        player.Wait(3);
        EXPECT_TRUE(player.Find("Book/Open")->IsActive());
    }
}

TEST(Arrivals, AreGreetedOnce) {
    Player player{"Menu"};
    player.Wait(1.5);
    Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(int(House::Actors::MIBU)).EquipDisplaying(Data::RewardType::Hat);
    struct Ear : Tracked {
        int talks = 0;
        void Hear() { ++talks; }
    } ear;
    // The ear counts talks that begin, from before the house is entered, so an early greeting is
    // not missed.
    Core::Messaging::MessageCenter::Instance().AddEventListener(Core::Messaging::MessageID::Gameplay_DialogueStarted, &ear, &Ear::Hear);
    player.Tap("Home/House");
    player.Until([] { return RuntimeDialoguePlayer::IsTalking(); });
    // Counted well after the first greeting has begun, because the second hero is ready later and
    // could start another.
    player.Wait(5);
    EXPECT_EQ(ear.talks, 1) << "Kivo has nothing to put on, and Mibu is ready later";
}

TEST(Arrivals, TalkAboutWhatWasWon) {
    Player player{"Menu"};
    player.Wait(1.5);
    House::Database::Base::GameRewardEntry crown{0, Data::GameRewardType::ActorReward, 20004};
    // lastRewardBox gives back a reference to a pointer, which now points at the local crown. The
    // entry must outlive its use, and the pointer is cleared further down.
    House::RewardSystem::lastRewardBox() = &crown;
    // The same reward is also entered among those still to be handed out, under its ContentID.
    Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData.AddRemainRewardId(crown.ContentID);
    player.Tap("Home/House");
    player.Until("Gift/Box");
    // Reads which clip his voice holds and looks for the line in its path; with no clip the text
    // is empty and the answer is no.
    const auto says = [&](const char* line) { return player.Read("Heroes/Kivo/Model/voice/AudioSource.clip").value_or("").find(line) != std::string::npos; };
    player.Until([&] { return says("kivo/gift"); });
    player.Wait(6);
    EXPECT_FALSE(player.Find("Book/Open")->IsActive()) << "the present comes first";
    player.Tap("Gift/Box/Picture");
    player.Until("Gift/Thing");
    // From here the present must be finished from the waiting rewards alone, without the pointer
    // to the last one.
    House::RewardSystem::lastRewardBox() = nullptr;         // as when an account has just brought something
    player.Until([&] { return says("kivo/for-me"); });
    player.Wait(4);
    EXPECT_FALSE(player.Find("Gift")->IsActive());
    EXPECT_TRUE(player.Find("Heroes/Kivo/Model/root/body/head/hat/crown")) << "he has put it on";
}

TEST(Departures, EndAtHomeWhenAGameCanNotBeBrought) {
    Player player{"House"};
    player.goesOn = true;
    // This text can not be read as a scene, so every attempt to enter the game fails.
    player.world.resources.memory["scenes/Playables.json"] = "{ broken";
    player.Wait(5);
    const auto kivo = ActorBridge::GetActor(int(House::Actors::KIVO));
    // The second round shows that after a failed departure the menu opens and the tile answers as
    // before.
    for (int tap = 1; tap <= 2; ++tap) {
        player.Tap("Usual/Menu");
        player.Wait(1);
        EXPECT_TRUE(kivo->IsDisabled());
        player.Tap("Featured/Window/Tiles/GameIcebreaker");
        // An open menu disables him, so his being enabled again is the sign that the house has
        // taken over.
        player.Until([&] { return !kivo->IsDisabled(); }, 20);
    }
    player.Tap("Usual/Menu");
    player.Wait(1);
    player.Tap("Open/Close");
    player.Wait(1);
    EXPECT_FALSE(kivo->IsDisabled()) << "the menu has closed";
    player.Tap("Usual/Menu");
    player.Wait(1);
    player.Tap("Tabs/Jobs");
    player.Wait(1);
    player.Tap("Jobs/Column/JobBakery");
    // The handle turns false when the hero is destroyed with the house, which shows that this
    // departure succeeds.
    player.Until([&] { return !kivo; }, 20);        // he can still go to work
}

TEST(Departures, LeadToTheChosenGameWhateverIsPressed) {
    using Data::Manager::GameSession;
    // Back is pressed at two different moments after the choice, and neither may change where the
    // child ends up.
    for (const double moment : {0.5, 1.4}) {
        Player player{"House"};
        player.Wait(5);
        player.Tap("Usual/Menu");
        player.Wait(1);
        player.Tap("Featured/Window/Tiles/GameIcebreaker");
        player.Wait(moment);
        player.Strike(Key::Back);
        player.Until("Playables", 10);
        // The last game may still be null while the scene appears, so it is awaited before it is
        // read.
        player.Until([] { return bool(GameSession::LastMinigameEntered()); });
        EXPECT_EQ(GameSession::LastMinigameEntered()->Type, Item("GameIcebreaker")) << "back after " << moment;
    }
}
