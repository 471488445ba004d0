// The road from the first picture to the title, to the menu and back.
#include "common/input/KivInput.h"
#include "common/sound/SoundPlayer.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "engine/driver/Player.h"
#include "engine/video/VideoPlayer.h"
#include "framework/account/KivAccount.h"
#include "framework/core/modules/KivGameSettingsProxyManager.h"
#include "framework/parents-centre/KivMyCenter.h"
#include "framework/services/popup/KivGenericPopupManager.h"
#include "framework/services/starter/KivStarter.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/scenes/KwLoader.h"
#include "tests/tools/Backend.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Core;
using Kiv::Base::GameSettings::KivGameSettingsProxyManager, Kiv::Base::GameSettings::KivGameSettingsProxySetting;
using Messaging::MessageCenter, Messaging::MessageID, Messaging::MessageReceiverID;
using SceneManagment::KwLoader;
using testing::ElementsAre;

// At 30 frames a second one frame is about 0.033 seconds, so the waits and tolerances below span
// many frames: 0.25 seconds is seven and a half of them.
static Start Headless(std::string scene = "") {
    Start start;
    start.scene = std::move(scene);
    start.headless = true;
    start.fps = 30;
    return start;
}

// The fixture is itself Tracked, because it hands its own methods as handlers to the starter, the
// pop-ups and the message centre. Its helpers build on one another: GoToTitle taps the film away
// and then goes on until CanStart holds.
struct Road : testing::Test, Tracked {
    /// Goes on until something holds, and notes each change of the open scenes.
    std::vector<std::string> Until(const std::function<bool()>& holds) {
        // One entry is the text of one state: each open scene with a blank after it, then
        // "untouchable" while input is off. Boot and Menu with input off give "Boot Menu
        // untouchable". A state that lasts many frames is kept once, but one that comes back later
        // is noted again.
        std::vector<std::string> seen;
        player.Until([&] {
            std::string now;
            for (const std::string& scene : player.world.Scenes()) now += scene + " ";
            if (!KivInput::Instance()->IsEnableInput()) now += "untouchable";
            if (seen.empty() || seen.back() != now) seen.push_back(now);
            // Asked after the noting, so the state in which the condition comes true is still the
            // last entry of the list.
            return holds();
        }, 30);
        return seen;
    }
    bool IsSettled() { return !KwLoader::IsLoading() && !KivStarter::IsPresent(); }
    // A missing button ends the test at the second step, so IsActive is not called on nothing. The
    // button may exist before the scene has settled, hence the first step.
    bool CanStart() { return IsSettled() && player.Find("Start") && player.Find("Start")->IsActive(); }
    void SkipFilm() { player.Wait(0.5); player.Tap(Vec2(640, 300)); }
    void GoToTitle() { SkipFilm(); Until([&] { return CanStart(); }); }
    void CountRelease() { ++releases; }
    // The listener must accept what the message carries, though counting needs none of it.
    void CountMute(Ref<Tracked>) { ++mutes; }
    void Note(bool isRight) { answers += isRight ? "right " : "left "; }
    void NoteAndAskAgain(bool isRight) { Note(isRight); Ask("Really?"); }
    // The handler is a parameter so that one question can go to NoteAndAskAgain, which opens the
    // next pop-up from inside the answer to the last.
    void Ask(const std::string& question, void (Road::*answered)(bool) = &Road::Note) {
        KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration(question, "Yes", "No", HeaderIcons::Mibu_Smile, "", true, false), Handler<bool>(this, answered));
    }

    int releases = 0, mutes = 0;
    std::string answers;
    // Declared last, so it is made after the counters its handlers write to and is destroyed
    // before them.
    Player player{Headless()};
};

