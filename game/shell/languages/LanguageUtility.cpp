#include "LanguageUtility.h"
#include "LanguageSaver.h"
#include "game/shell/databases/LanguageDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::Core::Localization {

using House::Database::Resource;

void LanguageUtility::DetectCurrentLanguage() {
    _currentLanguage = KivBaseLanguageChecker::GetLanguage();
    _currentBookLanguage = LanguageSaver::Instance().CachedGameData().BookLanguage;
    SpecificFallbackLanguage(_currentLanguage);
    SpecificFallbackLanguage(_currentBookLanguage);
}

/// The voices have one Chinese.
static KivBaseLanguage ExceptTraditionalChinese(KivBaseLanguage language) {
    return language == KivBaseLanguage::ChineseTraditional ? KivBaseLanguage::ChineseSimplified : language;
}

KivBaseLanguage LanguageUtility::CurrentLanguageExceptTraditionalChinese() { return ExceptTraditionalChinese(CurrentLanguage()); }

KivBaseLanguage LanguageUtility::FeedbackLanguage() { return Resource::LanguageDatabase()->FallBackLanguage; }

void LanguageUtility::SetLanguage(KivBaseLanguage language) {
    SpecificFallbackLanguage(language);
    The<LanguageUtility>()._currentLanguage = language;
}

void LanguageUtility::SetBookLanguage(KivBaseLanguage language) {
    SpecificFallbackLanguage(language);
    The<LanguageUtility>()._currentBookLanguage = language;
}

void LanguageUtility::SpecificFallbackLanguage(KivBaseLanguage& language) {
    const auto database = Resource::LanguageDatabase();
    if (!database->SupportsLanguage(language)) language = database->FallBackLanguage;
}

/// As what it stands in a menu of the books' languages: one without all books, such as Thai, as the one that stands in for it.
static KivBaseLanguage Offered(KivBaseLanguage language) {
    const auto database = Resource::LanguageDatabase();
    const auto found = std::ranges::find(database->Database, language, &House::Database::Language::Value);
    return found == database->end() || found->Books ? language : database->FallBackLanguage;
}

void LanguageUtility::ChangeLanguage(KivBaseLanguage language) {
    const KivBaseLanguage present = MiniBookLanguage();
    if (ExceptTraditionalChinese(language) == ExceptTraditionalChinese(present) || language == Offered(present)) return;     // no choice: the books go on following the device
    if (language == Offered(CurrentLanguage())) language = CurrentLanguage();
    SetBookLanguage(language);
    Save();
    World::Get().resources.LookAnew();              // its voices may have come since the scene began
    OnChangeBookLanguage()();
}

void LanguageUtility::Save() { LanguageSaver::Instance().SaveData(); }

}
