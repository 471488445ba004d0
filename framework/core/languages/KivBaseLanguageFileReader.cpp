/*
 * Loads a module's translation files and parses them into dictionaries from id to translated text.
 * ReadLanguageFile starts the routine Read, which fetches up to four files, has a worker parse
 * them, waits for it and then calls the completion. Parsing goes line by line through TakeLine,
 * Quoted and Unescape, whose exceptions ParseLanguageText turns into reported problems, so one bad
 * entry doesn't cost the others. The same parser serves a rule that checks the assets.
 */
#include "KivBaseLanguageFileReader.h"
#include "engine/core/Workers.h"
#include "engine/data/Check.h"
#include "engine/text/Markup.h"
#include "framework/core/base/KivBaseRuntimePlatformHelper.h"
#include "framework/core/log/KivLogger.h"
#include "framework/core/tasks/KivBaseTask.h"
#include <boost/algorithm/string/predicate.hpp>
#include <glib.h>

static constexpr std::string_view LanguageFileDirectory = "Language/", LanguageFileCustomDirectory = "LanguageCustom/",
                                  LanguageFilePlatformSpecificDirectory = "PlatformSpecific/", LanguageFileExtension = ".po",
                                  PrefixMsgId = "msgid \"", PrefixMsgStr = "msgstr \"";

// The variable exists only so that its initialisation registers the rule.
[[maybe_unused]] static const bool ARE_CHECKED = AddAssetRule([](const auto& tell) {
    const Resources& resources = World::Get().resources;
    for (const std::string& file : resources.List("texts", std::string(LanguageFileExtension))) {
        const std::string text = *resources.Read(file);
        if (!KivBaseLanguageFileReader::HasTexts(text)) tell(file + ": no texts are in it");
        // Matches the folders Language and LanguageCustom alike; other files are only checked for
        // having texts at all.
        if (!boost::contains(file, "/Language")) continue;
        for (const auto& [id, words] : KivBaseLanguageFileReader::ParseLanguageText(text, [&](const std::string& problem) { tell(file + ": " + problem); }))
            if (boost::contains(Markup(words, true).text, "<")) tell(file + ": readers would see a tag of \"" + words + "\"");
    }
});

bool KivBaseLanguageFileReader::HasTexts(std::string_view text) { return text.find(PrefixMsgId) != text.npos; }

// Files

void KivBaseLanguageFileReader::ReadLanguageFile(const std::string& moduleKey, KivBaseLanguage language, Completion OnComplete) {
    // Marked before the task is made, so that IsReadingLanguageFile is true as soon as this
    // returns.
    _reading.insert(moduleKey);
    Kiv::Base::KivBaseTask(Read(moduleKey, language, std::move(OnComplete)), true);
}

// Key, language and completion are taken by value, since the routine goes on after the wait, when
// a caller's references may be gone.
Routine KivBaseLanguageFileReader::Read(std::string moduleKey, KivBaseLanguage language, Completion OnComplete) {
    const auto read = [&](std::string_view directory, const std::string& platform) {
        const std::string file = moduleKey + "/" + std::string(directory) + platform + ToText(language) + std::string(LanguageFileExtension);
        const auto text = World::Get().resources.Text(file);
        if (text && !HasTexts(*text)) Log::Warning("no texts are in " + file);
        return text;
    };
    using Platform = Kiv::Base::Runtime::KivBaseRuntimePlatformHelper;
    const std::string platform = std::string(LanguageFilePlatformSpecificDirectory) + Platform::GetTargetPlatformString() + "/";
    std::optional<ModuleTexts> texts;
    // Without the main file the other three aren't even looked for, and the completion gets an
    // empty optional.
    if (const auto main = read(LanguageFileDirectory, "")) {
        struct Parsing {
            std::string main, mainOfPlatform, custom, customOfPlatform;
            ModuleTexts texts;
            std::string problems;
            std::atomic<bool> isOver = false;
        };
        // Shared by the worker's job and the waiting routine, so it lives until both have let go
        // of it.
        const auto parsing = std::make_shared<Parsing>();
        parsing->main = *main;
        parsing->mainOfPlatform = read(LanguageFileDirectory, platform).value_or("");
        parsing->custom = read(LanguageFileCustomDirectory, "").value_or("");
        parsing->customOfPlatform = read(LanguageFileCustomDirectory, platform).value_or("");
        The<Workers>().Ask([parsing] {
            // The worker only gathers the problems; they are logged after the wait, in one message
            // for the module.
            const Tell tell = [&](const std::string& problem) { parsing->problems += "\n" + problem; };
            parsing->texts.main = ParsePlatformAndGlobalLanguageText(parsing->mainOfPlatform, parsing->main, tell);
            parsing->texts.custom = ParsePlatformAndGlobalLanguageText(parsing->customOfPlatform, parsing->custom, tell);
            // Must stay the last step: whoever sees this atomic flag as true also sees the texts
            // and problems written before it.
            parsing->isOver = true;
        });
        AWAIT(Until([parsing] { return parsing->isOver.load(); }));
        if (!parsing->problems.empty())
            KivLogger::LogWarning("<color=magenta>KivBaseLanguageFileReader</color>", "The language files of " + moduleKey + " have faults:" + parsing->problems);
        texts = std::move(parsing->texts);
    }
    // Has to come before the completion, which may ask for the same module again, as
    // KivBaseLanguageManager does for English. Erased afterwards, the mark of that new reading
    // would be lost.
    _reading.erase(moduleKey);
    OnComplete(moduleKey, language, texts);
}

// Texts

