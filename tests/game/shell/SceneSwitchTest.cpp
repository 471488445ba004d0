// Switches between small scenes, through the game's own loader.
#include "common/input/KivInput.h"
#include "engine/canvas/Picture.h"
#include "engine/core/Workers.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/draw/Stage.h"
#include "game/shell/scenes/GamePauseHelper.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Core::SceneManagment;

/// Notes what it is told, and what covers the screen then.
struct Page : Scene {
    // Static, because a switch replaces the Page while the story has to go on. It is shared by all
    // scenes, so each test clears it before the part it wants to compare.
    static inline std::string story;
    static inline bool fails = false;
    void Note(const char* what) const { story += std::string(Object().Top().name) + " " + what + Cover() + "; "; }
    // Only a Cloud at full alpha counts; while it fades, or when there is none, the note stays
    // plain.
    static const char* Cover() {
        const auto cloud = World::Get().Named("Cloud");
        return cloud && cloud->Get<Picture>()->color.a == 1 ? " in white" : "";
    }
    void StartScene() override {
        Scene::StartScene();
        Note("starts");
        // Comes after the note, so the story still tells that the scene has started.
        if (fails) throw std::runtime_error("a fault of the scene");
    }
    void OnLoaderLoaded() override { Note("waits"); }
    void OnLoadingFadeIn() override { Note("goes"); }
    void InitializeUI() override { Note("is seen"); }
    BOOST_DESCRIBE_CLASS(Page, (Scene), (), (), ())
};
COMPONENT(Page);

class SceneSwitch : public testing::Test {
protected:
    SceneSwitch() {
        // Time follows the count of frames, 60 to the second, so the durations do not depend on
        // the speed of the machine.
        world.clock = [this] { return double(_frame) / 60; };
        world.resources.folders = {"build/content", "assets"};
        world.LoadProject();
        for (const char* name : {"House", "Menu", "Jobs", "SplashScreen"})
            world.resources.memory["scenes/" + std::string(name) + ".json"] =
                R"({ "name": ")" + std::string(name) + R"(", "children": [ { "name": "Thing" }, { "name": "Root", "Page": { "sceneID": ")" + name + R"(" } } ] })";
        // Without a Page nobody in this scene can lead on to another. The text of Playables below
        // breaks off in the middle and can't be parsed.
        world.resources.memory["scenes/Adventure.json"] = R"({ "children": [ { "name": "Thing" } ] })";
        world.resources.memory["scenes/Playables.json"] = R"({ "children": [ )";
        The<Stage>();
        world.Open("House");
        Frame();
        // House was opened without the loader, so its page is initialized by hand; what it notes
        // then is cleared again.
        world.First<Page>()->Initialize();
        Page::story.clear();
        // Static as well, and may still be set from an earlier test.
        Page::fails = false;
        // Set last, so that only errors of the test itself are collected.
        Log::SetSink([this](const Log::Line& line) { if (line.kind >= Log::ERROR) errors += line.text + "\n"; });
    }
    ~SceneSwitch() override { Log::SetSink({}); }
    void Frame() {
        ++_frame;
        The<Workers>().Finish();                            // the same on a busy machine
        world.Frame();
    }
    /// Until the loader has nothing more to do; returns how many seconds it took.
    double Finish() {
        // Gives up after 600 frames, ten seconds of game time, so a loader that hangs makes the
        // expectations fail instead of stopping the run. The extra frame at the end counts in the
        // result too.
        const int from = _frame;
        while (KwLoader::IsLoading() && _frame < from + 600) Frame();
        Frame();
        return double(_frame - from) / 60;
    }

    std::string errors;
    int _frame = 0;
    World world;
};

