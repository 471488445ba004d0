/*
 * Shows the update alert with the texts from the customisable data, and acts on its answer. The
 * actors are disabled while it is up and enabled again by the answer, which also asks for the
 * pop-up to be destroyed. An OK goes on to the parents' gate, whose result WayToTheStore receives,
 * because this component may be gone by then. Where the update is required, each of these ways
 * ends in quitting the app.
 */
#include "UpdateAppPopUp.h"
#include "MainUiController.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/popup/KivGenericPopupUI.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/startup/UpdateAppTipsManager.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
using Core::StartUp::UpdateAppTipsManager;
COMPONENT(UpdateAppPopUp);

namespace {
/// Outlives the pop-up, and the scene.
struct WayToTheStore : Tracked {
    static void QuitIfRequired() { if (UpdateAppTipsManager::GameCustomisableData().isRequired) The<Device>().Quit(); }
    void GateAnswered(bool isAdult) {
        const std::string& address = UpdateAppTipsManager::GameCustomisableData().appStoreUrl;
        // Other prefixes open nothing and are logged; the required quit below follows all the
        // same.
        if (isAdult && (address.starts_with("https://") || address.starts_with("market://"))) The<Device>().OpenAddress(address);
        else if (isAdult) Log::Warning("This is no page of a store: '" + address + "'. Skipping.");
        // Comes last, so that the store is asked for before the app closes; a failed gate gets
        // here too.
        QuitIfRequired();
    }
};
}

void UpdateAppPopUp::OnCreate() {
    const auto& alert = UpdateAppTipsManager::GameCustomisableData();
    const auto popUp = Get<KivGenericPopupUI>();
    popUp->SetupPopupAndShow(KivGenericPopupConfiguration(MainUiController::Words(alert.title, alert.message), alert.buttonOkay, alert.hasTwoButtons ? alert.buttonCancel : "", HeaderIcons::Kivo_Mibu_Wave, "", true, false));
    popUp->OnPopupButtonOneTapped.Add(this, &UpdateAppPopUp::Answered);
    for (const auto& body : ActorBridge::All()) body->Actor()->DisableActor();
    Analytics::AnalHelper::Log(Analytics::AnalEvent::UpdatePopup, {}, Analytics::AnalyticsType::All);
}

void UpdateAppPopUp::Answered(bool isOK) {
    for (const auto& body : ActorBridge::All()) body->Actor()->EnableActor();
    MessageCenter::Instance().TriggerEvent(MessageID::DES_DestroyPopUp, MessageReceiverID::DES_MESSAGE);
    // A refusal has no need of the gate and goes straight to the question of quitting.
    if (isOK) KivParentsLockManager::Show({&The<WayToTheStore>(), &WayToTheStore::GateAnswered});
    else WayToTheStore::QuitIfRequired();
}

}
