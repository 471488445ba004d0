/*
 * Runs the whole launch against a local backend and checks what is heard, in which order. KivBase
 * loads the enabled modules, waits for them to report or goes on without the silent ones, and
 * fetches data that is handed out by events. Modules and event handlers write into one string, so
 * their calls form a single sequence that can be compared. Further tests look at the request
 * address, the handling of replies, repeated fetches, and how modules take over the screen from
 * one another.
 */
#include "Modules.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/data/KivBaseDataFetcher.h"
#include "framework/core/data/KivBaseDataFetcherUrlManager.h"
#include "framework/core/data/KivModulesDataServices.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include "framework/core/log/KivLogger.h"
#include "tests/tools/Internet.h"
#include <gmock/gmock.h>

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;
using testing::HasSubstr;
using Keys = KivBaseModuleKeys;

struct Launch : Internet, Tracked {
    using Account = TestModule<Keys::KivAccount>;
    using Center = TestModule<Keys::KivMyCenter>;
    using Settings = TestModule<Keys::KivGameSettings>;
    using Analytics = TestModule<Keys::KivAnalytics>;

    // The configuration and the module list have to be in place before a test first asks for
    // KivBase, and the handlers before it launches.
    Launch() {
        Configure(R"("myCenterInformationData": {"enabled": true, "apiVersion": "3"}, "accountInformationData": {"enabled": true, "apiVersion": "1"})");
        // Replaces the list of implementers with test modules. The launch does not follow this
        // order: KivMyCenter stands last here and is loaded first. The settings and analytics
        // modules have no section that enables them, so they are not loaded, while KivGameProxy
        // needs none.
        KivBaseReflectionHelper::GetInterfaceImplementers<IKivBaseModuleProxy>() =
            KivBaseReflectionHelper::ListOf<IKivBaseModuleProxy, TestModule<Keys::KivGameProxy>, Account, Settings, Analytics, Center>();
        KivBaseEventAggregator::GetEvent<OnDataFetchStartedEvent>().Subscribe(this, &Launch::Fetch);
        KivBaseEventAggregator::GetEvent<OnDataFetchNotAllowedEvent>().Subscribe(this, &Launch::Forbid);
        KivBaseEventAggregator::GetEvent<OnDataFetchFailureEvent>().Subscribe(this, &Launch::Fail);
        KivBaseEventAggregator::GetEvent<OnUtilitiesAndModulesLaunchedEvent>().Subscribe(this, &Launch::HearOfLaunch);
        KivBaseEventAggregator::GetEvent<OnAllDataReceivedEvent>().Subscribe(this, &Launch::Receive);
        KivBaseEventAggregator::GetEvent<OnMyCenterDataReceivedEvent>().Subscribe(this, &Launch::ReceiveCenter);
        KivBaseEventAggregator::GetEvent<OnAccountReceiveDataEvent>().Subscribe(this, &Launch::ReceiveAccount);
        Log::SetSink([this](const Log::Line& line) { log += Log::ToText(line) + "\n"; });
    }
    ~Launch() override { Log::SetSink({}); }

    // The sections are put behind a comma, so they must hold at least one member or the JSON would
    // not parse. The capitals in the identifier are there to show that the address uses small
    // letters.
    void Configure(const std::string& sections) {
        world.resources.memory["texts/KivBaseRuntimeData.json"] =
            R"({"buildInformationData": {"platform": "Google", "bundleIdentifier": "com.Example.Game", "defaultLanguage": "english"}, )" + sections + "}";
    }
    // The string belongs to the modules' shared state, so their loads and the events received here
    // end up in one order.
    std::string& Heard() { return The<Behaviours>().heard; }
    void Fetch() { Heard() += "fetch; "; }
    void Forbid() { Heard() += "not allowed; "; }
    void Fail() { Heard() += "no data; "; isOver = true; }
    void HearOfLaunch() { Heard() += "launched; "; }
    // A fetch ends here or in Fail, and both set isOver for the waiting loops. The word has no
    // separator behind it, so expected texts stop at "data".
    void Receive() { Heard() += "data"; isOver = true; }
    // Nine characters are enough to recognise a reply: {"title": is exactly nine long.
    void ReceiveCenter(const std::string& json) { Heard() += "centre" + json.substr(0, 9) + "; "; }
    void ReceiveAccount(const std::string&) { Heard() += "account; "; }

    void HearOfScreen(const std::string& key, bool isOnScreen) { Heard() += key + (isOnScreen ? " comes; " : " goes; "); }
    void Grant(const std::string& key) { Heard() += "granted " + key + "; "; }
    void Deny(const std::string& key) { Heard() += "denied " + key + "; "; }

