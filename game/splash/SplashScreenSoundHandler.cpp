/*
 * Starts the wind at this object when the scene starts, and plays the launch sound when the menu
 * is called.
 */
#include "SplashScreenSoundHandler.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Splash {

using namespace Core::Messaging;
COMPONENT(SplashScreenSoundHandler);

void SplashScreenSoundHandler::OnStart() {
    _soundPlayer->Play(_environmentWind, Object());
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_GotoMenu, this, &SplashScreenSoundHandler::PlayHatLaunch);
}

}
