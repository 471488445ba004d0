/*
 * Sends web requests, a limited number at once, and keeps the rest in a list in the order they
 * came. Each running request has a routine that sends it, watches its progress frame by frame,
 * sends it again where that is allowed, and at the end raises OnRequestDone. Ending or stopping a
 * request frees its place and starts the next one in the list. The request object is shared with
 * its handle, which reads state and answer from it.
 */
#include "RequestQueue.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"
#include "framework/core/tasks/KivBaseThreadManager.h"

namespace Kiv::WebRequest::Core {

using enum KivWebRequestState;

BASE(RequestQueue);

/// What changes nothing on the server.
static bool IsRepeatable(const HttpRequest& request) { return request.method == "GET" || request.method == "HEAD"; }

// The upload until it reaches 1, then the download: half an upload gives 0.5, a full one with a
// fifth of the answer gives 0.2. Run only asks whether the number changed, so a fall counts as
// movement too.
static float Progress(const HttpRequest& request) {
    const float upload = request.UploadProgress();
    return upload < 1 ? upload : request.DownloadProgress();
}

void RequestQueue::StartRequest(const Request& request) {
    request->RequestState = Pending;
    if (_requestRunningDict.size() >= ConcurrentRequestsCount) {
        LogMessage("Adding a request to the pending list.", request);
        _requestQueueList.push_back(request);
        return;
    }
    LogMessage("Starting request.", request);
    const Routine run = Run(request);
    // Entered before the routine starts, so that the place is taken and StopRequest can find the
    // routine.
    _requestRunningDict.emplace(request, run);
    Start(run);
}

// Takes the request by value: the routine lives over many frames and needs a share of its own.
Routine RequestQueue::Run(Request request) {
    request->RequestState = Running;
    for (int recalls = 0;; ++recalls) {
        const std::shared_ptr<HttpRequest> web = request->WebRequest;
        web->Send();
        // Below any real progress, so that even a first reading of 0 counts as movement.
        float lastProgress = -1;
        // Seconds without movement. One frame adds LONGEST_FRAME at most, however long the app was
        // held up.
        double stalled = 0;
        do {
            AWAIT(NextFrame());                                 // in any case, so that the caller can still listen
            if (const float progress = Progress(*web); !IsAbout(progress, lastProgress)) {
                lastProgress = progress;
                stalled = 0;
            } else stalled += std::min(World::Get().time.realDelta, World::LONGEST_FRAME);
        } while (!web->IsDone() && stalled < (web->IsWaiting() && !IsRepeatable(*web) ? KivWebRequestInternal::AnswerTimeout : KivWebRequestInternal::RequestTimeout));
        // Asked before the time limit, so an answer that comes in the very last frame still
        // counts.
        if (web->IsDone()) {
            request->RequestState = Completed;
            LogAnswer(*web);
            break;
        }
        // A silent GET is sent with recalls at 0, 1, 2 and 3, so four times at 8 seconds each, and
        // given up after about 32. A POST is given up after its first try.
        if (recalls == KivWebRequestInternal::RequestRecallLimit || !IsRepeatable(*web)) {
            request->RequestState = Timeout;
            DisposeRequest(request);
            break;
        }
        LogMessage("Recalling request.", request);
    }
    // A listener that throws must not keep the place, or the queue would have one less from then
    // on.
    try {
        request->OnRequestDone();
    } catch (...) {
        HandleOnRequestDone(request);
        throw;
    }
    HandleOnRequestDone(request);
}

void RequestQueue::HandleOnRequestDone(const Request& request) {
    LogMessage("Request completed.", request);
    // The place is freed only after the listeners ran, so a request they start while the queue is
    // full waits in the list.
    _requestRunningDict.erase(request);
    TryStartNextPendingRequest();
}

void RequestQueue::TryStartNextPendingRequest() {
    if (_requestQueueList.empty() || _requestRunningDict.size() >= ConcurrentRequestsCount) return;
    KivLogger::Log(_logTag, std::string("Starting next pending request") + _atEnd);
    // A copy, because erasing the front would leave a reference to it dangling.
    const Request next = _requestQueueList.front();
    _requestQueueList.erase(_requestQueueList.begin());
    StartRequest(next);
}

void RequestQueue::StopRequest(const Request& request) {
    LogMessage("Stopping request.", request);
    request->RequestState = Cancelled;
    std::erase(_requestQueueList, request);
    if (const auto running = _requestRunningDict.find(request); running != _requestRunningDict.end()) {
        // Without its routine the request never raises OnRequestDone.
        running->second.Stop();
        _requestRunningDict.erase(running);
    }
    DisposeRequest(request);
    TryStartNextPendingRequest();
}

// Needs a WebRequest that is still set. Abort comes first because the exchange empties the field
// at once, and from then on the handle's HasError is true.
void RequestQueue::DisposeRequest(const Request& request) {
    request->WebRequest->Abort();
    Base::KivBaseThreadManager::RunAsync([released = std::exchange(request->WebRequest, nullptr)]() mutable { released.reset(); });
}

/// Without the query, which may hold a key or a name.
void RequestQueue::LogMessage(const std::string& message, const Request& request) const {
    KivLogger::Log(_logTag, message + _beforeUrl + "Url: " + request->RequestUrl.substr(0, request->RequestUrl.find('?')) + _atEnd);
}

}
