/*
 * Plays a small game from files held in memory and checks the order of its events, the skill
 * points it saves and the levels it counts. The LevelLoop fixture writes the files, and Begin
 * builds the game from them and hooks a LoopWitness to its events, so a test changes files before
 * it calls Begin. The witness also sets the goals: two for a level, which the tests then reach by
 * raising the score twice. BrokenGames runs the same fixture with level data that can't be used.
 * The tests of pages, hints and difficulty do without the fixture and build a World of their own.
 */
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "engine/physics/Collider.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/loop/DifficultyModifier.h"
#include "game/playables/loop/HintSystem.h"
#include "game/playables/loop/LevelBackgroundController.h"
#include "game/playables/loop/LevelController.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/playables/loop/MinigameController.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include "game/shell/data/DataManager.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using namespace KivoWorld::Playables;
using Core::Messaging::MessageCenter;
using Core::Messaging::MessageID;

/// Writes down what a game goes through.
class LoopWitness : public Component {
public:
    // One word for each event, with a space behind it, so the expected texts end in a space too.
    std::string heard;
    // Has to be called before the first level is loaded, or the words for its first events would
    // be missing. The way to the menu is heard through the shared MessageCenter, not through an
    // event of the game.
    void Watch(MinigameController& game) {
        game.OnResetLevelAction.Add(this, &LoopWitness::Reset);
        game.OnSetupLevelGoalsAction.Add(this, &LoopWitness::Goals);
        game.OnStartLevelAction.Add(this, &LoopWitness::Begun);
        game.OnReachedGoalAction.Add(this, &LoopWitness::Reached);
        game.OnEndLevelAction.Add(this, &LoopWitness::Ended);
        game.OnFinishedAllLevelsAction.Add(this, &LoopWitness::Finished);
        MessageCenter::Instance().AddEventListener(MessageID::Common_GotoMenu, this, &LoopWitness::Menu);
    }

private:
    void Reset() { heard += "reset "; }
    // More than a listener: the goals come from here. Two calls make two goals, so the first
    // IncreaseScore leaves a level open and the second wins it.
    void Goals() {
        heard += "goals ";
        LevelGoalTracker::Instance()->IncreaseGoal();
        LevelGoalTracker::Instance()->IncreaseGoal();
    }
    void Begun() { heard += "start "; }
    void Reached() { heard += "goal "; }
    void Ended() { heard += "end "; }
    void Finished() { heard += "all "; }
    void Menu() { heard += "menu "; }
    BOOST_DESCRIBE_CLASS(LoopWitness, (Component), (), (), ())
};
COMPONENT(LoopWitness);

class LevelLoop : public testing::Test {
protected:
    LevelLoop() {
        auto& files = _world.resources.memory;
        files["templates/one.json"] = R"({ "name": "Level", "PrefabComponentsCache": {}, "LevelController": { "delayAfterIntroOut": 0.2 } })";
        // Builds on `one` and changes nothing. Its different path gives the generator a second
        // level to hand out, enough for a session of two.
        files["templates/other/one.json"] = R"({ "template": "one" })";
        files["levels.json"] = R"({ "type": "LevelGenerator", "LevelPrefabs": ["one", "other/one"], "hint": { "toggle": false } })";
        files["pool.json"] = R"({ "type": "LevelGeneratorPool", "levelGenerators": ["levels"] })";
        // The two settings differ in what they take away: the second names no loss, neither for
        // wrong answers nor for leaving. Tests that need other rules replace this file; the
        // controller itself stays in templates/game.json, with its saveId.
        files["game.json"] = R"({ "type": "DifficultyPool", "levelsPerSession": 2, "difficultySettings": [
            { "levelGeneratorPool": "pool", "addWhenCorrect": 6, "removeWhenWrong": 2, "removeWhenAbort": 3, "maxToAdd": 8, "maxToRemove": 4 },
            { "levelGeneratorPool": "pool", "addWhenCorrect": 6, "maxToAdd": 8 } ] })";
        files["templates/game.json"] = R"({ "name": "Game", "LevelGoalTracker": {}, "PlayerSkillPointsToAdd": {},
            "LevelBackgroundController": { "enableMoveTrasition": false, "backgroundsRoots": ["Ground"] },
            "MinigameController": { "saveId": "GameColors", "levelGetter": "game" }, "children": [ { "name": "Ground" } ] })";
        // Each reading moves the clock on by one step, so the tests don't depend on how fast the
        // machine is.
        _world.clock = [now = 0.0]() mutable { return now += World::STEP; };
    }
    // Some tests set a sink that refers to their local counter. That is gone by now, while
    // `_world` is still to be destroyed, so the sink has to be replaced first.
    ~LevelLoop() override { Log::SetSink({}); }
    // Kept out of the constructor so that a test can first change files or the saved skill. Tests
    // that play several games call it again after destroying the old game and its witness.
    void Begin() {
        game = _world.Template("game").Instantiate()->Get<MinigameController>();
        witness = _world.MakeObject(_world.Scene(), "Witness").Add<LoopWitness>();
        game->Initialize();
        witness->Watch(*game);
    }
    // The generators differ in name alone and share the template `one`, so tests tell kinds apart
    // by the generator and not by the level object.
    void MakeKinds(std::initializer_list<std::string> names) {
        for (const std::string& name : names) _world.resources.memory[name + ".json"] = R"({ "type": "LevelGenerator", "LevelPrefabs": ["one"], "hint": { "toggle": false } })";
    }
    void Frames(int count) { while (count--) _world.Frame(); }
    // The key is the saveId from templates/game.json. If one changes, the other has to follow.
    static int Skill() { return Data::Manager::DataManager::Instance().CachedGameData().GameProgression.GameSkillMap["GameColors"]; }
    static int Played() { return Data::Manager::DataManager::Instance().CachedGameData().GamesPlayedCounter.GetPlayedCount(Data::MinigameType::GameColors); }

    // Declared before the references below, so it is destroyed after them.
    World _world;
    Ref<MinigameController> game;
    Ref<LoopWitness> witness;
};

