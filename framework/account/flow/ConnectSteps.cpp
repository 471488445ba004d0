/*
 * Three steps of the account flow that need no account page of their own: one waits for the
 * server's word on accounts, one waits for somebody to open the account, one checks that a parent
 * is signed in. Each ends by raising OnComplete with a status, from which the flow manager finds
 * what follows. Connect can end more than once, because after giving up it stays subscribed and a
 * late answer ends it again. The registration at the bottom makes the steps available by name.
 */
#include "KivAccountSteps.h"
#include "engine/data/Blank.h"
#include "framework/account/KivAccountLogger.h"
#include "framework/account/KivAccountProxy.h"
#include "framework/account/ui/KivAccountWelcomeBackToast.h"
#include "framework/core/base/KivBase.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/popup/KivLoadingPopup.h"

using namespace KivAccountAnalyticEvents;
using namespace Kiv::Base::EventAggregator;
using DataStatus = KivAccountDataManager::DataStatusType;

/// Finds out which accounts there are, and whether the parent is still signed in. It covers the game only where a page follows that nobody may
/// skip. A configuration that comes after the limit ends it again; who was signed in counts as that until the server says otherwise.
class KivAccountFlowStepConnect : public KivAccountServerStep {
public:
    using Me = KivAccountFlowStepConnect;
    static constexpr double PATIENCE = 3;               ///< seconds of play: neither a pause nor a slow phone uses it up
    // Also the key under which the loading popup is opened and closed, so both calls must pass the
    // same one.
    static constexpr char ClassName[] = "KivAccountFlowStepConnect";

    void Start() override {
        KivAccountLogger::Log(ClassName, "KivAccountFlowStepConnect.Start is called");
        _startTime = World::Get().time.real;
        // Has to be set before IsOnScreen is asked below, which is false while nothing is awaited.
        _isWaiting = true;
        if (IsOnScreen()) KivLoadingPopup::ShowPopup(ClassName);
        Account().DataManager.OnDataStatusChanged.Add(this, &Me::DataManager_OnDataStatusChanged);
        // The Ref is checked because the limit may run out when the step is already gone.
        _limit = After(PATIENCE, [self = Ref(*this)] { if (self) self->GiveUp(); });
        // The status may have changed before the subscription, and then no event would come, so
        // the present one is handled by hand. This can end the step inside Start; the flow manager
        // allows for that and moves on after Start returns.
        DataManager_OnDataStatusChanged(Account().DataManager.DataStatus());
    }
    bool IsOnScreen() const override { return _isWaiting && KivAccount::IsNonSkippableFlowEnabled(); }

private:
    void DataManager_OnDataStatusChanged(DataStatus status) {
        using namespace KivAccountMessages;
        if (status == DataStatus::Pending) KivAccountLogger::Log(ClassName, ConnectingToKiv);
        if (status == DataStatus::Received) HandleDataReceived();
        // Pending and Received leave here. Received was handled above and may have ended the step
        // already, so nothing that relies on a running step belongs below.
        if (status != DataStatus::Corrupted && status != DataStatus::Failed) return;
        // A failure after the limit is still reported, though GiveUp then does nothing.
        Report(KivBackendError, {{KivBackendErrorParamType, status == DataStatus::Corrupted ? CorruptedAccountData : ConnectionToKivServersFailed}});
        GiveUp();
    }
    void GiveUp() {
        // If the data is Received while the step still waits, just the refresh of a signed-in
        // parent is outstanding, so the accounts are known and it ends ONLINE. If it is still
        // Pending after 3 seconds, it ends OFFLINE and the flow without accounts begins.
        if (_isWaiting) End(Account().DataManager.DataStatus() == DataStatus::Received ? ONLINE : OFFLINE);
    }
    void HandleDataReceived() {
        KivAccountLogger::Log(ClassName, "Handling KivAccountData Received From Backend");
        if (!Data().HasLoginType()) {
            KivAccountLogger::Log(ClassName, "No LoginType is set.");
            // Leaves before the subscription is removed, so later data that has a login type can
            // still end the step ONLINE.
            return End(OFFLINE);
        }
        // From here the accounts are known, and a further status must not run this a second time.
        Account().DataManager.OnDataStatusChanged.Remove(this, &Me::DataManager_OnDataStatusChanged);
        const auto& user = Manager().AccountUserData;
        if (!user.IsUserLogIn) return End(ONLINE);
        // A parent who signed in with a mobile number has no e-mail address; once the login type
        // is e-mail, that sign-in can't be used and is dropped. The step still ends ONLINE,
        // because the accounts themselves are known.
        if (IsBlank(Data().IsLoginTypeEmail() ? user.Email : user.MobileNumber)) {
            KivAccountLogger::Log(ClassName, "Logging out user because they don't have details for the current LoginType.");
            Manager().LogOut();
            return End(ONLINE);
        }
        Manager().OnAccountDataRefreshCompleted.Add(this, &Me::AccountManager_OnAccountDataRefreshCompleted);
        // The greeting comes also when the server thinks for longer than this step waits.
        Manager().RefreshAccountData([](int code) { if (code == Codes::Success) KivAccountWelcomeBackToast::ShowToast(Manager().CurrentKidProfileData.name); });
        // After the limit the game is running without accounts, so the right flow starts at once
        // instead of waiting for the refresh.
        if (!_isWaiting) End(ONLINE);
    }
    // The code is ignored: a failed refresh ends the step ONLINE too, and the parent remains
    // signed in as far as this step is concerned.
    void AccountManager_OnAccountDataRefreshCompleted(int) { End(ONLINE); }
    void End(int status) {
        // Must come before _isWaiting is cleared, or IsOnScreen would be false and the popup would
        // stay open.
        if (IsOnScreen()) KivLoadingPopup::ClosePopup(ClassName);
        // Just the first end is measured, in whole seconds with the fraction cut off: 2.9 is sent
        // as 2.
        if (std::exchange(_isWaiting, false))
            ReportValues(ConnectAccountScreenCompleted, {{GenericParamTypeDuration, std::int64_t(World::Get().time.real - _startTime)}});
        // Stays last, because the listener may stop and retire this step.
        OnComplete(status);
    }

