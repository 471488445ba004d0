#pragma once
#include "engine/core/World.h"

namespace KivoWorld::Core::Helpers {

namespace PathHelper {
/// The part of a path below the last "Resources", without its ending; "" if there is none.
std::string GetResourcePath(const std::string& assetPath);
}

namespace ResourcesManager {
/// Null and a warning if it is missing or broken. Load<SceneObject> gives a template.
template <class T> Ref<T> Load(const std::string& path) {
    const Ref<T> asset = World::Get().TryLoad<T>(path);
    if (!asset) Log::Warning("Resources " + path + " could not be loaded correctly.");
    return asset;
}
/// Frees what is large and seldom needed. Who still has it finds nothing there from the next frame on.
inline void UnloadAsset(const Ref<Asset>& asset) { if (asset) World::Get().Unload(*asset); }
}

}