TEST_F(LevelLoop, TwoLevelsToTheEnd) {
    Begin();
    ASSERT_TRUE(game->LoadLevel());
    // The reference turns false once its object is destroyed, which shows later that the first
    // level doesn't stay in the scene.
    const auto first = game->CurrentLevelGo();
    game->StartLevel();
    // Two right answers are worth 6 + 6 = 12, but maxToAdd holds the level's gain at 8.
    game->PlayerSkillPointsToAdd()->OnCorrectAction();
    game->PlayerSkillPointsToAdd()->OnCorrectAction();
    LevelGoalTracker::Instance()->IncreaseScore();
    EXPECT_EQ(witness->heard, "reset goals start ");
    LevelGoalTracker::Instance()->IncreaseScore();
    // Input goes off as soon as the last goal is reached, before a frame has passed, and must be
    // back on when the next level has started.
    EXPECT_FALSE(KivInput::Instance()->IsEnableInput());
    // These frames take the game from the end of one level to the start of the next. The test
    // doesn't call StartLevel again: the second \"start\" comes from the game.
    Frames(4);
    EXPECT_EQ(witness->heard, "reset goals start goal end reset goals start ");
    EXPECT_EQ(Skill(), 8) << "no more than a level may add";
    EXPECT_EQ(Played(), 1);
    EXPECT_FALSE(first) << "the old level is gone";
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
    EXPECT_EQ(LevelGoalTracker::Instance()->Score(), 0);

    witness->heard.clear();
    // With the 8 points of the first level this makes 14, and 10 are kept.
    game->PlayerSkillPointsToAdd()->OnCorrectAction();
    for (int i = 0; i < 2; ++i) LevelGoalTracker::Instance()->IncreaseScore();
    // Two frames lead into the time after the win, so that the third score arrives between the
    // goal and the end of the session. It must not bring a second \"goal\" or \"end\".
    Frames(2);
    LevelGoalTracker::Instance()->IncreaseScore();      // a late piece falls into place
    Frames(10);
    EXPECT_EQ(witness->heard, "goal end all ");
    EXPECT_EQ(Skill(), 10) << "the highest there is with two difficulties";
    EXPECT_EQ(Played(), 2);
    game->DoAbort();
    EXPECT_EQ(Skill(), 10) << "nothing is lost after the end";
}

