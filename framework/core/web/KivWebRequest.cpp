/*
 * Supplies what sets this kind of request apart from the shared queue: a log line about the answer
 * and a constructor that prepares the handle. The queue calls LogAnswer when a request is done,
 * before the handle's listeners hear of it.
 */
#include "KivWebRequest.h"
#include "engine/data/Blank.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"

namespace Kiv::WebRequest {

using Core::KivWebRequestCore;
COMPONENT(KivWebRequestCore);

/// Never the answer itself, which may hold a child's account.
void KivWebRequestCore::LogAnswer(const HttpRequest& request) const {
    static constexpr char TAG[] = "<color=teal>KivWebRequestInternal</color>";
    const auto write = [](bool flag) { return flag ? "True" : "False"; };
    if (request.IsNetworkError() || request.IsHttpError())
        KivLogger::Log(TAG, std::string("NetworkError | isNetworkError: ") + write(request.IsNetworkError()) + "   isHttpError: " + write(request.IsHttpError()));
    else KivLogger::Log(TAG, "Response | " + std::to_string(request.ResponseCode()) + " : " + std::to_string(request.Bytes().size()) + " bytes");
}

KivWebRequest::KivWebRequest(std::shared_ptr<HttpRequest> customRequestConfiguration, const std::string& customData, const std::string& url, bool autoStart)
    : RequestHandle(std::move(customRequestConfiguration), url) {
    // Set before the start, so that the request carries its text from the moment the queue holds
    // it.
    if (!IsBlank(customData)) _internalRequest->CustomData = customData;
    if (autoStart) StartRequest();
}

}
