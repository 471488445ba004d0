/*
 * Decides where each kind of account flow begins and which step follows which. The unified flow
 * runs first and has just the connection step; when that ends, the manager picks the global, China
 * or empty flow and asks its Start for the first page. From then on each finished step's status is
 * looked up in that flow's table of ways, from top to bottom, and the first row that fits wins.
 * Order within a table therefore matters: rows with a condition stand before the plain row for the
 * same status, and ANY comes last for its step.
 */
#include "KivAccountFlows.h"
#include "framework/account/KivAccount.h"
#include "framework/account/KivAccountAnalyticEvents.h"
#include "framework/account/KivAccountLogger.h"
#include "framework/core/base/KivBase.h"

using namespace KivAccountAnalyticEvents;

static constexpr char UNIFIED[] = "KivAccountFlowUnified", GLOBAL[] = "KivAccountFlowGlobal", CHINA[] = "KivAccountFlowChina", NONE[] = "KivAccountFlowNone";
// Log texts for table rows, written when such a way is taken. They are static because a constexpr
// table can hold just addresses of static storage.
static constexpr char PLAY[] = "Flow for Play game", CLOSED[] = "Close button clicked", DELETED[] = "Delete account finished";

/// At the start of the game, before it shows anything; later a child may be playing.
static bool IsFirstRun() { return !KivAccount::Instance()->IsInitialModuleOutOffScreen(); }
// Asked anew at each start of a flow. A configuration that arrives late starts a flow a second
// time, and the answer has to fit that moment, not the launch.
static bool MayWelcome() { return IsFirstRun() && !KivAccount::Instance()->AccountManager.IsUserLoggedIn(); }
static const Kiv::Base::AccountInformationData& Configuration() { return Kiv::Base::KivBase::Instance()->RuntimeCoreData().accountInformationData; }

// Before it is known

void KivAccountFlowUnified::Initialize() { KivAccountLogger::Log(UNIFIED, "Initialized"); }

// This flow has no ways, and by that the manager knows that the end of the step concerns the whole
// flow: it then chooses the next flow instead of looking up a row.
std::string_view KivAccountFlowUnified::Start() {
    KivAccountLogger::Log(UNIFIED, "Starting");
    return "Connect";
}

// With an e-mail address

void KivAccountFlowGlobal::Initialize() { KivAccountLogger::Log(GLOBAL, "Initialized Global flow"); }

std::string_view KivAccountFlowGlobal::Start() {
    KivAccountLogger::Log(GLOBAL, "Starting Global flow");
    // All conditions must hold for the welcome page: first run of the module, nobody signed in,
    // the page enabled in the configuration, and a new or updated app. If one fails, the game
    // isn't covered and the landing page waits.
    if (!MayWelcome() || !Configuration().enableWelcomeScreenOnStartForGlobal || !KivAccountHelper::IsFirstRunOrUpdate()) return "LandingPage";
    // Saved just where the page is really shown. A start that goes to the landing page, for
    // example with a parent signed in, leaves the stored version as it was.
    KivAccountHelper::SaveCurrentAppVersion();
    // Both ways on from the welcome page, signing up and logging in, get the splash screen as
    // their source.
    The<KivAccountHelper>().SignUpStartPointFrom = The<KivAccountHelper>().LoginStartPointFrom = GenericParamValueSplashScreen;
    return "Welcome";
}

