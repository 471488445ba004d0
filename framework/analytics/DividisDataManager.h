#pragma once
#include "IOptOutable.h"

/// The phone's side of the service.
class IDividisDataPlatform {
public:
    virtual ~IDividisDataPlatform() = default;
    virtual void Initialize(const std::string& appName, const std::string& platform, const std::string& serverURL, bool enableDebugging) = 0;
    // Without properties the text is empty.
    virtual void LogEvent(const std::string& eventName, const std::string& parametersJSON) = 0;
    virtual void StartTimeTrackingEvent(const std::string& eventName) = 0;
    virtual void StopTimeTrackingEvent(const std::string& eventName, const std::string& parametersJSON) = 0;
    virtual void Login(const std::string& userId, const std::string& parametersJSON) = 0;
    virtual void SetProfile(const std::string& parametersJSON) = 0;
    virtual void Logout() = 0;
};

/// The one service that is told anything. Until it is initialised, and once the parents have opted out, it hears nothing. Who the child is
/// it only hears with the consent of the parents.
class DividisDataManager : public IOptOutable {
public:
    Event<bool> OnInitialized;                      ///< whether it is on

    bool IsOptedOut() const override;
    /// It falls silent with the module's switch.
    void OptOut() override { SucceedInNextFrame(); }
    void Initialize(bool enable);
    bool IsInitialized() const { return _isInitialized; }
    /// Asked for when an account is made, and remembered.
    static void SetProfileConsent(bool isGiven);

    void LogEvent(const std::string& eventName) { Report(eventName, ""); }
    void LogEvent(const std::string& eventName, const AnalyticsProperties& parameters) {
        Report(eventName, KivAnalyticsRuntimeUtils::DictionaryToJSONString(parameters));
    }
    void StartTimedEvent(const std::string& eventName);
    void StopTimedEvent(const std::string& eventName, const AnalyticsProperties& parameters = {});
    void Login(const std::string& userId, const AnalyticsProperties& parameters = {});
    void SetProfile(const AnalyticsProperties& parameters);
    void Logout();
    /// Initialised, and the parents have not opted out.
    bool MaySpeak() const;
    /// Both what is reported and whom it is about; only with the parents' consent.
    void LogProfile(const std::string& eventName, const AnalyticsProperties& parameters);

private:
    void Report(const std::string& eventName, const std::string& json);
    bool MayTellOfTheChild() const;

    std::unique_ptr<IDividisDataPlatform> _sensorsDataPlatform;
    bool _isInitialized = false;
};

struct DividisDataAndroidTestModeHelper {
    /// Tells the phone's side whether the test mode is on.
    static void SaveTestModeEnabledData(bool isEnabled);
};
