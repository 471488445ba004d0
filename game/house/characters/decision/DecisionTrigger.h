#pragma once
#include "ActorState.h"

namespace KivoWorld::House {

/// A way out of a state. It stands at the state's object and works while the state is entered. This one opens at once.
class DecisionTrigger : public Component {
public:
    virtual void TriggerStart(ActorDecision&) {}
    virtual void ResetTrigger() {}
    /// Where it leads; null while it is closed. Asked once a frame: whoever else asks may use up a signal, or the time of a clock.
    virtual Ref<ActorState> TriggeredState() { return StateToEnter; }
    /// In no other trigger of this run.
    int InstanceID() const { return _instanceId; }

protected:
    void OnCreate() override;
    /// Throws unless the state is of the class.
    template <class T> void AssertState(const Ref<ActorState>& state) const {
        if (!dynamic_cast<T*>(state.Get())) ThrowWrongState(typeid(T));
    }
    template <class T> void AssertStateToEnter() const { AssertState<T>(StateToEnter); }

    Ref<ActorState> StateToEnter;

private:
    [[noreturn]] void ThrowWrongState(const std::type_info& expected) const;

    static inline int _made = 0;
    const int _instanceId = ++_made;

    BOOST_DESCRIBE_CLASS(DecisionTrigger, (Component), (), (StateToEnter), ())
};

}
