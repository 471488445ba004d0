/*
 * Passes events, logins and profiles to an analytics service, after checking whether it may.
 * Initialize picks the object for the platform and opens the gate; before that, and after an
 * opt-out, calls are dropped and not kept for later. Whatever tells who the child is also needs
 * the stored consent. On Android a call goes by name to a host class, while the iPhone side
 * accepts calls and does nothing. The handler registered at the end turns such host calls into
 * HTTP requests.
 */
#include "DividisDataManager.h"
#include "KivAnalyticsStoredKeys.h"
#include "engine/data/Blank.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "engine/net/HttpRequest.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseTestMode.h"
#include <list>

static constexpr char CLASS_NAME[] = "DividisDataManager", HOST_CLASS[] = "com.kivo.sensorsdata.KivAnalyticsDividisData",
                      TEST_MODE_CLASS[] = "com.kivo.sensorsdata.KivAnalyticsDividisDataTestModeHelper";

static void Log(const std::string& message) { KivAnalyticsLogger::Log(CLASS_NAME, message); }

class DividisDataAndroidPlatform : public IDividisDataPlatform {
    void Initialize(const std::string&, const std::string&, const std::string&, bool) override {}
    void LogEvent(const std::string& eventName, const std::string& json) override { Call("Track", "TrackWithProperties", {eventName}, json); }
    void StartTimeTrackingEvent(const std::string& eventName) override { Call("StartTimeTrackingEvent", "", {eventName}); }
    void StopTimeTrackingEvent(const std::string& eventName, const std::string& json) override {
        Call("StopTimeTrackingEvent", "StopTimeTrackingEventWithProperties", {eventName}, json);
    }
    void Login(const std::string& userId, const std::string& json) override { Call("Login", "LoginWithProperties", {userId}, json); }
    void SetProfile(const std::string& json) override { Call("SetProfile", "", {json}); }
    void Logout() override { Call("Logout", "", {}); }

    // Chooses the host's member by whether there is JSON. An event "Open" with empty JSON becomes
    // Track with one argument; with JSON it becomes TrackWithProperties with two. Callers that
    // pass no JSON here may leave withProperties empty, as SetProfile does by putting its JSON
    // among the arguments.
    static void Call(const char* plain, const char* withProperties, std::vector<HostValue> arguments, const std::string& json = "") {
        if (!json.empty()) arguments.emplace_back(json);
        The<Host>().Call(HOST_CLASS, json.empty() ? plain : withProperties, arguments);
    }
};

class DividisDataIOSPlatform : public IDividisDataPlatform {
    void Initialize(const std::string&, const std::string&, const std::string&, bool) override {}
    void LogEvent(const std::string&, const std::string&) override {}
    void StartTimeTrackingEvent(const std::string&) override {}
    void StopTimeTrackingEvent(const std::string&, const std::string&) override {}
    void Login(const std::string&, const std::string&) override {}
    void SetProfile(const std::string&) override {}
    void Logout() override {}
};

static std::string ServerURL() {
    const auto& data = Kiv::Base::KivBase::Instance()->RuntimeCoreData().analyticsInformationData;
    // The test mode is asked at each call, so a toggle changes the address of later requests
    // without a new Initialize.
    return KivBaseTestMode::Instance()->IsEnabled() ? data.sensorsDataDebugServerURL : data.sensorsDataProductionServerURL;
}

void DividisDataManager::Initialize(bool enable) {
    if (!enable) {
        Log("Dividis Data won't initialize");
        return OnInitialized(false);
    }
    // A repeated call changes nothing and raises no second event.
    if (_isInitialized) return;
    // On other platforms the pointer stays null. The gate can still open there, which is why the
    // methods test the pointer before they use it.
    if (const Platform platform = The<Host>().platform; platform == Platform::Android) _sensorsDataPlatform = std::make_unique<DividisDataAndroidPlatform>();
    else if (platform == Platform::IPhone) _sensorsDataPlatform = std::make_unique<DividisDataIOSPlatform>();
    const auto& data = Kiv::Base::KivBase::Instance()->RuntimeCoreData();
    const std::string &appName = data.analyticsInformationData.sensorsDataAppName, &platform = data.buildInformationData.platform, serverURL = ServerURL();
    const bool isDebugging = KivBaseTestMode::Instance()->IsEnabled();
    // Returning here leaves _isInitialized false, so MaySpeak keeps the service silent and a later
    // call may try again.
    if (IsBlank(appName) || IsBlank(serverURL))
        return KivAnalyticsLogger::LogError(CLASS_NAME, "App Name or Server URL not set for Dividis Data, won't finish initialization.");
    Log("Initializing - App Name: " + appName + ", Platform: " + platform + ", Server URL: " + serverURL + ", Debugging Enabled: " + (isDebugging ? "True" : "False"));
    if (_sensorsDataPlatform) _sensorsDataPlatform->Initialize(appName, platform, serverURL, isDebugging);
    // Set before the event, so that a listener which reports something at once gets past MaySpeak.
    _isInitialized = true;
    OnInitialized(true);
}

void DividisDataManager::SetProfileConsent(bool isGiven) {
    The<Settings>().Set(KivAnalyticsStoredKeys::ProfileConsentKey, isGiven);
    The<Settings>().Save();
}

