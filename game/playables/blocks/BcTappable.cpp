/*
 * Raises a tap event when a receiver reports a lifted touch that ended near its start while no
 * shared rest is running. One component follows the receiver on its own object while enabled,
 * another follows a list of receivers from its start to its destruction. Both end in the same
 * check, which begins the rest before it tells the listeners.
 */
#include "BcTappable.h"
#include "engine/draw/Camera.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Playables {

BASE(BcTappableBase);
COMPONENT(BcTappable);
COMPONENT(BcMultipleColliderTappable);
COMPONENT(TappableGlobalCoolDown);

void BcTappableBase::OnTouchAndRelease(KivRaycastHit hit) {
    // As the finger went over the screen: the camera may have followed it.
    const float depth = hit.camera->ToScreen(hit.worldPosition).z;
    // Both points use the same camera state and the depth of the hit, so only the finger's way
    // across the screen counts. A drift of exactly 0.5 is still a tap.
    const float drift = distance(hit.camera->ToWorld(hit.touch->touchPosition, depth), hit.camera->ToWorld(hit.touch->startPosition, depth));
    if (drift > MAX_TOUCH_OFFSET || !TappableGlobalCoolDown::IsReady()) return;
    TappableGlobalCoolDown::Use();
    OnTapAndReleaseEvent();
}

void BcTappableBase::Listen(KivRaycastReceiver& receiver) {
    // Removing first keeps a repeated call from subscribing twice, which would handle one release
    // twice.
    Forget(receiver);
    receiver.OnTouchAndRelease.Add(this, &BcTappableBase::OnTouchAndRelease);
}

void BcTappableBase::Forget(KivRaycastReceiver& receiver) {
    receiver.OnTouchAndRelease.Remove(this, &BcTappableBase::OnTouchAndRelease);
}

// One

void BcTappable::InitializeTap() {
    _receiver = Get<KivRaycastReceiver>();
    if (!_receiver) Log::Warning("no tap is felt without a KivRaycastReceiver", Object().Path());
    // An OnEnable before this found no receiver and did nothing, so the subscription is made up
    // for here.
    OnEnable();
}

void BcTappable::OnEnable() {
    if (!_receiver) return;                         // not begun yet
    OnDisable();
    Listen(*_receiver);
    if (const auto input = KivInput::Instance()) input->OnTouching.Add(this, &BcTappable::OnKivInputTouching);
}

void BcTappable::OnDisable() {
    if (!_receiver) return;
    Forget(*_receiver);
    if (const auto input = KivInput::Instance()) input->OnTouching.Remove(this, &BcTappable::OnKivInputTouching);
}

void BcTappable::AddHint() {
    if (const auto hints = HintSystem::Instance()) hints->AddHintTap(Get<Collider>());
}

// Several

void BcMultipleColliderTappable::InitializeTap() {
    for (const auto& receiver : _receiver) Listen(*receiver);
}

void BcMultipleColliderTappable::OnDestroy() {
    for (const auto& receiver : _receiver)
        if (receiver) Forget(*receiver);
}

// The rest

void TappableGlobalCoolDown::Use() {
    const auto coolDown = Present<TappableGlobalCoolDown>::Get();
    if (!coolDown) return;
    coolDown->_currentTime = TimeCd;
    coolDown->_ready = false;
}

void TappableGlobalCoolDown::OnUpdate() {
    // With frames of 0.25 seconds the rest goes 0.75, 0.5, 0.25, 0, and the fourth update ends it.
    if (!_ready) _ready = (_currentTime -= float(World::Get().time.delta)) <= 0;
}

}
