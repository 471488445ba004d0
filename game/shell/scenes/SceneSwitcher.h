#pragma once
#include "Scene.h"
#include "engine/core/World.h"

namespace KivoWorld::Core::SceneManagment {

/// Changes the scene, behind the loading screen that KwLoader::UseLoaderType() chooses.
class SceneSwitcher {
public:
    /// Does nothing while the loader still works for the last switch. 'animated' asks for its frame animation.
    static void SwitchScene(SceneID sceneID, bool animated = false);
    /// No load can be given up half way, so this one has to wait for its turn too.
    static void ForceSwitchScene(SceneID sceneID) { SwitchScene(sceneID); }

    /// Whether any switch of this run has begun.
    static bool SwitchedBefore() { return The<SceneSwitcher>()._switchedBefore; }
    /// Seconds that the next switch waits before the old scene is covered.
    static float& AdditionalFadeTime() { return The<SceneSwitcher>()._additionalFadeTime; }
    /// Of the running switch, or of the last.
    static const std::string& SwitchSceneName() { return The<SceneSwitcher>()._switchSceneName; }
    /// The root of an open scene; null if it has none.
    static Ref<IScene> GetCurrentScene(const std::string& sceneName);

private:
    /// The loader calls it when the target is in memory, or could not be brought.
    static void SetupNewScene();
    static Routine ReturnToTitle();

    bool _switchedBefore = false;
    float _additionalFadeTime = 0;
    std::string _switchSceneName;
};

/// Carries one value of a type into the next scene.
template <class T> class SceneArgs {
public:
    static T& Args() { return The<SceneArgs>()._args; }

private:
    T _args{};
};

}
