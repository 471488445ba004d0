/*
 * Holds the stored languages in memory, starting from the device's language and replacing that
 * with the file's content if it can be loaded. Saving takes both values afresh from
 * LanguageUtility.
 */
#include "LanguageSaver.h"
#include "LanguageUtility.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/data/DataStorage.h"

namespace KivoWorld::Core::Localization {

struct LanguageSaver::Storage : DataManagement::DataStorage {};

LanguageSaver::LanguageSaver() : _dataStorage(std::make_unique<Storage>()) {
    // Asks the checker and not LanguageUtility, whose constructor itself reads this cache.
    _cachedGameData.Language = _cachedGameData.BookLanguage = KivBaseLanguageChecker::GetLanguage();
    _dataStorage->SetPath(Data::Manager::DataManager::DataPath() / FileName);
    if (const auto stored = _dataStorage->Load<LocalizationSave>()) _cachedGameData = *stored;
    if (_dataStorage->IsDamaged()) _dataStorage->Save(_cachedGameData);
}

LanguageSaver::~LanguageSaver() = default;

void LanguageSaver::SaveData() {
    _cachedGameData = {LanguageUtility::CurrentLanguage(), LanguageUtility::MiniBookLanguage()};
    _dataStorage->Save(_cachedGameData);
}

}
