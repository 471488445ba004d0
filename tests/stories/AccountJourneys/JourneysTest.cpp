/*
 * Walks a player through the account pages, from signing up to logging out, logging in again and
 * deleting the account, and takes a picture of the pages on the way. The same walk is made once by
 * email address and once by phone number, for each language in the list at the end. Journey holds
 * the shared steps: tapping, taking pictures, and asking a server that at first does not answer.
 * The tests put them in order, and the order matters, since a step starts on the page where the
 * last one ended. Both end logged out, with the account pages closed.
 */
#include "engine/text/Text.h"
#include "framework/account/KivAccountMessages.h"
#include "framework/services/text/UIClickableText.h"
#include "tests/stories/Account/AccountStory.h"

/// What parents do with an account, in each language. In English, whatever they ask for, the server falls silent first, and each page is seen in all
/// kinds of windows.
struct Journey : AccountStory, testing::WithParamInterface<std::tuple<const char*, Accounts::LoginType>> {
    // The login type goes to the base and the language into the start settings, before a test
    // calls Begin().
    Journey() : AccountStory(std::get<1>(GetParam())) { start.language = std::get<0>(GetParam()); }

    // Decides three things: whether Insist makes its detour, whether Look goes through four
    // windows, and whether the email test calls LookAround.
    bool IsThorough() const { return start.language == "en"; }
    /// Asks, waits, leaves, finds the page as it was, and asks again.
    void Insist(const std::function<void()>& ask) {
        // In English ask runs twice, so it must work again from the page that cancelling leaves
        // behind. In the other languages it runs once, and the server's mood is left alone.
        if (!IsThorough()) return ask();
        // The server must be silent before the first ask, or its answer could take the waiting
        // page away before it is pictured and cancelled.
        backend.SetMood(Backend::SILENT);
        ask();
        player->Until("Wait/Cancel", 7);
        player->Wait(0.4);
        Look("wait");
        player->Tap("Wait/Cancel");
        player->Wait(0.3);
        backend.Lose();
        backend.SetMood(Backend::WELL);
        ask();
    }
    // For buttons that ask something of the server: in English they are tapped twice, with the
    // detour between. Go taps just once.
    void Press(const std::string& button) { Insist([&] { player->Tap(button); }); }
    void OpenAccount() {
        player->Tap("Centre/Services/KivAccount");
        player->Wait(0.3);
    }
    void Go(const std::string& button) {
        player->Tap(button);
        player->Wait(0.3);
    }
    // In Danish the welcome page gives one picture, "da-welcome"; in English four, from
    // "en-welcome-1024" to "en-welcome-1280".
    void Look(const std::string& page) {
        // Only the width goes into the picture's name, so two windows of the same width would
        // share one name. The last size stays in force for the steps that follow.
        static constexpr Vec2 WINDOWS[] = {{1024, 768}, {2340, 1080}, {720, 1280}, {1280, 720}};
        if (!IsThorough()) return player->Shoot(start.language + "-" + page);
        for (const Vec2& window : WINDOWS) {
            player->app.Resize(window);
            player->Wait(0.1);
            player->Shoot(start.language + "-" + page + "-" + std::to_string(int(window.x)));
        }
    }

    // Set by each test from Begin(). The helpers above use it unchecked, so it must come first.
    std::unique_ptr<Player> player;
};

struct EmailJourney : Journey {
    /// The pages that lie beside the way.
    void LookAround() {
        // Starts on the account page and has to end there, because the test goes on with
        // Mine/LogOut.
        Go("List/Add");
        Type(*player, "Profile/Body/Column/Sheet/Parts/Name/Field", "Mia");
        for (const char* page : {"age", "gender"}) {
            Go("Profile/Body/Column/Sheet/Next");
            Look(page);
        }
        Go("Profile/Body/Column/Sheet/Next");
        player->Until("Children/Child2");
        player->Wait(0.3);
        Look("children");
        Go("Mine/Edit");
        Go("EditAccount/Body/Column/Card/Email");
        Look("change");
        // Two pages were entered, the editing page and the one for the email, so two strokes of
        // Back lead out to the account page.
        for (int page = 0; page < 2; ++page) {
            player->Strike(Key::Back);
            player->Wait(0.3);
        }
    }
};

