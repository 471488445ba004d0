#pragma once
#include "game/presentation/sound/VoSoundList.h"

namespace KivoWorld::Menu {

/// The names of all islands and items, spoken.
class MenuVoices : public Presentation::VoSoundList {
    void OnCreate() override;
    BOOST_DESCRIBE_CLASS(MenuVoices, (VoSoundList), (), (), ())
};

}
