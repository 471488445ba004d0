#pragma once
#include "KivLogger.h"

/// A module's voice in the log. Who speaks is named in the module's COLOR.
template <class Module> struct KivModuleLogger {
    static void Log(const std::string& sender, const std::string& message) { KivLogger::Log(Tag(sender), message); }
    /// An event, with what comes with it: " - Button = Okay ". Only for what parents do; nothing that tells of a child belongs here.
    static void LogEventMessage(const std::string& sender, const std::string& message, const std::string& eventName, const auto& parameters) {
        Log(sender, message + ": " + eventName + " " + DictionaryToString(parameters));
    }
    static void LogError(const std::string& sender, const std::string& message) { KivLogger::LogError(Tag(sender), "<color=red>" + message + "</color>"); }

    static std::string DictionaryToString(const auto& parameters) {
        std::string all;
        for (const auto& [name, value] : parameters) all += " - " + name + " = " + value + " ";
        return all;
    }

private:
    static std::string Tag(const std::string& sender) { return Module::COLOR + sender + "</color>"; }
};