TEST_F(LevelLoop, StagesOfALevelCountAsLevels) {
    Begin();
    game->LoadLevel();
    game->StartLevel();
    // Called from outside, as a level with several stages would do. Each end counts as a level
    // played, so two of them use up levelsPerSession although a single level was loaded.
    game->OnLevelEnds();
    game->OnLevelStart();
    game->OnLevelEnds();
    EXPECT_EQ(Played(), 2);
    // The goals are still open, as the stages didn't touch them. Reaching them now finishes the
    // session without loading another level, and the count stays at 2.
    for (int i = 0; i < 2; ++i) LevelGoalTracker::Instance()->IncreaseScore();
    Frames(2);
    LevelGoalTracker::Instance()->IncreaseScore();
    Frames(10);
    EXPECT_EQ(witness->heard, "reset goals start goal end all ") << "they don't end it themselves";
    EXPECT_EQ(Played(), 2);
}

TEST_F(LevelLoop, LeavingEarlyCostsPointsOnce) {
    Data::Manager::DataManager::Instance().CachedGameData().GameProgression.GameSkillMap["GameColors"] = 5;
    Begin();
    game->LoadLevel();
    game->DoAbort();
    // The first call takes removeWhenAbort from the skill, 5 - 3 = 2. A second loss would show in
    // the result.
    game->DoAbort();
    EXPECT_EQ(Skill(), 2);
}

TEST_F(LevelLoop, EachKindOfLevelComesOnceBeforeAnyComesAgain) {
    MakeKinds({"first", "second", "third"});
    // The pool is written out in place here, where the fixture's own file gives the name of
    // another file.
    _world.resources.memory["game.json"] = R"({ "type": "DifficultyPool", "difficultySettings": [ { "levelGeneratorPool": { "levelGenerators": ["first", "second", "third"] } } ] })";
    Begin();
    for (int round = 0; round < 4; ++round) {
        // A fresh set for each round of three. A kind that came twice in a round would leave the
        // set with two names, and the order within a round is left open.
        std::set<std::string_view> kinds;
        for (int level = 0; level < 3; ++level) {
            kinds.insert(game->LevelGenerator()->Name());
            game->OnLevelStart();
            game->OnLevelEnds();
        }
        EXPECT_EQ(kinds.size(), 3u) << round;
    }
}

/// A child gets better for one level, and worse again.
TEST_F(LevelLoop, ADifficultyGoesOnWhereItWasLeft) {
    MakeKinds({"first", "second", "hard"});
    // Ten points make one step of difficulty. A right answer on the easy setting leads from 0 to
    // 10 and so to the hard one, and a wrong answer there leads back to 0.
    _world.resources.memory["game.json"] = R"({ "type": "DifficultyPool", "levelsPerSession": 3, "difficultySettings": [
        { "levelGeneratorPool": { "levelGenerators": ["first", "second"] }, "addWhenCorrect": 10, "maxToAdd": 10 },
        { "levelGeneratorPool": { "levelGenerators": ["hard"] }, "removeWhenWrong": 10, "maxToRemove": 10 } ] })";
    // Were the third level drawn afresh from the two easy kinds, one run would pass half the time
    // by luck. Eight runs bring that down to 1 in 256.
    for (int i = 0; i < 8; ++i) {
        Begin();
        // The generator is fetched before the skill is saved, because saving may change the
        // difficulty and with it the generator that the game would give.
        const auto play = [&](int difficulty) {
            EXPECT_EQ(difficulty, game->DifficultyLevel());
            const auto generator = game->LevelGenerator();
            game->OnLevelStart();
            game->OnLevelEnds();
            difficulty == 0 ? game->PlayerSkillPointsToAdd()->OnCorrectAction() : game->PlayerSkillPointsToAdd()->OnWrongAction();
            game->SaveSkillLevelAndUpdateDifficulty();
            return generator;
        };
        const auto first = play(0);
        play(1);
        // The easy setting has used one of its two kinds before the hard level came between. It
        // has to go on with the other.
        EXPECT_NE(first, play(0));
        game->Object().Destroy();
        witness->Object().Destroy();
        Frames(1);
        // The last right answer left the skill at 10, which would start the next run on the hard
        // setting.
        Data::Manager::DataManager::Instance().CachedGameData().GameProgression.GameSkillMap["GameColors"] = 0;
    }
}

