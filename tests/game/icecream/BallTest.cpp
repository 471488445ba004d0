// Balls of ice cream on a cone that sways, and what swings besides.
#include "engine/driver/Player.h"
#include "game/icecream/Glacimo.h"
#include "game/icecream/IceCreamBallCone.h"
#include "game/icecream/IceCreamDraggable.h"
#include "game/icecream/IceCreamGarnish.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SortingGroup.h"
#include <gmock/gmock.h>

using namespace KivoWorld::IceCream;

// Tries balls on a swaying cone in the running scene, and pendulums, wobbles and circles in a bare
// World. Drop makes a ball from the configured prefab, hands it to the cone and lets it settle,
// while Count notes what the cone reports about its number of balls. Swinging builds one component
// from JSON and moves the clock by hand, so its tests can name the second at which something has
// to be over. One more test asks small areas which kinds of things they take.
struct OnTheCone : testing::Test, Tracked {
    OnTheCone() {
        cone->OnBallCountChanged.Add(this, &OnTheCone::Count);
        cone->SetNeedUpdateSorting(true);
        cone->StartImbalance();
    }
    void Count(int before, int now) { counts.emplace_back(before, now); }
    IceCreamBall& Drop(Vec2 place) {
        const auto ball = Glacimo::Configuration()->BallConfig.BallPrefab->Instantiate(&player.world.Scene())->Get<IceCreamBall>();
        // The ball gets its place before the cone hears of it, so it falls from there and not from
        // where the prefab stands.
        ball->Object().SetWorldPosition(Vec3(place, 0));
        cone->AddBallToCone(*ball);
        player.Wait(1.5);
        return *ball;
    }
    // Declared before player and cone and so destroyed after them; a report during their end still
    // finds the list.
    std::vector<std::pair<int, int>> counts;
    Player player{"Glacimo"};
    // It needs player.world and therefore has to stay below player.
    Ref<IceCreamBallCone> cone = player.world.Template("icecream/Cone").Instantiate()->Get<IceCreamBallCone>();
};

TEST_F(OnTheCone, BallsStayOnEachOtherWhileItSways) {
    std::vector<Ref<IceCreamBall>> balls;
    // The balls fall in turn from a little left and right of the middle, each 1.7 higher than the
    // last, at 5, 6.7 and 8.4, because the pile has grown.
    for (int i = 0; i < 3; ++i) balls.push_back(Drop({i % 2 ? 0.2f : -0.2f, 5 + 1.7f * float(i)}));
    EXPECT_THAT(counts, testing::ElementsAre(std::pair(0, 1), std::pair(1, 2), std::pair(2, 3)));
    cone->ImbalanceShake(1);
    float widest = 0;
    for (int i = 0; i < 60; ++i) {
        player.Wait(0.05);
        const float angle = cone->Object().rotation.z;
        // Angles run from 0 to 360, so a lean of 3 degrees to the other side reads 357; the
        // smaller of 357 and 360 - 357 gives 3 again.
        widest = std::max(widest, std::min(angle, 360 - angle));
    }
    EXPECT_GT(widest, 2);                                               // degrees
    for (std::size_t i = 0; i < balls.size(); ++i) {
        ASSERT_TRUE(balls[i]) << i;
        EXPECT_TRUE(balls[i]->CheckLinkToCone()) << i;
        EXPECT_EQ(balls[i]->Get<SortingGroup>()->order, -100 - int(i)) << "the lowest one is in front";
    }
    balls[0]->Object().Destroy();                                       // the others lose their hold
    // The loss is noticed in the next frame; before it the count might still be 3.
    player.Frame();
    EXPECT_EQ(counts.back().second, int(cone->GetBallCount()));
    EXPECT_EQ(cone->GetBallCount(), 2);
}

TEST_F(OnTheCone, WhatFallsBesideItIsLost) {
    IceCreamBall& ball = Drop({3, 2});
    EXPECT_FALSE(ball.CheckLinkToCone());
    player.Wait(1);
    EXPECT_EQ(cone->GetBallCount(), 0);
    // The cone reports the miss as well, as a change from 0 to 0, so a listener cannot take every
    // report for a gain or a loss.
    EXPECT_THAT(counts, testing::ElementsAre(std::pair(0, 0)));
}

