#include "KivAccountFlow.h"
#include "KivAccountSteps.h"
#include "framework/account/KivAccount.h"
#include "framework/account/KivAccountLogger.h"
#include "framework/core/base/KivBase.h"

using enum KivAccountFlowType;

static constexpr char FLOW_MANAGER[] = "KivAccountFlowManager";

// The ways

namespace {
enum class If { Always, LoggedIn, NonSkippable, CanBind, CanBindLoggedIn, FromSettings };
struct Way { std::string_view step; int status; std::string_view next; If when = If::Always; const char* log = nullptr; };
constexpr int ANY = -1;
constexpr char PLAY[] = "Flow for Play game", CLOSED[] = "Close button clicked", DELETED[] = "Delete account finished";

// The first that fits counts.

constexpr Way GLOBAL[] = {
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

constexpr Way CHINA[] = {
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
}

static bool Holds(If when, const KivAccountFlowState& state) {
    switch (when) {
        case If::Always: return true;
        case If::LoggedIn: return state.isLoggedIn;
        case If::NonSkippable: return state.isNonSkippable;
        case If::CanBind: return state.canBind;
        case If::CanBindLoggedIn: return state.canBind && state.isLoggedIn;
        case If::FromSettings: return state.previousStep == "AccountSettings";
    }
    return false;
}

std::string_view NextAccountStep(KivAccountFlowType flow, std::string_view step, int status, const KivAccountFlowState& state) {
    const std::span<const Way> ways = flow == Global ? std::span<const Way>(GLOBAL) : flow == China ? std::span<const Way>(CHINA) : std::span<const Way>();
    for (const Way& way : ways)
        if (way.step == step && (way.status == status || way.status == ANY) && Holds(way.when, state)) {
            if (way.log) KivAccountLogger::Log(FLOW_MANAGER, way.log);
            return way.next;
        }
    return {};
}

// The walk

KivAccountFlowState KivAccountFlowManager::State() const {
    const KivAccount& account = *KivAccount::Instance();
    return {account.AccountManager.IsUserLoggedIn(), KivAccount::IsNonSkippableFlowEnabled(), account.BindingManager.IsAccountBindingEnabled && !account.BindingManager.IsBinding, _previous};
}

void KivAccountFlowManager::Launch() {
    KivAccount::Instance()->AccountManager.OnSignedOut.Add(this, &KivAccountFlowManager::SignedOut);
    Begin(Unified, "Connect");
}

void KivAccountFlowManager::Begin(KivAccountFlowType flow, std::string_view step) {
    KivAccountLogger::Log(FLOW_MANAGER, "Starting " + std::string(step));
    _flow = flow;
    _next = step;
    Go();
}

void KivAccountFlowManager::BeginFor(bool isOnline) {
    const KivAccount& account = *KivAccount::Instance();
    const auto& settings = Kiv::Base::KivBase::Instance()->RuntimeCoreData().accountInformationData;
    const int accounts = isOnline ? account.DataManager.AccountFlowType() : KivAccountData::None;
    KivAccountHelper& helper = The<KivAccountHelper>();
    const bool isStart = !account.IsInitialModuleOutOffScreen();            // later a child may be playing
    const bool mayWelcome = isStart && !account.AccountManager.IsUserLoggedIn();
    KivAccountLogger::Log(FLOW_MANAGER, isOnline ? "Completed: Online" : "Completed: Offline");
    if (accounts == KivAccountData::None) {             // the connection stays, and ends again when it hears of accounts
        KivAccountLogger::Log(FLOW_MANAGER, "Initialized None flow");
        KivAccountLogger::Log(FLOW_MANAGER, "None flow Start method called. SendOnInitialAccountModuleIsOutOffScreenEvent will be called now");
        _flow = None;
        TellOfScreen();
        return KivAccount::Instance()->ReportInitialModuleOutOffScreen();
    }
    KivAccountLogger::Log(FLOW_MANAGER, accounts == KivAccountData::Email ? "Initialized Global flow" : "Initialized China flow");
    KivAccountLogger::Log(FLOW_MANAGER, accounts == KivAccountData::Email ? "Starting Global flow" : "Starting");
    bool welcomes = false;
    if (accounts == KivAccountData::Email) {
        welcomes = mayWelcome && settings.enableWelcomeScreenOnStartForGlobal && KivAccountHelper::IsFirstRunOrUpdate();
        if (welcomes) KivAccountHelper::SaveCurrentAppVersion();
    } else if (isStart) {
        welcomes = mayWelcome && (settings.nonSkippableFlowEnabled || settings.enableWelcomeScreenOnStartForChina);
        if (!welcomes && settings.nonSkippableFlowEnabled) return Begin(China, "NonSkippable");
    }
    if (welcomes) helper.SetStartPoint("SplashScreen");
    if (welcomes && accounts == KivAccountData::Email) helper.WelcomePagePointFrom.clear();
    Begin(accounts == KivAccountData::Email ? Global : China, welcomes ? "Welcome" : "LandingPage");
}

void KivAccountFlowManager::StepCompleted(int status) {
    if (_flow == Unified || _flow == None) return BeginFor(status == ONLINE);
    _next = NextAccountStep(_flow, _current, status, State());
    Go();
}

/// By the parent, or by the server at any time: a page of the account leads out as its own button would.
void KivAccountFlowManager::SignedOut() {
    The<KivAccountHelper>().CanSkipParentsLock = false;
    const std::string_view next = NextAccountStep(_flow, "AccountSettings", LOGGED_OUT, State());
    if (next.empty() || !_beganSignedIn || !_isOnScreen || _step->IsDone()) return;
    _next = next;
    Go();
}

/// A step may end while it begins: the next one waits until it has. The others hear of the screen when all is done, so that nobody takes it
/// between two pages.
void KivAccountFlowManager::Go() {
    if (std::exchange(_isMoving, true)) return;
    while (_next) {
        if (_step) {
            _step->Stop();
            _step->Retire();
            World::Get().Post([ended = std::move(_step)] {});               // it may be the one that called
        }
        _previous = std::exchange(_current, *std::exchange(_next, std::nullopt));
        if (_current.empty()) continue;
        _step = MakeAccountStep(_current);
        _step->OnComplete.Add(this, &KivAccountFlowManager::StepCompleted);
        _beganSignedIn = State().isLoggedIn;
        _step->Start();
    }
    _isMoving = false;
    TellOfScreen();
}

void KivAccountFlowManager::TellOfScreen() {
    if (const bool isOnScreen = _step && _step->IsOnScreen(); isOnScreen != std::exchange(_isOnScreen, isOnScreen)) OnScreen(isOnScreen);
}
