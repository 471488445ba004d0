// What a phone brings for permissions, photos, questions of its own and builds in two parts, played by this machine: its owner allows what is
// asked for, unless a setting says no, and photos land in the folder of pictures.
#include "engine/core/World.h"
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "framework/services/permissions/KivGallery.h"
#include "framework/services/popup/KivGenericPopupManager.h"

static const std::string ALLOWED = "HostAllows.";

[[maybe_unused]] static const bool HAS_PERMISSIONS = Host::StandIn("com.kivo.permissionhelper.PermissionHelper", [](const std::string& member, const auto& arguments) -> HostValue {
    if (member == "showAppSettings") return {};
    const std::string key = ALLOWED + arguments.at(0).Text();
    if (member == "hasPermission") return The<Settings>().Number(key) == 1;
    if (member == "canRequestPermission") return true;
    const bool isRefused = The<Settings>().Text(key) == "no";
    if (!isRefused) The<Settings>().Set(key, 1);
    std::get<HostObject>(arguments.at(1))("OnRequestPermissionResult", {isRefused ? "Denied" : "Authorized"});
    return {};
});

static bool Copy(const std::filesystem::path& from, const std::string& name) {
    const auto bytes = Files::Read(from);
    return bytes && Files::Write(Files::Free(KivGallery::Folder() / name), *bytes);
}

[[maybe_unused]] static const bool HAS_GALLERY = Host::StandIn("com.kivo.kivaccount.utilities.photosaving.KivAccountPhotoSavingHelperAndroid", [](const auto&, const auto&) -> HostValue {
    const auto names = std::make_shared<std::vector<HostValue>>();
    return HostObject([=](const std::string& member, const std::vector<HostValue>& arguments) -> HostValue {
        if (member == "Initialize") *names = arguments;
        else Host::Reply(names->at(0).Text(), names->at(Copy(arguments.at(0).Text(), arguments.at(1).Text()) ? 1 : 2).Text(), "");
        return {};
    });
});

/// As on a phone: "Android/obb/com.kivo.world/main.1.com.kivo.world.obb", and the same for a "patch".
static std::filesystem::path ExpansionPath(const char* kind, const std::string& packageName, int version) {
    return The<Files>().Folder() / "Android/obb" / packageName / (std::string(kind) + "." + std::to_string(version) + "." + packageName + ".obb");
}

/// Builds of this machine come in one part, so what it fetches as the second is an archive without anything in it.
[[maybe_unused]] static const bool HAS_EXPANSION = Host::StandIn("com.kivo.expansion.Downloader", [](const std::string& member, const std::vector<HostValue>& arguments) -> HostValue {
    if (member == "mainFile" || member == "patchFile") {
        const auto file = ExpansionPath(member == "mainFile" ? "main" : "patch", arguments.at(0).Text(), std::get<int>(arguments.at(1)));
        return Files::Exists(file) ? file.string() : std::string();
    }
    Files::Write(ExpansionPath("main", arguments.at(1).Text(), std::get<int>(arguments.at(2))), std::string("PK\5\6") + std::string(18, '\0'));
    World::Get().Post([] {                                  // its screen has covered the game meanwhile
        World::Get().Pause(true);
        World::Get().Pause(false);
    });
    return {};
});

/// A window of the phone's own. It tells the number of the button that was pressed to whoever asked.
struct PhoneWindow : Tracked {
    static HostValue Show(const std::string& object, const std::string& operation, const std::vector<HostValue>& texts) {
        auto& self = The<PhoneWindow>();
        self.object = object;
        self.operation = operation;
        const std::string message = texts.at(0).Text() + "\n<size=80%>" + texts.at(1).Text() + "</size>", no = texts.size() > 3 ? texts[3].Text() : "";
        KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration(message, texts.at(2).Text(), no, HeaderIcons::None, "", true, false), Handler<bool>(&self, &PhoneWindow::Answered));
        return {};
    }
    void Answered(bool isFirst) { Host::Reply(object, operation, isFirst ? "0" : "1"); }

    std::string object, operation;
};
[[maybe_unused]] static const bool HAS_QUESTIONS = Host::StandIn("com.kivo.nativepopup.DialogBridge", [](const auto&, const auto& texts) {
    return PhoneWindow::Show("KivAndroidNativePopUp", "OnDialogPopUpCallBack", texts);
});
[[maybe_unused]] static const bool HAS_ALERTS = Host::StandIn("com.kivo.kivupdateralert.KivUpdaterAlert", [](const auto&, const auto& texts) {
    return PhoneWindow::Show("KivUpdater", "OnAlertClosed", texts);
});
