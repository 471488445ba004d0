#include "KivPermissionEditor.h"
#include "engine/device/Host.h"
#include "framework/core/log/KivLogger.h"

static constexpr char PREFIX[] = "android.permission.", HELPER_CLASS[] = "com.kivo.permissionhelper.PermissionHelper", PERMISSION_TAG[] = "KivPermission";

/// Asks through a class of the phone's, which answers on any thread.
class KivPermissionHelperAndroid : public IKivPermissionHelper {
public:
    void ShowAppSettings() override { The<Host>().Call(HELPER_CLASS, "showAppSettings"); }
    bool HasPermission(const std::string& permission) override { return IsKnown(permission) && Ask("hasPermission", permission); }
    bool CanRequestPermission(const std::string& permission) override { return Ask("canRequestPermission", permission); }
    void RequestPermission(const std::string& permission) override {
        if (!IsKnown(permission)) return;
        const Ref<KivPermissionHelperAndroid> self = *this;
        const HostObject receiver = [=](const std::string&, const std::vector<HostValue>& result) -> HostValue {
            World::Get().Post([=, answer = result.at(0).Text()] { if (self) self->Answered(permission, answer); });
            return {};
        };
        The<Host>().Call(HELPER_CLASS, "requestPermission", {PREFIX + permission, receiver});
    }

private:
    static bool IsKnown(const std::string& permission) {
        for (const char* known : {KivPermissionType::Camera, KivPermissionType::Microphone, KivPermissionType::AndroidWriteExternalStorage})
            if (permission == known) return true;
        KivLogger::Log(PERMISSION_TAG, "Android platform don't have this permission! Please check the permission belongs to Android platform!");
        return false;
    }
    static bool Ask(const char* question, const std::string& permission) { return std::get<bool>(The<Host>().Call(HELPER_CLASS, question, {PREFIX + permission})); }
    /// Other answers are no answer.
    void Answered(const std::string& permission, const std::string& answer) {
        if (answer == "Authorized") OnAuthorized(permission);
        else if (answer == "Denied") OnDenied(permission);
    }
};

/// Its system is never asked, so all is denied.
class KivPermissionHelperIOS : public IKivPermissionHelper {
public:
    void ShowAppSettings() override {}
    bool HasPermission(const std::string&) override { return false; }
    bool CanRequestPermission(const std::string&) override { return false; }
    void RequestPermission(const std::string&) override {}
};

KivPermissionHandler::KivPermissionHandler() {
    switch (The<Host>().platform) {
    case Platform::Android: permissionHelper = std::make_unique<KivPermissionHelperAndroid>(); break;
    case Platform::IPhone: permissionHelper = std::make_unique<KivPermissionHelperIOS>(); break;
    case Platform::Desktop: permissionHelper = std::make_unique<KivPermissionHelperEditor>(); break;
    }
    permissionHelper->OnAuthorized.Add(this, &KivPermissionHandler::Authorized);
    permissionHelper->OnDenied.Add(this, &KivPermissionHandler::Denied);
}
