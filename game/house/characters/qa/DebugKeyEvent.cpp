#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House::Qa {

/// A key for testers: in each frame in which they hold it, in test mode.
class DebugKeyEvent : public Component {
    void OnUpdate() override {
        if (The<Device>().IsHeld(_keyCode) && KivBaseTestMode::Instance()->IsEnabled()) _onKeyPressed();
    }

    Key _keyCode{};
    Event<> _onKeyPressed;

    BOOST_DESCRIBE_CLASS(DebugKeyEvent, (Component), (), (), (_keyCode, _onKeyPressed))
};
COMPONENT(DebugKeyEvent);

/// Tells all who hear its message.
class DebugMessage : public Component {
public:
    void Send() { Core::Messaging::MessageCenter::Instance().TriggerEvent(_messageID); }

private:
    Core::Messaging::MessageID _messageID{};

    BOOST_DESCRIBE_CLASS(DebugMessage, (Component), (Send), (), (_messageID))
};
COMPONENT(DebugMessage);

}