    std::string log;
    bool isOver = false;
};


// The prepare step runs after the fixture is set up and before KivBase is first made, so it can
// still change the configuration, the modules or isOver.
struct LaunchCase { const char* name; Backend::Mood mood; void (*prepare)(Launch&); std::string heard; };
struct Launches : Launch, testing::WithParamInterface<LaunchCase> {};

TEST_P(Launches, AlwaysEndAndTellInOrder) {
    backend.SetMood(GetParam().mood);
    GetParam().prepare(*this);
    KivBase::Instance()->LaunchUtilitiesAndModules();
    Until([&] { return isOver; });
    // The end of the fetch and the end of the launch are separate events, so the test waits for
    // both before it compares.
    Until([&] { return Heard().find("launched") != std::string::npos; });
    EXPECT_EQ(Heard(), GetParam().heard);
    // A failed fetch has made seven requests before it gives up. Otherwise the comparison yields 1
    // if a fetch was started and 0 if it was forbidden.
    EXPECT_EQ(backend.Asked().size(), Heard().ends_with("no data; ") ? 7u : Heard().find("fetch") != std::string::npos);
}

static const std::string MODULES = "load KivMyCenter; load KivGameProxy; load KivAccount; ", DATA = "centre{\"title\":; account; data";
// With no module enabled there are neither module loads nor module data. With an empty list but
// enabled sections the data is still handed out, because that depends on the configuration and not
// on the loaded modules. The last argument makes the case's name part of the test's name.
INSTANTIATE_TEST_SUITE_P(All, Launches, testing::Values(
    LaunchCase{"AllIsWell", Backend::WELL, [](Launch&) {}, MODULES + "fetch; launched; " + DATA},
    LaunchCase{"SlowServer", Backend::SLOW, [](Launch&) {}, MODULES + "fetch; launched; " + DATA},
    LaunchCase{"BrokenServer", Backend::BROKEN, [](Launch&) {}, MODULES + "fetch; launched; no data; "},
    LaunchCase{"CutOffAnswer", Backend::CUT_OFF, [](Launch&) {}, MODULES + "fetch; launched; no data; "},
    LaunchCase{"AnswerOfAnotherServer", Backend::WRONG, [](Launch&) {}, MODULES + "fetch; launched; no data; "},
    LaunchCase{"NoModuleEnabled", Backend::WELL, [](Launch& launch) { launch.Configure("\"a\": 0"); }, "load KivGameProxy; fetch; launched; data"},
    LaunchCase{"NoModuleAtAll", Backend::WELL, [](Launch&) { KivBaseReflectionHelper::GetInterfaceImplementers<IKivBaseModuleProxy>().clear(); },
               "fetch; launched; " + DATA},
    LaunchCase{"TrafficForbidden", Backend::WELL, [](Launch& launch) {
                   launch.Configure(R"("baseInformationData": {"killOutgoingTraffic": true})");
                   // No fetch starts, so neither ending event will come; without this the first
                   // wait could not end.
                   launch.isOver = true;
               }, "load KivGameProxy; not allowed; launched; "},
    LaunchCase{"SilentModule", Backend::WELL, [](Launch&) { Launch::Account::My().isSilent = true; }, MODULES + "fetch; launched; " + DATA}),
    [](const auto& one) { return std::string(one.param.name); });

TEST_F(Launch, AMissingModuleIsNamedInTheLog) {
    // The module is loaded but publishes nothing, so the launch has to go on by itself and name
    // the one it waited for.
    Account::My().isSilent = true;
    KivBase::Instance();
    KivBaseTestMode::Instance()->Set(true, KivBaseTestModeTierType::Production);             // which lets the framework speak
    KivBase::Instance()->LaunchUtilitiesAndModules();
    Until([&] { return Heard().find("launched") != std::string::npos; });
    EXPECT_THAT(log, HasSubstr("Going on without modules that do not say that they are ready.\n\t-> KivAccount"));
    // A report that comes after the launch publishes the launch event a second time, so its
    // subscribers must cope with hearing it twice.
    KivBaseEventAggregator::GetEvent<OnModuleInitializedEvent>().Publish(Keys::KivAccount);
    EXPECT_THAT(Heard(), HasSubstr("launched; launched; ")) << "late reports launch again";
}

// The backend's data

