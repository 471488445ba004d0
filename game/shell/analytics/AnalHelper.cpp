#include "AnalHelper.h"
#include "engine/device/Settings.h"

namespace KivoWorld::Analytics {

void AnalHelper::Initialize() {
    std::int64_t& count = The<AnalHelper>()._sessionCount;
    if (count != -1) return;
    count = The<Settings>().Number(SESSION_COUNT_KEY) + 1;
    The<Settings>().Set(SESSION_COUNT_KEY, count);
    The<Settings>().Save();
}

void AnalHelper::Log(AnalEvent event, const Parameters& parameters, AnalyticsType) {
    std::string line = ToText(event);
    for (const auto& [parameter, value] : parameters) line += ", " + ToText(parameter) + ": " + value;
    KivLogger::Log("AnalHelper", line);
}

void AnalHelper::LogActivityCountIfFirstSession(AnalEvent event, Parameters parameters, AnalyticsType routing) {
    if (!IsFirstSession()) return;
    parameters[AnalParam::ActionCount] = std::to_string(++The<AnalHelper>()._actionCount);
    Log(event, parameters, routing);
}

void AnalHelper::StartChronometer(AnalEvent event, AnalParam parameter) {
    if (!The<AnalHelper>()._stopwatches.try_emplace({event, parameter}, World::Get().clock()).second)
        ::Log::Warning("A chronometer on AnalHelper was tried to start more than once before stop it for the event " + ToText(event) +
                       ", with parameter " + ToText(parameter));
}

float AnalHelper::StopAndRemoveChronometer(AnalEvent event, AnalParam parameter) {
    const auto found = The<AnalHelper>()._stopwatches.extract({event, parameter});
    if (found) return float(World::Get().clock() - found.mapped());
    ::Log::Error("A chronometer on AnalHelper for the event " + ToText(event) + " with parameter " + ToText(parameter) +
                 " was tried to be stopped but was never started or was already stopped before!");
    return 0;
}

void AnalHelper::AccumulteToLogLater(AnalEvent event, AnalParam parameter, CumulativeDataType, const KivLogger::Message& value) {
    KivLogger::Log("AnalHelper", "for later: " + ToText(event) + ", " + ToText(parameter) + ": " + value.text);
}

}
