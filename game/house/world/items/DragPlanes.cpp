/*
 * Turns a finger's ray into the point that a dragged thing follows, on planes that differ in how
 * they limit it. A provider passes its plane to drags below it, and falls back to the scene's
 * default when it has none of its own.
 */
#include "DragPlanes.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/PhysicsExtensions.h"
#include "game/house/world/camera/CameraController.h"

namespace KivoWorld::House {

using namespace Core::Helpers::Extensions;

COMPONENT(DefaultKivPlane);
COMPONENT(ShownFloorPlane);
COMPONENT(DragPlaneProvider);
COMPONENT(KivDrag2DOnProvidedPlane);
COMPONENT(DragColliderPlane);

Vec3 ShownFloorPlane::Raycast(const Ray& ray) { return _camera->CurrentFloorLevel().FloorDragPlane()->Raycast(ray); }

Ref<KivPlane> DragPlaneProvider::DragPlane() const { return _dragPlane ? _dragPlane : World::Get().First<DefaultKivPlane>(); }

void KivDrag2DOnProvidedPlane::OnStart() {
    // Read once at the start; without a provider above, the drag is left as it is.
    if (const auto provider = Object().GetAbove<DragPlaneProvider>())
        Object().GetOrAdd<KivCommon::KivDrag2D>()->DragAreaController().fallbackPlane = provider->DragPlane();
}

Vec3 DragColliderPlane::Raycast(const Ray& ray) { return Vec3(PhysicsExtensions::ClampInto(*_dragPlaneArea, Meet(ray)), 0); }

}
