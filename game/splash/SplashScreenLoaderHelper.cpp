/*
 * Waits for one message, slides the camera's height to that of the end point, and sends another
 * message when the tween is done.
 */
#include "SplashScreenLoaderHelper.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Splash {

using namespace Core::Messaging;
COMPONENT(SplashScreenLoaderHelper);

void SplashScreenLoaderHelper::Initialize() {
    MessageCenter::Instance().AddUniqueEventListener(MessageID::SplashScreen_StartMovingDownCamera, this, &SplashScreenLoaderHelper::MoveDown);
}

void SplashScreenLoaderHelper::MoveDown() {
    SceneObject& camera = _loaderCamera->Object();
    // A repeated message starts again from the present height, without two tweens pulling at the
    // camera.
    _cameraMoveTween.Kill();
    _cameraMoveTween = To(camera, camera.position.y, _cameraEndPoint->position.y, _introOutCameraDuration).OnDone([] {
        MessageCenter::Instance().TriggerEvent(MessageID::SplashScreen_CompletedMoveDownCamera);
    });
}

}
