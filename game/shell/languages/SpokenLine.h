#pragma once
#include "LanguageUtility.h"
#include "engine/sound/AudioClip.h"

namespace KivoWorld::Core::Localization {

/// Where "speech/LANGUAGE/LINE" lies in the game's language, else in the one that stands in for it: its clip, and its SpokenText. Empty
/// if nobody speaks it.
std::string SpokenFile(const std::string& line);

/// The recording of such a line; null if there is none.
Ref<AudioClip> SpokenLine(const std::string& line);

/// Of a folder with one data file a language the game's, else that of the language that stands in for it.
template <class T> T& DataOfLanguage(const std::string& folder) {
    for (const KivBaseLanguage language : LanguageUtility::SpokenLanguages())
        if (const std::string file = folder + "/" + ToText(language); World::Get().resources.Has(file + ".json")) return World::Get().Load<T>(file);
    throw std::runtime_error(folder + " has nothing for " + ToText(LanguageUtility::FeedbackLanguage()));
}

}
