// What was won for the house stands there, and is there again the next day.
#include "engine/console/Console.h"
#include "engine/driver/Player.h"
#include "engine/draw/Sprite.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/furniture/IsolateHouseArea.h"
#include "game/house/characters/outfits/Outfit.h"
#include "game/house/characters/states/WalkingStates.h"
#include "game/house/world/things/TogglableObject.h"
#include "game/playables/loop/LevelGenerator.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/data/JobOutfitEntry.h"
#include "game/shell/databases/Resource.h"
#include "tests/tools/Item.h"
#include "tests/tools/OwnFolder.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace KivoWorld;
using Data::MinigameType, Data::RewardType, House::Database::Base::Unlockable;

// Changes furniture and clothes through the game's own buttons, messages and console commands, and
// checks the art that is then shown. Begin starts a headless game on the folder that belongs to
// the test, so a second game within one test finds what the first one saved. Win uses this to put
// a reward into the save before the game under test starts. One game has to end before the next
// begins, which is why the tests hold the player by pointer and reset it first.
class Furnishing : public testing::Test {
protected:
    static constexpr int FUNNY_SOFA = 20010, SPLENDID_SOFA = 20056, CROWN = 20004;
    /// The game begins anew, with what was kept.
    std::unique_ptr<Player> Begin(const char* scene) const {
        // The folder is the only thing that passes from one player to the next. The window is left
        // out, and the scene decides where the game begins.
        Start start;
        start.scene = scene;
        start.headless = true;
        start.data = folder;
        return std::make_unique<Player>(start);
    }
    // The reward goes to hero 1 and is saved, and the player ends with this method. The next Begin
    // therefore reads it from the folder, as on another day.
    void Win(RewardType type, int id) const {
        const auto player = Begin("Menu");
        Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(1).Add(type, id);
        Data::Manager::DataManager::Instance().SaveData();
        player->Wait(0.2);
    }
    // The path has to lead to an object with a Sprite, as neither lookup is checked.
    static std::string ArtOf(const Player& player, const char* path) { return player.Find(path)->Get<Sprite>()->art; }
    static bool IsSeen(int actor) { return House::ActorBridge::GetActor(actor)->IsIn(House::VisibilityZone::CAMERA); }

    const OwnFolder folder;
};

