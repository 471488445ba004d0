// Mibu and the animals hide, and a child taps until all are found.
#include "engine/data/Json.h"
#include "game/minigames/hideandseek/HideAndSeek.h"
#include "tests/tools/GameStory.h"
#include <set>

using namespace KivoWorld::Playables::CategoryGames::HideAndSeek;

// Plays the hunt from outside: it waits until everybody is hidden, asks the level where somebody
// still is, and taps there.
class HideAndSeekStory : public GameStory {
protected:
    HideAndSeekStory() : GameStory("HideAndSeek") {}

    static HideAndSeekLevel& Place() { return *Level().Get<HideAndSeekLevel>(); }
    // Counts who is hidden and not shelters, as one shelter may hold several.
    static int Hidden() {
        int count = 0;
        for (const auto& shelter : Place().Shelters()) count += int(shelter->HiddenRoles().size());
        return count;
    }
    void UntilAllHide() {
        // Roles leaves out one of those who hide, hence the 1: with three roles it waits for four.
        // Being hidden is not enough, since the shelters take touches only later; the first one
        // stands for all.
        player->Until([&] { return Hidden() == int(Place().Roles().size()) + 1 && Place().Shelters().front()->IsTouchable(); }, 25);
    }
    // Aims 0.8 above the shelter's origin. The shelter has to be in view, as the pixel is used
    // without a check.
    void Touch(HideAndSeekShelter& shelter) { player->Tap(*The<Stage>().ToPixels(shelter.Object(), Vec3(0, 0.8f, 0))); }
    void FindAll(double rest = 1.2) {
        // Asks anew after each touch, so a shelter with two inside is touched twice. It relies on
        // each touch bringing somebody out: the loop ends only when no shelter has anyone left.
        while (const auto shelter = Place().GetHiddenRoleShelter()) {
            Touch(*shelter);
            player->Wait(rest);
        }
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, HideAndSeekStory, testing::Values(30, 60));

TEST_P(HideAndSeekStory, ThreeHuntsWithAMistake) {
    PlayThreeLevels([&](int level) {
        while (!heard.ends_with("goal ")) {             // sometimes they hide once more
            player->Wait(0.5);
            for (const auto& shelter : Place().Shelters()) EXPECT_FALSE(shelter->IsTouchable()) << "nobody hides yet";
            player->Shoot("before" + std::to_string(level));
            UntilAllHide();
            player->Wait(2.6);
            player->Shoot("hidden" + std::to_string(level));
            if (level == 1) {
                // Needs a shelter with nobody in it, which the first level has to offer.
                const auto empty = std::ranges::find_if(Place().Shelters(), [](const auto& shelter) { return !shelter->HasHiddenRole(); });
                const int before = Hidden();
                Touch(**empty);
                // The wrong touch has brought nobody out, and nobody has changed places because of
                // it.
                EXPECT_EQ(before, Hidden());
                EXPECT_TRUE((*empty)->IsTouchable()) << "it may be tried again";
                player->Wait(1.2);
            }
            FindAll();
            player->Shoot("found" + std::to_string(level));
            player->Wait(1.5);
        }
    });
    EXPECT_GT(Played(Item("GameHideAndSeek")), 0);
}

TEST_P(HideAndSeekStory, AHandHelpsTheIdle) {
    using namespace KivoWorld::Playables;
    UntilAllHide();
    // The hand may not exist at first, so it is looked for on each check before its finger is.
    player->Until([] { const auto hand = HintSystem::Instance()->Object().GetBelow<HintTapVisual>(); return hand && hand->_finger->IsActive(); }, 12);
    player->Shoot("hand");
    FindAll();
}

TEST_P(HideAndSeekStory, SometimesTheyHideOnceMore) {
    BeginAt(20);                                        // where others run by
    // Set in the loaded configuration itself. With this value the first level takes one hunt and
    // the second takes two, which is what the loop counts on.
    World::Get().Load<HideAndSeekConfiguration>("data/hideandseek/Configuration").IncreaseRehideChance = 100;
    for (const int hunts : {1, 2}) {
        for (int hunt = 1; hunt <= hunts; ++hunt) {
            // Before each hunt the level must still be open; the goal may come only after the last
            // one.
            EXPECT_FALSE(heard.ends_with("goal "));
            const auto runner = Place().Runners().front();
            player->Until([&] { return runner->Object().IsActive(); }, 5);
            EXPECT_TRUE(runner->NeedUpdateOrder()) << "it runs before and behind the shelters in hunt " << hunt;
            UntilAllHide();
            FindAll();
            player->Wait(1.5);
        }
        EXPECT_TRUE(heard.ends_with("goal ")) << "after so many hunts: " << hunts;
        UntilNext("start ");
    }
}

/// Also when it gets harder in the middle of it.
TEST_P(HideAndSeekStory, NoRoomComesTwiceInARound) {
    using namespace KivoWorld::Playables;
    const auto& difficulties = World::Get().Load<DifficultyPool>("data/hideandseek/Difficulties");
    auto& animals = World::Get().Load<HideAndSeekConfiguration>("data/hideandseek/Configuration");
    for (int round = 0; round < 5; ++round) {
        std::set<std::string> names;
        // Each animal is chosen with those already in the room given, and only then added to them.
        // The names go into a set, so with five animals and one repeated it would hold four and
        // the comparison would fail.
        for (std::vector<HideAndSeekRoleConfig> there; there.size() < animals.Roles.size();) names.insert(there.emplace_back(animals.NextRole(there)).Name);
        EXPECT_EQ(animals.Roles.size(), names.size()) << "nor does an animal, in a room";
        PlayedMinigame played;
        std::set<std::string_view> rooms;
        for (int level = 0; level < 3; ++level) {
            // Each level is taken from another difficulty while the record of the round stays the
            // same.
            const auto generator = difficulties.GetDifficultySettings(level).GetLevelGenerators().front();
            // The generator sees the rooms played so far in the record, and its new choice is
            // added for the next level.
            played.MinigameParameters.push_back(generator->GetRandomParameters(played));
            rooms.insert(dynamic_cast<const HideAndSeekLevelParameter&>(*played.MinigameParameters.back()).LevelData->Name());
        }
        // The set drops repetitions, so three entries mean three different rooms.
        EXPECT_EQ(3u, rooms.size());
    }
}

/// From an upright window to a lying one and back, while they hide and while they jump out.
TEST_P(HideAndSeekStory, TheWindowIsTurned) {
    start.size = {720, 1280};
    BeginAt(20);
    player->Wait(2.6);                                  // they are on their way
    player->app.Resize({1280, 720});
    // One frame lets the game take in the new size before the places are checked.
    player->Frame();
    // The condition also checks on the way: as long as it waits, whoever is visible has to be
    // inside the lying window. It ends like UntilAllHide, but does not wait for the shelters to
    // take touches.
    player->Until([&] {
        for (const auto& role : Place().Roles())
            EXPECT_TRUE(!role->Object().IsActive() || (Box{{0, 0}, {1280, 720}}.Has(PixelOf(role->Object())))) << role->Object().name << " hides out of sight";
        return Hidden() == int(Place().Roles().size()) + 1;
    }, 25);
    // Goes round again if they hide once more. Each round ends upright, so the next one starts
    // from the same shape.
    while (!heard.ends_with("goal ")) {
        UntilAllHide();
        for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720), Vec2(720, 1280)}) {
            player->app.Resize(window);
            player->Wait(0.5);
            player->Shoot(window.x > window.y ? "lying" : "upright");
            for (const auto& shelter : Place().Shelters()) EXPECT_TRUE(IsWhole(*shelter->Get<Collider>())) << shelter->Object().name << " in a window of " << window.x;
        }
        // Leaves no rest between touches, so that they are still jumping out when the window
        // turns.
        FindAll(0);
        for (const Vec2& window : {Vec2(1280, 720), Vec2(720, 1280)}) {
            player->app.Resize(window);
            player->Wait(0.6);
            player->Shoot(window.x > window.y ? "found lying" : "found upright");
            for (const auto& role : Place().Roles()) EXPECT_TRUE((Box{{0, 0}, window}.Has(PixelOf(role->Object())))) << role->Object().name << " in a window of " << window.x;
        }
        player->Wait(1.1);
    }
}

