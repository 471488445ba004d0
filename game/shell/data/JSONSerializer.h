#pragma once
#include "engine/core/World.h"
#include "engine/data/Blank.h"
#include "engine/data/Json.h"

namespace KivoWorld::Core::Helpers {

/// Records as stored text: public fields, then what they answer, a line for each. Included by source files only.
class JSONSerializer {
public:
    /// What can be read of a text, and what is wrong with the rest. Nothing for an empty one.
    template <class T> static std::optional<T> Unserialize(const std::string& serializedData, std::vector<std::string>& faults) {
        std::optional<T> record;
        faults = Faults::Of([&] {
            if (!IsBlank(serializedData)) ReadRemains(serializedData, "JSON text", [&](const Value& json) {
                bool isOurs = false;                            // another record, or none, is as bad as a broken text
                boost::mp11::mp_for_each<boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_inherited>>(
                    [&](auto member) { isOurs |= json.Get(member.name).has_value(); });
                if (!isOurs) json.Fail("none of its members is there");
                T read{};
                ReadJson(json, read, Dialect::Save);
                record = std::move(read);
            });
        });
        for (std::string& fault : faults) fault = "An error happened while serializing the object : " + fault;
        return record;
    }
    /// From a file of the assets: what can be read of it, and an error for each thing that can't. Nothing if there is none.
    template <class T> static std::optional<T> UnserializeFile(const std::string& file) {
        const auto text = World::Get().resources.Read(file);
        if (!text) return std::nullopt;
        std::vector<std::string> faults;
        auto record = Unserialize<T>(*text, faults);
        if (!record && faults.empty()) faults = {"it is empty"};
        for (const std::string& fault : faults) Log::Error(fault, file);
        return record;
    }
    template <class T> static std::string Serialize(const T& data) { return ToJson(data, Dialect::Save); }
};

}