TEST_F(Furnishing, KeepsTheNewSofa) {
    const char* sofa = "LivingRoom/Sofa/Design";
    auto player = Begin("House");
    player->Wait(5);
    EXPECT_EQ(ArtOf(*player, sofa), "house/sofa/simple");
    player->Tap("Furnish");
    player->Wait(1.5);
    player->Tap("Television/Design");
    player->Wait(0.3);
    EXPECT_FALSE(player->Find("Television/On")->IsActiveItself()) << "fingers choose furniture now";
    // Two sofas take turns under this button. The simple one stands there at first, so one tap
    // brings the funny one.
    player->Tap("Choices/Sofas/Button");
    player->Wait(0.5);
    EXPECT_EQ(ArtOf(*player, sofa), "house/sofa/funny");
    // Dragging the button into the room counts as a choice, like a tap, and so it is the simple
    // sofa's turn again.
    player->Drag("Choices/Sofas/Button", "LivingRoom/LowTable", 0.3);
    player->Wait(0.5);
    EXPECT_EQ(ArtOf(*player, sofa), "house/sofa/simple") << "carried into the room";
    // Six is an even number, so after these quick taps the simple sofa stands there again, and the
    // single tap further down ends at the funny one. That is the one expected on the next day, so
    // an odd number here would turn the last check round.
    for (int tap = 0; tap < 6; ++tap) player->Tap("Choices/Sofas/Button", 0.05);
    player->Wait(0.5);
    // Taps that come faster than the sofa can settle must not leave it too large or too small.
    EXPECT_LT(distance(Vec3(1), Vec3(player->Find(sofa)->scale)), 1e-3f) << "in a hurry";
    player->Tap("Choices/Sofas/Button");
    player->Tap("Choices/Armchairs/Button");
    EXPECT_EQ(ArtOf(*player, "LivingRoom/Armchair/Design"), "house/armchair/simple") << "no other was won";
    // The arrow to the next room comes only some time after furnishing has begun, so the test
    // waits for it and does not count on a fixed delay.
    player->Until([&] { return player->Find("Left/Arrow")->IsActive(); }, 15);
    player->Tap("Left/Arrow");
    player->Wait(1.5);
    EXPECT_TRUE(player->Find("Kitchen/Choices/Tables/Button")->IsActive());
    EXPECT_FALSE(player->Find("Choices/Sofas/Button")->IsActive());
    player->Tap("Done");
    player->Until([] { return IsSeen(1) && IsSeen(2); }, 12);              // the heroes are back
    // Out again at once, while they are still on their way.
    player->Tap("Furnish");
    player->Wait(0.8);
    // After 0.8 seconds the heroes have not all left yet. Leaving now has to call them back and
    // bring the button back as well.
    player->Strike(Key::Back);
    player->Wait(5);
    EXPECT_TRUE(IsSeen(1) && IsSeen(2)) << "they need not go any more";
    EXPECT_TRUE(player->Find("Furnish")->IsActive());
    // And in the very frame in which the first is out.
    const auto isOut = [](const auto& hero) {
        // Only the hero's x counts, measured against the camera with his own
        // PercentageOffScreenToEnter, negated, as the margin.
        return !Core::Helpers::Extensions::Vector3Extensions::IsInsideCameraX(hero->Object().WorldPosition(), *Camera::Main(), -hero->PercentageOffScreenToEnter());
    };
    player->Tap("Furnish");
    // Until stops in the frame in which the first hero is out, and Exit is called directly, since
    // a tap would let more frames pass and miss this moment.
    player->Until([&] { return std::ranges::any_of(House::ActorBridge::All(), isOut); }, 15);
    player->Find("Furnishing")->Get<House::IsolateHouseArea>()->Exit();
    player->Wait(5);
    EXPECT_TRUE(player->Find("Heroes/Kivo")->IsActive() && player->Find("Heroes/Mibu")->IsActive());
    // And while the camera is.
    player->Tap("Furnish");
    // So soon after the tap the camera is still on its way. An arrow that belongs to furnishing
    // must not turn up after Done.
    player->Wait(0.2);
    player->Tap("Done");
    player->Wait(2);
    EXPECT_FALSE(player->Find("Left/Arrow")->IsActive()) << "it would lead to a room out of nowhere";

    // The old game is ended by hand. A plain assignment would start the new one while the old one
    // still lives, as the right side is worked out first.
    player.reset();
    player = Begin("House");
    EXPECT_EQ(ArtOf(*player, sofa), "house/sofa/funny");
}

TEST_F(Furnishing, EndsBeforeTheCameraComesNearer) {
    using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
    const auto player = Begin("House");
    player->Wait(5);
    player->Tap("Furnish");
    player->Until([&] { return player->Find("Left/Arrow")->IsActive(); }, 15);
    // The template holds nothing but the broadcaster, so the message can be sent without the
    // object that carries it in the house.
    player->world.resources.memory["templates/enough.json"] = R"({ "GoToHouseAreaBroadcaster": {} })";
    player->world.Template("enough").Instantiate()->Get<House::GoToHouseAreaBroadcaster>()->Broadcast();
    // The heroes return on the broadcast alone. The camera's own message follows only afterwards,
    // and by then the arrow has to be gone.
    player->Until([] { return IsSeen(1) && IsSeen(2); }, 12);              // the heroes are back
    EXPECT_FALSE(player->Find("Left/Arrow")->IsActive());
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraZoomIn);
    player->Wait(1);
    player->Tap("Television/Design");
    player->Wait(0.3);
    // After the zoom message the television must react to a finger again, which it does not do
    // while furniture is chosen.
    EXPECT_TRUE(player->Find("Television/On")->IsActiveItself()) << "fingers play again";
}

