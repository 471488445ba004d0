/*
 * Queues messages as they arrive and plays them as scene events in the component's update. For
 * each message id a small Receiver is signed up, which remembers its index and pushes that index
 * with the object into the shared queue. OnUpdate empties the queue in order of arrival, and the
 * index picks the event. Switching off destroys the Receivers, which ends the listening because
 * the center holds them weakly.
 */
#include "MessageReceiver.h"
#include "MessageCenter.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::Messaging {

COMPONENT(MessageReceiver);

void MessageReceiver::OnEnable() {
    for (std::size_t i = 0; i < messageIDs.size(); ++i) {
        // Each Receiver has its own allocation, so its address stays the same when the vector
        // grows; the center is given that address.
        receivers.push_back(std::make_unique<Receiver>(*this, int(i)));
        MessageCenter::Instance().AddEventListener(messageIDs[i], receivers.back().get(), &Receiver::Hear, MessageReceiverID::DES_MESSAGE);
    }
}

void MessageReceiver::OnUpdate() {
    // Runs until the queue is empty, so a message that an event sends back to this component is
    // still handled in the same update.
    while (!_pendingEvents.empty()) {
        // Copied and removed before the event runs: an event that throws is then not met again,
        // and one that queues more can't disturb the entry in use.
        const PendingEvent pending = _pendingEvents.front();
        _pendingEvents.pop_front();
        try {
            OnMessageReceived(pending.Index, pending.UserData);
        } catch (const std::exception& error) {
            // Only this entry is lost; the loop goes on with the next.
            Log::Error("Exception happens when handling message " + ToText(messageIDs[std::size_t(pending.Index)]) + "\n" + error.what(), Object().Path());
        }
    }
}

void MessageReceiver::OnMessageReceived(int index, Ref<Tracked> userData) const {
    // With three messages and two events, index 2 ends here, and OnUpdate logs it with the
    // message's name.
    if (index >= int(onMessageReceivedEvents.size())) throw std::out_of_range("it has no event");
    onMessageReceivedEvents[std::size_t(index)](userData);
}

}
