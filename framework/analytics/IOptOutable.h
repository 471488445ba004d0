#pragma once
#include "KivAnalyticsRuntimeUtils.h"
#include "engine/core/Event.h"

/// A service that parents can leave. Each OptOut is answered by one of the events, in a later frame.
class IOptOutable : public Tracked {
public:
    Event<IOptOutable&> OnOptOutSucceed, OnOptOutFailed;
    virtual bool IsOptedOut() const = 0;
    virtual void OptOut() = 0;

protected:
    /// The answer of a service that need not ask anybody.
    void SucceedInNextFrame();
};
