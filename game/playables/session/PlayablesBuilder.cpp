#include "PlayablesBuilder.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/assets/AssetLoader.h"

namespace KivoWorld::Playables {

void PlayablesBuilder::BuildMinigame(const std::string& path, const Callback& built) const {
    Core::ContentManagement::AssetLoader::Load<SceneObject>(path, [&](const Ref<SceneObject>& minigame) { built(InstantiateAndInitializeMinigame(minigame)); });
}

Ref<SceneObject> PlayablesBuilder::InstantiateAndInitializeMinigame(Ref<SceneObject> minigame) const {
    if (!minigame) return nullptr;
    const auto game = minigame->Instantiate(_gameRootTransform.Get());
    if (const auto controller = game->Get<MinigameController>()) {
        controller->Initialize();
        if (!controller->LoadLevel()) return nullptr;
    }
    return game;
}

}
