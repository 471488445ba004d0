#pragma once
#include "game/shell/catalogue/GlobalVariables.h"

class Value;
class Writer;

namespace KivoWorld::House::Dialogue {

enum class ValueType { Integer, Float, Boolean, String };
BOOST_DESCRIBE_ENUM(ValueType, Integer, Float, Boolean, String)

/// What nodes ask each other for: a fact, or nothing.
using Answered = std::optional<GlobalVariables::Value>;

/// A fact that others are compared with. In data it stands as it is: 5, 0.5, true, "red".
struct Value {
    GlobalVariables::Value value = 0;

    // What can't be compared is told, and neither equal, less nor greater. A yes or no is only equal or not.
    bool EqualTo(const Answered& v) const;
    bool LessThan(const Answered& v) const;
    bool GreaterThan(const Answered& v) const;

    /// The nearest whole number, also of a text; nothing if it has none.
    static std::optional<int> TryConvertToInt32(const GlobalVariables::Value& value);
    static std::optional<float> TryConvertToFloat(const GlobalVariables::Value& value);
};
void Read(const ::Value& json, Value& value);
void Write(Writer& writer, const Value& value);

}
