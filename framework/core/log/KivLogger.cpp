/*
 * Turns numbers into text and hands lines to the engine's log while the switch is on.
 */
#include "KivLogger.h"
#include "engine/core/World.h"
#include "engine/data/Writer.h"

KivLogger::Message::Message(float number) : text(Writer::ToText(number)) {}
KivLogger::Message::Message(double number) : text(Writer::ToText(number)) {}

void KivLogger::Enabled(bool isEnable) {
    struct Restored { ~Restored() { _isEnabled = true; } };
    // Makes the object whose destructor switches logging on again, so that a switch-off does not
    // outlast it.
    The<Restored>();
    _isEnabled = isEnable;
}

void KivLogger::Log(::Log::Kind logType, const Message& message, const SceneObject* context) {
    if (_isEnabled) ::Log::Write({logType, message.text, context ? context->Path() : ""});
}

void KivLogger::Log(::Log::Kind logType, std::string_view tag, const Message& message, const SceneObject* context) {
    // Tested here too, to spare building the text while silenced.
    if (_isEnabled) Log(logType, std::string(tag) + ": " + message.text, context);
}
