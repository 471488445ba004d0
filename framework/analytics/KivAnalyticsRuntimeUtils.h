#pragma once
#include "engine/core/DateTime.h"
#include "engine/data/Dictionary.h"
#include "framework/core/log/KivModuleLogger.h"
#include <cstdint>
#include <string>
#include <variant>

/// What may come with a report.
using AnalyticsValue = std::variant<std::string, std::int64_t, double, bool, DateTime, std::vector<std::string>>;
using AnalyticsProperties = Dictionary<std::string, AnalyticsValue>;
using TextProperties = Dictionary<std::string, std::string>;

class KivAnalyticsRuntimeUtils {
public:
    /// Texts and days in quotes, numbers and flags bare, and lists as lists of texts, whatever they hold.
    static std::string DictionaryToJSONString(const AnalyticsProperties& properties);
    static std::string ConvertCollectionToJSONArrayString(const std::vector<std::string>& collection);

    /// For the log: " - Button = Okay ".
    static std::string DictionaryToString(const TextProperties& properties);
    static std::string DictionaryToString(const AnalyticsProperties& properties) { return DictionaryToString(GetStringObjectDictAsStringString(properties)); }
    static TextProperties GetStringObjectDictAsStringString(const AnalyticsProperties& properties);
    /// The part of the day that it is: "6am - 12pm".
    static std::string GetHoursOfDay();
};

struct KivAnalyticsHelper {
    /// By which the phone knows itself. Never for the log.
    static std::string GetDeviceID();
    /// Whether the phone's owner lets apps know it by that.
    static bool IsTrackingEnabled() { return true; }
};

/// Names events, never who plays, nor on which device.
struct KivAnalyticsLogger : KivModuleLogger<KivAnalyticsLogger> { static constexpr char COLOR[] = "<color=lightblue>"; };
