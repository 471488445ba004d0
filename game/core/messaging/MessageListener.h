#pragma once
#include "MessageID.h"
#include "engine/core/Component.h"

namespace KivoWorld::Core::Messaging {

/// Hears one message, which carries nothing, from its creation to its end, also while it is switched off.
class MessageListenerBase : public Component {
protected:
    /// Call these first when you override them.
    void OnCreate() override;
    virtual void OnMessageReceived() {}

private:
    MessageID _messageToListen = MessageID::None;

    BOOST_DESCRIBE_CLASS(MessageListenerBase, (Component), (), (), (_messageToListen))
};

/// Makes an event of the scene file of a message.
class MessageBasedEventTrigger : public MessageListenerBase {
    void OnMessageReceived() override { _onMessageReceived(); }
    Event<> _onMessageReceived;

    BOOST_DESCRIBE_CLASS(MessageBasedEventTrigger, (MessageListenerBase), (), (), (_onMessageReceived))
};

}
