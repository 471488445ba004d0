#include "OBBDownloadManager.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Host.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/permissions/KivPermissionHandler.h"

COMPONENT(GoogleOBBHandler);
COMPONENT(OBBDownloadManager);

static constexpr char TAG[] = "OBB", DOWNLOADER_CLASS[] = "com.kivo.expansion.Downloader";
static constexpr auto& PERMISSION = KivPermissionType::AndroidWriteExternalStorage;

void GoogleOBBHandler::Initialize(const std::string& key, const std::string& packageName, int versionNumber) {
    _key = key;
    _packageName = packageName;
    _version = versionNumber;
    AskForStorage();
}

void GoogleOBBHandler::AskForStorage() {
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    if (permissions.HasPermission(PERMISSION)) return Authorized(PERMISSION);
    if (!permissions.CanRequestPermission(PERMISSION)) return Explain();
    StopListening();
    permissions.OnPermissionRequestAuthorized.Add(this, &GoogleOBBHandler::Authorized);
    permissions.OnPermissionRequestDenied.Add(this, &GoogleOBBHandler::Denied);
    permissions.RequestPermission(PERMISSION);
}

void GoogleOBBHandler::StopListening() {
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    permissions.OnPermissionRequestAuthorized.Remove(this, &GoogleOBBHandler::Authorized);
    permissions.OnPermissionRequestDenied.Remove(this, &GoogleOBBHandler::Denied);
}

void GoogleOBBHandler::Authorized(const std::string& permission) {
    if (permission != PERMISSION) return;
    StopListening();
    _isExternalStorageAccessAllowed = _initialized = true;
    Fetch();
}

void GoogleOBBHandler::Denied(const std::string& permission) {
    if (permission != PERMISSION) return;
    StopListening();
    KivLogger::Log(TAG, "You need to allow storage access for playing this game");
    Explain();
}

void GoogleOBBHandler::Answered(UserResponse answer) {
    if (answer == UserResponse::NO) return The<Device>().Quit();
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    if (permissions.CanRequestPermission(PERMISSION)) return AskForStorage();
    _isWaitingForSettings = true;
    permissions.ShowAppSettings();
}

void GoogleOBBHandler::Fetch() {
    const std::string file = The<Host>().Call(DOWNLOADER_CLASS, "mainFile", {_packageName, _version}).Text();
    if (file.empty()) The<Host>().Call(DOWNLOADER_CLASS, "download", {_key, _packageName, _version});
    else OnDownloadComplete();
}

void GoogleOBBHandler::OnPause(bool isPaused) {
    if (isPaused) return;
    if (_initialized) Fetch();
    else if (std::exchange(_isWaitingForSettings, false)) AskForStorage();
}

void OBBDownloadManager::OnStart() {
    const auto handler = Get<GoogleOBBHandler>();
    handler->OnDownloadComplete.Add(this, &OBBDownloadManager::GoOn);
    handler->Initialize(_publicKey, _packageName, _bundleVersionNumber);
}

void OBBDownloadManager::GoOn() {
    Get<GoogleOBBHandler>()->OnDownloadComplete.Remove(this, &OBBDownloadManager::GoOn);
    World& world = World::Get();
    const auto& scenes = world.project.scenes;
    world.Open(int(std::ranges::find(scenes, world.Scenes().front()) - scenes.begin()) + 1);
}
