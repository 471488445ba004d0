#pragma once
#include "KivAnalyticsRuntimeUtils.h"
#include "engine/core/Event.h"

/// A service that parents can leave. Each OptOut is answered by one of the events, in a later frame.
class IOptOutable : public Tracked {
public:
    Event<IOptOutable&> OnOptOutSucceed, OnOptOutFailed;
    virtual bool IsOptedOut() const = 0;
    virtual void OptOut() = 0;
};

/// An adapter whose service this program does not speak with: what it hears is dropped. It remembers that parents have left.
class DormantAdapter : public IOptOutable {
public:
    explicit DormantAdapter(const char* optOutKey) : _optOutKey(optOutKey) {}
    void LogEvent(const std::string&) {}
    void LogEvent(const std::string&, const AnalyticsProperties&) {}
    bool IsOptedOut() const override;
    void OptOut() override;

private:
    const char* _optOutKey;
};

struct EngineAnalyticsManager : DormantAdapter { EngineAnalyticsManager(); };
struct MixpanelAnalyticsManager : DormantAdapter { MixpanelAnalyticsManager(); };
struct AppsFlyerManager : DormantAdapter { AppsFlyerManager(); };

/// Nobody can leave what is gone.
struct FlurryManager {
    static void LogEvent(const std::string& eventName) { KivAnalyticsLogger::Log("FlurryManager", "FLURRY IS OBSOLETE, Won't Log Event: " + eventName); }
};