/// Whoever makes levels takes some shelters of another level, moves them, and writes down how they stand.
TEST_P(HideAndSeekStory, SheltersSayHowTheyStand) {
    HideAndSeekLevelData data;
    // Adds an empty entry and has the shelter fill it in place.
    for (const auto& shelter : Place().Shelters()) shelter->FillShelterData(data.ShelterDatas.emplace_back());
    // The last step asks for two shelters and has to leave some out, so there must be more than
    // two.
    ASSERT_GT(data.ShelterDatas.size(), 2u);
    // Moves one shelter away from where it stood, so the comparison also shows that places are
    // taken from the data.
    data.ShelterDatas.front().LocalPosition = {1, 2, 0};
    // With -1 all the shelters of the data are set up, as the comparison below expects.
    Place().LoadLevelData(data, -1, HideAndSeekAssetsType::Farm);
    std::vector<std::string> written, there;
    for (const auto& shelter : Place().Shelters()) {
        HideAndSeekShelterData one;
        shelter->FillShelterData(one);
        // Written out as text, so that two descriptions are equal when all that is saved of them
        // is.
        there.push_back(ToJson(one));
    }
    for (const auto& one : data.ShelterDatas) written.push_back(ToJson(one));
    // The level may list its shelters in another order than the data, so only the contents are
    // compared.
    EXPECT_THAT(there, testing::UnorderedElementsAreArray(written));
    // The same data with a limit of 2 gives two shelters, which also shows that those of the
    // previous call are gone.
    Place().LoadLevelData(data, 2, HideAndSeekAssetsType::Beach);
    EXPECT_EQ(2u, Place().Shelters().size());
}
