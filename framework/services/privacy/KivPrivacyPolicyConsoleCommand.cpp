/*
 * Adds a console command that forgets the stored consent and then offers, in a pop-up, to end the
 * app.
 */
#include "KivPrivacyPolicyConsoleCommand.h"
#include "KivPrivacyPolicyPopupDataManager.h"
#include "engine/console/Console.h"
#include "engine/device/Device.h"
#include "framework/services/popup/KivGenericPopupManager.h"

static constexpr char COMMAND[] = "ClearPrivacyPolicyPopupData";

void KivPrivacyPolicyConsoleCommand::Initialize() {
    if (!The<Console>().Find(COMMAND)) The<Console>().Add({COMMAND, "Removes Privacy Policy Popup data.", &ClearPrivacyPolicyPopupData});
}

void KivPrivacyPolicyConsoleCommand::ClearPrivacyPolicyPopupData() {
    // Comes before the pop-up, so the settings are gone however it is closed.
    KivPrivacyPolicyPopupDataManager::RemovePrivacyPolicyPopupStoredSettings();
    KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration("The app will close to reset Privacy Policy Popup.", "OK", HeaderIcons::Kivo_Jolly, "", true, false),
                                      Handler<bool>(&The<KivPrivacyPolicyConsoleCommand>(), &KivPrivacyPolicyConsoleCommand::QuitIfWanted));
}

void KivPrivacyPolicyConsoleCommand::QuitIfWanted(bool isOK) {
    // There is no left button here, but the back key counts as one and arrives as false: then the
    // app goes on running.
    if (isOK) The<Device>().Quit();
}
