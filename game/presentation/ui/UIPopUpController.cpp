/*
 * Keeps at most one pop-up shown and at most one template waiting. PopUp makes a copy at once, or
 * stores the template during a pause until Resume hands it back to PopUp. DestroyPopUp clears both
 * and makes room for the next.
 */
#include "UIPopUpController.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Presentation {

COMPONENT(UIPopUpController);

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;

void UIPopUpController::OnCreate() {
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_PausePopUp, this, &UIPopUpController::Pause);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_ResumePopUp, this, &UIPopUpController::Resume);
}

void UIPopUpController::Resume() {
    // The pause has to end first, or PopUp would only store the template again.
    _isPaused = false;
    if (_userData) PopUp(std::exchange(_userData, nullptr));
}

void UIPopUpController::PopUp(Ref<SceneObject> userData) {
    // While one is shown a second is refused, even during a pause.
    if (_contentObject) return Log::Error("Already had a popup... Do want more?", Object().Path());
    if (!_isPaused) _contentObject = userData->Instantiate(popUpRoot.Get());
    else if (_userData) Log::Error("There is already a popup waiting to be shown... Do want more?", Object().Path());
    else _userData = userData;
}

void UIPopUpController::DestroyPopUp() {
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_PausePopUp, this, &UIPopUpController::Pause);
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_ResumePopUp, this, &UIPopUpController::Resume);
    _isPaused = false;
    _userData = nullptr;
    if (_contentObject) _contentObject->Destroy();
    _contentObject = nullptr;
}

}
