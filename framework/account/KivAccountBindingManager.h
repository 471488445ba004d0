#pragma once
#include "framework/core/events/KivFrameworkEvents.h"

/// Binds an account to a social app. A module of the app's does the work, if the game has one: they speak by events.
class KivAccountBindingManager : public Tracked {
public:
    using TextDictionary = Kiv::Base::EventAggregator::TextDictionary;
    Event<bool> OnAccountBindingRequestComplete, OnAccountUnbindingRequestComplete;             ///< whether it worked
    Event<> OnQRCodeDataLoaded, OnQRCodeDataRequestFailed, OnAccountBindingCanceled, OnSocialAppNotInstalled;
    Event<bool> OnAccountBindingStatusUpdated;                                                  ///< whether it is bound

    bool IsAccountBindingEnabled = false, IsBinding = false;
    std::string QRCodeByes;                             ///< the picture's bytes
    std::int64_t QRCodeExpireTime = 0;                  ///< seconds from when it came
    int BoundCheckTimes = 0, BoundCheckInterval = 0;    ///< how often, and after how many seconds each, one asks whether it is bound

    KivAccountBindingManager();
    /// The app brings its own texts. Empty while there is no app.
    std::string GetLocalizedMessage(const std::string& key) const;
    void RequestAccountBindingStatus();
    void RequestQRCodeFromSDK();
    void Bind();
    void Unbind();
    void OpenSocialApp();
    /// To the statistics, with the app's name.
    void Report(const std::string& event, TextDictionary details = {}) const;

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

    std::string ActiveSocialSDK;
    TextDictionary _localizedDictionary;
};
