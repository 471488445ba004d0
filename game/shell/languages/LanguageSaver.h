#pragma once
#include "engine/core/World.h"
#include "framework/core/languages/KivBaseLanguage.h"

namespace KivoWorld::Core::Localization {

/// Keeps the language of the mini-books beside the child's progress.
class LanguageSaver {
public:
    static constexpr char FileName[] = "UserLanguage";
    struct LocalizationSave {
        KivBaseLanguage Language{};                 ///< written only: the game always speaks the device's
        KivBaseLanguage BookLanguage{};
        BOOST_DESCRIBE_CLASS(LocalizationSave, (), (Language, BookLanguage), (), ())
    };

    LanguageSaver();
    ~LanguageSaver();
    static LanguageSaver& Instance() { return The<LanguageSaver>(); }

    const LocalizationSave& CachedGameData() const { return _cachedGameData; }
    void SaveData();

private:
    LocalizationSave _cachedGameData;
    struct Storage;
    std::unique_ptr<Storage> _dataStorage;
};

}
