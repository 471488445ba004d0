// One child hangs up the cards and errs once; another one only looks on for a while.
#include "game/minigames/findconnections/MatchedObject.h"
#include "game/playables/blocks/BcDraggable.h"
#include "tests/tools/GameStory.h"

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::FindConnections;

class FindConnections : public GameStory {
protected:
    FindConnections() : GameStory("FindConnections") { player->Wait(1.5); }
    // A card belongs to the place with the same index in the other row, so InBasket(0) goes to
    // OnLine(0), and any other pairing is a mistake.
    static SceneObject& OnLine(int index) { return *Level().Find("UpperRow/match_" + std::to_string(index)); }
    static SceneObject& InBasket(int index) { return *Level().Find("LowerRow/match_" + std::to_string(index)); }
    /// The easiest levels have two pairs.
    void HangAll() {
        for (const int i : {0, 1}) {
            Carry(InBasket(i), OnLine(i));
            player->Wait(1);
        }
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, FindConnections, testing::Values(30, 60));

TEST_P(FindConnections, ThreeLevelsWithOneMistake) {
    PlayThreeLevels([&](int level) {
        EXPECT_EQ(2, Tracker().Goal());
        if (level == 2) {
            const SceneObject& card = InBasket(0);
            const Vec3 home = card.position;
            // Card 0 on place 1 is wrong. It has to be back in the basket before HangAll takes it
            // from there.
            Carry(card, OnLine(1));
            player->Wait(0.8);
            EXPECT_LT(distance(home, card.position), 1e-3f);
            EXPECT_EQ(0, Tracker().Score());
        }
        HangAll();
    });
    Begin();
    // A level without mistakes brings four points for its two pairs, and the mistake in the second
    // one takes a point: 11 in all.
    EXPECT_EQ(4 + 3 + 4, Skill("GameFindConnections"));
    EXPECT_EQ(3, Played(Item("GameFindConnections")));
}

TEST_P(FindConnections, AHandHelpsTheIdle) {
    WatchTheHand({640, 300});
    HangAll();
    UntilNext("start ");
    // The hint takes two of the four points once, though the hand was shown twice.
    EXPECT_EQ(4 - 2, Skill("GameFindConnections")) << "it was the same hint twice";
}

TEST_P(FindConnections, OneCardAtATime) {
    const auto isHeld = [](SceneObject& card) { return card.Get<BcDraggable>()->IsBeingDragged(); };
    SceneObject &first = InBasket(0), &second = InBasket(1);
    player->Press(PixelOf(first), 0);
    // The second finger comes while the first still holds its card, and must not pick up another.
    player->Press(PixelOf(second), 1);
    player->Wait(0.2);
    EXPECT_TRUE(isHeld(first));
    EXPECT_FALSE(isHeld(second));
    player->Lift(0);
    player->Lift(1);
    player->Wait(1);
    // The same finger takes the same card once the first is free, which shows that it was refused
    // only because of the other finger.
    player->Press(PixelOf(second), 1);
    player->Wait(0.2);
    EXPECT_TRUE(isHeld(second));
}
