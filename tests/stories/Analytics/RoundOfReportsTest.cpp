// What a service hears of a whole round, from the title through a game and home.
#include "engine/data/Parsed.h"
#include "engine/device/Files.h"
#include "framework/analytics/KivAnalytics.h"
#include "tests/tools/Backend.h"
#include "tests/tools/OwnFolder.h"
#include "tests/tools/Travel.h"
#include <gmock/gmock.h>

using namespace KivoWorld;

// Stands in for the services the app talks to: the backend answers its requests and keeps each
// report, and the tests then read what was heard.
struct Reports : testing::Test {
    Reports() {
        backend.Serve("/production/", [](const auto&) { return Backend::Reply{R"({"gameData": {"countryCode": "cn", "storeURL": ""}})"}; });
        backend.Serve("/events", [this](const Backend::Request& request) {
            // Requests may be answered on another thread than the test's, so heard is touched only
            // under this lock, here and in the tests.
            const std::lock_guard guard(lock);
            const Json report = Json::parse(request.body);
            heard[report["number"]] = report;
            return Backend::Reply{"{}"};
        });
        // These files must be written before a Player is made from start, whose assets point to
        // this folder. The server address in the second one ends in /events and so leads the
        // reports to the handler above.
        Files::Write(folder / "texts/KivBaseBackend.json", backend.Settings());
        Files::Write(folder / "texts/KivBaseRuntimeData.json", R"({ "buildInformationData": { "platform": "Google", "defaultLanguage": "English", "supportedLanguages": ["English"] },
            "analyticsInformationData": { "enabled": true, "sensorsDataEnabled": true, "sensorsDataAppName": "Kivo", "sensorsDataProductionServerURL": ")" + backend.Address() + R"(/events" } })");
        start.scene = "SplashScreen";
        start.headless = true;
        start.fps = 30;
        start.assets = {folder};
    }
    /// Lets the network have its time, too.
    static void Until(Player& player, const std::function<bool()>& holds) {
        // Runs up to 3000 frames with a pause of at least a millisecond after each, since frames
        // alone could pass faster than a real request. The condition is asked once more at the
        // end.
        for (int i = 0; i < 3000 && !holds(); ++i) {
            player.Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(holds());
    }

    const OwnFolder folder;
    std::mutex lock;
    std::map<int, Json> heard;                              // by their numbers: one may overtake another
    // Declared after lock and heard, so it is destroyed before them and its handler cannot outlive
    // what it uses.
    Backend backend;
    Start start;
};

TEST_F(Reports, ComeInTheOrderOfPlay) {
    Player player(start);
    Until(player, [] { return KivAnalytics::Instance().DividisData.IsInitialized(); });
    player.Wait(10);
    player.Tap("Scenery/Start");
    Come(player, "Menu");
    player.Tap("Seen/Wish");
    Come(player, "Playables");
    WinAllLevels(player);
    AwaitQuestion(player);
    player.Tap("Question/Home");
    Come(player, "Menu");
    // The three scenes match the three arrivals: the menu, the game and the menu again. Each of
    // the three levels won gives one report.
    const std::vector<std::string> round{"Scene", "GameSession_Minigame_Start", "Scene", "GameSession_Minigame_Level", "GameSession_Minigame_Level", "GameSession_Minigame_Level",
                                         "GameSession_Minigame_Completed", "Scene"};
    const auto played = [&] {                               // hints come when the player dawdles
        const std::lock_guard guard(lock);
        std::vector<std::string> names;
        // The map is sorted by number, so the names come out in the order of sending: if 4 arrives
        // before 3, it still stands after it.
        for (const auto& [number, report] : heard)
            if (report["name"] != "GameSession_Minigame_Guide") names.push_back(report["name"]);
        return names;
    };
    // Waits for as many reports as expected; one too many among those heard makes the comparison
    // below fail.
    Until(player, [&] { return played().size() >= round.size(); });
    EXPECT_EQ(played(), round);
}

TEST_F(Reports, TellHowMuchOfAFilmWasSeen) {
    Player player(start);
    Until(player, [] { return KivAnalytics::Instance().DividisData.IsInitialized(); });
    player.Wait(10);
    player.Tap("Scenery/Start");
    Come(player, "Menu");
    for (const Place& step : {Place("Seen/EmotionalLearning"), Place("Tiles/Series"), Place(Vec2(640, 540))}) {
        player.Tap(step);
        player.Wait(1.2);
    }
    player.Until("Player/Screen", 20);
    player.Wait(4);
    player.Tap("Canvas/Safe/Home");
    std::string film;
    Until(player, [&] {
        const std::lock_guard guard(lock);
        for (const auto& [number, report] : heard)
            if (report["name"] == "TV_MibuTime_Aborted") film = report["properties"];
        return !film.empty();
    });
    // A value such as "5.2" passes, while "4.9" or "52" does not.
    EXPECT_THAT(film, testing::HasSubstr(R"("TimeInBuckets":"5.)")) << "seconds, though the film has stopped";
    // The share is a fraction below one, so "0.07" passes and "7" does not, and Count must follow
    // it directly.
    EXPECT_THAT(film, testing::ContainsRegex(R"("Percentage":"0\.[0-9]+","Count":"0")"));
}