/// The last piece falls into its place while the game fades out, or just before.
TEST_F(LevelLoop, WhoHasLeftWinsNoMore) {
    int errors = 0;
    Log::SetSink([&](const Log::Line& line) { errors += line.kind == Log::ERROR; });
    // The wait moves the moment of leaving: straight after the win, one frame later, or three.
    for (const int framesToLeave : {0, 1, 3}) {
        Begin();
        game->LoadLevel();
        game->StartLevel();
        // This wins the first level, so the game is already on its way to the next one when the
        // child leaves.
        for (int i = 0; i < 2; ++i) LevelGoalTracker::Instance()->IncreaseScore();
        Frames(framesToLeave);
        // Read before leaving, since the win may or may not have been counted by then. What
        // matters is that nothing is added afterwards.
        const int played = Played();
        game->DoAbort();
        LevelGoalTracker::Instance()->IncreaseScore();
        Frames(10);
        EXPECT_EQ(played, Played()) << framesToLeave;
        EXPECT_THAT(witness->heard, testing::Not(testing::HasSubstr("all"))) << framesToLeave;
        game->Object().Destroy();
        witness->Object().Destroy();
        Frames(1);
    }
    EXPECT_EQ(0, errors);
}

// `levels` takes the place of levels.json, and `what` describes the case to the reader. The names
// of the tests are made from the index, as GoogleTest allows no spaces in them.
struct BrokenGame { const char* what; const char* levels; };
class BrokenGames : public LevelLoop, public testing::WithParamInterface<BrokenGame> {};

TEST_P(BrokenGames, LeadBackToTheMenu) {
    _world.resources.memory["levels.json"] = GetParam().levels;
    int errors = 0;
    Log::SetSink([&](const Log::Line& line) { errors += line.kind == Log::ERROR; });
    Begin();
    // Input is turned off in the game's name first. Without this the check below would hold even
    // if the failed load did nothing about it.
    KivInput::Instance()->DisableInput(game);
    EXPECT_FALSE(game->LoadLevel());
    // The menu is the only word: no reset, goals or start may be heard from a level that couldn't
    // be made.
    EXPECT_EQ(witness->heard, "menu ");
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
    EXPECT_GT(errors, 0);
}
// The second case names a template that does exist, but which holds a MinigameController and no
// LevelController.
INSTANTIATE_TEST_SUITE_P(All, BrokenGames, testing::Values(
    BrokenGame{"no template of that name", R"({ "type": "LevelGenerator", "LevelPrefabs": ["nowhere"] })"},
    BrokenGame{"a template that is no level", R"({ "type": "LevelGenerator", "LevelPrefabs": ["game"] })"},
    BrokenGame{"no levels", R"({ "type": "LevelGenerator" })"}), [](const auto& one) { return "Case" + std::to_string(one.index); });

/// Each of its templates can be played in two ways.
class LevelsInTwoWays : public LevelGenerator {
    struct Way : IMinigameParameters {};

    bool AreSingleLevelGenerators() const override { return false; }
    // Gives new parameters until the template's record holds two, and then null to say that it is
    // used up. Two templates thus make 2 x 2 = 4 levels.
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& played) override {
        return played.MinigameParameters.size() < 2 ? std::make_shared<Way>() : nullptr;
    }
    BOOST_DESCRIBE_CLASS(LevelsInTwoWays, (LevelGenerator), (), (), ())
};
ASSET(LevelsInTwoWays);

