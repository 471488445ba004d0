#pragma once
#include "common/sound/SoundPlayer.h"

namespace KivoWorld::Splash {

/// The wind on the title screen, and the sound with which the child leaves for the menu.
class SplashScreenSoundHandler : public Component {
    void OnStart() override;
    void PlayHatLaunch() { _soundPlayer->Play(_hatLaunch); }

    Ref<KivCommon::SoundPlayer> _soundPlayer;
    std::string _environmentWind, _hatLaunch;

    BOOST_DESCRIBE_CLASS(SplashScreenSoundHandler, (Component), (), (), (_soundPlayer, _environmentWind, _hatLaunch))
};

}
