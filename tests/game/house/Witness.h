#pragma once
#include "engine/data/Describe.h"

/// Writes down which events the data hears.
class Witness : public Component {
public:
    static inline std::string heard;
    void Hear(const std::string& what) { heard += (heard.empty() ? "" : " ") + what; }
    static std::string Heard() { return std::exchange(heard, {}); }
    BOOST_DESCRIBE_CLASS(Witness, (Component), (Hear), (), ())
};

/// "event": tell the witness beside it, for each.
inline std::string Tell(std::initializer_list<const char*> events) {
    std::string data;
    for (const std::string event : events) data += ", \"" + event + R"(": [ { "call": "Witness.Hear", "with": ")" + event + "\" } ]";
    return data;
}
