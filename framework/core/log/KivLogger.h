#pragma once
#include "engine/core/Log.h"
#include <atomic>
#include <concepts>
#include <string_view>

class SceneObject;

/// The framework's voice in the log, with one switch that silences all of it, errors too. A tag is the name of the class that speaks.
class KivLogger {
public:
    /// A value as the log shows it, the same in every language.
    struct Message {
        Message(std::nullptr_t) : text("Null") {}
        Message(std::string text) : text(std::move(text)) {}
        Message(const char* text) : text(text ? text : "Null") {}
        Message(bool value) : text(value ? "True" : "False") {}
        Message(std::integral auto number) : text(std::to_string(number)) {}
        Message(float number);
        Message(double number);
        std::string text;
    };

    static bool IsEnabled() { return _isEnabled; }
    static void Enabled(bool isEnable);

    static void Log(const Message& message) { Log(::Log::INFO, message); }
    static void Log(std::string_view tag, const Message& message, const SceneObject* context = nullptr) { Log(::Log::INFO, tag, message, context); }
    static void Log(::Log::Kind logType, const Message& message, const SceneObject* context = nullptr);
    static void Log(::Log::Kind logType, std::string_view tag, const Message& message, const SceneObject* context = nullptr);
    static void LogError(std::string_view tag, const Message& message, const SceneObject* context = nullptr) { Log(::Log::ERROR, tag, message, context); }
    static void LogWarning(std::string_view tag, const Message& message, const SceneObject* context = nullptr) { Log(::Log::WARNING, tag, message, context); }
    static void LogException(const std::exception& exception, const SceneObject* context = nullptr) { Log(::Log::EXCEPTION, exception.what(), context); }

private:
    static inline std::atomic<bool> _isEnabled = true;          // any thread may ask; each world begins with it on
};
