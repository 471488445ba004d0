// Ice cream for the first customer.
#include "engine/device/Settings.h"
#include "engine/driver/Player.h"
#include "engine/draw/Particles.h"
#include "engine/motion/StateMachine.h"
#include "game/icecream/Glacimo.h"
#include "game/icecream/IceCreamGarnish.h"
#include "game/icecream/MakeIceCreamStep.h"
#include "game/icecream/Rewards.h"
#include "tests/tools/Hand.h"
#include <gmock/gmock.h>

using namespace KivoWorld::IceCream;

// Plays the ice cream stand with simulated fingers, from the choice of a cone to the prize, and
// reads the result from the objects in the world. The first part of a path names the station, such
// as Make, Dress or Eat, and balls are counted below such an object. Most tests begin with
// ChooseCone, then fill the bucket with Table/Pull and call MakeBall for each ball. Whatever
// changes the configuration or adds rewards before the choice does so because the offers depend on
// it.
struct AtTheStand : testing::Test {
    void ChooseCone(const std::string& place = "Cones/2") {
        player.Until("Cones/3/Choice", 4);
        player.Tap(place);
        // The table comes in from elsewhere. Only at height 0 has it arrived, and taps at fixed
        // pixels hit the bucket.
        player.Until([this] { return player.Find("Make/Table") && player.Find("Make/Table")->position.y == 0; }, 4);
    }
    // One touch without lifting, between 450 and 800 across and 15 pixels lower each time: six
    // strokes end at (450, 190).
    void Stroke(int strokes) {
        player.Press(Vec2(450, 280));
        for (int i = 1; i <= strokes; ++i) player.Move(Vec2(i % 2 ? 800 : 450, 280 - 15 * i));
        player.Lift();
    }
    /// The bucket was just filled.
    void MakeBall() {
        // While the bucket is being filled, strokes give nothing, so this wait has to come first.
        // The one after the strokes lets the ball reach its dish.
        player.Wait(1.2);
        Stroke(6);
        player.Wait(1);
    }
    // False for a hidden object and also for a path that does not exist, so a wrong path would
    // pass an EXPECT_FALSE.
    bool IsSeen(const std::string& path) const { const auto object = player.Find(path); return object && object->IsActive(); }
    // Counts a missing object as 0, just like an empty one.
    static int BallsIn(const Ref<SceneObject>& object) { return object ? int(object->GetAllBelow<IceCreamBall>().size()) : 0; }
    void Drag(const Place& from, const Place& to, double rest) {
        player.Drag(from, to, 0.4);
        player.Wait(rest);
    }
    Player player{"Glacimo"};
};

TEST_F(AtTheStand, ASmallBallGrowsWithTheNextStroke) {
    ChooseCone();
    Stroke(6);                                                          // out of an empty bucket
    EXPECT_EQ(BallsIn(player.Find("Make/Table")), 0);
    player.Tap("Table/Pull");
    Stroke(6);                                                          // the cow is still at it
    EXPECT_EQ(BallsIn(player.Find("Make/Table")), 0);
    player.Wait(1.2);
    Stroke(1);
    // One stroke gives a ball that stays in the scoop. Its size is kept, because it must grow
    // during the following wait with no finger on the glass.
    const float size = player.Find("Scoop/Hand")->GetBelow<IceCreamBall>()->GetSize();
    player.Wait(2);                                                     // it shows how to go on
    EXPECT_GT(player.Find("Scoop/Hand")->GetBelow<IceCreamBall>()->GetSize(), size);
    Stroke(6);
    player.Wait(1);
    EXPECT_EQ(BallsIn(player.Find("Table/Scoop")), 0);
    EXPECT_EQ(BallsIn(player.Find("Dishes/1")), 1);
    Stroke(6);                                                          // the bucket is empty again
    EXPECT_EQ(BallsIn(player.Find("Make/Table")), 1);
    player.Tap("Table/Pull");
    player.Wait(1.2);
    // Every tap is a touch of its own, in turn at 500 and 780, so there is never a drawn stroke.
    for (int taps = 0; taps < 20; ++taps) player.Tap(Vec2(taps % 2 ? 780 : 500, 240));
    player.Wait(1);
    EXPECT_EQ(BallsIn(player.Find("Dishes/2")), 1) << "who taps here and there gets a ball, too";
}

