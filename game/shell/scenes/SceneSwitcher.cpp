#include "SceneSwitcher.h"
#include "KwLoader.h"
#include "engine/data/Enum.h"
#include "engine/device/Device.h"

namespace KivoWorld::Core::SceneManagment {

void SceneSwitcher::SwitchScene(SceneID sceneID, bool animated) {
    if (KwLoader::IsLoading()) return;
    SceneSwitcher& now = The<SceneSwitcher>();
    now._switchedBefore = true;
    now._switchSceneName = ToText(sceneID);
    World::Get().Start(KwLoader::LoadScene(now._switchSceneName, animated, &SetupNewScene, std::exchange(now._additionalFadeTime, 0)));
}

Ref<IScene> SceneSwitcher::GetCurrentScene(const std::string& sceneName) {
    const auto top = World::Get().Scene(sceneName);
    if (!top) return nullptr;
    if (const auto root = top->Get<IScene>()) return root;
    for (const auto& child : top->Children())
        if (const auto root = child->Get<IScene>()) return root;
    return nullptr;
}

void SceneSwitcher::SetupNewScene() {
    const std::string& name = SwitchSceneName();
    if (const auto root = GetCurrentScene(name)) return root->SetupScene();
    Log::Error("The scene '" + name + "' can't be set up: it is missing, or no object at its top carries a Scene");
    World& world = World::Get();
    world.Close(name);
    if (std::ranges::any_of(world.Scenes(), [](const std::string& scene) { return bool(GetCurrentScene(scene)); })) return;             // the child goes on where it was
    if (name == ToText(SceneID::SplashScreen)) The<Device>().Quit("scenes/" + name + ".json can't be opened");
    else world.Start(ReturnToTitle());
}

Routine SceneSwitcher::ReturnToTitle() {
    AWAIT(Until([] { return !KwLoader::IsLoading(); }));
    KwLoader::UseLoaderType() = LoaderType::Generic;
    SwitchScene(SceneID::SplashScreen);
}

}
