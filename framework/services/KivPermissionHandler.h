#pragma once
#include <string>

/// What the phone's owner allows the app. So far nothing is asked for, so nothing is allowed.
class KivPermissionHandler {
public:
    /// "CAMERA", "Notification".
    static bool HasPermission(const std::string& /*permission*/) { return false; }
};
