#pragma once
#include "framework/core/log/KivLogger.h"
#include <map>

/// The account's voice in the log. It never says who somebody is, nor what they typed.
struct KivAccountLogger {
    static void Log(const std::string& sender, const std::string& message) { KivLogger::Log(Tag(sender), message); }
    static void LogError(const std::string& sender, const std::string& message) { KivLogger::LogError(Tag(sender), "<color=red>" + message + "</color>"); }
    /// What parents do, with its details; " - Status = True ". Nothing that tells of a child belongs here.
    static void LogEventMessage(const std::string& className, const std::string& message, const std::string& eventName, const std::map<std::string, std::string>& parameters) {
        std::string details;
        for (const auto& [name, value] : parameters) details += " - " + name + " = " + value + " ";
        Log(className, message + ": " + eventName + " " + details);
    }

private:
    static std::string Tag(const std::string& sender) { return "<color=magenta>" + sender + "</color>"; }
};
