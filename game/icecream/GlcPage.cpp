#include "GlcPage.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::IceCream {

using namespace Core::Messaging;

SceneObject& GlcPage::Open(const SceneObject& prefab, SceneObject& parent) {
    Close();
    _isOpen = true;
    _gamePauseHelper.PauseGame();
    if (const auto hints = Playables::HintSystem::Instance()) hints->DoTouch();       // no hand in a photo
    MessageCenter::Instance().TriggerEvent(MessageID::DES_HideBackButton, nullptr, MessageReceiverID::DES_MESSAGE);
    _page = prefab.Instantiate(&parent);
    return *_page;
}

void GlcPage::Close() {
    if (!std::exchange(_isOpen, false)) return;
    _gamePauseHelper.ResumeGame();
    if (_page) _page->Destroy();
    MessageCenter::Instance().TriggerEvent(MessageID::DES_ShowBackButton, nullptr, MessageReceiverID::DES_MESSAGE);
}

}