/// Up to a line feed, a carriage return or both.
static std::optional<std::string_view> TakeLine(std::string_view& text) {
    // Nothing means the end of the text, whereas an empty line gives an empty view; the loop in
    // ParseLanguageText relies on the difference.
    if (text.empty()) return std::nullopt;
    const std::size_t end = std::min(text.find_first_of("\r\n"), text.size());
    const std::string_view line = text.substr(0, end);
    // Skips two signs for "\r\n" and otherwise one, but never beyond the end when the last line
    // has no break.
    text.remove_prefix(std::min(end + (text.substr(end).starts_with("\r\n") ? 2 : 1), text.size()));
    return line;
}

static void Append(std::string& text, std::uint32_t sign) {
    // Six bytes are the most that g_unichar_to_utf8 writes; it adds no closing zero, so the count
    // it returns is needed.
    char bytes[6];
    text.append(bytes, std::size_t(g_unichar_to_utf8(sign, bytes)));
}

/// Reads this many digits, or up to as many if fewer will do.
static std::uint32_t TakeNumber(std::string_view& text, int base, std::size_t digits, bool orFewer = false) {
    std::uint32_t number = 0;
    // Stops at the first sign that is no digit of the base, or after the given number of digits.
    // With base 8 and three digits "1012" gives 65 and leaves "2".
    const auto [end, error] = std::from_chars(text.data(), text.data() + std::min(digits, text.size()), number, base);
    const std::size_t count = std::size_t(end - text.data());
    if (error != std::errc{} || (count < digits && !orFewer)) throw std::runtime_error("a number is too short");
    text.remove_prefix(count);
    return number;
}

/// Resolves backslashes as regular expressions do.
static std::string Unescape(std::string_view text) {
    // The two run side by side: a letter's place in the first is the place of its control sign in
    // the second, so "n" gives a line feed.
    static constexpr std::string_view LETTERS = "ntrfvaeb", SIGNS = "\n\t\r\f\v\a\x1B\b";
    std::string plain;
    while (!text.empty()) {
        const std::size_t next = std::min(text.find('\\'), text.size());
        plain += text.substr(0, next);
        text.remove_prefix(next);
        if (text.empty()) break;
        if (text.size() == 1) throw std::runtime_error("a backslash at the end");
        const char sign = text[1];
        if (sign >= '0' && sign <= '7') {
            // Drops the backslash alone, since the digit behind it belongs to the number. "\101"
            // gives 65, an A, and the mask keeps larger numbers within a byte: "\777" is 511 and
            // becomes 255.
            text.remove_prefix(1);
            Append(plain, TakeNumber(text, 8, 3, true) & 0xFF);
            continue;
        }
        text.remove_prefix(2);
        if (const std::size_t letter = LETTERS.find(sign); letter != LETTERS.npos) plain += SIGNS[letter];
        else if (sign == 'x') Append(plain, TakeNumber(text, 16, 2));
        else if (sign == 'u') {
            std::uint32_t code = TakeNumber(text, 16, 4);
            if (code >= 0xD800 && code < 0xDC00 && text.starts_with("\\u")) {          // the first half of a sign beyond 16 bits
                text.remove_prefix(2);
                code = 0x10000 + ((code - 0xD800) << 10) + (TakeNumber(text, 16, 4) - 0xDC00);
            }
            if ((code >= 0xD800 && code < 0xE000) || code > 0x10FFFF) throw std::runtime_error("half a sign");
            Append(plain, code);
        } else if (sign == 'c' && !text.empty() && (text[0] & 0x40)) {
            // Keeps the lower five bits, so "\cJ", 0x4A, becomes 10, a line feed.
            plain += char(text[0] & 0x1F);
            text.remove_prefix(1);
        } else if (std::isalnum(static_cast<unsigned char>(sign)) || sign == '_') throw std::runtime_error(std::string("unknown sign \\") + sign);
        else plain += sign;
    }
    return plain;
}

/// What stands between the prefix and the closing quote.
static std::string_view Quoted(std::string_view line, std::string_view prefix) {
    // A line as long as its prefix ends with the opening quote. In longer ones the last sign is
    // cut off as the closing quote without a look, so nothing may follow it.
    if (line.size() == prefix.size()) throw std::runtime_error("the closing quote is missing");
    return line.substr(prefix.size(), line.size() - prefix.size() - 1);
}

KivBaseLanguageFileReader::Dictionary KivBaseLanguageFileReader::ParseLanguageText(std::string_view text, const Tell& tell) {
    Dictionary all;
    while (const auto line = TakeLine(text)) {
        if (!line->starts_with(PrefixMsgId)) continue;
        // Takes the line behind the id out of the text whatever it holds; at the end of the text
        // it counts as empty.
        const std::string_view next = TakeLine(text).value_or("");
        try {
            const std::string_view id = Quoted(*line, PrefixMsgId);
            if (!next.starts_with(PrefixMsgStr)) continue;
            const std::string_view translated = Quoted(next, PrefixMsgStr);
            // Empty translations are left out, so that the text for all platforms or the id itself
            // can take their place. The first of two equal ids stays. Only the translation is
            // unescaped: ids are kept as written, backslashes included, and must be looked up that
            // way.
            if (!translated.empty() && !all.emplace(id, Unescape(translated)).second) throw std::runtime_error("the id comes twice");
        } catch (const std::runtime_error& problem) {
            tell(std::string(*line) + ": " + problem.what());
        }
    }
    return all;
}

KivBaseLanguageFileReader::Dictionary KivBaseLanguageFileReader::ParsePlatformAndGlobalLanguageText(std::string_view platformText, std::string_view globalText,
                                                                                                     const Tell& tell) {
    Dictionary all = ParseLanguageText(platformText, tell);
    // Moves over only ids that aren't there yet, so the platform's text wins. An id in both files
    // is no repetition and isn't reported.
    all.merge(ParseLanguageText(globalText, tell));
    return all;
}
