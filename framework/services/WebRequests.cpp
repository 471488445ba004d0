/*
 * Wraps each request with its handler in a Pending, which starts it at once and passes the reply
 * on when it is done. Finished ones stay in the list until the next Send clears them out.
 */
#include "WebRequests.h"

struct WebRequests::Pending : Tracked {
    Pending(std::shared_ptr<HttpRequest> request, Done done) : request(request, request->url, false), done(std::move(done)) {
        this->request.OnRequestDone.Add(this, &Pending::Finish);
        this->request.StartRequest();
    }
    void Finish() {
        done(request.Request().get());
        // Set only after the handler returns: it may call Send, which would otherwise destroy this
        // object while it runs.
        isOver = true;
    }

    Kiv::WebRequest::KivWebRequest request;
    Done done;
    bool isOver = false;
};

void WebRequests::Send(std::shared_ptr<HttpRequest> request, Done done) {
    std::erase_if(_pending, [](const auto& one) { return one->isOver; });
    _pending.push_back(std::make_shared<Pending>(std::move(request), std::move(done)));
}

void WebRequests::StopAll() {
    for (const auto& one : _pending) {
        one->request.StopRequest();
        one->isOver = true;
    }
}
