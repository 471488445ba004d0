// What all jobs have in common: a child may go home at any time, and finds a present at the end.
#include "common/input/KivInput.h"
#include "engine/device/Files.h"
#include "engine/sound/AudioSource.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/jobs/pizzeria/Ingredients.h"
#include "game/jobs/runner/GenericJob.h"
#include "game/jobs/runner/ItemCollector.h"
#include "game/jobs/teeth/MouthShape.h"
#include "game/jobs/teeth/ToothpasteItem.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/data/JobOutfitEntry.h"
#include "game/shell/databases/JobDatabase.h"
#include "game/shell/databases/Resource.h"
#include "tests/tools/Hand.h"
#include "tests/tools/Item.h"
#include "tests/tools/JobStory.h"
#include "tests/tools/OwnFolder.h"
#include <boost/algorithm/string.hpp>

using namespace KivoWorld;
using namespace KivoWorld::Jobs;

// Starts jobs at a chosen block, so that leaving, following the hand and hearing the task again
// are tried at each of them without playing up to it. The fixture writes a small template and a
// scene into a folder of its own, and each test builds its Player from the resulting start. The
// tests below it come in through the menu instead, as a child would, and play one job each.
struct Station { const char* job; int block; };
/// A job that begins with one of its blocks.
class AtEachStation : public testing::TestWithParam<Station> {
protected:
    AtEachStation() {
        const auto& [job, block] = GetParam();
        // Wraps the job and overrides where it begins. For BrushTeeth and block 1 the file names
        // "jobs/BrushTeeth", turns chance off and starts at 1.
        Files::Write(folder / "templates/job.json", R"({ "template": "jobs/)" + std::string(job) + R"(", "GenericJob": { "isRandom": false, "start": )" + std::to_string(block) + " } }");
        // The scene refers to the template above by its file name, "job", so both files belong
        // together.
        Files::Write(folder / "scenes/Job.json", R"({ "name": "Job", "template": "jobs/Stage", "set": { "Jobs/Jobs.fallbackJob": "job" } })");
        start.scene = "Job";
        start.headless = true;
        start.fps = 30;
        // Makes the game look for assets in this folder too; otherwise it wouldn't find the scene.
        start.assets = {folder};
    }

    /// Takes hold of two things with two fingers.
    static void Grab(Player& player) {
        // Counts the fingers in use, which become 1 and 2. They stay down, so the caller has to
        // lift them.
        int finger = 0;
        for (const auto& thing : player.world.All<KivRaycastReceiver>()) {
            const auto collider = thing ? thing->Get<Collider>() : nullptr;         // the other finger may have used it
            if (finger == 2 || !collider || !collider->IsAwake()) continue;
            const Vec2 place = player.PixelOf(thing->Object().Path());
            // What lies outside the window of 1280 by 720 can't be touched.
            if (place.x < 0 || place.x > 1280 || place.y < 0 || place.y > 720) continue;
            player.Press(place, ++finger);
            player.Move(Vec2(640, 300), finger);
        }
    }

    // The tests create their Player themselves, so it is gone before the folder is.
    const OwnFolder folder;
    Start start;
};
INSTANTIATE_TEST_SUITE_P(All, AtEachStation, testing::ValuesIn([] {
    std::vector<Station> all;
    // The numbers of blocks are written by hand: 2, 4, 5 and 5 make 16 stations. A block added to
    // a job is tried once its number is raised here.
    for (const auto& [job, blocks] : {std::pair("BrushTeeth", 2), std::pair("Doctor", 4), std::pair("Pizzeria", 5), std::pair("Bakery", 5)})
        for (int i = 0; i < blocks; ++i) all.push_back({job, i});
    return all;
}()), [](const auto& info) { return info.param.job + std::to_string(info.param.block); });

