#pragma once
#include "engine/core/World.h"

namespace KivoWorld::Core::ContentManagement {

/// The one way by which games, jobs and pages get what the catalogue names by path.
class AssetLoader {
public:
    static constexpr char NotImplementedMessage[] = "We are not caching in memory assets for the moment. Developers riskto forget unloading from memory. "
                                                    "To consider if it is really necessaryat this point.";

    /// Hands it over before it returns; null and a warning if it is missing or broken. AssetLoader::Load<SceneObject> gives a template. What is
    /// to stay in memory is refused: the world keeps what it needs.
    template <class T> static void Load(const std::string& assetPath, const std::function<void(Ref<T>)>& callback, bool keepInMemory = false) {
        if (keepInMemory) throw std::logic_error(NotImplementedMessage);
        callback(World::Get().TryLoad<T>(assetPath));
    }
    [[noreturn]] static void Unload(const std::string& /*assetPath*/) { throw std::logic_error(NotImplementedMessage); }
};

}
