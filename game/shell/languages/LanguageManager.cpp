/*
 * Loads each set of texts once and shares it among those who ask. A request creates the entry and
 * its translator, later ones queue up or are answered at once, and lookups go through the same
 * entries. On top of this, LocalizeStringManager loads the game's own texts and reloads when the
 * mini-books change their language.
 */
#include "LanguageManager.h"
#include "LanguageUtility.h"

namespace KivoWorld::Core::Localization {

void LanguageManager::LoadDeviceLanguage(const std::string& poFilesFolder, Action onComplete) {
    Load(_byFolder[poFilesFolder], LanguageUtility::CurrentLanguage(), poFilesFolder, std::move(onComplete));
}

void LanguageManager::LoadDeviceLanguage(KivBaseLanguage language, const std::string& poFilesFolder, Action onComplete) {
    Load(_byLanguage[language], language, poFilesFolder, std::move(onComplete));
}

void LanguageManager::Load(Entry& entry, KivBaseLanguage language, const std::string& folder, Action onComplete) {
    if (entry.isLoaded) return onComplete();
    entry.waiting.push_back(std::move(onComplete));
    // A translator without isLoaded means that loading is under way, so this caller just waits in
    // the queue.
    if (entry.translator) return;
    entry.translator = std::make_unique<Translator>(folder);
    // The reference to the entry stays good while others are added, since a map does not move its
    // elements. If ClearCache removes the entry, its translator goes too and this is not called.
    entry.translator->Load(language, [&entry] {
        entry.isLoaded = true;
        // The queue is emptied before the loop, so an action may ask for the same texts again
        // without changing the list being walked.
        for (const Action& action : std::exchange(entry.waiting, {})) action();
    });
}

static std::string TranslateBy(const auto& entries, const auto& key, const std::string& toTranslate) {
    const auto found = entries.find(key);
    return found == entries.end() ? toTranslate : found->second.translator->Translate(toTranslate);
}

std::string LanguageManager::Translate(const std::string& path, const std::string& toTranslate) const {
    return TranslateBy(_byFolder, path, toTranslate);
}

std::string LanguageManager::Translate(KivBaseLanguage language, const std::string& toTranslate) const {
    return TranslateBy(_byLanguage, language, toTranslate);
}

void LocalizeStringManager::Initialize() {
    auto& self = The<LocalizeStringManager>();
    // Sets the flag and reads its former value in one step, so a second call cannot add the
    // listener twice.
    if (std::exchange(self._isInitialized, true)) return;
    LanguageManager::Instance().LoadDeviceLanguage(LANGUAGE_PATH, [] {
        Log::Info("changed language is " + ToText(LanguageUtility::CurrentLanguage()));
    });
    self.LoadBookLanguage();
    LanguageUtility::OnChangeBookLanguage().Add(&self, &LocalizeStringManager::LoadBookLanguage);
}

void LocalizeStringManager::LoadBookLanguage() {
    LanguageManager::Instance().LoadDeviceLanguage(LanguageUtility::MiniBookLanguage(), LANGUAGE_PATH, [] { OnCompleteLoadBookLanguage()(); });
}

}
