#pragma once
#include "GenericDatabase.h"
#include "engine/sound/AudioSource.h"
#include "framework/core/languages/KivBaseLanguage.h"

namespace KivoWorld::House::Database {

struct Language {
    KivBaseLanguage Value{};
    bool Enabled = false;
    bool Books = false;                             ///< all books are told in it: those of a country may only differ in some words
    std::string Name, Locale;                       ///< "Deutsch", "de"
    BOOST_DESCRIBE_CLASS(Language, (), (Value, Enabled, Books, Name, Locale), (), ())
};

/// The languages of texts and voices: English, and one for each file of assets/languages.
class LanguageDatabase : public ListGenericDatabase<Language> {
public:
    static constexpr char DB_NAME[] = "Language";

    KivBaseLanguage FallBackLanguage = KivBaseLanguage::English;      ///< for those that are not supported
    std::string CurentTag;                          ///< these are for tools that sort lines
    std::vector<std::string> Tags;
    Ref<AudioSource> UsedSource;

    /// Listed and enabled.
    bool SupportsLanguage(KivBaseLanguage language) const {
        const auto found = std::ranges::find(Database, language, &Language::Value);
        return found != Database.end() && found->Enabled;
    }

    std::optional<Names> ListEntryNames() const override { return NamesBy([](const auto& one) { return ToText(one.Value); }); }
    std::string ObjectName() const override { return DB_NAME; }

    BOOST_DESCRIBE_CLASS(LanguageDatabase, (ListGenericDatabase<Language>), (FallBackLanguage, CurentTag, Tags, UsedSource), (), ())
};

}
