#pragma once
#include "MessageID.h"
#include "engine/core/Component.h"
#include <deque>

namespace KivoWorld::Core::Messaging {

/// Turns messages into events of the scene file, in its own next update. It listens while it is switched on, to messages for
/// everybody and for DES_MESSAGE, and they carry an object or nothing. What came before it was switched off waits.
class MessageReceiver : public Component {
public:
    /// The object that came with the message.
    using OnMessageReceivedEvent = Event<Ref<Tracked>>;

    void OnMessageReceived(int index, Ref<Tracked> userData) const;

private:
    struct PendingEvent { int Index; Ref<Tracked> UserData; };
    /// Hears one of the messages, and knows which.
    struct Receiver : Tracked {
        MessageReceiver& owner;
        const int index;
        Receiver(MessageReceiver& owner, int index) : owner(owner), index(index) {}
        void Hear(Ref<Tracked> userData) { owner._pendingEvents.push_back({index, userData}); }
    };

    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override { receivers.clear(); }

    std::vector<MessageID> messageIDs;
    std::vector<OnMessageReceivedEvent> onMessageReceivedEvents;        // one for each message
    std::deque<PendingEvent> _pendingEvents;
    std::vector<std::unique_ptr<Receiver>> receivers;

    BOOST_DESCRIBE_CLASS(MessageReceiver, (Component), (), (), (messageIDs, onMessageReceivedEvents))
};

}
