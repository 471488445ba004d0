// Guests ask for dumplings: one plate makes the number, or two together.
#include "engine/core/Random.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/minigames/dumplings/BcSlotCalculate.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include "tests/tools/GameStory.h"
#include "tests/tools/Hand.h"

using namespace KivoWorld::Playables;

// Works out the answer from what the level shows and serves it by dragging. The static helpers
// look everything up in the current level on each call, so they stay right when the next level has
// replaced the last.
class DumplingDash : public GameStory {
protected:
    DumplingDash() : GameStory("DumplingDash") { player->Wait(1); }

    static CountUpdater& Table() { return *Level().Get<PrefabComponentsCache>()->CountUpdater; }
    static BcSlotCalculate& Wanted() { return *Table().Slots.front()->Get<BcSlotCalculate>(); }
    // The number is read from the start of the plate's name; a name without one makes stoi throw.
    static int Number(const SceneObject& plate) { return std::stoi(plate.name); }
    static std::vector<Ref<SceneObject>> Plates() {
        auto plates = Table().Objects;
        std::erase_if(plates, [](const auto& plate) { return !plate->IsActive(); });
        return plates;
    }
    /// One plate if there is such a one, else two.
    static std::vector<Ref<SceneObject>> RightPlates() {
        // With plates 3, 5 and 4 and a total of 7, no single plate fits, 3 and 5 make 8, and 3 and
        // 4 are returned. Comparing the references keeps a plate from being paired with itself,
        // while two different plates with the same number may make a pair. The result is empty if
        // nothing fits.
        const auto plates = Plates();
        const int total = Wanted().SlotCountValue();
        for (const auto& plate : plates)
            if (Number(*plate) == total) return {plate};
        for (const auto& first : plates)
            for (const auto& second : plates)
                if (first != second && Number(*first) + Number(*second) == total) return {first, second};
        return {};
    }
    void Serve(const SceneObject& plate) {
        Carry(plate, Wanted().Object());
        player->Wait(1);
    }
    void ServeRight() {
        // Chosen once, before the first plate goes: RightPlates compares with the whole number and
        // keeps no account of what was served already.
        const auto right = RightPlates();
        // A failed assertion leaves only this method, and the test that called it goes on.
        ASSERT_FALSE(right.empty()) << Wanted().Object().name;
        for (const auto& plate : right) Serve(*plate);
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, DumplingDash, testing::Values(30, 60));

TEST_P(DumplingDash, ThreeLevelsWithOneMistake) {
    std::set<std::string> asked;
    PlayThreeLevels([&](int level) {
        player->Wait(2);
        player->Shoot("level" + std::to_string(level));
        // The question is the wanted number together with the plates on offer, so the same number
        // may come again with other plates.
        std::string sum = Wanted().Object().name;
        for (const auto& plate : Plates()) sum += " " + plate->name;
        EXPECT_TRUE(asked.insert(sum).second) << sum << " came twice";
        if (level == 2) {
            const auto plates = Plates();
            const auto tooMuch = std::ranges::max_element(plates, {}, [](const auto& plate) { return Number(*plate); });
            // Only a plate above the total is wrong for certain, as a smaller one may be half of a
            // sum. With a total of 7 and plates 3, 5 and 9 it is the 9; if no plate is above the
            // total, the mistake is left out.
            const auto wrong = Number(**tooMuch) > Wanted().SlotCountValue() ? *tooMuch : nullptr;
            if (wrong) {
                const Vec3 home = wrong->position;
                Serve(*wrong);
                player->Shoot("wrong");
                player->Wait(1.2);
                EXPECT_LT(distance(home, wrong->position), 1e-3f);
                EXPECT_EQ(0, Tracker().Score());
            }
        }
        ServeRight();
        player->Shoot("right");
        player->Wait(1.5);
        player->Shoot("eaten");
    });
    EXPECT_EQ(3, Played(Type::GameDumplingDash));
}

TEST_P(DumplingDash, AHandHelpsTheIdle) { WatchTheHand({640, 420}); }

TEST_P(DumplingDash, TheHandKnowsSumsOfOnesOwn) {
    // The scene has to be chosen before Begin, which starts the game with these settings.
    start.scene = "Sums";
    Begin();
    // Something heard means that the level is done. The limit of 12 steps ends the loop if the
    // hand leads nowhere.
    for (int step = 0; step < 12 && heard.empty(); ++step) FollowTheHand(*player);
    EXPECT_EQ(10, Wanted().SlotCountValue());
    UntilNext("start ");
}

/// Also where a single plate would have done.
TEST_P(DumplingDash, TheHandShowsWhatIsStillMissing) {
    BeginAt(10);
    Serve(*Plates().front());
    FollowTheHand(*player);
    UntilNext("goal ");
}

/// Who serves at once hears how many those were, and is not asked for them any more.
TEST_P(DumplingDash, AServedGuestAsksForNothing) {
    Begin();
    player->Wait(0.5);
    ServeRight();
    // The hyphen keeps the numbers apart: a path that ends in number-17 does not end in number-7.
    const std::string number = "number-" + std::to_string(Wanted().SlotCountValue());
    // Looks at every sound source ten times a second for five seconds, so the number is also
    // noticed when it starts late.
    for (double seconds = 0; seconds < 5; seconds += 0.1) {
        player->Wait(0.1);
        for (const auto& source : player->world.All<AudioSource>())
            EXPECT_FALSE(source->IsPlaying() && source->clip && source->clip->Path().ends_with(number)) << seconds;
    }
}

TEST_P(DumplingDash, TwoPlatesMakeASum) {
    for (const int points : {10, 20}) {
        BeginAt(points);
        player->Wait(2);
        player->Shoot("sum" + std::to_string(points));
        ServeRight();
        player->Shoot("served" + std::to_string(points));
        UntilNext("start ");
    }
}

/// The row of plates breaks into two, and closes again, around one that is served.
TEST_P(DumplingDash, TheWindowIsTurned) {
    BeginAt(20);
    player->Wait(2);
    std::map<const SceneObject*, Vec3> places;
    // Noted before anything is served or turned, to be compared once the window is back in its
    // first shape.
    for (const auto& plate : Plates()) places[plate.Get()] = plate->position;
    const auto right = RightPlates();
    ASSERT_EQ(2u, right.size());
    Serve(*right.front());
    const Vec3 served = right.front()->WorldPosition();
    const auto areWhole = [] { return std::ranges::all_of(Plates(), [](const auto& plate) { return IsWhole(*plate->template Get<Collider>()); }); };
    // Upright first and lying last, so that the window ends in the shape in which the places were
    // noted.
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720)}) {
        player->app.Resize(window);
        player->Wait(0.5);
        EXPECT_TRUE(areWhole()) << window.x;
        EXPECT_EQ(served, right.front()->WorldPosition());
        player->Shoot(window.x > window.y ? "lying" : "upright");
    }
    // The served plate is with the guest now and has no place in the row to return to.
    places.erase(right.front().Get());
    for (const auto& [plate, place] : places) EXPECT_EQ(place, plate->position);
    // The second half of the sum is served in the upright window, where the row is broken in two.
    player->app.Resize({720, 1280});
    player->Wait(0.5);
    Serve(*right.back());
    UntilNext("goal ");
}

TEST_P(DumplingDash, WildHandsLockNothing) {
    BeginAt(20);
    Scribble(15);
    // The scribbling may have solved the level by chance. Then there is no answer left to serve,
    // and ServeRight would fail.
    if (heard.empty()) ServeRight();
    player->Until([&] { return !heard.empty(); });
}