TEST_F(Launch, AsksForWhatTheModulesNeed) {
    world.project.version = "1.2";
    // A module is asked for only if it is enabled, so the account with a mere version is left out,
    // and so is analytics despite its flag. The empty argument is dropped and "a b" becomes a%20b.
    // A missing version leaves an empty value, and the updater precedes the referral although the
    // text has them the other way round.
    struct { const char* sections; KivBaseTestModeTierType tier; const char* url; } const CASES[] = {
        {R"("myCenterInformationData": {"enabled": true, "apiVersion": "3", "dataFetchingArguments": ["a b", ""]}, "accountInformationData": {"apiVersion": "1"})",
         KivBaseTestModeTierType::Production, "/production/?bundle-identifier=com.example.game&bundle-version=1.2&release-platform=google&language=english"
                                              "&mycenter-api-version=3&mycenter-arg=a%20b"},
        {R"("referralInformationData": {"enabled": true}, "updaterInformationData": {"enabled": true, "apiVersion": "2%"}, "analyticsInformationData": {"enabled": true})",
         KivBaseTestModeTierType::Staging, "/staging/?bundle-identifier=com.example.game&bundle-version=1.2&release-platform=google&language=english"
                                           "&updater-api-version=2%25&referral-api-version="},
    };
    for (const auto& [sections, tier, url] : CASES) {
        Configure(sections);
        // KivBase keeps the record it has read, so the old instance must go before the next one
        // can take up the new sections.
        if (KivBase::Instance()) KivBase::Instance()->Object().Destroy();
        KivBase::Instance();
        // The tier chooses the first part of the path even while test mode itself is off.
        KivBaseTestMode::Instance()->Set(false, tier);
        EXPECT_EQ(Core::KivBaseDataFetcherUrlManager::GetUrl(), backend.Address() + url);
    }
}

TEST_F(Launch, TheReplyIsHandedOut) {
    // Handing out follows an order of its own: the centre comes before the account whatever the
    // reply says, and a null section is not sent. A country is found by name in either case, while
    // a number, the text "5" or an unknown name gives Unknown. If gameData is not an object, or
    // the reply is no object or cut off, the record stays as it was, and the final event is
    // published all the same.
    struct { const char* reply; const char* heard; KivBaseCountryCode country; const char* store; } const CASES[] = {
        {R"({"accountData": {}, "myCenterData": "a \"text\"", "gameData": {"countryCode": "cn", "storeURL": "x"}})", "centre\"a \\\"text; account; data", KivBaseCountryCode::CN, "x"},
        {R"({"accountData": null, "gameData": {"countryCode": 5, "storeURL": null}})", "data", KivBaseCountryCode::Unknown, ""},
        {R"({"gameData": {"countryCode": "Atlantis", "storeURL": "y"}})", "data", KivBaseCountryCode::Unknown, "y"},
        {R"({"gameData": {"countryCode": "5"}})", "data", KivBaseCountryCode::Unknown, ""},
        {R"({"gameData": [1]})", "data", KivBaseCountryCode::IO, "old"},
        {"[1, 2]", "data", KivBaseCountryCode::IO, "old"},
        {"{\"accountData\": ", "data", KivBaseCountryCode::IO, "old"},
    };
    // This refers to the live record that the parser writes to, so the checks below see its
    // changes directly.
    GameInformationData& game = KivBase::Instance()->RuntimeCoreData().gameInformationData;
    for (const auto& [reply, heard, country, store] : CASES) {
        // Starts from values no reply contains, which tells an untouched record from one that was
        // reset: a missing URL within gameData gives an empty text, not "old".
        game = {KivBaseCountryCode::IO, "old"};
        Heard().clear();
        ModulesDataServices::KivModulesDataServices::ParseAndSendToModules(reply);
        EXPECT_EQ(Heard(), heard) << reply;
        EXPECT_EQ(game.countryCode, country) << reply;
        EXPECT_EQ(game.storeURL, store) << reply;
    }
}

TEST_F(Launch, AFreshFetchTakesThePlaceOfTheOld) {
    const auto fetcher = Core::KivBaseDataFetcher::Instance();
    backend.SetMood(Backend::BROKEN);
    fetcher->FetchData(false);
    // The first request has failed and the fetcher is waiting for its next try, so one request has
    // been made so far.
    Until([&] { return fetcher->AssertState(Core::KivBaseDataFetcherState::Retrying); });
    backend.SetMood(Backend::SILENT);
    fetcher->FetchData(true);                           // during the wait
    Until([&] { return backend.Asked().size() == 2; });
    fetcher->FetchData(false);                          // is on its way already
    // Three seconds of frames give a leftover retry or a second request time to show up. The count
    // staying at 2 means that the new fetch replaced the waiting one and that the third call
    // started nothing.
    for (const double end = now + 3; now < end;) Frame();
    EXPECT_EQ(backend.Asked().size(), 2u);
    // The silent backend leaves the current request open, so the event has to get a new one going
    // for the fetch to complete.
    KivBaseEventAggregator::GetEvent<OnDataReFetchRequestedEvent>().Publish();
    backend.SetMood(Backend::WELL);
    Until([&] { return fetcher->IsCompleted(); });
}

