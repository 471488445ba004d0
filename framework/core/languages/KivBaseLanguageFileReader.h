#pragma once
#include "KivBaseLanguage.h"
#include "engine/core/World.h"

/// Reads a module's translations: MODULE/Language/LANGUAGE.po, and beside it MODULE/LanguageCustom/ for texts of this game's own. In
/// both, PlatformSpecific/PLATFORM/LANGUAGE.po replaces single texts. Only an msgid line and the msgstr line behind it count.
class KivBaseLanguageFileReader : public Tracked {
public:
    using Dictionary = std::map<std::string, std::string>;
    struct ModuleTexts { Dictionary main, custom; };
    /// Gets nothing where there is no main file.
    using Completion = std::function<void(const std::string& moduleKey, KivBaseLanguage language, const std::optional<ModuleTexts>& texts)>;
    using Tell = std::function<void(std::string problem)>;

    /// The completion comes some frames later. Ask once at a time for a module.
    void ReadLanguageFile(const std::string& moduleKey, KivBaseLanguage language, Completion OnComplete);
    bool IsReadingLanguageFile(const std::string& moduleKey) const { return _reading.contains(moduleKey); }

    /// Whether it may be such a file at all.
    static bool HasTexts(std::string_view text);
    /// Passes over broken entries and repeated ids, and tells of each.
    static Dictionary ParseLanguageText(std::string_view text, const Tell& tell);
    static Dictionary ParsePlatformAndGlobalLanguageText(std::string_view platformText, std::string_view globalText, const Tell& tell);

private:
    Routine Read(std::string moduleKey, KivBaseLanguage language, Completion OnComplete);

    std::set<std::string> _reading;
};
