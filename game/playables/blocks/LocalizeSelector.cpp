/*
 * Shows the nodes set up for the current language, hides the others and fires the invokable of
 * each chosen entry. Creation hides every node first, and the choice can then run on creation, on
 * enabling or on request.
 */
#include "LocalizeSelector.h"
#include "engine/data/Describe.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Playables {

COMPONENT(LocalizeSelector);

void LocalizeSelector::OnCreate() {
    for (const auto& config : _configs)
        if (config.Node) config.Node->SetActive(false);
    if (_playOnAwake) InvokeAction();
}

void LocalizeSelector::OnEnable() {
    if (_playOnEnable) InvokeAction();
}

void LocalizeSelector::InvokeAction() {
    const KivBaseLanguage language = Core::Localization::LanguageUtility::CurrentLanguage();
    // Entries that share the language are all chosen. With no match the loop switches everything
    // off, then the first entry is switched on.
    const bool isMade = std::ranges::count(_configs, language, &LocalizeNodeConfig::Language) > 0;
    for (const auto& config : _configs) MakeSelect(config, config.Language == language);
    if (!isMade && !_configs.empty()) MakeSelect(_configs.front(), true);
}

void LocalizeSelector::MakeSelect(const LocalizeNodeConfig& config, bool isSelect) {
    if (config.Node) config.Node->SetActive(isSelect);
    if (isSelect && config.Invokable) config.Invokable->InvokeAction();
}

}
