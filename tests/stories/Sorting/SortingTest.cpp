// Rubbish goes into bins, and things back to their rooms. Children do it in order, in a hurry, or let others help.
#include "engine/core/Random.h"
#include "game/minigames/sorting/SortingLevel.h"
#include "game/minigames/sorting/TidyUpRooms.h"
#include "game/minigames/sorting/TrashSortingMoveCatcher.h"
#include "tests/tools/GameStory.h"

using namespace KivoWorld::Playables::CategoryGames::TrashSorting;

// What both sorting games share. They differ in the scene they are given; a thing and its place
// belong together when their TrashType is the same. The helpers ask the board anew at each call,
// because places come and go and things are taken while the test runs.
class Sorting : public GameStory {
protected:
    explicit Sorting(const char* scene) : GameStory(scene) { player->Wait(1); }

    static SortingLevel& Board() { return *Level().GetBelow<SortingLevel>(); }
    // Filters a copy, so the board's own list stays as it is. The result is a picture of this
    // moment: callers that have dropped something must ask again.
    static std::vector<Ref<TrashSortingTrash>> Waiting() {
        auto all = Board().Trashs();
        std::erase_if(all, [](const auto& trash) { return !trash->IsWaitingForRecycle(); });
        return all;
    }
    /// One that takes it, or one that doesn't. Null if there is none on the screen.
    static Ref<SortingPlace> PlaceFor(const TrashSortingTrash& trash, bool isRight = true) {
        const auto& places = Board().InScreen();
        // The inner comparison says whether the types match, the outer one whether that is what
        // was asked for. With isRight false, the first place of another type is found.
        const auto found = std::ranges::find_if(places, [&](const auto& place) { return (place->TrashType() == trash.TrashType()) == isRight; });
        return found == places.end() ? nullptr : *found;
    }
    // Carries the thing to the node where this place takes it, which depends on the thing, and not
    // simply to the middle of the place.
    void Bring(TrashSortingTrash& trash, SortingPlace& place, double seconds = 0.4) { Carry(trash.Object(), place.EatNode(trash), seconds); }
    // Takes the first thing whose place is on the screen. Those whose place is still away are
    // passed over and get their turn in a later call.
    void BringNext() {
        for (const auto& trash : Waiting())
            if (const auto place = PlaceFor(*trash)) return Bring(*trash, *place);
        FAIL() << "nothing can be sorted";
    }
    void SortAll() {
        while (!Waiting().empty()) {
            BringNext();
            player->Wait(0.6);
            player->Shoot("taken");
            player->Wait(2);                            // others have taken their places
        }
    }

    // In the second level one thing is first brought to a wrong place, before anything is sorted.
    // So the score must still be 0 afterwards, and the thing must lie where it was, in its full
    // size.
    void PlayASession(Type type) {
        PlayThreeLevels([&](int level) {
            EXPECT_EQ(int(Waiting().size()), Tracker().Goal());
            player->Shoot("level" + std::to_string(level));
            if (level == 2) {
                auto& trash = *Waiting().front();
                // A copy of the place, taken before the drag, to measure against when the thing is
                // back.
                const Vec3 home = trash.Object().position;
                Bring(trash, *PlaceFor(trash, false));
                player->Wait(0.3);
                player->Shoot("wrong");
                player->Wait(2);
                EXPECT_LT(distance(home, trash.Object().position), 1e-3f);
                EXPECT_EQ(Vec3(1), Vec3(trash.Object().scale));
                EXPECT_EQ(0, Tracker().Score());
            }
            SortAll();
        });
        // The comparison gives true or false, so this holds for any number of played games above
        // zero.
        EXPECT_EQ(1, Played(type) > 0);
    }
    /// Drops that come too soon, and wrong ones between them, wherever a place stands or flies just then.
    void HurryThrough() {
        Random hand(11);
        for (int drops = 0; !Waiting().empty(); ++drops) {
            // Each drop counts, also a wrong one or a round in which no place was found, so the
            // loop ends even if things can't be taken any more.
            ASSERT_LT(drops, 200) << "it can't be won any more";
            const auto waiting = Waiting();
            const auto trash = waiting[std::size_t(hand.Between(0, int(waiting.size())))];
            // About seven drops in ten aim at a right place, the others at a wrong one. If there
            // is none of that kind on the screen, the next line aims at one that is off it.
            auto place = PlaceFor(*trash, hand.Chance(0.7f));
            if (!place && !Board().OutOfScreen().empty()) place = Board().OutOfScreen().back();      // the one that has just left
            if (place) Bring(*trash, *place, 0.3);
            player->Wait(hand.Between(0.0f, 0.5f));
        }
        // The last thing can be taken before the goal is announced, so the story waits for the
        // word.
        player->Until([&] { return heard.find("goal") != std::string::npos; });
    }
};

