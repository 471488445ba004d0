#pragma once
#include "engine/core/World.h"
#include <bitset>

/// Escape is the back key of a phone.
enum class Key {
    Back, Enter, Space, Tab, Erase, Delete, Left, Right, Up, Down, Home, End, LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z
};
BOOST_DESCRIBE_ENUM(Key, Back, Enter, Space, Tab, Erase, Delete, Left, Right, Up, Down, Home, End, LeftShift, RightShift, LeftControl, RightControl,
                    LeftAlt, RightAlt, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z)

/// The machine under the game, as its window, a script or a test reports it: The<Device>(). The size of the screen is the stage's,
/// what fingers do is told by The<Fingers>().
class Device {
public:
    Device();

    float dotsPerInch = 0;                              ///< 0: unknown
    float keyboardHeight = 0;                           ///< pixels that an on-screen keyboard covers from below
    Vec2 pointer{0};                                    ///< where the mouse is, or the finger that moved last

    /// In this frame. A key changes once a frame at most, so a quick stroke goes down in one and up in the next.
    bool IsHeld(Key key) const { return _held[std::size_t(key)]; }
    bool WentDown(Key key) const { return _down[std::size_t(key)]; }
    bool WentUp(Key key) const { return _up[std::size_t(key)]; }
    /// What is typed, in its order; a held key comes again and again.
    Event<Key> struck;
    Event<const std::string&> typed;

    // Reports. They show in the next frame.
    void Press(Key key) { _reports.push_back({key, true, {}}); }
    void Release(Key key) { _reports.push_back({key, false, {}}); }
    void Type(std::string text) { if (!text.empty()) _reports.push_back({{}, false, std::move(text)}); }

    /// Shows a page in the system's browser, or what else the machine has for such an address. False when it is no address of the
    /// outer world. Without a window it is only written to the log.
    bool OpenAddress(const std::string& address);
    std::function<void(const std::string& address)> browser;

    /// Ends the program after this frame.
    void Quit() { _isQuitting = true; }
    /// The same because the game can't go on. The reason is the program's last word.
    void Quit(std::string reason) { _isQuitting = true; _reason = std::move(reason); }
    bool IsQuitting() const { return _isQuitting; }
    const std::string& Reason() const { return _reason; }
    /// Ends the program and begins it anew, as when it was given another language.
    void Restart() { _isQuitting = _isRestarting = true; }
    bool IsRestarting() const { return _isRestarting; }
    Event<> quitting;                                   ///< once, while everything still stands

private:
    struct Report { Key key; bool isDown; std::string text; };
    void Deliver();

    std::deque<Report> _reports;
    std::bitset<64> _held, _down, _up;
    bool _isQuitting = false, _isRestarting = false;
    std::string _reason;
};
