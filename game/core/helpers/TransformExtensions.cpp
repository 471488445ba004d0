/*
 * Moves, scales and resets scene objects, either by writing the local fields directly or through
 * SetWorldPosition. Setting one world axis is done as an offset from the present place, and both
 * step functions share Toward, which stops at the target.
 */
#include "TransformExtensions.h"
#include "engine/core/World.h"

namespace KivoWorld::Core::Helpers::Extensions::TransformExtensions {

// Never overshoots: from 0 to 10 a step of 4 gives 4, a step of 12 gives 10. The test for 0
// matters with a negative step, where the division would otherwise be by zero.
static Vec3 Toward(const Vec3& from, const Vec3& to, float step) {
    const float way = distance(from, to);
    return way <= step || way == 0 ? to : from + (to - from) * (step / way);
}

// Returns the place that was asked for; it is not read back from the object.
static Vec3 Put(SceneObject& object, const Vec3& place) {
    object.SetWorldPosition(place);
    return place;
}

bool IsOnLeftOrRight(const SceneObject& object, const SceneObject& compared) { return object.WorldPosition().x < compared.WorldPosition().x; }

// The step is not multiplied by the frame's time, unlike in MoveTowardTarget2D, so the caller has
// to scale it.
Vec3 LocalMoveTowardX(SceneObject& object, float x, float speed) {
    const Vec3 target(x, object.position.y, object.position.z);
    object.position = Toward(object.position, target, speed);
    return target;
}

Vec3 MoveTowardTarget2D(SceneObject& object, const Vec3& target, float speed) {
    // The end takes the object's own z, so depth neither changes nor uses up part of the step.
    const Vec3 place = object.WorldPosition(), end(target.x, target.y, place.z);
    object.SetWorldPosition(Toward(place, end, speed * float(World::Get().time.delta)));
    return end;
}

Vec3 ChangeLocalX(SceneObject& object, float x) { return ChangeLocalPosition(object, x, object.position.y, object.position.z); }
Vec3 ChangeLocalY(SceneObject& object, float y) { return ChangeLocalPosition(object, object.position.x, y, object.position.z); }
Vec3 ChangeLocalPosition(SceneObject& object, float x, float y, float z) { return object.position = {x, y, z}; }

// At x = 2, a wish for 5 becomes an offset of 3; the other two axes keep their world values.
Vec3 ChangeX(SceneObject& object, float x) { return OffsetX(object, x - object.WorldPosition().x); }
Vec3 ChangeY(SceneObject& object, float y) { return OffsetY(object, y - object.WorldPosition().y); }
Vec3 ChangeZ(SceneObject& object, float z) { return OffsetZ(object, z - object.WorldPosition().z); }
Vec3 OffsetX(SceneObject& object, float x) { return Put(object, object.WorldPosition() + Vec3(x, 0, 0)); }
Vec3 OffsetY(SceneObject& object, float y) { return Put(object, object.WorldPosition() + Vec3(0, y, 0)); }
Vec3 OffsetZ(SceneObject& object, float z) { return Put(object, object.WorldPosition() + Vec3(0, 0, z)); }
Vec3 ChangePosition(SceneObject& object, float x, float y, float z) { return Put(object, {x, y, z}); }

Vec3 ChangeLocalScaleX(SceneObject& object, float x) { return object.scale = {x, object.scale.y, object.scale.z}; }
Vec3 ChangeLocalScaleY(SceneObject& object, float y) { return object.scale = {object.scale.x, y, object.scale.z}; }

void ResetLocalPosition(SceneObject& object) { object.position = Vec3(0); }
void ResetTransformation(SceneObject& object) {
    ResetLocalTransformation(object);
    // Comes last, because under a parent away from the middle the local zero set before is not the
    // world's zero.
    object.SetWorldPosition(Vec3(0));
}
void ResetLocalTransformation(SceneObject& object) {
    object.position = Vec3(0);
    object.rotation = Vec3(0);
    object.scale = Vec3(1);
}

void SetLossyScale(SceneObject& object, const Vec3& scale) {
    // Read once before the loop, since each change of the local scale changes the world scale too.
    const Vec3 now = object.WorldScale();
    // The ratio corrects the local scale: own 3 under a parent of 2 is 6 in the world, so a wish
    // for 12 doubles own to 6. An axis near zero is divided by 1 instead.
    for (int axis = 0; axis < 3; ++axis) object.scale[axis] *= scale[axis] / (IsAbout(now[axis], 0) ? 1 : now[axis]);
}

}
