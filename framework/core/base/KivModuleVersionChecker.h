#pragma once
#include "KivBaseReflectionHelper.h"
#include <typeindex>

namespace Kiv::Base {

/// Where a module's version stands while it is developed.
class IModuleVersionInformation {
public:
    virtual ~IModuleVersionInformation() = default;
    /// The class of the module's record in the configuration.
    virtual std::type_index TargetModuleInformationType() const = 0;
    virtual std::string ChangelogPath() const = 0;
};
std::vector<Implementer<IModuleVersionInformation>> ImplementersOf(IModuleVersionInformation*);

namespace Core {

class KivBaseModuleVersionInformation : public IModuleVersionInformation {
public:
    std::type_index TargetModuleInformationType() const override;
    std::string ChangelogPath() const override { return "Assets/KivBase/changelog.txt"; }
};

}

namespace Data {

/// Reads the versions of all modules from their change logs, whose newest entry begins with "v 2.4.1". On devices there are none.
class KivModuleVersionChecker {
public:
    static constexpr std::string_view ChangelogVersionIndicator = "v ";

    /// Throws when two modules name the same record.
    static void GatherModulesVersions();
    /// By the class of the module's record; empty for one that was not gathered.
    static std::string GetModuleVersion(std::type_index moduleInformation);
    static std::string GetVersionFromChangelog(const std::string& path);

private:
    struct Gathered { std::map<std::type_index, std::string> modulesVersionDictionary; };
};

}

}