TEST_F(SceneSwitch, EachLoaderTypeHasItsOwnWay) {
    struct Case { LoaderType type; const char *story, *scenes; LoaderType next; };
    // The three stories have the same order and differ in the cover alone: none at any step, white
    // from leaving until the new scene has started, or white even when that is seen.
    const char* const PLAIN = "House waits; House goes; Menu starts; Menu is seen; ";
    const char* const WHITE = "House waits; House goes in white; Menu starts in white; Menu is seen; ";
    const char* const COVERED = "House waits; House goes in white; Menu starts in white; Menu is seen in white; ";
    // From_Splash_To_Menu and Additive leave House open beside Menu. From_Menu_To_Game is the only
    // type that does not stay set: it falls back to Generic.
    for (const auto& [type, story, scenes, next] : {
             Case{LoaderType::None, PLAIN, "Menu", LoaderType::None},
             {LoaderType::Generic, WHITE, "Menu", LoaderType::Generic},
             {LoaderType::From_Menu_To_Game, PLAIN, "Menu", LoaderType::Generic},
             {LoaderType::From_Splash_To_Menu, PLAIN, "House Menu", LoaderType::From_Splash_To_Menu},
             {LoaderType::From_AnyTypeGames_To_Menu, PLAIN, "Menu", LoaderType::From_AnyTypeGames_To_Menu},
             {LoaderType::From_DeepLink_To_Menu, PLAIN, "Menu", LoaderType::From_DeepLink_To_Menu},
             {LoaderType::From_Adventure_To_Game, PLAIN, "Menu", LoaderType::From_Adventure_To_Game},
             {LoaderType::From_Menu_To_House, WHITE, "Menu", LoaderType::From_Menu_To_House},
             {LoaderType::From_Menu_To_Splash, COVERED, "Menu", LoaderType::From_Menu_To_Splash},
             {LoaderType::Additive, PLAIN, "House Menu", LoaderType::Additive}}) {
        SCOPED_TRACE(ToText(type));
        world.Open("House");
        Frame();
        world.First<Page>()->SetupScene();
        Page::story.clear();

        // The type has to be set before the switch is asked for.
        KwLoader::UseLoaderType() = type;
        SceneSwitcher::SwitchScene(SceneID::Menu);
        EXPECT_FALSE(KivInput::Instance()->IsEnableInput());
        // The first request wins: Jobs may appear neither in the story nor among the open scenes.
        SceneSwitcher::SwitchScene(SceneID::Jobs);                              // in the same frame
        while (!world.Scene("Menu")) Frame();
        // Asks again in each frame until the loader is done; even the forced switch must have no
        // effect so long.
        for (; KwLoader::IsLoading(); Frame()) SceneSwitcher::ForceSwitchScene(SceneID::Jobs);         // during the closing transition
        Frame();

        EXPECT_EQ(Page::story, story);
        std::string open;
        for (const std::string& scene : world.Scenes()) open += (open.empty() ? "" : " ") + scene;
        EXPECT_EQ(open, scenes);
        EXPECT_EQ(KwLoader::UseLoaderType(), next);
        EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
        EXPECT_FALSE(world.First<KwLoader>());
    }
}

TEST_F(SceneSwitch, ATargetThatCanNotBeReachedLeavesTheGameAlive) {
    for (const SceneID target : {SceneID(99), SceneID::Playables, SceneID::Adventure, SceneID::Jobs})      // missing, broken, without a root, failing
        for (const LoaderType type : {LoaderType::Generic, LoaderType::Additive}) {
            SCOPED_TRACE(ToText(target) + " " + ToText(type));
            errors.clear();
            KwLoader::UseLoaderType() = type;
            // Jobs is a sound scene with a Page, so its fault has to be thrown at the start.
            Page::fails = target == SceneID::Jobs;
            SceneSwitcher::SwitchScene(target);
            Finish();
            EXPECT_NE(errors, "");
            // Input is locked during a switch. If a failed one left it so, the player could do
            // nothing more.
            EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
            EXPECT_FALSE(world.First<KwLoader>());

            errors.clear();
            Page::fails = false;
            // Additive would stay set and keep other scenes open; Generic leaves House alone. This
            // way back must work, without a new error, from wherever the failed switch has ended.
            KwLoader::UseLoaderType() = LoaderType::Generic;
            SceneSwitcher::SwitchScene(SceneID::House);
            Finish();
            EXPECT_EQ(world.Scenes(), std::vector<std::string>{"House"});
            EXPECT_EQ(errors, "");
        }
}

