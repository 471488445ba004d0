#pragma once
#include "engine/core/Log.h"
#include "engine/data/Json.h"

namespace KivoWorld::Core::Helpers {

/// Records as stored text: public fields, then what they answer, a line for each. Included by source files only.
class JSONSerializer {
public:
    /// Nothing, and an error, for a text that is broken or holds something else. Nothing for an empty one.
    template <class T> static std::optional<T> Unserialize(const std::string& serializedData) {
        T record{};
        try {
            if (FromJson(serializedData, record, Dialect::Save)) return record;
        } catch (const DataError& error) {
            Log::Error(std::string("An error happened while serializing the object : ") + error.what());
        }
        return std::nullopt;
    }
    template <class T> static std::string Serialize(const T& data) { return ToJson(data, Dialect::Save); }
};

}
