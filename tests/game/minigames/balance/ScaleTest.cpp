// When the scale is level, how far it tilts, and how stones stand on it.
#include "game/minigames/balance/BalanceControl.h"
#include "game/playables/loop/Difficulty.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables::CategoryGames::Balance;

class Weighing : public testing::Test {
protected:
    Weighing() {
        world.resources.folders = {"build/content", "assets"};
        world.LoadProject();
        world.clock = [this] { return now; };
        world.Frame();
        world.MakeObject(world.Root(), "Skill").Add<KivoWorld::Playables::PlayerSkillPointsToAdd>()->Load({});
    }
    /// A new scale, with stones of these numbers before it.
    BalanceControl& Scale(BalanceControl::Sides side, const std::vector<int>& targets, const std::vector<int>& stones) {
        const auto scale = world.Template("balance/Level").Instantiate()->Find("BalanceControl")->Get<BalanceControl>();
        scale->Setup(int(side), targets, stones, {}, false, false, world.Template("balance/Stone"), world.Template("balance/Rock"), {}, {});
        scale->OnLevelStart();
        return *scale;
    }
    static WeightDraggable& Stone(const BalanceControl& scale, std::size_t index) { return *scale.AnswerWeights()[index]->Get<WeightDraggable>(); }
    // Time moves one step before each frame. The count is rounded, so an inexact quotient doesn't
    // lose a frame.
    void Seconds(double seconds) {
        for (int i = 0; i < std::lround(seconds / World::STEP); ++i) {
            now += World::STEP;
            world.Frame();
        }
    }

    double now = 0;
    World world;
};

TEST_F(Weighing, AnySumWillDo) {
    // The tilt is 20 times the difference to the target over the target, held between -20 and 20.
    // Against 5 + 1 = 6, stone 0 weighs 4 and gives -2 / 6 * 20, stones 0 and 2 weigh 7 and give
    // 20 / 6, and stone 5 with 15 would give 30 but stops at 20.
    struct Case { std::vector<std::size_t> stones; bool isLevel; float tilt; };
    for (const auto side : {BalanceControl::Sides::ToTarget, BalanceControl::Sides::ToFill})
        for (const Case& c : std::vector<Case>{{{}, false, -20}, {{0}, false, -20.0f / 3}, {{0, 1}, true, 0}, {{2, 3}, true, 0}, {{0, 2}, false, 20.0f / 6}, {{4}, true, 0}, {{5}, false, 20}}) {
            BalanceControl& scale = Scale(side, {5, 1}, {4, 2, 3, 3, 6, 15});
            for (const std::size_t stone : c.stones) scale.Area().Attach(Stone(scale, stone));
            EXPECT_EQ(scale.IsBalanced(), c.isLevel);
            // One table serves both sides, since the expected tilt is multiplied by the number of
            // the side.
            EXPECT_NEAR(scale.Angle(), c.tilt * float(int(side)), 1e-3f);
            // The control is a child of the level, so its parent is destroyed to remove the whole
            // level before the next case.
            scale.Object().Parent()->Destroy();
            world.Frame();
        }
}

TEST_F(Weighing, StonesStandInRowsAndCanBeTakenAway) {
    BalanceControl& scale = Scale(BalanceControl::Sides::ToTarget, {30}, {1, 1, 1, 1, 1, 1, 1});
    for (std::size_t i = 0; i < 7; ++i) scale.Area().Attach(Stone(scale, i));
    Seconds(1);
    std::vector<int> orders;
    for (const auto& stone : scale.Area().Attached()) orders.push_back(stone->Get<SortingGroup>()->order);
    // Rows of three: stones 0 to 2 share the order 15, and each further row is one lower, which
    // leaves stone 6 alone with 13.
    EXPECT_THAT(orders, testing::ElementsAre(15, 15, 15, 14, 14, 14, 13));
    EXPECT_NEAR(scale.Area().Attached()[6]->Object().position.z, -0.6f, 1e-3f);
    EXPECT_GT(scale.Area().Attached()[3]->Object().position.y, scale.Area().Attached()[0]->Object().position.y + 0.5f) << "it is seen";
    const float before = scale.Angle();
    scale.Area().Detach(Stone(scale, 0));
    // With 7 of 30 the tilt is about -15.3, with 6 it is -16, so the angle falls.
    EXPECT_LT(scale.Angle(), before);
    EXPECT_EQ(6u, scale.Area().Attached().size());
}
