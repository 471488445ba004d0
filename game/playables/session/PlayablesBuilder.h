#pragma once
#include "engine/core/World.h"

namespace KivoWorld::Playables {

/// Makes running mini-games of their templates.
class PlayablesBuilder {
public:
    using Callback = std::function<void(Ref<SceneObject> game)>;

    explicit PlayablesBuilder(Ref<SceneObject> gameRootTransform) : _gameRootTransform(std::move(gameRootTransform)) {}

    /// Hands over what has become of it: null if the template is missing or broken.
    void BuildMinigame(const std::string& path, const Callback& built) const;
    /// With its first level loaded.
    Ref<SceneObject> InstantiateAndInitializeMinigame(Ref<SceneObject> minigame) const;

private:
    Ref<SceneObject> _gameRootTransform;
};

}
