#pragma once
#include "engine/core/Delay.h"
#include "engine/core/World.h"
#include "framework/core/configuration/KivBaseCountryCode.h"
#include "framework/services/lock/KivParentsLockType.h"
#include <any>

class KivParentsLockUIManager;

/// The check for an adult in front of everything meant for parents. Who opens it hears once whether an adult passed, also when the gate
/// was closed instead: KivParentsLockManager::Show({this, &MyPage::Answer}).
class KivParentsLockManager : public Component {
public:
    using Arguments = std::map<std::string, std::any>;
    static constexpr char parentsLockResourcePath[] = "KivParentsLock";
    static constexpr int UNSUCCESSFUL_ATTEMPTS_ALLOWED = 4;             ///< only shake, however often it is opened; the next one fails
    static constexpr double REST = 30;                                  ///< seconds after that in which nobody is asked: children like to guess

    static void Show(const Handler<bool>& callback);
    /// Hands the arguments back to those who pass, and null to all others.
    static void Show(const Handler<bool, const Arguments*>& callback, Arguments customArguments);
    /// The same also where the configuration lets everybody pass.
    static void ForceShow(const Handler<bool>& callback);
    static void ForceShow(const Handler<bool, const Arguments*>& callback, Arguments customArguments);
    /// Raised when the gate has grown to its size. Each close forgets who waits.
    static Event<>& OnParentsLockPanelScaleFinished();
    /// Tells nobody.
    static void ForceClose();
    /// Whether it is on the screen: then the game's buttons refuse presses, and others leave the back key to it.
    static bool IsActiveAndVisible();
    /// Whether the configuration lets everybody pass.
    static bool IsKilled();
    /// Where it was opened; that decides what it asks.
    Kiv::Base::KivBaseCountryCode CountryCode() const { return countryCode; }
    /// Closes it once it has faded out.
    void OnParentsLockFadeOutFinished() { CloseParentsLock(); }

private:
    void OnCreate() override;
    static Ref<KivParentsLockManager> Open();
    void Begin();
    void Ask();
    void OnKeypadButtonPressed(int digit);
    void OnBackButtonPressed();
    void OnCloseButtonPressed();
    void OnFinishButtonClick();
    /// The back key takes back a digit, or closes an empty gate.
    void BackKeyPressed();
    void Validate();
    void GoOnAfterShake();
    void Cancel();
    void OnClose(bool isUnlocked);
    void CloseParentsLock();
    void ToggleShakeFlag(bool isShaking) { _isShaking = isShaking; }
    bool IsDeaf() const { return !_selectedParentsLockGateType || _isShaking || _isCompleted; }

    Ref<KivParentsLockUIManager> _uiManager;
    Event<bool> OnAgeVerificationEvent;
    Event<bool, const Arguments*> OnAgeVerificationWithCustomArgumentsEvent;
    Arguments customArguments;
    Kiv::Base::KivBaseCountryCode countryCode{};
    std::unique_ptr<KivParentsLockType> _selectedParentsLockGateType;   // null while it rests
    bool _isShaking = false, _isCompleted = false, _isAllowToUseCloseButton = true;
    Delay _closing;

    BOOST_DESCRIBE_CLASS(KivParentsLockManager, (Component), (BackKeyPressed), (), (_uiManager))
};
