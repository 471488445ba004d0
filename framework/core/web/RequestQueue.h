#pragma once
#include "engine/core/World.h"
#include "engine/net/HttpRequest.h"
#include <boost/describe/enum.hpp>

namespace Kiv::WebRequest::Core {

enum class KivWebRequestState {
    None,                                               ///< never started
    Pending,                                            ///< waits for its turn
    Running,
    Completed,                                          ///< over, with or without an error
    Cancelled,
    Timeout                                             ///< nothing moved for too long
};
BOOST_DESCRIBE_ENUM(KivWebRequestState, None, Pending, Running, Completed, Cancelled, Timeout)

/// A request on its way through a queue, which outlives the handle of whoever asked for it.
struct KivWebRequestInternal : Tracked {
    static constexpr double RequestTimeout = 8;         ///< seconds without any progress
    static constexpr double AnswerTimeout = 60;         ///< while a server does what can't be asked for again
    static constexpr int RequestRecallLimit = 3;

    Event<> OnRequestDone;
    KivWebRequestState RequestState = KivWebRequestState::None;
    std::string RequestUrl, CustomData;
    std::shared_ptr<HttpRequest> WebRequest;            ///< null once it was stopped or given up
};

/// Lets six requests run at a time and the others wait in their order. One that makes no progress is sent again if that does no harm,
/// three times at most, and then given up.
class RequestQueue : public Component {
public:
    static constexpr int ConcurrentRequestsCount = 6;
    using Request = std::shared_ptr<KivWebRequestInternal>;

    void StartRequest(const Request& request);
    void StopRequest(const Request& request);

protected:
    /// How it writes into the log: its tag, and what stands before an address and behind each line.
    RequestQueue(const char* logTag, const char* beforeUrl, const char* atEnd) : _logTag(logTag), _beforeUrl(beforeUrl), _atEnd(atEnd) {}
    virtual void LogAnswer(const HttpRequest&) const {}

private:
    Routine Run(Request request);
    void HandleOnRequestDone(const Request& request);
    void TryStartNextPendingRequest();
    static void DisposeRequest(const Request& request);
    void LogMessage(const std::string& message, const Request& request) const;

    std::vector<Request> _requestQueueList;
    std::map<Request, Routine> _requestRunningDict;
    const char *_logTag, *_beforeUrl, *_atEnd;

    BOOST_DESCRIBE_CLASS(RequestQueue, (Component), (), (), ())
};

/// What both kinds of handles have in common. The request goes on when its handle is gone.
template <class Queue> class RequestHandle : public Tracked {
public:
    Event<> OnRequestDone;                              ///< once, when it is completed or given up; never for a stopped one

    void StartRequest() {
        if (RequestState() == KivWebRequestState::None) Queue::Instance()->StartRequest(_internalRequest);
    }
    void StopRequest() {
        if (RequestState() == KivWebRequestState::Pending || RequestState() == KivWebRequestState::Running) Queue::Instance()->StopRequest(_internalRequest);
    }
    KivWebRequestState RequestState() const { return _internalRequest->RequestState; }
    bool IsCompleted() const { return RequestState() == KivWebRequestState::Completed; }
    /// Also when it was stopped or given up.
    bool HasError() const { return !_internalRequest->WebRequest || !_internalRequest->WebRequest->Error().empty(); }
    const std::string& RequestUrl() const { return _internalRequest->RequestUrl; }

protected:
    RequestHandle(std::shared_ptr<HttpRequest> request, const std::string& url) {
        _internalRequest->WebRequest = request ? std::move(request) : std::make_shared<HttpRequest>();
        _internalRequest->WebRequest->url = _internalRequest->RequestUrl = url;
        _internalRequest->OnRequestDone.Add(this, &RequestHandle::RaiseOnRequestDone);
    }

    const RequestQueue::Request _internalRequest = std::make_shared<KivWebRequestInternal>();

private:
    void RaiseOnRequestDone() { OnRequestDone(); }
};

}
