// What is counted, for whom, and how parents stop it. The service stands on this machine.
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "engine/driver/Player.h"
#include "framework/analytics/KivAnalytics.h"
#include "framework/analytics/OptOutHandler.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/events/OnPastServiceReported.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/RemoteSettings.h"
#include "game/shell/analytics/AnalHelper.h"
#include "tests/tools/Backend.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>

using namespace Kiv::Base::EventAggregator;
using namespace KivoWorld::Analytics;
using Kiv::Base::KivBaseCountryCode;

// The sample mixes kinds of value because each is written its own way: quotes, the backslash and
// the newline in a text are escaped, also inside a list, while numbers and true stay bare. The
// date is cut to its day and quoted.
TEST(AnalyticsText, IsJson) {
    EXPECT_EQ(KivAnalyticsRuntimeUtils::DictionaryToJSONString({{"a", "x \"y\\\n"}, {"b", std::int64_t(5)}, {"c", true}, {"d", std::vector<std::string>{"1", "\"2\""}}, {"e", 3.16}, {"f", DateTime(2024, 3, 5)}}),
              R"({"a":"x \"y\\\n","b":5,"c":true,"d":["1","\"2\""],"e":3.16,"f":"2024-03-05"})");
    EXPECT_EQ(KivAnalyticsRuntimeUtils::DictionaryToJSONString({}), "{}");
    // Every pair brings a space before its dash and one after its value, so two spaces stand
    // between pairs. Unlike in the JSON form, true becomes "True" here.
    EXPECT_EQ(KivAnalyticsRuntimeUtils::DictionaryToString(AnalyticsProperties{{"a", "x"}, {"b", true}, {"c", 3.16}}), " - a = x  - b = True  - c = 3.16 ");
}

TEST(AnalyticsText, NamesThePartsOfTheDay) {
    World world;
    std::string all;
    // These are the first hours of the five spans, which pins down that a limit belongs to the
    // later span: 6 gives "6am - 12pm", not "12am - 6am".
    for (const int hour : {0, 6, 12, 14, 20}) {
        The<WallClock>().Set(DateTime(2026, 6, 1, hour));
        all += KivAnalyticsRuntimeUtils::GetHoursOfDay() + "|";
    }
    EXPECT_EQ(all, "12am - 6am|6am - 12pm|12pm - 2pm|2pm - 8pm|8pm - 12am|");
}

/// A game of its own, whose statistics go to a server here.
struct Analytics : testing::Test {
    // One start of the game. A test that makes a second Run gets the same data folder through
    // Room(), so whatever the first one saved is found again, as in a new session.
    struct Run {
        // The text in others is pasted into the middle of a JSON object, so it must be empty or
        // end with a comma. With "" neither mixpanelEnable nor appsFlyerEnabled is set.
        explicit Run(Analytics& test, const std::string& others = R"("mixpanelEnable": true, "appsFlyerEnabled": true, )") : player(test.Room()) {
            auto& files = player.world.resources.memory;
            // The texts have to be in place before the module is loaded below. They are put
            // together here because the address of the local server has to be pasted in.
            files["texts/KivBaseRuntimeData.json"] = R"({ "buildInformationData": { "platform": "Google", "defaultLanguage": "English", "supportedLanguages": ["English"] },
                "analyticsInformationData": { "enabled": true, )" + others + R"("sensorsDataEnabled": true, "sensorsDataAppName": "Kivo",
                    "sensorsDataDebugServerURL": "http://none", "sensorsDataProductionServerURL": ")" + test.backend.Address() + R"(/events" } })";
            files["texts/RemoteSettings.json"] = R"({ "address": ")" + test.backend.Address() + R"(/settings" })";
            AnalHelper::Initialize();
            module.LoadAndInitializeModule();
        }
        /// As the backend says it, and a moment for all answers.
        void Receive(KivBaseCountryCode country) {
            // The country decides whether anything is sent: the tests expect reports with CN and
            // silence with DE. It is set before the event below tells listeners that all data is
            // there.
            Kiv::Base::KivBase::Instance()->RuntimeCoreData().gameInformationData.countryCode = country;
            The<RemoteSettings>().Fetch();
            // The answer to Fetch comes later, so the player runs until at least one setting has
            // arrived. Publishing the event earlier would let listeners act without the opt-out
            // setting.
            player.Until([] { return The<RemoteSettings>().Count() > 0; }, 5);
            KivBaseEventAggregator::GetEvent<OnAllDataReceivedEvent>().Publish();
            player.Wait(0.1);
        }
        // The player is declared before the module, so its world exists when the module is built
        // and is still there when the module is destroyed.
        Player player;
        KivAnalytics module;
    };

    Analytics() {
        // The flag is sent as the text "true", not as a JSON boolean.
        backend.Serve("/settings", [](const auto&) { return Backend::Reply{R"({"AnalyticsOptOutEnabled": "true"})"}; });
        backend.Serve("/events", [this](const Backend::Request& request) {
            // The list is shared between this handler and Heard(), so both take the lock.
            const std::lock_guard guard(lock);
            heard.push_back(request.body);
            return Backend::Reply{"{}"};
        });
    }
    Start Room() const {
        Start start;
        start.scene = "Pages";
        start.headless = true;
        start.data = folder;
        return start;
    }
    /// All that came until now, once nothing is on its way.
    std::string Heard(Player& player) {
        // Twenty rounds of 0.05 let the game run for 1 in all, and the sleeps add at least 100 ms
        // of real time in which the server can work. The lock is taken only afterwards, as holding
        // it here would block the handler that fills the list.
        for (int i = 0; i < 20; ++i) {
            player.Wait(0.05);
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        const std::lock_guard guard(lock);
        std::string all;
        // The exchange leaves an empty list behind, so each call returns only what came since the
        // last one. Tests also call Heard() and ignore the result, just to drop earlier reports.
        for (const std::string& one : std::exchange(heard, {})) all += one + "\n";
        return all;
    }

    const OwnFolder folder;
    std::mutex lock;
    std::vector<std::string> heard;
    // Declared last and so destroyed first: its handlers use the lock and the list above, which
    // must outlive it.
    Backend backend;
};

