/*
 * Reads the modules' versions from their changelogs and keeps them by the type of each module's
 * information record. GatherModulesVersions has to run first: until then GetModuleVersion finds
 * nothing and returns an empty text.
 */
#include "KivModuleVersionChecker.h"
#include "engine/device/Files.h"
#include "framework/core/configuration/KivBaseRuntimeCoreData.h"
#include <boost/algorithm/string/erase.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <sstream>

namespace Kiv::Base {

std::type_index Core::KivBaseModuleVersionInformation::TargetModuleInformationType() const { return typeid(BaseInformationData); }

namespace Data {

void KivModuleVersionChecker::GatherModulesVersions() {
    auto& versions = The<Gathered>().modulesVersionDictionary;
    versions.clear();
    for (const auto& module : KivBaseReflectionHelper::CreateInstance<IModuleVersionInformation>())
        if (!versions.emplace(module->TargetModuleInformationType(), GetVersionFromChangelog(module->ChangelogPath())).second)
            throw std::logic_error("two modules name the same record for their version: " + module->ChangelogPath());
}

std::string KivModuleVersionChecker::GetModuleVersion(std::type_index moduleInformation) {
    const auto& versions = The<Gathered>().modulesVersionDictionary;
    const auto found = versions.find(moduleInformation);
    return found == versions.end() ? "" : found->second;
}

std::string KivModuleVersionChecker::GetVersionFromChangelog(const std::string& path) {
    // A file that can't be read counts as empty and gives an empty version, not an error.
    std::istringstream changelog(Files::Read(path).value_or(""));
    for (std::string line; std::getline(changelog, line);)
        if (line.starts_with(ChangelogVersionIndicator)) return boost::trim_right_copy(boost::erase_all_copy(line, ChangelogVersionIndicator));
    return {};
}

}

}
