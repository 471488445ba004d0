/*
 * Turns the typed properties of a report into text, either as one JSON object or as a flat
 * dictionary of texts, and tells the part of the day and the device's id. Both conversions choose
 * by the type held in each value and share the day format and the list conversion, so days and
 * lists read alike in both.
 */
#include "KivAnalyticsRuntimeUtils.h"
#include "engine/core/World.h"
#include "engine/data/Writer.h"
#include "engine/device/Host.h"

std::string KivAnalyticsRuntimeUtils::DictionaryToJSONString(const AnalyticsProperties& properties) {
    Writer writer;
    writer.OpenMap();
    for (const auto& [key, value] : properties) {
        writer.Key(key);
        // A whole number 3 under "Level" and the list a, b under "Tags" come out as "Level":3 and
        // "Tags":["a","b"]. The last branch takes the list, which is already JSON; written with
        // Text() it would become one quoted string.
        std::visit([&]<class T>(const T& one) {
            if constexpr (std::is_same_v<T, std::string>) writer.Text(one);
            else if constexpr (std::is_same_v<T, std::int64_t>) writer.Whole(one);
            else if constexpr (std::is_same_v<T, double>) writer.Number(one);
            else if constexpr (std::is_same_v<T, bool>) writer.Flag(one);
            else if constexpr (std::is_same_v<T, DateTime>) writer.Text(one.ToText("yyyy-MM-dd"));
            else writer.Raw(ConvertCollectionToJSONArrayString(one));
        }, value);
    }
    writer.CloseMap();
    return writer.Written();
}

std::string KivAnalyticsRuntimeUtils::ConvertCollectionToJSONArrayString(const std::vector<std::string>& collection) {
    Writer writer;
    writer.OpenList();
    for (const std::string& one : collection) writer.Text(one);
    writer.CloseList();
    return writer.Written();
}

std::string KivAnalyticsRuntimeUtils::DictionaryToString(const TextProperties& properties) { return KivAnalyticsLogger::DictionaryToString(properties); }

TextProperties KivAnalyticsRuntimeUtils::GetStringObjectDictAsStringString(const AnalyticsProperties& properties) {
    TextProperties texts;
    for (const auto& [key, value] : properties)
        texts[key] = std::visit([]<class T>(const T& one) {
            // Each branch has to give the same type, because std::visit allows one result type for
            // all alternatives.
            if constexpr (std::is_same_v<T, DateTime>) return one.ToText("yyyy-MM-dd");
            else if constexpr (std::is_same_v<T, std::vector<std::string>>) return ConvertCollectionToJSONArrayString(one);
            else return KivLogger::Message(one).text;
        }, value);
    return texts;
}

std::string KivAnalyticsRuntimeUtils::GetHoursOfDay() {
    const auto hour = DateTime::Now().TimeOfDay() / std::chrono::hours(1);
    // A limit belongs to the later part: 12:00 gives "12pm - 2pm", while 19:59 is still "2pm -
    // 8pm".
    return hour < 6 ? "12am - 6am" : hour < 12 ? "6am - 12pm" : hour < 14 ? "12pm - 2pm" : hour < 20 ? "2pm - 8pm" : "8pm - 12am";
}

static constexpr char SECURE_SETTINGS[] = "android.provider.Settings$Secure";

std::string KivAnalyticsHelper::GetDeviceID() { return The<Host>().Call(SECURE_SETTINGS, "getString", {"android_id"}).Text(); }

/// This machine has no such number, and tells none.
[[maybe_unused]] static const bool HAS_SETTINGS = Host::StandIn(SECURE_SETTINGS, [](const auto&, const auto&) -> HostValue { return "0000000000000000"; });
