#pragma once
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/decision/DecisionTrigger.h"

namespace KivoWorld::House {

/// Opens once after something has happened that it hears of while its state is entered.
class SignalTrigger : public DecisionTrigger {
public:
    void TriggerStart(ActorDecision& actor) override;
    void ResetTrigger() override;
    Ref<ActorState> TriggeredState() override { return std::exchange(_isSignalled, false) ? StateToEnter : nullptr; }

protected:
    using MessageID = Core::Messaging::MessageID;

    void OnDestroy() override { ResetTrigger(); }
    /// Begins or ends to listen. There is an actor in both cases.
    virtual void Listen(bool /*isOn*/) {}
    /// Whether what came too late counts when the state is entered again.
    virtual bool RemembersSignal() const { return false; }
    /// A message to the trigger's actor.
    template <class T, class... Args> void Hear(bool isOn, MessageID message, T* self, void (T::*action)(Args...)) const {
        auto& bus = Core::Messaging::MessageCenter::Instance();
        if (isOn) bus.AddUniqueEventListener(message, self, action, Id());
        else bus.RemoveEventListener(message, self, action, Id());
    }

    Ref<ActorDecision> _actor;                      // null while its state is not entered
    bool _isSignalled = false;

private:
    Core::Messaging::MessageReceiverID Id() const;

    BOOST_DESCRIBE_CLASS(SignalTrigger, (DecisionTrigger), (), (), ())
};

/// A message to the actor, which carries nothing.
class MessageBasedTrigger : public SignalTrigger {
    void Listen(bool isOn) override { Hear(isOn, _messageToListen, this, &MessageBasedTrigger::OnMessageReceived); }
    bool RemembersSignal() const override { return true; }
    void OnMessageReceived() { _isSignalled = true; }

    MessageID _messageToListen = MessageID::None;

    BOOST_DESCRIBE_CLASS(MessageBasedTrigger, (SignalTrigger), (), (), (_messageToListen))
};

/// A message to the actor, whose argument goes on to the state.
template <class T> class MessageBasedWithArgTrigger : public SignalTrigger {
protected:
    explicit MessageBasedWithArgTrigger(MessageID message = MessageID::None) : _messageToListen(message) {}
    void Listen(bool isOn) override { Hear(isOn, _messageToListen, this, &MessageBasedWithArgTrigger::OnMessageReceived); }
    bool RemembersSignal() const override { return true; }

private:
    void OnMessageReceived(T argument) {
        dynamic_cast<ActorStateArgs<T>&>(*StateToEnter).Args = std::move(argument);
        _isSignalled = true;
    }

    MessageID _messageToListen;

    BOOST_DESCRIBE_CLASS(MessageBasedWithArgTrigger, (SignalTrigger), (), (), (_messageToListen))
};

}
