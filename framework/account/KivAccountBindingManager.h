#pragma once
#include "framework/core/events/KivFrameworkEvents.h"

/// The keys of the texts that the app's module brings.
namespace KivAccountBindingMessages {
inline constexpr char
    BindingAccountButton[] = "BindingAccountTextKey", UnbindingAccountButton[] = "UnbindingAccountButtonTextKey", BindingPageSkipButton[] = "BindingPageSkipButtonTextKey",
    BindingPageMessage[] = "BindingPageMessageTextKey", BindingPageAccountBindingButton[] = "BindingPageAccountBindingButtonTextKey",
    BindingQRCodePageHeader[] = "BindingQRCodePageHeaderTextKey", BindingQRCodePageIntroduction[] = "BindingQRCodePageIntroductionTextKey",
    BindingQRCodePageSafeTip[] = "BindingQRCodePageSafeTipMessageTextKey", BindingQRCodePageTimeOutMessage[] = "BindingQRCodeTimeOutMessageTextKey",
    BindingSuccessful[] = "BindingSuccessfulTextKey", BindingSuccessfulQRCodeIntroduction[] = "BindingSuccessfulQRCodeIntroductionTextKey",
    BindingSuccessfulQRCodeScanFlow[] = "BindingSuccessfulQRCodeScanFlowTextKey", BindingSuccessfulSaveQRCodeOpenApp[] = "BindingSuccessfulSaveQRCodeOpenAppButtonTextKey",
    BindingFailed[] = "BindingFailedTextKey", UnbindingConfirmMessage[] = "UnbindingConfirmMessageTextKey", UnbindSuccessful[] = "UnbindingSuccessfulTextKey",
    UnbindFailed[] = "UnbindingFailedTextKey", AccountBindingKnownButton[] = "AccountBindingKnownButtonTextKey", AccountBindingOKButton[] = "AccountBindingOKButtonTextKey",
    AccountBindingCancelButton[] = "AccountBindingCancelButtonTextKey";
}

/// What parents do with the binding, with the app's name.
namespace KivAccountBindingAnalyticsEvents {
void SendAccountBindingButtonTapEvent();
void SendAccountBindingSuccessEvent();
void SendAccountBindingStatusEvent(bool isBound);
void SendUnbindingButtonTapEvent();
void SendAccountUnbindingPopupConfirmedEvent();
void SendAccountUnbindingPopupCloseEvent();
}

/// Binds an account to a social app. A module of the app's does the work, if the game has one: they speak by events.
class KivAccountBindingManager : public Tracked {
public:
    using TextDictionary = Kiv::Base::EventAggregator::TextDictionary;
    Event<bool> OnAccountBindingRequestComplete, OnAccountUnbindingRequestComplete;             ///< whether it worked
    Event<> OnQRCodeDataLoaded, OnQRCodeDataRequestFailed, OnAccountBindingCanceled, OnSocialAppNotInstalled;
    Event<bool> OnAccountBindingStatusUpdated;                                                  ///< whether it is bound

    bool IsAccountBindingEnabled = false, IsBinding = false;
    std::string ActiveSocialSDK;                        ///< the module's name
    std::string QRCodeByes;                             ///< the picture's bytes
    std::int64_t QRCodeExpireTime = 0;                  ///< seconds from when it came
    int BoundCheckTimes = 0, BoundCheckInterval = 0;    ///< how often, and after how many seconds each, one asks whether it is bound

    KivAccountBindingManager();
    /// The app brings its own texts. Empty while there is no app.
    std::string GetLocalizedMessage(const std::string& key) const;
    void RequestAccountBindingStatus();
    /// Only where there is an app, and somebody is signed in.
    void TryRequestAccountBindingStatus();
    void RequestQRCodeFromSDK();
    void Bind();
    void Unbind();
    void OpenSocialApp();

private:
    using Name = const std::string&;
    void HandleEnabled(Name module, const TextDictionary& texts);
    // Also while nobody waits any more.
    void HandleBound(Name, bool hasWorked) { IsBinding = hasWorked; OnAccountBindingRequestComplete(hasWorked); }
    void HandleUnbound(Name, bool hasWorked) { IsBinding = !hasWorked; OnAccountUnbindingRequestComplete(hasWorked); }
    void HandleCanceled(Name) { OnAccountBindingCanceled(); }
    void HandleNoApp(Name) { OnSocialAppNotInstalled(); }
    void HandleCode(Name, std::int64_t expireTime, const std::string& bytes);
    void HandleLimits(Name, int times, int interval);
    void HandleNoCode(Name) { OnQRCodeDataRequestFailed(); }
    void HandleStatus(Name, bool isBound);

    TextDictionary _localizedDictionary;
};