TEST_F(Furnishing, GoesWhereTheCollectionSays) {
    const int simpleSofa = 20009;
    const auto player = Begin("House");
    player->Wait(4);
    // Upstairs the sofa is out of sight, so the choice below has to bring the camera down first.
    player->Tap("Below/Up");
    player->Wait(4);
    for (const int sofa : {simpleSofa, FUNNY_SOFA}) {       // the second tap counts
        Core::Messaging::MessageCenter::Instance().TriggerEvent(Core::Messaging::MessageID::House_UI_Switch_Furniture, sofa);
        player->Wait(0.2);
    }
    // Shortly after the second message the old sofa still stands there, and half a second later
    // the new one does. If it changed at once, the child would arrive too late to see it.
    EXPECT_EQ(ArtOf(*player, "LivingRoom/Sofa/Design"), "house/sofa/simple") << "the child has to see it";
    player->Wait(0.5);
    EXPECT_EQ(ArtOf(*player, "LivingRoom/Sofa/Design"), "house/sofa/funny");
    // The upper floor lies 23.6 higher, so a y below 1 can only mean the ground floor.
    EXPECT_LT(player->Find("Eye")->position.y, 1) << "downstairs";
}

TEST_F(Furnishing, KeepsWhatTheHeroesWear) {
    Win(RewardType::Hat, CROWN);
    auto player = Begin("House");
    player->Wait(5);
    player->Tap("Below/Up");
    player->Wait(5);
    player->Tap("Closet/DoorLeft");
    player->Wait(6);
    // The hat on offer need not be the crown, so up to four are tried, and the loop ends as soon
    // as he wears it. The first is dropped on Mibu on purpose: it is Kivo's hat and must go to him
    // all the same.
    for (int i = 0; i < 4 && !player->Find("Kivo/Model/root/body/head/hat/crown"); ++i) {       // one of the hats that he has
        player->Drag("KivoHat", i == 0 ? "Heroes/Mibu/Model/root/body/head" : "Heroes/Kivo/Model/root/body/head");      // it finds its owner
        player->Wait(0.5);
    }
    player->Until([] { return House::ActorBridge::GetActor(1)->IsTalking(); }, 3);                 // about it
    for (const char* scene : {"House", "Menu"}) {
        player.reset();
        player = Begin(scene);
        player->Wait(0.5);
        // The path begins at the root of the figure and names no hero, so the same text serves in
        // both scenes, wherever Kivo stands in them.
        EXPECT_TRUE(player->Find("root/body/head/hat/crown")) << scene;
    }
}

TEST(Closet, HasRoomOnBothSidesInAHighWindow) {
    Start start;
    start.scene = "House";
    start.headless = true;
    // The window is 540 wide, so its middle is 270, and the closet may lie at most 20 pixels off
    // it. The heroes have to keep more than 150 pixels away from it.
    start.size = {540, 1170};
    Player player(start);
    player.Wait(1);
    player.Tap("Below/Up");
    player.Wait(5);
    player.Tap("Closet/DoorLeft");
    player.Wait(6);
    const float middle = player.PixelOf("Closet").x;
    EXPECT_NEAR(middle, 270, 20);
    for (const char* hero : {"Heroes/Kivo", "Heroes/Mibu"}) EXPECT_GT(std::abs(player.PixelOf(hero).x - middle), 150) << hero << " hides the clothes";
    // It closes in the very frame in which Kivo gets there.
    const auto closet = player.Find("Closet")->Get<House::TogglableObject>();
    const auto kivo = House::ActorBridge::GetActor(1)->Actor();
    // Closing and opening once more makes Kivo set out anew, so that the test can catch him on his
    // way.
    closet->ForceClose();
    player.Wait(1);
    closet->ForceOpen();
    player.Until([&] { return bool(dynamic_cast<House::GoToItemState*>(kivo->CurrentState().Get())); });
    closet->ForceClose();
    // Called by hand in the same frame as the closing, this stands for his arrival. He must see
    // that the closet is shut and not begin to dress.
    player.Find("Closet/Kivo")->Get<House::ComeToClosetBroadcaster>()->GoToDressingState();
    player.Wait(0.5);
    EXPECT_NE(kivo->CurrentState(), kivo->Bridge()->DressingState()) << "he would wait for clothes";
}

TEST_F(Furnishing, KnowsWhatToWearInsteadOfLostThings) {
    const int lost = 99999;
    Win(RewardType::Hat, lost);
    auto player = Begin("Menu");
    auto& wardrobe = Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(1);
    // Without this the check at the end would prove nothing, as the lost hat would never have been
    // put on.
    ASSERT_TRUE(wardrobe.SetDisplayedReward(RewardType::Hat, lost));
    wardrobe.EquipDisplaying(RewardType::Hat);
    player->Wait(1.5);
    player->Tap("Home/House");
    player->Until("Lower/LivingRoom", 10);
    player->Wait(4);
    // The saved id leads to no hat that can be shown, so the cap has to take its place.
    EXPECT_TRUE(player->Find("Heroes/Kivo/Model/root/body/head/hat/cap"));
}