TEST_F(Analytics, OneServiceHearsWhatIsDoneOnceItIsAwake) {
    {
        // This run never calls Receive, so the service stays asleep and nothing may arrive. The
        // block ends the session, and the count for Dock_Opened must survive in the folder until
        // the next Run.
        Run run(*this);
        AnalHelper::Log(AnalEvent::Scene, AnalParam::SceneName, "Early");
        AnalHelper::AccumulteToLogLater(AnalEvent::Dock_Opened, AnalParam::Count, CumulativeDataType::DataForNextSession, 1);
        EXPECT_EQ(Heard(run.player), "");
    }
    Run run(*this);
    run.Receive(KivBaseCountryCode::CN);
    const std::string earlier = Heard(run.player);
    EXPECT_THAT(earlier, testing::HasSubstr("Dock_Opened")) << "what the last session counted waits for the service";
    EXPECT_THAT(earlier, testing::HasSubstr("Session_Summary"));
    // Routed to Dividi alone, the time arrives exactly, as "12.5" and not as a range. The
    // backslashes expected below are really in the body, since the properties travel as JSON text
    // inside another JSON text.
    AnalHelper::Log(AnalEvent::GameSession_Minigame_Level, {{AnalParam::Time, "12.5"}, {AnalParam::LevelName, "L1"}}, AnalyticsType::Dividi);
    AnalHelper::Log(AnalEvent::ArrivedTo_MainScreen, AnalyticsType::Mixpanel);
    // Both events are published the same way, but only the first leads to a report at this server.
    // Lock_Show goes to OnPastServiceReported and must not turn up.
    KivBaseEventAggregator::GetEvent<OnAnalyticsReported>().Publish("MyCenter_PrivacyPolicy_Tap", {});
    KivBaseEventAggregator::GetEvent<OnPastServiceReported>().Publish("Lock_Show", {});
    const std::string now = Heard(run.player);
    EXPECT_THAT(now, testing::HasSubstr(R"({\"TimeInBuckets\":\"12.5\",\"LevelName\":\"L1\"})"));
    EXPECT_THAT(now, testing::HasSubstr("MyCenter_PrivacyPolicy_Tap"));
    for (const char* event : {"ArrivedTo_MainScreen", "Lock_Show"}) EXPECT_THAT(now, testing::Not(testing::HasSubstr(event))) << "for others";
    // Without consent the profile is not sent. The same call after SetProfileConsent(true) goes
    // out, so consent is the only difference between the two.
    run.module.DividisData.LogProfile("Children", {{"name", "Ann"}});
    EXPECT_EQ(Heard(run.player), "") << "nobody has agreed to that";
    DividisDataManager::SetProfileConsent(true);
    run.module.DividisData.LogProfile("Children", {{"name", "Ann"}});
    EXPECT_THAT(Heard(run.player), testing::AllOf(testing::HasSubstr("SetProfile"), testing::HasSubstr("Children")));
}

