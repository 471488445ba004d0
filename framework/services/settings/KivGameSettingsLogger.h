#pragma once
#include "framework/core/log/KivLogger.h"

/// The module's voice in the log.
struct KivGameSettingsLogger {
    static void Log(const std::string& messengerName, const std::string& message) { KivLogger::Log(Tag(messengerName), message); }
    static void LogError(const std::string& messengerName, const std::string& message) { KivLogger::LogError(Tag(messengerName), "<color=red>" + message + "</color>"); }

private:
    static std::string Tag(const std::string& messengerName) { return "<color=brown>" + messengerName + "</color>"; }
};