TEST_P(AtEachStation, GoingHomeLeavesNothingBehind) {
    // Each moment gets a fresh Player, so nothing of the first visit can hide in the second.
    for (const double moment : {0.6, 5.0}) {                // the camera is on its way; all is in full swing
        Player player(start);
        player.Until("Safe/Home");
        player.Wait(moment);
        Grab(player);
        player.Wait(0.2);
        // Tapped while the two other fingers still hold their things.
        player.Tap("Safe/Home");
        Come(player, "Menu");
        player.Wait(0.5);
        // They are lifted in the menu, where what they held no longer exists. That may not disturb
        // the input.
        for (const int finger : {1, 2}) player.Lift(finger);
        player.Wait(0.5);
        EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
        EXPECT_FALSE(player.world.First<ItemCollector>(true));
        EXPECT_FALSE(player.world.First<House::DraggableBase>(true));
        EXPECT_FALSE(Playables::HintSystem::Instance());
        // A static list outlives the scene, so it has to be emptied when the job is left.
        EXPECT_TRUE(IngredientsManager::ChoseIngredients.empty());
    }
}

TEST_P(AtEachStation, WhoFollowsTheHandGoesOn) {
    Player player(start);
    player.Until("Safe/Home");
    for (int i = 0; i < 20; ++i) {                          // first it grasps at whatever comes
        Grab(player);
        for (const int finger : {1, 2}) player.Lift(finger);
        player.Wait(0.1);
    }
    const auto job = player.world.First<GenericJob>();
    // Either the next block stands beside the old one, or the button for going home has been
    // hidden. The second is for a last block, which has no successor.
    const auto hasGoneOn = [&] { return job->Object().GetAllBelow<JobBlockInteger>(true).size() > 1 || !player.Find("Safe/Home")->IsActive(); };
    // The bound of 100 steps lets the test fail instead of running on when the hand leads nowhere.
    for (int step = 0; step < 100 && !hasGoneOn(); ++step) FollowTheHand(player);
    EXPECT_TRUE(hasGoneOn());
}

TEST_P(AtEachStation, WhoNeedsTheHandOftenHearsTheTaskAgain) {
    Player player(start);
    std::map<std::string, int> heard;
    std::string last;
    // Looks at each frame for 50 seconds of the world's clock, so short lines aren't missed.
    for (const double end = player.world.clock() + 50; player.world.clock() < end; player.Frame()) {
        std::string line;
        for (const auto& voice : player.world.All<AudioSource>())
            if (voice->clip && voice->IsPlaying() && voice->clip->Path().starts_with("speech/")) line = voice->clip->Path();
        // Counts beginnings, not frames: a line that lasts for many frames counts once. After a
        // silence in between, the same line counts again.
        if (line != std::exchange(last, line)) ++heard[line];
    }
    heard.erase("");                                        // nobody
    EXPECT_TRUE(std::ranges::any_of(heard, [](const auto& line) { return line.second > 1; })) << testing::PrintToString(heard);
}

/// A part that ends behind the clouds.
TEST_P(AtEachStation, NothingBeginsOnTheWayHome) {
    Player player(start);
    player.Until("Safe/Home");
    player.Wait(3);
    const auto job = player.world.First<GenericJob>();
    player.Strike(Key::Back);
    // Ends the block after going home has begun, which would normally bring the next one.
    job->Object().GetBelow<JobBlockInteger>()->EndBlock();
    while (job) {
        player.Frame();
        // Asked once more, because the frame just played may have removed the job.
        EXPECT_FALSE(job && job->Object().GetAllBelow<JobBlockInteger>(true).size() > 1);
    }
    EXPECT_TRUE(Data::Manager::DataManager::Instance().CachedGameData().GamesPlayedCounter.PlayedGames.empty()) << "nor is it done";
}

TEST(Jobs, DressTheirWorkers) {
    // Declared before the player, so the listener is still there while the game is taken down.
    struct : Tracked { void Hear(Data::JobOutfitEntry) { ++dressed; } int dressed = 0; } mirror;
    Player player("Menu");
    player.Wait(1);
    const auto outfits = House::Database::Resource::JobDatabase()->GetJobOutfits(Item("JobDoctor"));
    // The first outfit is read below, so an empty list has to end the test here.
    ASSERT_FALSE(outfits.empty());
    Core::Messaging::MessageCenter::Instance().AddEventListener(Core::Messaging::MessageID::Gameplay_ChangeJobOutfit, &mirror,
        &decltype(mirror)::Hear, Core::Messaging::MessageReceiverID{outfits[0].ActorID});
    EnterFromMenu(player, Item("JobDoctor"));
    EXPECT_EQ(mirror.dressed, 2) << "before they leave, and when they are there";
}

