/*
 * Puts a question before the parents' parts and tells those who wait whether it was answered. Show
 * and ForceShow find or create the one gate, add the callback and call Begin, which leads to Ask.
 * Digits go to the chosen gate type until Validate judges them. OnClose gives the answer, while
 * CloseParentsLock removes the gate, and the two may happen at different times. The count of wrong
 * guesses lives outside the component, so closing the gate doesn't reset it.
 */
#include "KivParentsLockManager.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/events/OnPastServiceReported.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/lock/KivBaseLanguageTextSnippetParentsLock.h"
#include "framework/services/lock/KivParentsLockUIManager.h"

using namespace Kiv::Base;

COMPONENT(KivParentsLockManager);
COMPONENT(KivBaseLanguageTextSnippetParentsLock);

static constexpr double DELAY_FOR_CLOSING_AFTER_SUCCESS = 0.6;          // seconds, in which the answer can be read

struct KivParentsLockAnalyticsEvents {
    static constexpr char ParentsLockShow[] = "Lock_Show", ParentsLockClose[] = "Lock_Close", ParentsLockSuccess[] = "Lock_Success", ParentsLockFail[] = "Lock_Fail";
};

static void Report(const std::string& event) {
    EventAggregator::KivBaseEventAggregator::GetEvent<EventAggregator::OnPastServiceReported>().Publish(event, {});
}

bool KivParentsLockManager::IsKilled() { return KivBase::Instance()->RuntimeCoreData().baseInformationData.killParentsLock; }
bool KivParentsLockManager::IsActiveAndVisible() { return bool(World::Get().First<KivParentsLockManager>()); }

// Held apart from the component, so that others can subscribe before a gate exists.
struct GateOpening { Event<> finished; };
Event<>& KivParentsLockManager::OnParentsLockPanelScaleFinished() { return The<GateOpening>().finished; }

void KivParentsLockManager::Show(const Handler<bool>& callback) {
    // With the lock switched off, the callback runs before Show returns, and neither a gate nor a
    // report is made.
    if (IsKilled()) callback(true);
    else ForceShow(callback);
}

void KivParentsLockManager::Show(const Handler<bool, const Arguments*>& callback, Arguments customArguments) {
    // The pointer is to a local copy and holds during the call only.
    if (IsKilled()) callback(true, &customArguments);
    else ForceShow(callback, std::move(customArguments));
}

void KivParentsLockManager::ForceShow(const Handler<bool>& callback) {
    const auto gate = Open();
    gate->OnAgeVerificationEvent.Add(callback);
    gate->Begin();
}

void KivParentsLockManager::ForceShow(const Handler<bool, const Arguments*>& callback, Arguments customArguments) {
    const auto gate = Open();
    gate->OnAgeVerificationWithCustomArgumentsEvent.Add(callback);
    gate->customArguments = std::move(customArguments);
    gate->Begin();
}

Ref<KivParentsLockManager> KivParentsLockManager::Open() {
    World& world = World::Get();
    // A second caller joins the gate that is already open; its callback is added to those waiting.
    if (const auto open = world.First<KivParentsLockManager>()) return open;
    return world.Template(parentsLockResourcePath).Instantiate(&world.Root())->Get<KivParentsLockManager>();
}

void KivParentsLockManager::ForceClose() {
    if (const auto open = World::Get().First<KivParentsLockManager>()) open->CloseParentsLock();
}

// Bound here and not in Begin, which can run several times on one gate and would add the listeners
// again.
void KivParentsLockManager::OnCreate() {
    _uiManager->OnKeypadButtonPressedEvent.Add(this, &KivParentsLockManager::OnKeypadButtonPressed);
    _uiManager->OnBackButtonPressedEvent.Add(this, &KivParentsLockManager::OnBackButtonPressed);
    _uiManager->OnCloseButtonPressedEvent.Add(this, &KivParentsLockManager::OnCloseButtonPressed);
    _uiManager->OnFinishButtonPressed.Add(this, &KivParentsLockManager::OnFinishButtonClick);
}

/// What outlasts a gate that is closed: a child would open it again and guess on.
struct GateGuesses {
    int left = KivParentsLockManager::UNSUCCESSFUL_ATTEMPTS_ALLOWED;
    double restored = 0;                                    ///< when all are there again, in seconds of real time: parents slip, too
};

/// A gate that is opened again before it has closed asks anew, and stays.
void KivParentsLockManager::Begin() {
    // A close still pending after a right answer would otherwise remove the gate just opened anew.
    // A waiting rest is cancelled too, and Ask sets it up again if needed.
    _closing.Cancel();
    _uiManager->ForceShakeToStop();
    Report(KivParentsLockAnalyticsEvents::ParentsLockShow);
    _uiManager->ScaleParentsLock([] { OnParentsLockPanelScaleFinished()(); });
    Ask();
}

