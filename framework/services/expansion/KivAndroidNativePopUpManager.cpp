/*
 * Shows a yes-or-no window through the platform bridge and passes the answer on. Each question
 * gets its own scene object, whose component raises the answer to the manager; the manager
 * destroys the object and tells its own listeners.
 */
#include "KivAndroidNativePopUpManager.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "framework/core/log/KivLogger.h"

COMPONENT(KivAndroidNativePopUp);

static constexpr char NAME[] = "KivAndroidNativePopUp", BRIDGE_CLASS[] = "com.kivo.nativepopup.DialogBridge";

bool KivAndroidNativePopUp::CreateAndroidNativePopUp(const KivAndroidNativePopUpLocalisation::PopUpText& text) {
    try {
        The<Host>().Call(BRIDGE_CLASS, "ShowDialogPopup", {text.Heading, text.MainText, text.Yes, text.No});
        return true;
    } catch (const std::exception& error) {
        Log::Warning(error.what());
        return false;
    }
}

void KivAndroidNativePopUpManager::TriggerNativePopUp(const KivAndroidNativePopUpLocalisation::PopUpText& text) {
    World& world = World::Get();
    _androidDialog = world.MakeObject(world.Root(), NAME).Add<KivAndroidNativePopUp>();
    _androidDialog->OnPopupComplete.Add(this, &KivAndroidNativePopUpManager::OnDialogPopUpComplete);
    // The window didn't open, so no answer would ever remove the object. Listeners aren't told.
    if (!_androidDialog->CreateAndroidNativePopUp(text)) _androidDialog->Object().Destroy();
}

void KivAndroidNativePopUpManager::OnDialogPopUpComplete(UserResponse answer) {
    KivLogger::Log(answer == UserResponse::YES ? "Yes button pressed" : "No button pressed");
    // Goes before the listeners hear of it: one may ask again at once, and then _androidDialog
    // would already be the new question.
    _androidDialog->Object().Destroy();
    UserResponded(answer);
}
