#pragma once
#include "framework/core/languages/KivBaseLanguage.h"
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

namespace KivoWorld::Core::Localization {

/// The texts of a language by their keys.
using LanguageDictionary = std::unordered_map<std::string, std::string>;

/// Reads lines like  msgid "KEY"  directly followed by  msgstr "TEXT"  and takes both as they stand. Everything else is passed over: empty
/// texts, lines without their closing quote, a key that came before.
LanguageDictionary ParseLanguageText(const std::string& languageText);

/// The texts of one folder in one language.
class Translator {
public:
    /// "ContentLocalization/", below the texts of the assets. There lies one file a language, "English.po".
    explicit Translator(std::string languagesDirectoryPath) : _folder(std::move(languagesDirectoryPath)) {}
    Translator(const Translator&) = delete;
    static std::string GetFilePath(const std::string& folder, KivBaseLanguage language);

    /// The file is read beside the game. A language without one speaks the game's English; 'onLoaded' is called in any case, unless
    /// the translator is gone.
    void Load(KivBaseLanguage language, std::function<void()> onLoaded);
    /// The key itself for what is missing or not loaded yet.
    std::string Translate(const std::string& keyToTranslate) const;

private:
    const std::string _folder;
    std::string _file;                              // that was loaded
    std::shared_ptr<LanguageDictionary> _languageDictionary;
    std::shared_ptr<bool> _isAlive = std::make_shared<bool>(true);
};

}