void KivParentsLockManager::Ask() {
    // Without a gate type IsDeaf holds, so keys are ignored if the rest below ends this method
    // early.
    _selectedParentsLockGateType = nullptr;
    _isCompleted = false;
    _isAllowToUseCloseButton = true;
    GateGuesses& guesses = The<GateGuesses>();
    // After a wrong guess at second 100, restored is 130. Asked at 110, 20 seconds remain; from
    // 130 on, the guesses are full again, even if just one was used up.
    const double rest = guesses.restored - World::Get().time.real;
    if (rest <= 0) guesses = {};
    // Below zero means that the last guess failed. The question then comes by itself when the rest
    // is over, as this method calls itself on the same real clock.
    if (guesses.left < 0) {
        _closing = After(rest, this, &KivParentsLockManager::Ask, Clock::Real);
        return _uiManager->SetRestUI();
    }
    countryCode = KivBase::Instance()->RuntimeCoreData().gameInformationData.countryCode;
    KivLogger::Log("Country code is = " + ToText(countryCode));
    // The multiplication needs both this country and a wide screen; in all other cases the year of
    // birth is asked.
    if (countryCode == KivBaseCountryCode::CN && KivParentsLockUIManager::IsLandscape()) {
        auto gate = std::make_unique<KivParentsLockGateMathMultiplication>();
        _uiManager->SetGateTypeMathMultiplicationUI(gate->FirstNumber, gate->SecondNumber);
        _selectedParentsLockGateType = std::move(gate);
    } else {
        _selectedParentsLockGateType = std::make_unique<KivParentsLockGateYearOfBirth>();
        _uiManager->SetGateTypeYearOfBirthUI();
    }
    // The gate may have been opened again in the middle of a shake, which would leave the keys
    // deaf.
    ToggleShakeFlag(false);
    _uiManager->SetUserGivenInput({});
}

void KivParentsLockManager::OnKeypadButtonPressed(int digit) {
    if (IsDeaf()) return;
    _selectedParentsLockGateType->AddInput(digit);
    _uiManager->SetUserGivenInput(_selectedParentsLockGateType->UserInput());
    // The last digit needed submits the answer; the finish button does so earlier.
    if (_selectedParentsLockGateType->FullInput()) Validate();
}

void KivParentsLockManager::OnBackButtonPressed() {
    if (IsDeaf()) return;
    _selectedParentsLockGateType->ClearLastInput();
    _uiManager->SetUserGivenInput(_selectedParentsLockGateType->UserInput());
}

void KivParentsLockManager::OnFinishButtonClick() {
    if (!IsDeaf()) Validate();
}

void KivParentsLockManager::BackKeyPressed() {
    // While the gate rests there is no type, and the key closes it, as it does when nothing is
    // entered.
    if (!_selectedParentsLockGateType || _selectedParentsLockGateType->NoInput()) Cancel();
    else OnBackButtonPressed();
}

void KivParentsLockManager::OnCloseButtonPressed() {
    // Refused once an answer has been given, so that a gate on its way out doesn't report a close
    // as well.
    if (_isAllowToUseCloseButton) Cancel();
}

void KivParentsLockManager::Cancel() {
    _isAllowToUseCloseButton = false;
    Report(KivParentsLockAnalyticsEvents::ParentsLockClose);
    CloseParentsLock();                                     // first: who hears of it may open it again
    OnClose(false);
}

void KivParentsLockManager::Validate() {
    GateGuesses& guesses = The<GateGuesses>();
    if (_selectedParentsLockGateType->CorrectInput()) {
        guesses = {};
        _isAllowToUseCloseButton = false;
        _isCompleted = true;
        // Set before the listeners are told: one that opens the gate again from its callback
        // cancels this delay in Begin. The answer goes out at once, while the gate stays visible a
        // little longer.
        _closing = After(DELAY_FOR_CLOSING_AFTER_SUCCESS, this, &KivParentsLockManager::CloseParentsLock, Clock::Real);
        Report(KivParentsLockAnalyticsEvents::ParentsLockSuccess);
        OnClose(true);
        return;
    }
    ToggleShakeFlag(true);
    // Each wrong guess starts the waiting time over.
    guesses.restored = World::Get().time.real + REST;
    // From 4 left, four wrong guesses pass here and bring the count to 0. The fifth finds 0,
    // fails, and leaves -1, by which Ask knows to rest.
    if (guesses.left-- > 0) return _uiManager->ShakeToShowError([this] { GoOnAfterShake(); }, false);
    _isAllowToUseCloseButton = false;
    // The gate goes when the shake ends, but the listeners hear of the failure right away.
    _uiManager->ShakeToShowError([this] { CloseParentsLock(); }, true);
    Report(KivParentsLockAnalyticsEvents::ParentsLockFail);
    OnClose(false);
}

void KivParentsLockManager::GoOnAfterShake() {
    _selectedParentsLockGateType->ClearAllInputs();
    _uiManager->SetUserGivenInput({});
    ToggleShakeFlag(false);
}

/// Everybody who waits hears once; who opens the gate again meanwhile waits anew.
void KivParentsLockManager::OnClose(bool isUnlocked) {
    // The lists are emptied before anybody is called, so a callback that opens the gate again
    // joins a new list and isn't called in this round.
    const auto plain = std::exchange(OnAgeVerificationEvent, {});
    const auto withArguments = std::exchange(OnAgeVerificationWithCustomArgumentsEvent, {});
    // Moved to a local, so the pointer stays good through the calls even if a callback sets new
    // arguments. It is not to be kept afterwards.
    const Arguments arguments = std::move(customArguments);
    plain(isUnlocked);
    withArguments(isUnlocked, isUnlocked ? &arguments : nullptr);
}

// Gives no answer by itself; callers that owe one use OnClose.
void KivParentsLockManager::CloseParentsLock() {
    OnParentsLockPanelScaleFinished().Clear();
    // A running shake holds a callback into this gate, so it is stopped before the object goes.
    _uiManager->ForceShakeToStop();
    Object().Destroy();
}
