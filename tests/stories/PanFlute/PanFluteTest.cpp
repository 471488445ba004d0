// Worms get mixed up, and a child puts them in a row.
#include "engine/draw/SortingGroup.h"
#include "engine/draw/Sprite.h"
#include "game/minigames/panflute/OrderedItemHandler.h"
#include "tests/tools/GameStory.h"
#include "tests/tools/Hand.h"

using namespace KivoWorld::Playables::CategoryGames::PanFlute;

class PanFluteStory : public GameStory {
protected:
    PanFluteStory() : GameStory("PanFlute") {}

    // Looked up on each call, so the helpers follow the level that is being played.
    static OrderedItemHandler& Row() { return *Level().GetBelow<OrderedItemHandler>(); }
    void UntilMixed() {
        // Out of order isn't enough: while the sequence still plays, the worms aren't ready to be
        // carried.
        player->Until([] { return !Row().CheckOrder() && !Row().IsItemSequencePlaying(); }, 12);
        player->Wait(1.5);
    }
    /// Carries the worm before or behind the one that has the place now, where the row makes room.
    void Put(std::size_t worm, int place) {
        const auto& item = *Row().Items()[worm];
        const SceneObject& slot = *Row().Get<SlotPositioner>()->Slots()[std::size_t(place)];
        // Towards a lower place the worm is held before the slot, else behind it. A worm at place
        // 3 that goes to 1 gets -0.35, one that goes from 0 to 2 gets 0.35.
        const float beside = place < Row().Places()[worm] ? -0.35f : 0.35f;
        player->Press(PixelOf(item.HintPoint->Object()));
        player->Wait(0.1);
        for (int i = 0; i < 3; ++i) {                   // the holes spread meanwhile
            // The slot's pixels are worked out anew in each step, because the slots move while the
            // worm hangs above them. A single move would aim at where the hole was.
            player->Move(*The<Stage>().ToPixels(slot, Vec3(beside, 2, 0)));
            player->Wait(0.3);
        }
        // A carried worm needs a higher order than the front of the hole, or it would look as if
        // it were stuck inside.
        EXPECT_GT(item.Get<SortingGroup>()->order, slot.Find("Front")->Get<Sprite>()->order) << "in no hole";
        player->Shoot("carried");
        player->Lift();
        player->Wait(0.8);
    }
    void Solve() {
        // Fills the places from the first one on and stops as soon as the row is right. If the
        // others move up, places {2, 0, 1} become {0, 1, 2} with a single Put.
        for (std::size_t i = 0; i < Row().Items().size() && !Row().CheckOrder(); ++i)
            if (Row().Places()[i] != int(i)) Put(i, int(i));
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, PanFluteStory, testing::Values(30, 60));

TEST_P(PanFluteStory, ThreeRowsWithAMistake) {
    PlayThreeLevels([&](int level) {
        // The wait grows with the row: 5 worms get 2 s.
        player->Wait(0.4 * double(Row().Items().size()));
        player->Shoot("ordered" + std::to_string(level));
        UntilMixed();
        player->Shoot("mixed" + std::to_string(level));
        if (level == 2) {
            const auto before = Row().Places();
            // Places are indexed by worm, so the search goes backwards from place to worm. In {1,
            // 2, 0} worm 2 has the first place and worm 1 the last.
            const std::size_t worm = std::size_t(std::ranges::find(before, 0) - before.begin());
            const std::size_t last = std::size_t(std::ranges::find(before, int(before.size()) - 1) - before.begin());
            const Vec2 there = PixelOf(Row().Items()[last]->HintPoint->Object());
            player->Drag(PixelOf(Row().Items()[worm]->HintPoint->Object()), there, 1);      // right onto the one that has the place
            player->Wait(0.8);
            EXPECT_EQ(int(before.size()) - 1, Row().Places()[worm]);
        }
        // Finger 9 isn't lifted again, so the whole row must be solved while it lies there.
        if (level == 3) player->Press(Vec2(1275, 200), 9);                 // a thumb rests on the glass
        // CheckOrder ends this early. The limit of three rounds keeps a row that never comes right
        // from running for ever.
        for (int i = 0; i < 3 && !Row().CheckOrder(); ++i) Solve();
        EXPECT_TRUE(Row().CheckOrder());
        player->Wait(0.8);
        player->Shoot("sing" + std::to_string(level));
    });
    EXPECT_GT(Played(Item("GamePanFlute")), 0);
}

/// The holes stand close in a high window, and the worms are larger.
TEST_P(PanFluteStory, TheWindowIsTurned) {
    BeginAt(20);
    UntilMixed();
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720), Vec2(720, 1280)}) {
        player->app.Resize(window);
        player->Wait(0.5);
        for (const auto& worm : Row().Items()) EXPECT_TRUE(IsWhole(*worm->Get<Collider>())) << window.x << worm->Object().name;
    }
    const OrderedItem& held = *Row().Items().front();
    // The window changes its shape while the worm is in the hand; once it is let go, its scale
    // must be 1 again in each direction.
    player->Press(PixelOf(held.HintPoint->Object()));
    player->app.Resize({1280, 720});
    player->Wait(0.1);
    player->Lift();
    player->Wait(0.8);
    EXPECT_LT(distance(Vec3(1), held.Object().scale), 1e-3f) << "not squeezed";
    player->app.Resize({720, 1280});
    for (int i = 0; i < 3 && !Row().CheckOrder(); ++i) Solve();
    UntilNext("goal ");
}

TEST_P(PanFluteStory, AHandHelpsTheIdle) {
    using namespace KivoWorld::Playables;
    UntilMixed();
    // The visual may not be there yet, so it is checked before its finger is asked.
    player->Until([] { const auto hand = HintSystem::Instance()->Object().GetBelow<HintDragVisual>(); return hand && hand->_finger->IsActive(); }, 15);
    player->Shoot("hand");
    const auto& places = Row().Places();
    // Finds the first worm out of its place, then the one that sits there. In {0, 2, 1} that is
    // worm 1, and worm 2 holds place 1. The row must be mixed, or the search would run past its
    // end.
    int worm = 0;
    while (places[std::size_t(worm)] == worm) ++worm;
    const auto inItsPlace = std::size_t(std::ranges::find(places, worm) - places.begin());
    const Vec2 grip = PixelOf(Row().Items()[inItsPlace]->HintPoint->Object());
    player->Drag(grip, grip + Vec2(0, 300));                // let go in the air, it flies back
    player->Wait(1);
    const Way way = WhatTheHandShows(*player);
    // The hand's way has to start and end at the same height, so it doesn't begin where the worm
    // was dropped in the air.
    EXPECT_NEAR(way.at(0).y, way.back().y, 10) << "from hole to hole";
}
