// What can happen to an ice cream that is made: it is served at once here, with a cone, three balls and a customer.
#include "engine/core/Random.h"
#include "engine/device/Files.h"
#include "engine/device/Settings.h"
#include "engine/driver/Player.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/sound/AudioSource.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/icecream/EatingIceCreamStep.h"
#include "game/icecream/Glacimo.h"
#include "game/icecream/IceCreamGarnish.h"
#include "game/icecream/Rewards.h"
#include "game/jobs/runner/ItemCollector.h"
#include "tests/tools/Hand.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using namespace KivoWorld::IceCream;

// Plays the steps that follow once an ice cream is built, on a cone put together in code instead
// of by play. The constructor opens the scene, stacks the balls and queues cone and customer in
// the ItemCollector. Begin() then sets one step into the world and listens for its end. What the
// listener writes into `ending` is what many tests read: empty while the step runs, then whether
// the step wanted a restart. Tests act with fingers, keys and window sizes, and move balls
// directly where a finger would be too inexact.
struct Serving : testing::Test, Tracked {
    Serving() : player("Glacimo") {
        player.Wait(0.1);
        const auto config = Glacimo::Configuration();
        SceneObject& game = player.Find("Game")->Top();
        cone = config->ConeConfigs[1].ConePrefab->Instantiate(&game)->Get<IceCreamBallCone>();
        // The balls lie 1.7 apart, at heights 4.2, 5.9 and 7.6. They are added from the bottom up,
        // because TopBall() takes the last of the list for the highest.
        for (int i = 0; i < 3; ++i) {
            const auto ball = config->BallConfig.BallPrefab->Instantiate(&cone->Object())->Get<IceCreamBall>();
            ball->Mixture().ApplyBaseLayerConfig(&config->BaseLayerConfigs[std::size_t(i)]);
            ball->Object().position = Vec3(0, 4.2f + 1.7f * float(i), 0);
            cone->AddBallToCone(*ball);
        }
        // The balls hold these heights until a test makes them dynamic, so tests that need no
        // falling start from the same tower.
        cone->SetBallsGravityEnable(false);
        cone->SetNeedUpdateSorting(true);
        guest = config->CustomRoles[0]->Instantiate(&game)->Get<IceCreamRole>();
        // Begin() passes neither cone nor customer to a step, so the queue is the link between
        // them and must be filled before a step begins.
        Jobs::ItemCollector::Instance()->Enqueue(IceCreamStepBase::ICECREAM_HOLD_CONE_ID, cone->Object());
        Jobs::ItemCollector::Instance()->Enqueue(IceCreamStepBase::ICECREAM_HOLD_ROLE_ID, guest->Object());
    }
    IceCreamStepBase& Begin(const std::string& name) {
        // The scene starts with a step of its own, which has to go before another takes over.
        // Later steps are not removed here: a test that begins a second one destroys the first
        // itself.
        if (const auto first = player.Find("Make")) first->Destroy();
        const auto step = player.world.Template("icecream/" + name).Instantiate(&player.world.First<Glacimo>()->Object())->Get<IceCreamStepBase>();
        // Listening starts before the camera is applied, so that a step that ends during the wait
        // below is heard too.
        step->OnStepFinish.Add(this, &Serving::Finished);
        step->ApplyCamera(*Camera::Main(), {this, &Serving::Ready});
        player.Wait(1.5);
        return *step;
    }
    // ApplyCamera() wants somebody to call. Begin() waits a fixed time instead, so there is
    // nothing to do.
    void Ready(IceCreamStepBase&) {}
    // The text stays until a test clears it, since Begin() doesn't reset it.
    void Finished(IceCreamStepBase& step) { ending = step.IsRestart() ? "next customer" : "next step"; }
    // A ball that is being destroyed can still be in the cone's list, so it is taken out of a
    // copy, which leaves the cone's own list as it is. At least one other ball must be left.
    SceneObject& TopBall() const {
        auto balls = cone->Balls();
        std::erase_if(balls, [](const auto& ball) { return ball->IsInDestroy(); });
        return balls.back()->Object();
    }
    // The place is worked out anew at each call, as the top ball changes with each one eaten. A
    // short rest brings the next ball while the customer still tastes the last one.
    void Feed(double rest) {
        player.Drag(Vec2(Camera::Main()->ToScreen(TopBall().WorldPosition())), Vec2(500, 350), 0.2);
        player.Wait(rest);
    }
    // Subfolders are not searched. The photo test relies on it when it expects two pictures in
    // "Pictures" and none in the folder above.
    static std::size_t Photos(const std::filesystem::path& folder) {
        return std::size_t(std::ranges::count_if(Files::List(folder), [](const auto& name) { return name.ends_with(".png"); }));
    }