TEST_F(Analytics, ElsewhereNothingIsSent) {
    Run run(*this);
    // Apart from the country, the setup is the one that sends reports in the other tests, so the
    // silence is due to DE.
    run.Receive(KivBaseCountryCode::DE);
    AnalHelper::Log(AnalEvent::Scene, AnalParam::SceneName, "Menu");
    EXPECT_EQ(Heard(run.player), "");
}

TEST_F(Analytics, ParentsStopItForGood) {
    for (const bool isCovered : {false, true}) {
        // The second round must not start with the opt-out saved by the first, so the folder is
        // emptied before a new Run reads it.
        Files::Delete(folder);
        {
            Run run(*this);
            run.Receive(KivBaseCountryCode::CN);                // offers the way out
            AnalHelper::Log(AnalEvent::Scene, AnalParam::SceneName, "Menu");
            EXPECT_THAT(Heard(run.player), testing::HasSubstr("Menu"));
            run.player.Find("KivAnalyticsPrivacyOverlay")->SetActive(true);
            run.player.Wait(0.1);
            run.player.Find("KivAnalyticsPrivacyOverlay")->Get<KivAnalyticsPrivacyOverlay>()->PressOptOut();
            // The module goes to the background right after the button is pressed and before the
            // player runs on, so the opt-out has to complete in that state too.
            if (isCovered) run.module.TryMoveModuleToBackground();
            run.player.Wait(0.2);
            EXPECT_EQ(run.player.Find("Left")->IsActiveItself(), true);
            // The 1 is what is returned if nothing is stored, so a 0 proves that the choice was
            // really written.
            EXPECT_EQ(The<Settings>().Number("KivAnalytics_Enabled", 1), 0);
            // Each flag counts 1 when set, so the sum is 2 only if both services are marked: 1 +
            // 1.
            EXPECT_EQ(The<Settings>().Number("KivAnalytics_Mixpanel_OptedOut") + The<Settings>().Number("KivAnalytics_AppsFlyer_OptedOut"), 2);
            // Drops whatever was sent before or during the opt-out, so that the next check sees
            // only what the following Log causes.
            Heard(run.player);
            AnalHelper::Log(AnalEvent::Scene, AnalParam::SceneName, "Menu");
            EXPECT_EQ(Heard(run.player), "");
        }
        // A new session in the same folder, with the same country and settings as before, must
        // stay silent: receiving the data again may not switch the statistics back on.
        Run run(*this);
        run.Receive(KivBaseCountryCode::CN);
        AnalHelper::Log(AnalEvent::Scene, AnalParam::SceneName, "Menu");
        AnalHelper::AccumulteToLogLater(AnalEvent::Dock_Opened, AnalParam::Count, CumulativeDataType::DataForNextSession, 1);
        EXPECT_EQ(Heard(run.player), "") << (isCovered ? "covered" : "seen");
        for (const char* key : {"DataForNextSession", "DataForMixPanel", "DataOfEarlierSessions", "DataOfEarlierSessionsForMixPanel"})
            EXPECT_EQ(The<Settings>().Text(key), "") << "nothing is counted, either";
    }
}

TEST_F(Analytics, TheOnlyServiceCanBeStopped) {
    // With no text for the other services, sensorsDataEnabled is the only service switch left in
    // the configuration. The opt-out must then finish without waiting for an answer from Mixpanel
    // or AppsFlyer.
    Run run(*this, "");
    run.Receive(KivBaseCountryCode::CN);
    AnalHelper::Log(AnalEvent::Scene, AnalParam::SceneName, "Menu");
    EXPECT_THAT(Heard(run.player), testing::HasSubstr("Menu"));
    run.player.Find("KivAnalyticsPrivacyOverlay")->Get<KivAnalyticsPrivacyOverlay>()->PressOptOut();
    run.player.Wait(0.2);
    Heard(run.player);
    AnalHelper::Log(AnalEvent::Scene, AnalParam::SceneName, "Menu");
    EXPECT_EQ(Heard(run.player), "");
}