TEST_F(AtTheStand, APatternBringsTheFlavourThatItIsSeenOn) {
    const auto config = Glacimo::Configuration();
    // Leaves only patterns that belong to flavour 1. Whichever the shelf offers, the ball must
    // then get that flavour. It has to happen before the cone is chosen.
    std::erase_if(config->PatternConfigs, [](const auto& pattern) { return pattern.DefaultBaseLayerIndex != 1; });
    ChooseCone();
    player.Tap("Shelf/Pattern");
    MakeBall();
    const auto ball = player.Find("Dishes/1")->GetBelow<IceCreamBall>();
    // Compares addresses in the configuration's lists, which therefore must not change after the
    // erase above.
    EXPECT_EQ(ball->GetBaseLayerConfig(), &config->BaseLayerConfigs[1]);
    EXPECT_EQ(ball->Mixture().PatternConfig, &config->PatternConfigs[0]);
}

TEST_F(AtTheStand, AllIsInReachWhenTheWindowIsTurned) {
    ChooseCone();
    // Turns the window there, back and there again, so that a place kept from an earlier shape
    // would show up.
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720), Vec2(720, 1280)}) {
        player.app.Resize(window);
        player.Wait(0.2);
        // All of these must stay 40 pixels away from the edge: between 40 and 680 across in a
        // window 720 wide.
        for (const char* thing : {"Make/Customer", "Bucket/Opening", "Flavour/Ingredient", "Shelf/Pattern", "Shelf/Change", "Dishes/1", "Dishes/3"})
            EXPECT_TRUE(Box(Vec2(40), window - 40.0f).Has(player.PixelOf(thing))) << thing << " in a window of " << window.x;
    }
}

TEST_F(AtTheStand, CopiesOfABallCanBeCarriedToTheCone) {
    ChooseCone();
    const auto table = player.world.First<IceCreamWorkTable>();
    const auto ingredient = player.Find("Flavour/Ingredient")->Get<IceCreamIngredient>();
    table->ApplyBaseLayerIngredientWithoutAnimation(*ingredient);
    // After one frame the used ingredient is gone, so its reference is empty, while the same path
    // already finds the next one.
    player.Frame();
    EXPECT_TRUE(!ingredient && IsSeen("Flavour/Ingredient")) << "there is another one";
    Stroke(6);                                                          // the bucket is full at once
    player.Wait(1);
    const auto view = player.world.First<CombineIceCreamView>();
    const auto dished = player.Find("Dishes/1")->GetBelow<IceCreamBall>();
    view->SetConeVisible(true);
    struct : Tracked { void Ring() { ++lost; } int lost = 0; } bell;
    view->OnLoseBall.Add(&bell, &decltype(bell)::Ring);
    // The same dish is used three times. The cone refuses the first copy and takes the next two,
    // so it holds 0, 1 and 2 balls, and the ball in the dish is visible again each time.
    for (const auto& [isAllowed, balls] : {std::pair(false, 0), {true, 1}, {true, 2}}) {
        view->SetCanDressingBall(isAllowed);
        Drag("Dishes/1", Vec2(1000, 500), 0.05);
        EXPECT_EQ(view->GetCone()->GetBallCount(), balls);
        EXPECT_TRUE(dished && dished->Object().Find("Look")->IsActive());
    }
    // Only a copy in the hand can be lost. Removing those that already sit on the cone must not
    // ring.
    for (const auto& ball : view->GetCone()->Balls()) ball->Object().Destroy();
    EXPECT_EQ(bell.lost, 0) << "these were let go before";
    player.Press("Dishes/1");
    player.Move(Vec2(1000, 500));
    EXPECT_FALSE(dished->Object().Find("Look")->IsActive());
    // The copy in the hand is the last child of the dishes. When it vanishes under the finger, the
    // loss is told once and the original shows itself again.
    player.Find("Table/Dishes")->Children().back()->Destroy();
    player.Frame();
    EXPECT_EQ(bell.lost, 1);
    EXPECT_TRUE(dished->Object().Find("Look")->IsActive());
    player.Lift();
}