    // Declared before the references, so that it is destroyed after them.
    Player player;
    Ref<IceCreamBallCone> cone;
    Ref<IceCreamRole> guest;
    std::string ending;
};

TEST_F(Serving, CustomersSayWhatIsToBeDone) {
    // Gives the bare name of the speech clip that plays, so a file "please" of any extension below
    // "speech/" becomes "please". Silence gives an empty text, and of several voices the last one
    // found counts.
    const auto said = [this] {
        std::string line;
        for (const auto& voice : player.world.All<AudioSource>())
            if (voice->clip && voice->IsPlaying() && voice->clip->Path().starts_with("speech/")) line = std::filesystem::path(voice->clip->Path()).stem();
        return line;
    };
    // Begin() has not been called yet, so this is the scene's own first step: it greets, offers
    // the cones, and asks for balls once a cone is tapped.
    player.Until([&] { return said() == "please"; }, 3);
    player.Until("Cones/2/Choice", 4);
    player.Tap("Cones/2");
    player.Until([&] { return said() == "three-balls"; }, 5);
    using enum IceCreamStepType;
    // Magic and Addons have the same type, so it is the spoken line that tells them apart.
    static constexpr struct { const char *step, *line; IceCreamStepType type; } STEPS[] = {{"Dress", "balls-on", MakeIcecream_Step}, {"Garnish", "sprinkle", Garnish_Step},
        {"Magic", "wand", Decoration_Step}, {"Addons", "on-top", Decoration_Step}, {"Eat", "feed-me", Feeding_Step}, {"Reward", "for-you", Reward_Step}};
    for (const auto& [name, line, type] : STEPS) {
        auto& step = Begin(name);
        player.Until([&] { return said() == line; }, 2);
        EXPECT_EQ(step.IceCreamStep(), type);
        // Finished by hand, as the test is about how steps begin. Without the Destroy() the old
        // step would stay beside the next one.
        step.FinishStep();
        step.Object().Destroy();
    }
}

TEST_F(Serving, OnlyWhatTheConeCarriesCounts) {
    Begin("Dress");
    for (const auto& ball : cone->Balls()) ball->SetIsDynamic(true);
    player.Until("Dress/Next", 4);
    // Pushed far to the side, the ball leaves the cone with two, and the button has to go until
    // another one is added.
    TopBall().SetWorldPosition({7, 0, 0});
    player.Until([this] { return !player.Find("Dress/Next")->IsActive(); }, 1);
    player.Drag("Surprise/Ball/Ball", Vec2(550, 620), 0.4);
    player.Until("Dress/Next", 4);
    EXPECT_TRUE(player.Find("Surprise/Ball/Ball")) << "there is another one";
    player.Drag("Surprise/Ball/Ball", Vec2(800, 600), 0.2);
    // Three, less the one pushed away, plus two from the surprise: 4. The last was let go beside
    // the cone and still counts while it falls. The tap on the button settles it, and 3 remain.
    EXPECT_EQ(cone->GetBallCount(), 4);
    player.Tap("Dress/Next/Button");                                        // while it still falls beside the cone
    EXPECT_EQ(cone->GetBallCount(), 3);
    EXPECT_EQ(ending, "next step");
}

TEST_F(Serving, ABallThatStillFallsOntoTheOthersIsServed) {
    Begin("Dress");
    for (const auto& ball : cone->Balls()) ball->SetIsDynamic(true);
    player.Until("Dress/Next", 4);
    // Let go high above the cone, so it is still in the air when the button is tapped.
    player.Drag("Surprise/Ball/Ball", Vec2(560, 700), 0.4);
    player.Tap("Dress/Next/Button");
    // The step may not end yet: it waits for the ball to land, which has to happen within three
    // seconds.
    EXPECT_EQ(ending, "");
    player.Until([this] { return ending == "next step"; }, 3);
    EXPECT_EQ(cone->GetBallCount(), 4);
    const auto height = [this](std::size_t ball) { return cone->Balls()[ball]->Object().position.y; };
    // Balls that rest on each other have nearly equal gaps. One frozen in the air would leave a
    // much larger gap between the last two.
    EXPECT_NEAR(height(3) - height(2), height(2) - height(1), 0.5f) << "it lies on the others";
}

