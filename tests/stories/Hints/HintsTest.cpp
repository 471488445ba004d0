// A child who does nothing but what the hand shows wins, also one who turns the window over and over.
#include "tests/tools/GameStory.h"
#include "tests/tools/Hand.h"

class HintsStory : public GameStory {
protected:
    HintsStory() : GameStory("FeedFish") {}
};
INSTANTIATE_TEST_SUITE_P(Fps, HintsStory, testing::Values(30));

TEST_P(HintsStory, WhoFollowsTheHandWins) {
    for (const char* scene : {"FeedFish", "Icebreaker", "TapBeats", "PanFlute", "Tangram", "TidyUpRoom", "DumplingDash", "PuffyPenguin", "HideAndSeek", "TrashSorting"}) {
        start.scene = scene;
        Begin();
        for (int step = 0; step < 100 && heard.empty(); ++step) {
            FollowTheHand(*player);
            if (step % 5 == 4) player->app.Resize(The<Stage>().IsHigh() ? Vec2(1280, 720) : Vec2(720, 1280));
        }
        EXPECT_TRUE(heard.starts_with("goal")) << scene;
    }
}

/// A child who lets go too early, and touches the picture at once, sees the hand again.
TEST_P(HintsStory, TheHandStaysWillingToHelp) {
    for (const char* scene : {"FeedFish", "DumplingDash", "Tangram"}) {
        start.scene = scene;
        Begin();
        for (int time = 0; time < 5; ++time) {
            const auto finger = [] {
                const auto visual = KivoWorld::Playables::HintSystem::Instance()->Object().GetBelow<KivoWorld::Playables::HintDragVisual>();
                return visual ? visual->_finger : nullptr;
            };
            player->Until([&] { return finger() && finger()->IsActive(); }, 20);
            const Vec2 piece = PixelOf(*finger());
            player->Drag(piece, piece + Vec2(40, 45), 0.3);
            player->Wait(0.1);
            player->Tap(Vec2(640, 20));
        }
    }
}
