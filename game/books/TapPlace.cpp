/*
 * Moves its object to the collider offset of its parent, once, on creation.
 */
#include "TapPlace.h"
#include "engine/data/Describe.h"
#include "engine/physics/Collider.h"

namespace KivoWorld::Books {

COMPONENT(TapPlace);

void TapPlace::OnCreate() { Object().position = Vec3(Object().Parent()->Get<Collider>()->Offset(), 0); }

}
