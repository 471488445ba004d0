#include "KivMyCenterUtils.h"
#include "KivMyCenterLogger.h"
#include "engine/core/DateTime.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"

COMPONENT(KivMyCenterUtils_GenericNativeCallbackHandler);

static constexpr char PHOTO_SAVER[] = "KivMyCenterUtils_PhotoSaver", SAVER_CLASS[] = "com.kivo.kivmycenter.utilities.photosaving.KivMyCenterUtils_PhotoSavingHelperAndroid",
                      APP_LAUNCHER[] = "KivMyCenterUtils_AppLauncherHelperAndroid",
                      LAUNCHER_CLASS[] = "com.kivo.kivmycenter.utilities.applauncher.KivMyCenterUtils_AppLauncherHelperAndroid";

struct CallbackObjects { int count = 0; };

Ref<KivMyCenterUtils_GenericNativeCallbackHandler> KivMyCenterUtils_GenericNativeCallbackHandler::Make() {
    World& world = World::Get();
    // The count only rises, so names aren't used twice: the first object ends in _1, the next in
    // _2. Two of one name would leave it open which bridge an answer is for.
    return world.MakeObject(world.Root(), "KivMyCenterUtils_GenericNativeCallbackHandler_" + std::to_string(++The<CallbackObjects>().count)).Add<KivMyCenterUtils_GenericNativeCallbackHandler>();
}

// Photos

KivMyCenterUtils_PhotoSavingHelper::KivMyCenterUtils_PhotoSavingHelper() : _callbackHandler(KivMyCenterUtils_GenericNativeCallbackHandler::Make()) {
    _callbackHandler->OnSuccess.Add(this, &KivMyCenterUtils_PhotoSavingHelper::OnSucceedSavePhoto);
    _callbackHandler->OnFailed.Add(this, &KivMyCenterUtils_PhotoSavingHelper::OnFailedSavePhoto);
}

void KivMyCenterUtils_PhotoSavingHelper::SavePhotoToDevice(const std::string& photoPath) {
    const auto helper = std::get<HostObject>(The<Host>().Call(SAVER_CLASS, "new"));
    // Each picture gets a new helper object, so the names are handed over again every time.
    helper("Initialize", {_callbackHandler->Object().name, "HandleOnSuccess", "HandleOnFailed"});
    // The picture is named by the present time, from the year down to the second in fourteen
    // digits, so names sort by age.
    helper("SaveImage", {photoPath, DateTime::Now().ToText("yyyyMMddHHmmss") + ".png"});
}

void KivMyCenterUtils_PhotoSavingHelper::OnSucceedSavePhoto(const std::string&) {
    KivMyCenterLogger::Log(PHOTO_SAVER, "OnSucceedSavePhoto");
    // The host's message is dropped; listeners learn only that it worked.
    OnSavedPhotoSucceed();
}

void KivMyCenterUtils_PhotoSavingHelper::OnFailedSavePhoto(const std::string&) {
    KivMyCenterLogger::Log(PHOTO_SAVER, "OnFailedSavePhoto");
    OnSavedPhotoFailed();
}

// The base gets the centre's helper in place of another, and this helper calls SAVER_CLASS. The
// two answers about permission are only logged here.
KivMyCenterUtils_PhotoSaver::KivMyCenterUtils_PhotoSaver() : KivAccountPhotoSaver(std::make_unique<KivMyCenterUtils_PhotoSavingHelper>()) {
    OnAuthorized.Add(this, &KivMyCenterUtils_PhotoSaver::HandleAuthorized);
    OnDenied.Add(this, &KivMyCenterUtils_PhotoSaver::HandleDenied);
}

void KivMyCenterUtils_PhotoSaver::HandleAuthorized() { KivMyCenterLogger::Log(PHOTO_SAVER, "Authorized Save Photo Permission"); }
void KivMyCenterUtils_PhotoSaver::HandleDenied() { KivMyCenterLogger::Log(PHOTO_SAVER, "Denied Save Photo Permission"); }

/// This machine has one folder of pictures for all.
[[maybe_unused]] static const bool HAS_GALLERY = Host::StandIn(SAVER_CLASS, [](const std::string& member, const auto& arguments) {
    // Every member is passed on unchanged, "new" too, so the helper object in SavePhotoToDevice is
    // the one that the account's class returns.
    return The<Host>().Call("com.kivo.kivaccount.utilities.photosaving.KivAccountPhotoSavingHelperAndroid", member, arguments);
});

// Apps

KivMyCenterUtils_AppLauncher::KivMyCenterUtils_AppLauncher() : _callbackHandler(KivMyCenterUtils_GenericNativeCallbackHandler::Make()) {
    _callbackHandler->OnSuccess.Add(this, &KivMyCenterUtils_AppLauncher::HandleOnLaunchAppSuccess);
    _callbackHandler->OnFailed.Add(this, &KivMyCenterUtils_AppLauncher::HandleOnLaunchAppFailed);
    // Launches are called on the class and not on an object, so one Initialize here serves all of
    // this launcher's calls.
    The<Host>().Call(LAUNCHER_CLASS, "Initialize", {_callbackHandler->Object().name, "HandleOnSuccess", "HandleOnFailed"});
}

void KivMyCenterUtils_AppLauncher::LaunchApp(const std::string& appIdentifier) {
    The<Host>().Call(LAUNCHER_CLASS, "LaunchApp", {appIdentifier});
    KivMyCenterLogger::Log(APP_LAUNCHER, "Launching App: " + appIdentifier);
}

void KivMyCenterUtils_AppLauncher::HandleOnLaunchAppSuccess(const std::string&) {
    KivMyCenterLogger::Log(APP_LAUNCHER, "OnLaunchAppSuccess");
    // The app's identifier isn't passed on, so a listener that needs it must remember what it
    // launched.
    OnLaunchAppSuccess();
}

void KivMyCenterUtils_AppLauncher::HandleOnLaunchAppFailed(const std::string&) {
    KivMyCenterLogger::Log(APP_LAUNCHER, "OnLaunchAppFailed");
    OnLaunchAppFailed();
}

/// This machine has no other apps of a phone: every launch fails.
[[maybe_unused]] static const bool LAUNCHES = Host::StandIn(LAUNCHER_CLASS, [object = std::make_shared<std::string>()](const std::string& member, const auto& arguments) -> HostValue {
    // Initialize leaves the object's name here for later calls. It sits behind a shared pointer
    // because what a lambda captures by value is const in its body. Any other member counts as a
    // launch and is answered with a failure that carries its first argument, the app's identifier.
    if (member == "Initialize") *object = arguments.at(0).Text();
    else Host::Reply(*object, "HandleOnFailed", arguments.at(0).Text());
    return {};
});
