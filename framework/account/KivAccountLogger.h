#pragma once
#include "framework/core/log/KivModuleLogger.h"
#include <map>

/// Never says who somebody is, nor what they typed.
struct KivAccountLogger : KivModuleLogger<KivAccountLogger> {
    static constexpr char COLOR[] = "<color=magenta>";

    /// What parents do, with its details; " - Status = True ". Nothing that tells of a child belongs here.
    static void LogEventMessage(const std::string& className, const std::string& message, const std::string& eventName, const std::map<std::string, std::string>& parameters) {
        std::string details;
        for (const auto& [name, value] : parameters) details += " - " + name + " = " + value + " ";
        Log(className, message + ": " + eventName + " " + details);
    }
};
