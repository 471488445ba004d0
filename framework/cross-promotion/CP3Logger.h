#pragma once
#include "framework/core/log/KivLogger.h"

/// The cross-promotion's voice in the log.
struct CP3Logger {
    static void Log(const std::string& sender, const std::string& message) { KivLogger::Log(Tag(sender), message); }
    static void LogError(const std::string& sender, const std::string& message) { KivLogger::LogError(Tag(sender), "<color=red>" + message + "</color>"); }

private:
    static std::string Tag(const std::string& sender) { return "<color=#BEC60D>" + sender + "</color>"; }
};
