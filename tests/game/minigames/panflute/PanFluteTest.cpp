// How worms make room for each other, and how they are mixed.
#include "game/minigames/panflute/OrderedItemHandler.h"
#include "game/minigames/panflute/PanFluteLevelBuilder.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables::CategoryGames::PanFlute;
using testing::ElementsAre;

// Checks how a row of worms closes up when one is moved, and that mixing a row changes its order.
TEST(PanFlute, WormsMoveUp) {
    // The second argument is the slot to fill: 1 goes to slot 3, while 2 and 3 move one slot down.
    EXPECT_THAT(OrderedItemHandler::MoveItemToOtherSlots({0, 1, 2, 3, 4}, 3, 1), ElementsAre(0, 2, 3, 1, 4));
    EXPECT_THAT(OrderedItemHandler::MoveItemToOtherSlots({0, 1, 2, 3, 4}, 0, 4), ElementsAre(4, 0, 1, 2, 3));
    EXPECT_THAT(OrderedItemHandler::MoveItemToOtherSlots({2, 1, 0}, 1, 1), ElementsAre(2, 1, 0));
}

TEST(PanFlute, AMixedRowIsNeverInOrder) {
    World world;
    for (const std::vector<int>& row : {std::vector{0, 1, 2}, std::vector{0, 1, 2, 3, 4, 5}})
        for (int i = 0; i < 50; ++i) {
            const auto mixed = SequenceGenerator::GetRandomizedSequence(row).SnapShots;
            ASSERT_EQ(3u, mixed.size());
            for (const auto& one : mixed) EXPECT_NE(row, one);
        }
}
