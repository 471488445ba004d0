#pragma once
#include "Event.h"
#include <string>

/// What the game tells its developers. Callable from any thread.
class Log {
public:
    enum Kind { INFO, WARNING, ERROR, ASSERT, EXCEPTION };           ///< from ERROR on all are errors
    struct Line {
        Kind kind;
        std::string text;
        std::string place;                          ///< where it happened: an object, a file; may be empty
    };

    static void Info(std::string text, std::string place = {}) { Write({INFO, std::move(text), std::move(place)}); }
    static void Warning(std::string text, std::string place = {}) { Write({WARNING, std::move(text), std::move(place)}); }
    static void Error(std::string text, std::string place = {}) { Write({ERROR, std::move(text), std::move(place)}); }
    static void Write(Line line);
    static std::string ToText(const Line& line);

    /// Where lines go at once, on the thread that writes them, one at a time; the error stream unless replaced.
    static void SetSink(std::function<void(const Line&)> sink);
    /// Every line, on the main thread, once a frame.
    Event<const Line&> written;

private:
    friend class World;
    void Deliver();
};