// Settings that end with 1 match none of the rows for 2, 6 and 5 and fall to ANY, which leads to
// the landing page. The manager looks up that same status when the account is signed out on
// another page, so this row is the exit for those pages as well.
std::span<const KivAccountFlow::Way> KivAccountFlowGlobal::Ways() const {
    // Static, because the span returned below only points to the rows and is used after this
    // method has returned.
    static constexpr Way WAYS[] = {
        {"Welcome", 0, "SignUpWithEmail"}, {"Welcome", 1, "LoginWithEmail"}, {"Welcome", 3, "LandingPage"},
        {"SignUpWithEmail", 0, "Welcome"}, {"SignUpWithEmail", 1, "LoginWithEmail"}, {"SignUpWithEmail", 2, "LandingPage", If::Always, PLAY},
        {"LoginWithEmail", 0, "Welcome"}, {"LoginWithEmail", 1, "LandingPage", If::Always, PLAY}, {"LoginWithEmail", 2, "SignUpWithEmail"}, {"LoginWithEmail", 3, "ForgotPassword"},
        {"ForgotPassword", 0, "LoginWithEmail"}, {"ForgotPassword", 1, "Welcome"},
        {"Profile", ANY, "AccountSettings"},
        {"LandingPage", 0, "AccountSettings", If::LoggedIn}, {"LandingPage", 0, "Welcome"},
        {"AccountSettings", 2, "Profile"}, {"AccountSettings", 6, "Profile"}, {"AccountSettings", 5, "EditAccount"}, {"AccountSettings", ANY, "LandingPage"},
        {"EditAccount", 0, "AccountSettings"}, {"EditAccount", 1, "UpdateEmail"}, {"EditAccount", 2, "DeleteAccount"},
        {"UpdateEmail", 0, "EditAccount", If::Always, CLOSED}, {"UpdateEmail", 1, "LandingPage", If::Always, "Email update finished"},
        {"DeleteAccount", 0, "EditAccount", If::Always, CLOSED}, {"DeleteAccount", 1, "LandingPage", If::Always, DELETED},
    };
    return WAYS;
}

// With a mobile number

void KivAccountFlowChina::Initialize() { KivAccountLogger::Log(CHINA, "Initialized China flow"); }

std::string_view KivAccountFlowChina::Start() {
    KivAccountLogger::Log(CHINA, "Starting");
    // Unlike the global flow, this one looks at no app version, so the page can come at each start
    // while nobody is signed in. A game that wants an account shows it even if the configuration
    // doesn't.
    if (MayWelcome() && (KivAccount::IsNonSkippableFlowEnabled() || Configuration().enableWelcomeScreenOnStartForChina)) {
        The<KivAccountHelper>().SetStartPoint(GenericParamValueSplashScreen);
        return "Welcome";
    }
    // On a first run with a game that wants an account, only signed-in parents get this far, as
    // the others went to the welcome page above. NonSkippable lets them pass and activates the
    // rewards. Later runs go to the landing page.
    return IsFirstRun() && KivAccount::IsNonSkippableFlowEnabled() ? "NonSkippable" : "LandingPage";
}

