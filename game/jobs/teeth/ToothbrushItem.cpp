/*
 * Carries the brush through a job: paste runs onto the bristles, teeth report contact, and each
 * frame turns the brush a little towards the angle that was asked for. The effects need two things
 * at once, a tooth under the bristles and a hand that drags. Touch and the drag handlers therefore
 * both start and stop them, sharing the count in _touched.
 */
#include "ToothbrushItem.h"
#include "engine/data/Describe.h"
#include "engine/physics/Contact.h"
#include "game/playables/loop/HintSystem.h"
#include "game/presentation/effects/EffectController.h"
#include "game/presentation/sound/SoundTriggers.h"

namespace KivoWorld::Jobs {

COMPONENT(ToothbrushItem);
ASSET(ToothbrushPositionLibrary);

static constexpr float ALMOST_THERE = 1, SHAKE = 0.1f, SHAKE_TIME = 0.1f;

const ToothbrushAssets* ToothbrushPositionLibrary::GetAssetByTeethBrushState(ToothbrushState state) const {
    // The first entry for a state wins. The pointer leads into the library's own list, so it holds
    // only while that list stays unchanged.
    const auto found = std::ranges::find(_toothbrushDatas, state, &ToothbrushAssets::BrushState);
    return found == _toothbrushDatas.end() ? nullptr : &*found;
}

// Looks upwards from the collider that was touched, then accepts only the trigger collider, so
// that other colliders of the brush, such as the one for dragging, clean nothing.
Ref<ToothbrushItem> ToothbrushItem::Of(const Contact& contact) {
    const auto brush = contact.other.Object().GetAbove<ToothbrushItem>();
    return brush && brush->_triggerCollider == Ref(contact.other) ? brush : nullptr;
}

void ToothbrushItem::SetToothpaste(const ToothpasteData& data, const Handler<>& onComplete) {
    _brushingEffect->ReceiveColor(data.ToothpasteColor);
    _brushingEffect->ReceiveSecondColor(data.SeconSecondToothpasteColor);
    for (const auto& pieces : _brushingIngredient->Effect().Particles) pieces->art = {data.IngredientMaterial};
    _toothpaste->Object().SetActive(true);
    _toothpaste->SetFrameAssets(data.ToothpasteSVG);
    _toothpaste->DisplayFirstFrame();
    // Otherwise the handler of an earlier paste would be called again when this one is done.
    _toothpaste->RemoveAllOnCompleteListeners();
    _toothpaste->OnComplete.Add(onComplete);
    _toothpaste->Play();
}

void ToothbrushItem::SetTeethBrushState(ToothbrushState state) {
    if (_toothbrushState == state) return;
    _toothbrushState = state;
    // A state that the library doesn't know keeps the depth of the last one.
    if (const auto pose = _brushPositionLibrary->GetAssetByTeethBrushState(state)) _3DToothbrush->position.z = pose->BrushOffsetZ;
    if (state != ToothbrushState::AddToothpaste) _brushAnimator->On("Brush");
}

void ToothbrushItem::Set3DToothbrushAngle(const Angles& angle, bool immediately) {
    if (immediately) _3DToothbrush->rotation = angle;
    // An immediate turn also replaces a target that is still pending; the next update finds it
    // reached and clears it.
    if (immediately || !_targetAngle) _targetAngle = angle;
}

/// Also when it has left the tooth: from the edge it would hardly be seen.
void ToothbrushItem::OnUpdate() {
    if (!_targetAngle) return;
    const Vec3 target(*_targetAngle), now(_3DToothbrush->rotation);
    if (distance(now, target) < ALMOST_THERE) {
        _3DToothbrush->rotation = *std::exchange(_targetAngle, {});
        return;
    }
    // Covers a share of what is left, so it slows down near the end: at speed 5 a frame of 0.02
    // seconds takes a tenth. The limit of 1 keeps a long frame from overshooting.
    _3DToothbrush->rotation = now + (target - now) * std::min(1.0f, float(World::Get().time.delta) * _rotateSpeed);
}

void ToothbrushItem::AddHint() {
    const auto hints = Playables::HintSystem::Instance();
    if (!hints || !_dragHintPosition) return;
    hints->ClearHints();
    hints->AddHintDrag(_dragHintPosition, _dragCollider, 0);
}

void ToothbrushItem::OnDragStart(KivCommon::KivDrag& drag) {
    DraggableItem::OnDragStart(drag);
    // The bristles may have rested on a tooth before the brush was picked up, and then no new
    // contact comes to start the effects.
    if (_touched > 0) PlayBrushEffect();
    if (const auto hints = Playables::HintSystem::Instance()) hints->ClearHints();
}

void ToothbrushItem::OnDragEnd(KivCommon::KivDrag& drag) {
    DraggableItem::OnDragEnd(drag);
    if (_touched > 0) StopBrushEffect();                    // it lies there
    AddHint();
}

void ToothbrushItem::Touch(bool isTouching) {
    // Neighbouring teeth overlap in time: entering the second makes 2, leaving the first makes 1,
    // and the effects run on. An exit that was never counted stays at 0.
    _touched = std::max(0, _touched + (isTouching ? 1 : -1));
    if (isTouching && _touched == 1 && IsBeingDragged()) PlayBrushEffect();
    else if (_touched == 0) StopBrushEffect();
}

void ToothbrushItem::PlayBrushEffect() {
    _toothpaste->Object().SetActive(false);
    _foam->Object().SetActive(true);
    _brushingEffect->Play();
    _brushingIngredient->Play();
    _brushAnimator->speed = 1;
    _bzzzSound->TriggerMe();
    _shakingTweener.Kill();
    _shakingTweener = Shake(*_brushRoot, _brushRoot->position, Vec3(SHAKE, SHAKE, 0), SHAKE_TIME).Loop(Tween::ENDLESS);
}

void ToothbrushItem::StopBrushEffect() {
    _brushingEffect->Stop();
    _brushingIngredient->Stop();
    _brushAnimator->speed = 0;
    _bzzzSound->StopTrigger();
    _shakingTweener.Kill();
    // The shake may be stopped anywhere in its swing, so the root is put back to its resting
    // place.
    _brushRoot->position = Vec3(0);
}

void ToothbrushItem::OnDisable() {
    DraggableItem::OnDisable();
    // Forgets the teeth it touched, so that it doesn't foam at the next drag because of an old
    // count.
    if (std::exchange(_touched, 0) > 0) StopBrushEffect();
}

}
