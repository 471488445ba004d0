/*
 * Runs the account code against a backend inside the test and compares the codes that come back,
 * what is kept on the device and what the log tells. Server adds a manager to Internet: requests
 * get Take() as their handler, Answered gathers the codes, and Next waits for one more. Moods,
 * AnswerNext and Serve shape the backend's replies, so they have to be set before the request they
 * are meant for. The later tests do without that manager and look at settings, texts, dial codes
 * and names directly.
 */
#include "engine/device/Files.h"
#include "engine/device/Settings.h"
#include "framework/account/KivAccountDataManager.h"
#include "framework/account/KivAccountManager.h"
#include "framework/account/KivAccountMessages.h"
#include "framework/account/ui/KivAccountUIInputField.h"
#include "framework/analytics/KivAnalytics.h"
#include "tests/tools/Accounts.h"
#include "tests/tools/Internet.h"
#include <gmock/gmock.h>

using Codes = KivAccountAPIResponseCodes;
using testing::HasSubstr;
using testing::Not;

struct Server : Internet, Tracked {
    Server() {
        // Both texts and the sink are in place before Initialize, so that the manager starts with
        // its settings and its first words are logged, too.
        world.resources.memory["texts/KivBaseRuntimeData.json"] = R"({"buildInformationData": {"bundleIdentifier": "com.game", "defaultLanguage": "english"}})";
        world.resources.memory["texts/KivAccountBackend.json"] = accounts.Settings();
        Log::SetSink([this](const Log::Line& line) { log += Log::ToText(line) + "\n"; });
        manager.Initialize();
    }
    // The sink writes to log through this, so it has to go before the members do.
    ~Server() override { Log::SetSink({}); }
    Handler<int> Take() { return {this, &Server::Answered}; }
    void Answered(int code) { answers.push_back(code); }
    void Registered() { ++registrations; }
    // Counts from the answers present at the call: one that came earlier does not end the wait. If
    // several come meanwhile, the last is returned.
    int Next() {
        const std::size_t before = answers.size();
        Until([&] { return answers.size() > before; });
        return answers.back();
    }

    Accounts accounts{backend};
    KivAccountManager manager;
    std::vector<int> answers;
    int registrations = 0;
    std::string log;
};

TEST_F(Server, BodiesAreWrittenAsTheyAreSigned) {
    const auto body = [](KivAccountAPIRequestUtils::Body all) { return KivAccountAPIRequestUtils::DictionaryToJSONString(all); };
    // The pairs keep the order in which they are given, and quotes and backslashes are escaped.
    EXPECT_EQ(body({{"key", "a@b.c"}, {"password", "say \"hi\" \\"}, {"bundleId", "com.game"}}), R"({"key":"a@b.c","password":"say \"hi\" \\","bundleId":"com.game"})");
    EXPECT_EQ(body({{"id", 7}, {"name", ""}}), R"({"id":7,"name":""})");
    const auto post = KivAccountAPIRequestUtils::MakePost("/account/login", "{}", "");
    // The key is a hash over path and body together, so the body has to be sent exactly as it was
    // hashed. The empty token leaves out the Authorization header.
    EXPECT_EQ(post->headers.at("x-api-key"), KivAccountAPIRequestUtils::MD5Hash("/account/login{}"));
    EXPECT_FALSE(post->headers.contains("Authorization"));
}

TEST_F(Server, AParentSignsUpAndIsKnownAgain) {
    manager.RegisterNewAccountWithEmail("mum@kivo.example", "short", false, Take());
    EXPECT_EQ(Next(), Codes::PasswordRequirementsNotMet);
    EXPECT_FALSE(manager.IsUserLoggedIn());
    manager.RegisterNewAccountWithEmail("mum@kivo.example", "correct horse", false, Take());
    EXPECT_EQ(Next(), Codes::Success);
    manager.UpdateKidProfile(manager.CurrentKidProfileData.id, "Mia", "5", "F", Take());
    EXPECT_EQ(Next(), Codes::Success);
    EXPECT_EQ(manager.CurrentKidProfileData.name, "Mia");
    manager.SetActiveKid(99);
    EXPECT_EQ(manager.CurrentKidProfileData.name, "Mia") << "there is no such child";

    EXPECT_THAT(The<Settings>().Text(KivAccountManager::AccountDataKey), Not(HasSubstr("secret")));
    // The token lies in a file of its own, apart from the settings.
    const auto token = The<Files>().Folder() / "KivAccount.token";
    // 077 covers the rights of group and others: a mode of 0600 leaves none of them, 0640 would
    // leave 040.
    EXPECT_EQ(std::filesystem::status(token).permissions() & std::filesystem::perms(077), std::filesystem::perms::none);
    // Like a new start of the game: this manager has only what was stored, and no answer is waited
    // for.
    KivAccountManager later;
    later.Initialize();
    EXPECT_EQ(later.CurrentKidProfileData.name, "Mia");
    EXPECT_EQ(later.AuthorizationToken(), manager.AuthorizationToken());
    // The log has been gathered since the constructor, so this covers start, sign-up and profile.
    for (const char* secret : {"mum@", "horse", "Mia", "secret-token"}) EXPECT_THAT(log, Not(HasSubstr(secret)));

    manager.LogOut();
    EXPECT_FALSE(std::filesystem::exists(token));
    World::Get().Frame();                                   // which saves
    // The name may not survive in the second file either. Both must exist, as the result of Read
    // is used directly.
    for (const char* file : {"settings.json", "settings.json.last"})
        EXPECT_THAT(*Files::Read(The<Files>().Folder() / file), Not(HasSubstr("Mia"))) << file;
}

