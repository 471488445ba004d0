#pragma once
#include "IOptOutable.h"
#include "engine/core/World.h"

// Services that this program no longer speaks with. Their adapters are whole, so that whoever brings one back finds its callers in place.

/// What it hears is dropped. It remembers that parents have left.
class DormantAdapter : public IOptOutable {
public:
    explicit DormantAdapter(const char* optOutKey) : _optOutKey(optOutKey) {}
    void LogEvent(const std::string&) {}
    void LogEvent(const std::string&, const AnalyticsProperties&) {}
    bool IsOptedOut() const override;
    void OptOut() override;

private:
    const char* _optOutKey;
};

/// Tells that the app is back. Parents leave some services on a page outside of it.
class EngineAnalyticsOptOutHelper : public Component {
public:
    Event<> OnAppReturnedToForeground;

private:
    void OnPause(bool isPaused) override { if (!isPaused) OnAppReturnedToForeground(); }

    BOOST_DESCRIBE_CLASS(EngineAnalyticsOptOutHelper, (Component), (), (), ())
};

/// The service of the game's engine has a page of its own on which parents leave it.
class EngineAnalyticsManager : public DormantAdapter {
public:
    EngineAnalyticsManager();
    /// Says that it stays asleep.
    static void Initialize();
    /// Once a tester has woken it, a computer's log names what it would have sent, never with what it is about.
    bool isInitialized = false;
    void LogEvent(const std::string& eventName) const;
    void LogEvent(const std::string& eventName, const AnalyticsProperties&) const { LogEvent(eventName); }

    // The service's answer to whoever asks it for that page.
    void OnPrivacyURLReceived(const std::string& url);
    void OnFailedToGetPrivacyURL(const std::string& reason);

private:
    void OnWebViewURLOpenedExternally(const std::string& url);
    // Whether parents have left there is not known yet, so nothing follows.
    void HandleOnOptOutAttemptComplete(const std::string&) {}
    void DisableAllAnalytics() {}

    std::string _privacyURL;
    Ref<EngineAnalyticsOptOutHelper> _optOutHelper;
};

class MixpanelAnalyticsManager : public DormantAdapter {
public:
    std::string DEBUG_APP_TOKEN, OAUTH_TOKEN;           ///< a deployment's

    MixpanelAnalyticsManager();
    void SetupOptOutHandler(const std::string&) {}
    void LogRevenue(double) {}
    void LogRevenue(double, const AnalyticsProperties&) {}
    void StartTimedEvent(const std::string&) {}
    void StopTimedEvent(const std::string&) {}
    void ClearTimedEvent(const std::string&) {}
    void ClearAllCurrentTimeEvents() {}
    // What comes with every event.
    void RegisterSuperProperty(const std::string&, const AnalyticsValue&) {}
    void RegisterSuperPropertyOnce(const std::string&, const AnalyticsValue&) {}
    void UnregisterSuperProperty(const std::string&) {}
    static void LogEventMessage(const std::string& message) { KivAnalyticsLogger::Log("MixpanelAnalyticsManager", message); }
};

/// The phone's side of AppsFlyer.
class IAppsFlyerPlatform {
public:
    virtual ~IAppsFlyerPlatform() = default;
    virtual void StartSession() {}
    virtual void SetDebugLogEnabled(bool) {}
};
struct AppsFlyerAndroidPlatform : IAppsFlyerPlatform {
    static constexpr char APPSFLYER_TRACKER_CALLBACKS[] = "AppsFlyerTrackerCallbacks";
    AppsFlyerAndroidPlatform(const std::string& /*androidPackageName*/, const std::string& /*appsFlyerDevKey*/) {}
};
struct AppsFlyerIOSPlatform : IAppsFlyerPlatform {
    explicit AppsFlyerIOSPlatform(const std::string& /*appID*/) {}
};

class AppsFlyerManager : public DormantAdapter {
public:
    std::string AppsFlyerDevKey;                        ///< a deployment's
    std::unique_ptr<IAppsFlyerPlatform> _appsFlyerPlatform;         ///< null until somebody brings one

    AppsFlyerManager();
    void LogRevenue(const std::string& /*eventName*/, const std::string& /*currency*/, double /*revenue*/, const AnalyticsProperties&) {}
    void OnTestModeToggled(bool isEnabled) const;
};

/// Nobody can leave what is gone. What parents do in the framework's modules is still told to it, and it says so in the log.
struct FlurryManager {
    static void LogEvent(const std::string& eventName, const TextProperties& parameters = {}) { Refuse("Log Event", eventName, parameters); }
    static void StartTimedEvent(const std::string& eventName, const TextProperties& parameters = {}) { Refuse("Start Timed Event", eventName, parameters); }
    static void StopTimedEvent(const std::string& eventName, const TextProperties& parameters = {}) { Refuse("Stop Timed Event", eventName, parameters); }

private:
    static void Refuse(const char* what, const std::string& eventName, const TextProperties& parameters) {
        KivAnalyticsLogger::LogEventMessage("FlurryManager", std::string("FLURRY IS OBSOLETE, Won't ") + what, eventName, parameters);
    }
};
