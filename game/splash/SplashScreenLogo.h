/*
 * Declares a logo that leaves the listening to its base class and only adds the choice of drawing
 * and the shrinking.
 */
#pragma once
#include "engine/canvas/Picture.h"
#include "engine/motion/Tween.h"
#include "game/core/messaging/MessageListener.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Splash {

/// The game's name in its language. On its message it shrinks away.
class SplashScreenLogo : public Core::Messaging::MessageListenerBase {
    void OnCreate() override;
    void OnMessageReceived() override;

    VectorImage _englishSvg, _simplifiedChineseSvg, _traditionalChineseSvg;
    Ref<Picture> _logo;
    // Seconds from full size to nothing; it can be set from the scene's data.
    float _tweenDuration = 0.5f;

    BOOST_DESCRIBE_CLASS(SplashScreenLogo, (MessageListenerBase), (), (), (_englishSvg, _simplifiedChineseSvg, _traditionalChineseSvg, _logo, _tweenDuration))
};

}
