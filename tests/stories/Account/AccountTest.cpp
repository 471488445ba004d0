/*
 * Plays the account pages by taps and typing against a local backend, then checks both what the
 * screen shows and what the account manager holds. Fixtures choose between accounts by e-mail and
 * by phone, and those for the first page add how the game asks at its start. Trouble comes from
 * the backend's mood, which can lose, delay or spoil answers, or from AnswerNext, which sets the
 * code of the next one. Where the way to an account is not the matter, a test registers through
 * the manager instead of the pages.
 */
#include "AccountStory.h"
#include "engine/draw/Image.h"
#include "engine/draw/Stage.h"
#include "framework/account/ui/KivAccountProfilePages.h"
#include "framework/account/ui/KivAccountUIUtils.h"
#include "framework/analytics/KivAnalytics.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/modules/KivBaseHuaweiProxyManager.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/popup/KivGenericPopupManager.h"
#include "game/shell/data/DataManager.h"

using namespace Kiv::Base::EventAggregator;

// Two runs on one folder. The first signs up and fills in the children; the second must find the
// parent known, and goes on to a new address, a new log-in and the end of the account. The braces
// end the first player before the second begins.
TEST_F(AccountStory, AFamilyComesAndGoes) {
    {
        const auto player = Begin();
        Open(*player);
        player->Shoot("welcome");
        player->Tap("Welcome/Sheet/Email/SignUp");
        player->Wait(0.3);
        player->Tap("SignUp/Body/Column/Sheet/SignUp");
        EXPECT_TRUE(player->Find("SignUp/Body/Column/Sheet/Email/Error")->IsActive()) << "nothing is there to send";
        Type(*player, "SignUp/Body/Column/Sheet/Email", "mum@kivo.example");
        // Enter moves on from the address to the password, so what the device types next lands
        // there without a tap.
        player->Strike(Key::Enter);
        The<Device>().Type("sho rt");
        player->Wait(0.1);
        EXPECT_TRUE(player->Find("SignUp/Body/Column/Sheet/Password/Error")->IsActive()) << "a blank does not vanish without a word";
        player->Strike(Key::Enter);                         // sends
        player->Until("PopUp/Box/Yes");
        player->Wait(0.3);
        player->Shoot("wrong");
        player->Tap("PopUp/Box/Yes");
        player->Wait(0.2);
        player->Shoot("error");
        // Replaces the refused password. The same text, blank included, is typed again to change
        // the address, to log in and to delete, so those fields must treat the blank alike.
        Type(*player, "SignUp/Body/Column/Sheet/Password", "correct horse");
        player->Shoot("sign-up");
        player->Tap("SignUp/Body/Column/Sheet/SignUp");
        Answer(*player, "Right");
        EXPECT_FALSE(KivAccount::IsOnScreen());
        EXPECT_TRUE(player->Find("KivMyCenterUI/Centre")->IsActive()) << "back where the parent came from";
        player->Shoot("centre");
        // Asks for a superset, as other rewards may be unlocked besides these two.
        EXPECT_THAT(KivoWorld::Data::Manager::DataManager::Instance().CachedGameData().GetUnlockedActorRewardIDs(), testing::IsSupersetOf({20019, 30021})) << "a present for the new account";

        player->Tap("Centre/Services/KivAccount");
        player->Wait(0.3);
        player->Shoot("settings");
        // Statistics and logging are both switched on before the child gets a name, so that the
        // search of the log at the end has had something to catch.
        KivAnalytics::Instance().DividisData.Initialize(true);
        DividisDataManager::SetProfileConsent(true);            // statistics may know the children, a tester's log may not
        KivLogger::Enabled(true);
        player->Tap("AccountSettings/Body/Column/List/Children/Child1/Edit");
        player->Wait(0.3);
        Type(*player, "Profile/Body/Column/Sheet/Parts/Name/Field", "Mia");
        player->Shoot("name");
        player->Tap("Profile/Body/Column/Sheet/Next");
        player->Wait(0.3);
        player->Shoot("age");
        // Pixels count upwards, so taking 64 away goes down one line on the wheel and turns the
        // age from 4 to 5.
        player->Tap(player->PixelOf("Age/Years/Wheel") - Vec2(0, 64));          // the line below
        player->Tap("Profile/Body/Column/Sheet/Next");
        player->Wait(0.3);
        player->Tap("Parts/Gender/Girl");
        player->Wait(0.3);
        player->Shoot("gender");
        player->Tap("Profile/Body/Column/Sheet/Next");
        player->Until("AccountSettings/Body");
        player->Wait(0.3);
        EXPECT_EQ(Manager().CurrentKidProfileData.name, "Mia");
        // Age 5 in the year 2026 becomes the first of January 2021, since the page asked for years
        // and not for a date.
        EXPECT_EQ(Manager().CurrentKidProfileData.birthday, "2021-01-01");

        player->Tap("List/Add");
        player->Wait(0.3);
        Type(*player, "Profile/Body/Column/Sheet/Parts/Name/Field", "Jonas");
        // Skip after the name is enough to keep the child; age and gender are not visited.
        player->Tap("Profile/Body/Column/Sheet/Last/Skip");
        player->Until("Children/Child2");
        player->Wait(0.3);
        player->Tap("Children/Child2");
        // Changing to another child is asked about first, and the right button agrees.
        Answer(*player, "Right");
        player->Shoot("children");
        EXPECT_EQ(Manager().CurrentKidProfileData.name, "Jonas");
        player->Strike(Key::Back);
        player->Wait(0.3);
        EXPECT_TRUE(player->Find("KivMyCenterUI/Centre")->IsActive());
    }
    {
        const auto player = Begin(true);
        EXPECT_TRUE(Manager().HasInitialUserData);
        // The gate stands before the account here as well: Back at the gate leaves the account
        // closed, and the right digits open it.
        for (const bool isAdult : {false, true}) {
            KivAccount::Instance()->OpenAccountModule("Game");          // from where a child plays
            if (isAdult) PassGate(*player);
            else player->Strike(Key::Back);
            player->Wait(0.3);
            EXPECT_EQ(KivAccount::IsOnScreen(), isAdult);
        }
        // Leaves the account again, because Open starts from the title's button.
        player->Strike(Key::Back);
        player->Wait(0.3);
        Open(*player);
        player->Tap("Mine/Edit");
        player->Wait(0.3);
        player->Tap("EditAccount/Body/Column/Card/Email");
        player->Wait(0.3);
        Type(*player, "ChangeEmail/Body/Column/Sheet/Email", "mum@new.example");
        Type(*player, "ChangeEmail/Body/Column/Sheet/Password", "correct horse");
        player->Tap("ChangeEmail/Body/Column/Sheet/Save");
        player->Until("FullScreenPopup/Box");
        player->Wait(0.3);
        player->Shoot("changed");
        player->Tap("FullScreenPopup/Box/Yes");
        player->Wait(0.3);

        player->Tap("Centre/Services/KivAccount");
        player->Wait(0.3);
        player->Tap("Mine/LogOut");
        Answer(*player, "Right");
        EXPECT_FALSE(Manager().IsUserLoggedIn());
        player->Tap("Centre/Services/KivAccount");
        player->Wait(0.3);
        player->Tap("Welcome/Sheet/Email/LogIn");
        player->Wait(0.3);
        // Logs in with the new address, which shows that the server took the change and not just
        // the page.
        Type(*player, "LogIn/Body/Column/Sheet/Email", "mum@new.example");
        Type(*player, "LogIn/Body/Column/Sheet/Password", "correct horse");
        player->Tap("LogIn/Body/Column/Sheet/LogIn");
        Answer(*player, "Right");

        player->Tap("Centre/Services/KivAccount");
        player->Wait(0.3);
        player->Tap("Mine/Edit");
        player->Wait(0.3);
        player->Tap("EditAccount/Body/Column/Card/Delete");
        player->Wait(0.3);
        // Deleting asks for the password and for a typed word; both are filled in before the
        // button is tapped.
        Type(*player, "DeleteAccount/Body/Column/Sure/Password", "correct horse");
        Type(*player, "DeleteAccount/Body/Column/Sure/Word", "delete");
        player->Shoot("delete");
        player->Tap("DeleteAccount/Body/Column/Sure/Delete");
        player->Until("FullScreenPopup/Box");
        player->Wait(0.3);
        player->Tap("FullScreenPopup/Box/Yes");
        player->Wait(0.3);
        EXPECT_FALSE(Manager().IsUserLoggedIn());
        EXPECT_FALSE(KivAccount::IsOnScreen());
    }
    // Searched after both runs, whose lines are gathered in one log. "mum@" stands for the old and
    // the new address at once.
    for (const char* secret : {"mum@", "correct horse", "Mia", "Jonas", "2021-01-01", "secret-token"}) EXPECT_THAT(log, testing::Not(testing::HasSubstr(secret)));
}