TEST_F(Server, OnlyAnAnswerThatSaysSoEndsASignIn) {
    manager.OnAccountDataRefreshCompleted.Add(static_cast<Server*>(this), &Server::Answered);
    // Without a handler of its own, the sign-up is heard through the event above, which is what
    // Next waits for.
    manager.RegisterNewAccountWithEmail("mum@kivo.example", "correct horse", false, {});
    Next();
    // A broken reply says nothing about the account, so the sign-in stays. TokenInvalid as the
    // answer to a refresh ends it.
    backend.SetMood(Backend::BROKEN);
    manager.RefreshAccountData();
    EXPECT_EQ(Next(), Codes::NoInternet);
    EXPECT_TRUE(manager.IsUserLoggedIn());
    backend.SetMood(Backend::WELL);
    accounts.AnswerNext(Codes::TokenInvalid);
    manager.RefreshAccountData();
    EXPECT_EQ(Next(), Codes::TokenInvalid);
    EXPECT_FALSE(manager.IsUserLoggedIn());
}

/// Whatever a signed-in parent asks for: a sign-in that has ended elsewhere ends here, too, and nobody is told to try again.
TEST_F(Server, AnAccountThatIsGoneIsNotAskedForEver) {
    manager.RegisterNewAccountWithEmail("mum@kivo.example", "correct horse", false, Take());
    Next();
    // Holds for one request only. A refused change of a profile does not end the sign-in by
    // itself, unlike the refused refresh in the test before.
    accounts.AnswerNext(Codes::TokenInvalid);
    manager.UpdateKidProfile(0, "Mia", "5", "F", Take());
    EXPECT_EQ(Next(), Codes::TokenInvalid) << "one slip of the server's: the account is still there";
    EXPECT_TRUE(manager.IsUserLoggedIn());

    // The backend carries out the deletion, but the answer is lost. The parent will ask again, and
    // an account that is already gone has to count as deleted.
    backend.SetMood(Backend::CUT_OFF);
    manager.DeleteAccount("correct horse", Take());
    EXPECT_EQ(Next(), Codes::NoInternet);
    backend.SetMood(Backend::WELL);
    // Takes up the sign-in that is still stored on the device, though its account is gone from the
    // server.
    KivAccountManager elsewhere;
    elsewhere.Initialize();
    manager.DeleteAccount("correct horse", Take());
    EXPECT_EQ(Next(), Codes::Success) << "it was deleted the first time";
    elsewhere.UpdateKidProfile(0, "Mia", "5", "F", Take());
    // Waits for the state instead of an answer, so it does not matter which of them comes first.
    Until([&] { return !elsewhere.IsUserLoggedIn(); });
    EXPECT_FALSE(elsewhere.IsUserLoggedIn());
}

TEST_F(Server, AnAnswerThatWasCutSaysNothing) {
    manager.RegisterNewAccountWithEmail("mum@kivo.example", "correct horse", false, Take());
    Next();
    const auto kids = manager.AccountUserData.data.kidProfileDatas.size();
    // The text breaks off inside the list, when code and email could already be read. Neither may
    // be used: the call ends with NoInternet, and children and e-mail stay as they were.
    backend.Serve("/s/kid/upsert", [](const auto&) { return Backend::Reply{R"({"code": )" + std::to_string(Codes::Success) + R"(, "data": {"email": "m", "kidProfileDatas": [)"}; });
    manager.UpdateKidProfile(manager.CurrentKidProfileData.id, "Mia", "5", "F", Take());
    EXPECT_EQ(Next(), Codes::NoInternet);
    EXPECT_EQ(manager.AccountUserData.data.kidProfileDatas.size(), kids);
    EXPECT_EQ(manager.AccountUserData.data.email, "mum@kivo.example");
}

