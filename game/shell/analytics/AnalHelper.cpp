/*
 * Collects what happens in a session and turns events into reports for Dividi, EngineAnalytics and
 * Mixpanel. Initialize sets aside what the last session left, and LogDataFromPreviousSession sends
 * it once the backend's data is there; meanwhile the new session already fills the stores. Log and
 * the delayed reports meet in Report, where ReportsOf prepares the properties for each service:
 * exact values for Dividi, steps for the others. Stopwatches, counts and unreported data belong to
 * the one shared AnalHelper.
 */
#include "AnalHelper.h"
#include "engine/data/Writer.h"
#include "engine/device/Settings.h"
#include "framework/analytics/KivAnalytics.h"
#include "framework/analytics/KivAnalyticsStoredKeys.h"

namespace KivoWorld::Analytics {

using Kiv::Base::EventAggregator::KivBaseEventAggregator, Kiv::Base::EventAggregator::OnAllDataReceivedEvent;

static constexpr double REFRESH_TRACKING_SESSION_TIME = 60;
static constexpr float MAX_BUCKET_SECONDS = 600;
static constexpr int DEFAULT_BUCKET_SIZE = 20;

void AnalHelper::Initialize() {
    auto& self = The<AnalHelper>();
    // A count of -1 means not yet initialised. The count is set further down, so a second call
    // ends here and neither subscribes nor counts again.
    if (self._isInHouse || self._sessionCount != -1) return;
    // The services wake when the backend has answered. The module that wakes them subscribes later, and so it hears first.
    self._unreported.TakeFrom(CumulativeData::DataForNextSession());
    // This has to come before the summary is begun below, which writes to the same stores and
    // would mix the new session with the last.
    self._unreportedToMixPanel.TakeFrom(CumulativeData::DataForMixPanel());
    if (KivAnalyticsStoredKeys::HasOptedOut()) {
        // After an opt-out the data is still taken, but dropped instead of sent.
        self._unreported.Clear();
        self._unreportedToMixPanel.Clear();
    }
    KivBaseEventAggregator::GetEvent<OnAllDataReceivedEvent>().Subscribe(&self, &AnalHelper::LogDataFromPreviousSession);
    World::Get().Start(RefreshTrackSessionTime());
    self._sessionCount = The<Settings>().Number(SESSION_COUNT_KEY) + 1;
    The<Settings>().Set(SESSION_COUNT_KEY, self._sessionCount);
    // Saved at once, so the session is counted however it ends.
    The<Settings>().Save();
    AddInitilizeSessionSummaryEvent();
}

Routine AnalHelper::RefreshTrackSessionTime() {
    for (;;) {
        AWAIT(Seconds(REFRESH_TRACKING_SESSION_TIME));
        // Time is added in whole minutes only: a session of 150 seconds counts as 120, and one
        // under a minute stays at 0.
        Summarise(AnalParam::Time, CumulativeDataType::DataForNextSession, REFRESH_TRACKING_SESSION_TIME);
    }
}

void AnalHelper::AddInitilizeSessionSummaryEvent() {
    using enum AnalParam;
    // Adding 0 creates each entry, so the summary also names the things that never happened.
    for (const AnalParam parameter : {Time, MinigameCount, MinigameTime, BookCount, BookTime, VideoCount, VideoTime, JobCount, JobTime, HouseInteractionNumber,
                                      AdventureCompleteCount, AdventureTime, AdventureAbortCount, UnlockItemCountInOneSession, UnlockItemCount, AllItemCount})
        Summarise(parameter,
                            parameter == HouseInteractionNumber ? CumulativeDataType::DataForMixPanel : CumulativeDataType::DataForNextSession, 0);
}

void AnalHelper::LogDataFromPreviousSession() {
    for (const CumulativeDataEntry& entry : _unreported.Entries()) {
        Dictionary<AnalParam, AnalyticsValue> parameters;
        for (const auto& one : entry.Params()) parameters[one->AnalParam] = one->Value;
        // All leaves Mixpanel out, which gets its own store below; otherwise it would hear the
        // summary twice.
        Report(entry.Event(), parameters, entry.Event() == AnalEvent::Session_Summary ? AnalyticsType::All - AnalyticsType::EngineAnalytics : AnalyticsType::All);
    }
    for (const CumulativeDataEntry& entry : _unreportedToMixPanel.Entries()) {
        Dictionary<AnalParam, AnalyticsValue> parameters;
        for (const auto& one : entry.Params()) {
            // An entry holds either a list or a single value, and a filled list goes first.
            if (one->ListValue.empty()) parameters[one->AnalParam] = one->Value;
            else parameters[one->AnalParam] = one->ListValue;
        }
        Report(entry.Event(), parameters, AnalyticsType::Mixpanel);
    }
    // Should the event come again, there is nothing left to send a second time.
    _unreported.Clear();
    _unreportedToMixPanel.Clear();
}

// Reports

static std::string GetBucket(float seconds) {
    // A time no longer than the current frame counts as none.
    if (seconds <= float(World::Get().time.delta)) return "0";
    if (seconds < 5) return "1-5";
    if (seconds < 10) return "6-10";
    // Written as a negation so that a value that is not a number ends up here too, and never
    // reaches the cast to int.
    if (!(seconds < MAX_BUCKET_SECONDS)) return "More Than 10 min";
    // Rounds down to a multiple of 20: 45 gives 40 and so 41-60, while 12 gives 0 and so 1-20.
    const int first = int(seconds) / DEFAULT_BUCKET_SIZE * DEFAULT_BUCKET_SIZE;
    return std::to_string(first + 1) + "-" + std::to_string(first + DEFAULT_BUCKET_SIZE);
}

static std::string GetPercentageBucket(float share) {
    // Rounds a share down to fifths, counted in tenths: 0.5 gives 2.5 steps, then 2, then 4
    // tenths, written as 0.4. A full share gives 1.0.
    const int steps = int(std::floor(share * 100 / DEFAULT_BUCKET_SIZE)) * DEFAULT_BUCKET_SIZE / 10;        // tenths
    return std::to_string(steps / 10) + "." + std::to_string(std::abs(steps % 10));
}

static std::string ChangeTimeName(AnalParam parameter) {
    const std::string name = ToText(parameter);
    // Dividi gets the longer name as well, though its value stays exact, because the names are
    // changed before the ways part.
    return name.ends_with("Time") ? name + "InBuckets" : name;
}

/// Times and shares in steps.
static AnalyticsProperties::value_type GetPair(const std::string& name, const AnalyticsValue& value) {
    const bool isTime = name.ends_with("TimeInBuckets"), isShare = name.ends_with("Percentage");
    const auto* text = std::get_if<std::string>(&value);
    // Only texts are put into steps; numbers and lists pass unchanged, whatever their name.
    if (!text || (!isTime && !isShare)) return {name, value};
    float number = 0;
    // If the text is no number, the error is logged and 0 goes on, reported as 0 for a time and
    // 0.0 for a share. Characters after a leading number are ignored.
    if (std::from_chars(text->data(), text->data() + text->size(), number).ec != std::errc{})
        ::Log::Error((isTime ? "time format is error, this is not float " : "percentage format is error, this is not float ") + *text);
    return {name, isTime ? GetBucket(number) : GetPercentageBucket(number)};
}

std::vector<std::pair<AnalyticsType, AnalyticsProperties>> AnalHelper::ReportsOf(const Dictionary<AnalParam, AnalyticsValue>& parameters, AnalyticsType routing) {
    AnalyticsProperties exact, rough;
    for (const auto& [parameter, value] : parameters) exact[ChangeTimeName(parameter)] = value;
    std::vector<std::pair<AnalyticsType, AnalyticsProperties>> all;
    // All bits of a service must be set, not just one, since Mixpanel has four.
    const auto hears = [&](AnalyticsType service) { return (std::uint32_t(routing) & std::uint32_t(service)) == std::uint32_t(service); };
    if (hears(AnalyticsType::Dividi)) all.emplace_back(AnalyticsType::Dividi, exact);
    if (!hears(AnalyticsType::EngineAnalytics) && !hears(AnalyticsType::Mixpanel)) return all;
    for (const auto& [name, value] : exact) rough[name] = GetPair(name, value).second;
    for (const AnalyticsType service : {AnalyticsType::EngineAnalytics, AnalyticsType::Mixpanel})
        if (hears(service)) all.emplace_back(service, rough);
    return all;
}

void AnalHelper::Report(AnalEvent event, const Dictionary<AnalParam, AnalyticsValue>& parameters, AnalyticsType routing) {
    KivAnalytics& services = KivAnalytics::Instance();
    // Generic, because the services need not share a type; a report without properties uses the
    // shorter call.
    const auto tell = [&](auto& service, const AnalyticsProperties& properties) {
        if (properties.empty()) service.LogEvent(ToText(event));
        else service.LogEvent(ToText(event), properties);
    };
    for (const auto& [service, properties] : ReportsOf(parameters, routing)) {
        if (service == AnalyticsType::Dividi) tell(services.DividisData, properties);
        else if (service == AnalyticsType::EngineAnalytics) tell(services.EngineAnalytics, properties);
        else tell(services.Mixpanel, properties);
    }
}

void AnalHelper::Log(AnalEvent event, const Parameters& parameters, AnalyticsType routing) {
    Dictionary<AnalParam, AnalyticsValue> values;
    for (const auto& [parameter, value] : parameters) values[parameter] = value;
    Report(event, values, routing);
}

void AnalHelper::LogActivityCountIfFirstSession(AnalEvent event, Parameters parameters, AnalyticsType routing) {
    if (!IsFirstSession()) return;
    // Counts only in the first session, and the number sent already includes this action.
    parameters[AnalParam::ActionCount] = std::to_string(++The<AnalHelper>()._actionCount);
    Log(event, parameters, routing);
}

void AnalHelper::StartChronometer(AnalEvent event, AnalParam parameter) {
    // If it is already running, the first start time stays and only a warning is logged. Here
    // ::Log is the logger; a plain Log would mean this class's own method.
    if (!The<AnalHelper>()._stopwatches.try_emplace({event, parameter}, World::Get().clock()).second)
        ::Log::Warning("A chronometer on AnalHelper was tried to start more than once before stop it for the event " + ToText(event) +
                       ", with parameter " + ToText(parameter));
}

void AnalHelper::DropChronometer(AnalEvent event, AnalParam parameter) { The<AnalHelper>()._stopwatches.erase({event, parameter}); }

float AnalHelper::StopAndRemoveChronometer(AnalEvent event, AnalParam parameter) {
    // Taking the entry out gives the start time and frees the pair for a new start in one step.
    const auto found = The<AnalHelper>()._stopwatches.extract({event, parameter});
    // Rounded down: 1.2345 seconds become 1.234.
    if (found) return float(std::floor((World::Get().clock() - found.mapped()) * 1000) / 1000);     // in whole milliseconds
    ::Log::Error("A chronometer on AnalHelper for the event " + ToText(event) + " with parameter " + ToText(parameter) +
                 " was tried to be stopped but was never started or was already stopped before!");
    return 0;
}

void AnalHelper::AccumulteToLogLater(AnalEvent event, AnalParam parameter, CumulativeDataType dataType, const AccumulatedValue& value,
                                     const Classification& classification) {
    // Values for the future go no further than their own store. Those for the next session are
    // also offered to Mixpanel, and those for Mixpanel go only there.
    if (dataType == CumulativeDataType::DataForTheFuture) return CumulativeData::DataForTheFuture().Add(event, parameter, value);
    if (dataType == CumulativeDataType::DataForNextSession) CumulativeData::DataForNextSession().Add(event, parameter, value, classification);
    AccumulteMixPanelToLogLater(event, parameter, value);
}

void AnalHelper::AccumulateAndLogNow(AnalEvent event, AnalParam parameter, const AccumulatedValue& value) {
    AccumulteToLogLater(event, parameter, CumulativeDataType::DataForTheFuture, value);
    // Takes out all that was collected for the event, not just this parameter, so the report holds
    // the sums so far and the next one starts afresh.
    const auto entry = RemoveDataEntry(event);
    if (!entry) return;                                     // parents have opted out
    Parameters parameters;
    for (const auto& one : entry->Params()) parameters[one->AnalParam] = one->Value;
    Log(event, parameters);
}

void AnalHelper::AccumulteMixPanelToLogLater(AnalEvent event, AnalParam parameter, const AccumulatedValue& value) {
    // Mixpanel collects the session summary only; other events are dropped here without notice.
    if (event == AnalEvent::Session_Summary) CumulativeData::DataForMixPanel().Add(event, parameter, value);
}

}