TEST_F(Road, LeadsFromTheFilmToTheTitleToTheMenuAndBack) {
    // The same handler is registered twice, and releases must still be 1 at the title: a repeated
    // registration may not lead to a second call.
    KivStarter::Instance()->OnReleaseComplete({this, &Road::CountRelease});
    KivStarter::Instance()->OnReleaseComplete({this, &Road::CountRelease});
    SkipFilm();
    // The match is exact in content and order, so an extra state in between fails as well. Input
    // goes off with the loader and comes back while the starter still covers the title; the
    // starter goes last.
    EXPECT_THAT(Until([&] { return CanStart(); }),
                ElementsAre("KivStarter ", "KivStarter Boot ", "KivStarter Boot Loader untouchable", "KivStarter Boot SplashScreen untouchable",
                            "KivStarter Boot SplashScreen ", "Boot SplashScreen "));
    EXPECT_EQ(releases, 1);
    EXPECT_TRUE(player.Find("SplashScreen/Sounds")->IsActive()) << "also while the account still waits for its server";
    player.Tap("Start");
    // Gathered in each round of the condition below with |=, so a centre that shows for a single
    // frame on the way still counts.
    bool isCentreSeen = false;                              // though the account ends its wait on the way
    // The condition includes the input because the menu stands there untouchable first. Without
    // that part the list would end at "Boot Menu untouchable" and lack its last state.
    EXPECT_THAT(Until([&] { isCentreSeen |= KivMyCenter::Instance().IsShown(); return IsSettled() && !player.world.Scene("SplashScreen") && KivInput::Instance()->IsEnableInput(); }),
                ElementsAre("Boot SplashScreen untouchable", "Boot SplashScreen Loader untouchable", "Boot SplashScreen Menu untouchable",
                            "Boot Menu untouchable", "Boot Menu "));
    EXPECT_FALSE(isCentreSeen);
    player.Wait(0.5);
    player.Tap("Back");
    // On the way back the title takes the place of both Boot and Menu, so the list ends with
    // SplashScreen alone.
    EXPECT_THAT(Until([&] { return CanStart(); }),
                ElementsAre("Boot Menu Loader untouchable", "SplashScreen untouchable", "SplashScreen "));

    // The second visit counts as the same session, and left nobody behind who follows the settings too.
    EXPECT_EQ(The<Settings>().Number("SessionCountKey"), 1);
    // Listening begins after both visits to the title. One change of the setting must then give
    // one message; a follower left over from the first visit would make it two.
    MessageCenter::Instance().AddEventListener(MessageID::DES_CharacterSoundMute, this, &Road::CountMute, MessageReceiverID::DES_MESSAGE);
    KivGameSettingsProxyManager::Instance()->OnSettingChanged(KivGameSettingsProxySetting::SFX, false);
    EXPECT_EQ(mutes, 1);
}

// Three presses: the first opens the question, the second closes it and the game goes on, the
// third opens it again for the right button, which ends the game.
TEST_F(Road, TheBackKeyAsksBeforeItEndsTheGame) {
    GoToTitle();
    player.Strike(Key::Back);
    player.Wait(0.5);
    EXPECT_TRUE(KivGenericPopupManager::IsShowing());
    player.Strike(Key::Back);                               // one press, one taker
    player.Wait(0.5);
    EXPECT_FALSE(KivGenericPopupManager::IsShowing());
    EXPECT_FALSE(The<Device>().IsQuitting());
    player.Strike(Key::Back);
    player.Wait(0.5);
    player.Tap("Buttons/Right");
    EXPECT_TRUE(The<Device>().IsQuitting());
}

TEST_F(Road, APopUpIsAnsweredOnce) {
    GoToTitle();
    // Two questions in a row without a frame between them: the second takes the place of the
    // first, whose Note must not run.
    Ask("One?");
    Ask("Two?", &Road::NoteAndAskAgain);                    // nobody hears of the first
    player.Wait(0.5);
    player.Tap("Buttons/Right");
    EXPECT_TRUE(KivGenericPopupManager::IsShowing());       // the one that its answer opened
    player.Wait(0.5);
    // Read gives a text together with its quotes, so the expected value has them inside.
    EXPECT_EQ(player.Read("Message/Text.source"), "\"Really?\"");
    player.Tap("Buttons/Left");
    EXPECT_FALSE(KivGenericPopupManager::IsShowing());
    // "right " comes from NoteAndAskAgain and "left " from the Note of the question it opened. A
    // word from the first question would make it three.
    EXPECT_EQ(answers, "right left ");
}

TEST(Film, LeadsOnWhateverHappensToIt) {
    const auto nothing = [](Player&) {};
    // The function before runs while the starter is not yet open, after runs once it is there, and
    // seconds is the time expected from opening it until Boot is open.
    struct Case { const char* name; std::function<void(Player&)> before, after; double seconds; };
    // The first entry names its type and the others, in bare braces, take it from there. A sum
    // such as 1 + 5.2 is the second spent watching plus what follows the interruption.
    for (const auto& [name, before, after, seconds] : {
             Case{"seen to its end", nothing, nothing, 7.55},
             {"skipped after a second", nothing, [](Player& player) { player.Tap(Vec2(640, 300)); }, 1 + 0.55},
             {"left, so that the logo takes its place", nothing, [](Player& player) { player.app.Pause(true); player.app.Pause(false); }, 1 + 5.2},
             {"broken", nothing, [](Player& player) { player.Allow("broken"); player.world.First<VideoPlayer>()->failed("broken"); }, 1 + 5.2},
             {"on a phone without films", [](Player&) { The<Host>().classes["android.os.Build$VERSION"] = [](const auto&, const auto&) { return 18; }; }, nothing, 5.2},
             {"not wanted by a link", [](Player&) { The<Settings>().Set("AccessPointKey", "Elsewhere"); }, nothing, 0}}) {
        SCOPED_TRACE(name);
        // Begins in another scene, so that before can change settings and the host ahead of the
        // film.
        Player player(Headless("Messages"));
        before(player);
        player.world.Open("KivStarter");
        // Counted on the world's own clock, which the expected seconds refer to, and not on how
        // long the test itself takes.
        const double start = player.world.time.now;
        player.Until([&] { return KivStarter::IsPresent(); });
        // The case with 0 seconds must not wait here: one second alone would be far outside the
        // tolerance of 0.25. In the cases where after does nothing, the wait merely falls within
        // the expected time.
        if (seconds > 1) player.Wait(1);
        after(player);
        player.Until([&] { return bool(player.world.Scene("Boot")); });
        EXPECT_NEAR(player.world.time.now - start, seconds, 0.25);
    }
}

