// The numbers of the scale: how they are split, told apart and drawn.
#include "game/minigames/balance/BalanceLevelGenerator.h"
#include <gmock/gmock.h>
#include <numeric>

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::Balance;
using testing::ElementsAre, testing::Each, testing::Ge, testing::SizeIs;

class BalanceNumbers : public testing::Test {
protected:
    BalanceLevelGenerator& Generator(const std::string& settings) {
        world.resources.memory["scale.json"] = R"({ "type": "BalanceLevelGenerator", )" + settings + " }";
        return world.Load<BalanceLevelGenerator>("scale");
    }
    static int Sum(const std::vector<int>& numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0); }
    World world;
};

TEST_F(BalanceNumbers, AreSplitIntoParts) {
    // 10 / 3 gives 3 to each part, and the 1 left over goes to the first.
    EXPECT_THAT(MathUtils::SplitNumber(10, 3, 0), ElementsAre(4, 3, 3));
    EXPECT_THAT(MathUtils::SplitNumber(0, 2, 1), ElementsAre(0, 0));
    EXPECT_THAT(MathUtils::SplitNumber(7, 1, 1), ElementsAre(7));
    for (int seed = 0; seed < 100; ++seed) {
        The<Random>().Seed(std::uint64_t(seed));
        const auto parts = MathUtils::SplitNumber(9, 4, 1);
        EXPECT_EQ(9, Sum(parts));
        EXPECT_THAT(parts, Each(Ge(1)));
    }
}

TEST_F(BalanceNumbers, AreAlikeInAnyOrder) {
    const TargetWeightsSignature signature({3, 1, 2});
    // The signature is made of running sums from the heaviest weight down: 3, 3 + 2 = 5, 5 + 1 =
    // 6. Sorting first is what makes the order of the input meaningless.
    EXPECT_EQ("3_5_6", signature.Signature());
    EXPECT_EQ(6, signature.TotalWeight());
    EXPECT_THAT(signature.GetTargetWeights(), ElementsAre(3, 2, 1));
    EXPECT_EQ(signature.Signature(), TargetWeightsSignature({2, 3, 1}).Signature());

    TargetWeightsGroup group(2, 1, 3);
    std::set<std::string> all;
    while (const auto next = group.GetNextSignature()) {
        // Only the first signature is fixed: 1_2 is the pair 1 and 1, the lightest there is.
        EXPECT_TRUE(!all.empty() || next->Signature() == "1_2");
        EXPECT_TRUE(all.insert(next->Signature()).second) << next->Signature();
    }
    // Two weights from 1 to 3, without regard to order: 1+1, 2+1, 2+2, 3+1, 3+2 and 3+3.
    EXPECT_THAT(all, SizeIs(6));
}

TEST_F(BalanceNumbers, AreNotWeighedTwice) {
    BalanceLevelGenerator& generator = Generator(R"("numOfTargetWeights": 1, "eachTargetWeightRange": { "start": 2, "end": 5 }, "numOfAnswerStones": 3, "totalNumOfStones": 5, "otherStoneRange": { "start": 1, "end": 9 })");
    PlayedMinigame played;
    std::set<int> weighed;
    // The range 2 to 5 holds four totals. Each result is added to played before the next draw, so
    // four draws use them all up and the fifth must give null.
    for (int i = 0; i < 4; ++i) {
        const auto parameters = generator.GetRandomParameters(played);
        ASSERT_TRUE(parameters);
        played.MinigameParameters.push_back(parameters);
        const BalanceValues& values = dynamic_cast<const BalanceParameters&>(*parameters).BalanceValues;
        const int total = Sum(values.TargetWeights);
        weighed.insert(total);
        EXPECT_EQ(total, Sum(values.AnswerWeights));
        // A total of 2 can't be split into three stones of at least 1, so it gets a single answer
        // stone, and four others fill up the five.
        EXPECT_THAT(values.AnswerWeights, SizeIs(total < 3 ? 1 : 3));
        EXPECT_EQ(5u, values.AnswerWeights.size() + values.OtherWeights.size());
        // Another stone equal to the total would balance the scale alone, and one equal to an
        // answer stone could take its place.
        for (const int other : values.OtherWeights) EXPECT_TRUE(other != total && !std::ranges::count(values.AnswerWeights, other)) << other;
    }
    EXPECT_THAT(weighed, ElementsAre(2, 3, 4, 5));
    EXPECT_EQ(nullptr, generator.GetRandomParameters(played));
}