TEST_F(AtTheStand, AFlavourThatIsDroppedComesBackOrIsReplaced) {
    ChooseCone();
    const auto first = player.Find("Flavour/Ingredient");
    Drag("Flavour/Ingredient", Vec2(200, 600), 0.5);                    // to the customer
    // Below 1.8 it has left its place and dropped. Only later is it removed and another one put
    // there.
    EXPECT_LT(first->WorldPosition().y, 1.8f);
    player.Wait(2.5);
    EXPECT_TRUE(!first && IsSeen("Flavour/Ingredient"));
    player.Tap("Table/Pull");
    player.Wait(1.2);
    player.Press(Vec2(640, 250));
    const auto second = player.Find("Flavour/Ingredient");
    // Finger 1 carries the flavour while finger 0 stays down in the bucket until the end of the
    // test.
    player.Press("Flavour/Ingredient", 1);
    for (int i = 0; i < 10; ++i) player.Move(Vec2(700, 400), 1);
    player.Lift(1);                                                     // into the bucket, while somebody scoops
    player.Wait(1);
    // Position 0 is its place in the holder: it was neither used up nor replaced, but came back.
    EXPECT_TRUE(second && second->IsActive() && second->position == Vec3(0));
    player.Lift();
}

TEST_F(AtTheStand, ACustomerWithoutAnIntroGetsAConeToo) {
    // Takes over the lion and only empties its intro, so the game has to go on without waiting for
    // one.
    player.world.resources.memory["templates/icecream/Quiet.json"] = R"({ "name": "Quiet", "template": "icecream/customers/Lion", "IceCreamRole": { "introTimeline": null } })";
    // The only customer left, so that it must be the one who comes.
    Glacimo::Configuration()->CustomRoles = {player.world.Template("icecream/Quiet")};
    ChooseCone();
    EXPECT_TRUE(player.Find("Customer/Quiet"));
}

TEST_F(AtTheStand, TheWishIsOfferedFirstAndThenOthers) {
    ChooseCone();
    for (int balls = 0; balls < 3; ++balls) {
        player.Tap("Table/Pull");
        MakeBall();
    }
    // Fills the bucket at once, so the press below comes while the third ball is still on its way.
    // A dish promised to it has to count as taken.
    player.world.First<IceCreamWorkTable>()->ApplyBaseLayerIngredientWithoutAnimation(*player.Find("Flavour/Ingredient")->Get<IceCreamIngredient>());
    player.Press(Vec2(640, 250));
    EXPECT_EQ(BallsIn(player.Find("Make/Table")), 3) << "there are no more dishes, though the last ball still flies";
    player.Lift();
    player.Until("Dress/3/Ball/Ball", 8);
    const auto customer = player.world.First<IceCreamRole>();
    EXPECT_EQ(player.Find("Dress/1")->GetBelow<IceCreamBall>()->GetBaseLayerConfig(), customer->Wished());
    // Holds addresses of flavours, so a size of 3 means that no two dishes have the same one.
    std::set<const IceCreamBaseLayerConfig*> flavours;
    for (const char* dish : {"Dress/1", "Dress/2", "Dress/3"}) flavours.insert(player.Find(dish)->GetBelow<IceCreamBall>()->GetBaseLayerConfig());
    EXPECT_EQ(flavours.size(), 3u);
}