/// The age counts from when the parent has gone on from it, until they come back.
TEST_F(AccountStory, PartsOfAProfile) {
    const auto player = Begin();
    // The page is driven by its own methods and not by taps, so each step can be checked without
    // waiting for it to move.
    auto& page = KivAccount::Instance()->UIManager->GetPanel<KivAccountUIPanelProfile>();
    // Asks for the mark's own state, which does not depend on whether the page around it is shown.
    const auto isFilled = [&](const char* tab) { return page.Object().Find(std::string("Body/Column/Sheet/Tabs/") + tab + "/Completed")->IsActiveItself(); };
    // A child without data is asked for an age and starts at 4; Mia is asked for a birthday and
    // keeps her date. So the same method gives years in one round and a date in the other.
    for (const auto& [kid, asksForBirthday, age] : {std::tuple(KidProfileData(), false, "4"), {KidProfileData{.name = "Mia", .birthday = "2021-02-28", .gender = "F"}, true, "2021-02-28"}}) {
        page.SetDefaultUIData(kid, asksForBirthday);
        // The empty child has no part marked as filled, Mia has all three.
        for (const char* tab : {"Name", "Age", "Gender"}) EXPECT_EQ(isFilled(tab), !kid.name.empty()) << tab;
        EXPECT_EQ(page.GetInputBirthdayText(), "");
        // The first step leads from the name to the age, the second from the age to the gender.
        // After the second the age counts; BtnBack returns to it, and the text is empty again
        // until the next step.
        page.BtnNext();
        page.BtnNext();
        EXPECT_EQ(page.GetInputBirthdayText(), age);
        page.BtnBack();
        EXPECT_EQ(page.GetInputBirthdayText(), "");
        page.BtnNext();
        EXPECT_EQ(page.GetInputBirthdayText(), age);
        EXPECT_TRUE(isFilled("Age"));
        EXPECT_EQ(page.GetInputGenderText(), kid.gender);
    }
}

/// On a telephone held upright.
TEST_F(AccountStory, WhatIsMissingIsSaidWhereItIsMissing) {
    const auto player = Begin();
    Open(*player);
    // Turned upright while the account is already open, so the pages must follow a change of
    // shape.
    player->app.Resize({720, 1280});
    player->Wait(0.3);
    player->Tap("Welcome/Sheet/Email/SignUp");
    player->Wait(0.3);
    Type(*player, "SignUp/Body/Column/Sheet/Password", "sho rt");
    const auto error = player->Find("SignUp/Body/Column/Sheet/Password/Error");
    EXPECT_TRUE(error->IsActive());
    player->Wait(5);
    EXPECT_FALSE(error->IsActive()) << "the blank has long gone";
    // "mum" is no address, so the answer is a pop-up and an error at the address, which a later
    // check expects to be gone.
    Type(*player, "SignUp/Body/Column/Sheet/Email", "mum");
    player->Tap("SignUp/Body/Column/Sheet/SignUp");
    player->Until("PopUp/Box/Yes");
    player->Wait(0.3);
    // Taken before the first tap, because both taps must hit the same pixel even when the pop-up
    // is already closing. The second would otherwise reach the newsletter's switch underneath.
    const Vec2 close = player->PixelOf("PopUp/Box/Yes");
    for (int tap = 0; tap < 2; ++tap) player->Tap(close);
    EXPECT_EQ(player->Read("SignUp/Body/Column/More/Newsletter/Toggle.on"), "false") << "what lies below hears nothing";
    player->Wait(0.3);
    // The server now objects to the password instead, so the error must move from the address to
    // the password.
    accounts.AnswerNext(KivAccountAPIResponseCodes::PasswordRequirementsNotMet);
    player->Tap("SignUp/Body/Column/Sheet/SignUp");
    player->Until("PopUp/Box/Yes");
    EXPECT_TRUE(error->IsActive());
    EXPECT_FALSE(player->Find("SignUp/Body/Column/Sheet/Email/Error")->IsActive()) << "an earlier answer said that";
    // Goes back page by page until the account has closed, however many pages are open.
    while (KivAccount::IsOnScreen()) {
        player->Strike(Key::Back);
        player->Wait(0.3);
    }
    Manager().RegisterNewAccountWithEmail("mum@kivo.example", "correct-horse", false, {});
    player->Until([] { return Manager().IsUserLoggedIn(); });
    player->Tap("Centre/Services/KivAccount");
    player->Wait(0.3);
    player->Tap("List/Add");
    player->Wait(0.3);
    // Name, age and gender take one Next each, so the third tries to save. Without a name it must
    // lead back to the name with an error there.
    for (int part = 0; part < 3; ++part) {
        player->Tap("Profile/Body/Column/Sheet/Next");
        player->Wait(0.3);
    }
    player->Shoot("nameless");
    EXPECT_TRUE(player->Find("Parts/Name/Field/Error")->IsActive());
    // The new account brought one child along, and the nameless one must not be added to it.
    EXPECT_EQ(Manager().AccountUserData.data.kidProfileDatas.size(), 1u);
    Type(*player, "Parts/Name/Field", "Mia");
    for (int part = 0; part < 3; ++part) {
        player->Tap("Profile/Body/Column/Sheet/Next");
        player->Wait(0.3);
    }
    player->Until("Children/Child2");
    EXPECT_EQ(player->Read("Children/Child2/Words/Name/Text.source"), "\"Mia\"");
}

