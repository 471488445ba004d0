/*
 * Small components that act on objects as these are enabled, updated or disabled. One copies
 * another object's placement late in the frame, one makes and destroys a copy of a template, one
 * varies a child at random, and one ends a drag when a message arrives. What OnEnable makes or
 * registers in the generator and the drag canceller, OnDisable takes back.
 */
#include "Followers.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Presentation {

COMPONENT(TransformFollower);
COMPONENT(ChangeSize);
COMPONENT(SceneObjectGenerator);
COMPONENT(ClippedRandomizer);
COMPONENT(CancelDraggableWithEvent);

void TransformFollower::OnLateUpdate() {
    if (!_target) return;
    if (_followPosition) Object().SetWorldPosition(_target->WorldPosition());
    if (_followRotation) Object().SetWorldRotation(_target->WorldRotation());
    // The scale is copied as the target's own, not the world's, so different parents can still
    // make the two differ in size.
    if (_followScale) Object().scale = _target->scale;
}

void SceneObjectGenerator::CreateInstance() {
    // A copy that is still there is kept, so a second call makes no twin; one that is already
    // ending counts as gone.
    if (!_instance || _instance->IsEnding()) _instance = _prefab->Instantiate(&Object());
}

void SceneObjectGenerator::DestroyInstance() {
    if (_instance) _instance->Destroy();
    _instance = nullptr;
}

void ClippedRandomizer::SetEntry(std::string asset, Ref<KivCommon::SoundInfo> sound) {
    _render->art = std::move(asset);
    _onPop = sound;
}

void ClippedRandomizer::SetScaleOffset(float min, float max, float offset) {
    _child->scale = Vec3(The<Random>().Between(min, max));
    // The offset is added to the present position, so each further call moves the child on.
    _child->position += ToQuat(_child->rotation) * Vec3(offset);
}

void ClippedRandomizer::SetRotation(float min, float max) {
    Angles angles = ToAngles(_child->WorldRotation());
    angles.z = The<Random>().Between(min, max);
    _child->SetWorldRotation(ToQuat(angles));
}

void ClippedRandomizer::OnEnable() {
    if (_onPop) SoundManagerGame::PlaySfx(_onPop, Object());
}

using Core::Messaging::MessageCenter;

void CancelDraggableWithEvent::OnEnable() {
    MessageCenter::Instance().AddUniqueEventListener(_clickId, this, &CancelDraggableWithEvent::OnEventFire);
}
void CancelDraggableWithEvent::OnDisable() {
    MessageCenter::Instance().RemoveEventListener(_clickId, this, &CancelDraggableWithEvent::OnEventFire);
}
void CancelDraggableWithEvent::OnEventFire() {
    if (_drag->State() == KivCommon::KivDrag::DragState::Dragging) _drag->ForceStopDragging();
}

}