TEST_F(Analytics, ParentsHearWhenAServiceKeepsThem) {
    Run run(*this);
    run.Receive(KivBaseCountryCode::DE);
    run.player.Find("KivAnalyticsPrivacyOverlay")->SetActive(true);
    // The answers are raised by hand to control their order. After two of three there is no popup
    // yet; the third is a failure, which outweighs the two successes: parents see the error and
    // the statistics stay enabled.
    run.module.DividisData.OnOptOutSucceed(run.module.DividisData);
    run.module.Mixpanel.OnOptOutSucceed(run.module.Mixpanel);
    EXPECT_FALSE(run.player.Find("KivGenericPopup")) << "another answer is to come";
    run.module.AppsFlyer.OnOptOutFailed(run.module.AppsFlyer);
    run.player.Wait(0.1);
    // Read gives the text with its quotes, hence the escaped ones in the expected value.
    EXPECT_EQ(run.player.Read("Box/Message/Text.source"), "\"Something went wrong, please try again.\"");
    EXPECT_EQ(The<Settings>().Number("KivAnalytics_Enabled", 1), 1);
}

/// Who hears a report, and what.
TEST_F(Analytics, ServicesHearRoughOrExactValues) {
    World world;
    // A limit belongs to the higher range: 20 falls into "21-40", 599 is still in "581-600", and
    // 600 is past the last one. Negative times and text that is no number count as "0".
    // Percentages are cut down to steps of 0.2, never rounded up: 0.39 gives "0.2" and 0.57 gives
    // "0.4". A count passes unchanged.
    const struct { AnalParam parameter; const char* value; AnalyticsType routing; const char* expected; } ROWS[] = {
        {AnalParam::Time, "12.5", AnalyticsType::All, R"(4{"TimeInBuckets":"12.5"} 8{"TimeInBuckets":"1-20"} )"},
        {AnalParam::Time, "12.5", AnalyticsType::Dividi, R"(4{"TimeInBuckets":"12.5"} )"},
        {AnalParam::MinigameTime, "3", AnalyticsType::Mixpanel, R"(4026531840{"MinigameTimeInBuckets":"1-5"} )"},
        {AnalParam::Time, "0", AnalyticsType::EngineAnalytics, R"(8{"TimeInBuckets":"0"} )"},
        {AnalParam::Time, "-1", AnalyticsType::EngineAnalytics, R"(8{"TimeInBuckets":"0"} )"},
        {AnalParam::Time, "5", AnalyticsType::EngineAnalytics, R"(8{"TimeInBuckets":"6-10"} )"},
        {AnalParam::Time, "19.9", AnalyticsType::EngineAnalytics, R"(8{"TimeInBuckets":"1-20"} )"},
        {AnalParam::Time, "20", AnalyticsType::EngineAnalytics, R"(8{"TimeInBuckets":"21-40"} )"},
        {AnalParam::Time, "599", AnalyticsType::EngineAnalytics, R"(8{"TimeInBuckets":"581-600"} )"},
        {AnalParam::Time, "600", AnalyticsType::EngineAnalytics, R"(8{"TimeInBuckets":"More Than 10 min"} )"},
        {AnalParam::Time, "abc", AnalyticsType::EngineAnalytics, R"(8{"TimeInBuckets":"0"} )"},
        {AnalParam::Percentage, "0.2", AnalyticsType::EngineAnalytics, R"(8{"Percentage":"0.2"} )"},
        {AnalParam::Percentage, "0.39", AnalyticsType::EngineAnalytics, R"(8{"Percentage":"0.2"} )"},
        {AnalParam::Percentage, "0.57", AnalyticsType::EngineAnalytics, R"(8{"Percentage":"0.4"} )"},
        {AnalParam::Percentage, "1", AnalyticsType::EngineAnalytics, R"(8{"Percentage":"1.0"} )"},
        {AnalParam::Count, "7", AnalyticsType::Flurry | AnalyticsType::Localytics | AnalyticsType::EngineAnalytics, R"(8{"Count":"7"} )"},
        {AnalParam::Count, "7", AnalyticsType(0), ""},
    };
    for (const auto& row : ROWS) {
        std::string all;
        // Each report is written as the number of its service, then its properties, then a space.
        // The comparison therefore also fixes the order, 4 before 8.
        for (const auto& [service, properties] : AnalHelper::ReportsOf({{row.parameter, std::string(row.value)}}, row.routing))
            all += std::to_string(std::uint32_t(service)) + KivAnalyticsRuntimeUtils::DictionaryToJSONString(properties) + " ";
        EXPECT_EQ(all, row.expected) << row.value;
    }
}

