// Differences are tapped, in the one picture or the other.
#include "game/minigames/differences/Difference.h"
#include "tests/tools/GameStory.h"

using namespace KivoWorld::Playables::CategoryGames::FindDifferences;

class FindDifferences : public GameStory {
protected:
    FindDifferences() : GameStory("FindDifferences") { player->Wait(1.5); }

    // Lists the differences of the current picture, found or not. The references turn empty when
    // that picture goes.
    static auto Differences() { return Level().GetAllBelow<DifferenceFoundAnimation>(); }
    void FindAll() {
        for (const auto& difference : Differences()) {
            if (!difference) return;                        // the last one was found, and another picture has come
            // Index 0 is tapped on the right, 1 on the left, 2 on the right again, so both
            // pictures have to answer.
            Tap(*difference->Object().Find(difference->Object().Index() % 2 ? "Left" : "Right"));
            player->Wait(1.1);
        }
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, FindDifferences, testing::Values(30, 60));

TEST_P(FindDifferences, ThreeLevelsWithOneMistake) {
    std::set<std::string> seen;
    PlayThreeLevels([&](int level) {
        EXPECT_TRUE(seen.insert(Level().name).second) << Level().name << " came twice";
        EXPECT_EQ(3, Tracker().Goal());
        player->Shoot("level" + std::to_string(level));
        if (level == 2) {
            // A tap beside the differences must not count as a find, so the score is still 0
            // afterwards.
            player->Tap(Vec2(640, 700));
            player->Wait(0.5);
            EXPECT_EQ(0, Tracker().Score());
        }
        FindAll();
        player->Shoot("found" + std::to_string(level));
    });
    EXPECT_EQ(3, Played(Item("GameFindDifferences")));
}

TEST_P(FindDifferences, MoreForThoseWhoCan) {
    // With 10 points there are four differences and with 20 there are six, against three for
    // beginners.
    for (const auto& [points, count] : {std::pair{10, 4}, {20, 6}}) {
        BeginAt(points);
        EXPECT_EQ(count, Tracker().Goal());
        FindAll();
        player->Shoot("all" + std::to_string(count));
        UntilNext("start ");
    }
}

TEST_P(FindDifferences, AHandHelpsTheIdle) {
    const auto isShown = [] { return KivoWorld::Playables::HintSystem::Instance()->Object().GetBelow<KivoWorld::Playables::HintTapVisual>()->_finger->IsActive(); };
    player->Until(isShown, 4);
    player->Tap(Vec2(640, 700));
    // Checked without any wait: even a tap that finds nothing has to hide the finger at once.
    EXPECT_FALSE(isShown());
}

TEST_P(FindDifferences, WildHandsLockNothing) {
    BeginAt(20);
    Scribble(15);
    // The scribbling may already have found everything, in which case only the end of the level is
    // awaited.
    if (heard.empty()) FindAll();
    player->Until([&] { return !heard.empty(); });
}
