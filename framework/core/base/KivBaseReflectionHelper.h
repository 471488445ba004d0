#pragma once
#include "engine/core/World.h"

namespace Kiv::Base {

/// A class of the program as one that implements an interface.
template <class Interface> struct Implementer {
    std::string name;                               ///< with its namespaces: "Kiv.Base.Runtime.Platforms.Google"
    std::shared_ptr<Interface> (*make)();
};

/// Finds classes by their interface. Each interface has one list of them, in a fixed order: a function ImplementersOf(Interface*),
/// declared beside the interface. Those that name classes of all rooms stand together in game/shell/Implementers.cpp.
class KivBaseReflectionHelper {
public:
    /// This world's list, which a test or a workbench may change before anybody uses it.
    template <class Interface> static std::vector<Implementer<Interface>>& GetInterfaceImplementers() { return The<List<Interface>>().all; }
    /// One new object of each class.
    template <class Interface> static std::vector<std::shared_ptr<Interface>> CreateInstance(const std::vector<Implementer<Interface>>& classes) {
        std::vector<std::shared_ptr<Interface>> all;
        for (const auto& one : classes) all.push_back(one.make());
        return all;
    }
    template <class Interface> static std::vector<std::shared_ptr<Interface>> CreateInstance() { return CreateInstance(GetInterfaceImplementers<Interface>()); }

    /// A list, written as its classes.
    template <class Interface, class... Classes> static std::vector<Implementer<Interface>> ListOf() {
        return {Implementer<Interface>{FullName(typeid(Classes)), [] () -> std::shared_ptr<Interface> { return std::make_shared<Classes>(); }}...};
    }

private:
    template <class Interface> struct List { std::vector<Implementer<Interface>> all = ImplementersOf(static_cast<Interface*>(nullptr)); };
    static std::string FullName(const std::type_info& type);
};

}
