#include "KivAccountPhotoSaver.h"
#include "KivPermissionHandler.h"
#include "engine/core/DateTime.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBaseService.h"
#include "framework/core/log/KivLogger.h"

static constexpr char SAVER_CLASS[] = "com.kivo.kivaccount.utilities.photosaving.KivAccountPhotoSavingHelperAndroid";
static constexpr auto& WRITING = KivPermissionType::AndroidWriteExternalStorage;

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
    if (permissions.HasPermission(WRITING)) return Save();
    if (!permissions.CanRequestPermission(WRITING)) {
        KivLogger::Log("KivAccountPhotoSaver", std::string("Can NOT request permission: ") + WRITING);
        return Denied(WRITING);
    }
    permissions.OnPermissionRequestAuthorized.Add(this, &KivAccountPhotoSaver::Authorized);
    permissions.OnPermissionRequestDenied.Add(this, &KivAccountPhotoSaver::Denied);
    permissions.RequestPermission(WRITING);
}

void KivAccountPhotoSaver::Authorized(const std::string& permission) {
    if (permission != WRITING) return;
    OnAuthorized();
    Save();
}

void KivAccountPhotoSaver::Denied(const std::string& permission) {
    if (permission != WRITING) return;
    End();
    OnDenied();
}

void KivAccountPhotoSaver::Save() {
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
