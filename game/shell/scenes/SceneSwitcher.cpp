#include "SceneSwitcher.h"
#include "KwLoader.h"
#include "engine/data/Enum.h"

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
    if (const auto root = GetCurrentScene(SwitchSceneName())) root->SetupScene();
    else Log::Error("The scene '" + SwitchSceneName() + "' can't be set up: it is missing, or no object at its top carries a Scene");
}

}