TEST_F(SceneSwitch, WithoutAWholeCoverTheSceneComesToo) {
    // The loader's own scene is in turn unreadable, empty, and a bare KwLoader with nothing around
    // it. The switch has to go through all the same, in the usual order but without white.
    for (const char* cover : {"{ ", "{ }", R"({ "children": [ { "name": "Loader", "KwLoader": {} } ] })"}) {
        SCOPED_TRACE(cover);
        world.resources.memory["scenes/" + std::string(KwLoader::LOADER_SCENE) + ".json"] = cover;
        KwLoader::UseLoaderType() = LoaderType::From_Menu_To_Game;
        SceneSwitcher::SwitchScene(SceneID::Menu);
        Finish();
        EXPECT_EQ(world.Scenes(), std::vector<std::string>{"Menu"});
        EXPECT_EQ(Page::story, "House waits; House goes; Menu starts; Menu is seen; ");
        EXPECT_EQ(KwLoader::UseLoaderType(), LoaderType::Generic) << "as after every such way";
        EXPECT_TRUE(KivInput::Instance()->IsEnableInput());

        SceneSwitcher::SwitchScene(SceneID(99));                    // there is none
        Finish();
        // What the failed switch may have told is dropped; only the way to House counts.
        Page::story.clear();
        // Also brings the turn back to where it began, since the next cover expects to leave
        // House.
        SceneSwitcher::SwitchScene(SceneID::House);
        Finish();
        EXPECT_EQ(world.Scenes(), std::vector<std::string>{"House"});
        EXPECT_EQ(Page::story, "Menu waits; Menu goes; House starts; House is seen; ");
        Page::story.clear();
    }
}

TEST_F(SceneSwitch, WhereNothingIsLeftTheTitleComesOrTheEnd) {
    KwLoader::UseLoaderType() = LoaderType::Generic;
    SceneSwitcher::SwitchScene(SceneID::Adventure);                 // nobody there can lead on
    Finish();
    // Called twice, since the way to Adventure is followed by another one to the title.
    Finish();
    EXPECT_EQ(world.Scenes(), std::vector<std::string>{"SplashScreen"});
    EXPECT_FALSE(The<Device>().IsQuitting());
    // Now the title itself has no page. There is nothing left to fall back on, so the Device must
    // be given a reason that names the file.
    world.resources.memory["scenes/SplashScreen.json"] = "{ }";
    SceneSwitcher::SwitchScene(SceneID::SplashScreen);
    Finish();
    EXPECT_EQ(The<Device>().Reason(), "scenes/SplashScreen.json can't be opened");
}

TEST_F(SceneSwitch, OnlyTheNextOneWaitsForWhatTheOldSceneStillDoes) {
    // Holds for one switch and is used up by it. Comparing two switches spares the test from
    // knowing how long a plain one takes; the tolerance of 0.05 seconds is three frames.
    SceneSwitcher::AdditionalFadeTime() = 1.5;
    SceneSwitcher::SwitchScene(SceneID::Menu);
    const double slow = Finish();
    SceneSwitcher::SwitchScene(SceneID::House);
    EXPECT_NEAR(slow - Finish(), 1.5, 0.05);
}

TEST_F(SceneSwitch, APauseThatIsAskedForTwiceEndsAtOnce) {
    const auto voice = world.Scene().Add<AudioSource>(), music = world.Scene().Add<AudioSource>();
    voice->pitch = 1.5;
    music->loop = true;
    GamePauseHelper pause;
    pause.PauseGame();
    // The second call must not note the values anew: it would find 0 for the scale and the voice,
    // and resuming would bring back 0 instead of 1 and 1.5. Pauses are not counted either, so one
    // ResumeGame is enough.
    pause.PauseGame();
    // The voice is stopped through its pitch, while the looping music keeps its own and plays on.
    EXPECT_EQ(std::tuple(world.time.scale, voice->pitch, music->pitch), std::tuple(0.0, 0.0f, 1.0f));
    pause.ResumeGame();
    EXPECT_EQ(std::tuple(world.time.scale, voice->pitch), std::tuple(1.0, 1.5f));
}
