/*
 * Turns the language and locale that the host reports into one of the framework's languages.
 * GetLanguage takes Chinese and English first, where the locale decides on the variant, and looks
 * other names up among those of the enum. A name it can't place ends as English, so callers need
 * no case for an unknown language.
 */
#include "KivBaseLanguage.h"
#include "engine/core/World.h"
#include "engine/device/Host.h"
#include "framework/core/log/KivLogger.h"
#include <boost/algorithm/string/case_conv.hpp>

static constexpr char languageCheckerLogTag[] = "<color=magenta>KivBaseLanguageChecker</color>";

/// "zh_Hant_TW" in small letters, whatever the system's language.
static std::string Locale() {
    std::string locale = The<Host>().locale;
    if (locale.empty()) KivLogger::Log(languageCheckerLogTag, "Unable to get Android locale string.");
    boost::to_lower(locale, std::locale::classic());
    return locale;
}

KivBaseLanguage KivBaseLanguageChecker::GetLanguage() {
    std::string language = The<Host>().Language();
    if (language.empty()) {
        KivLogger::Log(languageCheckerLogTag, "Unable to get Android language string.");
        // Goes on through the branch for English below, where the locale may still lead to
        // EnglishGB or EnglishAU.
        language = "English";
        KivLogger::Log(languageCheckerLogTag, "System language unknown. Setting language to: " + language + "\n");
    }
    if (language == "Chinese") {
        const std::string locale = Locale();
        // Script or region will do, wherever it stands: "zh_hant_hk" is traditional, while
        // "zh_hans_cn" and an empty locale are simplified.
        const bool isTraditional = std::ranges::any_of(std::array{"tw", "hk", "hant"}, [&](const char* part) { return locale.find(part) != locale.npos; });
        return isTraditional ? KivBaseLanguage::ChineseTraditional : KivBaseLanguage::ChineseSimplified;
    }
    if (language == "English") {
        const std::string locale = Locale();
        // Only the end counts, where the country stands: "en_in" gives EnglishGB, "en_nz"
        // EnglishAU, and "en_us" or an empty locale plain English.
        for (const char* country : {"gb", "ie", "in", "za", "sg"})
            if (locale.ends_with(country)) return KivBaseLanguage::EnglishGB;
        for (const char* country : {"au", "nz"})
            if (locale.ends_with(country)) return KivBaseLanguage::EnglishAU;
        return KivBaseLanguage::English;
    }
    if (const auto known = ParseEnum<KivBaseLanguage>(language, true)) return *known;
    KivLogger::Log(languageCheckerLogTag, "Unable to parse language string. Setting language to: English\n");
    return KivBaseLanguage::English;
}