TEST_F(Serving, ABallInAHandDoesNotComeAlong) {
    Begin("Dress");
    for (const auto& ball : cone->Balls()) ball->SetIsDynamic(true);
    player.Until("Dress/Next", 4);
    // Finger 1 keeps hold of the ball while the tap on the button comes from another finger.
    player.Press("Surprise/Ball/Ball", 1);
    player.Move(Vec2(900, 500), 1);
    EXPECT_TRUE(player.Find("Dress/New/Ball"));
    player.Tap("Dress/Next/Button");
    // A single frame is enough here, unlike with a falling ball: nothing is waited for.
    player.Frame();
    EXPECT_EQ(ending, "next step");
    EXPECT_FALSE(player.Find("Dress/New/Ball"));
    // Lifting comes last on purpose. The finger lets go of a ball that is gone, and that may not
    // add one to the cone.
    player.Lift(1);
    EXPECT_EQ(cone->GetBallCount(), 3);
}

TEST_F(Serving, TheHandStaysInTheWindowWhenTheTowerGrowsOutOfIt) {
    // Goes on where the constructor stopped: five more balls at heights 9.3 to 16.1, eight in all.
    for (int i = 3; i < 8; ++i) {
        const auto ball = Glacimo::Configuration()->BallConfig.BallPrefab->Instantiate(&cone->Object())->Get<IceCreamBall>();
        ball->Object().position = Vec3(0, 4.2f + 1.7f * float(i), 0);
        cone->AddBallToCone(*ball);
    }
    // Repeated because the constructor's call came before these balls were added.
    cone->SetBallsGravityEnable(false);
    for (const char* step : {"Garnish", "Addons", "Eat"}) {
        auto& present = Begin(step);
        Way way;
        // The path is assigned inside the condition, so `way` holds the one that ended the wait.
        // Its first and last places are then checked against the window's height of 720.
        player.Until([&] { return !(way = WhatTheHandShows(player)).empty(); }, 5);
        for (const Vec2& place : {way.front(), way.back()}) EXPECT_TRUE(place.y > 0 && place.y < 720) << step << " " << place.y;
        if (std::string(step) == "Eat") break;
        present.FinishStep();
        present.Object().Destroy();
    }
}

TEST_F(Serving, EveryBottleSquirtsAsFarAsTheIceCreamIs) {
    Begin("Garnish");
    // A piece that has stuck to the ice cream has no RigidBody any more, while one that still
    // flies or lies about has. This counts the stuck ones.
    const auto stuck = [this] { return std::ranges::count_if(cone->Object().GetAllBelow<IceCreamGarnish>(), [](const auto& piece) { return !piece->template Get<RigidBody>(); }); };
    for (const Vec2& window : {Vec2(1280, 720), Vec2(720, 1280)}) {
        player.app.Resize(window);
        player.Wait(0.2);
        for (const char* bottle : {"Garnish/1", "Garnish/2", "Garnish/3"}) {
            // Counted anew for each bottle, so that what the one before has left doesn't help this
            // one. Of ten taps a single piece has to stick.
            const auto before = stuck();
            for (int taps = 0; taps < 10; ++taps) player.Tap(bottle);
            player.Wait(2);
            EXPECT_GT(stuck(), before) << bottle << " in a window of " << window.x;
        }
    }
}

TEST_F(Serving, TheLastBallMayFallOffWhileTheCustomerStillEats) {
    Begin("Eat");
    // Kept as a reference, because the test goes on with this very ball whatever else happens to
    // the tower.
    SceneObject& fallen = TopBall();
    fallen.SetWorldPosition({7, 0, 0});
    player.Wait(1);
    EXPECT_LT(fallen.WorldPosition().x, 6.4f) << "it stays where a finger reaches it";
    // A place that fits the wide window may lie outside the upright one. The ball rests first, so
    // it has to be fetched back although nothing moves it any more.
    fallen.SetWorldPosition({5, 0, 0});
    player.Wait(2);                                                         // until it rests
    player.app.Resize({720, 1280});
    player.Wait(0.5);
    EXPECT_LT(Camera::Main()->ToScreen(fallen.WorldPosition()).x, 720) << "also when the window is turned";
    player.app.Resize({1280, 720});
    // Two of the three balls are eaten and the last is thrown away, so the cone is empty while the
    // customer still chews. The step may end only after that, and with a reward.
    Feed(0.8);
    Feed(0.4);
    TopBall().SetWorldPosition({40, -9, 0});                                // beside the counter
    player.Wait(1);
    EXPECT_EQ(cone->GetBallCount(), 0);
    EXPECT_EQ(ending, "");
    player.Until([this] { return ending == "next step"; }, 9);
    EXPECT_TRUE(player.Find("Camera/Coins")) << "the coins go along";
}

