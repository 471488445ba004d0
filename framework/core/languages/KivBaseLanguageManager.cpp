/*
 * Settles on a language when constructed and keeps the texts of each loaded module for lookup.
 * LoadModuleLanguage remembers the callback and starts a reading, and
 * HandleOnLoadModuleLanguageComplete stores the result or tries once more in English, then calls
 * back and raises OnModuleLanguageLoaded. GetModuleLocalizedText reads only what is stored by
 * then, so a module has to be loaded before its translations show.
 */
#include "KivBaseLanguageManager.h"
#include "engine/data/Blank.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseActionCleaner.h"
#include "framework/core/log/KivLogger.h"

using enum KivBaseLanguage;

static constexpr char languageManagerLogTag[] = "<color=magenta>KivBaseLanguageManager</color>";

KivBaseLanguageManager::KivBaseLanguageManager() {
    KivLogger::Log(languageManagerLogTag, "Initializing");
    language = KivBaseLanguageChecker::GetLanguage();
    const auto& build = Kiv::Base::KivBase::Instance()->RuntimeCoreData().buildInformationData;
    if (std::ranges::find(build.supportedLanguages, ToText(language)) == build.supportedLanguages.end()) {
        KivLogger::Log(languageManagerLogTag, ToText(language) + " is not supported, switching to Default Language");
        // The default isn't held against the list of supported languages; a name that can't be
        // parsed leads to English.
        language = ParseEnum<KivBaseLanguage>(build.defaultLanguage, true).value_or(English);
    }
    KivLogger::Log(languageManagerLogTag, "Language is set to " + ToText(language));
}

bool KivBaseLanguageManager::IsCurrentLanguageEnglish() const { return language == English || language == EnglishAU || language == EnglishGB; }
bool KivBaseLanguageManager::IsCurrentLanguageChinese() const { return language == ChineseSimplified || language == ChineseTraditional; }

void KivBaseLanguageManager::LoadModuleLanguage(const std::string& moduleKey, std::function<void()> OnComplete) {
    KivLogger::Log(languageManagerLogTag, "Loading language files for module with key " + moduleKey);
    if (IsModuleLanguageLoaded(moduleKey)) {
        // With the texts at hand the callback runs within this call, not some frames later.
        if (OnComplete) OnComplete();
        return;
    }
    // There is one place for each module, so a further call during a reading replaces the
    // callback, and the reading under way serves the new one.
    languageLoadCallbackLookup[moduleKey] = std::move(OnComplete);
    if (!languageFileReader.IsReadingLanguageFile(moduleKey)) Read(moduleKey, language);
}

void KivBaseLanguageManager::Read(const std::string& moduleKey, KivBaseLanguage wanted) {
    languageFileReader.ReadLanguageFile(moduleKey, wanted, [this](const auto&... result) { HandleOnLoadModuleLanguageComplete(result...); });
}

void KivBaseLanguageManager::HandleOnLoadModuleLanguageComplete(const std::string& moduleKey, KivBaseLanguage loadedLanguage,
                                                                const std::optional<KivBaseLanguageFileReader::ModuleTexts>& texts) {
    // English is the last resort: when it is missing too, the condition fails and the second
    // reading isn't followed by a third.
    if (!texts && loadedLanguage != English) {
        KivLogger::Log(languageManagerLogTag, "No language files loaded for module with key " + moduleKey + " for " + ToText(loadedLanguage));
        return Read(moduleKey, English);
    }
    KivLogger::Log(languageManagerLogTag, "Language files loaded for module with key " + moduleKey + " for " + ToText(loadedLanguage));
    // Stored even when nothing was found, as empty dictionaries, with which a lookup gives back
    // the text it was asked for. It comes before the callback, which can thus use the texts at
    // once.
    moduleLanguages[moduleKey] = texts.value_or(KivBaseLanguageFileReader::ModuleTexts());
    // Calls a copy, so that the callback may load the module again and replace its own entry while
    // it runs.
    if (const auto callback = languageLoadCallbackLookup[moduleKey]) callback();
    Kiv::Base::KivBaseActionCleaner::CleanAction(OnModuleLanguageLoaded);
    OnModuleLanguageLoaded(moduleKey);
}

std::string KivBaseLanguageManager::GetModuleLocalizedText(const std::string& moduleKey, const std::string& text, bool isCustom) const {
    const auto module = moduleLanguages.find(moduleKey);
    if (module == moduleLanguages.end()) return text;
    // Points into the stored dictionary instead of copying. A blank translation counts as none, so
    // the search goes on.
    const auto find = [&](const KivBaseLanguageFileReader::Dictionary& all) -> const std::string* {
        const auto found = all.find(text);
        return found != all.end() && !IsBlank(found->second) ? &found->second : nullptr;
    };
    // The game's own text goes before the module's, and the id itself stands in when neither has
    // one.
    if (isCustom)
        if (const std::string* found = find(module->second.custom)) return *found;
    const std::string* found = find(module->second.main);
    return found ? *found : text;
}
