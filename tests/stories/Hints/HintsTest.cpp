// A child who does nothing but what the hand shows wins.
#include "tests/tools/GameStory.h"
#include "tests/tools/Hand.h"

class HintsStory : public GameStory {
protected:
    HintsStory() : GameStory("FeedFish") {}
};
INSTANTIATE_TEST_SUITE_P(Fps, HintsStory, testing::Values(30));

TEST_P(HintsStory, WhoFollowsTheHandWins) {
    for (const char* scene : {"FeedFish", "Icebreaker", "TapBeats", "PanFlute", "Tangram", "TidyUpRoom"}) {
        start.scene = scene;
        Begin();
        for (int step = 0; step < 100 && heard.empty(); ++step) FollowTheHand(*player);
        EXPECT_TRUE(heard.starts_with("goal")) << scene;
    }
}
