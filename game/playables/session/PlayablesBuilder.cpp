/*
 * Clones a loaded mini-game template under the root object and readies its controller, if it has
 * one, before the caller gets the clone.
 */
#include "PlayablesBuilder.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/assets/AssetLoader.h"

namespace KivoWorld::Playables {

void PlayablesBuilder::BuildMinigame(const std::string& path, const Callback& built) const {
    using Core::ContentManagement::AssetLoader;
    AssetLoader::Load<SceneObject>(path, [&](const Ref<SceneObject>& game) { built(InstantiateAndInitializeMinigame(game)); });
}

Ref<SceneObject> PlayablesBuilder::InstantiateAndInitializeMinigame(Ref<SceneObject> minigame) const {
    if (!minigame) return nullptr;
    const auto game = minigame->Instantiate(_gameRootTransform.Get());
    // A template without a controller still counts as built, and PlayablesController then merely
    // shows the exit button.
    if (const auto controller = game->Get<MinigameController>()) {
        controller->Initialize();
        if (!controller->LoadLevel()) return nullptr;
    }
    return game;
}

}