/// The server makes an account, and only its answer is lost: who knows its password is the one who wanted it.
TEST_F(AccountStory, AnAccountIsMadeOnce) {
    const auto player = Begin();
    Open(*player);
    player->Tap("Welcome/Sheet/Email/SignUp");
    player->Wait(0.3);
    Type(*player, "SignUp/Body/Column/Sheet/Email", "mum@kivo.example");
    backend.SetMood(Backend::CUT_OFF);
    // Types the password anew for each attempt; the address stays as it was typed once.
    const auto send = [&](const char* password) {
        Type(*player, "SignUp/Body/Column/Sheet/Password", password);
        player->Tap("SignUp/Body/Column/Sheet/SignUp");
    };
    // The first round makes the account but loses the answer. In the second the server is well,
    // yet the account exists and the password is another, so a pop-up comes again. The right
    // password after the loop then leads into the account made in the first round.
    for (const char* password : {"correct-horse", "somebody-else"}) {
        send(password);
        // The button must be active and not merely exist, as a pop-up closed in the round before
        // may still be found.
        player->Until([&] { return player->Find("PopUp/Box/Yes") && player->Find("PopUp/Box/Yes")->IsActive(); }, 70);
        player->Wait(0.3);
        player->Tap("PopUp/Box/Yes");
        player->Wait(0.3);
        // Set after the first attempt, so that one answer alone is lost.
        backend.SetMood(Backend::WELL);
    }
    send("correct-horse");
    Answer(*player, "Right");
    EXPECT_TRUE(Manager().IsUserLoggedIn());
    // The present must come although the sign-up was answered at the third attempt.
    EXPECT_THAT(KivoWorld::Data::Manager::DataManager::Instance().CachedGameData().GetUnlockedActorRewardIDs(), testing::Contains(20019)) << "a present for the new account";
}

/// The account has its new address, and only the answer is lost. Somebody else's stays in use.
TEST_F(AccountStory, AnAddressIsChangedOnce) {
    const auto player = Begin();
    // Takes the address first, so that it belongs to somebody else when mum asks for it later.
    Manager().RegisterNewAccountWithEmail("dad@kivo.example", "correct-horse", false, {});
    player->Until([] { return Manager().IsUserLoggedIn(); });
    Manager().LogOut();
    Manager().RegisterNewAccountWithEmail("mum@kivo.example", "correct-horse", false, {});
    player->Until([] { return Manager().IsUserLoggedIn(); });
    Open(*player);
    player->Tap("Mine/Edit");
    player->Wait(0.3);
    player->Tap("EditAccount/Body/Column/Card/Email");
    player->Wait(0.3);
    Type(*player, "ChangeEmail/Body/Column/Sheet/Password", "correct-horse");
    // With dad's address both attempts end in a pop-up: the first loses its answer, the second
    // hears that the address is in use. With the new address the first attempt already changes it
    // on the server, and the Save after the loop must succeed although the address is then the
    // account's own.
    for (const char* email : {"dad@kivo.example", "mum@new.example"}) {
        Type(*player, "ChangeEmail/Body/Column/Sheet/Email", email);
        backend.SetMood(Backend::CUT_OFF);
        for (int attempt = 0; attempt < 2; ++attempt) {
            player->Tap("ChangeEmail/Body/Column/Sheet/Save");
            player->Until([&] { return player->Find("PopUp/Box/Yes") && player->Find("PopUp/Box/Yes")->IsActive(); }, 70);
            player->Wait(0.3);
            player->Tap("PopUp/Box/Yes");
            player->Wait(0.3);
            backend.SetMood(Backend::WELL);
            // A second attempt would succeed and bring the full-screen pop-up, which the wait
            // above does not look for, so it is left to the Save after the loop.
            if (email == std::string("mum@new.example")) break;
        }
    }
    player->Tap("ChangeEmail/Body/Column/Sheet/Save");
    player->Until("FullScreenPopup/Box");
    EXPECT_EQ(Manager().AccountUserData.Email, "mum@new.example");
}

/// The server keeps a child, and only its answer is lost.
TEST_F(AccountStory, AChildIsAddedOnce) {
    const auto player = Begin();
    Manager().RegisterNewAccountWithEmail("mum@kivo.example", "correct-horse", false, {});
    player->Until([] { return Manager().IsUserLoggedIn(); });
    Open(*player);
    // Adds a child whose answer is lost, and closes the pop-up that says so. The mood is spoiled
    // just before Skip and mended once the pop-up is there, so nothing else is cut off.
    const auto add = [&](const char* name) {
        player->Tap("List/Add");
        player->Wait(0.3);
        Type(*player, "Profile/Body/Column/Sheet/Parts/Name/Field", name);
        backend.SetMood(Backend::CUT_OFF);
        player->Tap("Profile/Body/Column/Sheet/Last/Skip");
        player->Until("PopUp/Box/Yes");
        backend.SetMood(Backend::WELL);
        player->Wait(0.3);
        player->Tap("PopUp/Box/Yes");
        player->Wait(0.3);
    };
    add("Mia");
    // Tries again with the same name still in the field; the server has Mia already and must not
    // keep her twice.
    player->Tap("Profile/Body/Column/Sheet/Last/Skip");
    player->Until("Children/Child2");
    player->Wait(0.3);
    // The child that came with the account, and Mia.
    EXPECT_EQ(Manager().AccountUserData.data.kidProfileDatas.size(), 2u);
    add("Jonas");
    // This time nobody tries again. The page is left, and the list must still come to show the
    // child that the server has kept.
    player->Strike(Key::Back);                              // and gives up
    player->Until("Children/Child3", 5);
    EXPECT_EQ(player->Read("Children/Child3/Words/Name/Text.source"), "\"Jonas\"");
    EXPECT_FALSE(player->Find("List/Add")->IsActive()) << "the third is the last";
}

