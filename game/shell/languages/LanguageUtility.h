#pragma once
#include "engine/core/World.h"
#include "framework/core/languages/KivBaseLanguage.h"
#include <array>

namespace KivoWorld::Core::Localization {

/// What the game speaks: the device's language, and in mini-books the one that was chosen for them. A language that the database does
/// not support gives way to its fallback.
class LanguageUtility {
public:
    LanguageUtility() { DetectCurrentLanguage(); }

    static KivBaseLanguage CurrentLanguage() { return The<LanguageUtility>()._currentLanguage; }
    static KivBaseLanguage MiniBookLanguage() { return The<LanguageUtility>()._currentBookLanguage; }
    /// The voices have one Chinese.
    static KivBaseLanguage CurrentLanguageExceptTraditionalChinese();
    static bool IsChinese() { return CurrentLanguageExceptTraditionalChinese() == KivBaseLanguage::ChineseSimplified; }
    static KivBaseLanguage FeedbackLanguage();
    /// In which languages a spoken thing is looked for, one after the other.
    static std::array<KivBaseLanguage, 3> SpokenLanguages() { return {CurrentLanguage(), CurrentLanguageExceptTraditionalChinese(), FeedbackLanguage()}; }

    static void SetLanguage(KivBaseLanguage language);
    static void SetBookLanguage(KivBaseLanguage language);
    static void SpecificFallbackLanguage(KivBaseLanguage& language);
    /// Chooses the language of the mini-books, for later runs too. The one that they speak already is no choice.
    static void ChangeLanguage(KivBaseLanguage language);
    static void Save();
    static Event<>& OnChangeBookLanguage() { return The<LanguageUtility>()._onChangeBookLanguage; }

private:
    void DetectCurrentLanguage();

    KivBaseLanguage _currentLanguage{}, _currentBookLanguage{};
    Event<> _onChangeBookLanguage;
};

/// The game's data file in a folder that has one for each language; else that of the language which stands in for it.
template <class T> T& DataOfLanguage(const std::string& folder) {
    for (const KivBaseLanguage language : LanguageUtility::SpokenLanguages())
        if (const std::string file = folder + "/" + ToText(language); World::Get().resources.Has(file + ".json")) return World::Get().Load<T>(file);
    throw std::runtime_error(folder + " has nothing for " + ToText(LanguageUtility::FeedbackLanguage()));
}

}