TEST_F(OnTheCone, ABallTastesOfWhatThereIsMostOf) {
    using enum IceCreamTasteType;
    // The last case is a tie of two against two, which goes to the stars, the first and also the
    // last to be strewn.
    static const std::pair<std::vector<IceCreamTasteType>, IceCreamTasteType> CASES[] = {
        {{}, None}, {{Garnish_Snow}, Garnish_Snow}, {{Garnish_Snow, Garnish_Stars, Garnish_Stars}, Garnish_Stars}, {{Garnish_Stars, Garnish_Snow, Garnish_Snow, Garnish_Stars}, Garnish_Stars}};
    for (const auto& [strewn, taste] : CASES) {
        IceCreamBall& ball = *Glacimo::Configuration()->BallConfig.BallPrefab->Instantiate()->Get<IceCreamBall>();
        for (const auto one : strewn) ball.AttachGarnish(player.world.MakeObject(ball.Object(), "Piece"), one);
        // Garnish has the fourth place; the other three stay None because this ball has no mixture
        // yet.
        EXPECT_THAT(ball.GetTasteTypes(), testing::ElementsAre(None, None, None, taste));
        // What the prefab brings along is counted apart, so that the limit below concerns only the
        // strewn pieces.
        const std::size_t bare = ball.Object().Children().size() - strewn.size();
        for (int i = 0; i < 30; ++i) ball.AttachGarnish(player.world.MakeObject(ball.Object(), "Piece"), Garnish_Rainbow);
        player.Frame();
        // With four pieces strewn before, 34 come together and nine have to go. Those four are
        // among them, so only the rainbow is left to taste.
        EXPECT_EQ(ball.Object().Children().size(), bare + 25) << "the oldest fall off";
        EXPECT_EQ(ball.GetGarnishTasteType(), Garnish_Rainbow);
    }
}

TEST_F(OnTheCone, ItKnowsWhereItsBallsAre) {
    // An empty cone gives a range turned round, with its start behind its end, so no position lies
    // within it.
    EXPECT_GT(cone->GetBoundsRect().start, cone->GetBoundsRect().end) << "there is none";
    EXPECT_FALSE(cone->GetRandomBallInXPosition(0));
    std::vector<Ref<IceCreamBall>> balls;
    for (const float x : {-0.2f, 0.2f}) balls.push_back(Drop({x, 5 + 2 * std::abs(x - 0.2f) * 0.5f}));
    // From here on the balls stay where they are put, which lets the test choose places no pile
    // would have.
    cone->SetBallsIsDynamic(false);
    balls[0]->Object().SetWorldPosition({-3, 9, 0});
    balls[1]->Object().SetWorldPosition({1, 12, 0});
    player.Wait(1);                                                     // nothing falls any more
    // The radius is given in the ball's own measure, so it is scaled before it is set against
    // positions in the world.
    const float radius = balls[0]->GetRadius() * balls[0]->Object().WorldScale().x;
    const float left = balls[0]->Object().WorldPosition().x - radius, right = balls[1]->Object().WorldPosition().x + radius;
    EXPECT_NEAR(cone->GetBoundsRect().start, left, 0.01f);
    EXPECT_NEAR(cone->GetBoundsRect().end, right, 0.01f);
    // The balls are 4 apart, so a place 0.1 inside either edge belongs to just one of them.
    EXPECT_EQ(cone->GetRandomBallInXPosition(left + 0.1f), balls[0]);
    EXPECT_EQ(cone->GetRandomBallInXPosition(right - 0.1f), balls[1]);
    EXPECT_FALSE(cone->GetRandomBallInXPosition(left - 0.1f));
}

TEST_F(OnTheCone, EmptyBottlesGiveNothing) {
    const auto& garnish = Glacimo::Configuration()->GarnishConfigs.front();
    // All rounds use one cone and nothing here clears it between them, so a count includes the
    // pieces still there from before.
    for (const auto& [atMost, pieces] : {std::pair(0, 0u), {1, 1u}, {15, 2u}}) {
        cone->AddGarnish(garnish, atMost, {8, 8, 0}, {0, -1, 0});
        EXPECT_EQ(cone->Object().GetAllBelow<IceCreamGarnish>().size(), pieces) << atMost;
    }
}

