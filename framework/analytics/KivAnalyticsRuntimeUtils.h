#pragma once
#include "engine/core/DateTime.h"
#include "engine/data/Dictionary.h"
#include <cstdint>
#include <string>
#include <variant>

/// What may come with a report.
using AnalyticsValue = std::variant<std::string, std::int64_t, double, bool, DateTime, std::vector<std::string>>;
using AnalyticsProperties = Dictionary<std::string, AnalyticsValue>;

class KivAnalyticsRuntimeUtils {
public:
    /// Texts and days in quotes, numbers and flags bare, and lists as lists of texts, whatever they hold.
    static std::string DictionaryToJSONString(const AnalyticsProperties& properties);
    static std::string ConvertCollectionToJSONArrayString(const std::vector<std::string>& collection);
};

struct KivAnalyticsHelper {
    /// By which the phone knows itself. Never for the log.
    static std::string GetDeviceID();
};

/// The module's voice in the log. It names events, never who plays, nor on which device.
class KivAnalyticsLogger {
public:
    static void Log(const std::string& messenger, const std::string& message);
    static void LogError(const std::string& messenger, const std::string& message);
};
