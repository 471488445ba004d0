#pragma once
#include "Translator.h"
#include "engine/core/World.h"

namespace KivoWorld::Core::Localization {

/// All texts that are loaded: folders in the language of the game, and other languages for the mini-books.
class LanguageManager {
public:
    using Action = std::function<void()>;

    static LanguageManager& Instance() { return The<LanguageManager>(); }

    /// Calls back once they are there, at once if they are; several who wait are called in the order in which they asked.
    void LoadDeviceLanguage(const std::string& poFilesFolder, Action onComplete);
    void LoadDeviceLanguage(KivBaseLanguage language, const std::string& poFilesFolder, Action onComplete);
    /// The key itself for what is missing or not loaded yet.
    std::string Translate(const std::string& path, const std::string& toTranslate) const;
    std::string Translate(KivBaseLanguage language, const std::string& toTranslate) const;
    void ClearCache() { _byFolder.clear(); _byLanguage.clear(); }

private:
    struct Entry {
        std::unique_ptr<Translator> translator;
        bool isLoaded = false;
        std::vector<Action> waiting;
    };
    void Load(Entry& entry, KivBaseLanguage language, const std::string& folder, Action onComplete);

    std::map<std::string, Entry> _byFolder;
    std::map<KivBaseLanguage, Entry> _byLanguage;
};

/// The texts of the game.
class LocalizeStringManager : public Tracked {
public:
    static constexpr char LANGUAGE_PATH[] = "ContentLocalization/";

    /// Begins to load them, in the language of the game and in that of the mini-books, and follows the latter. Once a run.
    static void Initialize();
    static std::string Translate(const std::string& toTranslate) { return LanguageManager::Instance().Translate(LANGUAGE_PATH, toTranslate); }
    static std::string Translate(KivBaseLanguage language, const std::string& toTranslate) {
        return LanguageManager::Instance().Translate(language, toTranslate);
    }
    static Event<>& OnCompleteLoadBookLanguage() { return The<LocalizeStringManager>()._onCompleteLoadBookLanguage; }

private:
    void LoadBookLanguage();

    bool _isInitialized = false;
    Event<> _onCompleteLoadBookLanguage;
};

}
