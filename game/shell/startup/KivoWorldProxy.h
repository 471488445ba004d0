#pragma once
#include "engine/core/Component.h"
#include "framework/core/modules/KivBaseGameProxy.h"

namespace KivoWorld::Core::StartUp {

/// The game, as the framework sees it: a module that is always ready.
class KivoWorldProxy : public Kiv::Base::KivBaseGameProxy {};

/// Lets scenes say that the game itself has the screen, so that no other module comes.
class KivoWorldMonobeviourProxy : public Component {
public:
    void SetOnScreen() { KivoWorldProxy::SetIsModuleOnScreen(true); }
    void UnsetFromScreen() { KivoWorldProxy::SetIsModuleOnScreen(false); }

private:
    void OnDestroy() override { UnsetFromScreen(); }

    BOOST_DESCRIBE_CLASS(KivoWorldMonobeviourProxy, (Component), (SetOnScreen, UnsetFromScreen), (), ())
};

}