TEST_F(AccountStory, ABadServerKeepsNobodyFromPlaying) {
    // Each entry is a name, the server's mood and the account data it gives. "null" on a well
    // server means that there are no accounts at all.
    for (const auto& [name, mood, data] : {std::tuple("down", Backend::BROKEN, "{}"), {"without accounts", Backend::WELL, "null"}, {"silent", Backend::SILENT, "{}"}, {"cut off", Backend::CUT_OFF, "{}"}}) {
        SCOPED_TRACE(name);
        backend.SetMood(mood);
        // Set anew for each entry, since a round may have put working data in place of it.
        backend.accountData = data;
        // Begin waits for the title's button, so a game held up by the server would already fail
        // here.
        const auto player = Begin();
        EXPECT_FALSE(KivAccount::IsOnScreen());
        EXPECT_TRUE(KivAccount::Instance()->IsInitialModuleOutOffScreen());
        if (mood == Backend::BROKEN) {
            player->Wait(15);                               // it has given up
            backend.accountData = accounts.Data(Accounts::EMAIL);
            backend.SetMood(Backend::WELL);
            // The server came back after the game had stopped asking, so opening the centre must
            // make it ask once more. The button then appears.
            OpenCentre(*player);
            player->Until("Services/KivAccount");
            continue;
        }
        OpenCentre(*player);
        EXPECT_TRUE(player->Find("Centre/Services/Support")->IsActive());
        // The remaining checks are for the silent server alone, which recovers while the centre is
        // open.
        if (mood != Backend::SILENT) continue;
        backend.accountData = accounts.Data(Accounts::EMAIL);
        backend.SetMood(Backend::WELL);
        player->Until("Services/KivAccount", 30);           // late, but there
        player->Wait(0.5);
        player->Tap("Services/KivAccount");
        player->Wait(0.3);
        EXPECT_TRUE(player->Find("Welcome/Sheet")->IsActive());
    }
}

struct MobileStory : AccountStory {
    // The accounts are built in the base's constructor, so their kind has to be chosen here and
    // cannot be changed in the body.
    MobileStory() : AccountStory(Accounts::PHONE) {}
};

TEST_F(MobileStory, ANumberAndItsCode) {
    const auto player = Begin();
    // Atomic, because the server's handler sets it while the test waits for it.
    std::atomic<bool> knowsMia = false;
    backend.Serve("/events", [&](const Backend::Request& request) {
        if (request.body.find("Mia") != std::string::npos) knowsMia = true;
        return Backend::Reply{"{}"};
    });
    // The address is put in before Initialize starts the statistics.
    Kiv::Base::KivBase::Instance()->RuntimeCoreData().analyticsInformationData.sensorsDataProductionServerURL = backend.Address() + "/events";
    KivAnalytics::Instance().DividisData.Initialize(true);
    Open(*player);
    player->Tap("Welcome/Sheet/Phone/Mobile");
    player->Wait(0.3);
    player->Shoot("number");
    Type(*player, "MobileNumber/Body/Column/Sheet/Number/Number", "15112345");
    EXPECT_TRUE(player->Find("MobileNumber/Body/Column/Sheet/Continue")->Get<Button>()->interactable) << "the country's code stands there";
    EXPECT_EQ(player->Read("Code/Over/Plus/Text.color"), "\"ink\"") << "as what stands behind it";
    // Code 49 and number 15112345 together are the +4915112345 with which other tests sign in.
    Type(*player, "MobileNumber/Body/Column/Sheet/Number/Code", "49");
    Type(*player, "MobileNumber/Body/Column/Sheet/Number/Number", "15112345");
    // This consent is what later allows the child's name to reach the statistics.
    player->Tap("Sheet/Consent");
    player->Tap("MobileNumber/Body/Column/Sheet/Continue");
    player->Until("Code/Body");
    player->Wait(0.3);
    player->Shoot("code");
    const auto type = [&](const std::string& code) {
        player->Tap("Sheet/Code/Entry");
        The<Device>().Type(code);
        player->Wait(0.3);
    };
    // Picks a code that is surely wrong: should the real one be 9999, it types 1111.
    type(accounts.LastCode() == "9999" ? "1111" : "9999");
    EXPECT_FALSE(InputField::Focused()) << "what is typed on while the server thinks would be another code";
    player->Until("PopUp/Box/Yes");
    player->Wait(0.3);
    player->Tap("PopUp/Box/Yes");
    // Just over a minute passes before another code is asked for.
    player->Wait(61);
    // Kept in order to notice when the server has made a new code; the old one stays the last
    // until then.
    const std::string old = accounts.LastCode();
    player->Tap("Sheet/Again");                             // and types before the new one has come
    player->Until([&] { return accounts.LastCode() != old; });
    // Types a code such as 1234 in two halves. The tap beside the field in between takes the focus
    // away, and the 34 must still join the 12 that was there.
    type(accounts.LastCode().substr(0, 2));                 // looks at the message again
    player->Tap(Vec2(60, 300));
    type(accounts.LastCode().substr(2));
    player->Until("Profile/Body");
    Answer(*player, "Right");
    Type(*player, "Profile/Body/Column/Sheet/Parts/Name/Field", "Mia");
    player->Tap("Profile/Body/Column/Sheet/Next");
    player->Wait(0.3);
    player->Shoot("birthday");
    // The age is left as it stands, 4, which gives the birthday 2022-01-01 checked below.
    player->Tap("Profile/Body/Column/Sheet/Next");
    player->Wait(0.3);
    player->Tap("Profile/Body/Column/Sheet/Next");
    player->Until([] { return !KivAccount::IsOnScreen(); });
    EXPECT_EQ(Manager().CurrentKidProfileData.birthday, "2022-01-01");
    player->Until([&] { return knowsMia.load(); }, 10);     // with the parent's consent
}

