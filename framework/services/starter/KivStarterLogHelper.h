#pragma once
#include "engine/core/Log.h"

/// What the boot scene says. It is heard also while the framework's log is off.
struct KivStarterLogHelper {
    static constexpr char LogTag[] = "<color=magenta>KivStarter</color>: ";
    static void Log(const std::string& message) { ::Log::Info(LogTag + message); }
    static void LogError(const std::string& message) { ::Log::Error(LogTag + message); }
};
