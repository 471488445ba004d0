#pragma once
#include "CumulativeData.h"
#include "engine/core/World.h"
#include "framework/analytics/KivAnalyticsRuntimeUtils.h"
#include "framework/core/log/KivLogger.h"

namespace KivoWorld::Analytics {

/// Through this the game tells what is done in it. It knows which service hears what, and in which words.
class AnalHelper : public Tracked {
public:
    using Parameters = Dictionary<AnalParam, std::string>;

    /// Set once the child has reached the menu.
    static bool& IsInHouse() { return The<AnalHelper>()._isInHouse; }
    /// Counts this run as a session, however often it is called. What was counted in earlier ones is reported once a service listens.
    static void Initialize();

    /// What the services get to hear: exact values for one, rough ones for the others.
    static std::vector<std::pair<AnalyticsType, AnalyticsProperties>> ReportsOf(const Dictionary<AnalParam, AnalyticsValue>& parameters, AnalyticsType routing);

    static void Log(AnalEvent event, AnalyticsType routing = AnalyticsType::All) { Log(event, Parameters(), routing); }
    static void Log(AnalEvent event, AnalParam parameter, const std::string& value, AnalyticsType routing = AnalyticsType::All) {
        Log(event, {{parameter, value}}, routing);
    }
    static void Log(AnalEvent event, const Parameters& parameters, AnalyticsType routing = AnalyticsType::All);

    /// Only in the first session since the app was installed.
    static void LogIfFirstSession(AnalEvent event, AnalyticsType routing = AnalyticsType::All) { if (IsFirstSession()) Log(event, routing); }
    static void LogIfFirstSession(AnalEvent event, AnalParam parameter, const std::string& value, AnalyticsType routing = AnalyticsType::All) {
        if (IsFirstSession()) Log(event, parameter, value, routing);
    }
    /// The same, with a number that counts these reports.
    static void LogActivityCountIfFirstSession(AnalEvent event, Parameters parameters = {}, AnalyticsType routing = AnalyticsType::All);

    /// One stopwatch for each pair; it goes on while the app is away.
    static void StartChronometer(AnalEvent event, AnalParam parameter);
    /// Its seconds; 0 and an error if it was not started.
    static float StopAndRemoveChronometer(AnalEvent event, AnalParam parameter);
    static void StopChronometer(AnalEvent event, AnalParam parameter, CumulativeDataType dataType) {
        AccumulteToLogLater(event, parameter, dataType, StopAndRemoveChronometer(event, parameter));
    }
    /// Forgets it, if it was started.
    static void DropChronometer(AnalEvent event, AnalParam parameter);
    /// Adds to a value that is reported later.
    static void AccumulteToLogLater(AnalEvent event, AnalParam parameter, CumulativeDataType dataType, const AccumulatedValue& value,
                                    const Classification& classification = {});
    /// Into the session's summary.
    static void Summarise(AnalParam parameter, CumulativeDataType dataType, const AccumulatedValue& value) {
        AccumulteToLogLater(AnalEvent::Session_Summary, parameter, dataType, value);
    }
    /// One service hears of it in more detail.
    static void AccumulteMixPanelToLogLater(AnalEvent event, AnalParam parameter, const AccumulatedValue& value);
    /// Adds to a value that was kept for a later session, and reports it at once instead.
    static void AccumulateAndLogNow(AnalEvent event, AnalParam parameter, const AccumulatedValue& value);
    /// Takes out what was kept for a later session.
    static std::optional<CumulativeDataEntry> RemoveDataEntry(AnalEvent event) { return CumulativeData::DataForTheFuture().Remove(event); }

private:
    static void Report(AnalEvent event, const Dictionary<AnalParam, AnalyticsValue>& parameters, AnalyticsType routing);
    static void AddInitilizeSessionSummaryEvent();
    static Routine RefreshTrackSessionTime();
    void LogDataFromPreviousSession();

    static constexpr char SESSION_COUNT_KEY[] = "SessionCountKey";
    static bool IsFirstSession() { return The<AnalHelper>()._sessionCount == 1; }

    bool _isInHouse = false;
    std::int64_t _sessionCount = -1, _actionCount = 0;
    std::map<std::pair<AnalEvent, AnalParam>, double> _stopwatches;         // when each was started
    CumulativeData _unreported{"DataOfEarlierSessions"}, _unreportedToMixPanel{"DataOfEarlierSessionsForMixPanel"};
};

}
