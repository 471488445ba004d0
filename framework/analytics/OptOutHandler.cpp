/*
 * Sends one deletion request to a service's server and reports the outcome as true or false
 * through a callback. The base class checks, builds and sends the request and judges the answer,
 * while each service supplies its path, header, body and the test for missing keys. The callback
 * runs at once if no request is needed or possible, otherwise when the request is done, unless
 * TryCleanOptOutHandler() drops it first. The names of the fields in the structs below are what
 * ToJson() writes, so renaming one changes the request.
 */
#include "OptOutHandler.h"
#include "KivAnalyticsRuntimeUtils.h"
#include "engine/data/Json.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBaseTestMode.h"
#include <glib.h>

static constexpr char HANDLER[] = "OptOutHandler";
// HTTP's "Created". Any other status, even 200, counts as a refusal.
static constexpr long PROMISED = 201;

// What the services want to read

struct MixpanelOptOutData {
    std::vector<std::string> distinct_ids;
    BOOST_DESCRIBE_CLASS(MixpanelOptOutData, (), (distinct_ids), (), ())
};

struct AppsFlyerOptOutIdentityData {
    std::string identity_type, identity_value, identity_format;
    BOOST_DESCRIBE_CLASS(AppsFlyerOptOutIdentityData, (), (identity_type, identity_value, identity_format), (), ())
};

struct AppsFlyerOptOutData {
    std::string subject_request_id, subject_request_type, submitted_time;
    std::vector<AppsFlyerOptOutIdentityData> subject_identities;
    std::string property_id;
    BOOST_DESCRIBE_CLASS(AppsFlyerOptOutData, (), (subject_request_id, subject_request_type, submitted_time, subject_identities, property_id), (), ())
};

void OptOutHandler::OptOut(std::function<void(bool)> optOutCompleteCallback) {
    const char* lack = _host.empty() ? "Nobody is named who should forget." : Lack();
    // Two ways out without a request, both answered before this method returns: something missing
    // gives false, limited tracking gives true, as leaving locally is then enough.
    if (lack || !KivAnalyticsHelper::IsTrackingEnabled()) {
        KivAnalyticsLogger::Log(HANDLER, lack ? lack : "User has Limited Ad Tracking enabled, will opt out locally.");
        if (optOutCompleteCallback) optOutCompleteCallback(!lack);
        return;
    }
    // There is room for one callback and one request, so a new attempt should start only when
    // IsRequestPending() is false.
    _optOutCompleteCallback = std::move(optOutCompleteCallback);
    KivAnalyticsLogger::Log(HANDLER, "Trying to opt out.");             // never with the data, which name the device
    // Path() ends in an open query such as "?token=", so the token has to come last.
    const std::string address = _host + Path() + _token;
    const auto request = std::make_shared<HttpRequest>(address, "POST", PrepareOptOutRequestPostData());
    request->headers = {{"Content-Type", "application/json"}, Header()};
    _optOutRequest = std::make_unique<Kiv::WebRequest::KivWebRequest>(request, address, true);
    _optOutRequest->OnRequestDone.Add(this, &OptOutHandler::OptOutRequestOnRequestDone);
}

void OptOutHandler::OptOutRequestOnRequestDone() {
    // Taken out of the member first, so that the callback finds no request pending and can start a
    // new attempt.
    const auto done = std::exchange(_optOutRequest, nullptr);
    const bool isPromised = done->Request() && done->Request()->ResponseCode() == PROMISED;
    KivAnalyticsLogger::Log(HANDLER, isPromised ? "The service deletes what it knows." : "The service refuses to delete what it knows.");
    // The callback is likewise cleared before it runs; clearing it afterwards would wipe one
    // stored by a new attempt.
    if (const auto callback = std::exchange(_optOutCompleteCallback, nullptr)) callback(isPromised);
}

void OptOutHandler::TryCleanOptOutHandler() {
    _optOutCompleteCallback = nullptr;
    _optOutRequest = nullptr;
}

const char* MixpanelOptOutHandler::Lack() const {
    return _token.empty() || _oAuthToken.empty() || _distinctID.empty() ? "Mixpanel's _projectToken or _oAuthToken or _distinctID is empty." : nullptr;
}

std::string MixpanelOptOutHandler::PrepareOptOutRequestPostData() const { return ToJson(MixpanelOptOutData{{_distinctID}}); }

const char* AppsFlyerOptOutHandler::Lack() const { return _token.empty() || _appID.empty() ? "AppsFlyer's _appID or _apiToken is empty." : nullptr; }
std::string AppsFlyerOptOutHandler::Path() const { return KivBaseTestMode::Instance()->IsEnabled() ? OptOutDebugURL : OptOutURL; }

std::string AppsFlyerOptOutHandler::PrepareOptOutRequestPostData() const {
    // Any platform but Android is treated as iOS, where the app's id gets a prefix: "123" is sent
    // as "id123", on Android as "123".
    const bool isAndroid = The<Host>().platform == Platform::Android;
    // GLib allocates this string, so it has to be released with g_free. Each request gets a new
    // random id.
    const std::unique_ptr<char, decltype(&g_free)> guid(g_uuid_string_random(), g_free);
    return ToJson(AppsFlyerOptOutData{guid.get(), "erasure", DateTime::UtcNow().ToText("yyyy-MM-dd'T'HH:mm:ss.fffzzz"),
                                      {{isAndroid ? "android_advertising_id" : "ios_advertising_id", KivAnalyticsHelper::GetDeviceID(), "raw"}},
                                      (isAndroid ? "" : "id") + _appID});
}
