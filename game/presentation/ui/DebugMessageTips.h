#pragma once
#include "engine/text/Text.h"
#include "game/core/base/Singleton.h"

namespace KivoWorld::Presentation {

/// A line for testers, over the game. Hidden while it has nothing to say.
class DebugMessageTipsControl : public Component {
public:
    void SetMessage(const std::string& message);
    void SetVisible(bool isVisible);
    void RefreshVisible();

private:
    Ref<SceneObject> _visualNode;
    Ref<Text> _messageText;
    bool _isVisible = false;

    BOOST_DESCRIBE_CLASS(DebugMessageTipsControl, (Component), (SetMessage), (), (_visualNode, _messageText))
};

/// Shows it, from any code, in the test mode only.
class DebugMessageTips : public Core::Base::ComponentSingleton<DebugMessageTips> {
public:
    void SetMessage(const std::string& message) { if (_control) _control->SetMessage(message); }

private:
    void OnCreate() override;
    void TestModeToggled(bool isEnabled) { _control->SetVisible(isEnabled); }

    Ref<DebugMessageTipsControl> _control;

    BOOST_DESCRIBE_CLASS(DebugMessageTips, (Component), (), (), ())
};

}
