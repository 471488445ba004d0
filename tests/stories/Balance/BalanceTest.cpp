// The scale: right by different sums, stones that fly back, and Quil who may jog on.
#include "game/minigames/balance/BalanceControl.h"
#include "tests/tools/GameStory.h"

using namespace KivoWorld::Playables::CategoryGames::Balance;

class BalanceStory : public GameStory {
protected:
    BalanceStory() : GameStory("Balance") { player->Wait(1.5); }

    // Looked up at each call, because a new level brings a scale of its own. A reference kept over
    // the end of a level would be stale.
    static BalanceControl& Scale() { return *Level().GetBelow<BalanceControl>(); }
    void Put(const WeightControl& weight) {
        Carry(weight.Object(), Scale().Area().Object());
        player->Wait(0.9);
    }
    // Stones that already lie on the scale are skipped, so this can also finish a sum that was
    // begun, as after the single Put() in TheWindowIsTurned.
    void PutAnswers() {
        for (const auto& weight : Scale().AnswerWeights())
            if (!Scale().Area().IsAttached(*weight->Get<WeightDraggable>())) Put(*weight);
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, BalanceStory, testing::Values(30, 60));

TEST_P(BalanceStory, ThreeLevelsWithOneMistake) {
    PlayThreeLevels([&](int level) {
        player->Shoot("level" + std::to_string(level));
        if (level == 2) {
            const WeightControl& wrong = *Scale().OtherWeights().front();
            // The place is copied before the drag, to compare it with where the stone lands after
            // its flight.
            const Vec3 home = wrong.Object().position;
            player->Drag(PixelOf(wrong.Object()), PixelOf(Scale().Area().Object()) - Vec2(0, 90));      // not above the pan, but on its rim
            player->Wait(0.9);
            player->Shoot("wrong");
            EXPECT_TRUE(Scale().Area().IsAttached(*wrong.Get<WeightDraggable>()));
            EXPECT_FALSE(Scale().IsBalanced());
            player->Drag(PixelOf(wrong.Object()), Vec2(640, 560));              // on the ground
            player->Wait(1.2);
            EXPECT_LT(distance(home, wrong.Object().position), 1e-3f) << "it flies back";
        }
        PutAnswers();
        EXPECT_TRUE(Scale().IsBalanced());
        player->Shoot("balanced" + std::to_string(level));
        player->Wait(1.6);
        player->Shoot("jogs" + std::to_string(level));
        player->Wait(1.4);
        player->Shoot("end" + std::to_string(level));
    });
    EXPECT_EQ(3, Played(Item("GameBalance")));
}

TEST_P(BalanceStory, AHandHelpsTheIdle) { WatchTheHand({640, 60}); }

TEST_P(BalanceStory, SeveralStonesMakeTheWeight) {
    for (const int points : {10, 20}) {
        BeginAt(points);
        player->Shoot("several" + std::to_string(points));
        // Fewer than four stones would make the test pointless, so it stops here rather than go on
        // with a simple sum.
        ASSERT_GE(Scale().AnswerWeights().size() + Scale().OtherWeights().size(), 4u);
        PutAnswers();
        player->Shoot("made" + std::to_string(points));
        UntilNext("start ");
    }
}

/// Any stone, on the scale or off it, until it is level: that is less right than wrong.
TEST_P(BalanceStory, WhoOnlyTriesGetsEasierLevels) {
    BeginAt(20);
    // A fixed seed makes the same choices in each run, so a failure can be repeated.
    Random any(5);
    PlayThreeLevels([&](int) {
        // The level lasts as long as nothing has been heard. The stones are gathered again in each
        // round.
        while (heard.empty()) {
            // This is a copy, so adding the other stones leaves the list of the scale itself as it
            // was.
            auto stones = Scale().AnswerWeights();
            stones.insert(stones.end(), Scale().OtherWeights().begin(), Scale().OtherWeights().end());
            const WeightControl& stone = *stones[std::size_t(any.Between(0, int(stones.size())))];
            // A chosen stone changes sides: from the shelf to the scale, or from the scale to the
            // ground, from where it flies back. So no sum is final and the tries can't get stuck.
            if (!Scale().Area().IsAttached(*stone.Get<WeightDraggable>())) Put(stone);
            else {
                player->Drag(PixelOf(stone.Object()), Vec2(640, 560));
                player->Wait(1.2);
            }
        }
    });
    EXPECT_LT(Skill("GameBalance"), 20);
}

TEST_P(BalanceStory, TheWindowIsTurned) {
    BeginAt(20);
    // One stone lies on the scale before the turn, so the new layout is checked for stones in both
    // places.
    Put(*Scale().AnswerWeights().front());
    player->app.Resize({720, 1280});
    player->Wait(0.5);
    for (const auto* weights : {&Scale().AnswerWeights(), &Scale().OtherWeights()})
        for (const auto& weight : *weights) EXPECT_TRUE(IsWhole(*weight->Get<Collider>())) << weight->Object().name;
    const WeightControl& wrong = *Scale().OtherWeights().front();
    // Both are read after the turn, as the upright layout has its own places. The enlargement is
    // in the parent's scale, so the stone's own scale must stay the same when it moves to the
    // scale.
    const Vec3 home = wrong.Object().position, size = wrong.Object().scale;
    EXPECT_GT(wrong.Object().Parent()->scale.x, 1.1f) << "larger below the scale";
    Put(wrong);
    EXPECT_EQ(size, wrong.Object().scale) << "on it as large as others";
    player->Shoot("upright");
    player->Drag(PixelOf(wrong.Object()), Vec2(360, 1000));
    player->Wait(1.2);
    EXPECT_LT(distance(home, wrong.Object().position), 1e-3f) << "it flies back";
    PutAnswers();
    player->Wait(2);
    player->Shoot("jogs upright");
    UntilNext("goal ");
}

TEST_P(BalanceStory, WildHandsLockNothing) {
    BeginAt(20);
    Scribble(15);
    // The scribbling may have solved the level by chance. Then there is nothing left to put right.
    if (heard.empty()) {
        // The list is copied because each stone that is taken off changes the attached ones while
        // the loop still runs.
        for (const auto& stone : std::vector(Scale().Area().Attached())) {          // all back to the shelf first
            player->Drag(PixelOf(stone->Object()), Vec2(640, 560));
            player->Wait(1.2);
        }
        PutAnswers();
    }
    player->Until([&] { return !heard.empty(); }, 20);
}