/// Stands in for the module of a social app that is on another device.
struct SocialApp : Tracked {
    // Subscribes to the requests before it says that it is there, so a request made in reply
    // already finds it. The words it sends along are the ones for its buttons.
    SocialApp() {
        On<OnAccountBindingRequested>().Subscribe(this, &SocialApp::Bind);
        On<OnAccountBindingQRCodeDataRequested>().Subscribe(this, &SocialApp::SendCode);
        On<OnAccountBindingStatusRequested>().Subscribe(this, &SocialApp::Tell);
        On<OnAccountUnBindingRequested>().Subscribe(this, &SocialApp::Unbind);
        On<OnAccountBindingEnabled>().Publish("Chat", {{KivAccountBindingMessages::BindingAccountButton, "Connect to Chat"}, {KivAccountBindingMessages::UnbindingAccountButton, "Leave Chat"}});
    }
    // Static, so that other listeners and the tests themselves can publish through it without a
    // SocialApp.
    template <class E> static E& On() { return KivBaseEventAggregator::GetEvent<E>(); }
    // Saying that the app is not installed sends the parent on to the code, to be scanned with
    // another device.
    void Bind(const std::string&, const std::string&) { On<OnAccountBindingSDKNotInstalled>().Publish("Chat"); }
    void SendCode(const std::string&, const std::string&) {
        // The 5 is how long the code lasts and the 2 how often to ask whether it was scanned. They
        // go out before the picture, so they are known when it arrives.
        On<OnAccountBindingScanQRCodeTimeLimitationDataLoaded>().Publish("Chat", 5, 2);
        On<OnAccountBindingQRCodeDataLoaded>().Publish("Chat", 5, draw::Image::OfDrawing("parents/code", 200).ToPng());
    }
    void Tell(const std::string&, const std::string&) {
        // Counts each question, and answers with whatever isScanned says at that moment.
        ++asked;
        On<OnAccountBindingStatusUpdated>().Publish("Chat", isScanned);
    }
    void Unbind(const std::string&, const std::string&) { On<OnAccountUnBindingComplete>().Publish("Chat", true); }
    int asked = 0;
    bool isScanned = false;
};

TEST_F(MobileStory, AnotherAppScansACode) {
    const auto player = Begin();
    // Made after the player and so destroyed before it, while the game it subscribed to still
    // exists.
    SocialApp app;
    Manager().LoginOrSignupMobilePhone("+4915112345", accounts.LastCode(), "", "", {});
    player->Until([&] { return Manager().IsUserLoggedIn(); });
    Open(*player);
    player->Tap("Mine/Bind");
    player->Until("Binding/Body");
    player->Wait(0.3);
    player->Shoot("binding");
    // Counts from here, so questions asked while the page was opening do not matter. With the 0.3
    // seconds before and the 5.5 after, the time stays below 6, when a third question would be due
    // if the code lasted longer.
    const int before = app.asked;
    player->Wait(5.5);
    EXPECT_EQ(app.asked - before, 2) << "after 2 and 4 seconds; then the code is old";
    EXPECT_TRUE(player->Find("How/Late")->IsActive());
    // A fresh code starts the asking again. The next question comes within 2 seconds and now hears
    // that the code was scanned, hence the limit of 3.
    KivAccount::Instance()->BindingManager.RequestQRCodeFromSDK();
    app.isScanned = true;
    player->Until("Bound/Body", 3);
    player->Wait(0.3);
    player->Shoot("bound");
    player->Strike(Key::Back);
    player->Wait(0.3);
    player->Tap("Mine/Unbind");
    player->Wait(0.5);
    player->Shoot("unbind");
    // Two pop-ups follow one another, and each wants its own answer.
    Answer(*player, "Right");
    Answer(*player, "Right");
    EXPECT_TRUE(player->Find("Mine/Bind")->IsActive());
}

/// The app answers when it wants to: at once, or after the parent has gone on.
TEST_F(MobileStory, AnAppThatAnswersIsHeard) {
    const auto player = Begin();
    // An app that refuses from inside the request itself, so its answers arrive before the request
    // has returned.
    struct Quick : Tracked {
        Quick() { SocialApp::On<OnAccountBindingRequested>().Subscribe(this, &Quick::Refuse); }
        void Refuse(const std::string&, const std::string&) {
            // When slow it keeps quiet, and the test publishes the answer at a moment of its own.
            if (isSlow) return;
            SocialApp::On<OnAccountBindingSDKNotInstalled>().Publish("Chat");
            SocialApp::On<OnAccountBindingQRCodeDataRequestFailed>().Publish("Chat");
        }
        bool isSlow = false;
    } app;
    // Enabled without any words for its buttons, which must work too.
    SocialApp::On<OnAccountBindingEnabled>().Publish("Chat", {});
    Manager().LoginOrSignupMobilePhone("+4915112345", accounts.LastCode(), "", "", {});
    player->Until([&] { return Manager().IsUserLoggedIn(); });
    Open(*player);
    player->Tap("Mine/Bind");
    player->Until("PopUp/Box/Yes", 3);
    player->Wait(0.3);
    player->Tap("PopUp/Box/Yes");
    player->Wait(0.3);
    app.isSlow = true;
    player->Tap("Mine/Bind");
    player->Wait(0.3);
    // The late answer is a refusal, and the parent must be told of it with a pop-up.
    SocialApp::On<OnAccountBindingComplete>().Publish("Chat", false);
    player->Wait(0.5);
    player->Shoot("not-bound");
    Answer(*player, "Right");
    player->Tap("Mine/Bind");
    player->Until("Wait/Cancel", 7);
    player->Wait(0.4);
    // The parent stops waiting, and the good answer comes afterwards. It must still count, because
    // the app has bound the account by then.
    player->Tap("Wait/Cancel");
    player->Wait(0.3);
    SocialApp::On<OnAccountBindingComplete>().Publish("Chat", true);
    EXPECT_TRUE(KivAccount::Instance()->BindingManager.IsBinding);
}

/// A phone of that maker, whose own account the parent has.
struct HuaweiPhone : Kiv::Base::Huawei::IKivBaseHuaweiProxy {
    void Initialize() override { OnInitialized(true); }
    // Answers within the call itself unless it is silent. The backslash is part of the JSON, where
    // an escaped slash reads as a plain one, so the id is a/b.
    void AccountSignIn() override { if (!isSilent) OnAccountSignIn("{\"id\":\"a\\/b\"}", true); }
    void AccountSignOut() override {}
    void AccountCancelSignIn() override {}
    void RevokeAccountAccess() override {}
    // Static, because the test hands over the type and not an object, and so has no instance on
    // which to set it.
    static inline bool isSilent;
};

