#pragma once
#include "engine/core/SceneObject.h"

/// Small changes of an object's place. Without "Local" in the name it is the place in the world. They return the new value.
namespace KivoWorld::Core::Helpers::Extensions::TransformExtensions {

/// Whether it stands on the left of the other.
bool IsOnLeftOrRight(const SceneObject& object, const SceneObject& compared);

/// One step towards that x, at most 'speed' long. Returns where it leads in the end.
Vec3 LocalMoveTowardX(SceneObject& object, float x, float speed);
/// One frame's step towards the target, at 'speed' a second, without change of depth. Returns where it leads in the end.
Vec3 MoveTowardTarget2D(SceneObject& object, const Vec3& target, float speed);

Vec3 ChangeLocalX(SceneObject& object, float x);
Vec3 ChangeLocalY(SceneObject& object, float y);
Vec3 ChangeX(SceneObject& object, float x);
Vec3 ChangeY(SceneObject& object, float y);
Vec3 ChangeZ(SceneObject& object, float z);
Vec3 OffsetX(SceneObject& object, float x);
Vec3 OffsetY(SceneObject& object, float y);
Vec3 OffsetZ(SceneObject& object, float z);
Vec3 ChangeLocalPosition(SceneObject& object, float x, float y, float z);
Vec3 ChangePosition(SceneObject& object, float x, float y, float z);
Vec3 ChangeLocalScaleX(SceneObject& object, float x);
Vec3 ChangeLocalScaleY(SceneObject& object, float y);

void ResetLocalPosition(SceneObject& object);
/// To the middle of the world, or of the parent; upright beside its parent, at its own size.
void ResetTransformation(SceneObject& object);
void ResetLocalTransformation(SceneObject& object);
/// Makes it that large in the world, whatever its parents' scales.
void SetLossyScale(SceneObject& object, const Vec3& scale);

}