TEST_F(OnTheCone, WhatFliesOffABallHasItsColour) {
    IceCreamBall& ball = *Glacimo::Configuration()->BallConfig.BallPrefab->Instantiate()->Get<IceCreamBall>();
    // It has to be a reference: the mixture gets the address of the flavour, which should lie in
    // the configuration and not in a copy that ends with the round.
    for (const auto& flavour : Glacimo::Configuration()->BaseLayerConfigs) {
        ball.Mixture().ApplyBaseLayerConfig(&flavour);
        EXPECT_EQ(ball.Object().Find("Look/Drops")->Get<Particles>()->color, flavour.ParticleColor);
    }
    ball.Mixture().Clear();
    EXPECT_THAT(ball.GetTasteTypes(), testing::Each(IceCreamTasteType::None));
}

TEST_F(OnTheCone, ABallMayShowFramesWhileItIsDragged) {
    // The template takes over the whole usual ball and adds only the child whose frames are shown
    // during a drag.
    player.world.resources.memory["templates/dripping.json"] = R"({ "template": "icecream/Ball", "IceCreamBall": { "draggingAnimator": "Drips" },
        "children": [ { "name": "Drips", "Sprite": {}, "SingleSequenceAnimator": { "svgRenderer": ".", "frames": ["shapes/drop", "shapes/disc"] } } ] })";
    const auto ball = player.world.Template("dripping").Instantiate()->Get<IceCreamBall>();
    ball->Object().SetWorldPosition({3, 1, -2});
    ball->SetTouchable(true);
    ball->SetCarriable(true);
    player.Wait(2);                                                     // until the clouds have gone
    for (const bool isNeeded : {false, true}) {
        ball->SetNeedPlayDraggingAnimator(isNeeded);
        // The ball's place is turned into pixels anew in each round, since the drag before may
        // have left it elsewhere.
        player.Press(Vec2(Camera::Main()->ToScreen(ball->Object().WorldPosition())));
        player.Move(Vec2(700, 400));
        EXPECT_TRUE(ball->IsBeingDragged());
        // The ball can be dragged either way; the flag decides only whether the frames appear, and
        // letting go hides them in both rounds.
        EXPECT_EQ(ball->Object().Find("Drips")->IsActive(), isNeeded);
        player.Lift();
        EXPECT_FALSE(ball->Object().Find("Drips")->IsActive());
    }
}

TEST_F(OnTheCone, EachTasteIsOfItsKind) {
    // A taste belongs to a kind when it has no bit outside the mask. With a mask of 6, a 2 passes,
    // while an 8 is left over and fails; 0 passes with any mask.
    const auto isOf = [](IceCreamTasteType taste, int mask) { return (int(taste) & ~mask) == 0; };
    for (const auto& flavour : Glacimo::Configuration()->BaseLayerConfigs) EXPECT_TRUE(isOf(flavour.TasteType, BaseMask) && isOf(flavour.IngredientType, IngredientMask)) << flavour.Image;
    for (const auto& pattern : Glacimo::Configuration()->PatternConfigs) EXPECT_TRUE(isOf(pattern.TasteType, BaseMask)) << pattern.PatternImage;
    for (const auto& garnish : Glacimo::Configuration()->GarnishConfigs) EXPECT_TRUE(isOf(garnish.TasteType, GarnishMask)) << garnish.CollectionGotIcon;
}

TEST(IceCreamActionArea, TakesKindsByTheirBits) {
    World world;
    using enum IceCreamDraggableType;
    // The number is read as bits: 2 takes a ball and 1 does not, and 3, which has both, takes the
    // slot that 2 alone refuses. An ingredient is taken even where nothing is named.
    static constexpr struct { int receives; IceCreamDraggableType kind; bool isTaken; } CASES[] = {
        {0, Ingredient, true}, {1, Ball, false}, {2, Ball, true}, {2, BallSlot, false}, {3, BallSlot, true}, {4, Cone, true}, {4, Garnish, false}};
    for (const auto& one : CASES) {
        // The distance from the start of the table is the number of the case, which works because
        // one refers to the entry itself.
        const std::string name = "case" + std::to_string(&one - CASES);
        world.resources.memory["templates/" + name + ".json"] = R"({ "IceCreamActionArea": { "receiveType": )" + std::to_string(one.receives) + R"( }, "children": [
            { "name": "Item", "SortingGroup": {}, "BoxCollider": {}, "IceCreamDraggable": { "dragType": ")" + std::string(NameOf(one.kind)) + R"(" } } ] })";
        SceneObject& area = *world.Template(name).Instantiate();
        EXPECT_EQ(area.Get<IceCreamActionArea>()->CanItemTriggerArea(*area.Find("Item")->Get<IceCreamDraggable>(), false), one.isTaken) << name;
    }
}

