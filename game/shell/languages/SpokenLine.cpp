/*
 * Looks for a line's .ogg in the folder of each spoken language in turn; the name is returned
 * without its extension, as Load is given it.
 */
#include "SpokenLine.h"

namespace KivoWorld::Core::Localization {

std::string SpokenFile(const std::string& line) {
    for (const KivBaseLanguage language : LanguageUtility::SpokenLanguages())
        if (const std::string file = "speech/" + ToText(language) + "/" + line; World::Get().resources.Has(file + ".ogg")) return file;
    return "";
}

Ref<AudioClip> SpokenLine(const std::string& line) {
    const std::string file = SpokenFile(line);
    return file.empty() ? Ref<AudioClip>() : World::Get().Load<AudioClip>(file);
}

}
