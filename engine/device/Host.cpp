#include "Host.h"
#include "engine/data/Value.h"
#include "engine/data/Writer.h"
#include <cstdlib>

// Made at first use, because initialisers such as HAS_VERSION fill it in no fixed order between
// source files.
static auto& StandIns() { static std::map<std::string, HostObject> all; return all; }

[[maybe_unused]] static const bool HAS_VERSION = Host::StandIn("android.os.Build$VERSION", [](const std::string& field, const auto&) -> HostValue {
    if (field == "SDK_INT") return 33;
    return {};
});

// The first match wins in both directions, so "Norwegian" becomes nb, not nn or no.
static constexpr struct { std::string_view code, name; } LANGUAGES[] = {
    {"zh", "Chinese"}, {"da", "Danish"}, {"nl", "Dutch"}, {"en", "English"}, {"fi", "Finnish"}, {"fr", "French"}, {"de", "German"},
    {"id", "Indonesian"}, {"it", "Italian"}, {"ja", "Japanese"}, {"ko", "Korean"}, {"nb", "Norwegian"}, {"nn", "Norwegian"},
    {"no", "Norwegian"}, {"pl", "Polish"}, {"pt", "Portuguese"}, {"ru", "Russian"}, {"es", "Spanish"}, {"sv", "Swedish"}, {"th", "Thai"},
    {"tr", "Turkish"},
    // These the system knows as English and Chinese of some country.
    {"en_GB", "EnglishGB"}, {"en_AU", "EnglishAU"}, {"zh_CN", "ChineseSimplified"}, {"zh_TW", "ChineseTraditional"}};

/// What the system's settings say, without the encoding: "de_DE.UTF-8" is "de_DE".
static std::string SystemLocale() {
    // The first variable that is set and not empty decides, so LC_ALL outranks LANG.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value) {
            const std::string locale(value, std::string_view(value).find_first_of(".@"));
            return locale == "C" || locale == "POSIX" ? "en" : locale;
        }
    return "en";
}

Host::Host() : locale(SystemLocale()), classes(StandIns()) {}

std::string Host::Language() const {
    // "en_GB" is cut to "en" and gives "English". The entries with a country therefore serve only
    // SetLanguage.
    const std::string_view code = std::string_view(locale).substr(0, locale.find_first_of("_-"));
    for (const auto& language : LANGUAGES)
        if (language.code == code) return std::string(language.name);
    return {};
}

void Host::SetLanguage(const std::string& language) {
    // Stays if the table has no such name: the text is then taken as a locale.
    locale = language;
    for (const auto& known : LANGUAGES)
        if (known.name == language) { locale = known.code; return; }
}

HostValue Host::Call(const std::string& className, const std::string& member, const std::vector<HostValue>& arguments) const {
    const auto found = classes.find(className);
    if (found == classes.end()) throw std::runtime_error("the phone has no class '" + className + "'");
    return found->second(member, arguments);
}

void Host::Reply(std::string object, std::string operation, std::string text) {
    // The strings are copied since the caller has moved on when this runs. The object is looked up
    // only then, as it may be gone by that time.
    World::Get().Post([=] {
        const auto target = World::Get().Named(object);
        if (!target) return Log::Warning("nobody hears '" + operation + "'", object);
        CallByName(*target, operation, text);
    });
}

bool Host::StandIn(const std::string& className, HostObject object) { return StandIns().emplace(className, std::move(object)).second; }
