#pragma once
#include "engine/sound/AudioClip.h"

namespace KivoWorld::Core::Localization {

/// The recording of "speech/LANGUAGE/LINE" in the game's language, else in the one that stands in for it. Null if nobody speaks it.
Ref<AudioClip> SpokenLine(const std::string& line);

}