// A profile that ends with 1 shows how the order works. If binding is possible and the parent is
// signed in, the first row leads to the LoggedIn page; with CanBind first, that parent would get
// the SignUp page. If binding isn't possible, both rows fail and the ANY rows decide: back to the
// settings if the step before was AccountSettings, otherwise to the landing page.
std::span<const KivAccountFlow::Way> KivAccountFlowChina::Ways() const {
    // The binding steps exist in up to three variants because a row can't see further back than
    // one step: the ending _AccountSettings, _SignUp or _LoggedIn carries the origin along. Thus a
    // request that ends with 3 reaches the success page of its own chain, and from there _SignUp
    // goes to the landing page, the other two to the settings.
    static constexpr Way WAYS[] = {
        {"Welcome", 2, "LoginSignupMobileNumber"}, {"Welcome", 3, "LandingPage"}, {"Welcome", 4, "ThirdPartyLogin"},
        {"LoginSignupMobileNumber", 0, "Welcome"}, {"LoginSignupMobileNumber", 1, "LandingPage"}, {"LoginSignupMobileNumber", 2, "Profile"},
        {"ThirdPartyLogin", 0, "Welcome"}, {"ThirdPartyLogin", 1, "LandingPage"}, {"ThirdPartyLogin", 2, "LoginSignupMobileNumber"}, {"ThirdPartyLogin", 3, "Profile"},
        {"Profile", 1, "AccountBindingPage_LoggedIn", If::CanBindLoggedIn}, {"Profile", 1, "AccountBindingPage_SignUp", If::CanBind},
        {"Profile", ANY, "AccountSettings", If::FromSettings}, {"Profile", ANY, "LandingPage"},
        {"LandingPage", 0, "AccountSettings", If::LoggedIn}, {"LandingPage", 0, "Welcome"},
        {"AccountSettings", 0, "LandingPage"}, {"AccountSettings", 1, "Welcome", If::NonSkippable}, {"AccountSettings", 1, "LandingPage"},
        {"AccountSettings", 2, "Profile"}, {"AccountSettings", 6, "Profile"}, {"AccountSettings", 3, "AccountBindingRequest_AccountSettings"},
        {"AccountSettings", 4, "AccountUnbindingRequest"}, {"AccountSettings", 5, "EditAccount"},
        {"EditAccount", 0, "AccountSettings"}, {"EditAccount", 2, "DeleteAccountMobileNumber"},
        {"DeleteAccountMobileNumber", 0, "EditAccount", If::Always, CLOSED}, {"DeleteAccountMobileNumber", 1, "LandingPage", If::Always, DELETED},
        {"AccountBindingPage_SignUp", 0, "LandingPage"}, {"AccountBindingPage_SignUp", 1, "AccountBindingRequest_SignUp"},
        {"AccountBindingPage_LoggedIn", 0, "AccountSettings"}, {"AccountBindingPage_LoggedIn", 1, "AccountBindingRequest_LoggedIn"},
        {"AccountBindingRequest_AccountSettings", 0, "AccountBindingQRCodePage_AccountSettings"},
        {"AccountBindingRequest_AccountSettings", 3, "AccountBindingSucceed_AccountSettings"}, {"AccountBindingRequest_AccountSettings", ANY, "AccountSettings"},
        {"AccountBindingRequest_SignUp", 0, "AccountBindingQRCodePage_SignUp"}, {"AccountBindingRequest_SignUp", 2, "LandingPage"},
        {"AccountBindingRequest_SignUp", 3, "AccountBindingSucceed_SignUp"}, {"AccountBindingRequest_SignUp", ANY, "AccountBindingPage_SignUp"},
        {"AccountBindingRequest_LoggedIn", 0, "AccountBindingQRCodePage_LoggedIn"}, {"AccountBindingRequest_LoggedIn", 2, "AccountSettings"},
        {"AccountBindingRequest_LoggedIn", 3, "AccountBindingSucceed_LoggedIn"}, {"AccountBindingRequest_LoggedIn", ANY, "AccountBindingPage_LoggedIn"},
        {"AccountBindingQRCodePage_AccountSettings", 0, "AccountSettings"}, {"AccountBindingQRCodePage_AccountSettings", 1, "AccountBindingSucceed_AccountSettings"},
        {"AccountBindingQRCodePage_SignUp", 0, "AccountBindingPage_SignUp"}, {"AccountBindingQRCodePage_SignUp", 1, "AccountBindingSucceed_SignUp"},
        {"AccountBindingQRCodePage_LoggedIn", 0, "AccountBindingPage_LoggedIn"}, {"AccountBindingQRCodePage_LoggedIn", 1, "AccountBindingSucceed_LoggedIn"},
        {"AccountBindingSucceed_AccountSettings", 0, "AccountSettings"}, {"AccountBindingSucceed_SignUp", 0, "LandingPage"}, {"AccountBindingSucceed_LoggedIn", 0, "AccountSettings"},
        {"AccountUnbindingRequest", ANY, "AccountSettings"},
        {"NonSkippable", 0, "LandingPage"}, {"NonSkippable", 1, "Welcome"},
    };
    // A status without a fitting row gives an empty name, and the manager then stops the page and
    // shows nothing. A new status of a step needs its row here, and the name it leads to must be a
    // registered step.
    return WAYS;
}

// Without accounts

void KivAccountFlowNone::Initialize() { KivAccountLogger::Log(NONE, "Initialized None flow"); }

std::string_view KivAccountFlowNone::Start() {
    KivAccountLogger::Log(NONE, "None flow Start method called. SendOnInitialAccountModuleIsOutOffScreenEvent will be called now");
    // With an empty name the manager doesn't move on, so the connection step isn't retired and can
    // still end when accounts become known. The manager itself then sends the report that the log
    // line announces.
    return {};
}
