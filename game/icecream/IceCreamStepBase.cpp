/*
 * Leads a step from the camera's journey to its end. ApplyCamera prepares the step and starts the
 * tween, Ready opens the step on arrival, OnUpdate then holds the camera in place, and FinishStep
 * closes it once. Objects pass between steps through the item collector, hanging from the camera
 * meanwhile.
 */
#include "IceCreamStepBase.h"
#include "engine/data/Describe.h"
#include "game/jobs/runner/ItemCollector.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::IceCream {

using Jobs::ItemCollector;
BASE(IceCreamStepBase);

static constexpr float GROW_TIME = 0.35f, HALF_WIDTH = 6.4f, PATIENCE = 3;

void IceCreamStepBase::ApplyCamera(Camera& camera, const Handler<IceCreamStepBase&>& onCameraAlready) {
    _onCameraAlready = onCameraAlready;
    _onStepPrepare();
    OnStepPrepare();
    _cameraMoveTweener = MoveTo(camera.Object(), CameraPlace(), _convertTime).Ease(Ease::InOutQuad).OnDone(this, &IceCreamStepBase::Ready);
}

void IceCreamStepBase::Ready() {
    _isReady = true;
    _onStepReady();
    OnStepReady();
    if (_onCameraAlready) (*_onCameraAlready)(*this);
}

/// Nothing is to be seen left of the step.
Vec3 IceCreamStepBase::CameraPlace() const {
    Vec3 place = _cameraPosition->WorldPosition();
    // With the step at x 10 and a camera width of 8, x is at least 10 + 8 - 6.4 = 11.6; a place
    // further right is kept.
    place.x = std::max(place.x, Object().WorldPosition().x + Camera::Main()->width - HALF_WIDTH);
    return place;
}

/// The camera's place is another one when the window is turned.
void IceCreamStepBase::OnUpdate() {
    // Before Ready the tween moves the camera, and after the finish the next step may, so this
    // must not interfere then.
    if (_isReady && !_isFinished) Camera::Main()->Object().SetWorldPosition(CameraPlace());
}

void IceCreamStepBase::FinishStep() {
    // The flag is set before anything else runs, so a second call, even from OnBeforeStepFinish,
    // does nothing.
    if (std::exchange(_isFinished, true)) return;
    OnBeforeStepFinish();
    ShowHint(nullptr);
    OnStepFinish(*this);
}

void IceCreamStepBase::HoldSceneObjectAndKeepPosition(int id, SceneObject& object) {
    // World place and size are read before the object is queued and gets a new parent, then set
    // again under the camera.
    const Vec3 place = object.WorldPosition(), size = object.WorldScale();
    ItemCollector::Instance()->Enqueue(id, object);
    object.SetParent(Camera::Main()->Object());
    object.SetWorldPosition(place);
    object.SetWorldScale(size);
    object.SetActive(true);
}

Ref<SceneObject> IceCreamStepBase::TakeSceneObjectAndAttach(int id, SceneObject& parent, bool keepWorldPosition) {
    const auto object = ItemCollector::Instance()->DequeueAndAttachTo(id, parent, keepWorldPosition);
    if (object) object->SetActive(true);
    return object;
}

void IceCreamStepBase::ShowHint(Ref<Collider> thing, std::optional<Vec3> to) {
    const auto hints = Playables::HintSystem::Instance();
    if (!hints) return;
    // Old hints go first, so a null thing just removes them; FinishStep relies on this.
    hints->ClearHints();
    if (thing && to) hints->AddHintDrag(*to, thing, 0);
    else if (thing) hints->AddHintTap(thing);
}

void IceCreamStepBase::HintAtArrow(const SceneObject& arrow) {
    const auto hints = Playables::HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    hints->AddHintTap(arrow.GetBelow<Collider>(true), PATIENCE);
    hints->ResetTouchTime();
}

void IceCreamStepBase::Grow(SceneObject& object, float delay) {
    // The present scale is the goal, so the object must have its full size when this is called,
    // not be halfway through growing.
    const Vec3 size = object.scale;
    object.scale = Vec3(0);
    To<Vec3>(object, object.scale, size, GROW_TIME).Ease(Ease::OutBack).Delay(delay);
}

}