TEST_F(Furnishing, DressesForWorkWithADrawingAlone) {
    const auto player = Begin("House");
    player->Wait(5);
    const std::string body = "Heroes/Kivo/Model/root/body/";
    const VectorImage drawing = "characters/kivo/clothes/star/body";
    const auto wear = [&](const std::string& outfit, const VectorImage& art) {
        // The last argument addresses the message to hero 1, the same number that the entry
        // carries.
        Core::Messaging::MessageCenter::Instance().TriggerEvent(Core::Messaging::MessageID::Gameplay_ChangeJobOutfit, Data::JobOutfitEntry{1, {}, outfit, art}, {1});
        player->Wait(0.2);
    };
    wear("", drawing);
    EXPECT_EQ(ArtOf(*player, (body + "cloth").c_str()), drawing);
    // A drawing covers the body alone, so the sleeve has to be gone and not stay behind from the
    // clothes before.
    EXPECT_FALSE(player->Find(body + "arm_near/cloth"));
    wear("doctor", drawing);
    // With both an outfit and a drawing given, the outfit decides and the drawing is left aside.
    EXPECT_EQ(ArtOf(*player, (body + "cloth").c_str()), "characters/kivo/clothes/doctor/body");
    wear("", "");
    EXPECT_EQ(ArtOf(*player, (body + "cloth").c_str()), "characters/kivo/clothes/tee/body");
}

TEST_F(Furnishing, TellsWhatAPlaceLacks) {
    const auto player = Begin("House");
    player->Wait(1);
    const std::string button = R"("children": [ { "name": "Button", "Sprite": {} }, { "name": "Lock", "active": false } ])", named = R"("switchableFurniture": "LIVINGROOM_FLOOR", )",
                      parts = R"("button": "Button", "lockIcon": "Lock", "houseSwitchables": )";
    // The first three settings each lack one thing: the preview, the list of switchables or the
    // name. The last one lacks nothing, but the house already has a place with that name, and so
    // it is one too many.
    const std::pair<std::string, std::string> cases[] = {
        {named + parts + R"(["Button"])", "The slot for showing the furniture preview should be assigned!"},
        {named + R"("preview": "Button", )" + parts + "[]", "One of the customizable House sections is not yet assigned!"},
        {R"("preview": "Button", )" + parts + R"(["Button"])", "needs to have a identifier set on the Switchable Furniture variable, different than NONE!"},
        {named + R"("preview": "Button", )" + parts + R"(["Button"])", "has been assigned to more than one switchable furniture slots!"},
    };
    struct Ear : Tracked {
        std::string told;
        void Hear(const Log::Line& line) { told += line.text; }
    } ear;
    The<Log>().written.Add(&ear, &Ear::Hear);
    for (const auto& [settings, problem] : cases) {
        player->Allow(problem);
        // What was told before is dropped, so that each case has to bring about its own message.
        ear.told.clear();
        // The name comes from the length of the settings, which differs between the four cases.
        // Another case of equal length would write over an earlier template.
        const std::string name = "place" + std::to_string(settings.size());
        player->world.resources.memory["templates/" + name + ".json"] = "{ \"HouseSectionSwitcher\": { " + settings + " }, " + button + " }";
        const auto place = player->world.Template(name).Instantiate();
        player->Wait(0.1);
        EXPECT_TRUE(ear.told.find(problem) != std::string::npos) << ear.told;
        // The lock shows only where the list of switchables is empty. The other problems are told
        // but leave it hidden.
        EXPECT_EQ(place->Find("Lock")->IsActiveItself(), problem.starts_with("One")) << problem;
        place->Destroy();
        // A frame passes after the destruction, so that this place does not stand beside the next
        // one and get counted with it.
        player->Frame();
    }
}

