#include "SpokenLine.h"
#include "LanguageUtility.h"

namespace KivoWorld::Core::Localization {

Ref<AudioClip> SpokenLine(const std::string& line) {
    for (const KivBaseLanguage language : LanguageUtility::SpokenLanguages()) {
        const std::string name = "speech/" + ToText(language) + "/" + line;
        if (World::Get().resources.Has(name + ".ogg")) return World::Get().Load<AudioClip>(name);
    }
    return nullptr;
}

}