TEST_F(Serving, WhatBreaksInAHandIsReplaced) {
    player.app.Resize({1024, 768});                                         // so much is seen below the counter that it can be carried to the ground
    Begin("Addons");
    const auto first = player.Find("Addons/1/Hand/Addon");
    player.Drag("Addons/1/Hand", Vec2(600, 5), 0.5);
    player.Wait(0.5);
    // The reference turns empty when its object is destroyed, while the same path finds the
    // replacement.
    EXPECT_TRUE(!first && player.Find("Addons/1/Hand/Addon"));
    for (int i = 0; i < 12; ++i) {                                          // while the last ones still fall
        // The holders take turns: 1, 2, 3, then 1 again.
        player.Drag("Addons/" + std::to_string(i % 3 + 1) + "/Hand", Vec2(900, 600), 0.1);
        // Holds the addresses of the configurations, so two holders that offer the same addon
        // would give 2 instead of 3.
        std::set<const IceCreamAddonConfig*> offered;
        for (const char* holder : {"Addons/1", "Addons/2", "Addons/3"}) offered.insert(&player.Find(holder)->GetBelow<GlcAddonItem>()->GetConfig());
        EXPECT_EQ(offered.size(), 3u);
    }
}

TEST_F(Serving, TheWalrusWearsWhatSuitsItsTaste) {
    Begin("Eat");
    const auto walrus = player.world.Template("icecream/customers/Walrus").Instantiate(&*player.Find("Eat"))->Get<IceCreamRole>();
    player.Wait(0.1);
    using enum IceCreamTasteType;
    // The cases run on one walrus, so each also has to undo the one before. Sweet comes twice to
    // show that the party hat returns after the woolly one.
    static constexpr struct { IceCreamTasteType taste; const char* worn; } CASES[] = {{None, "hat"}, {Sweet, "Party"}, {Strange, "Woolly"}, {Bitter, "Woolly"}, {Sweet, "Party"}};
    for (const auto& [taste, worn] : CASES) {
        walrus->Reaction().PushBallTaste({taste});
        walrus->Reaction().TriggerTastes();
        player.Wait(0.5);
        // The names are compared by their ends: "Hats/Party" fits "Party", and "hat" fits just the
        // walrus's own. So exactly one of the three may be active.
        for (const char* hat : {"hat", "Hats/Party", "Hats/Woolly"})
            EXPECT_EQ(walrus->Object().Find("root/body/head/" + std::string(hat))->IsActive(), std::string(hat).ends_with(worn)) << hat;
        EXPECT_EQ(walrus->Object().Find("Duck")->IsActive(), std::string(worn) == "hat") << "who is not there doesn't squeak";
    }
}

TEST_F(Serving, WithoutAnybodyToEatTheNextCustomerComes) {
    // The customer is destroyed after being queued, so the step meets an entry whose object is
    // gone. It has to end within the wait in Begin().
    guest->Object().Destroy();
    Begin("Eat");
    EXPECT_EQ(ending, "next customer");
}

