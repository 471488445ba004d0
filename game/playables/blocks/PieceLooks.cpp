/*
 * Moves the outline of a child's polygon collider into that of its parent object.
 */
#include "PieceLooks.h"
#include "engine/physics/Shapes.h"

namespace KivoWorld::Playables {

bool PatchColliderShape(SceneObject& object, SceneObject& child) {
    const auto from = child.Get<PolygonCollider>(), to = object.Get<PolygonCollider>();
    if (!from || !to) return false;
    std::vector<Path> paths = from->Paths();
    // Corners are in the child's space; w = 1 makes its offset count too.
    const Matrix place = child.ToParent();
    for (Path& path : paths)
        for (Vec2& corner : path) corner = Vec2(place * Vec4(corner, 0, 1));
    to->SetPaths(std::move(paths));
    from->Destroy();
    return true;
}

}