TEST_F(Analytics, SumsAreKept) {
    World world;
    CumulativeData data("sums");
    data.Add(AnalEvent::Dock_Opened, AnalParam::Count, 1);
    // Add saves at once, with no separate call. Events and parameters are stored as numbers, here
    // 6 and 10, so renumbering those enums would change the meaning of data already saved on a
    // device.
    EXPECT_EQ(The<Settings>().Text("sums"), R"({"_entries":[{"_event":6,"_params":[{"AnalParam":10,"Value":"1","ListValue":[]}]}]})");
    data.Add(AnalEvent::Dock_Opened, AnalParam::Count, 1);
    data.Add(AnalEvent::Dock_Opened, AnalParam::Time, 3.5f);
    // Texts are collected instead of summed: they go to ListValue, repeats included, and Value
    // stays empty. "a", "b", "b" therefore reads back as MinigameName=[3].
    for (const char* name : {"a", "b", "b"}) data.Add(AnalEvent::Dock_Opened, AnalParam::MinigameName, name);
    const Classification job{std::make_shared<ParamEntry>(ParamEntry{AnalParam::JobName, "Doctor", {}})};
    // Entries are told apart by the pointers in the classification, not by their contents. Two
    // calls with the same job add up to Count=2, while the copy below, though equal, starts an
    // entry of its own with Count=1.
    for (int i = 0; i < 2; ++i) data.Add(AnalEvent::GameSession_Total_Job, AnalParam::Count, 1, job);
    data.Add(AnalEvent::GameSession_Total_Job, AnalParam::Count, 1, {std::make_shared<ParamEntry>(*job[0])});        // equal, but not the same
    // A second object with the same key sees only what was stored, so the checks below cover
    // saving and loading together.
    CumulativeData read("sums");
    std::string all;
    for (const auto& entry : read.Entries()) {
        all += ToText(entry.Event());
        for (const auto& one : entry.Params()) all += " " + ToText(one->AnalParam) + "=" + one->Value + "[" + std::to_string(one->ListValue.size()) + "]";
        all += "\n";
    }
    EXPECT_EQ(all, "Dock_Opened Count=2[0] Time=3.5[0] MinigameName=[3]\nGameSession_Total_Job JobName=Doctor[0] Count=2[0]\nGameSession_Total_Job JobName=Doctor[0] Count=1[0]\n");
    EXPECT_TRUE(read.Remove(AnalEvent::Dock_Opened));
    EXPECT_FALSE(read.Remove(AnalEvent::Dock_Opened));
    // This is valid JSON of the wrong shape, a number where the list belongs. It has to load as no
    // entries at all.
    The<Settings>().Set("broken", "{ \"_entries\": 3 }");
    EXPECT_TRUE(CumulativeData("broken").Entries().empty());
}

TEST_F(Analytics, ServersAreAskedToForget) {
    Run run(*this);
    std::string body;
    backend.Serve("/api/app/data-deletions/v2.0/", [&](const Backend::Request& request) {
        const std::lock_guard guard(lock);
        body = request.query + " " + request.headers.at("Authorization") + " " + request.body;
        // Both replies have the same body, so only the status tells them apart: 201 counts as a
        // promise, while the 200 for "bad" is passed on as a no.
        return Backend::Reply{"{}", request.query == "token=good" ? 201 : 200};
    });
    std::string answers;
    const auto hear = [&](bool isPromised) { answers += isPromised ? "yes " : "no "; };
    for (const char* token : {"good", "bad", ""}) {
        MixpanelOptOutHandler handler(backend.Address(), token, "oauth", "D");
        handler.OptOut(hear);
        // The handler lives only for this round of the loop, so the answer has to be awaited here.
        Heard(run.player);
        if (*token == 'g') { EXPECT_EQ(body, R"(token=good Bearer oauth {"distinct_ids":["D"]})"); }
    }
    MixpanelOptOutHandler impatient(backend.Address(), "good", "oauth", "D");
    impatient.OptOut(hear);
    EXPECT_TRUE(impatient.IsRequestPending());
    // Cleaning up drops the pending request. The Heard() after it leaves time for a late answer,
    // and since this token earns a 201, that would add another "yes " to the answers.
    impatient.TryCleanOptOutHandler();
    EXPECT_FALSE(impatient.IsRequestPending());
    Heard(run.player);
    EXPECT_EQ(answers, "yes no no ");
    // The request id and the time are made anew, so a pattern is matched: 36 characters of
    // lowercase hex digits and dashes, and a time ending in +00:00. The second argument returns as
    // property_id.
    EXPECT_THAT(AppsFlyerOptOutHandler("host", "123", "key").PrepareOptOutRequestPostData(),
                testing::MatchesRegex(R"(\{"subject_request_id":"[0-9a-f-]{36}","subject_request_type":"erasure","submitted_time":"[-0-9T:.]+\+00:00","subject_identities":)"
                                      R"(\[\{"identity_type":"android_advertising_id","identity_value":"[^"]+","identity_format":"raw"\}\],"property_id":"123"\})"));
}

