/*
 * Turns a language file into a dictionary and looks keys up in it. Load reads the file at once,
 * has a worker parse it, and posts the result back to the world, where the dictionary is stored
 * before the caller is told.
 */
#include "Translator.h"
#include "LanguageManager.h"
#include "engine/core/Workers.h"
#include "framework/core/languages/KivBaseLanguageFileReader.h"

namespace KivoWorld::Core::Localization {

static constexpr std::string_view PrefixMsgId = "msgid \"", PrefixMsgStr = "msgstr \"";
static constexpr char FileExtension[] = ".po";

/// What stands between the quotes, if the line is one of these.
static std::optional<std::string> Quoted(std::string_view line, std::string_view prefix) {
    // In a line that is just the prefix, the last character is the opening quote; the size check
    // keeps it from passing as the closing one.
    if (!line.starts_with(prefix) || line.size() == prefix.size() || line.back() != '"') return std::nullopt;
    // For msgid "Red" that is 11 characters less 7 for the prefix and 1 for the closing quote,
    // which leaves the 3 of the key.
    return std::string(line.substr(prefix.size(), line.size() - prefix.size() - 1));
}

LanguageDictionary ParseLanguageText(const std::string& languageText) {
    LanguageDictionary dictionary;
    std::optional<std::string> key;
    for (std::size_t at = 0; at < languageText.size();) {
        const std::size_t end = std::min(languageText.find_first_of("\r\n", at), languageText.size());
        const std::string_view line(languageText.data() + at, end - at);
        if (const auto text = Quoted(line, PrefixMsgStr); key && text && !text->empty()) dictionary.emplace(*key, *text);
        // Set anew at every line, so a key lasts only for the next one. It has to come after the
        // check above, which still needs the key of the line before.
        key = Quoted(line, PrefixMsgId);
        // Takes "\r\n" as one break; as two, it would put an empty line between key and text and
        // so lose the key. At the end of the text this steps past the size and ends the loop.
        at = end + (languageText.compare(end, 2, "\r\n") == 0 ? 2 : 1);
    }
    return dictionary;
}

std::string Translator::GetFilePath(const std::string& folder, KivBaseLanguage language) { return folder + ToText(language) + FileExtension; }

void Translator::Load(KivBaseLanguage language, std::function<void()> onLoaded) {
    const Resources& resources = World::Get().resources;
    _file = GetFilePath(_folder, language);
    auto text = resources.Text(_file);
    if (!text) {
        Log::Info("[LOCALIZATION]: your language is not supported, fallback should be used");
        _file = GetFilePath(LocalizeStringManager::LANGUAGE_PATH, KivBaseLanguage::English);
        text = resources.Text(_file);
    }
    if (text && !KivBaseLanguageFileReader::HasTexts(*text)) Log::Warning("no texts are in " + _file);
    // The translator may be destroyed while the worker is busy, as by ClearCache, so the weak
    // pointer is tested before any member is touched.
    const auto finish = [this, isAlive = std::weak_ptr(_isAlive), onLoaded = std::move(onLoaded)](std::shared_ptr<LanguageDictionary> dictionary) {
        if (isAlive.expired()) return;
        _languageDictionary = std::move(dictionary);
        onLoaded();
    };
    // The worker parses its own copy of the text and touches no member. If neither file was found,
    // the dictionary is null and the caller is still told.
    The<Workers>().Ask([&world = World::Get(), text = std::move(text), finish] {
        auto dictionary = text ? std::make_shared<LanguageDictionary>(ParseLanguageText(*text)) : nullptr;
        world.Post([finish, dictionary] { finish(dictionary); });
    });
}

std::string Translator::Translate(const std::string& keyToTranslate) const {
    // Covers both the time before loading ends and a load that found no file; neither logs a
    // missing key.
    if (!_languageDictionary) return keyToTranslate;
    const auto found = _languageDictionary->find(keyToTranslate);
    if (found != _languageDictionary->end()) return found->second;
    Log::Warning("[Key missing]: " + keyToTranslate, _file);
    return keyToTranslate;
}

}
