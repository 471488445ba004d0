/*
 * Once the house UI is ready, offers the update pop-up and, failing that, asks for the feature
 * pop-up by message.
 */
#include "MainUiController.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/startup/UpdateAppTipsManager.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
COMPONENT(MainUiController);

void MainUiController::OnCreate() { MessageCenter::Instance().AddUniqueEventListener(MessageID::House_UI_Initialized, this, &MainUiController::Initialize); }

void MainUiController::Initialize() {
    // Offer comes first, so a shown update leaves the feature unseen for another visit;
    // UpdateFeaturePopUp stores the 1 that ends this.
    if (Core::StartUp::UpdateAppTipsManager::Offer(_updateAppPopUp) || !_isFirstFeaturePopUp || The<Settings>().Number(FEATURE_POP_UP)) return;
    MessageCenter::Instance().TriggerEvent(MessageID::DES_PopUp, _featurePopUp, MessageReceiverID::DES_MESSAGE);
}

}