TEST_F(LevelLoop, NoLevelComesTwice) {
    Log::SetSink([](const Log::Line&) {});
    for (const auto& [type, levels] : {std::pair("LevelGenerator", 2), std::pair("LevelsInTwoWays", 4)}) {
        // The file is named after its type. Both entries use the template `one`, but the second
        // has a name of its own and so counts as another level.
        _world.resources.memory[type + std::string(".json")] = std::string(R"({ "type": ")") + type + R"(", "LevelPrefabs": ["one", { "name": "Two", "template": "one" }], "hint": { "toggle": false } })";
        LevelGenerator& generator = _world.Load<LevelGenerator>(type);
        std::vector<PlayedMinigame> played;
        int made = 0;
        // InstantiateLevel writes what it made into `played`, which nothing else here fills, and
        // returns an empty reference when no level is left.
        while (const auto level = generator.InstantiateLevel(_world.Scene(), played, Data::MinigameType::GameColors)) {
            // Has to be an ASSERT: a generator that repeats its levels would keep this loop going
            // for good.
            ASSERT_LE(++made, levels) << type;
            level->Destroy();
            Frames(1);
        }
        EXPECT_EQ(levels, made) << type;
        EXPECT_EQ(2u, played.size()) << "one record for each template";
    }
}

// Both files offer a Boat, and `played` goes from one to the other. The Boat of the easy file
// rules out that of the hard one, so the Car is left. The Car shares the template `one`, so it is
// the name that decides.
TEST_F(LevelLoop, NorDoesItsHarderForm) {
    std::vector<PlayedMinigame> played;
    for (const char* file : {"easy", "hard"}) {
        _world.resources.memory[std::string(file) + ".json"] = R"({ "type": "LevelGenerator", "hint": { "toggle": false }, "LevelPrefabs": [{ "name": "Boat", "template": "one" })" +
            std::string(file == std::string("hard") ? R"(, { "name": "Car", "template": "one" }] })" : "] }");
        const auto level = _world.Load<LevelGenerator>(file).InstantiateLevel(_world.Scene(), played, Data::MinigameType::GameColors);
        ASSERT_TRUE(level);
        EXPECT_EQ(file == std::string("hard") ? "Car" : "Boat", level->name);
    }
}

/// However many pages there are and however they are turned, the new one fills the view, and comes in beside the old one.
TEST(Pages, TurnBothWays) {
    constexpr float WIDTH = 10;
    for (int roots = 1; roots <= 5; ++roots)
        for (const char* middle : {"true", "false"}) {
            World world;
            world.clock = [now = 0.0]() mutable { return now += World::STEP; };
            std::string names, objects;
            for (int i = 0; i < roots; ++i) {
                names += (i ? ", \"" : "\"") + std::to_string(i) + "\"";
                objects += (i ? ", " : "") + std::string("{ \"name\": \"") + std::to_string(i) + "\" }";
            }
            world.resources.memory["templates/book.json"] = std::string(R"({ "LevelBackgroundController": { "needMoveback": true, "transitDuration": 0.1, "backgroundOffset": 10, "isLevelInTheMiddleOfBG": )") +
                middle + ", \"backgroundsRoots\": [" + names + "] }, \"children\": [" + objects + "] }";
            const auto book = world.Template("book").Instantiate();
            auto& pages = *book->Get<LevelBackgroundController>();
            pages.Initialize();
            int built = 0;
            Ref<SceneObject> shown = pages.GetLevelParent(++built)->LevelParent;
            // The row of turns mixes runs in one direction with changes of direction, so pages are
            // also reused shortly after they were left.
            for (const char way : std::string(">><>><<<><>>>><<><")) {
                const std::string place = (testing::Message() << roots << " roots, middle " << middle << ", move " << built).GetString();
                // The direction is told by this message, so it has to come before GetLevelParent,
                // which puts the new page on the matching side.
                MessageCenter::Instance().TriggerEvent(way == '>' ? MessageID::GamePlay_MoveToNextPage : MessageID::GamePlay_MoveToLastPage);
                const Ref<SceneObject> next = pages.GetLevelParent(++built)->LevelParent;
                pages.PlayTransitionAnimation([] {});
                // With a single root the new page is the old one, and there is no distance between
                // them to check.
                for (int frame = 0; frame < 4 && roots > 1; ++frame) {
                    EXPECT_NEAR(next->position.x - shown->position.x, way == '>' ? WIDTH : -WIDTH, 1e-3) << place;
                    for (const auto& root : book->Children())
                        if (root != shown && root != next) { EXPECT_GE(std::abs(root->position.x), WIDTH - 1e-3) << place; }
                    world.Frame();
                }
                // Lets the rest of the transition run out, so that the new page stands exactly in
                // the middle before the next turn.
                for (int frame = 0; frame < 8; ++frame) world.Frame();
                EXPECT_EQ(next->position.x, 0.0f) << place;
                shown = next;
            }
        }
}

TEST(Hints, GoWithWhatTheyShow) {
    World world;
    world.clock = [now = 0.0]() mutable { return now += World::STEP; };
    world.resources.memory["templates/tap.json"] = R"({ "name": "Tap", "HintTapVisual": { "finger": "Finger" }, "children": [ { "name": "Finger", "active": false } ] })";
    world.resources.memory["templates/drag.json"] = R"({ "name": "Drag", "HintDragVisual": { "finger": "Finger", "dashedLine": "Line" }, "children": [ { "name": "Finger" }, { "name": "Line", "Line": {}, "DashedLine": { "dashedLine": "." } } ] })";
    // The Moon's collider lies 3 above its object, which tells the middle of the collider from the
    // position of the object. The Sky has no collider and serves as the start of a drag.
    world.resources.memory["templates/things.json"] = R"({ "children": [ { "name": "Sky" }, { "name": "Star", "BoxCollider": {} }, { "name": "Moon", "BoxCollider": { "offset": [0, 3] } } ] })";
    world.Template("things").Instantiate();
    HintSystem::Hint hint;
    hint.hintTapVisual = world.Template("tap");
    hint.hintDragVisual = world.Template("drag");
    // Has to come before the first use of HintSystem::Instance, as this creates it.
    HintSystemHelper::InstantiateHint(world.Scene(), hint);
    HintSystem& hints = *HintSystem::Instance();
    // The order counts: the first PlayHints points at the Star, the second at the Moon.
    for (const char* name : {"Star", "Moon"}) hints.AddHintTap(world.Named(name)->Get<Collider>());
    const auto finger = hints.Object().Find("Tap/Finger");
    ASSERT_TRUE(finger);
    hints.PlayHints();
    world.Frame();
    EXPECT_TRUE(finger->IsActive());
    world.Named("Star")->SetActive(false);
    world.Frame();
    EXPECT_FALSE(finger->IsActive()) << "it points at nothing";
    hints.PlayHints();
    EXPECT_TRUE(finger->IsActive()) << "the next one";
    EXPECT_EQ(finger->WorldPosition().y, 3) << "at the middle of what can be touched";
    world.Named("Moon")->position.x = 2;
    world.Frame();
    EXPECT_EQ(finger->WorldPosition().x, 2) << "it comes along";
    hints.DoTouch();
    EXPECT_FALSE(finger->IsActive());

    hints.ClearHints();
    hints.AddHintDrag(world.Named("Sky"), world.Named("Moon")->Get<Collider>(), 0);
    hints.PlayHints();
    // Both ends move after the hint has begun. The whole way then lies at x = 5, so the finger
    // must be there however far it has come; the old ends were at 0 and 2.
    world.Named("Moon")->position.x = world.Named("Sky")->position.x = 5;
    for (int i = 0; i < 5; ++i) world.Frame();
    EXPECT_EQ(hints.Object().Find("Drag/Finger")->WorldPosition().x, 5) << "from where it is now to where it belongs now";
}

TEST(Difficulty, GrowsWithTheChildsSkill) {
    // Ten points make a step, and the second argument is the highest step: 25 points give 2, 99
    // are held at 2, and with one level there is just 0.
    for (const auto& [points, levels, difficulty] : {std::array{0, 3, 0}, {9, 3, 0}, {10, 3, 1}, {25, 3, 2}, {99, 3, 2}, {99, 1, 0}})
        EXPECT_EQ(difficulty, DifficultyUtils::GetDifficultyLevel(points, levels - 1)) << points << " of " << levels;
    World world;
    world.resources.memory["pool.json"] = R"({ "type": "DifficultyPool", "difficultySettings": [ { "addWhenCorrect": 2, "removeWhenWrong": 3, "removePerHint": 1, "maxToAdd": 6, "maxToRemove": 4 } ] })";
    PlayerSkillPointsToAdd& points = *world.MakeObject(world.Scene(), "Game").Add<PlayerSkillPointsToAdd>();
    // The bounds apply to the sum and not to the single answers: 5 right, 1 wrong and 1 hint make
    // 10 - 3 - 1 = 6. Holding the 10 at 6 first would leave 2.
    for (const auto& [right, wrong, hints, change] : {std::array{2, 0, 0, 4}, {5, 0, 0, 6}, {5, 1, 1, 6}, {1, 1, 0, -1}, {0, 5, 0, -4}, {1, 0, 3, -1}}) {
        // The pool has one setting, and asking for number 7 still yields it. Loading again also
        // clears the counts of the case before, as `points` is shared.
        points.Load(world.Load<DifficultyPool>("pool").GetDifficultySettings(7));
        for (int i = 0; i < right; ++i) points.OnCorrectAction();
        for (int i = 0; i < wrong; ++i) points.OnWrongAction();
        for (int i = 0; i < hints; ++i) points.OnPlayedHint();
        EXPECT_EQ(change, points.ClampSkillByBounds()) << right << " right, " << wrong << " wrong, " << hints << " hints";
    }
}