/// The log as the framework writes it.
struct Spoken : Tracked {
    Spoken() { The<Log>().written.Add(this, &Spoken::Write); }
    void Write(const Log::Line& line) { lines += line.text + "\n"; }
    std::string lines;
};

TEST_F(Analytics, ServicesOfThePastSayWhatTheyMiss) {
    Run run(*this);
    Spoken log;
    KivLogger::Enabled(true);
    On<OnPastServiceReported>().Publish("UpdatePopup_Tap", {{"Button", "Okay"}});
    run.module.Flurry.StartTimedEvent("Song");
    // The service is not initialized yet, so this call must leave no trace in the log. Once
    // isInitialized is set below, on the desktop platform, events are logged as fake ones.
    run.module.EngineAnalytics.LogEvent("Asleep");
    The<Host>().platform = Platform::Desktop;
    run.module.EngineAnalytics.isInitialized = true;
    run.module.EngineAnalytics.LogEvent("Actor_Behavior", {{"ActorName", "Kivo"}});
    ReportToAllServices("MyCenter_Enter");
    run.module.AppsFlyer.OnTestModeToggled(true);
    run.player.Frame();
    // The line break right after Actor_Behavior shows that the fake line ends with the name and
    // leaves out the properties. The Flurry line does list them, with the two spaces that
    // DictionaryToString causes.
    for (const char* line : {"FLURRY IS OBSOLETE, Won't Log Event: UpdatePopup_Tap  - Button = Okay", "FLURRY IS OBSOLETE, Won't Start Timed Event: Song",
                             "Logging Fake Event: Actor_Behavior\n", "Won't Log Event: MyCenter_Enter", "Logging Fake Event: MyCenter_Enter\n", "Toggling logging to: True"})
        EXPECT_THAT(log.lines, testing::HasSubstr(line));
    EXPECT_THAT(log.lines, testing::Not(testing::HasSubstr("Asleep")));
}

struct Leaving : Analytics, Tracked {
    void Failed(IOptOutable&) { heard += "failed "; }
    void Requested(const std::string& address) { heard += address + " "; }
    // Hides the list of the same name in Analytics. The server's handler and Heard() belong to the
    // base and go on using that list, so reports don't mix with the words gathered here.
    std::string heard;
};

TEST_F(Leaving, TheEnginesServiceGoesByItsPage) {
    Run run(*this);
    run.module.EngineAnalytics.OnOptOutFailed.Add(this, &Leaving::Failed);
    On<OnWebViewRequested>().Subscribe(this, &Leaving::Requested);
    // Both outcomes are called directly, without a network. An address leads to a request for a
    // web view, and a failure to fetch it is passed on as a failed opt-out.
    run.module.EngineAnalytics.OnPrivacyURLReceived("https://kivo.example/leave");
    run.module.EngineAnalytics.OnFailedToGetPrivacyURL("offline");
    EXPECT_EQ(heard, "https://kivo.example/leave failed ");
}

TEST_F(Analytics, WhatWasKeptCanBeReportedAtOnce) {
    Run run(*this);
    run.Receive(KivBaseCountryCode::CN);
    Heard(run.player);
    // The 2 is only kept. The next call adds its 3 and reports the sum, 5, and the entry is gone
    // afterwards, which is why RemoveDataEntry finds nothing to remove.
    AnalHelper::AccumulteToLogLater(AnalEvent::Toys, AnalParam::Count, CumulativeDataType::DataForTheFuture, 2);
    AnalHelper::AccumulateAndLogNow(AnalEvent::Toys, AnalParam::Count, 3);
    EXPECT_THAT(Heard(run.player), testing::HasSubstr(R"({\"Count\":\"5\"})"));
    EXPECT_FALSE(AnalHelper::RemoveDataEntry(AnalEvent::Toys));
}