// A class of its own for each game, since the two are instantiated as separate suites with the
// same frame rates.
class Rubbish : public Sorting {
protected:
    Rubbish() : Sorting("TrashSorting") {}
};
class TidyRoom : public Sorting {
protected:
    TidyRoom() : Sorting("TidyUpRoom") {}
};
INSTANTIATE_TEST_SUITE_P(Fps, Rubbish, testing::Values(30, 60));
INSTANTIATE_TEST_SUITE_P(Fps, TidyRoom, testing::Values(30, 60));

TEST_P(Rubbish, ThreeLevelsWithOneMistake) { PlayASession(Item("GameTrashSorting")); }
TEST_P(TidyRoom, ThreeLevelsWithOneMistake) { PlayASession(Item("GameTidyUpRoom")); }

TEST_P(Rubbish, AHandHelpsTheIdle) { WatchTheHand({640, 100}); }
TEST_P(TidyRoom, AHandHelpsTheIdle) { WatchTheHand({640, 60}); }

TEST_P(Rubbish, HastyHandsWinToo) {
    BeginAt(20);
    // Without places off the screen, the hurried drops at places that are away would never be
    // tried.
    EXPECT_FALSE(Board().OutOfScreen().empty());
    HurryThrough();
}
TEST_P(TidyRoom, HastyHandsWinToo) {
    BeginAt(20);
    EXPECT_FALSE(Board().OutOfScreen().empty());
    HurryThrough();
}

// Each pair is looked at in both orders, because the check asks whether the middle of one lies
// within the collider of the other, and that can hold one way round only. Things that something
// carries are left out.
TEST_P(TidyRoom, NoThingCoversAnother) {
    start.size = {720, 1280};
    for (start.seed = 1; start.seed <= 30; ++*start.seed) {
        BeginAt(20);
        const auto lying = Waiting();
        for (const auto& one : lying)
            for (const auto& other : lying)
                EXPECT_TRUE(one == other || one->IsBeenCatch() || other->IsBeenCatch() || !one->CacheCollider()->Contains(Vec2(other->Object().WorldPosition())))
                    << other->Object().name << " below " << one->Object().name << ", seed " << *start.seed;
    }
}

/// Also in a large one, where the middle of the next is nearer.
TEST_P(TidyRoom, ARoomTakesItsThingsUnderItsCeiling) {
    start.size = {720, 1280};
    for (start.seed = 1; start.seed <= 4; ++*start.seed) {
        BeginAt(10);
        player->Wait(1);
        for (const auto& trash : Waiting()) {
            const auto place = PlaceFor(*trash);
            // A thing whose room isn't on the screen can't be brought yet, and one that is being
            // carried doesn't lie still.
            if (!place || trash->IsBeenCatch()) continue;
            const Box room = place->Get<Collider>()->Bounds();
            // The point is a tenth of the way across the room and nine tenths of the way up, so
            // close under the ceiling. It is turned from world into level coordinates first,
            // because ToPixels() is given the level as its reference.
            player->Drag(PixelOf(trash->Object()), *The<Stage>().ToPixels(Level(), Level().FromWorld() * Vec3(room.At({0.1f, 0.9f}), 0)), 0.4);
            EXPECT_FALSE(trash->IsWaitingForRecycle()) << trash->Object().name << " in " << place->Object().name << ", seed " << *start.seed;
            player->Wait(0.8);
        }
    }
}

