// A child who does nothing but what the hand shows wins, also one who turns the window over and over, and one who errs.
#include "game/presentation/sound/SoundManagerGame.h"
#include "tests/tools/GameStory.h"
#include "tests/tools/Hand.h"
#include <set>

using namespace KivoWorld::Playables;

/// Here nothing is called wrong, or not what is done with another thing at the place that the hand shows.
static const std::set<std::string> KNOW_NO_MISTAKES{"Memory", "PanFlute", "PuffyPenguin", "Shapes", "SwipeMaze", "TracingLetters", "TracingNumbers"};

class HintsStory : public GameStory {
protected:
    HintsStory() : GameStory("FeedFish") {}

    /// Until the level is won. What the hand has shown is never called wrong.
    void FollowTheHandToTheEnd(bool turnsTheWindow = false) {
        for (int step = 0; step < 150 && heard.empty(); ++step) {
            const Way way = WhatTheHandShows(*player);
            auto& points = *PlayerSkillPointsToAdd::Instance();
            points.ResetBetweenLevel();
            Go(*player, way);
            EXPECT_GE(points.ClampSkillByBounds(), 0) << start.scene;
            if (turnsTheWindow && step % 5 == 4) player->app.Resize(The<Stage>().IsHigh() ? Vec2(1280, 720) : Vec2(720, 1280));
        }
        EXPECT_TRUE(heard.starts_with("goal")) << start.scene;
        player->Shoot("end");
    }

    /// Does with something else what the hand shows, until the game calls it wrong. False if it never does.
    bool Err() {
        player->Until([] { return HintSystem::Instance()->CanHint(); }, 30);
        const Way way = WhatTheHandShows(*player);
        auto& points = *PlayerSkillPointsToAdd::Instance();
        const bool isPainting = bool(HintSystem::Instance()->Object().GetBelow<HintSwipeVisual>(true));
        std::vector<Vec2> places{{640, 10}};
        for (const auto& thing : Level().GetAllBelow<Collider>())
            if (const Vec2 place(Camera::Main()->ToScreen(Vec3(thing->Bounds().Middle(), 0))); distance(place, way.front()) > 50) places.push_back(place);
        for (const Vec2& place : places) {
            points.ResetBetweenLevel();
            Way other = way;
            if (isPainting) player->Tap(place);           // another colour
            else other.front() = place;
            Go(*player, other);
            if (points.ClampSkillByBounds() < 0) return true;
            if (!heard.empty()) return false;
        }
        return false;
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, HintsStory, testing::Values(30));

TEST_P(HintsStory, WhoFollowsTheHandWins) {
    for (const std::string& game : GAMES) {
        start.scene = game;
        Begin();
        FollowTheHandToTheEnd(true);
    }
}

TEST_P(HintsStory, TheHandLeadsOutOfMistakes) {
    for (const std::string& game : GAMES) {
        start.scene = game;
        BeginAt(100);
        const bool hasErred = Err();
        EXPECT_TRUE(hasErred || KNOW_NO_MISTAKES.contains(game)) << game;
        FollowTheHandToTheEnd();
    }
}

/// Wherever wild hands have left things, the hand leads on. Penguins stand in each other's way, and in that of snowmen.
TEST_P(HintsStory, WildHandsLeaveAWay) {
    for (const std::string& game : GAMES)
        for (start.seed = 1; *start.seed <= (game == "PuffyPenguin" ? 16 : 1); ++*start.seed) {
            start.scene = game;
            start.size = *start.seed % 2 ? Vec2(1280, 720) : Vec2(720, 1280);
            BeginAt(100);
            Scribble(15, *start.seed);
            for (int step = 0; step < 150 && heard.empty(); ++step) FollowTheHand(*player);
            EXPECT_FALSE(heard.empty()) << game << ", seed " << *start.seed;
        }
}

/// A child who lets go too early, and touches the picture at once, sees the hand again, also with a thumb on the glass.
TEST_P(HintsStory, TheHandStaysWillingToHelp) {
    for (const char* scene : {"FeedFish", "DumplingDash", "Tangram"}) {
        start.scene = scene;
        Begin();
        player->Press(Vec2(1275, 200), 9);
        for (int time = 0; time < 5; ++time) {
            const auto finger = [] {
                const auto visual = HintSystem::Instance()->Object().GetBelow<HintDragVisual>();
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

/// What to do is said once more. A touch that is answered at once sounds once.
TEST_P(HintsStory, WhoWaitsIsToldAgain) {
    start.scene = "HideAndSeek";
    Begin();
    const auto isHeard = [](const char* sound) { return [sound] { return KivoWorld::Presentation::SoundManagerGame::Instance()->IsSoundPlaying(sound); }; };
    player->Until(isHeard("where"), 3);
    player->Until([&] { return !isHeard("where")(); }, 8);
    player->Until(isHeard("where"), 35);
    player->Tap(WhatTheHandShows(*player).front());
    for (int frame = 0; frame < GetParam() / 2; ++frame) {
        EXPECT_FALSE(isHeard("touch")());
        player->Frame();
    }
}
