#pragma once
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Splash {

/// Lowers the camera from the sky to the menu when it is told to, and says when it has arrived.
class SplashScreenLoaderHelper : public Component {
public:
    void Initialize();

private:
    void MoveDown();

    float _introOutCameraDuration = 1.7f;
    Ref<Camera> _loaderCamera;
    Ref<SceneObject> _cameraEndPoint;
    Tween _cameraMoveTween;

    BOOST_DESCRIBE_CLASS(SplashScreenLoaderHelper, (Component), (), (), (_introOutCameraDuration, _loaderCamera, _cameraEndPoint))
};

}
