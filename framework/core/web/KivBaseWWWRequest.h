#pragma once
#include "RequestQueue.h"
#include "framework/core/base/KivBaseService.h"

namespace Kiv::Base::WWWSupport {

namespace Services {

using KivBaseWWWRequestState = WebRequest::Core::KivWebRequestState;

class KivBaseWWWRequester : public KivBaseService<KivBaseWWWRequester, WebRequest::Core::RequestQueue> {
public:
    KivBaseWWWRequester() : KivBaseService("<color=lime>KivBaseWWWRequester</color>", "\n ", "\n") {}

    BOOST_DESCRIBE_CLASS(KivBaseWWWRequester, (RequestQueue), (), (), ())
};

}

/// Downloads from an address, in a queue of its own beside that of KivWebRequest.
class KivBaseWWWRequest : public WebRequest::Core::RequestHandle<Services::KivBaseWWWRequester> {
public:
    KivBaseWWWRequest(const std::string& url, bool autoStart) : RequestHandle(nullptr, url) { if (autoStart) StartRequest(); }
    /// Null when it was stopped or given up.
    const std::shared_ptr<HttpRequest>& RequestWWW() const { return _internalRequest->WebRequest; }
};

}
