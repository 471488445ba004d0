/*
 * Makes a new object below the world's root, named after the type, with the component on it.
 */
#include "Singleton.h"
#include "engine/core/Type.h"

namespace KivoWorld::Core::Base {

Component* MakeSingleton(const std::type_info& type) {
    World& world = World::Get();
    SceneObject& object = world.MakeObject(world.Root(), "_singleton_" + Type::Of(type).name);
    return &object.Add(type);
}

}
