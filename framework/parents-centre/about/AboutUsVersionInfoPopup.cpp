/*
 * Writes the versions of the build, the base and the enabled modules into the popup, anew at each
 * opening.
 */
#include "AboutUsVersionInfoPopup.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"

COMPONENT(AboutUsVersionInfoPopup);

void AboutUsVersionInfoPopup::Show() {
    const auto& data = Kiv::Base::KivBase::Instance()->RuntimeCoreData();
    std::string content = "Platform - " + data.buildInformationData.platform + "\nBase - " + data.baseInformationData.version;
    for (const auto* module : data.GetModuleInformationData())
        if (module->enabled) content += "\n" + GetModuleIdentifier(module->ModuleKey()) + " - " + module->version;
    _title->Set(data.buildInformationData.bundleVersion);
    _content->Set(content);
    Object().SetActive(true);
}

std::string AboutUsVersionInfoPopup::GetModuleIdentifier(std::string moduleKey) {
    // The prefix goes first, or its K would count as an initial.
    if (moduleKey.starts_with("Kiv")) moduleKey.erase(0, 3);
    std::string identifier;
    std::ranges::copy_if(moduleKey, std::back_inserter(identifier), [](char c) { return (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9'); });
    // "KivMyCenter" becomes "MyCenter" and gives "MC". "KivAccount" becomes "Account" and gives
    // only "A", which is too short, so its first three letters stand instead.
    return identifier.size() > 1 ? identifier : moduleKey.substr(0, 3);
}
