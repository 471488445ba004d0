#pragma once
#include "engine/core/World.h"

namespace KivoWorld::Core::ContentManagement {

/// The one way by which games, jobs and pages get what the catalogue names by path.
class AssetLoader {
public:
    /// Hands it over before it returns; null and a warning if it is missing or broken. AssetLoader::Load<SceneObject> gives a template.
    template <class T> static void Load(const std::string& assetPath, const std::function<void(Ref<T>)>& callback) {
        callback(World::Get().TryLoad<T>(assetPath));
    }
};

}
