#pragma once
#include "RequestQueue.h"
#include "framework/core/base/KivBaseService.h"

namespace Kiv::WebRequest {

namespace Core {

class KivWebRequestCore : public Base::KivBaseService<KivWebRequestCore, RequestQueue> {
public:
    KivWebRequestCore() : KivBaseService("<color=teal>KivWebRequestCore</color>", " ", "") {}

private:
    void LogAnswer(const HttpRequest& request) const override;

    BOOST_DESCRIBE_CLASS(KivWebRequestCore, (RequestQueue), (), (), ())
};

}

/// Asks a server for something. Started at once, it tells when it is over, in a later frame; then see whether it is completed and without
/// an error before you read the answer from Request().
class KivWebRequest : public Core::RequestHandle<Core::KivWebRequestCore> {
public:
    KivWebRequest(const std::string& url, bool autoStart) : KivWebRequest(nullptr, url, autoStart) {}
    /// With a method, headers and a body of its own.
    KivWebRequest(std::shared_ptr<HttpRequest> customRequestConfiguration, const std::string& url, bool autoStart)
        : KivWebRequest(std::move(customRequestConfiguration), "", url, autoStart) {}
    /// And a text that the caller finds again in the end; only blanks are none.
    KivWebRequest(std::shared_ptr<HttpRequest> customRequestConfiguration, const std::string& customData, const std::string& url, bool autoStart);

    /// Null when it was stopped or given up.
    const std::shared_ptr<HttpRequest>& Request() const { return _internalRequest->WebRequest; }
    const std::string& CustomData() const { return _internalRequest->CustomData; }
};

}
