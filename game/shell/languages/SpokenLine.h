#pragma once
#include "LanguageUtility.h"
#include "engine/sound/AudioClip.h"

namespace KivoWorld::Core::Localization {

/// Where "speech/LANGUAGE/LINE" lies in the game's language, else in the one that stands in for it: its clip, and its SpokenText. Empty
/// if nobody speaks it.
std::string SpokenFile(const std::string& line);

/// The recording of such a line; null if there is none.
Ref<AudioClip> SpokenLine(const std::string& line);

}
