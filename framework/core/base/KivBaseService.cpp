/*
 * Hangs each service under the world's root, finding its class from type_info alone.
 */
#include "KivBaseService.h"
#include "engine/core/Type.h"

namespace Kiv::Base {

Component& MakeService(const std::type_info& type) {
    World& world = World::Get();
    return world.MakeObject(world.Root(), Type::Of(type).name).Add(type);
}

}
