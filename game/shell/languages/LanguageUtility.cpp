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

void LanguageUtility::ChangeLanguage(KivBaseLanguage language) {
    if (ExceptTraditionalChinese(language) == ExceptTraditionalChinese(MiniBookLanguage())) return;     // no choice: the books go on following the device
    SetBookLanguage(language);
    Save();
    OnChangeBookLanguage()();
}

void LanguageUtility::Save() { LanguageSaver::Instance().SaveData(); }

}