TEST_P(EmailJourney, LeadsInAndOutAndAway) {
    player = Begin();
    Open(*player);
    Look("welcome");
    Go("Welcome/Sheet/Email/SignUp");
    Type(*player, "SignUp/Body/Column/Sheet/Email", "mum@kivo.example");
    Type(*player, "SignUp/Body/Column/Sheet/Password", "correct-horse");
    Look("sign-up");
    // Calls the link's handler directly, so the step does not depend on where the link falls
    // within the text of each language.
    player->Find("SignUp/Terms/Agreement")->Get<UIClickableText>()->OnLinkClicked("tos");
    player->Wait(0.3);
    Look("terms");
    // Back must return to the sign-up page with both fields still filled, as nothing is typed
    // again before the button is pressed.
    player->Strike(Key::Back);
    player->Wait(0.3);
    Press("SignUp/Body/Column/Sheet/SignUp");
    Answer(*player, "Right");
    Look("centre");

    OpenAccount();
    Look("account");
    if (IsThorough()) LookAround();
    Go("Mine/LogOut");
    Answer(*player, "Right");
    OpenAccount();
    Go("Welcome/Sheet/Email/LogIn");
    Type(*player, "LogIn/Body/Column/Sheet/Email", "mum@kivo.example");
    // The address is typed before leaving for this page and not again on it, so the request for a
    // new password relies on it being carried over.
    Go("LogIn/Body/Column/More/Forgotten");
    Look("forgotten");
    Press("Forgotten/Body/Column/Sheet/Send");
    player->Until("FullScreenPopup/Box");
    player->Wait(0.3);
    Look("sent");
    Go("FullScreenPopup/Box/Yes");
    Go("Welcome/Sheet/Email/LogIn");
    // Only the password is typed. The address entered before the detour must still stand in its
    // field for the log-in to succeed.
    Type(*player, "LogIn/Body/Column/Sheet/Password", "correct-horse");
    Look("log-in");
    Press("LogIn/Body/Column/Sheet/LogIn");
    Answer(*player, "Right");

    OpenAccount();
    Go("Mine/Edit");
    Look("edit");
    Go("EditAccount/Body/Column/Card/Delete");
    Type(*player, "DeleteAccount/Body/Column/Sure/Password", "correct-horse");
    // The word to type differs by language, so it is taken from the same messages as the pages
    // use.
    Type(*player, "DeleteAccount/Body/Column/Sure/Word", KivAccountMessages::GetLocalizedMessage(KivAccountMessages::Delete));
    Look("delete");
    Press("DeleteAccount/Body/Column/Sure/Delete");
    player->Until("FullScreenPopup/Box");
    player->Wait(0.3);
    Look("deleted");
    // The account is already logged out while the popup still stands; closing the popup then
    // closes the account pages too.
    EXPECT_FALSE(Manager().IsUserLoggedIn());
    Go("FullScreenPopup/Box/Yes");
    EXPECT_FALSE(KivAccount::IsOnScreen());
}

struct NumberJourney : Journey {
    void EnterCode() {
        player->Until("Code/Body");
        player->Wait(0.3);
        // No button follows the typing: the full code itself sends the request. LastCode() is read
        // inside the lambda, so a second attempt takes the code that is the latest at that time.
        Insist([&] {
            player->Tap("Sheet/Code/Entry");
            The<Device>().Type(accounts.LastCode());
            player->Wait(0.1);
        });
    }
};

TEST_P(NumberJourney, LeadsInAndOutAndAway) {
    player = Begin();
    Open(*player);
    // The same number goes through twice. The first time it is new and a profile page follows; the
    // second time it is known, and the walk must lead straight out of the account pages.
    for (const bool isKnown : {false, true}) {
        Look("welcome-number");
        Go("Welcome/Sheet/Phone/Mobile");
        Type(*player, "MobileNumber/Body/Column/Sheet/Number/Code", "86");
        Type(*player, "MobileNumber/Body/Column/Sheet/Number/Number", "13800138000");
        Look("number");
        Press("MobileNumber/Body/Column/Sheet/Continue");
        EnterCode();
        if (!isKnown) {
            player->Until("Profile/Body");
            Answer(*player, "Right");
            Look("profile");
            player->Strike(Key::Back);
        }
        // The account pages must be gone before OpenAccount taps the button in the centre.
        player->Until([] { return !KivAccount::IsOnScreen(); });
        player->Wait(0.3);
        OpenAccount();
        // Leaves the second round logged in with the account page open, which is where Mine/Edit
        // is found.
        if (isKnown) break;
        Go("Mine/LogOut");
        Answer(*player, "Right");
        OpenAccount();
    }
    Go("Mine/Edit");
    Go("EditAccount/Body/Column/Card/Delete");
    player->Wait(0.3);
    Look("sure");
    // Compares the sizes at which the two labels are shown: 30 and 30.05 would pass, 30 and 28
    // would not.
    const auto size = [&](const char* answer) { return player->Find("Box/Buttons/" + std::string(answer) + "/Label")->Get<Text>()->FittedSize(); };
    EXPECT_NEAR(size("Left"), size("Right"), 0.1) << "one answer looks as weighty as the other";
    Answer(*player, "Right");
    Look("code");
    // Here a fresh code confirms the deletion, where the email journey asks for the password and a
    // word.
    EnterCode();
    player->Until("FullScreenPopup/Box");
    player->Wait(0.3);
    Look("gone");
    EXPECT_FALSE(Manager().IsUserLoggedIn());
    Go("FullScreenPopup/Box/Yes");
    EXPECT_FALSE(KivAccount::IsOnScreen());
}

static constexpr const char* LANGUAGES[] = {"zh_CN", "zh_TW", "da", "nl", "en", "fi", "fr", "de", "id", "it", "ja", "ko", "nb", "pl", "pt", "ru", "es", "sv", "th", "tr"};
// GoogleTest allows only letters, digits and underscores in these names and wants them unique.
// Each suite has a single login type, so the language alone is enough, as in
// "In/EmailJourney.LeadsInAndOutAndAway/zh_CN".
static std::string InLanguage(const testing::TestParamInfo<Journey::ParamType>& info) { return std::get<0>(info.param); }
INSTANTIATE_TEST_SUITE_P(In, EmailJourney, testing::Combine(testing::ValuesIn(LANGUAGES), testing::Values(Accounts::EMAIL)), InLanguage);
INSTANTIATE_TEST_SUITE_P(In, NumberJourney, testing::Combine(testing::ValuesIn(LANGUAGES), testing::Values(Accounts::PHONE)), InLanguage);
