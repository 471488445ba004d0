#pragma once
#include "MessageBundle.h"
#include "engine/core/Component.h"

namespace KivoWorld::Core::Messaging {

/// Sends its message when buttons or clips call it.
class MessageSender : public Component {
public:
    void SendNoParam();
    void Send() { SendWithUserData(userData); }
    void SendWithUserData(Ref<Tracked> userData);
    void SendWithBundle(Ref<ScriptableMessageBundle> messageBundle);

private:
    MessageID messageID = MessageID::None;
    Ref<Tracked> userData;

    BOOST_DESCRIBE_CLASS(MessageSender, (Component), (SendNoParam, Send, SendWithUserData, SendWithBundle), (), (messageID, userData))
};

/// Tells the others when its object comes to life, wakes up or falls asleep.
class MessageSenderObjectStateReporter : public Component {
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    MessageBundle onAwakeMessage, onEnableMessage, onDisableMessage;

    BOOST_DESCRIBE_CLASS(MessageSenderObjectStateReporter, (Component), (), (), (onAwakeMessage, onEnableMessage, onDisableMessage))
};

}
