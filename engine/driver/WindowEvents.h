#pragma once
#include "engine/core/Math.h"
#include <array>
#include <cstdint>
#include <optional>

class App;
class Window;
union SDL_Event;

/// Brings what happens to the window into the game: fingers, keys, size, focus, the background.
class WindowEvents {
public:
    WindowEvents(App& app, Window& window) : _app(app), _window(window) {}
    /// All that has happened. In the background it waits for the next thing to happen.
    void Take(bool waits);

private:
    static constexpr std::size_t MOST_FINGERS = 16;

    void Take(const SDL_Event& event);
    /// The system's numbers are any, the game's count from 0. Nothing for a finger that came when all were taken.
    std::optional<int> NumberOf(std::int64_t finger, bool isNew);

    App& _app;
    Window& _window;
    std::array<std::optional<std::int64_t>, MOST_FINGERS> _fingers;
};
