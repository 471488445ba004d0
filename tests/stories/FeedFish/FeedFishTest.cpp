// One child feeds the fish and errs once; another one only looks on for a while.
#include "game/minigames/feedfish/DraggableToMatchGroup.h"
#include "game/playables/blocks/BcDraggable.h"
#include "tests/tools/GameStory.h"

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::FeedFish;

class FeedFish : public GameStory {
protected:
    FeedFish() : GameStory("FeedFish") { player->Wait(1); }
    static std::vector<Ref<DraggableToMatchLoader>> Fish() { return Level().GetBelow<DraggableToMatchGroup>()->CachedObjects(); }
    // The net follows from the fish's own slot, and several fish may share one.
    static SceneObject& Net(const DraggableToMatchLoader& fish) { return fish.SlotToMatch()->Object(); }
    // Fish that are already in their net are carried there again, so tests may call this after a
    // first one was fed.
    void FeedAll() {
        for (const auto& fish : Fish()) {
            Carry(fish->Object(), Net(*fish));
            player->Wait(1);
        }
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, FeedFish, testing::Values(30, 60));

TEST_P(FeedFish, ThreeLevelsWithOneMistake) {
    int points = 0;
    PlayThreeLevels([&](int level) {
        const auto fish = Fish();
        const int count = int(fish.size());
        EXPECT_EQ(count, Tracker().Goal());
        if (level == 2) {
            SceneObject& piece = fish.front()->Object();
            // Looks for a fish that belongs in another net than the first one. The result is used
            // unchecked, so the second level needs at least two nets.
            const auto wrong = std::ranges::find_if(fish, [&](const auto& other) { return other->SlotToMatch() != fish.front()->SlotToMatch(); });
            const Vec3 home = piece.position;
            Carry(piece, Net(**wrong));
            player->Wait(0.8);
            // The piece has to be back at its old place before FeedAll carries it to the right
            // net.
            EXPECT_LT(distance(home, piece.position), 1e-3f);
            EXPECT_EQ(0, Tracker().Score());
        }
        // Each fish brings a point, the mistake takes one, and a level brings four at most. The
        // point is taken before the limit applies: with five fish, the level with the mistake
        // still brings 4, with three it brings 2.
        points += std::min(level == 2 ? count - 1 : count, 4);
        FeedAll();
    });
    Begin();
    EXPECT_EQ(points, Skill("GamePickCorrect"));
    EXPECT_EQ(3, Played(Item("GamePickCorrect")));
}

/// The sea gets deep, and flat again: who is not fed yet swims where fingers are.
TEST_P(FeedFish, TheWindowIsTurned) {
    BeginAt(20);
    auto fish = Fish();
    Carry(fish.front()->Object(), Net(*fish.front()));
    player->Wait(1);
    // The fed fish is in its net and no longer has to be within reach.
    fish.erase(fish.begin());
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720), Vec2(720, 1280)}) {
        player->app.Resize(window);
        player->Wait(0.2);
        player->Shoot(window.x > window.y ? "lying" : "upright");
        for (const auto& one : fish) EXPECT_TRUE(IsWhole(*one->Get<Collider>())) << one->Object().name << " in a window of " << window.x;
    }
    for (const auto& one : fish) {
        Carry(one->Object(), Net(*one));
        player->Wait(0.1);
        // Swaps width and height, so each fish meets the turn the other way round from the one
        // before: 720 by 1280 becomes 1280 by 720, and then back.
        player->app.Resize({The<Stage>().size.y, The<Stage>().size.x});         // the net goes elsewhere before the fish is in it
        player->Wait(1);
        // Measured against where the net is now, so a fish that went on to the old place is
        // noticed.
        EXPECT_TRUE(Net(*one).Get<Collider>()->Contains(Vec2(one->Object().WorldPosition()))) << one->Object().name;
    }
    EXPECT_NE(heard.find("goal"), std::string::npos);
}

TEST_P(FeedFish, NobodyCoversAnotherWhenTheSeaGetsFlat) {
    start.size = {720, 1280};
    // The seed is optional, hence the star for counting it up. Each of the eight seeds starts a
    // new game with its own arrangement of fish.
    for (start.seed = 1; start.seed <= 8; ++*start.seed) {
        BeginAt(20);
        player->app.Resize({1280, 720});
        player->Wait(0.2);
        // Goes through the pairs in both orders, since a large fish may cover the middle of a
        // small one without the reverse being true.
        for (const auto& one : Fish())
            for (const auto& other : Fish())
                EXPECT_TRUE(one == other || !one->Get<Collider>()->Contains(Vec2(other->Object().WorldPosition())))
                    << one->Object().name << " covers " << other->Object().name << ", seed " << *start.seed;
    }
}

TEST_P(FeedFish, WhoIsTakenWhileItGrowsIsAsLargeAsTheOthers) {
    Begin();
    const auto fish = Fish().front();
    SceneObject& body = fish->Object();
    // Waits until the fish is partly grown, so that the drag begins in the middle of its growth.
    player->Until([&] { return body.scale.x > 0.4f; });
    player->Drag(PixelOf(body), Vec2(640, 500), 0.1);
    player->Wait(2);
    EXPECT_LT(distance(fish->ChosenScale(), body.scale), 1e-3f);
}

TEST_P(FeedFish, AHandHelpsTheIdle) {
    WatchTheHand({640, 100});
    // Counted before feeding, as the next level brings fish of its own.
    const int count = int(Fish().size());
    FeedAll();
    UntilNext("start ");
    // The fish that was hinted at brings no point, however often the hand came: four fish bring 3,
    // six bring 4 because of the limit.
    EXPECT_EQ(std::min(count - 1, 4), Skill("GamePickCorrect")) << "it was the same hint twice";
}
