/*
 * Builds pickers over lists of at most three items, draws from them and compares the outcome with
 * the rules of a cycle. The random kinds are drawn under fifty seeds, since one lucky order would
 * prove little, while the ordered kind is held to an exact sequence. The last test changes the
 * source and the remaining items between draws, because a picker refills from its source when
 * nothing remains.
 */
#include "common/tools/Pickers.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include <gmock/gmock.h>

using KivCommon::ListInTurn, KivCommon::RandomList, KivCommon::RandomListInTurn;
using testing::ElementsAre, testing::UnorderedElementsAre;

/// What a picker hands out in two cycles of a list of three.
template <template <class> class Picker> static std::vector<int> Draw(int seed, int count) {
    // Seeded before the picker is built, so that any random order made in its constructor also
    // depends on the seed.
    The<Random>().Seed(std::uint64_t(seed));
    Picker<int> picker({1, 2, 3});
    std::vector<int> drawn;
    while (count--) drawn.push_back(picker.GetAny());
    return drawn;
}

TEST(Pickers, HandOutEachItemOnceACycle) {
    World world;
    bool wasRepeated = false;
    for (int seed = 0; seed < 50; ++seed) {
        const auto plain = Draw<RandomList>(seed, 6), inTurn = Draw<RandomListInTurn>(seed, 30);
        // Six draws are two cycles; each three must hold 1, 2 and 3 in whatever order.
        EXPECT_THAT(std::vector(plain.begin(), plain.begin() + 3), UnorderedElementsAre(1, 2, 3));
        EXPECT_THAT(std::vector(plain.begin() + 3, plain.end()), UnorderedElementsAre(1, 2, 3));
        // These two draws meet at the border of the cycles: 1 2 3 followed by 3 1 2 is a repeat,
        // which the plain list may produce.
        wasRepeated |= plain[2] == plain[3];
        // Thirty draws cross nine such borders, and here no border may repeat an item.
        EXPECT_EQ(std::adjacent_find(inTurn.begin(), inTurn.end()), inTurn.end()) << "never twice running";
    }
    EXPECT_TRUE(wasRepeated);
}

TEST(Pickers, GoInOrderToo) {
    World world;
    const std::vector<char> letters{'A', 'B', 'C'};
    ListInTurn<char> picker(letters);
    std::string drawn;
    for (int i = 0; i < 11; ++i) drawn += picker.GetNext();
    // Not a plain counter modulo three: after ABC the expected order is ABAC, twice.
    EXPECT_EQ(drawn, "ABCABACABAC");
    EXPECT_EQ(picker.GetSourceItemByIndex(2), 'C');
    EXPECT_EQ(picker.GetSourceItemByIndex(-1), 0);
    EXPECT_EQ(picker.GetSourceItemByIndex(3), 0);
    EXPECT_EQ(picker.GetSourceItemIndex('B'), 1);
    // An absent item also gives 0, the same answer as for 'A'.
    EXPECT_EQ(picker.GetSourceItemIndex('X'), 0);
}

TEST(Pickers, CanBeChangedOnTheWay) {
    World world;
    std::vector<int> source{1, 2};
    RandomList<int> random(source);
    ListInTurn<int> inTurn(source);
    // Added after both pickers were built: their first cycle still holds 1 and 2 only, so with 1
    // removed the next draw must be 2.
    source.push_back(3);
    for (RandomList<int>* picker : {&random, static_cast<RandomList<int>*>(&inTurn)}) {
        picker->RemoveFromRemaining(1);
        EXPECT_EQ(picker->GetAny(), 2);
    }
    EXPECT_THAT(random.GetRemaining(), ElementsAre(1, 2, 3)) << "the owner's list, as it is now";
    // The refill leaves out 2, the item handed out last.
    EXPECT_THAT(inTurn.GetRemaining(), ElementsAre(1, 3));

    // Now 3 is the last one taken out, so the next refill leaves out 3 instead.
    inTurn.RemoveFromRemaining(1);
    inTurn.RemoveFromRemaining(3);
    EXPECT_THAT(inTurn.GetRemaining(), ElementsAre(1, 2));
    // A second 3 goes in and one comes out: a removal takes a single copy.
    random.AddToRemaining(3);
    random.RemoveFromRemaining(3);
    EXPECT_THAT(random.GetRemaining(), ElementsAre(1, 2, 3));

    // With one item the rule against repeats has to yield: 7 + 7 = 14.
    RandomListInTurn<int> single({7});
    EXPECT_EQ(single.GetAny() + single.GetAny(), 14);
    const std::vector<int> nothing;
    RandomList<int> empty(nothing);
    EXPECT_EQ(empty.GetAny(), 0);
    EXPECT_EQ(ListInTurn<int>(nothing).GetNext(), 0);
}
