/*
 * Makes a message line for testers at creation and lets the test mode switch it, with both setters
 * ending in RefreshVisible so that their order does not matter.
 */
#include "DebugMessageTips.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBaseTestMode.h"

namespace KivoWorld::Presentation {

COMPONENT(DebugMessageTips);
COMPONENT(DebugMessageTipsControl);

void DebugMessageTips::OnCreate() {
    _control = World::Get().Template("DebugMessageTipsControl").Instantiate(&Object())->Get<DebugMessageTipsControl>();
    const auto testMode = KivBaseTestMode::Instance();
    testMode->OnTestModeToggled.Add(this, &DebugMessageTips::TestModeToggled);
    _control->SetVisible(testMode->IsEnabled());
    _control->SetMessage("");
}

void DebugMessageTipsControl::SetMessage(const std::string& message) {
    _messageText->Set(message);
    RefreshVisible();
}

void DebugMessageTipsControl::SetVisible(bool isVisible) {
    _isVisible = isVisible;
    RefreshVisible();
}

// Text set while the line is not allowed stays, and shows once SetVisible(true) comes.
void DebugMessageTipsControl::RefreshVisible() { _visualNode->SetActive(_isVisible && !_messageText->source.empty()); }

}