/// A text of the game's lies on the server, for each child.
TEST_F(Server, GamesKeepTheirTextThere) {
    manager.RegisterNewAccountWithEmail("mum@kivo.example", "correct horse", false, Take());
    Next();
    KivAccountGameDataManager games;
    const auto& user = manager.AccountUserData;
    std::string kept;
    // A failure writes a word, too, so kept is filled in either case and the waiting ends.
    const auto done = [&](bool hasWorked, const std::string& text) { kept = hasWorked ? text : "nothing"; };
    games.UploadGameData(user.data.id, user.ActiveKidId, manager.AuthorizationToken(), "{\"stars\": 3}", done);
    Until([&] { return !kept.empty(); });
    // Otherwise the next wait would end at once.
    kept.clear();
    games.DownloadGameData(user.data.id, user.ActiveKidId, manager.AuthorizationToken(), "", done);
    Until([&] { return !kept.empty(); });
    EXPECT_EQ(kept, "{\"stars\": 3}");
    // Nothing is waited for here: done has to be called before DownloadGameData returns.
    games.DownloadGameData(user.data.id, -1, manager.AuthorizationToken(), "", done);
    EXPECT_EQ(kept, "nothing") << "no child, no request";
}

TEST_F(Server, WhoHasLeftStaysOut) {
    manager.RegisterNewAccountWithEmail("mum@kivo.example", "correct horse", false, Take());
    Next();
    // The refusal carries a new token in its header, which has to be kept although the request
    // failed.
    backend.Serve("/account/reset-email", [](const auto&) { return Backend::Reply{R"({"code": 1010})", 200, "application/json", {{"Authorization", "renewed"}}}; });
    manager.UpdateAccountEmail("dad@kivo.example", "wrong", Take());
    EXPECT_EQ(Next(), Codes::PasswordIncorrect);
    EXPECT_EQ(manager.AuthorizationToken(), "renewed") << "with the next call the old one would end the sign-in";
    // The request is still under way when LogOut comes. Its handler gets an answer all the same,
    // but the children may not come back with it.
    manager.UpdateKidProfile(manager.CurrentKidProfileData.id, "Mia", "5", "F", Take());
    manager.LogOut();
    EXPECT_EQ(Next(), Codes::NoInternet) << "an answer that comes too late";
    EXPECT_FALSE(manager.IsUserLoggedIn());
    EXPECT_TRUE(manager.AccountUserData.data.kidProfileDatas.empty());
}

/// The game gives its present for a new account once.
TEST_F(Server, ANewNumberIsReportedOnce) {
    manager.OnRegistrationComplete.Add(this, &Server::Registered);
    // Answered can be reached through this event and through Take(), yet the list has to hold one
    // code.
    manager.OnAccountDataRefreshCompleted.Add(static_cast<Server*>(this), &Server::Answered);
    manager.LoginOrSignupMobilePhone("+4915112345", accounts.LastCode(), "", "", Take());
    Next();
    EXPECT_THAT(answers, testing::ElementsAre(int(Codes::NewAccountCreatedWithMobileNumber)));
    EXPECT_EQ(registrations, 1);
}

TEST_F(Server, ASecondCallDoesNotTakeTheFirstOnesAnswer) {
    manager.LoginWithEmail("nobody@kivo.example", "x", Take());
    manager.SendValidationCode("+4915112345", KivAccountAPIValidationCodeType::MobileLoginRegisterBind, Take());
    Next();
    // Both answers may come during the first wait, and another Next would then wait for a third.
    // Their order is open, hence the unordered comparison.
    if (answers.size() < 2) Next();
    EXPECT_THAT(answers, testing::UnorderedElementsAre(int(Codes::AccountDoesNotExist), int(Codes::Success)));
}

