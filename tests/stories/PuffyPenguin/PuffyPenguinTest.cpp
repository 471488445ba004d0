// Penguins are dragged to their food; obstacles and the food of others are in the way.
#include "engine/core/Random.h"
#include "game/minigames/penguins/Food.h"
#include "game/minigames/penguins/Obstacle.h"
#include "game/minigames/penguins/Pinguin.h"
#include "tests/tools/GameStory.h"
#include "tests/tools/Hand.h"

using namespace KivoWorld::Playables::CategoryGames::PuffyPinguin;

class PuffyPenguin : public GameStory {
protected:
    PuffyPenguin() : GameStory("PuffyPenguin") { player->Wait(2.5); }

    static std::vector<Ref<Pinguin>> Penguins() { return Level().GetAllBelow<Pinguin>(); }
    // Three cases count as hungry: food lies there, another batch is to come, or one is just being
    // loaded. Without the last, a penguin between two batches would pass for full and FeedAll()
    // would stop too soon.
    static bool IsHungry(const Pinguin& penguin) { return penguin.HasPointsLeft() || penguin.HasNextBatch() || penguin.LoadingBatch; }
    // Null when no food lies there, as between two batches; FeedAll() asks for that, while tests
    // that use the result directly rely on food being there.
    static Ref<Food> Nearest(const Pinguin& penguin) {
        const auto& all = penguin.PointsLeft();
        const auto way = [&](const auto& food) { return distance(food->Object().WorldPosition(), penguin.Object().WorldPosition()); };
        const auto nearest = std::ranges::min_element(all, {}, way);
        return nearest == all.end() ? nullptr : *nearest;
    }
    // Measures how far each obstacle is from the line between two points, in pixels. The clamp
    // keeps the nearest point on the line, and the 1 in max() avoids dividing by zero when both
    // ends are the same. From (0, 0) to (400, 0) with an obstacle at (200, 100): 80000 / 160000 =
    // 0.5, the nearest point is (200, 0), 100 away, so the way is blocked.
    static bool IsFree(Vec2 from, Vec2 to) {
        return std::ranges::none_of(Level().GetAllBelow<Obstacle>(), [&](const auto& obstacle) {
            const Vec2 there = PixelOf(obstacle->Object()), way = to - from;
            return distance(there, from + way * std::clamp(dot(there - from, way) / std::max(dot(way, way), 1.0f), 0.0f, 1.0f)) < 150;
        });
    }
    /// They go round what is in the way.
    void FeedAll() {
        // A fixed seed, so the detours are drawn in the same order in each run.
        Random hand(3);
        for (int drags = 0; std::ranges::any_of(Penguins(), [](const auto& one) { return IsHungry(*one); }); ++drags) {
            // Counts rounds over all penguins, not single drags. A failed ASSERT leaves this
            // helper, not the test that called it.
            ASSERT_LT(drags, 50) << "they are never full";
            for (const auto& penguin : Penguins()) {
                if (const auto food = Nearest(*penguin)) {
                    const Vec2 here = PixelOf(penguin->Object()), there = PixelOf(food->Object());
                    // Starting with the penguin's own place tries the straight way first: if that
                    // is free, the loop doesn't run and no detour is dragged. After 100 points
                    // without luck the last one is used all the same.
                    Vec2 between = here;
                    for (int tries = 0; tries < 100 && !(IsFree(here, between) && IsFree(between, there)); ++tries)
                        between = The<Stage>().size * Vec2(hand.Between(0.12f, 0.88f), hand.Between(0.17f, 0.83f));
                    if (between != here) player->Drag(here, between);
                    // The penguin's place is asked for again, since the detour has moved it.
                    player->Drag(PixelOf(penguin->Object()), there);
                }
                player->Wait(0.6);
            }
        }
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, PuffyPenguin, testing::Values(30, 60));

TEST_P(PuffyPenguin, ThreeLevels) {
    PlayThreeLevels([&](int level) {
        player->Wait(1);
        player->Shoot("level" + std::to_string(level));
        // A copy taken before the meal, to compare with the scale afterwards.
        const Vec3 belly = Penguins().front()->Object().Find("Look/Belly")->scale;
        FeedAll();
        EXPECT_GT(Penguins().front()->Object().Find("Look/Belly")->scale.x, belly.x + 0.3f);
        player->Wait(1);
        player->Shoot("full" + std::to_string(level));
    });
    EXPECT_EQ(3, Played(Item("GamePuffyPinguin")));
}

TEST_P(PuffyPenguin, AHandHelpsTheIdle) { WatchTheHand({60, 690}); }

TEST_P(PuffyPenguin, SeveralPenguinsEachEatTheirOwn) {
    for (const int points : {10, 20}) {
        BeginAt(points);
        const auto penguins = Penguins();
        // One penguin more for each ten points: 10 / 10 + 1 = 2, and 20 / 10 + 1 = 3.
        ASSERT_EQ(points / 10 + 1, int(penguins.size()));
        // The count is kept from before the drag, to show that the wrong penguin has taken
        // nothing.
        player->Shoot("several" + std::to_string(points));
        // The food of others makes it shake its head.
        const std::size_t left = penguins[1]->PointsLeft().size();
        Carry(penguins[0]->Object(), Nearest(*penguins[1])->Object());
        player->Wait(0.2);
        player->Shoot("others" + std::to_string(points));
        EXPECT_EQ(left, penguins[1]->PointsLeft().size());
        player->Wait(1);
        FeedAll();
        UntilNext("start ");
    }
}

TEST_P(PuffyPenguin, ObstaclesCostFood) {
    // A level at 20 points needn't have an obstacle, so up to ten are begun until one does; the
    // ASSERT below ends the test if none did.
    for (int i = 0; i < 10 && !Level().GetBelow<Obstacle>(); ++i) BeginAt(20);
    const auto obstacle = Level().GetBelow<Obstacle>();
    ASSERT_TRUE(obstacle);
    const auto penguin = Penguins().front();
    // The bump is to empty the belly, so something must be in it first, or the check after the
    // bump would hold without any bump.
    while (penguin->PointsInBelly().empty()) {
        Carry(penguin->Object(), Nearest(*penguin)->Object());
        player->Wait(0.6);
    }
    // Press, move and lift are separate steps here, because the penguin must have slipped from the
    // finger while that is still down.
    player->Press(PixelOf(penguin->Object()));
    player->Move(PixelOf(obstacle->Object()), 0.5);
    player->Wait(0.2);
    player->Shoot("bump");
    EXPECT_TRUE(penguin->PointsInBelly().empty());
    EXPECT_FALSE(penguin->IsBeingDragged());
    player->Lift();
    player->Wait(1.5);
    player->Shoot("after");
    for (const auto& food : penguin->PointsLeft()) {
        EXPECT_GT(food->Object().WorldPosition().z, penguin->Object().WorldPosition().z) << "else it keeps fingers from a penguin that stands on it";
        EXPECT_EQ(Vec3(1), food->Object().scale);
        EXPECT_EQ(0, food->Object().rotation.z) << "it lies as it lay before";
    }
    FeedAll();
    UntilNext("start ");
}

/// All goes on, in columns instead of rows, also for who was on the way.
TEST_P(PuffyPenguin, TheWindowIsTurned) {
    // Turns the window and checks what must hold afterwards: a hint is possible, each penguin is
    // at least 30 pixels inside the edges, and its food is whole. In a window of 720 x 1280 the
    // penguins may be from 30 to 690 across and from 30 to 1250 in height.
    const auto turn = [&](Vec2 window, const std::string& when) {
        const auto hints = KivoWorld::Playables::HintSystem::Instance();
        hints->ClearHints();                                // what they showed may be in the way now
        player->app.Resize(window);
        player->Wait(2.5);
        player->Shoot(when);
        EXPECT_TRUE(hints->CanHint()) << when;
        const Box floe{{30, 30}, window - 30.0f};
        for (const auto& penguin : Penguins()) {
            EXPECT_TRUE(floe.Has(PixelOf(penguin->Object()))) << penguin->Object().name << ", " << when;
            for (const auto& food : penguin->PointsLeft()) EXPECT_TRUE(IsWhole(*food->Get<Collider>())) << food->Object().Path() << ", " << when;
        }
    };
    // Turns the window at five moments after the beginning, so that a level still on its way in is
    // caught at different stages.
    for (const double age : {0.1, 0.5, 1.0, 1.5, 2.0}) {
        BeginAt(20);
        Begin();
        player->Wait(age);
        turn({720, 1280}, "young" + std::to_string(int(age * 10)));
    }
    // The loop has left an upright window, 720 x 1280, so this point is close to one of its
    // corners.
    player->Drag(PixelOf(Penguins().back()->Object()), Vec2(650, 1210));
    player->Wait(1);
    turn({1280, 720}, "from a corner");
    player->Drag(PixelOf(Penguins().front()->Object()), Vec2(640, 20));
    player->Wait(1);
    turn({720, 1280}, "from an edge");
    turn({1280, 720}, "back");
    // The bump is called directly, from a point one unit to the left, and the window turns a tenth
    // of a second later, while its effects may still be running.
    for (const auto& penguin : Penguins()) penguin->HitObstacle(3, penguin->Object().WorldPosition() + Vec3(-1, 0, 0));
    player->Wait(0.1);
    turn({720, 1280}, "hit");
    FeedAll();
    UntilNext("start ");
}

/// There, too, it leads past obstacles, and food that flies in through others is not called wrong.
TEST_P(PuffyPenguin, TheHandIsRightInAHighWindow) {
    using namespace KivoWorld::Playables;
    start.size = {720, 1280};
    for (start.seed = 1; *start.seed <= 4; ++*start.seed) {
        BeginAt(100);
        for (int step = 0; step < 150 && heard.empty(); ++step) {
            // The hand is looked at before the points are reset, since a hint can itself cost
            // points. What is left after Go() then comes from this one step, and a mistake can't
            // hide behind earlier gains.
            const Way way = WhatTheHandShows(*player);
            auto& points = *PlayerSkillPointsToAdd::Instance();
            points.ResetBetweenLevel();
            Go(*player, way);
            ASSERT_GE(points.ClampSkillByBounds(), 0) << "seed " << *start.seed;
        }
    }
}

/// After wild play each may stand behind the food of the other.
TEST_P(PuffyPenguin, TheHandGoesRoundTheFoodOfOthers) {
    BeginAt(10);
    const auto penguins = Penguins();
    const auto put = [](const Component& one, float x) { one.Object().SetWorldPosition({x, -1.4f, one.Object().WorldPosition().z}); };
    // Side -1 puts the first penguin at -4 and its food at 1.7; side 1 puts the second at 4 and
    // its food at -1.7. On one height, the straight way of the first thus runs through the food of
    // the second.
    for (const float side : {-1.0f, 1.0f}) {
        const Pinguin& penguin = *penguins[side < 0 ? 0 : 1];
        put(penguin, 4 * side);
        for (const auto& food : penguin.PointsLeft()) put(*food, -1.7f * side);
    }
    penguins[0]->ResetHint();
    const auto hints = KivoWorld::Playables::HintSystem::Instance();
    hints->PlayHints();
    player->Shoot("round");
    const auto& hand = *hints->Object().GetBelow<KivoWorld::Playables::HintDragVisual>()->_finger;
    ASSERT_TRUE(hand.IsActive());
    // Nine tenths of a second, whatever the frame rate: 27 frames at 30, 54 at 60. Looking after
    // each frame catches a hand that only brushes the food in passing.
    for (int frame = 0; frame < GetParam() * 9 / 10; ++frame) {
        player->Frame();
        for (const auto& food : penguins[1]->PointsLeft())
            ASSERT_GT(distance(Vec2(food->Object().WorldPosition()), Vec2(hand.WorldPosition())), 0.9f);
    }
}

/// A penguin eats it from the other side.
TEST_P(PuffyPenguin, TheHandLeadsToFoodBesideAnObstacle) {
    for (int i = 0; i < 10 && !Level().GetBelow<Obstacle>(); ++i) BeginAt(20);
    const Vec3 obstacle = Level().GetBelow<Obstacle>()->Object().WorldPosition();
    // The food goes one unit to the left of the obstacle and keeps its own depth.
    for (const auto& penguin : Penguins())
        for (const auto& food : penguin->PointsLeft()) food->Object().SetWorldPosition(Vec3(Vec2(obstacle) + Vec2(-1, 0), food->Object().WorldPosition().z));
    const auto hints = KivoWorld::Playables::HintSystem::Instance();
    hints->ClearHints();
    // The new places count for the hint only if it is made after the food has been moved, so the
    // reset comes last.
    Penguins().front()->ResetHint();
    EXPECT_TRUE(hints->CanHint());
}

/// From wherever they have left all, the hand leads on, round obstacles too.
TEST_P(PuffyPenguin, WildHandsLockNothing) {
    for (const std::uint64_t seed : {2, 5, 11}) {
        BeginAt(20);
        Scribble(15, seed);
        // The scribbling may have left things anywhere; from there the hand alone has 60 steps to
        // bring the game to something that is heard.
        for (int step = 0; step < 60 && heard.empty(); ++step) FollowTheHand(*player);
        EXPECT_FALSE(heard.empty()) << seed;
    }
}