TEST_F(MobileStory, TheAccountOfAPhoneIsEnough) {
    // Has to be on the disk before the player is made, as the platform in it decides which sign-in
    // is offered.
    Files::Write(folder / "assets/texts/KivBaseRuntimeData.json",
                 R"({"buildInformationData": {"platform": "Huawei", "bundleIdentifier": "com.kivo.world", "defaultLanguage": "English"}, "accountInformationData": {"enabled": true},
                     "myCenterInformationData": {"enabled": true}})");
    // Waits in another scene until the phone's module is in place, then opens the title itself
    // instead of using Begin.
    start.scene = "Messages";
    Player player(start);
    player.shots = "build/shots/Account";
    // Replaces the whole list of implementers, so that the game finds this phone and no other.
    Kiv::Base::KivBaseReflectionHelper::GetInterfaceImplementers<Kiv::Base::Huawei::IKivBaseHuaweiProxy>() =
        Kiv::Base::KivBaseReflectionHelper::ListOf<Kiv::Base::Huawei::IKivBaseHuaweiProxy, HuaweiPhone>();
    player.world.Open("SplashScreen");
    player.Until("KivMyCenterUI/Game/Open", 40);
    player.Wait(4);
    HuaweiPhone::isSilent = true;
    Open(player);
    player.Shoot("phone");
    // Tapped while the phone is silent: the sheet must stay, and after five seconds a pop-up ends
    // the wait.
    player.Tap("Welcome/Sheet/Phone/Huawei");
    player.Wait(0.5);
    player.Shoot("phone-waits");
    EXPECT_TRUE(player.Find("Welcome/Sheet")->IsActive());
    player.Until("PopUp/Box/Yes", 8);                       // nothing came for five seconds
    player.Wait(0.3);
    player.Tap("PopUp/Box/Yes");
    player.Wait(0.3);
    player.Tap("Welcome/Sheet/Phone/Huawei");
    player.app.Pause(true);                                 // the phone's own page covers the game
    // Four times the five seconds, but the game is paused, so this time must not count as silence.
    player.Wait(20);
    player.app.Pause(false);
    player.Frame();
    // Sent by hand, as the silent phone gives no answer of its own. It comes a frame after the
    // return, and the sign-in must still be waiting for it.
    Kiv::Base::Huawei::KivBaseHuaweiProxyManager::Instance()->OnAccountSignIn("{\"id\":\"a\\/b\"}", true);
    HuaweiPhone::isSilent = false;
    // The phone's account is new to the server, so it asks for a number once.
    player.Until("MobileNumber/Body");
    player.Wait(0.3);
    Type(player, "MobileNumber/Body/Column/Sheet/Number/Code", "49");
    Type(player, "MobileNumber/Body/Column/Sheet/Number/Number", "15112345");
    player.Tap("MobileNumber/Body/Column/Sheet/Continue");
    player.Until("Code/Body");
    player.Wait(0.3);
    player.Tap("Sheet/Code/Entry");
    The<Device>().Type(accounts.LastCode());
    player.Until("Profile/Body");
    Answer(player, "Right");
    player.Strike(Key::Back);
    player.Wait(0.3);
    Manager().LogOut();
    player.Tap("Services/KivAccount");
    player.Wait(0.3);
    // The second time no number and no code are asked for, because the phone's account now belongs
    // to this one.
    player.Tap("Welcome/Sheet/Phone/Huawei");
    player.Until([] { return Manager().IsUserLoggedIn(); });
    player.Wait(0.5);
    player.Tap("Services/KivAccount");
    player.Wait(0.3);
    // Each round turns the state over: the first ends with the button to bind, the second with the
    // one to unbind again.
    for (const char* next : {"Mine/Huawei/Bind", "Mine/Huawei/Unbind"}) {
        player.Tap("Mine/Huawei");                          // leaves the phone's account, and comes back to it
        Answer(player, "Right");
        player.Shoot("other-service");
        EXPECT_TRUE(player.Find(next)->IsActive());
    }
    // The game forgets the bond while the server keeps it, so the next tap asks for something
    // already done. That has to end in the usual answer and not in an error.
    Manager().AccountUserData.data.boundPlatformDatas.clear();              // as if the answer had been lost
    player.Tap("Mine/Huawei");
    Answer(player, "Right");
}

TEST_F(AccountStory, TheKeyboardHidesNoField) {
    start.size = {720, 1280};
    // Written before Begin, so that the welcome page finds the colour when it is built.
    Files::Write(folder / "assets/data/KivAccountCustomWelcomeUIConfig.json", R"({ "type": "KivAccountCustomWelcomeUIConfig", "isConfigured": true, "btnSkipDefaultColor": "berry" })");
    const auto player = Begin();
    KivAccount::Instance()->OpenAccountModuleWithoutParentsLock("Test");
    player->Wait(0.3);
    player->Shoot("upright");
    EXPECT_EQ(player->Read("Sheet/Later/Label/Text.color"), "\"berry\"") << "as the game wants it";
    player->Tap("Welcome/Sheet/Email/LogIn");
    player->Wait(0.3);
    // Turned on its side with the keyboard up: 400 of 720 pixels are covered, and 320 are left for
    // field and error.
    player->app.Resize({1280, 720});
    The<Device>().keyboardHeight = 400;
    player->Wait(0.1);
    player->Tap("LogIn/Body/Column/Sheet/Password/Box");
    The<Device>().Type("sho rt");
    player->Wait(0.3);
    player->Shoot("keyboard");
    const auto error = player->Find("LogIn/Body/Column/Sheet/Password/Error");
    // The error's lower edge, counted from the bottom of the screen, has to lie above the
    // keyboard's 400 pixels.
    EXPECT_GT(The<Stage>().ToPixels(*error, Vec3(error->Bounds().from, 0))->y, 400) << "nor what is wrong with it";
    // Tab goes round: from the password, the last field, back to the address.
    player->Strike(Key::Tab);
    EXPECT_EQ(InputField::Focused(), player->Find("LogIn/Body/Column/Sheet/Email/Box")->Get<InputField>());
}

