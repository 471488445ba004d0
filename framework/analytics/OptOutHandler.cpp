#include "OptOutHandler.h"
#include "KivAnalyticsRuntimeUtils.h"
#include "engine/core/Random.h"
#include "engine/data/Writer.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBaseTestMode.h"

static constexpr long PROMISED = 201;

void OptOutHandler::OptOut(std::function<void(bool)> optOutCompleteCallback) {
    if (!HasAllItNeeds()) {
        KivAnalyticsLogger::Log("OptOutHandler", "Who should forget what is not known: host, key or id is empty.");
        if (optOutCompleteCallback) optOutCompleteCallback(false);
        return;
    }
    _optOutCompleteCallback = std::move(optOutCompleteCallback);
    const std::string address = _host + Path() + _token;
    const auto request = std::make_shared<HttpRequest>(address, "POST", PrepareOptOutRequestPostData());
    request->headers = {{"Content-Type", "application/json"}, Header()};
    _optOutRequest = std::make_unique<Kiv::WebRequest::KivWebRequest>(request, address, true);
    _optOutRequest->OnRequestDone.Add(this, &OptOutHandler::OptOutRequestOnRequestDone);
}

void OptOutHandler::OptOutRequestOnRequestDone() {
    const auto done = std::exchange(_optOutRequest, nullptr);
    const bool isPromised = done->Request() && done->Request()->ResponseCode() == PROMISED;
    KivAnalyticsLogger::Log("OptOutHandler", isPromised ? "The service deletes what it knows." : "The service refuses to delete what it knows.");
    if (const auto callback = std::exchange(_optOutCompleteCallback, nullptr)) callback(isPromised);
}

std::string MixpanelOptOutHandler::PrepareOptOutRequestPostData() const {
    return KivAnalyticsRuntimeUtils::DictionaryToJSONString({{"distinct_ids", std::vector<std::string>{_distinctID}}});
}

std::string AppsFlyerOptOutHandler::Path() const {
    return KivBaseTestMode::Instance()->IsEnabled() ? "/gdpr/stub?api_token=" : "/gdpr/opengdpr_requests?api_token=";
}

/// "3f2b...-...": 32 digits, of which some say what kind of number it is.
static std::string NewGuid() {
    Random random;
    std::string guid = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    for (char& digit : guid)
        if (digit == 'x') digit = "0123456789abcdef"[random.Next() % 16];
        else if (digit == 'y') digit = "89ab"[random.Next() % 4];
    return guid;
}

std::string AppsFlyerOptOutHandler::PrepareOptOutRequestPostData() const {
    const bool isAndroid = The<Host>().platform == Platform::Android;
    Writer writer;
    const auto say = [&](const char* key, const std::string& text) { writer.Key(key); writer.Text(text); };
    writer.OpenMap();
    say("subject_request_id", NewGuid());
    say("subject_request_type", "erasure");
    say("submitted_time", DateTime::UtcNow().ToText("yyyy-MM-dd'T'HH:mm:ss.fffzzz"));
    writer.Key("subject_identities");
    writer.OpenList();
    writer.OpenMap();
    say("identity_type", isAndroid ? "android_advertising_id" : "ios_advertising_id");
    say("identity_value", KivAnalyticsHelper::GetDeviceID());
    say("identity_format", "raw");
    writer.CloseMap();
    writer.CloseList();
    say("property_id", (isAndroid ? "" : "id") + _appID);
    writer.CloseMap();
    return writer.Written();
}