TEST_F(AtTheStand, WhatWasWonIsOfferedAsNewOnce) {
    // Has to come before the cones are offered, since the first cone is expected to be the one
    // just won.
    for (const auto type : {IceCreamRewardType::Cone, IceCreamRewardType::Ingredient, IceCreamRewardType::Pattern}) GlcRewardSaveData::Instance().AddReward({type, 3});
    player.Until("Cones/1/Choice", 4);
    EXPECT_TRUE(player.Find("Cones/1/Choice/Rainbow") && IsSeen("Cones/1/Choice/New"));
    EXPECT_FALSE(player.Find("Cones/2/Choice/Rainbow") || IsSeen("Cones/2/Choice/New"));
    ChooseCone("Cones/1");
    EXPECT_TRUE(IsSeen("Flavour/Ingredient/New") && IsSeen("Shelf/Pattern/New"));
    EXPECT_EQ(player.Read("Pattern/Cut/Tile/Sprite.art"), "\"icecream/patterns-swirl\"");
    // Asking for something else takes the mark away, for the flavour and for the pattern alike.
    player.Tap("Flavour/Ingredient");                                   // another one, please
    player.Tap("Shelf/Change");
    EXPECT_TRUE(player.Find("Flavour/Ingredient") && !IsSeen("Flavour/Ingredient/New") && !IsSeen("Shelf/Pattern/New"));
}

TEST_F(AtTheStand, ThreeCustomersAreServedByTheHandAlone) {
    struct Bell : Tracked {
        int served = 0;
        void Ring() { ++served; }
    } bell;
    player.world.First<Glacimo>()->OnFinishAllStep.Add(&bell, &Bell::Ring);
    // The limit of 400 ends the loop if the hand leads nowhere. The count below then fails.
    for (int shown = 0; bell.served < 3 && shown < 400; ++shown) FollowTheHand(player);
    EXPECT_EQ(bell.served, 3);
}