TEST_F(Internet, TheFirstSessionIsKnown) {
    // Each round makes a new object, so what the second one knows must have been stored outside
    // the first. ResetFirstSession takes that back.
    for (const bool isFirst : {true, false}) {
        KivAccountDataManager data;
        data.Initialize();
        EXPECT_EQ(data.SessionInfo.IsFirstSession, isFirst);
    }
    KivAccountDataSessionInfo::ResetFirstSession();
    KivAccountDataManager data;
    data.Initialize();
    EXPECT_TRUE(data.SessionInfo.IsFirstSession);
    Kiv::Base::EventAggregator::KivBaseEventAggregator::GetEvent<Kiv::Base::EventAggregator::OnAccountReceiveDataEvent>().Publish(R"({"loginType": 0, "urlAccountVideo": "a", "urlPrivacyPolicy": "b",
        "urlTermsOfService": "c", "createAccountPopupData": {"popupEnabled": true, "popupFrequancy": 4}})");
    EXPECT_EQ(data.Data().createAccountPopupData.popupFrequancy, 4) << "handed on to games";
}

/// What the backend says about accounts, and what the makers hear of it.
TEST_F(Internet, BrokenSettingsAreReportedOnceTheStatisticsWake) {
    using namespace Kiv::Base::EventAggregator;
    struct Makers : Tracked {
        // Adds a comma with each report, so a second one would change the text compared below.
        void Hear(const std::string& event, const TextDictionary& details) { if (event == "Account_KivBackendError") heard += details.at("CorruptReasonMessage") + ", "; }
        std::string heard;
    } makers;
    world.resources.memory["texts/KivBaseRuntimeData.json"] = R"({"buildInformationData": {"defaultLanguage": "english"}, "analyticsInformationData": {"sensorsDataAppName": "Kivo", "sensorsDataProductionServerURL": "http://none"}})";
    KivAccountDataManager data;
    // With loginType alone the data counts as corrupted. Initialize was not called on data, so it
    // listens from its construction on.
    KivBaseEventAggregator::GetEvent<OnAccountReceiveDataEvent>().Publish(R"({"loginType": 1})");
    EXPECT_EQ(data.DataStatus(), KivAccountDataManager::DataStatusType::Corrupted);
    // Has to come before Initialize, which hands out the report that was held back.
    KivBaseEventAggregator::GetEvent<OnAnalyticsReported>().Subscribe(&makers, &Makers::Hear);
    KivAnalytics::Instance().DividisData.Initialize(true);
    EXPECT_EQ(makers.heard, "Invalid Account Data, ");
}

/// A message that no file holds would be English in every language.
TEST(AccountMessages, AreAllInTheFileOfTexts) {
    World world;
    world.resources.folders = {"assets"};
    // A file that is not found reads as an empty text, and the loop then names each message as
    // missing. FAIL leaves only the lambda, so the loop runs in any case.
    const auto texts = KivBaseLanguageFileReader::ParseLanguageText(world.resources.Text("KivAccount/Language/English.po").value_or(""), [](const std::string& problem) { FAIL() << problem; });
    for (const char* message : KivAccountMessages::All) EXPECT_TRUE(texts.contains(message)) << message;
}

TEST(AccountNumbers, BeginWithTheCodeOfACountry) {
    World world;
    world.resources.folders = {"assets"};
    // +999 has the right form and is still refused: the code has to be a known one. The plus
    // belongs to it.
    for (const auto& [code, isValid] : {std::pair("+86", true), {"+1", true}, {"+998", true}, {"86", false}, {"+", false}, {"+999", false}}) EXPECT_EQ(KivAccountDialCodes::IsDialCodeValid(code), isValid) << code;
}

TEST(AccountNames, KeepWhatNamesNeed) {
    // Signs are dropped one by one and not as tags: <b>Max</b> loses <, > and / but keeps both
    // letters b. The vowel signs of Thai have to stay.
    for (const auto& [typed, kept] : {std::pair("Anna-Lena", "Anna-Lena"), {"O'Neil!", "O'Neil"}, {"น้ำฝน", "น้ำฝน"}, {"Mia Sofie 2", "Mia Sofie 2"}, {"<b>Max</b>", "bMaxb"}})
        EXPECT_EQ(KivAccountValidation::CleanName(typed), kept);
    // An @ alone is not enough, nor is a dot: a@b and a.b both fail.
    for (const auto& [text, isValid] : {std::pair("a@b.c", true), {"a@b", false}, {"a.b", false}, {"", false}}) EXPECT_EQ(KivAccountValidation::IsEmailInputValid(text), isValid);
    // Three digits are too few, four are enough.
    EXPECT_FALSE(KivAccountValidation::IsMobileNumberInputValid("1", "123"));
    EXPECT_TRUE(KivAccountValidation::IsMobileNumberInputValid("1", "1234"));
}
