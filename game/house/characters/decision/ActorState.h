#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

class ActorDecision;
class DecisionTrigger;

/// What a character is busy with. Each state has an object of its own below the character; one that stands below another is a part of
/// it. Triggers lead to others, the first open one wins. They stand beside it, or on objects that several states share.
class ActorState : public Component {
public:
    Event<> OnBeforeEnterCallback;

    /// Who entered it last.
    const Ref<ActorDecision>& Actor() const { return _actor; }
    const Ref<ActorState>& ParentState() const { return _parentState; }
    const std::vector<Ref<DecisionTrigger>>& Triggers() const { return _triggers; }
    /// The first trigger of a class; null if there is none.
    template <class T> Ref<T> GetTrigger() const {
        for (const auto& place : _triggersOn)
            if (const auto found = place->Get<T>()) return found;
        return nullptr;
    }
    /// The trigger that led away from here last.
    int LastTriggerInstanceID() const { return _lastTriggerInstanceID; }

    // For the one who changes states.
    void OnBeforeEnter(ActorDecision& actor);
    void OnBeforeExit();
    /// Once a frame while it is the innermost.
    virtual void ExecuteState();

protected:
    void OnCreate() override;
    virtual void OnEnter() {}
    virtual void OnExit() {}

private:
    Event<> _onEnterAction, _onExitAction;
    bool _doNotAllowDragging = false;
    std::vector<Ref<SceneObject>> _triggersOn;      // in this order; its own object if there is none

    std::vector<Ref<DecisionTrigger>> _triggers;
    Ref<ActorState> _parentState;
    Ref<ActorDecision> _actor;
    std::string _stateName;
    int _lastTriggerInstanceID = 0;

    BOOST_DESCRIBE_CLASS(ActorState, (Component), (), (), (_onEnterAction, _onExitAction, _doNotAllowDragging, _triggersOn))
};

/// A state that whoever leads to it hands something.
template <class T> class ActorStateArgs : public ActorState {
public:
    T Args{};
    BOOST_DESCRIBE_CLASS(ActorStateArgs, (ActorState), (), (), ())
};

}
