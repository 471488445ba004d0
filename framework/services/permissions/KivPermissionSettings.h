#pragma once
#include "engine/core/World.h"
#include "engine/data/Asset.h"

/// What an Android build names in its manifest, and whether it asks for all of that at its first start: data/KivPermissionAndroidSettings.
class KivPermissionAndroidSettings : public Asset {
public:
    bool skipPermissionDialog = false, camera = false, microphone = false, writeExternalStorage = false;

    BOOST_DESCRIBE_CLASS(KivPermissionAndroidSettings, (), (skipPermissionDialog, camera, microphone, writeExternalStorage), (), ())
};

/// For tools that make builds. They may try other settings, and go back to those that were there.
class KivPermissionSettingsHandler {
public:
    static KivPermissionAndroidSettings& GetPermissionSettings() { return World::Get().Load<KivPermissionAndroidSettings>("data/KivPermissionAndroidSettings.json"); }
    static void ToggleAndroidSkipPermissionDialog(bool isOn) { GetPermissionSettings().skipPermissionDialog = isOn; }
    static void ToggleCameraPermission(bool isOn) { GetPermissionSettings().camera = isOn; }
    static void ToggleMicrophonePermission(bool isOn) { GetPermissionSettings().microphone = isOn; }
    static void ToggleAndroidWriteExternalStoragePermission(bool isOn) { GetPermissionSettings().writeExternalStorage = isOn; }
    static void CachePermissionSettings() { Copy(GetPermissionSettings(), The<Cache>().CachedPermissionAndroidSettings); }
    static void SetPermissionSettingsToCache() { Copy(The<Cache>().CachedPermissionAndroidSettings, GetPermissionSettings()); }

private:
    struct Cache { KivPermissionAndroidSettings CachedPermissionAndroidSettings; };
    static void Copy(const KivPermissionAndroidSettings& from, KivPermissionAndroidSettings& to) {
        to.skipPermissionDialog = from.skipPermissionDialog;
        to.camera = from.camera;
        to.microphone = from.microphone;
        to.writeExternalStorage = from.writeExternalStorage;
    }
};