TEST(Film, IsSilentWhenEffectsAreOff) {
    for (const bool isOn : {true, false}) {
        Start start = Headless();
        // Given with the start and not set afterwards, so that the film already finds it when its
        // sound begins.
        start.settings = {{"KivGameSettings_SFX", isOn ? "1" : "0"}};
        Player player(start);
        player.Wait(0.5);
        // Compared with isOn in both rounds, so a film that is silent whatever the setting says
        // fails too.
        EXPECT_EQ(player.world.First<VideoPlayer>()->sound->Gain() > 0, isOn);
    }
}

/// Nobody answers here, so it finds no accounts.
TEST(Launch, WaitsForTheAccount) {
    Player player(Headless("Messages"));
    player.world.Open("Boot");
    player.Until([&] { return player.world.Scene("SplashScreen") && !KwLoader::IsLoading(); });
    player.Until([&] { return KivAccount::Instance()->IsInitialModuleOutOffScreen(); }, 5);
    // One more frame, so that the title can act on the account's news before its sounds are looked
    // at.
    player.Frame();
    EXPECT_TRUE(player.Find("Sounds")->IsActive());
}

TEST(Launch, ALinkToTheActivityBoardLeadsIntoTheHouse) {
    Player player(Headless("Messages"));
    // A house with a single object is enough to be opened as a scene, so nothing here depends on
    // the real one.
    player.world.resources.memory["scenes/House.json"] = R"({ "children": [ { "name": "Root", "Scene": { "sceneID": "House" } } ] })";
    The<Settings>().Set("AccessPointKey", "ActivityBoard");
    player.world.Open("Boot");
    player.Until([&] { return player.world.Scene("House") && !KwLoader::IsLoading(); });
    // The list must hold the house alone, so Boot has closed and the title is not open beneath it.
    EXPECT_THAT(player.world.Scenes(), ElementsAre("House"));
    // The link is used up by following it; if it stayed, the next start would lead into the house
    // again.
    EXPECT_FALSE(The<Settings>().Has("AccessPointKey"));
}

/// A phone from a store that wants the parents' consent, in the country whose statistics go out.
TEST(Launch, WaitsForConsentWhereItIsAskedFor) {
    Backend backend;
    std::mutex lock;
    std::string heard;
    // The same answer for three tiers, so the country is found whichever of them the game asks.
    for (const char* tier : {"/production/", "/preview/", "/staging/"}) backend.ServeFile(tier, R"({"gameData": {"countryCode": "cn"}})", "application/json");
    backend.Serve("/events", [&](const Backend::Request& request) {
        // The server's handler writes to heard while the test reads it, so both take the lock.
        const std::lock_guard guard(lock);
        heard += request.body + "\n";
        return Backend::Reply{"{}"};
    });
    // Waits in another scene until the files below are in place; the starter is opened after them.
    Player player(Headless("Messages"));
    auto& files = player.world.resources.memory;
    files["texts/KivBaseBackend.json"] = backend.Settings();
    files["texts/KivBaseRuntimeData.json"] = R"({ "buildInformationData": { "platform": "Huawei", "defaultLanguage": "English", "supportedLanguages": ["English"] },
        "analyticsInformationData": { "enabled": true, "sensorsDataEnabled": true, "sensorsDataAppName": "Kivo", "sensorsDataDebugServerURL": "http://none",
            "sensorsDataProductionServerURL": ")" + backend.Address() + R"(/events" } })";
    player.world.Open("KivStarter");
    player.Until("KivPrivacyPolicyPopupUI/First", 20);
    // Five idle seconds give a request or a session that does not wait for consent time to show
    // itself in the checks below.
    player.Wait(5);
    player.shots = "build/shots/Launch";
    player.Shoot("consent");
    EXPECT_THAT(backend.Asked(), testing::IsEmpty());
    EXPECT_EQ(The<Settings>().Number("SessionCountKey"), 0);
    EXPECT_FALSE(player.world.Scene("SplashScreen"));
    player.Tap("First/Box/Yes");
    player.Until([&] { return player.world.Scene("SplashScreen") && !KivStarter::IsPresent(); }, 30);
    // The lock is taken anew in each round and let go at its end, so the server can write in
    // between.
    player.Until([&] {
        const std::lock_guard guard(lock);
        return heard.find("ChinaPrivacyPolicyPopup_2") != heard.npos;
    }, 10);
    // The backslashes belong to the expected text: the event travels as JSON inside a string of
    // the outer JSON, where its quotes are escaped.
    EXPECT_THAT(heard, testing::HasSubstr(R"({\"ChinaPrivacyPolicyPopup_Agree\":true})"));
}
