/*
 * Fills a text once its module's words are loaded: at start if they are there already, otherwise
 * when the language manager announces that module's key.
 */
#include "KivBaseLanguageTextSnippet.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

COMPONENT(KivBaseLanguageTextSnippet);

void KivBaseLanguageTextSnippet::OnStart() {
    text = Object().GetBelow<Text>(true);
    // Without autoLocalize the text has still been found above, so that a later call of Localize
    // has it.
    if (!autoLocalize) return;
    KivBaseLanguageManager& languages = KivBaseLanguageManager::Instance();
    languages.OnModuleLanguageLoaded.Add(this, &KivBaseLanguageTextSnippet::OnModuleLanguageLoaded);
    if (languages.IsModuleLanguageLoaded(GetModuleKey())) Localize();
}

void KivBaseLanguageTextSnippet::OnModuleLanguageLoaded(const std::string& moduleKey) {
    if (moduleKey == GetModuleKey()) Localize();
}

void KivBaseLanguageTextSnippet::Localize() {
    text->Set(KivBaseLanguageManager::Instance().GetModuleLocalizedText(GetModuleKey(), text->source, isCustomLocalization));
}
