#pragma once
#include "common/input/KivRaycastReceiver.h"
#include "engine/canvas/BackKey.h"
#include "engine/motion/StateMachine.h"
#include "engine/physics/Contact.h"
#include "game/actions/Invokable.h"

/// What scenes of the ice-cream game are wired with.
namespace KivoWorld::IceCream {

using Actions = std::vector<Ref<Playables::Invokable>>;

/// Acts when something comes in or bumps against it, and when it leaves again.
class TriggerArea2D : public Component {
protected:
    virtual bool IsMeant(const Contact& contact) const = 0;

private:
    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;

    Actions _onEnter, _onLeave;

    BOOST_DESCRIBE_CLASS(TriggerArea2D, (Component), (), (), (_onEnter, _onLeave))
};

/// Meant are things with a tag: only triggers, or only solid ones.
class TagTriggerArea2D : public TriggerArea2D {
    bool IsMeant(const Contact& contact) const override;

    std::string _tagName;
    bool _isTrigger = false;

    BOOST_DESCRIBE_CLASS(TagTriggerArea2D, (TriggerArea2D), (), (), (_tagName, _isTrigger))
};

/// Meant are things with a component of this class.
class ExistCptTriggerArea2D : public TriggerArea2D {
    bool IsMeant(const Contact& contact) const override;

    std::string _componentName;

    BOOST_DESCRIBE_CLASS(ExistCptTriggerArea2D, (TriggerArea2D), (), (), (_componentName))
};

/// Ends what comes in, and leaves an effect in its place; of those only the newest stay.
class DestroyArea2D : public Component {
protected:
    virtual bool IsMeant(const SceneObject& object) const = 0;
    virtual void Prepare(SceneObject&, const SceneObject&) {}
    virtual void End(SceneObject& object) { object.Destroy(); }

private:
    void OnContactEnter(const Contact& contact) override { CheckDestroy(contact.other.Object()); }
    void OnContactStay(const Contact& contact) override { if (contact.isTrigger) CheckDestroy(contact.other.Object()); }
    void CheckDestroy(SceneObject& object);

    Ref<SceneObject> _effectPrefab;                         // a template
    std::uint8_t _maxEffectCount = 1;
    std::deque<Ref<SceneObject>> _instances;

    BOOST_DESCRIBE_CLASS(DestroyArea2D, (Component), (), (), (_effectPrefab, _maxEffectCount))
};

/// Meant are things with a component of this class.
class DestroyByCptNameArea2D : public DestroyArea2D {
    bool IsMeant(const SceneObject& object) const override;

    std::string _componentName;

    BOOST_DESCRIBE_CLASS(DestroyByCptNameArea2D, (DestroyArea2D), (), (), (_componentName))
};

/// Meant are balls of ice cream that nobody holds.
class DestroyBallArea2D : public DestroyArea2D {
    bool IsMeant(const SceneObject& object) const override;
    void Prepare(SceneObject& effect, const SceneObject& object) override;
    void End(SceneObject& object) override;

    BOOST_DESCRIBE_CLASS(DestroyBallArea2D, (DestroyArea2D), (), (), ())
};

/// Takes a ball of ice cream out of the hand that carries it there.
class RecycleIceCreamBallArea : public Component {
    void OnContactEnter(const Contact& contact) override;

    BOOST_DESCRIBE_CLASS(RecycleIceCreamBallArea, (Component), (), (), ())
};

/// The back key does something, unless something that was opened later takes it.
class AndroidBackButtonTrigger : public BackKey {
    void OnCreate() override { pressed.Add(this, &AndroidBackButtonTrigger::Trigger); }
    void Trigger() { _triggerEvent(); }

    Event<> _triggerEvent;

    BOOST_DESCRIBE_CLASS(AndroidBackButtonTrigger, (BackKey), (), (), (_triggerEvent))
};

class TouchTriggerInvokable : public Component {
    void OnCreate() override;
    void Touch(KivRaycastHit);
    void Release(KivRaycastHit);
    void TouchAndRelease(KivRaycastHit);

    Ref<KivRaycastReceiver> _raycast;
    Actions _onTouch, _onRelease, _onTouchAndRelease;

    BOOST_DESCRIBE_CLASS(TouchTriggerInvokable, (Component), (), (), (_raycast, _onTouch, _onRelease, _onTouchAndRelease))
};

/// Fires all other actions here and below that are not switched off.
class ActiveChildInvokable : public Playables::Invokable {
public:
    void InvokeAction() override;

private:
    BOOST_DESCRIBE_CLASS(ActiveChildInvokable, (Invokable), (), (), ())
};

/// Ends a step of the game that it stands in, if that is the present one.
class GlcFinishStepInvokable : public Playables::Invokable {
public:
    void InvokeAction() override;

private:
    int _stepIndex = 0;

    BOOST_DESCRIBE_CLASS(GlcFinishStepInvokable, (Invokable), (), (), (_stepIndex))
};

/// Sets a flag of one state machine: the one given, or else the first at or below the root, or below this object.
class AnimatorBooleanInvokable : public Playables::Invokable {
public:
    void InvokeAction() override;

private:
    Ref<StateMachine> _animator;
    Ref<SceneObject> _findRoot;
    std::string _booleanName;
    bool _paramater = false;

    BOOST_DESCRIBE_CLASS(AnimatorBooleanInvokable, (Invokable), (), (), (_animator, _findRoot, _booleanName, _paramater))
};

/// Sets parameters of all state machines at and below a node. A name left out sets nothing.
class ChildAnimatorInvokable : public Playables::Invokable {
public:
    void InvokeAction() override;

private:
    Ref<SceneObject> _rootNode;
    bool _fireTrigger = false, _changeBool = false, _changeInt = false, _changeFloat = false;
    std::string _triggerName, _boolName, _intName, _floatName;
    bool _boolValue = false;
    int _intValue = 0;
    float _floatValue = 0;

    BOOST_DESCRIBE_CLASS(ChildAnimatorInvokable, (Invokable), (), (),
        (_rootNode, _fireTrigger, _triggerName, _changeBool, _boolName, _boolValue, _changeInt, _intName, _intValue, _changeFloat, _floatName, _floatValue))
};

}