    double _startTime = 0;
    bool _isWaiting = false;
    Delay _limit;
};

/// Rests until somebody opens the account.
class KivAccountFlowStepLandingPage : public KivAccountServerStep {
public:
    using Me = KivAccountFlowStepLandingPage;
    // The step before has been stopped by now and has handed on its e-mail address, so clearing it
    // here lasts: the next visit begins with an empty field and with the parents' lock in force.
    void Start() override {
        The<KivAccountHelper>().CanSkipParentsLock = false;
        The<KivAccountHelper>().Email.clear();
        Account().OnOpenAccountModule.Add(this, &Me::EventManagerOnOpenAccountModule);
        Account().ReportInitialModuleOutOffScreen();
        if (const auto proxy = KivBaseAccountProxy::Instance()) proxy->OnAccountLandingPageShown();
    }
    bool IsOnScreen() const override { return false; }

private:
    void EventManagerOnOpenAccountModule(const std::string& accessPoint, bool isBehindTheGate) {
        // A second tap while the lock is showing must not open another one.
        if (KivParentsLockManager::IsActiveAndVisible()) return;
        The<KivAccountHelper>().SetStartPoint(accessPoint);
        The<KivAccountHelper>().CanSkipParentsLock = isBehindTheGate;
        // The first page asks at its buttons; who is signed in doesn't see it.
        if (isBehindTheGate || !Manager().IsUserLoggedIn()) RequestScreen(true);
        else KivParentsLockManager::Show({this, &Me::RequestScreen});
    }
    void RequestScreen(bool isAdult) {
        if (!isAdult) return;
        // Subscribed before the request is published, so that a grant given during Publish is
        // heard.
        On<OnModuleScreenGrantedEvent>().Subscribe(this, &Me::Granted);
        On<OnModuleScreenRequestEvent>().Publish(Kiv::Base::KivBaseModuleKeys::KivAccount);
    }
    void Granted(const std::string& moduleKey) {
        // Grants to other modules arrive here as well. Status 0 leads to the settings for a
        // signed-in parent and otherwise to the welcome page.
        if (moduleKey == Kiv::Base::KivBaseModuleKeys::KivAccount) OnComplete(0);
    }
};

/// Where the game wants an account, parents who are signed in pass.
class KivAccountFlowStepNonSkippable : public KivAccountServerStep {
    enum Status { UserLoggedIn = 0, UserNotLoggedIn = 1 };
    using Me = KivAccountFlowStepNonSkippable;

    void Start() override {
        if (Manager().IsUserLoggedIn()) {
            OnComplete(UserLoggedIn);
            // OnComplete, called during Start, merely notes the next step, so the rewards are
            // activated before the landing page starts.
            return Account().OnNonSkippableFlowActivateGameRewards();
        }
        Complain();
    }
    // Shown again after each answer that isn't a yes, so the single button is the way on, to the
    // welcome page.
    void Complain() {
        using namespace KivAccountMessages;
        Ask(KivGenericPopupConfiguration(GetLocalizedMessage(PleaseCheckInternetAndTryAgain), GetLocalizedMessage(OK), HeaderIcons::Mibu_Annoyed, "", true, false),
            {this, &Me::Answered});
    }
    /// The back key leads nowhere from here.
    void Answered(bool isRight) {
        if (isRight) OnComplete(UserNotLoggedIn);
        else Complain();
    }
};

// Nobody reads the value; its initializer enters the steps at program start, before the flow makes
// one by name.
[[maybe_unused]] static const bool CONNECT_STEPS = RegisterSteps<
    KivAccountFlowStepConnect, KivAccountFlowStepLandingPage, KivAccountFlowStepNonSkippable>();
