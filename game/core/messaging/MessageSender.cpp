/*
 * Sends messages chosen in the scene through MessageCenter, on call or when an object changes its
 * state. Apart from SendNoParam, all ways lead through SendBundle, which passes the bundle's user
 * data as the one value. No receiver id is given, so listeners with any id are reached. Handlers
 * run inside the call, before it returns.
 */
#include "MessageSender.h"
#include "MessageCenter.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::Messaging {

ASSET(ScriptableMessageBundle);
COMPONENT(MessageSender);
COMPONENT(MessageSenderObjectStateReporter);

static void SendBundle(const MessageBundle& bundle) { MessageCenter::Instance().TriggerEvent(bundle.MessageID, bundle.UserData); }
// Lets the reporter's unset messages stay silent. MessageSender has no such check and sends None
// like any other message.
static void Report(const MessageBundle& bundle) {
    if (bundle.MessageID != MessageID::None) SendBundle(bundle);
}

// Carries no value at all, which differs from sending a null object: it fits handlers without
// parameters, while a MessageReceiver, whose Hear takes one object, needs one of the other calls.
void MessageSender::SendNoParam() { MessageCenter::Instance().TriggerEvent(messageID); }
void MessageSender::SendWithUserData(Ref<Tracked> object) { SendBundle({messageID, object}); }
// The asset must be set, as its bundle is read straight away. The sender's own message and object
// play no part here.
void MessageSender::SendWithBundle(Ref<ScriptableMessageBundle> messageBundle) { SendBundle(messageBundle->Bundle); }

void MessageSenderObjectStateReporter::OnCreate() { Report(onAwakeMessage); }
void MessageSenderObjectStateReporter::OnEnable() { Report(onEnableMessage); }
void MessageSenderObjectStateReporter::OnDisable() { Report(onDisableMessage); }

}
