#pragma once
#include "engine/core/Type.h"
#include "engine/core/World.h"

namespace KivoWorld::Core::Helpers {

/// Parks components of one class with their objects, by the names of their templates. Parked ones stay active, but too small to be seen.
template <class T> class ObjectPool {
public:
    /// The one parked last, still below the pool, or a new one at the top of the scene: give it its parent and place.
    static Ref<T> PopFromPool(T& source) {
        auto& parked = The<State>().lists[source.Object().name];
        Ref<T> element;
        if (!parked.empty()) {
            element = parked.back();
            parked.pop_back();
        }
        return element && !element->IsEnding() ? element : source.Object().Instantiate()->template Get<T>();
    }
    static void PushToPool(T& element) {
        SceneObject& object = element.Object();
        object.SetParent(Root());
        object.position = Vec3(0);
        The<State>().lists[object.name].push_back(element);
    }
    static void Dispose(const T& source) {
        for (const Ref<T>& element : std::exchange(The<State>().lists[source.Object().name], {}))
            if (element) element->Object().Destroy();
    }

private:
    struct State {
        std::map<std::string, std::vector<Ref<T>>> lists;
        Ref<SceneObject> root;
    };
    /// Goes with its scene, and the next use makes a new one.
    static SceneObject& Root() {
        Ref<SceneObject>& root = The<State>().root;
        if (!root || root->IsEnding()) {
            root = World::Get().MakeObject(World::Get().Scene(), ClassName(typeid(T)) + "PoolContainer");
            root->scale = Vec3(0);
        }
        return *root;
    }
};

}
