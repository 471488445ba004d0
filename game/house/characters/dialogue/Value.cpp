/*
 * Reads and writes a fact as a plain JSON value and compares it with another. The type of the own
 * value decides how the other side is converted, so swapping the two sides can change the result.
 * The three public comparisons go through Compare, and when that yields nothing, all of them
 * answer false.
 */
#include "Value.h"
#include "engine/data/Describe.h"
#include <glib.h>

namespace KivoWorld::House::Dialogue {

void Read(const ::Value& json, Value& value) {
    // The spelling of a number picks its type: 5 becomes an int, while 5.0 and 1e3 become floats.
    const std::string written = json.Written();
    if (json.IsText()) value.value = json.Text();
    else if (!json.IsNumber()) value.value = json.Flag();
    else if (written.find_first_of(".eE") != written.npos) value.value = float(json.Number());
    else {
        int number = 0;
        ::Read(json, number);
        value.value = number;
    }
}

void Write(Writer& writer, const Value& value) {
    std::visit([&](const auto& one) { ::Write(writer, one); }, value.value);
}

// Trims blanks and tabs and drops one leading plus, which from_chars does not accept. The rest
// must be used up entirely: " +12 " gives 12, but "12a" gives nothing, and neither does "2.7" as
// an int.
template <class T> static std::optional<T> Parse(std::string_view text) {
    const auto from = text.find_first_not_of(" \t"), to = text.find_last_not_of(" \t");
    if (from == text.npos) return {};
    text = text.substr(from + (text[from] == '+'), to + 1 - from - (text[from] == '+'));
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc{} && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::optional<int> Value::TryConvertToInt32(const GlobalVariables::Value& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return Parse<int>(*text);
    if (const auto* number = std::get_if<float>(&value)) {
        // Halves go to the even neighbour in the default rounding mode: 2.5 gives 2 and 3.5 gives
        // 4. The range is checked in double, where INT_MAX is exact, and NaN fails the check too.
        const double whole = std::nearbyint(double(*number));
        return whole >= INT_MIN && whole <= INT_MAX ? std::optional(int(whole)) : std::nullopt;
    }
    const auto* yes = std::get_if<bool>(&value);
    return yes ? int(*yes) : std::get<int>(value);
}

std::optional<float> Value::TryConvertToFloat(const GlobalVariables::Value& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return Parse<float>(*text);
    const auto* number = std::get_if<float>(&value);
    // Only int and bool are left here, and for these the conversion always has a result.
    return number ? *number : float(*TryConvertToInt32(value));
}

/// Below 0, 0 or above 0, as this value is less than the other, equal or greater. Nothing if they can't be compared, which is told.
static std::optional<int> Compare(const GlobalVariables::Value& own, const GlobalVariables::Value& v) {
    const auto compare = [](auto a, auto b) { return std::optional(a < b ? -1 : a > b); };
    // An own 3 equals 3.4, because the other side is rounded to 3, but an own 3.4 is greater than
    // 3. Likewise an own 1 equals true, while an own true can't be compared with 1.
    if (const auto* number = std::get_if<int>(&own)) {
        if (const auto other = Value::TryConvertToInt32(v)) return compare(*number, *other);
    } else if (const auto* real = std::get_if<float>(&own)) {
        // Floats that are about equal count as equal, so they are neither less nor greater.
        if (const auto other = Value::TryConvertToFloat(v)) return IsAbout(*real, *other) ? 0 : compare(*real, *other);
    } else if (const auto* yes = std::get_if<bool>(&own)) {
        if (const auto* other = std::get_if<bool>(&v)) return compare(*yes, *other);
    } else if (const auto* other = std::get_if<std::string>(&v)) return compare(g_utf8_collate(std::get<std::string>(own).c_str(), other->c_str()), 0);
    Log::Error("Type mismatch");
    return {};
}

bool Value::EqualTo(const Answered& v) const {
    if (v) return Compare(value, *v) == 0;
    // A missing answer equals an empty text and nothing else.
    const auto* text = std::get_if<std::string>(&value);
    if (!text) Log::Error("Type mismatch");
    return text && text->empty();
}

// Compare would put false before true, so the order of a yes or no is refused before it gets
// there.
static bool IsOrdered(const GlobalVariables::Value& own) {
    if (!std::holds_alternative<bool>(own)) return true;
    Log::Error("Type mismatch");
    return false;
}

bool Value::LessThan(const Answered& v) const { return v && IsOrdered(value) && Compare(value, *v).value_or(0) < 0; }
bool Value::GreaterThan(const Answered& v) const { return v && IsOrdered(value) && Compare(value, *v).value_or(0) > 0; }

}