TEST_F(Furnishing, OnlyTestersGetItForNothing) {
    const auto player = Begin("House");
    auto& save = Data::Manager::DataManager::Instance().CachedGameData();
    auto& wardrobe = save.GetRewardDatas(1);
    Console& console = The<Console>();
    const char* lines[] = {"AddReward 1 Hat 20004", "UnlockAllOutfits", "BeatGame GameColors", "PrintTicketPoints MiniGame", "AddUnlockable GamePanFlute", "UnlockAllBooks", "ResetSkills", "DebugMinigame GameColors 1 0"};
    // Cuts a line down to its command. Without a space, find returns npos and substr takes the
    // whole line, as for "UnlockAllBooks".
    const auto nameOf = [](const std::string& line) { return line.substr(0, line.find(' ')); };
    // Outside the test mode the commands must not even be known, which is more than refusing to
    // run.
    for (const char* line : lines) EXPECT_FALSE(console.Find(nameOf(line))) << line;
    player->Strike(Key::C);
    EXPECT_FALSE(player->Find("Closet/Inside")->IsActiveItself()) << "nor with a key";
    // From here on the same key and the same lines have to work. The mode belongs to a shared
    // instance, so the test switches it off again at its end.
    KivBaseTestMode::Instance()->Set(true, KivBaseTestModeTierType::Production);
    player->Strike(Key::C);
    EXPECT_TRUE(player->Find("Closet/Inside")->IsActiveItself());
    // The last hat gets the id of the test hat, so that the key below has one to show.
    House::Database::Resource::RewardDatabase()->Database.front().HatsEntries.back().ID = House::OutfitItem::TEST_HAT;
    player->Strike(Key::H);
    EXPECT_EQ(ArtOf(*player, "Inside/KivoHat/Picture"), "pictures/bobble-hat") << "still being drawn";
    EXPECT_EQ(console.Suggest("AddReward "), (Command::Words{"1", "2"}));
    EXPECT_TRUE(console.Run(lines[0]));
    EXPECT_TRUE(wardrobe.Contains(RewardType::Hat, CROWN));
    // The sofa must still be missing here, or its presence after all the lines have run would say
    // nothing about them.
    EXPECT_FALSE(wardrobe.Contains(RewardType::Furniture, SPLENDID_SOFA));
    // The first line runs for the second time here and has to succeed although the crown is
    // already there.
    for (const char* line : lines) EXPECT_TRUE(console.Run(line)) << line;
    EXPECT_TRUE(wardrobe.Contains(RewardType::Furniture, SPLENDID_SOFA));
    // The pan flute is named in one of the lines, while the book about the weather is named in
    // none and has to come with all the books.
    for (const auto item : {Item("GamePanFlute"), Item("BookWeather")}) EXPECT_EQ(save.GetLockState(item), Unlockable::LockState::Unlocked) << ToText(item);

    // A game that goes through all that it has.
    const auto& debugged = The<Playables::MinigameDebugContext>();
    // The space at the end asks for the next word: first for the difficulties, then, with
    // difficulty 1 given, for the generators.
    const auto difficulties = console.Suggest("DebugMinigame GameColors "), generators = console.Suggest("DebugMinigame GameColors 1 ");
    // More than one is needed, since the next line reads the second suggestion, which has to begin
    // with its index, "1,".
    ASSERT_GT(difficulties.size(), 1u);
    EXPECT_TRUE(difficulties[1].starts_with("1,")) << difficulties[1];
    ASSERT_FALSE(generators.empty());
    EXPECT_TRUE(console.Run("DebugMinigame GameColors " + difficulties.back() + " " + generators[0]));
    EXPECT_EQ(debugged.MinigameType, MinigameType::GameColors);
    // The pools count from zero, so the last of ten suggestions would give the index 9.
    EXPECT_EQ(debugged.DifficultyPoolIndex, int(difficulties.size()) - 1);
    EXPECT_FALSE(console.Run("DebugMinigame GameColors 99 0"));
    // A wrong difficulty is refused, but Unassigned is accepted and clears the game chosen before.
    EXPECT_TRUE(console.Run("DebugMinigame Unassigned 0 0"));
    EXPECT_EQ(debugged.MinigameType, MinigameType::Unassigned);

    KivBaseTestMode::Instance()->Set(false, KivBaseTestModeTierType::Production);
    for (const char* line : lines) EXPECT_FALSE(console.Find(nameOf(line))) << line;
}
