// A child frees the letters that words have lost.
#include "engine/core/Random.h"
#include "game/minigames/icebreaker/IceCube.h"
#include "game/minigames/icebreaker/IcebreakerOption.h"
#include "game/minigames/icebreaker/IcebreakerWord.h"
#include "game/playables/loop/HintSystem.h"
#include "tests/tools/GameStory.h"
#include "tests/tools/Hand.h"
#include "tests/tools/Travel.h"
#include <set>

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::IceBreaker;

// Plays a word game in which missing letters sit in ice cubes that break after some taps. A test
// waits for a round with Cubes(), asks the word which cube is right, taps it and watches the list
// of missing letters shrink. Each freed letter leads to another round until the word is whole.
// GameStory supplies the player and the current level, which is why cubes and word are looked up
// there each time.
class Icebreaker : public GameStory {
protected:
    Icebreaker() : GameStory("Icebreaker") { player->Wait(1); }

    // Looked up at each call, as a new level brings another word. A level must be present.
    static IcebreakerWord& Word() { return *Level().GetBelow<IcebreakerWord>(); }
    /// The cubes of this round, once all can be tapped.
    std::vector<Ref<IceCube>> Cubes() {
        std::vector<Ref<IceCube>> ready;
        // A freed cube stays in the level but counts as correct, and one whose collider sleeps
        // can't be tapped yet.
        const auto isReady = [](const auto& cube) { return !cube->IsCorrect() && cube->template Get<Collider>()->IsAwake(); };
        player->Until([&] {
            ready = Level().GetAllBelow<IceCube>();
            // More than one must be ready, since the second condition also holds for an empty
            // list. With one cube freed and three awake the wait ends; with one of the three
            // asleep it goes on.
            return std::ranges::count_if(ready, isReady) > 1 && std::ranges::all_of(ready, [&](const auto& cube) { return cube->IsCorrect() || isReady(cube); });
        }, 15);
        std::erase_if(ready, std::not_fn(isReady));
        return ready;
    }
    using GameStory::Tap;
    // Taps 60 pixels above the cube's own point, then gives the ice time to answer before the next
    // tap.
    void Tap(const IceCube& cube) {
        player->Tap(PixelOf(cube.Object()) + Vec2(0, 60));
        player->Wait(0.3);
    }
    // The word answers with an index, where 0 is the first gap and a negative number means none.
    bool IsMissing(const IceCube& cube) { return Word().HasMatchedMissingLetter(cube.Letter()) >= 0; }
};
INSTANTIATE_TEST_SUITE_P(Fps, Icebreaker, testing::Values(30));

TEST_P(Icebreaker, ThreeDifficulties) {
    std::vector<std::string> words;
    for (int difficulty = 0; difficulty < 3; ++difficulty) {
        // Starts at 0, 10 and 20, which give the difficulties 0, 1 and 2.
        BeginAt(10 * difficulty);
        EXPECT_EQ(difficulty, Game().DifficultyLevel());
        PlayThreeLevels([&](int level) {
            const std::string name = std::to_string(difficulty) + std::to_string(level);
            words.push_back(Word().TargetWord());
            const std::size_t lost = Word().MissingLetters().size();
            // One letter is lost at the lowest difficulty, two at the next and three at the
            // highest.
            EXPECT_EQ(std::size_t(difficulty + 1), lost);
            for (std::size_t left = lost; left > 0; --left) {
                const auto cubes = Cubes();
                EXPECT_EQ(1, std::ranges::count_if(cubes, [&](const auto& cube) { return IsMissing(*cube); }));
                const auto right = *std::ranges::find_if(cubes, [&](const auto& cube) { return IsMissing(*cube); });
                const auto wrong = *std::ranges::find_if(cubes, [&](const auto& cube) { return !IsMissing(*cube); });
                if (left == lost) player->Shoot("cubes" + name);
                // One level of each difficulty also gets a wrong tap, which may not fill a gap.
                if (level == 1) Tap(*wrong);
                player->Tap(Vec2(5, 5), 0.03);                              // the other hand
                EXPECT_EQ(left, Word().MissingLetters().size());
                // The ice takes one tap more than the difficulty: at 2 the loop runs for 0, 1 and
                // 2. The collider is checked before each tap, so a cube that breaks too early is
                // noticed.
                for (int taps = 0; taps <= difficulty; ++taps) {
                    EXPECT_TRUE(right->Get<Collider>()->IsAwake()) << "after " << taps;
                    Tap(*right);
                    if (taps == 1) player->Shoot("cracks" + name);
                }
                if (left == lost) player->Shoot("free" + name);
                // The letter reaches the word some time after the ice has broken, so the shorter
                // list is waited for.
                player->Until([&] { return Word().MissingLetters().size() < left; }, 3);
            }
            player->Wait(2.2);
            player->Shoot("word" + name);
        });
    }
    // Sorting brings equal words side by side, where adjacent_find sees them.
    std::ranges::sort(words);
    EXPECT_EQ(words.end(), std::ranges::adjacent_find(words)) << "no word comes twice";
}

