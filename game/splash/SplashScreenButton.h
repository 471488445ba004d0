#pragma once
#include "game/presentation/widgets/UiButton.h"

namespace KivoWorld::Splash {

/// The title's button. Its click sounds, and then it does what others do.
class SplashScreenButton : public Presentation::UiButton {
    BOOST_DESCRIBE_CLASS(SplashScreenButton, (UiButton), (), (), ())
};

}
