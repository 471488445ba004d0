/*
 * Turns the drag of an ingredient into one of three outcomes: an area takes it and the work table
 * uses it, a short quick drag counts as a tap, or it falls. StartDrag notes place and time,
 * EndDrag turns them into _isTap, and NotTaken reads that, so the end of a drag must be reported
 * before its failure.
 */
#include "IceCreamIngredient.h"
#include "IceCreamWorkTable.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "engine/physics/RigidBody.h"

namespace KivoWorld::IceCream {

COMPONENT(IceCreamIngredient);

void IceCreamIngredient::OnCreate() {
    const auto draggable = Get<IceCreamDraggable>();
    draggable->OnItemDragStart.Add(this, &IceCreamIngredient::StartDrag);
    draggable->OnItemDragEnd.Add(this, &IceCreamIngredient::EndDrag);
    draggable->OnTriggerAreaSuccessfulAction.Add(this, &IceCreamIngredient::TakenBy);
    draggable->OnTriggerAreaFailedAction.Add(this, &IceCreamIngredient::NotTaken);
}

void IceCreamIngredient::SetIngredientConfig(const IceCreamBaseLayerConfig& config, bool isNew) {
    _layerIngredientConfig = &config;
    config.VisualItem->Instantiate(&*_visualItemParent);
    _newSign->SetActive(isNew);
}

void IceCreamIngredient::FireOnAttach() {
    // The flag is set before the event goes out, so a listener that calls back in here doesn't
    // raise it again.
    if (!std::exchange(_hasBeedAttached, true)) OnAttach(*this);
}

void IceCreamIngredient::MoveToPosition(const Vec3& place, float duration, const Handler<IceCreamIngredient&>& onArrive) {
    KillTweens(Object());
    // The handler is captured by copy, since the caller's may be gone by the time of arrival.
    MoveTo(Object(), place, duration).OnDone([this, onArrive] { onArrive(*this); });
}

void IceCreamIngredient::StartDrag(House::DraggableBase&) {
    KillTweens(Object());
    const auto body = Get<RigidBody>();                 // it may have been caught as it fell
    // A body left dynamic would go on falling while the finger carries it.
    body->type = BodyType::Static;
    body->velocity = Vec2(0);
    _dragStartPosition = Object().WorldPosition();
    _dragStartTime = World::Get().time.now;
}

void IceCreamIngredient::EndDrag(House::DraggableBase&) {
    // Both limits must hold: 0.3 seconds and 2 units is a tap, 0.3 seconds and 4 units is not.
    _isTap = World::Get().time.now - _dragStartTime < INGREDIENT_TAP_TIME_SPAN_LIMIT &&
             distance(Object().WorldPosition(), _dragStartPosition) < INGREDIENT_TAP_DISP_SPAN_LIMIT;
}

/// Also with a quick flick.
void IceCreamIngredient::TakenBy(Ref<IceCreamActionArea> area) {
    if (const auto table = area ? area->Object().GetAbove<IceCreamWorkTable>() : nullptr) table->FakeApplyBaseLayerIngredient(*this);
}

void IceCreamIngredient::NotTaken() {
    // After a tap the body stays static, so the ingredient waits where it was let go until a
    // listener moves it.
    if (_isTap) OnTapped(*this);
    else Get<RigidBody>()->type = BodyType::Dynamic;
}

void IceCreamIngredient::OnUpdate() {
    // This is raised on each update below the limit; removing the ingredient is left to the
    // listeners.
    if (Object().WorldPosition().y < ICECREAM_BALL_DESTROY_Y) OnOutScreenDestroy(*this);
}

}
