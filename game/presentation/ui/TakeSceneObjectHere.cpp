/*
 * Joins screen elements and the scene in both directions. TakeSceneObjectHere turns its own place
 * on screen into a point in the world and flies a thing there, while UiTargetPoint sends out its
 * world position by message. The latter repeats this only after a first SendUITargetPosition,
 * until it is disabled or the menu is hidden.
 */
#include "TakeSceneObjectHere.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Presentation {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(TakeSceneObjectHere);
COMPONENT(UiTargetPoint);

void TakeSceneObjectHere::Take(Ref<Tracked> userData) {
    const Ref thing = dynamic_cast<SceneObject*>(userData.Get());
    if (!thing) return Log::Error("Take was given something that is not a scene object", Object().Path());
    const auto seen = _uiCamera ? Vec2(_uiCamera->ToScreen(Object().WorldPosition())) : The<Stage>().ToPixels(Object(), Vec3(0));
    const auto camera = Camera::Main();
    if (!seen || !camera) return;
    const Ray ray = camera->RayAt(*seen);
    // Runs along the ray to the thing's own depth: from z -10 to z 5 with direction z 0.5 is 30.
    const float way = (thing->WorldPosition().z - ray.from.z) / ray.direction.z;
    // A ray level with that plane divides by zero, and a negative way lies behind the ray's start.
    if (!std::isfinite(way) || way < 0) return;
    _takingTween.Complete();
    _takingTween = Sequence(*thing).Append(MoveTo(*thing, ray.from + ray.direction * way, MOVING_DURATION))
        .Join(To(*thing, thing->scale, Vec3(0), SCALING_DURATION)).OnDone(this, &TakeSceneObjectHere::Received);
}

/// On its way out the menu asks for nobody any more.
void UiTargetPoint::OnCreate() { MessageCenter::Instance().AddUniqueEventListener(MessageID::House_HideGameMenu, this, &UiTargetPoint::OnDisable); }

void UiTargetPoint::OnLateUpdate() {
    if (_toldOn && *_toldOn != The<Stage>().size) SendUITargetPosition();
}

void UiTargetPoint::SendUITargetPosition() {
    _toldOn = The<Stage>().size;
    MessageCenter::Instance().TriggerEvent(MessageID::House_GameMenuTargetLocation, Object().WorldPosition());
}

}
