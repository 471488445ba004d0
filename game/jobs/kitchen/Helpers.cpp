/*
 * Small components for scenes, and the actor who follows the running block. MakeDraggable prepares
 * an object for dragging and leaves it to the caller to switch the drag on. SpawnActor keeps two
 * blocks, the current one and the one before it: a launch message moves him to the new block, and
 * the end of the camera's move switches the old one off.
 */
#include "Helpers.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Text.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/items/DragPlanes.h"
#include "game/jobs/runner/JobBlock.h"

namespace KivoWorld::Jobs {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(IncreaseSortingOrder);
COMPONENT(TapToRotate);
COMPONENT(TextCounter);
COMPONENT(ChangeItemSVG);
COMPONENT(SpawnActor);

Ref<KivCommon::KivDrag2D> MakeDraggable(SceneObject& object) {
    object.GetOrAdd<KivRaycastReceiver>();
    const auto drag = object.GetOrAdd<KivCommon::KivDrag2D>();
    object.GetOrAdd<House::KivDrag2DOnProvidedPlane>();
    drag->DragAreaController().dragOnPlane = true;
    drag->SetEnabled(false);
    return drag;
}

// The order grows after it is given out: from 0, three items get 0, 1 and 2.
void IncreaseSortingOrder::Increase(Ref<House::DraggableBase> item) { item->SetSortingLayerValueAndOrder(item->MaterialDepth(), item->GetSortingLayer(), _startSortingOrder++); }

void TapToRotate::OnEnable() { _receiver->OnTouchAndRelease.Add(this, &TapToRotate::Turn); }

void TapToRotate::OnDisable() {
    if (_receiver) _receiver->OnTouchAndRelease.Remove(this, &TapToRotate::Turn);
}

void TapToRotate::Turn(KivRaycastHit) {
    // The new turn starts from the angle reached so far. With a step of 20, a tap at 10 degrees on
    // the way to 20 ends at 30, not 40.
    KillTweens(*_transformToRotate);
    To<float>(*_transformToRotate, _transformToRotate->rotation.z, _transformToRotate->rotation.z + _rotStep, _rotDuration);
}

void TextCounter::OnCreate() {
    _count = _initialValue;
    _content->source = std::to_string(_count);
}

// At zero or below onDisappear fires in place of onChange, and again with each further call that
// stays there.
void TextCounter::Show(int count) {
    _count = count;
    _content->source = std::to_string(_count);
    (_count <= 0 ? onDisappear : onChange)();
}

void ChangeItemSVG::OnCreate() {
    if (!_cacheAessts.empty()) SetRender(Core::Helpers::Extensions::ListExtensions::RandomEntry(_cacheAessts));
}

void ChangeItemSVG::SetRender(const VectorImage& picture) { _svg->art = picture; }
void ChangeItemSVG::MakeDeepColor() { _svg->color = _deepColor; }

void ChangeItemSVG::SetColor(Color color) {
    color.a = _alpha;
    _svg->color = color;
}

// The cook

void SpawnActor::OnCreate() {
    MessageCenter::Instance().AddEventListener(MessageID::Jobs_Kitchen_LaunchKivo, this, &SpawnActor::LaunchBlock);
    if (_kivoPrefab) _kivo = _kivoPrefab->Instantiate(&Object());
}

void SpawnActor::LaunchBlock(Ref<BlockHasKivoTimeline> block) {
    if (_lastJobBlock) _lastJobBlock->OnBindTimelineTracks.Remove(this, &SpawnActor::OnBindTimelineTracks);
    // On the first launch _leftBlock becomes null, which LeaveLastBlock checks for.
    _leftBlock = std::exchange(_lastJobBlock, block);
    if (const auto job = block->Get<JobBlockInteger>()) job->OnPlaceCameraEndEvent.Add(this, &SpawnActor::LeaveLastBlock);
    block->OnBindTimelineTracks.Add(this, &SpawnActor::OnBindTimelineTracks);
    if (!_kivo) return;
    _kivo->SetParent(block->Object());
    // Places him in the new parent's space at once, without waiting for the next update.
    OnUpdate();
}

void SpawnActor::LeaveLastBlock() {
    if (_leftBlock) _leftBlock->Object().SetActive(false);
}

/// His place is another one when the window is turned.
void SpawnActor::OnUpdate() {
    if (_kivo && _lastJobBlock) _kivo->position = _lastJobBlock->KivoPosition()->position;
}

void SpawnActor::OnBindTimelineTracks(Ref<Director> director, Ref<Timeline>) {
    if (_kivo) director->Bind(_kivo->name, *_kivo);
}

}