TEST(BrushTeeth, EndsWithAStamp) {
    Player player("Menu");
    player.Wait(1);
    EnterFromMenu(player, Item("JobBrushTeeth"));
    player.Wait(3);
    player.Tap("Third/Tube");
    player.Wait(2.2);
    player.Drag("Paste/Hand/Brush/Bristles", Vec2(900, 400), 0.3);
    player.Until("Brushing/Teeth");
    const auto lips = player.world.First<ModeBlendShape>()->GetBlendShapes();
    EXPECT_EQ(lips.size(), 8u);
    // The order counts, not just the names: shape i must be the state with the value i, whatever
    // its capitals.
    for (std::size_t i = 0; i < lips.size(); ++i) EXPECT_TRUE(boost::iequals(lips[i], ToText(MouthShapeState(i)))) << lips[i];
    player.Wait(2);
    // The brush stays in the hand until the first Lift(), as the lips and the sound depend on it.
    player.Press("Brushing/Hand/Brush/Bristles");
    player.Move("Teeth/Top1");
    player.Wait(1);
    EXPECT_LT(player.Find("Left/Lips")->WorldPosition().x, -0.4) << "the brush pushes the lips";
    const auto sounds = Presentation::SoundManagerGame::Instance();
    EXPECT_TRUE(sounds->IsSoundPlaying("brushing"));
    player.Lift();
    player.Wait(0.7);
    EXPECT_FALSE(sounds->IsSoundPlaying("brushing")) << "nobody holds it";
    player.Press("Brushing/Hand/Brush/Bristles");
    EXPECT_TRUE(sounds->IsSoundPlaying("brushing"));
    // Goes from tooth to tooth without lifting, and rests on each long enough for it to become
    // clean.
    for (const auto& tooth : player.Find("Brushing/Teeth")->Children()) {
        player.Move(tooth->Path());
        player.Wait(1.7);
    }
    player.Lift();
    TakePresent(player, Item("JobBrushTeeth"));
}

TEST(BrushTeeth, ATubeThatGoesBackToTheShelfCanBeTappedAgain) {
    Player player("Menu");
    player.Wait(1);
    EnterFromMenu(player, Item("JobBrushTeeth"));
    player.Wait(3);
    const auto tube = player.Find("Third/Tube");
    const auto duck = player.Find("Paste/Duck")->Get<StateMachine>();
    // Taken before the first tap, as both rounds have to end at this place.
    const Vec3 place = tube->WorldPosition();
    // The second round is the point: it fails if the tube ignores taps after its way back.
    for (int i = 0; i < 2; ++i) {
        player.Tap("Third/Tube");
        player.Wait(0.3);
        EXPECT_EQ(duck->State(), "Hops");
        EXPECT_NE(tube->WorldPosition(), place);
        tube->Get<ToothpasteItem>()->MoveBack();
        player.Wait(1.1);
        EXPECT_LT(distance(tube->WorldPosition(), place), 0.01f);
    }
}

TEST(IceCream, IsLeftAlsoWhenAnotherFingerOpensItsCabinet) {
    Player player("Menu");
    Come(player, "Menu");
    EnterFromMenu(player, Item("JobGlacimo"));
    player.Until("Make/Collection/Button", 20);
    player.Wait(1);
    // Going home is chosen first and the cabinet opens right after it. An open cabinet stops the
    // time, yet the menu still has to come.
    player.Tap("Safe/Home");
    player.Tap("Make/Collection/Button");
    // Makes sure that the cabinet did open, or the test would show nothing.
    EXPECT_TRUE(player.Find("Inside/Boards"));
    Come(player, "Menu");
}
