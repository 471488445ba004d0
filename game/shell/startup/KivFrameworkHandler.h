#pragma once
#include "game/shell/scenes/Scene.h"

namespace KivoWorld::Core::StartUp {

/// Starts the framework when the splash scene is created.
class KivFrameworkHandler : public Component {
    void OnCreate() override;
    void OnDestroy() override;
    void OnUtilitiesAndModulesInitialized();
    void OnInitialAccountModulesOutScreen() { Start(Announce()); }
    Routine Announce();

    Ref<SceneManagment::Scene> _startScene;
    Ref<SceneObject> _sounds;                       // silent until the settings are known

    BOOST_DESCRIBE_CLASS(KivFrameworkHandler, (Component), (), (), (_startScene, _sounds))
};

}