// Reads the switch of the whole module. OptOut stores nothing itself, so that switch must be
// turned off elsewhere for the service to fall silent.
bool DividisDataManager::IsOptedOut() const { return KivAnalyticsStoredKeys::HasOptedOut(); }
bool DividisDataManager::MaySpeak() const { return _isInitialized && !IsOptedOut(); }
// Consent counts only as a stored 1, and it adds to MaySpeak: with consent given but the module
// opted out, the answer is still no.
bool DividisDataManager::MayTellOfTheChild() const { return MaySpeak() && The<Settings>().Number(KivAnalyticsStoredKeys::ProfileConsentKey) == 1; }

void DividisDataManager::Report(const std::string& eventName, const std::string& json) {
    // Checked before the log line, so that a dropped event leaves no trace in the log either.
    if (!MaySpeak()) return;
    Log("Logging Event: " + eventName);
    if (_sensorsDataPlatform) _sensorsDataPlatform->LogEvent(eventName, json);
}

void DividisDataManager::StartTimedEvent(const std::string& eventName) {
    if (!MaySpeak()) return;
    Log("Starting Timed Event: " + eventName);
    // No time is measured here. The start and the stop are tied together by the event's name
    // alone, so both must use the same one.
    if (_sensorsDataPlatform) _sensorsDataPlatform->StartTimeTrackingEvent(eventName);
}

// Empty parameters must become empty text, because that is how the Android side chooses the member
// without properties.
static std::string JsonOf(const AnalyticsProperties& parameters) { return parameters.empty() ? "" : KivAnalyticsRuntimeUtils::DictionaryToJSONString(parameters); }

void DividisDataManager::StopTimedEvent(const std::string& eventName, const AnalyticsProperties& parameters) {
    if (!MaySpeak()) return;
    Log((parameters.empty() ? "Stopping Time Tracking Event: " : "Stopping Time Event: ") + eventName);
    if (_sensorsDataPlatform) _sensorsDataPlatform->StopTimeTrackingEvent(eventName, JsonOf(parameters));
}

void DividisDataManager::Login(const std::string& userId, const AnalyticsProperties& parameters) {
    if (!MayTellOfTheChild()) return;
    Log("Login");
    if (_sensorsDataPlatform) _sensorsDataPlatform->Login(userId, JsonOf(parameters));
}

void DividisDataManager::SetProfile(const AnalyticsProperties& parameters) {
    if (!MayTellOfTheChild()) return;
    Log("Set Profile");
    if (_sensorsDataPlatform) _sensorsDataPlatform->SetProfile(KivAnalyticsRuntimeUtils::DictionaryToJSONString(parameters));
}

void DividisDataManager::LogProfile(const std::string& eventName, const AnalyticsProperties& parameters) {
    // LogEvent alone would pass with MaySpeak, so the consent is checked here first. Without it
    // neither the event nor the profile goes out, though the event could have gone by itself.
    if (!MayTellOfTheChild()) return;
    LogEvent(eventName, parameters);
    SetProfile(parameters);
}

void DividisDataManager::Logout() {
    // Needs no consent for the profile, so a logout still gets through after that consent was
    // withdrawn.
    if (!MaySpeak()) return;
    Log("Logout");
    if (_sensorsDataPlatform) _sensorsDataPlatform->Logout();
}

void DividisDataAndroidTestModeHelper::SaveTestModeEnabledData(bool isEnabled) {
    // Goes straight to the host and asks neither for initialisation nor for the opt-out, so a
    // toggle may come before the manager is initialised.
    if (The<Host>().platform == Platform::Android) The<Host>().Call(TEST_MODE_CLASS, "SaveTestModeEnabledData", {isEnabled});
}

// What the phone brings, played by this machine: each call becomes a request to the service's address.

struct Sender {
    // Holds requests while they are under way. A list leaves the others in place when one is added
    // or removed.
    std::list<HttpRequest> requests;
    int count = 0;                                          // one may overtake another
};

// Initialising this constant registers the handler at program start; its value is never read.
// Finished requests are dropped from the front up to the first one still running, so a slow one
// keeps those behind it a little longer.
[[maybe_unused]] static const bool HAS_SERVICE = Host::StandIn(HOST_CLASS, [](const std::string& member, const std::vector<HostValue>& arguments) -> HostValue {
    auto& [requests, count] = The<Sender>();
    // The number lets the receiver put calls back in order. The first call, Track for "Open",
    // gives call "Track", number 1 and name "Open", with no properties.
    AnalyticsProperties body{{"call", member}, {"number", ++count}};
    if (!arguments.empty()) body["name"] = arguments[0].Text();
    if (arguments.size() > 1) body["properties"] = arguments[1].Text();
    while (!requests.empty() && requests.front().IsDone()) requests.pop_front();
    requests.emplace_back(ServerURL(), "POST", KivAnalyticsRuntimeUtils::DictionaryToJSONString(body)).Send();
    return {};
});
// Takes the test mode calls and answers with an empty value, so nothing is sent for them.
[[maybe_unused]] static const bool HAS_TEST_MODE = Host::StandIn(TEST_MODE_CLASS, [](const auto&, const auto&) -> HostValue { return {}; });
