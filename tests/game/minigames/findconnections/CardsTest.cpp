// Which cards a level gets, and that each can be brought to its partner.
#include "game/minigames/findconnections/FindConnectionLevelBuilder.h"
#include "game/minigames/findconnections/MatchedObject.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include "engine/core/Random.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::FindConnections;
using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

class Cards : public testing::Test {
protected:
    Cards() {
        world.resources.folders = {"build/content", "assets"};
        world.LoadProject();
    }
    FindConnectionLevelBuilder& Builder(const std::string& settings) {
        // A new name for each builder, so a second one in the same test isn't taken for the first.
        const std::string name = "cards" + std::to_string(++made);
        world.resources.memory[name + ".json"] = R"({ "type": "FindConnectionLevelBuilder", )" + settings + " }";
        return world.Load<FindConnectionLevelBuilder>(name);
    }
    /// The cards of a row that are in play.
    static std::vector<Ref<MatchedObject>> Row(const SceneObject& level, std::string_view name) { return level.Find(name)->GetAllBelow<MatchedObject>(); }

    World world;
    int made = 0;
};

// JSON members without braces, so that a test can append its row sizes after a comma. Four pairs
// are enough for three cards a row, with one to spare.
static const std::string PAIRS = R"("pairsPool": [ { "First": "pictures/sun", "Second": "pictures/bed" }, { "First": "pictures/ant", "Second": "pictures/cat" },
    { "First": "pictures/fox", "Second": "pictures/egg" }, { "First": "pictures/key", "Second": "pictures/axe" } ], "uniqueCards": ["pictures/pie", "pictures/bus"])";

static const std::vector<std::vector<float>> PLACES{{0}, {-1.65f, 1.65f}, {-2.75f, 0, 2.75f}};
struct Rows { int upper, lower; bool isRandom; };
class RowsOfCards : public Cards, public testing::WithParamInterface<Rows> {};

TEST_P(RowsOfCards, CanAlwaysBeWon) {
    const auto [upper, lower, isRandom] = GetParam();
    auto& builder = Builder(PAIRS + R"(, "upperRowAmount": )" + std::to_string(upper) + R"(, "lowerRowAmount": )" + std::to_string(lower) +
                            R"(, "useRandomAmount": )" + (isRandom ? "true" : "false"));
    for (int seed = 0; seed < 60; ++seed) {
        The<Random>().Seed(std::uint64_t(seed));
        const auto parameters = builder.GetRandomParameters({});
        const auto level = world.Template("findconnections/Level").Instantiate();
        builder.ConfigureLevel(*level->Get<PrefabComponentsCache>(), parameters);
        const auto line = Row(*level, "UpperRow"), basket = Row(*level, "LowerRow");
        std::size_t goals = 0;
        for (const auto& card : basket) {
            const auto goal = card->Get<BcUpdateGoal>();
            // A lower card with no goal, or with a disabled one, is an extra that isn't counted;
            // the others each need exactly one partner of the same name in the upper row.
            if (!goal || !goal->IsEnabled()) continue;
            ++goals;
            EXPECT_EQ(1, std::ranges::count_if(line, [&](const auto& other) { return other->Object().name == card->Object().name; })) << "seed " << seed;
        }
        // With 3 cards above and 2 below, two goals are set: the shorter row decides.
        EXPECT_EQ(goals, std::min(line.size(), basket.size()));
        EXPECT_GE(goals, 1u);
        EXPECT_TRUE(isRandom || int(line.size()) == upper);
        std::vector<float> places;
        for (const auto& card : line) places.push_back(card->Object().position.x);
        // Sorted, because the cards can stand in any order while the places are listed from left
        // to right.
        std::ranges::sort(places);
        EXPECT_EQ(places, PLACES[line.size() - 1]);
        level->Destroy();
        world.Frame();
    }
}
INSTANTIATE_TEST_SUITE_P(All, RowsOfCards, testing::Values(Rows{1, 1, false}, Rows{2, 2, false}, Rows{3, 2, false}, Rows{2, 3, false}, Rows{3, 3, false},
                                                           Rows{3, 2, true}, Rows{3, 3, true}));

TEST_F(Cards, ComeAgainWhenAllWerePlayed) {
    auto& builder = Builder(PAIRS + R"(, "upperRowAmount": 3, "lowerRowAmount": 3)");
    PlayedMinigame played;
    std::set<std::string> signatures;
    // Three of four pairs make four different levels. The fifth draw has nothing new left and must
    // still give parameters, as the cast needs them.
    for (int i = 0; i < 5; ++i) {
        played.MinigameParameters.push_back(builder.GetRandomParameters(played));
        signatures.insert(dynamic_cast<const FindConnectionParameters&>(*played.MinigameParameters.back()).Signature);
    }
    // In a signature the two names of a pair are sorted and joined, so sun and bed give bedsun;
    // the pairs are sorted too, each with an underscore before it.
    EXPECT_THAT(signatures, ElementsAre("_antcat_axekey_bedsun", "_antcat_axekey_eggfox", "_antcat_bedsun_eggfox", "_axekey_bedsun_eggfox"));
}

TEST(CardCombinations, AreCounted) {
    EXPECT_EQ(1, FindConnectionLevelBuilder::GetUniqueCombinations(7, 0));
    // 7 * 6 / 2 = 21; choosing none counts as one way, choosing more than there are as none.
    EXPECT_EQ(21, FindConnectionLevelBuilder::GetUniqueCombinations(7, 2));
    EXPECT_EQ(0, FindConnectionLevelBuilder::GetUniqueCombinations(2, 3));
}

// A builder's settings and a part of the fault that must be told for them. When words is empty, no
// fault at all may be told.
struct Fault { const char *settings, *words; };
class FaultyCards : public Cards, public testing::WithParamInterface<Fault> {};

TEST_P(FaultyCards, AreTold) {
    std::vector<std::string> told;
    Builder(GetParam().settings).Check([&](std::string fault) { told.push_back(std::move(fault)); });
    if (*GetParam().words) EXPECT_THAT(told, Contains(HasSubstr(GetParam().words)));
    else EXPECT_THAT(told, IsEmpty());
}
// A macro and not a constant, because only literals are joined with their neighbours by the
// compiler, as the const char pointers in Fault need.
#define A_PAIR R"({ "First": "pictures/sun", "Second": "pictures/bed" })"
// Four copies of the same pair still lack pairs, so repeating one doesn't help.
INSTANTIATE_TEST_SUITE_P(All, FaultyCards, testing::Values(
    Fault{R"("plannedLevelCountPerSession": 1, "pairsPool": [)" A_PAIR "]", ""},
    Fault{R"("plannedLevelCountPerSession": 0, "pairsPool": [ { "First": "pictures/sun" } ])", "should contain cards"},
    Fault{R"("pairsPool": [)" A_PAIR "]", "Add more pairs"},
    Fault{R"("pairsPool": [)" A_PAIR "," A_PAIR "," A_PAIR "," A_PAIR "]", "Add more pairs"},
    Fault{R"("plannedLevelCountPerSession": 1, "upperRowAmount": 2, "pairsPool": [)" A_PAIR "]", "Add more unique cards"},
    Fault{R"("plannedLevelCountPerSession": 1, "pairsPool": [)" A_PAIR R"(], "uniqueCards": ["pictures/bed"])", "can't also be on pairs"},
    Fault{R"("plannedLevelCountPerSession": 1, "pairsPool": [)" A_PAIR R"(], "uniqueCards": ["pictures/a_b"])", "No underscores"}));
