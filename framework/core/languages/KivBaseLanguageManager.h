#pragma once
#include "KivBaseLanguageFileReader.h"

/// The framework's language, chosen once, and the texts of its modules in it. A text goes by its id, which is also what stands where none
/// is found.
class KivBaseLanguageManager : public Tracked {
public:
    static KivBaseLanguageManager& Instance() { return The<KivBaseLanguageManager>(); }
    /// The device's language, if the configuration lists it, else the configuration's own.
    KivBaseLanguageManager();

    Event<const std::string&> OnModuleLanguageLoaded;   ///< key

    KivBaseLanguage Language() const { return language; }
    bool IsCurrentLanguageEnglish() const;
    bool IsCurrentLanguageChinese() const;

    /// In English where the module lacks the language. Calls back at once if the texts are there; of several that wait for the same
    /// module only the last is called.
    void LoadModuleLanguage(const std::string& moduleKey, std::function<void()> OnComplete = {});
    bool IsModuleLanguageLoaded(const std::string& moduleKey) const { return moduleLanguages.contains(moduleKey); }
    /// With 'isCustom' from the game's own texts first.
    std::string GetModuleLocalizedText(const std::string& moduleKey, const std::string& text, bool isCustom = false) const;

private:
    void HandleOnLoadModuleLanguageComplete(const std::string& moduleKey, KivBaseLanguage loadedLanguage,
                                            const std::optional<KivBaseLanguageFileReader::ModuleTexts>& texts);
    void Read(const std::string& moduleKey, KivBaseLanguage language);

    KivBaseLanguage language;
    KivBaseLanguageFileReader languageFileReader;
    std::map<std::string, KivBaseLanguageFileReader::ModuleTexts> moduleLanguages;
    std::map<std::string, std::function<void()>> languageLoadCallbackLookup;
};