/// Cubes find room on other ice, and what is free already stays in its word.
TEST_P(Icebreaker, TheWindowIsTurned) {
    BeginAt(20);
    // Three letters are lost at this difficulty, and each turn of the window frees one, so the
    // word is whole after the last.
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720), Vec2(720, 1280)}) {
        const auto cubes = Cubes();
        EXPECT_EQ(4u, cubes.size());
        // One tap of the three it needs, so the window changes in the middle of the movement and
        // the cube is not yet free.
        player->Tap(PixelOf(cubes.front()->Object()) + Vec2(0, 60));            // it trembles
        player->app.Resize(window);
        player->Wait(0.4);
        for (const auto& cube : cubes) EXPECT_TRUE(IsWhole(*cube->Get<Collider>())) << window.x;
        player->Shoot("turned" + std::to_string(int(window.x)));
        const auto right = *std::ranges::find_if(cubes, [&](const auto& cube) { return IsMissing(*cube); });
        // Asked before the cube breaks: afterwards the letter isn't missing any more and has no
        // index.
        const Vec3 spot = Word().SpotOf(Word().HasMatchedMissingLetter(right->Letter()));
        for (int taps = 0; taps < 3; ++taps) Tap(*right);
        player->Wait(3);
        const auto letters = Level().GetAllBelow<KivoWorld::Playables::CategoryGames::TracingLetters::TracingLettersLetter>();
        // Exactly one visible letter lies at the spot; those scaled to nothing don't count.
        EXPECT_EQ(1, std::ranges::count_if(letters, [&](const auto& letter) { return letter->Object().scale.x > 0 && distance(letter->Object().WorldPosition(), spot) < 0.1f; }));
    }
    player->Shoot("upright-word");
    UntilNext("start ");
}

/// Five fingers that hit everything and nothing, then none for a minute; a hand shows the way.
TEST_P(Icebreaker, NothingLocksIt) {
    for (int i = 0; i < 150; ++i) {
        player->Press(Vec2(The<Random>().Between(100.0f, 1180.0f), The<Random>().Between(60.0f, 660.0f)), i % 5);
        player->Wait(0.05);
        player->Lift(i % 5);
    }
    // The wild taps may have solved the word by chance, and then no hand appears.
    player->Until([] { return HintSystem::Instance()->Object().GetBelow<HintTapVisual>()->_finger->IsActive() || !Word().HasMissingLetter(); }, 30);
    player->Wait(60);
    // Turns empty when the level is replaced. The loop asks it first, since Word() needs a level.
    const Ref<SceneObject> present = Level();
    while (present && Word().HasMissingLetter()) {
        for (const auto& cube : Cubes())
            if (IsMissing(*cube)) Tap(*cube);
        player->Wait(3);
    }
    UntilNext("start ");
}

/// Whoever resets a word leaves nothing of the last one, and the hardest settings find letters for all cubes.
TEST_P(Icebreaker, ManyCubesAndASecondReset) {
    Word().Initialize(10, 6, true);
    Word().Reset("Bear", 1);
    // A second reset straight after the first: ten letters must be missing, none of them from
    // "Bear".
    Word().Reset("Abcdefghij", 1);
    EXPECT_EQ(10u, Word().MissingLetters().size());
    for (int round = 1; round <= 5; ++round) {
        std::set<std::string> letters;
        for (const auto& cube : Cubes()) letters.insert(cube->Letter());
        EXPECT_EQ(6u, letters.size()) << "each once in a round";
        // Ten are missing in the first round and six in the fifth, as each round removes one.
        EXPECT_EQ(std::size_t(11 - round), Word().MissingLetters().size());
        // Solves the round without a tap: the letter goes, then the wrong cubes, and after a pause
        // new ones come.
        Word().RemoveMissingLetter(Word().MissingLetters().front().Letter);
        Word().CleanUnCorrectIcecube();
        player->Wait(0.5);
        Word().SpawnIcecubesCoroutine();
    }
    Word().Initialize(2, 2, true);
    // Both gaps want the same letter, so freeing one cube must fill one gap and leave the other.
    Word().Reset("Ee", 1);
    for (const auto& cube : Cubes())
        if (IsMissing(*cube)) Tap(*cube);
    // Called for its wait alone: the next round has to be there before the gaps are counted.
    Cubes();
    const auto holes = Level().GetAllBelow<IcebreakerEmptyLetter>();
    ASSERT_EQ(1u, holes.size());
    player->Until([&, rests = holes[0]->Object().scale] { return holes[0]->Object().scale != rests; }, 2);        // the other one bounces now
}

/// With pictures and words of one's own, one of which is to be found.
TEST_P(Icebreaker, ANameFindsItsPicture) {
    start.scene = "Names";
    Begin();
    auto& points = *PlayerSkillPointsToAdd::Instance();
    for (const auto& cube : Cubes())
        if (IsMissing(*cube)) Tap(*cube);
    std::vector<Ref<IcebreakerOption>> options;
    // The list is filled inside the condition, so it holds the three options when the wait ends.
    player->Until([&] { return (options = Level().GetAllBelow<IcebreakerOption>()).size() == 3; }, 10);
    player->Wait(3);
    player->Shoot("name");
    // Cleared so that the points below come from the wrong tap alone.
    points.ResetBetweenLevel();
    Tap(options.back()->Object());                          // the first is the right one
    player->Wait(1);
    EXPECT_LT(points.ClampSkillByBounds(), 0);
    EXPECT_EQ("", heard);
    const Way way = WhatTheHandShows(*player);
    // A way of one place is a tap, where a drag would have two or more.
    ASSERT_EQ(1u, way.size());
    EXPECT_LT(distance(way.front(), PixelOf(options.front()->Object())), 60);
    Go(*player, way);
    UntilNext("goal ");
}

TEST(IcebreakerFromTheMenu, BringsTheFirstWord) {
    Start start;
    start.scene = "Menu";
    start.headless = true;
    Player player(start);
    EnterFromMenu(player, KivoWorld::Data::MinigameType::GameIcebreaker);
    // Going through the menu takes a while, and the first cube shows that the game has arrived.
    player.Until([] { return bool(World::Get().First<IceCube>()); }, 20);
    player.Wait(3);
    player.shots = "build/shots/Icebreaker30";
    player.Shoot("menu");
}
