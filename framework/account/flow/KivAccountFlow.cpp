#include "KivAccountFlows.h"
#include "KivAccountSteps.h"
#include "framework/account/KivAccount.h"
#include "framework/account/KivAccountLogger.h"

static constexpr char FLOW_MANAGER[] = "KivAccountFlowManager";

// The ways

static bool Holds(KivAccountFlow::If when, const KivAccountFlowState& state) {
    using enum KivAccountFlow::If;
    switch (when) {
        case Always: return true;
        case LoggedIn: return state.isLoggedIn;
        case NonSkippable: return state.isNonSkippable;
        case CanBind: return state.canBind;
        case CanBindLoggedIn: return state.canBind && state.isLoggedIn;
        case FromSettings: return state.previousStep == "AccountSettings";
    }
    return false;
}

std::string_view KivAccountFlow::NextStep(std::string_view step, int status, const KivAccountFlowState& state) const {
    for (const Way& way : Ways())
        if (way.step == step && (way.status == status || way.status == ANY) && Holds(way.when, state)) {
            if (way.log) KivAccountLogger::Log("KivAccountFlow", way.log);
            return way.next;
        }
    return {};
}

// The walk

KivAccountFlowState KivAccountFlowManager::State() const {
    const KivAccount& account = *KivAccount::Instance();
    return {account.AccountManager.IsUserLoggedIn(), KivAccount::IsNonSkippableFlowEnabled(), account.BindingManager.IsAccountBindingEnabled && !account.BindingManager.IsBinding, _previous};
}

/// One of each.
template <class Flow> KivAccountFlow& KivAccountFlowManager::RegisterFlow() {
    for (const auto& flow : _flows)
        if (dynamic_cast<Flow*>(flow.get())) return *flow;
    _flows.push_back(std::make_unique<Flow>());
    _flows.back()->Initialize();
    return *_flows.back();
}

void KivAccountFlowManager::Launch() {
    KivAccount::Instance()->AccountManager.OnSignedOut.Add(this, &KivAccountFlowManager::SignedOut);
    _currentFlow = &RegisterFlow<KivAccountFlowUnified>();
    MoveToStep(_currentFlow->Start());
}

void KivAccountFlowManager::Flow_OnComplete(bool isOnline) {
    KivAccountLogger::Log(FLOW_MANAGER, isOnline ? "Completed: Online" : "Completed: Offline");
    const int accounts = isOnline ? KivAccount::Instance()->DataManager.AccountFlowType() : KivAccountData::None;
    _currentFlow = accounts == KivAccountData::Email ? &RegisterFlow<KivAccountFlowGlobal>()
                 : accounts == KivAccountData::PhoneNumber ? &RegisterFlow<KivAccountFlowChina>() : &RegisterFlow<KivAccountFlowNone>();
    if (const std::string_view first = _currentFlow->Start(); !first.empty()) return MoveToStep(first);
    TellOfScreen();                                     // the connection stays, and ends again when it hears of accounts
    KivAccount::Instance()->ReportInitialModuleOutOffScreen();
}

void KivAccountFlowManager::StepCompleted(int status) {
    if (!_currentFlow->HasWays()) return Flow_OnComplete(status == ONLINE);
    MoveToStep(_currentFlow->NextStep(_current, status, State()));
}

/// By the parent, or by the server at any time: a page of the account leads out as its own button would.
void KivAccountFlowManager::SignedOut() {
    The<KivAccountHelper>().CanSkipParentsLock = false;
    const std::string_view next = _currentFlow->NextStep("AccountSettings", LOGGED_OUT, State());
    if (next.empty() || !_beganSignedIn || !_isOnScreen || _step->IsDone()) return;
    MoveToStep(next);
}

/// A step may end while it begins: the next one waits until it has. The others hear of the screen when all is done, so that nobody takes it
/// between two pages.
void KivAccountFlowManager::MoveToStep(std::string_view step) {
    _next = step;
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