TEST_F(AccountStory, NothingTypedIsLostToABadServer) {
    const auto player = Begin();
    Open(*player);
    player->Tap("Welcome/Sheet/Email/SignUp");
    player->Wait(0.3);
    Type(*player, "SignUp/Body/Column/Sheet/Email", "mum@kivo.example");
    Type(*player, "SignUp/Body/Column/Sheet/Password", "correct horse");
    // Address and password were typed once, before the loop. After three different failures the
    // same fields must still be good enough to sign up.
    for (const Backend::Mood mood : {Backend::SILENT, Backend::BROKEN, Backend::WRONG}) {
        backend.SetMood(mood);
        player->Tap("SignUp/Body/Column/Sheet/SignUp");
        // A request is under way, so Back may not leave the page; otherwise the pop-up waited for
        // next would not come.
        if (mood == Backend::SILENT) player->Strike(Key::Back);         // leads nowhere while the server thinks
        player->Until("PopUp/Box/Yes", 70);
        player->Wait(0.3);
        player->Tap("PopUp/Box/Yes");
        player->Wait(0.3);
    }
    backend.SetMood(Backend::WELL);
    player->Tap("SignUp/Body/Column/Sheet/SignUp");
    Answer(*player, "Right");
    EXPECT_TRUE(Manager().IsUserLoggedIn());
}

/// The parent is known; only the server that could say so again thinks for long.
TEST_F(AccountStory, AThinkingServerKeepsNoParentOut) {
    {
        const auto player = Begin();
        Manager().RegisterNewAccountWithEmail("mum@kivo.example", "correct horse", false, {});
        player->Until([] { return Manager().IsUserLoggedIn(); });
    }
    std::atomic<bool> isThinking = true;
    // Holds back its answer for as long as the flag is set, then refuses the sign-in. This allows
    // a look at the account before and after the server's word.
    backend.Serve("/account/refresh", [&](const auto&) {
        while (isThinking) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return Backend::Reply{R"({"code": 4024})"};
    });
    const auto player = Begin();
    Open(*player);
    player->Shoot("thinking");
    // The settings open from what the device remembers, while the refresh still has no answer.
    EXPECT_TRUE(player->Find("AccountSettings/Body") && player->Find("AccountSettings/Body")->IsActive());
    isThinking = false;
    // The refusal arrives at last and ends the sign-in, and the open pages have to close with it.
    player->Until([] { return !KivAccount::IsOnScreen(); });
    player->Shoot("thought");
    EXPECT_FALSE(Manager().IsUserLoggedIn());
}

/// The server may end a sign-in at any time.
TEST_F(AccountStory, AnAccountTakesItsPagesAlong) {
    const auto player = Begin();
    // Each entry is a row of buttons that leads to a different page or question, in which the
    // account is then lost.
    const std::vector<std::vector<const char*>> ways{{"Mine/LogOut"}, {"Children/Child2"}, {"Mine/Edit"}, {"Mine/Edit", "EditAccount/Body/Column/Card/Email"}, {"List/Add"}};
    for (std::size_t i = 0; i < ways.size(); ++i) {
        SCOPED_TRACE(ways[i].back());
        // A new address in each round, mum0 to mum4, since the accounts of earlier rounds still
        // exist on the server.
        Manager().RegisterNewAccountWithEmail("mum" + std::to_string(i) + "@kivo.example", "correct-horse", false, {});
        player->Until([] { return Manager().IsUserLoggedIn(); });
        // Adds a second child, without which Child2 could not be tapped.
        Manager().UpdateKidProfile(0, "Mia", "5", "F", {});
        player->Until([] { return Manager().AccountUserData.data.kidProfileDatas.size() == 2; });
        // The gate is passed in the first round alone. Each round ends in the open centre, so the
        // later ones go on from there.
        if (i == 0) Open(*player);
        else player->Tap("Centre/Services/KivAccount");
        player->Wait(0.3);
        for (const char* button : ways[i]) {
            player->Tap(button);
            player->Wait(0.5);
        }
        // The answer is set first and then asked for: the refresh hears that its token is no
        // longer valid.
        accounts.AnswerNext(KivAccountAPIResponseCodes::TokenInvalid);
        Manager().RefreshAccountData();
        player->Until([] { return !KivAccount::IsOnScreen(); });
        player->Wait(0.3);
        // A question such as the one for logging out must go with its page, or the parent would
        // answer for an account that is gone.
        EXPECT_FALSE(KivGenericPopupManager::IsShowing());
        EXPECT_TRUE(player->Find("KivMyCenterUI/Centre")->IsActive());
    }
}

/// A game that insists on an account asks again for an adult when one has gone.
TEST_F(MobileStory, NobodySignsInBehindAnOpenGate) {
    const auto player = Begin();
    Manager().LoginOrSignupMobilePhone("+4915112345", accounts.LastCode(), "", "", {});
    player->Until([] { return Manager().IsUserLoggedIn(); });
    Open(*player);
    // Set after the sign-in, so the rule first matters when the account is left.
    Kiv::Base::KivBase::Instance()->RuntimeCoreData().accountInformationData.nonSkippableFlowEnabled = true;
    player->Tap("Mine/LogOut");
    Answer(*player, "Right");
    // No tap on the centre is needed before this one: as an account is required, logging out leads
    // straight to the welcome page. The gate passed earlier no longer counts, and must stand
    // before the sign-in again.
    player->Tap("Welcome/Sheet/Phone/Mobile");
    EXPECT_TRUE(KivParentsLockManager::IsActiveAndVisible());
    PassGate(*player);
    EXPECT_TRUE(player->Find("MobileNumber/Body"));
}

/// The game may ask for an account before it begins: once for each version, or until there is one.
struct FirstPage : AccountStory {
    using AccountStory::AccountStory;
    // Switches on one setting of the account by its name. It has to run before Comes, whose player
    // reads the file.
    void Ask(const std::string& how) {
        Files::Write(folder / "assets/texts/KivBaseRuntimeData.json",
                     R"({"buildInformationData": {"bundleIdentifier": "com.kivo.world", "defaultLanguage": "English"}, "myCenterInformationData": {"enabled": true},
                         "accountInformationData": {"enabled": true, ")" + how + R"(": true}})");
    }
    /// Whether the page comes, and the game after it.
    bool Comes(const std::string& button, bool canSkip) {
        // A new player for each call on the same folder, so two calls are two starts of one
        // installed game.
        Player player(start);
        player.shots = "build/shots/Account";
        player.Wait(8);
        const bool comes = KivAccount::IsOnScreen();
        player.Shoot("first");
        if (comes) {
            EXPECT_TRUE(player.Find("Welcome/Sheet/" + button)->IsActive());
            EXPECT_FALSE(KivAccount::Instance()->IsInitialModuleOutOffScreen());
            // Back tells the two kinds of page apart: one that can be skipped closes, the other
            // stays.
            player.Strike(Key::Back);
            player.Wait(1);
            EXPECT_EQ(KivAccount::IsOnScreen(), !canSkip);
        }
        // The title is waited for where it can be reached. Behind a page that cannot be skipped it
        // would not come, and the wait would fail.
        if (!comes || canSkip) player.Until("KivMyCenterUI/Game/Open", 40);
        return comes;
    }
};

