#pragma once
#include "framework/core/web/KivWebRequest.h"

/// Requests on their way. Each has its own answer, so several may be open at once.
class WebRequests : public Tracked {
public:
    using Done = std::function<void(const HttpRequest* reply)>;     ///< null for one that was given up

    void Send(std::shared_ptr<HttpRequest> request, Done done);
    /// Nobody hears of them any more.
    void StopAll();

private:
    struct Pending;
    std::vector<std::shared_ptr<Pending>> _pending;
};