TEST_F(AtTheStand, OneCustomerEatsAndTheNextIsOfferedWhatWasWon) {
    const IceCreamReward rainbow{IceCreamRewardType::Cone, 3};
    // Gives away everything but the rainbow cone, so that it alone can be won at the end of this
    // visit.
    for (const auto& reward : Glacimo::Configuration()->GetAllLocked())
        if (reward != rainbow) GlcRewardSaveData::Instance().AddReward(reward);
    ChooseCone();
    player.Tap("Table/Pull");
    MakeBall();
    // No rest is needed, as MakeBall begins with its own wait for the filling.
    Drag("Flavour/Ingredient", "Make/Table/Bucket", 0);                 // the cow takes it
    MakeBall();
    player.Tap("Shelf/Pattern");                                        // over some flavour
    MakeBall();
    player.Until("Dress/3/Ball/Ball", 8);
    player.Wait(1);
    const auto guest = player.Find("Dress/Customer")->GetBelow<StateMachine>();
    Drag("Dress/1/Ball/Ball", Vec2(670, 480), 1);                       // it brushes the cone's edge and falls down, and there is another one
    EXPECT_NE(guest->State(), "Cheer");
    player.Wait(1);
    EXPECT_EQ(BallsIn(player.Find("Dress/1")), 1);
    EXPECT_EQ(BallsIn(player.Find("Dress/Cone")), 0);
    Drag("Dress/3/Ball/Ball", Vec2(200, 330), 0.1);
    EXPECT_EQ(guest->State(), "Refuse");                                // there is no cone round it
    player.Press("Dress/2/Ball/Ball");
    player.Move(Vec2(600, 200));
    EXPECT_EQ(BallsIn(player.Find("Dress/New")), 1);
    // The ball goes back while the finger is still down, so the check stands before Lift.
    player.Move(Vec2(600, 10));                                         // below the counter: back into its dish
    player.Wait(0.1);
    EXPECT_TRUE(BallsIn(player.Find("Dress/New")) == 0 && IsSeen("Dress/2/Ball/Ball/Look"));
    player.Lift();
    for (int i = 1; i <= 3; ++i) {
        EXPECT_FALSE(IsSeen("Dress/Next"));
        // Each ball is let go 60 pixels higher than the last, at 510, 570 and 630, as the pile
        // grows. The way on must stay closed until the third one lies there.
        Drag("Dress/" + std::to_string(i) + "/Ball/Ball", Vec2(600, 450 + 60 * i), 1.5);
    }
    EXPECT_EQ(BallsIn(player.Find("Dress/Cone")), 3);
    player.Tap("Dress/Next/Button");
    player.Until("Garnish/Next/Button", 8);
    // These references are used again at the addons, so the same balls have to travel from station
    // to station.
    const auto balls = player.Find("Garnish/Cone")->GetAllBelow<IceCreamBall>();
    const auto pieces = [&] { return player.Find("Garnish/Cone")->GetAllBelow<IceCreamGarnish>().size(); };
    player.Press("Garnish/2");
    // Shakes the garnish over the cone, 60 pixels to and fro in twelve moves, which must scatter
    // more than three pieces.
    for (int i = 0; i < 12; ++i) player.Move(Vec2(i % 2 ? 610 : 670, 660));
    player.Lift();
    player.Wait(1);
    EXPECT_GT(pieces(), 3u);
    player.Tap("Garnish/Next/Button");
    player.Until("Magic/Next/Button", 8);
    player.Tap("Magic/Wand");
    player.Tap("Magic/Wand");                                           // the first magic is still being mixed
    player.Wait(1.2);
    // The second tap came too early and must not add a second magic, so there is exactly one.
    EXPECT_EQ(player.Find("Magic/Cone")->GetBelow<IceCreamBallCone>()->Object().Find("Air")->GetAllBelow<Particles>().size(), 1u);
    player.Tap("Magic/Next/Button");
    // The next station may appear before the last one has gone, so both are asked for.
    player.Until([this] { return player.Find("Addons") && !player.Find("Magic"); }, 8);

    // The second one pushes the first off.
    const Vec2 top(Vec2(Camera::Main()->ToScreen(balls.back()->Object().WorldPosition())) + Vec2(0, 90));
    Drag("Addons/1/Hand", top, 0.8);
    // Kept as a reference that becomes empty when the object is destroyed. That is how the test
    // sees below that the second addon has replaced this one.
    const Ref first(balls.back()->Object().GetBelow<GlcAddonItem>()->Object());
    EXPECT_TRUE(first && player.Find("Addons/1/Hand/Addon")) << "there is another one on the shelf";
    Drag("Addons/2/Hand", top, 1.2);
    EXPECT_TRUE(!first && balls.back()->Object().GetBelow<GlcAddonItem>());
    player.Tap("Addons/Next/Button");
    player.Until("Eat/Photo/Button", 8);
    for (int left = 3; left > 0; --left) {
        // Stops at a wrong count, because the next line takes the first child without asking
        // whether there is one.
        ASSERT_EQ(BallsIn(player.Find("Eat/Cone")), left);
        // The name is read anew in each round, as the ball eaten before is no longer there. Four
        // seconds are left for eating.
        Drag("Eat/Cone/" + player.Find("Eat/Cone")->Children()[0]->name + "/Ball", Vec2(400, 300), 4);
    }
    player.Until([] { return Glacimo::Configuration()->GetAllLocked().empty(); }, 2);      // the last thing to win is in the present
    // The rewards are saved in the order in which they were won, so the rainbow cone, kind 0 and
    // number 3, must stand last.
    EXPECT_THAT(The<Settings>().Text("IceCreamRewards", ""), testing::EndsWith("|0,3|"));
    player.Until([this] { return player.Find("Reward") && !player.Find("Eat"); }, 8);
    EXPECT_TRUE(player.Find("Reward/Coin")->GetBelow<IceCreamCoin>());
    player.Tap("Present/Prize");
    player.Wait(6);
    EXPECT_FALSE(player.Find("Present/Prize")->Children().empty());
    // The first tap opens the present and this second one leads on, to a new round in which the
    // cone just won is offered first.
    player.Tap("Present/Prize");
    player.Until([this] { return player.Find("Make") && !player.Find("Reward"); }, 8);
    player.Until("Cones/1/Choice/Rainbow", 4);
    EXPECT_TRUE(IsSeen("Cones/1/Choice/New"));
}
