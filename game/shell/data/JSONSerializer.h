#pragma once
#include "engine/core/Log.h"
#include "engine/data/Json.h"

namespace KivoWorld::Core::Helpers {

/// Records as stored text: public fields, then what they answer, a line for each. Included by source files only.
class JSONSerializer {
public:
    /// What can be read of a text, and what is wrong with the rest. Nothing for an empty one.
    template <class T> static std::optional<T> Unserialize(const std::string& serializedData, std::vector<std::string>& faults) {
        T record{};
        bool isThere = false;
        faults = Faults::Of([&] { isThere = FromJson(serializedData, record, Dialect::Save); });
        bool isOurs = false;                                    // another record, or none, is as bad as a broken text
        boost::mp11::mp_for_each<boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_inherited>>(
            [&](auto member) { isOurs |= serializedData.find('"' + std::string(member.name) + '"') != std::string::npos; });
        if (faults.empty() && !isOurs) faults = {"none of its members is there"};
        for (std::string& fault : faults) fault = "An error happened while serializing the object : " + fault;
        return isThere ? std::optional(std::move(record)) : std::nullopt;
    }
    /// Nothing, and an error, for a text that is broken or holds something else.
    template <class T> static std::optional<T> Unserialize(const std::string& serializedData) {
        std::vector<std::string> faults;
        auto record = Unserialize<T>(serializedData, faults);
        if (faults.empty()) return record;
        Log::Error(faults[0]);
        return std::nullopt;
    }
    template <class T> static std::string Serialize(const T& data) { return ToJson(data, Dialect::Save); }
};

}
