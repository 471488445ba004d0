/*
 * Fetches data from the backend and tries again after a pause, up to a limit. FetchData starts
 * afresh, StartDataRequest sends, and HandleOnRequestDone ends in Completed, Retrying or Failed,
 * where a retry leads back to StartDataRequest.
 */
#include "KivBaseDataFetcher.h"
#include "KivBaseDataFetcherUrlManager.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"

namespace Kiv::Base::Core {

using enum KivBaseDataFetcherState;
COMPONENT(KivBaseDataFetcher);

static constexpr char TAG[] = "<color=red>KivBaseDataFetcher</color>";

// A request can succeed and still bring something else, such as an HTML page. Broken text and a
// valid array like [1] both give false, and the caller treats them as a failed request.
static bool IsJsonObject(const std::string& text) {
    bool isObject = false;
    try {
        ReadText(text, "the reply", [&](const Value& value) { isObject = value.IsMap(); });
    } catch (const DataError& fault) {
        KivLogger::Log(TAG, fault.what());
    }
    return isObject;
}

void KivBaseDataFetcher::FetchData(bool isForced) {
    // Only Fetching holds back an unforced call. While Retrying, a new call stops the old request,
    // cancels the waiting retry and counts from 0 again.
    if (dataFetcherState == Fetching && !isForced) return;
    if (dataRequest) dataRequest->StopRequest();
    dataRequestRetry.Cancel();
    dataFetcherState = Fetching;
    dataRequestRetryCount = 0;
    StartDataRequest();
}

void KivBaseDataFetcher::StartDataRequest() {
    const std::string url = KivBaseDataFetcherUrlManager::GetUrl();
    KivLogger::Log(TAG, "Starting data fetching from url: " + url);
    dataRequest = std::make_unique<WWWSupport::KivBaseWWWRequest>(url, true);
    dataRequest->OnRequestDone.Add(this, &KivBaseDataFetcher::HandleOnRequestDone);
}

void KivBaseDataFetcher::HandleOnRequestDone() {
    if (dataRequest->IsCompleted() && !dataRequest->HasError() && IsJsonObject(dataRequest->RequestWWW()->Bytes())) {
        KivLogger::Log(TAG, "Data fetched!");
        dataFetcherState = Completed;
        OnDataFetchComplete(dataRequest->RequestWWW()->Bytes());
    } else if (AssertDataRequestRetryBelowLimit()) {
        dataFetcherState = Retrying;
        KivLogger::Log(TAG, "Retrying... #" + std::to_string(++dataRequestRetryCount));
        dataRequestRetry = After(DataRequestRetryPeriod, this, &KivBaseDataFetcher::StartDataRequest);
    } else {
        KivLogger::Log(TAG, "Unable to fetch the data, no more retrying.");
        dataFetcherState = Failed;
        OnDataFetchFailure();
    }
}

}
