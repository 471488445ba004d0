#include "KivAccountPhotoSaver.h"
#include "KivPermissionHandler.h"
#include "engine/core/DateTime.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBaseService.h"
#include "framework/core/log/KivLogger.h"

static constexpr char SAVER_CLASS[] = "com.kivo.kivaccount.utilities.photosaving.KivAccountPhotoSavingHelperAndroid";
static void LogSaver(const std::string& message) { KivLogger::Log("KivAccountPhotoSaver", message); }

/// What the device calls the right to put a picture there.
static const char* TargetPermission() {
    return The<Host>().platform == Platform::IPhone ? KivPermissionType::IOSPhotoLibrary : KivPermissionType::AndroidWriteExternalStorage;
}

/// Where the phone sends its answers, in the order in which it was asked: there is one for all savers.
class KivAccountPhotoSavingHelperCallbackHandler : public Kiv::Base::KivBaseService<KivAccountPhotoSavingHelperCallbackHandler> {
public:
    struct Answer { Event<> succeeded, failed; };
    std::deque<Answer> waiting;

    void OnSucceedSavePhoto() { Tell(&Answer::succeeded); }
    void OnFailedSavePhoto() { Tell(&Answer::failed); }

private:
    void Tell(Event<> Answer::*which) {
        if (waiting.empty()) return;
        const Answer answer = std::move(waiting.front());
        waiting.pop_front();
        (answer.*which)();
    }

    BOOST_DESCRIBE_CLASS(KivAccountPhotoSavingHelperCallbackHandler, (Component), (OnSucceedSavePhoto, OnFailedSavePhoto), (), ())
};
COMPONENT(KivAccountPhotoSavingHelperCallbackHandler);

void KivAccountPhotoSaver::TrySavePhoto(const std::string& path) {
    if (!_photoPath.empty() || path.empty()) return;
    _photoPath = path;
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    const std::string target = TargetPermission();
    if (permissions.HasPermission(target)) return Save();
    if (!permissions.CanRequestPermission(target)) {
        LogSaver("Can NOT request permission: " + target);
        return Denied(target);
    }
    permissions.OnPermissionRequestAuthorized.Add(this, &KivAccountPhotoSaver::Authorized);
    permissions.OnPermissionRequestDenied.Add(this, &KivAccountPhotoSaver::Denied);
    permissions.RequestPermission(target);
}

void KivAccountPhotoSaver::Authorized(const std::string& permission) {
    if (permission != TargetPermission()) return;
    OnAuthorized();
    Save();
    LogSaver("Authorized Save Photo Permission");
}

void KivAccountPhotoSaver::Denied(const std::string& permission) {
    if (permission != TargetPermission()) return;
    End();
    OnDenied();
    LogSaver("Denied Save Photo Permission");
}

void KivAccountPhotoSaver::Save() {
    if (!The<Host>().classes.contains(SAVER_CLASS)) {
        LogSaver("Photo saving is not supported on current platform.");
        return Failed();
    }
    const auto handler = KivAccountPhotoSavingHelperCallbackHandler::Instance();
    auto& answer = handler->waiting.emplace_back();
    answer.succeeded.Add(this, &KivAccountPhotoSaver::Succeeded);
    answer.failed.Add(this, &KivAccountPhotoSaver::Failed);
    const auto helper = std::get<HostObject>(The<Host>().Call(SAVER_CLASS, "new"));
    helper("Initialize", {"KivAccountPhotoSavingHelperCallbackHandler", "OnSucceedSavePhoto", "OnFailedSavePhoto"});
    helper("SaveImage", {_photoPath, DateTime::Now().ToText("yyyyMMddHHmmss") + ".png"});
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
    if (std::exchange(_photoPath, {}).empty() || World::Get().isQuitting) return;
    KivPermissionHandler& permissions = KivPermissionHandler::Instance();
    permissions.OnPermissionRequestAuthorized.Remove(this, &KivAccountPhotoSaver::Authorized);
    permissions.OnPermissionRequestDenied.Remove(this, &KivAccountPhotoSaver::Denied);
}
