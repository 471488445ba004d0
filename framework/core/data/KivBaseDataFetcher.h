#pragma once
#include "framework/core/base/KivBaseService.h"
#include "framework/core/web/KivBaseWWWRequest.h"

namespace Kiv::Base::Core {

enum class KivBaseDataFetcherState { None, Fetching, Retrying, Failed, Completed };

/// Asks the backend for the data of all modules, and again every two seconds when that fails, seven times in all.
class KivBaseDataFetcher : public KivBaseService<KivBaseDataFetcher> {
public:
    static constexpr double DataRequestRetryPeriod = 2;
    static constexpr int DataRequestRetryLimit = 6;

    Event<const std::string&> OnDataFetchComplete;      ///< the reply, a JSON object
    Event<> OnDataFetchFailure;

    /// A forced one also begins anew while a request is on its way.
    void FetchData(bool isForced);
    bool IsCompleted() const { return AssertState(KivBaseDataFetcherState::Completed); }
    bool IsFetching() const { return AssertState(KivBaseDataFetcherState::Fetching) || AssertState(KivBaseDataFetcherState::Retrying); }
    bool AssertState(KivBaseDataFetcherState state) const { return dataFetcherState == state; }
    bool AssertDataRequestRetryBelowLimit() const { return dataRequestRetryCount < DataRequestRetryLimit; }

private:
    void StartDataRequest();
    void HandleOnRequestDone();

    KivBaseDataFetcherState dataFetcherState = KivBaseDataFetcherState::None;
    int dataRequestRetryCount = 0;
    Delay dataRequestRetry;
    std::unique_ptr<WWWSupport::KivBaseWWWRequest> dataRequest;

    BOOST_DESCRIBE_CLASS(KivBaseDataFetcher, (Component), (), (), ())
};

}
