/*
 * Turns contacts, touches and wired actions into effects on the ice-cream scene. The trigger areas
 * ask IsMeant() about a contact and then run their enter or leave actions, while the destroy areas
 * ask it about an object, put an effect in its place and end it. The Invokable classes sit at the
 * far end of such action lists and finish a game step or set parameters of state machines.
 */
#include "TriggerAreas.h"
#include "Glacimo.h"
#include "IceCreamBall.h"
#include "engine/core/Type.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "game/actions/InvokeExtensions.h"

namespace KivoWorld::IceCream {

using Playables::Invokable, Playables::InvokeExtensions::InvokeArray;
BASE(TriggerArea2D);
BASE(DestroyArea2D);
COMPONENT(TagTriggerArea2D);
COMPONENT(ExistCptTriggerArea2D);
COMPONENT(DestroyByCptNameArea2D);
COMPONENT(DestroyBallArea2D);
COMPONENT(RecycleIceCreamBallArea);
COMPONENT(AndroidBackButtonTrigger);
COMPONENT(TouchTriggerInvokable);
COMPONENT(ActiveChildInvokable);
COMPONENT(GlcFinishStepInvokable);
COMPONENT(AnimatorBooleanInvokable);
COMPONENT(ChildAnimatorInvokable);

// Compares the name of each component's own class, so the text must match exactly. The result is
// null if nothing matches, which the callers turn into false.
static Ref<Component> FindByName(const SceneObject& object, const std::string& name) {
    const auto all = object.GetAll<Component>();
    const auto found = std::ranges::find_if(all, [&](const auto& component) { return component->Class().name == name; });
    return found == all.end() ? nullptr : *found;
}

void TriggerArea2D::OnContactEnter(const Contact& contact) {
    if (IsMeant(contact)) InvokeArray(_onEnter);
}

void TriggerArea2D::OnContactExit(const Contact& contact) {
    if (IsMeant(contact)) InvokeArray(_onLeave);
}

// The same test filters enter and exit, and a collider that is switched off counts for neither.
bool TagTriggerArea2D::IsMeant(const Contact& contact) const {
    return contact.other.IsEnabled() && contact.other.isTrigger == _isTrigger && contact.other.Object().tag == _tagName;
}

bool ExistCptTriggerArea2D::IsMeant(const Contact& contact) const { return bool(FindByName(contact.other.Object(), _componentName)); }

// Enter and stay contacts both lead here, so an object that is already ending is passed over, or
// it would leave a second effect.
void DestroyArea2D::CheckDestroy(SceneObject& object) {
    if (object.IsEnding() || !IsMeant(object)) return;
    // The effect is made before End(), because Prepare() and the position still read from the
    // object.
    _instances.push_back(_effectPrefab->Instantiate(&Object(), [&](SceneObject& effect) { Prepare(effect, object); }));
    _instances.back()->SetWorldPosition(object.WorldPosition());
    // The oldest effects go first. With a limit of 1, a second effect makes two entries and the
    // front one is destroyed; with 0 even the new one goes at once.
    for (; _instances.size() > _maxEffectCount; _instances.pop_front())
        if (_instances.front()) _instances.front()->Destroy();
    End(object);
}

bool DestroyByCptNameArea2D::IsMeant(const SceneObject& object) const { return bool(FindByName(object, _componentName)); }

bool DestroyBallArea2D::IsMeant(const SceneObject& object) const {
    const auto ball = object.Get<IceCreamBall>();
    // Carriable balls are left to RecycleIceCreamBallArea. As trigger contacts are checked again
    // while they last, a ball that comes in carriable is caught here once it no longer is.
    return ball && !ball->IsCarriable();
}

/// It splashes in the ball's colour.
void DestroyBallArea2D::Prepare(SceneObject& effect, const SceneObject& object) {
    // IsMeant() has already found the ball, so it is used unchecked. Without a flavour or
    // particles the effect keeps the colour of its template.
    const auto flavour = object.Get<IceCreamBall>()->GetBaseLayerConfig();
    const auto drops = effect.Get<Particles>();
    if (flavour && drops) drops->color = flavour->ParticleColor;
}

void DestroyBallArea2D::End(SceneObject& object) { object.Get<IceCreamBall>()->FallDestroy(); }

void RecycleIceCreamBallArea::OnContactEnter(const Contact& contact) {
    const auto ball = contact.other.Get<IceCreamBall>();
    if (ball && ball->IsCarriable()) ball->Object().Destroy();
}

void TouchTriggerInvokable::OnCreate() {
    _raycast->OnTouch.Add(this, &TouchTriggerInvokable::Touch);
    _raycast->OnRelease.Add(this, &TouchTriggerInvokable::Release);
    _raycast->OnTouchAndRelease.Add(this, &TouchTriggerInvokable::TouchAndRelease);
}

void TouchTriggerInvokable::Touch(KivRaycastHit) { InvokeArray(_onTouch); }
void TouchTriggerInvokable::Release(KivRaycastHit) { InvokeArray(_onRelease); }
void TouchTriggerInvokable::TouchAndRelease(KivRaycastHit) { InvokeArray(_onTouchAndRelease); }

void ActiveChildInvokable::InvokeAction() {
    // The search also finds this action itself, and calling that would recurse without end.
    for (const auto& action : Object().GetAllBelow<Invokable>())
        if (action && action != Ref<Invokable>(this)) action->InvokeAction();
}

void GlcFinishStepInvokable::InvokeAction() {
    if (const auto game = Object().GetAbove<Glacimo>()) game->FinishCurrentStep(_stepIndex);
}

void AnimatorBooleanInvokable::InvokeAction() {
    if (const auto animator = _animator ? _animator : (_findRoot ? *_findRoot : Object()).GetBelow<StateMachine>()) animator->Set(_booleanName, _paramater);
}

void ChildAnimatorInvokable::InvokeAction() {
    for (const auto& animator : _rootNode->GetAllBelow<StateMachine>()) {
        if (_fireTrigger && !_triggerName.empty()) animator->On(_triggerName);
        if (_changeBool && !_boolName.empty()) animator->Set(_boolName, _boolValue);
        // Numbers are set as float, so 3 goes in as 3.0; whole numbers beyond 16777216 may be
        // rounded.
        if (_changeInt && !_intName.empty()) animator->Set(_intName, float(_intValue));
        if (_changeFloat && !_floatName.empty()) animator->Set(_floatName, _floatValue);
    }
}

}
