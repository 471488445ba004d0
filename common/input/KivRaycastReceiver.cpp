/*
 * Looks once, when the receiver is created, for a collider beside it; if none is there it logs an
 * error and goes on.
 */
#include "KivRaycastReceiver.h"
#include "engine/data/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/MeshCollider.h"

COMPONENT(KivRaycastReceiver);

void KivRaycastReceiver::OnCreate() {
    if (!Get<Collider>() && !Get<MeshCollider>()) Log::Error("Raycast receiver: " + Object().name + " needs a collider", Object().Path());
}
