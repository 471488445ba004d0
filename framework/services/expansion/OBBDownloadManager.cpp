/*
 * Takes the app from the storage permission to the expansion file and then to the next scene. A
 * grant leads through Proceed to Fetch, which starts the download or announces the file; a refusal
 * leads to the pop-up, whose answer quits, asks again or opens the app's settings. OnPause picks
 * the work up when the user comes back. The build's package and version are shared through one
 * ExpansionFile, which Initialize must fill first.
 */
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

static void LogExpansion(const std::string& message) { KivLogger::Log(TAG, message); }

/// Which build's second part the phone looks for.
struct ExpansionFile {
    std::string packageName;
    int version = 0;
    /// Where it lies; empty if it is not there.
    std::string Path() const { return The<Host>().Call(DOWNLOADER_CLASS, "mainFile", {packageName, version}).Text(); }
};

std::string GoogleOBBHandler::GetFilePathInOBB(const std::string& entry) { return "jar:file://" + The<ExpansionFile>().Path() + "!/" + entry; }

void GoogleOBBHandler::Initialize(const std::string& key, const std::string& packageName, int versionNumber) {
    LogExpansion("GoogleOBBHandler is initialized");
    _key = key;
    _popUps.OnUserResponded.Add(this, &GoogleOBBHandler::Answered);
    // Set before AskForStorage, which goes straight on to Fetch if the permission is already
    // there.
    The<ExpansionFile>() = {packageName, versionNumber};
    AskForStorage();
    if (!_isExternalStorageAccessAllowed) LogExpansion("External storage access is not allowed OBB Download will NOT happen.");
}

void GoogleOBBHandler::AskForStorage() {
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    if (permissions.HasPermission(PERMISSION)) {
        LogExpansion("The permission is already granted to the app. The isExternalStorageAccessAllowed value is :- True");
        return Proceed();
    }
    LogExpansion("asking for storage access");
    // The system can't be asked any more, so the pop-up explains and its answer decides.
    if (!permissions.CanRequestPermission(PERMISSION)) return Explain();
    // This may run again after a refusal; removing first keeps the handlers from being added
    // twice.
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
    // The events report on other permissions too. Those are passed over, and listening goes on.
    if (permission != PERMISSION) return;
    LogExpansion("Permission is granted for " + permission);
    StopListening();
    Proceed();
}

void GoogleOBBHandler::Proceed() {
    LogExpansion("External storage is allowed. Proceeding with download");
    // From now on OnPause goes directly to Fetch at each return.
    _isExternalStorageAccessAllowed = _initialized = true;
    Fetch();
}

void GoogleOBBHandler::Denied(const std::string& permission) {
    if (permission != PERMISSION) return;
    LogExpansion("Permission denied for " + permission);
    StopListening();
    LogExpansion("You need to allow storage access for playing this game");
    Explain();
}

void GoogleOBBHandler::Answered(UserResponse answer) {
    LogExpansion("User response is " + ToText(answer));
    if (answer == UserResponse::NO) {
        LogExpansion("QUIT application is called in the Android Device");
        return The<Device>().Quit();
    }
    LogExpansion("yes clicked, calling CheckForExternalStoragePermission");
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    if (permissions.CanRequestPermission(PERMISSION)) return AskForStorage();
    // Asking again here would only bring back the same pop-up. The flag lets OnPause check the
    // permission once the user returns from the settings.
    waitingForUserToManuallyEnablePermission = true;
    permissions.ShowAppSettings();
}

// Nothing here waits for a started download: the next return to the app calls this again and finds
// the file, or starts the download anew. Once the file is there, each call announces it.
void GoogleOBBHandler::Fetch() {
    const ExpansionFile& file = The<ExpansionFile>();
    if (file.Path().empty()) {
        The<Host>().Call(DOWNLOADER_CLASS, "download", {_key, file.packageName, file.version});
        return;
    }
    LogExpansion("DispatchComplete is called");
    LogExpansion(OnDownloadComplete.All().empty() ? "OnDownloadComplete is came out as NULL" : "OnDownloadComplete is NOT null");
    OnDownloadComplete();
}

void GoogleOBBHandler::OnPause(bool isPaused) {
    if (isPaused) return;
    // Otherwise the flag is cleared as it is read, so one visit to the settings leads to one new
    // check. If the permission is still missing, the user is asked or sees the pop-up again.
    if (_initialized) Fetch();
    else if (std::exchange(waitingForUserToManuallyEnablePermission, false)) AskForStorage();
}

void OBBDownloadManager::OnStart() {
    LogExpansion("OBBDownloader scene is fired up.");
    const auto handler = Get<GoogleOBBHandler>();
    // Added before Initialize, which can announce the file before it returns.
    handler->OnDownloadComplete.Add(this, &OBBDownloadManager::GoOn);
    handler->Initialize(_publicKey, _packageName, _bundleVersionNumber);
}

void OBBDownloadManager::GoOn() {
    // A later return to the app may announce the file again, and that must not open another scene.
    Get<GoogleOBBHandler>()->OnDownloadComplete.Remove(this, &OBBDownloadManager::GoOn);
    World& world = World::Get();
    const auto& scenes = world.project.scenes;
    // Opens the scene after the current one in the project's list: from index 0 it goes to 1.
    world.Open(int(std::ranges::find(scenes, world.Scenes().front()) - scenes.begin()) + 1);
}