TEST_F(Serving, TheNextCustomerIsOfferedWhatTheLastOneGave) {
    // With the other rewards already owned, the pretzel cone is the one thing left to win, so the
    // result is certain.
    auto others = Glacimo::Configuration()->GetAllLocked();
    const IceCreamReward pretzel{IceCreamRewardType::Cone, 4};
    std::erase(others, pretzel);
    auto& rewards = GlcRewardSaveData::Instance();
    rewards.AddRewardList(others);
    for (const auto& other : others) rewards.PopNewRewardDataByData(other.RewardType);      // seen before
    Begin("Eat");
    for (int i = 0; i < 3; ++i) Feed(0.2);
    player.Until([this] { return ending == "next step"; }, 12);
    // A reward is written as its kind, its number and a bar. The full list ends with the pretzel
    // because it came last; the list of new ones holds nothing else.
    EXPECT_TRUE(The<Settings>().Text("IceCreamRewards").ends_with("0,4|"));
    EXPECT_EQ(The<Settings>().Text("IceCreamNewReward"), "0,4|");
    player.Find("Eat")->Destroy();
    Begin("Make");
    player.Until("Cones/1/Choice/New", 4);
    EXPECT_FALSE(player.Find("Cones/2/Choice/New")->IsActive());
    // Once the new cone has been offered with its mark, the list of new ones is empty, so it is
    // marked for one customer.
    EXPECT_EQ(The<Settings>().Text("IceCreamNewReward"), "");
}

TEST_F(Serving, WhoHasWonEverythingGetsNoPresent) {
    GlcRewardSaveData::Instance().AddRewardList(Glacimo::Configuration()->GetAllLocked());
    // The front ball is the lowest one, and as feeding starts at the top, it is eaten third.
    cone->Balls().front()->AttachGarnish(*player.world.Template("icecream/Garnishing").Instantiate(&cone->Object()), IceCreamTasteType::Garnish_Stars);
    Begin("Eat");
    for (int i = 0; i < 3; ++i) Feed(0.2);                                  // without a pause: they are tasted together
    player.Until("Eat/Reaction", 3);                                        // so what lies on the third one counts
    // Waits for either ending, so that a wrong one shows up in the comparison and not as a
    // timeout.
    player.Until([this] { return !ending.empty(); }, 12);
    EXPECT_EQ(ending, "next customer");
    EXPECT_FALSE(player.Find("Camera/Coins"));
}

TEST_F(Serving, APhotoIsKeptWhileTheGameStandsStill) {
    Begin("Eat");
    const auto folder = The<Files>().Folder();
    // Three rounds: the first asks the parents, the first two keep the photo and the third throws
    // it away.
    for (int photos = 0; photos < 3; ++photos) {
        // The hand has to be there before each photo, or its absence from the picture would prove
        // nothing.
        EXPECT_FALSE(WhatTheHandShows(player).empty());
        player.Tap("Eat/Photo/Button");
        if (!photos) {
            player.Wait(0.5);
            player.Tap("Buttons/Right");                              // the parents allow it, once
        }
        player.Wait(0.2);
        EXPECT_FALSE(player.Find("Page/Keep")->IsActive()) << "nobody presses it by mistake";
        player.Until("Page/Keep", 1);
        EXPECT_FALSE(Playables::HintSystem::Instance()->Object().GetBelow<Playables::HintDragVisual>(true)->_finger->IsActive()) << "it is not in the picture";
        EXPECT_EQ(player.world.time.scale, 0);
        EXPECT_FALSE(player.Find("Canvas/Home")->IsActive());
        player.Tap(photos < 2 ? "Page/Keep" : "Page/Close");
        player.Wait(0.1);
        EXPECT_EQ(player.world.time.scale, 1);
        player.Until("Canvas/Home", 1);
    }
    // Both kept photos must have their own names, or the second would replace the first.
    EXPECT_EQ(Photos(folder / "Pictures"), 2u) << "two in one second";
    EXPECT_EQ(Photos(folder), 0u) << "the gallery has them";

    // A picture's path serves as the folder, so nothing can be written below it and saving fails.
    The<Files>().SetFolder(folder / "Pictures" / Files::List(folder / "Pictures").front());          // no folder at all
    player.Tap("Eat/Photo/Button");
    player.Until("Page/Keep", 1);
    player.Tap("Page/Keep");
    player.Wait(0.1);
    The<Files>().SetFolder(folder);
    EXPECT_TRUE(!player.Find("Page") && player.world.time.scale == 1) << "it goes on without the photo";
}

TEST_F(Serving, LeavingInTheMiddleOfAPhotoLeavesNothingBehind) {
    Begin("Eat");
    player.Tap("Eat/Photo/Button");
    player.Wait(0.5);
    player.Tap("Buttons/Right");
    player.Until("Page/Keep", 2);
    // The page has stopped the time, and leaving from here has to set it going again.
    Core::Messaging::MessageCenter::Instance().TriggerEvent(Core::Messaging::MessageID::Glc_GotoSplashScreen);
    player.Until("SplashScreen", 20);
    EXPECT_EQ(player.world.time.scale, 1);
    EXPECT_FALSE(player.Find("Eat") || player.Find("ItemCollector"));
    // Opened once more to show that a new game starts after such an end.
    player.world.Open("Glacimo");
    player.Until("Cones/1", 20);
}

