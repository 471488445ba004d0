/*
 * Gives the app one way to ask for permissions and picks the helper that fits the platform when
 * the handler is made. Requests go down to that helper, and its answers come back as events that
 * the handler repeats to its own listeners. On Android the answer comes through a receiver handed
 * to the phone's class. On an iPhone a separate service takes the phone's answers and raises the
 * handler's events itself, past the helper. Listeners get the short permission name and must
 * compare it, as one event serves all permissions.
 */
#include "KivPermissionEditor.h"
#include "KivPermissionSettings.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBaseService.h"
#include "framework/core/log/KivLogger.h"

static constexpr char LOG_TAG[] = "<color=brown>KivPermissionLogger</color>";
void KivPermissionLogger::Log(const std::string& message) { KivLogger::Log(LOG_TAG, message); }
void KivPermissionLogger::LogError(const std::string& message) { KivLogger::LogError(LOG_TAG, message); }

static constexpr char PREFIX[] = "android.permission.", HELPER_CLASS[] = "com.kivo.permissionhelper.PermissionHelper", PERMISSION_TAG[] = "KivPermission";

/// Asks through a class of the phone's, which answers on any thread.
class KivPermissionHelperAndroid : public IKivPermissionHelper {
public:
    void ShowAppSettings() override { The<Host>().Call(HELPER_CLASS, "showAppSettings"); }
    // An unknown name is logged and never reaches the phone; CanRequestPermission passes any name
    // on.
    bool HasPermission(const std::string& permission) override { return IsKnown(permission) && Ask("hasPermission", permission); }
    bool CanRequestPermission(const std::string& permission) override { return Ask("canRequestPermission", permission); }
    void RequestPermission(const std::string& permission) override {
        // An unknown name raises neither event, so whoever waits for an answer gets none.
        if (!IsKnown(permission)) return;
        // The phone may answer after this helper is gone, so the receiver holds a Ref and tests it
        // only when the posted work runs.
        const Ref<KivPermissionHelperAndroid> self = *this;
        const HostObject receiver = [=](const std::string&, const std::vector<HostValue>& result) -> HostValue {
            // Posting brings the answer from the phone's thread to the world's before any listener
            // runs. The text is read out first, so the posted work does not depend on the phone's
            // result list.
            World::Get().Post([=, answer = result.at(0).Text()] { if (self) self->Answered(permission, answer); });
            return {};
        };
        // CAMERA goes out as android.permission.CAMERA, while the receiver keeps the short name,
        // which is what listeners compare with.
        The<Host>().Call(HELPER_CLASS, "requestPermission", {PREFIX + permission, receiver});
    }

private:
    static bool IsKnown(const std::string& permission) {
        for (const char* known : {KivPermissionType::Camera, KivPermissionType::Microphone, KivPermissionType::AndroidWriteExternalStorage})
            if (permission == known) return true;
        KivLogger::Log(PERMISSION_TAG, "Android platform don't have this permission! Please check the permission belongs to Android platform!");
        return false;
    }
    // The phone must answer with a bool; std::get throws on any other type.
    static bool Ask(const char* question, const std::string& permission) { return std::get<bool>(The<Host>().Call(HELPER_CLASS, question, {PREFIX + permission})); }
    /// Other answers are no answer.
    void Answered(const std::string& permission, const std::string& answer) {
        // An unknown word gives an empty optional, which equals neither status; Restricted raises
        // no event either.
        const auto status = KivPermissionConverter::ConvertStringToPermissionStatusEnum(answer);
        if (status == KivPermissionStatus::Authorized) OnAuthorized(permission);
        else if (status == KivPermissionStatus::Denied) OnDenied(permission);
    }
};

/// Where an iPhone sends what its owner has answered.
class KivPermissionCallBackIOS : public Kiv::Base::KivBaseService<KivPermissionCallBackIOS> {
public:
    // Raised directly on the handler, so listeners cannot tell these answers from those of a
    // helper.
    void OnRequestPermissionAuthorizedIOS(const std::string& permission) { KivPermissionHandler::Instance().OnPermissionRequestAuthorized(permission); }
    void OnRequestPermissionDeniedIOS(const std::string& permission) { KivPermissionHandler::Instance().OnPermissionRequestDenied(permission); }

    BOOST_DESCRIBE_CLASS(KivPermissionCallBackIOS, (Component), (OnRequestPermissionAuthorizedIOS, OnRequestPermissionDeniedIOS), (), ())
};
COMPONENT(KivPermissionCallBackIOS);
ASSET(KivPermissionAndroidSettings);

/// Hears what the phone answers, but never asks it: so all is denied.
class KivPermissionHelperIOS : public IKivPermissionHelper {
public:
    // Called for its effect alone: the service has to be there before the phone sends an answer.
    KivPermissionHelperIOS() { KivPermissionCallBackIOS::Instance(); }
    void ShowAppSettings() override {}
    // The check only logs unknown names; the result is false either way. With CanRequestPermission
    // false too, a photo saver on an iPhone ends as denied without a request.
    bool HasPermission(const std::string& permission) override { return Check(permission), false; }
    bool CanRequestPermission(const std::string&) override { return false; }
    void RequestPermission(const std::string& permission) override { Check(permission); }

private:
    static void Check(const std::string& permission) {
        for (const char* known : {KivPermissionType::Camera, KivPermissionType::Microphone, KivPermissionType::IOSPhotoLibrary, KivPermissionType::IOSNotification})
            if (permission == known) return;
        Log::Error("IOS platform don't have this permission! Please check the permission belongs to IOS platform!");
    }
};

KivPermissionHandler::KivPermissionHandler() {
    // Each platform must set a helper here, because the lines below and all the handler's methods
    // use it without a test.
    switch (The<Host>().platform) {
    case Platform::Android: permissionHelper = std::make_unique<KivPermissionHelperAndroid>(); break;
    case Platform::IPhone: permissionHelper = std::make_unique<KivPermissionHelperIOS>(); break;
    case Platform::Desktop: permissionHelper = std::make_unique<KivPermissionHelperEditor>(); break;
    }
    // Connected once, for as long as the handler lives, so listeners need not know which helper
    // answers.
    permissionHelper->OnAuthorized.Add(this, &KivPermissionHandler::Authorized);
    permissionHelper->OnDenied.Add(this, &KivPermissionHandler::Denied);
    KivPermissionLogger::Log(std::string("KivPermission initialized: ") + KivPermissionVersion::Version);
}
