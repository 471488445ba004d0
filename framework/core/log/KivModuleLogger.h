#pragma once
#include "KivLogger.h"

/// A module's voice in the log. Who speaks is named in the module's COLOR.
template <class Module> struct KivModuleLogger {
    static void Log(const std::string& sender, const std::string& message) { KivLogger::Log(Tag(sender), message); }
    static void LogError(const std::string& sender, const std::string& message) { KivLogger::LogError(Tag(sender), "<color=red>" + message + "</color>"); }

private:
    static std::string Tag(const std::string& sender) { return Module::COLOR + sender + "</color>"; }
};
