#pragma once
#include "framework/core/log/KivLogger.h"

/// The parents' centre's voice in the log.
struct KivMyCenterLogger {
    static void Log(const std::string& sender, const std::string& message) { KivLogger::Log(Tag(sender), message); }
    static void LogError(const std::string& sender, const std::string& message) { KivLogger::LogError(Tag(sender), "<color=red>" + message + "</color>"); }

private:
    static std::string Tag(const std::string& sender) { return "<color=teal>" + sender + "</color>"; }
};
