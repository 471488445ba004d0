// A child who does nothing but what the hand shows wins.
#include "common/input/KivInput.h"
#include "game/playables/loop/HintSystem.h"
#include "tests/tools/GameStory.h"

using namespace KivoWorld::Playables;

class HintsStory : public GameStory {
protected:
    HintsStory() : GameStory("FeedFish") {}

    /// Does what the hand shows now, if it shows anything.
    void Follow() {
        const auto hints = HintSystem::Instance();
        if (KivInput::Instance()->IsEnableInput()) hints->InstantlyDisplayHint();
        player->Frame();
        const auto drag = hints->Object().GetBelow<HintDragVisual>(true);
        const auto tap = hints->Object().GetBelow<HintTapVisual>(true);
        if (tap && tap->_finger->IsActive()) player->Tap(PixelOf(*tap->_finger));
        if (drag && drag->_finger->IsActive()) {
            const Vec2 from = PixelOf(*drag->_finger);
            player->Wait(0.5);                          // half of its way
            if (drag->_finger->IsActive()) player->Drag(from, from + (PixelOf(*drag->_finger) - from) * 2.0f, 0.5);
        }
        player->Wait(0.5);
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, HintsStory, testing::Values(30));

TEST_P(HintsStory, WhoFollowsTheHandWins) {
    for (const char* scene : {"FeedFish", "Icebreaker", "TapBeats", "PanFlute", "Tangram", "TidyUpRoom"}) {
        start.scene = scene;
        Begin();
        for (int step = 0; step < 100 && heard.empty(); ++step) Follow();
        EXPECT_TRUE(heard.starts_with("goal")) << scene;
    }
}
