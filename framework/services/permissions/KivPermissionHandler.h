#pragma once
#include "engine/core/World.h"
#include "engine/data/Enum.h"

/// The names of what an app may be allowed.
struct KivPermissionType {
    static constexpr char Camera[] = "CAMERA", Microphone[] = "RECORD_AUDIO", IOSPhotoLibrary[] = "PhotoLibrary", IOSNotification[] = "Notification",
                          AndroidWriteExternalStorage[] = "WRITE_EXTERNAL_STORAGE";
};

/// What the owner has said. Phones answer with its words, and a computer stores them.
enum class KivPermissionStatus { Authorized = 0, Denied = 1, NotDetermined = 2, Restricted = 3, Provisional = 4 };
BOOST_DESCRIBE_ENUM(KivPermissionStatus, Authorized, Denied, NotDetermined, Restricted, Provisional)

struct KivPermissionConverter {
    /// Nothing for other words.
    static std::optional<KivPermissionStatus> ConvertStringToPermissionStatusEnum(const std::string& text) { return ParseEnum<KivPermissionStatus>(text); }
};

struct KivPermissionVersion { static constexpr char Version[] = "1.2.2_18"; };

struct KivPermissionLogger {
    static void Log(const std::string& message);
    static void LogError(const std::string& message);
};

/// How one kind of device asks its owner.
class IKivPermissionHelper : public Tracked {
public:
    Event<const std::string&> OnAuthorized, OnDenied;               ///< the permission's name
    virtual void ShowAppSettings() = 0;
    virtual bool HasPermission(const std::string& permission) = 0;
    virtual void RequestPermission(const std::string& permission) = 0;
    virtual bool CanRequestPermission(const std::string& permission) = 0;
};

/// What the device's owner allows the app. A request is answered later, to everybody who listens.
class KivPermissionHandler : public Tracked {
public:
    static KivPermissionHandler& Instance() { return The<KivPermissionHandler>(); }
    KivPermissionHandler();

    Event<const std::string&> OnPermissionRequestAuthorized, OnPermissionRequestDenied;

    bool HasPermission(const std::string& permission) const { return permissionHelper->HasPermission(permission); }
    /// When a request no longer reaches the owner, only the system's settings help.
    bool CanRequestPermission(const std::string& permission) const { return permissionHelper->CanRequestPermission(permission); }
    void RequestPermission(const std::string& permission) { permissionHelper->RequestPermission(permission); }
    void ShowAppSettings() { permissionHelper->ShowAppSettings(); }

private:
    void Authorized(const std::string& permission) { OnPermissionRequestAuthorized(permission); }
    void Denied(const std::string& permission) { OnPermissionRequestDenied(permission); }

    std::unique_ptr<IKivPermissionHelper> permissionHelper;
};