// A world without scene or player, whose time moves only when Run adds to now.
struct Swinging : testing::Test {
    Swinging() {
        world.clock = [this] { return now; };
        world.Frame();
    }
    template <class T> Ref<T> Make(const std::string& component) {
        // A new number for each thing keeps a second one in the same test from getting the
        // template of the first.
        const std::string name = "thing" + std::to_string(++made);
        world.resources.memory["templates/" + name + ".json"] = "{ " + component + R"(, "children": [ { "name": "Node" } ] })";
        return world.Template(name).Instantiate()->Get<T>();
    }
    void Run(double seconds, double frame = World::STEP) {
        // Adding up frames leaves tiny errors, and without the margin one frame too many could
        // run. The clock moves before the frame, so the world already sees the new time.
        for (double end = now + seconds; now < end - World::MOMENT;) now += frame, world.Frame();
    }
    World world;
    double now = 0;
    int made = 0;
};

TEST_F(Swinging, APendulumComesToRestOnItsSide) {
    for (const float side : {-1.0f, 1.0f}) {
        const auto pendulum = Make<Pendulum2D>(R"("Pendulum2D": { "losePowerFactor": 1, "autoStart": true, "targetVector": [0, )" + std::to_string(side) + "] }");
        // Anchor and target cancel out: with a side of -1 the anchor is 1 above and the target
        // points 1 down, so rest is at 0. The other side is the same upside down.
        pendulum->SetAnchor({0, -side, 0});
        Run(0.5);
        EXPECT_NEAR(pendulum->Object().position.x, 0, 1e-4f) << "it hangs straight";
        pendulum->AddEnengy(100);                                       // 5 at most
        Run(0.1);
        // This shows that the push had an effect; a pendulum that never moved would pass the last
        // check as well.
        EXPECT_GT(std::abs(pendulum->Object().position.x), 0.2f);
        Run(20);
        EXPECT_NEAR(distance(pendulum->Object().position, Vec3(0)), 0, 0.01f);
    }
}

TEST_F(Swinging, AWobbleDiesDown) {
    const auto wobble = Make<PendulumWobble2D>(R"("PendulumWobble2D": { "maxSwingAngle": 30 })");
    wobble->PlayBy(30);
    // 30 / 2 makes 15 seconds, so the checks at 14.8 and 15.2 enclose the end from both sides.
    Run(14.8);
    EXPECT_NE(wobble->Object().rotation.z, 0);
    Run(0.4);                                                           // 30 degrees, 2 a second
    // Exactly 0 is asked for: the wobble has to finish upright and not just come close.
    EXPECT_EQ(wobble->Object().rotation.z, 0);
}

TEST_F(Swinging, ACircleLeadsBackToItsMiddle) {
    const auto circle = Make<CircleMoveControl>(R"("CircleMoveControl": { "node": "Node", "smoothTime": 0.1 })");
    const auto node = circle->Object().Find("Node");
    circle->Play();
    Run(1);
    // The node follows its circle with some delay because of smoothTime, hence the wide margin.
    EXPECT_LT(distance(node->position, Vec3(0, -1, 0)), 0.4f) << "half way round";
    Run(1.1);
    EXPECT_FALSE(circle->IsPlaying());
    // The circle is over a little before the node has caught up, so the exact middle is expected
    // only now.
    Run(0.4);
    EXPECT_EQ(node->position, Vec3(0));
    auto& other = world.MakeObject(circle->Object(), "Other");
    // The new target has to do the whole round by itself, while the former one stays where it came
    // to rest.
    circle->SetTargetNode(other);
    circle->Play();
    Run(1);
    EXPECT_LT(distance(other.position, Vec3(0, -1, 0)), 0.4f);
    EXPECT_EQ(node->position, Vec3(0));
}