TEST_F(Serving, TheCabinetShowsWhatIsStillToBeWon) {
    const auto icons = [&](const std::string& row) {
        std::string all;
        // Cuts off the part up to the first slash. A name without one stays whole, as npos + 1 is
        // 0. Each name is followed by a space, so the expected texts end with one.
        for (const auto& item : player.Find(row + "/Things")->GetAllBelow<Sprite>()) all += item->art.substr(item->art.find('/') + 1) + " ";
        return all;
    };
    player.Until("Collection/Button", 3);
    player.Tap("Collection/Button");
    player.Wait(0.2);
    EXPECT_EQ(player.world.time.scale, 0);
    EXPECT_EQ(icons("Boards/Cones"), "got-waffle got-cup got-bowl miss-rainbow miss-pretzel ");
    for (const Vec2& window : {Vec2(1280, 720), Vec2(720, 1280), Vec2(768, 1024)}) {
        player.app.Resize(window);
        player.Wait(0.1);
        const Vec2 middle = window * 0.5f;
        const std::string inside = window.x > window.y ? "Wide/Inside" : "High/Inside";
        EXPECT_NEAR(player.PixelOf(inside).x, middle.x, 1) << "in a window of " << window.x;
        // Pulls 300 pixels to the end of the boards' travel. The 100 pixels back must then move
        // them by as much, which fails if the first pull has carried them past their end.
        player.Drag(middle + Vec2(0, 100), middle - Vec2(0, 200), 0.3);     // it ends there
        const float top = player.PixelOf(inside + "/Boards").y;
        player.Drag(middle, middle + Vec2(0, 100), 0.3);
        EXPECT_NEAR(player.PixelOf(inside + "/Boards").y, top + 100, 5) << "it stays below the finger";
    }
    player.app.Resize({1280, 720});
    player.Strike(Key::Back);
    player.Wait(0.2);
    EXPECT_EQ(player.world.time.scale, 1);
    GlcRewardSaveData::Instance().AddReward({IceCreamRewardType::Cone, 4});
    player.Tap("Collection/Button");
    EXPECT_EQ(icons("Boards/Cones"), "got-waffle got-cup got-bowl miss-rainbow got-pretzel ");
    // Measured beforehand, as the button is gone after the first tap. The second tap hits whatever
    // lies below that place.
    const Vec2 cross = player.PixelOf("Buttons/Close");
    player.Tap(cross);
    player.Wait(0.1);
    player.Tap(cross);
    player.Until("Canvas/Home", 1);
    EXPECT_FALSE(player.Find("Curtain/Clouds")->Get<ClipPlayer>()->IsPlaying()) << "who taps twice doesn't want to go home";
}

TEST_F(Serving, ThreeFingersAnywhereBreakNothing) {
    // A fixed seed, so the fingers do the same in each run.
    Random hand(3);
    // Lives longer than the steps: a finger that is down when one ends is still down when the next
    // begins.
    std::array<bool, 3> isDown{};
    for (const char* step : {"Garnish", "Magic", "Addons", "Eat"}) {
        auto& present = Begin(step);
        for (int i = 0; i < 100 && ending.empty(); ++i) {
            const int finger = hand.Between(0, 3);
            const Vec2 place(hand.Between(160.0f, 1270.0f), hand.Between(20.0f, 570.0f));
            if (!isDown[std::size_t(finger)]) player.Press(place, finger);
            else if (hand.Chance(0.4f)) player.Lift(finger);
            else {
                player.Move(place, finger);
                continue;
            }
            // Reached after a press or a lift, both of which change the state. A move skips it,
            // and the pause too.
            isDown[std::size_t(finger)] ^= true;
            player.Wait(0.1);
        }
        if (std::string(step) == "Eat") break;
        present.FinishStep();                                               // if no finger found the button
        present.Object().Destroy();
        // Without this the next round would stop at once, as its loop runs while `ending` is
        // empty.
        ending = "";
    }
    EXPECT_LT(cone->GetBallCount(), 3) << "something was eaten";
}
