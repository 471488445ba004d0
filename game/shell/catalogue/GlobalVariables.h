#pragma once
#include "engine/core/World.h"
#include <variant>

namespace KivoWorld::House::Dialogue {

/// Facts by name, which anybody writes and the dialogues ask for. They last for the run. Names that several files share stand in
/// GlobalKeys.h.
class GlobalVariables {
public:
    using Value = std::variant<bool, int, float, std::string>;

    static void Set(const std::string& name, Value value) { The<GlobalVariables>()._all[name] = std::move(value); }
    /// Nothing if there is none.
    static std::optional<Value> Get(const std::string& name) {
        const auto& all = The<GlobalVariables>()._all;
        const auto found = all.find(name);
        return found == all.end() ? std::nullopt : std::optional(found->second);
    }
    /// Nothing, too, if it is of another type.
    template <class T> static std::optional<T> Get(const std::string& name) {
        const auto any = Get(name);
        const T* value = any ? std::get_if<T>(&*any) : nullptr;
        return value ? std::optional(*value) : std::nullopt;
    }

private:
    std::map<std::string, Value> _all;
};

}
