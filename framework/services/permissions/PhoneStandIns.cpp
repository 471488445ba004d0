// What a phone brings for permissions, photos and builds in two parts, played by this machine: its owner allows what is asked for, and photos
// land in the folder of pictures.
#include "engine/core/World.h"
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "framework/services/permissions/KivGallery.h"

static const std::string ALLOWED = "HostAllows.";

[[maybe_unused]] static const bool HAS_PERMISSIONS = Host::StandIn("com.kivo.permissionhelper.PermissionHelper", [](const std::string& member, const auto& arguments) -> HostValue {
    if (member == "showAppSettings") return {};
    const std::string key = ALLOWED + arguments.at(0).Text();
    if (member == "hasPermission") return The<Settings>().Number(key) == 1;
    if (member == "canRequestPermission") return true;
    The<Settings>().Set(key, 1);
    std::get<HostObject>(arguments.at(1))("OnRequestPermissionResult", {"Authorized"});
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

/// Builds of this machine come in one part, so what a phone would have to fetch is always there.
[[maybe_unused]] static const bool HAS_EXPANSION = Host::StandIn("com.kivo.expansion.Downloader", [](const std::string& member, const auto&) -> HostValue {
    return member == "mainFile" ? HostValue(std::string("main.obb")) : HostValue();
});