TEST_P(Rubbish, WhoseLoadIsInTheHandWaitsInATurnedWindowToo) {
    BeginAt(20);
    const auto waiting = Waiting();
    // Needs a level in which something is carried; the result is used without a check.
    SceneObject& load = (*std::ranges::find_if(waiting, &TrashSortingTrash::IsBeenCatch))->Object();
    // Looked up before the finger comes down, while the load is known to hang below its carrier.
    SceneObject& critter = load.GetAbove<TrashSortingMoveCatcher>()->Object();
    player->Press(PixelOf(load));
    player->Move(PixelOf(load) + Vec2(0, 100));
    player->Wait(0.2);
    player->app.Resize({720, 1280});
    player->Wait(0.1);
    // Read a tenth of a second after the turn, so that the move to the new window isn't taken for
    // walking. From here on it must stand still for half a second with the finger down.
    const Vec3 place = critter.position;
    player->Wait(0.5);
    EXPECT_EQ(place, critter.position);
    EXPECT_TRUE(Box({0, 0}, The<Stage>().size).Has(PixelOf(critter)));
    player->Lift();
    player->Wait(2);
    // Once the finger is lifted it must go on, or the waiting would never end.
    EXPECT_NE(place, critter.position);
}

/// Upright, and back again: all of it is still there to be taken.
TEST_P(Rubbish, TheWindowIsTurned) {
    BeginAt(20);
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720), Vec2(720, 1280)}) {
        // Each thing is offered to a wrong place first and has two seconds to get home. So the
        // turn also meets things that have been moved and have come back, not just untouched ones.
        for (const auto& trash : Waiting()) {               // also what has been spat out
            Bring(*trash, *PlaceFor(*trash, false));
            player->Wait(2);
        }
        player->app.Resize(window);
        player->Wait(2);
        for (const auto& trash : Waiting()) EXPECT_TRUE(IsWhole(*trash->CacheCollider())) << trash->Object().name << " in a window of " << window.x;
        for (const auto& place : Board().InScreen()) EXPECT_TRUE(IsWhole(*place->Get<Collider>())) << place->Object().name << " in a window of " << window.x;
        player->Shoot(window.x > window.y ? "lying" : "upright");
        // One thing is sorted in each window, to show that taking works there and not only that
        // all is in sight.
        BringNext();
        player->Wait(2.6);
    }
    SortAll();
    EXPECT_NE(heard.find("goal"), std::string::npos);
}

TEST_P(Rubbish, EachThingCanBeSeenAndTaken) {
    for (start.seed = 1; start.seed <= 15; ++*start.seed) {
        BeginAt(20);
        // The level begins in the first size and is then turned without a new beginning, so the
        // second pass checks a level that had to rearrange itself.
        for (const Vec2& window : {start.size, Vec2(720, 1280)}) {
            player->app.Resize(window);
            player->Wait(0.2);
            const std::string where = ", seed " + std::to_string(*start.seed) + ", window of " + std::to_string(int(window.x));
            for (const auto& trash : Waiting()) {
                if (trash->IsBeenCatch()) continue;
                const Box one = trash->CacheCollider()->Bounds();
                // The middle of a lying thing must be lower than each place on the screen, or it
                // would hide that place.
                for (const auto& place : Board().InScreen())
                    EXPECT_LT(one.Middle().y, place->Object().WorldPosition().y) << trash->Object().name << " covers " << place->Object().name << where;
                for (const auto& other : Waiting()) {
                    if (trash == other || other->IsBeenCatch()) continue;
                    const Box two = other->CacheCollider()->Bounds();
                    // The size of the overlap, with each side held at zero or more; otherwise two
                    // negative sides would multiply to a positive area. Boxes from (0, 0) to (2,
                    // 2) and from (1.5, 1) to (3, 3) share 0.5 x 1 = 0.5, which is below a quarter
                    // of the first, 1. Pairs come up in both orders, so the smaller thing sets the
                    // stricter limit.
                    const Vec2 shared = max(Vec2(0), min(one.to, two.to) - max(one.from, two.from));
                    EXPECT_LT(shared.x * shared.y, 0.25f * one.Size().x * one.Size().y) << trash->Object().name << " and " << other->Object().name << where;
                }
            }
        }
    }
}

/// What drives about stays in sight, and hides nothing that lies there.
TEST_P(TidyRoom, AToyWithALoadHidesNothing) {
    start.size = {720, 1280};
    for (start.seed = 1; start.seed <= 9; ++*start.seed) {
        BeginAt(20);
        // Twenty looks, 0.3 seconds apart, follow the toys for six seconds of their way.
        for (int moment = 0; moment < 20; ++moment) {
            player->Wait(0.3);
            for (const auto& toy : Level().GetAllBelow<TrashSortingMoveCatcher>()) {
                // Each toy is expected to have a load; it is used without asking.
                const auto load = toy->Object().GetBelow<TrashSortingTrash>();
                EXPECT_TRUE(IsWhole(*load->CacheCollider())) << load->Object().name << ", seed " << *start.seed;
                // Things that are carried themselves are left out. For the others it is enough
                // that their middle is free of the load's box, so a touch at the rim is allowed.
                for (const auto& trash : Waiting())
                    EXPECT_TRUE(trash->IsBeenCatch() || !load->CacheCollider()->Bounds().Has(trash->CacheCollider()->Bounds().Middle()))
                        << trash->Object().name << " behind " << load->Object().name << ", seed " << *start.seed;
            }
        }
    }
}

