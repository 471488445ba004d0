/*
 * Saves one picture at a time, getting the permission first if it is missing. TrySavePhoto keeps
 * the path, then saves at once, gives up, or listens to the permission handler until the owner has
 * answered. The helper passes the picture to the phone and queues who is to be told, since the
 * phone's replies all arrive at one shared service. Each outcome runs through End, which frees the
 * saver for the next picture before its own listeners hear of it.
 */
#include "KivAccountPhotoSaver.h"
#include "KivPermissionHandler.h"
#include "engine/core/DateTime.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBaseService.h"
#include "framework/core/log/KivLogger.h"

static void LogSaver(const std::string& message) { KivLogger::Log("KivAccountPhotoSaver", message); }

std::string KivAccountPhotoSavingHelper::TargetPermission() {
    // Desktops get the Android name as well, which the desktop's permission helper always grants.
    return The<Host>().platform == Platform::IPhone ? KivPermissionType::IOSPhotoLibrary : KivPermissionType::AndroidWriteExternalStorage;
}

/// Where the phone sends its answers, in the order in which it was asked: there is one for all savers.
class KivAccountPhotoSavingHelperCallbackHandler : public Kiv::Base::KivBaseService<KivAccountPhotoSavingHelperCallbackHandler> {
public:
    struct Answer { Event<> succeeded, failed; };
    // Replies carry no picture's name, so only their order tells whose they are: one entry for
    // each SaveImage, taken from the front.
    std::deque<Answer> waiting;

    void OnSucceedSavePhoto() { Tell(&Answer::succeeded); }
    void OnFailedSavePhoto() { Tell(&Answer::failed); }

private:
    void Tell(Event<> Answer::*which) {
        // A reply that nobody waits for is dropped.
        if (waiting.empty()) return;
        // Taken out of the queue before it is told, so a listener that starts another save from
        // here only adds an entry behind.
        const Answer answer = std::move(waiting.front());
        waiting.pop_front();
        (answer.*which)();
    }

    BOOST_DESCRIBE_CLASS(KivAccountPhotoSavingHelperCallbackHandler, (Component), (OnSucceedSavePhoto, OnFailedSavePhoto), (), ())
};
COMPONENT(KivAccountPhotoSavingHelperCallbackHandler);

/// By a class of the phone's that the account brings.
class KivAccountPhotoSavingHelperAndroid : public KivAccountPhotoSavingHelper {
public:
    void SavePhotoToDevice(const std::string& photoPath) override {
        static constexpr char SAVER_CLASS[] = "com.kivo.kivaccount.utilities.photosaving.KivAccountPhotoSavingHelperAndroid";
        if (!The<Host>().classes.contains(SAVER_CLASS)) {
            LogSaver("Photo saving is not supported on current platform.");
            // Fails before anything is queued; an entry without a reply to come would take the
            // reply meant for the next picture.
            return OnSavedPhotoFailed();
        }
        const auto handler = KivAccountPhotoSavingHelperCallbackHandler::Instance();
        // Queued before the phone is called, so that even a reply during SaveImage finds its
        // entry.
        auto& answer = handler->waiting.emplace_back();
        answer.succeeded.Add(this, &KivAccountPhotoSavingHelperAndroid::Succeeded);
        answer.failed.Add(this, &KivAccountPhotoSavingHelperAndroid::Failed);
        const auto helper = std::get<HostObject>(The<Host>().Call(SAVER_CLASS, "new"));
        // The phone replies by these names, so they must match the class and the operations
        // described above.
        helper("Initialize", {"KivAccountPhotoSavingHelperCallbackHandler", "OnSucceedSavePhoto", "OnFailedSavePhoto"});
        helper("SaveImage", {photoPath, DateTime::Now().ToText("yyyyMMddHHmmss") + ".png"});
    }

private:
    void Succeeded() { OnSavedPhotoSucceed(); }
    void Failed() { OnSavedPhotoFailed(); }
};

// Chosen on all platforms; where the phone's class is not there, the save reports failure.
KivAccountPhotoSaver::KivAccountPhotoSaver() : KivAccountPhotoSaver(std::make_unique<KivAccountPhotoSavingHelperAndroid>()) {}

KivAccountPhotoSaver::KivAccountPhotoSaver(std::unique_ptr<KivAccountPhotoSavingHelper> photoSavingHelper) : _photoSavingHelper(std::move(photoSavingHelper)) {
    _photoSavingHelper->OnSavedPhotoSucceed.Add(this, &KivAccountPhotoSaver::Succeeded);
    _photoSavingHelper->OnSavedPhotoFailed.Add(this, &KivAccountPhotoSaver::Failed);
}

void KivAccountPhotoSaver::TrySavePhoto(const std::string& path) {
    // A path that is not empty is also the sign of being busy, so an empty one could not be
    // tracked.
    if (!_photoPath.empty() || path.empty()) return;
    _photoPath = path;
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    const std::string target = _photoSavingHelper->TargetPermission();
    // With the permission already there, OnAuthorized is not raised.
    if (permissions.HasPermission(target)) return _photoSavingHelper->SavePhotoToDevice(path);
    if (!permissions.CanRequestPermission(target)) {
        LogSaver("Can NOT request permission: " + target);
        return Denied(target);
    }
    // Listening starts before the request, since a helper may answer within the call.
    permissions.OnPermissionRequestAuthorized.Add(this, &KivAccountPhotoSaver::Authorized);
    permissions.OnPermissionRequestDenied.Add(this, &KivAccountPhotoSaver::Denied);
    permissions.RequestPermission(target);
}

void KivAccountPhotoSaver::Authorized(const std::string& permission) {
    // The handler tells its listeners about all permissions, so an answer about the camera also
    // comes by here.
    if (permission != _photoSavingHelper->TargetPermission()) return;
    OnAuthorized();
    _photoSavingHelper->SavePhotoToDevice(_photoPath);
    LogSaver("Authorized Save Photo Permission");
}

void KivAccountPhotoSaver::Denied(const std::string& permission) {
    if (permission != _photoSavingHelper->TargetPermission()) return;
    // Ends first, so that a listener to OnDenied can try another picture right away. Succeeded and
    // Failed keep the same order.
    End();
    OnDenied();
    LogSaver("Denied Save Photo Permission");
}

void KivAccountPhotoSaver::Succeeded() {
    End();
    OnSavedPhotoSucceed();
}

void KivAccountPhotoSaver::Failed() {
    End();
    OnSavedPhotoFailed();
}

void KivAccountPhotoSaver::End() {
    // Empties the path and learns from its old value whether anything was going on: a second call,
    // or the destructor of an idle saver, stops here. While the world quits, the handler is left
    // alone.
    if (std::exchange(_photoPath, {}).empty() || World::Get().isQuitting) return;
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    permissions.OnPermissionRequestAuthorized.Remove(this, &KivAccountPhotoSaver::Authorized);
    permissions.OnPermissionRequestDenied.Remove(this, &KivAccountPhotoSaver::Denied);
}
