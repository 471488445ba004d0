#pragma once
#include "MessageID.h"
#include "engine/data/Thing.h"

namespace KivoWorld::Core::Messaging {

/// A message as scenes and assets hold it, ready to be sent.
struct MessageBundle {
    Messaging::MessageID MessageID = Messaging::MessageID::None;
    Ref<Tracked> UserData;                              ///< what goes with it: an object, a template or an asset
    BOOST_DESCRIBE_CLASS(MessageBundle, (), (MessageID, UserData), (), ())
};

class ScriptableMessageBundle : public Asset {
public:
    MessageBundle Bundle;
    BOOST_DESCRIBE_CLASS(ScriptableMessageBundle, (), (Bundle), (), ())
};

}