TEST_P(Rubbish, AThingIsOnItsWayHomeWhenTheWindowTurns) {
    // The same thing is followed through the turn, so it is held by reference and not looked up
    // again.
    const auto& trash = *Waiting().front();
    player->Drag(PixelOf(trash.Object()), Vec2(640, 690), 0.3);
    // A tenth of a second is short enough to catch the thing between the drop and its home; the
    // next line makes sure of that before the window turns.
    player->Wait(0.1);
    EXPECT_FALSE(trash.IsInOriginPosition());
    player->app.Resize({720, 1280});
    player->Wait(0.3);
    EXPECT_TRUE(trash.IsInOriginPosition()) << "hand and helper know it again";
}

/// Somebody brings a thing, and goes home once it is taken, or once the window is turned.
TEST_P(Rubbish, TheHelperHoldsSomethingOut) {
    const auto helper = Board().Object().GetBelow<TrashSortingCharacter>();
    const Vec3 home = helper->Object().position;
    // Asks each time what hangs below the helper, so it turns null as soon as the thing is let go.
    const auto held = [&] { return helper->Object().GetBelow<TrashSortingTrash>(); };
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720)}) {
        player->Until([&] { return bool(held()); }, 25);
        // Kept apart from held(), which finds nothing after the turn, while the thing itself must
        // still be there and whole.
        const Ref<TrashSortingTrash> trash = held();
        player->app.Resize(window);
        player->Wait(1);
        EXPECT_LT(distance(helper->Object().position, home), 0.01f);
        EXPECT_FALSE(held());
        EXPECT_TRUE(IsWhole(*trash->CacheCollider()));
        EXPECT_EQ(Vec3(1), trash->Draggable()->OriginalScale()) << "else a finger mirrors or shrinks it";
    }
    player->Until([&] { return bool(held()); }, 25);
    player->Shoot("held");
    const Ref<TrashSortingTrash> trash = held();
    const auto waiting = Waiting();
    // Looks for another thing whose place is on the screen. It is moved to just above the helper's
    // own position and then dragged from there.
    const auto covered = std::ranges::find_if(waiting, [&](const auto& one) { return one != trash && PlaceFor(*one); });
    ASSERT_NE(covered, waiting.end());
    (*covered)->Object().SetWorldPosition(Vec3(Vec2(helper->Object().WorldPosition()) + Vec2(0, 0.4), (*covered)->Object().WorldPosition().z));
    Bring(**covered, *PlaceFor(**covered));
    player->Wait(1);
    EXPECT_FALSE((*covered)->IsWaitingForRecycle()) << "what the helper stands on can be taken";
    // Now the thing in the helper's hands is brought away too, which must send the helper home
    // without a turn of the window.
    Bring(*trash, *PlaceFor(*trash));
    player->Until([&] { return distance(helper->Object().position, home) < 0.01f; }, 10);
    EXPECT_FALSE(trash->IsWaitingForRecycle());
}

/// Whoever furnishes a room puts things below their places, which then tell them where they belong.
TEST_P(TidyRoom, PlacesStampWhatLiesBelowThem) {
    const auto place = Board().InScreen().front()->Object().GetBelow<KivoWorld::Playables::CategoryGames::TidyUpRoom::TidyUpRoomItemPosition>();
    TrashSortingTrash& thing = *Waiting().front();
    // Set to -1 first, so that the equal numbers at the end show a stamp given since then.
    thing.PositionId = -1;
    thing.Object().SetParent(place->Object());
    // The question for the attached items comes before the look at the number, and the thing must
    // be among them merely because it hangs below the place.
    EXPECT_THAT(place->GetAllAttachedItems(), testing::Contains(Ref(thing)));
    EXPECT_EQ(place->PositionId(), thing.PositionId);
}