// The screen

class LaunchTestWatcher : public Component {
public:
    // Counts calls only. It is a component, unlike the fixture, so that a test can destroy its
    // object while it is still subscribed.
    void Hear(const std::string&, bool) { ++heard; }
    int heard = 0;
    BOOST_DESCRIBE_CLASS(LaunchTestWatcher, (Component), (), (), ())
};
COMPONENT(LaunchTestWatcher);

struct Screen : Launch {
    // Brings the launch to its end first and clears the record last, so the tests see only what
    // happens on the screen afterwards.
    Screen() {
        KivBase::Instance()->LaunchUtilitiesAndModules();
        Until([&] { return isOver; });
        // The cast gives the receiver the class that the method pointer belongs to, which would
        // otherwise be Screen.
        KivBase::Instance()->OnIsOnScreen.Add(static_cast<Launch*>(this), &Launch::HearOfScreen);
        KivBaseEventAggregator::GetEvent<OnModuleScreenGrantedEvent>().Subscribe(static_cast<Launch*>(this), &Launch::Grant);
        KivBaseEventAggregator::GetEvent<OnModuleScreenDeniedEvent>().Subscribe(static_cast<Launch*>(this), &Launch::Deny);
        Heard().clear();
    }
    // Publishes only the request; the answer arrives as a granted or denied event and shows up in
    // Heard.
    static void Ask(const char* key) { KivBaseEventAggregator::GetEvent<OnModuleScreenRequestEvent>().Publish(key); }
};

TEST_F(Screen, GoesFromModuleToModuleAndBack) {
    Ask(Keys::KivMyCenter);
    Center::Show(true);
    EXPECT_TRUE(KivBase::IsOnScreen());
    // The account may come only once the centre has been moved to the background. That move
    // reports the centre as off the screen, but listeners are not told, because another module
    // takes its place at once.
    Ask(Keys::KivAccount);
    Account::Show(true);
    EXPECT_EQ(Heard(), "granted KivMyCenter; KivMyCenter comes; granted KivAccount; KivAccount comes; ");
    Heard().clear();
    // The module in the background is brought back, so listeners hear that it comes and nothing of
    // the account leaving. Only when the centre closes with nobody behind it do they hear "goes".
    Account::Show(false);
    EXPECT_EQ(Heard(), "KivMyCenter comes; ") << "the game is still covered";
    Heard().clear();
    Center::Show(false);
    EXPECT_EQ(Heard(), "KivMyCenter goes; ");
    EXPECT_FALSE(KivBase::IsOnScreen());
}

TEST_F(Screen, IsToldOnceHoweverOftenAllWasLaunched) {
    KivBase::Instance()->LaunchUtilitiesAndModules();
    // The end is worked out once, when the lambda is made, so this lets a second pass for the
    // repeated launch. Had that launch subscribed again, the next Show would be heard twice.
    Until([&, end = now + 1] { return now > end; });
    Heard().clear();
    Center::Show(true);
    EXPECT_EQ(Heard(), "KivMyCenter comes; ");
}

TEST_F(Screen, IsNoConcernOfWhatIsEnding) {
    const Ref<LaunchTestWatcher> watcher = world.MakeObject(world.Scene(), "Watcher").Add<LaunchTestWatcher>();
    KivBase::Instance()->OnIsOnScreen.Add(watcher.Get(), &LaunchTestWatcher::Hear);
    Center::Show(true);
    EXPECT_EQ(watcher->heard, 1);
    // Destroy alone must stop the calls, before the frame that clears the object away. The watcher
    // can therefore still be read below, and its count stays at 1.
    watcher->Object().Destroy();
    Center::Show(false);
    EXPECT_EQ(watcher->heard, 1);
}

TEST_F(Screen, StaysWithAModuleThatStays) {
    // The centre refuses to go to the background, so the request is denied and the screen remains
    // its own.
    Center::My().stays = true;
    Center::Show(true);
    Ask(Keys::KivAccount);
    EXPECT_EQ(Heard(), "KivMyCenter comes; denied KivAccount; ");
}

TEST_F(Screen, IsFreeWhenNobodyComesBack) {
    Center::Show(true);
    Ask(Keys::KivAccount);
    Account::Show(true);
    // The centre is in the background and will refuse to return. The screen is then free, and
    // listeners hear the account go, unlike in the usual way back.
    Center::My().staysAway = true;
    Heard().clear();
    Account::Show(false);
    EXPECT_EQ(Heard(), "KivAccount goes; ");
}
