#include "CameraPermissionHelper.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/permissions/KivPermissionHandler.h"
#include "framework/services/popup/KivGenericPopupManager.h"
#include "game/shell/languages/LanguageManager.h"

namespace KivoWorld::Core::Helpers {

static constexpr char REQUEST[] = "Photo Permission", REMINDER[] = "Photo Reminder", OK[] = "Ok", CANCEL[] = "Cancel";
static constexpr auto& PERMISSION = KivPermissionType::AndroidWriteExternalStorage;

static void Ask(const char* message, const Handler<bool>& answer) {
    const auto translate = [](const char* text) { return Localization::LocalizeStringManager::Translate(text); };
    KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration(translate(message), translate(OK), translate(CANCEL), HeaderIcons::Kivo_Smile, "", false, false), answer);
}

bool CameraPermissionHelper::CheckPermission(const Handler<>& successCallback, const Handler<>& failCallback) {
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    if (permissions.HasPermission(PERMISSION)) return successCallback(), true;
    auto& self = The<CameraPermissionHelper>();
    self._permissionSuccessCallback.Clear();
    self._permissionSuccessCallback.Add(successCallback);
    self._failCallback.Clear();
    self._failCallback.Add(failCallback);
    if (permissions.CanRequestPermission(PERMISSION)) Ask(REQUEST, {&self, &CameraPermissionHelper::Explained});
    else Ask(REMINDER, {&self, &CameraPermissionHelper::Reminded});
    return false;
}

void CameraPermissionHelper::Explained(bool isAgreed) {
    if (!isAgreed) return Answer(_failCallback);
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    permissions.OnPermissionRequestAuthorized.Remove(this, &CameraPermissionHelper::OnAuthorized);
    permissions.OnPermissionRequestDenied.Remove(this, &CameraPermissionHelper::OnDenied);
    permissions.OnPermissionRequestAuthorized.Add(this, &CameraPermissionHelper::OnAuthorized);
    permissions.OnPermissionRequestDenied.Add(this, &CameraPermissionHelper::OnDenied);
    permissions.RequestPermission(PERMISSION);
}

void CameraPermissionHelper::Reminded(bool isAgreed) {
    if (isAgreed) KivParentsLockManager::Show({this, &CameraPermissionHelper::GateAnswered});
    else Answer(_failCallback);
}

void CameraPermissionHelper::GateAnswered(bool isAdult) {
    if (isAdult) KivPermissionHandler::Instance().ShowAppSettings();
    else Answer(_failCallback);
}

void CameraPermissionHelper::OnAuthorized(const std::string& permission) {
    if (permission != PERMISSION) return;
    Answer(_permissionSuccessCallback);
    KivLogger::Log("Permission----> " + permission + " Result: OnAuthorized");
}

void CameraPermissionHelper::OnDenied(const std::string& permission) {
    if (permission != PERMISSION) return;
    Answer(_failCallback);
    KivLogger::Log("Permission----> " + permission + " Result: OnDenied");
}

/// What is asked for later is not for these callbacks.
void CameraPermissionHelper::Answer(Event<>& callback) {
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    permissions.OnPermissionRequestAuthorized.Remove(this, &CameraPermissionHelper::OnAuthorized);
    permissions.OnPermissionRequestDenied.Remove(this, &CameraPermissionHelper::OnDenied);
    const auto answer = callback;
    _permissionSuccessCallback.Clear();
    _failCallback.Clear();
    answer();
}

}
