#pragma once
#include "engine/core/Component.h"

namespace KivoWorld::IceCream {

/// The ice-cream game. So far it is a place to come to, and to leave again by the message Glc_GotoSplashScreen.
class Glacimo : public Component {
public:
    void StartWorkFlow() {}

private:
    void OnCreate() override;
    void OnDestroy() override;
    void GoBackToSplashScreen();

    BOOST_DESCRIBE_CLASS(Glacimo, (Component), (), (), ())
};

}