TEST_F(FirstPage, ComesOnceForEachVersion) {
    Ask("enableWelcomeScreenOnStartForGlobal");
    // The first start shows the page and remembers it in the folder, so the second goes straight
    // to the title although nobody signed in.
    EXPECT_TRUE(Comes("Email", true));
    EXPECT_FALSE(Comes("Email", true));
}

struct FirstNumberPage : FirstPage {
    FirstNumberPage() : FirstPage(Accounts::PHONE) {}
};

TEST_F(FirstNumberPage, StaysWhereTheGameWantsAnAccount) {
    for (const char* how : {"enableWelcomeScreenOnStartForChina", "nonSkippableFlowEnabled"}) {
        SCOPED_TRACE(how);
        Ask(how);
        // Nobody signs in during either start, so the page comes both times. The name is compared
        // as a string_view, because comparing two char pointers would compare their addresses.
        for (int run = 0; run < 2; ++run) EXPECT_TRUE(Comes("Phone", std::string_view(how) != "nonSkippableFlowEnabled"));
    }
}

/// While nobody says which accounts there are, who has one finds it, and a word why it can't be opened.
TEST_F(AccountStory, AKnownParentKeepsTheButton) {
    {
        const auto player = Begin();
        Manager().RegisterNewAccountWithEmail("mum@kivo.example", "correct-horse", false, {});
        player->Until([] { return Manager().IsUserLoggedIn(); });
    }
    backend.SetMood(Backend::SILENT);
    const auto player = Begin();
    OpenCentre(*player);
    player->Shoot("offline");
    // Read may find nothing, and the empty text in its place then fails the match instead of the
    // read.
    EXPECT_THAT(player->Read("Services/KivAccount/Account/Label/Text.source").value_or(""), testing::HasSubstr("No connection"));
    player->Tap("Services/KivAccount");
    // The server recovers while the pop-up is open. After the answer the label must change by
    // itself, without the centre being opened again.
    backend.SetMood(Backend::WELL);
    Answer(*player, "Right");
    player->Until([&] { return player->Read("Services/KivAccount/Account/Label/Text.source") == "\"Family\""; }, 30);
    player->Tap("Services/KivAccount");
    player->Until("AccountSettings/Body");
}

/// What the game itself does not ask of the account, other games may.
TEST_F(AccountStory, ServesOtherGamesToo) {
    start.scene = "Account";
    Player player(start);
    player.shots = "build/shots/Account";
    // Waits until the scene's line of words is exactly this text, with the quotes that Read puts
    // around it. Since each call shows its result there, it also keeps the next tap from coming
    // too early.
    const auto says = [&](const char* words) {
        player.Until([&] { return player.Read("Canvas/Words/Text.source") == '"' + std::string(words) + '"'; }, 20);
    };
    says("Ready");
    // Tapped before and after the account is made, and the answer has to change from 0 to 1014.
    player.Tap("Calls/Known");
    says("The server answers 0");
    Manager().RegisterNewAccountWithEmail("mum@kivo.example", "correct-horse", false, {});
    player.Until([] { return Manager().IsUserLoggedIn(); });
    player.Tap("Calls/Known");
    says("The server answers 1014");
    player.Tap("Calls/Upload");
    says("The server keeps it");
    // The picture of the progress is filled by a share from 0 to 1, so 1 is the whole.
    EXPECT_EQ(player.Read("Progress/Full/Picture.filled"), "1");
    player.Tap("Calls/Download");
    says("It was kept: three stars");
    player.Tap("Calls/Starter");
    player.Tap("Calls/Guidance");
    player.Wait(1.2);
    player.Shoot("other-games");
    player.Tap("Calls/PopUp");
    player.Wait(0.5);
    // The button does not close the pop-up itself: it is still there after 0.2 seconds, and gone
    // after another 0.5.
    player.Tap("PopUp/Box/Yes");
    player.Wait(0.2);
    EXPECT_TRUE(player.Find("PopUp/Box")->IsActive()) << "its button only tells";
    player.Wait(0.5);
    EXPECT_FALSE(player.Find("PopUp/Box")->IsActive());
    player.Tap("Calls/Reset");
    player.Wait(0.3);
    // Nothing can be sent while the address is empty.
    EXPECT_FALSE(player.Find("ResetPassword/Body/Column/Sheet/Send")->Get<Button>()->interactable);
    Type(player, "ResetPassword/Body/Column/Sheet/Email", "mum@kivo.example");
    player.Shoot("reset");
    player.Tap("ResetPassword/Body/Column/Sheet/Send");
    says("The server answers 0");
    // Has to come before the landing page, which leads to the welcome sheet when nobody is signed
    // in.
    player.Tap("Calls/LogOut");
    says("Nobody is signed in");
    player.Tap("Calls/Landing");
    player.Tap("Landing/Open");
    player.Until("Welcome/Sheet");
}

TEST(AccountAges, AreCountedByTheCalendar) {
    World world;
    The<WallClock>().Set(DateTime(2026, 6, 1));
    // Seen from the first of June 2026, a birthday on that day in 2022 gives 4. One day later in
    // the year it is still 3 by the calendar, but 4 by the years alone, 2026 less 2022. Without a
    // birthday the first method gives an empty text and the second "0".
    for (const auto& [birthday, years, byYear] : {std::tuple("2022-06-01", "4", "4"), {"2022-06-02", "3", "4"}, {"2026-05-31", "0", "0"}, {"2025-06-02", "0", "1"}, {"", "", "0"}}) {
        EXPECT_EQ(KivAccountUIUtils::GetAge(birthday), years) << birthday;
        EXPECT_EQ(KivAccountUIUtils::GetAgeFromFakeBirthday(birthday), byYear) << birthday;
    }
}
