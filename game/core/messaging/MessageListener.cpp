/*
 * Signs a component up for its one message, with the default id, when it is created.
 */
#include "MessageListener.h"
#include "MessageCenter.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::Messaging {

BASE(MessageListenerBase);
COMPONENT(MessageBasedEventTrigger);

// An override that leaves this call out never hears the message. Adding as unique keeps a second
// call from doubling the entry.
void MessageListenerBase::OnCreate() {
    MessageCenter::Instance().AddUniqueEventListener(_messageToListen, this, &MessageListenerBase::OnMessageReceived);
}
}
