#pragma once
#include "MessageID.h"
#include "engine/data/Asset.h"

class SceneObject;

namespace KivoWorld::Core::Messaging {

/// A message as scenes and assets hold it, ready to be sent.
struct MessageBundle {
    Messaging::MessageID MessageID = Messaging::MessageID::None;
    Ref<SceneObject> UserData;                          ///< an object or a template that goes with it
    BOOST_DESCRIBE_CLASS(MessageBundle, (), (MessageID, UserData), (), ())
};

class ScriptableMessageBundle : public Asset {
public:
    MessageBundle Bundle;
    BOOST_DESCRIBE_CLASS(ScriptableMessageBundle, (), (Bundle), (), ())
};

}
