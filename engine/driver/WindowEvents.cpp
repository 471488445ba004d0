/*
 * Translates SDL's events into calls on the app, the device and the game's fingers. Take empties
 * SDL's queue and sends each event through one switch, where positions become the game's pixels
 * before they are passed on. Touches first go through NumberOf, which keeps the system's finger
 * ids in the places of _fingers; a place is taken when a finger comes down, and freed when it
 * lifts or the window loses focus.
 */
#include "WindowEvents.h"
#include "App.h"
#include "engine/canvas/Fingers.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include <SDL.h>

// Several system keys may share one of the game's: Escape and the back key of a phone are both
// Key::Back. Letters are missing because KeyOf works them out.
static constexpr std::pair<SDL_Keycode, Key> KEYS[] = {
    {SDLK_ESCAPE, Key::Back}, {SDLK_AC_BACK, Key::Back}, {SDLK_RETURN, Key::Enter}, {SDLK_KP_ENTER, Key::Enter}, {SDLK_SPACE, Key::Space},
    {SDLK_TAB, Key::Tab}, {SDLK_BACKSPACE, Key::Erase}, {SDLK_DELETE, Key::Delete}, {SDLK_LEFT, Key::Left}, {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up}, {SDLK_DOWN, Key::Down}, {SDLK_HOME, Key::Home}, {SDLK_END, Key::End}, {SDLK_LSHIFT, Key::LeftShift},
    {SDLK_RSHIFT, Key::RightShift}, {SDLK_LCTRL, Key::LeftControl}, {SDLK_RCTRL, Key::RightControl}, {SDLK_LALT, Key::LeftAlt},
    {SDLK_RALT, Key::RightAlt}};

static std::optional<Key> KeyOf(SDL_Keycode code) {
    // Relies on the letters standing in alphabetical order without gaps in Key, as they do in SDL:
    // SDLK_c becomes Key::A + 2.
    if (code >= SDLK_a && code <= SDLK_z) return Key(int(Key::A) + code - SDLK_a);
    for (const auto& [known, key] : KEYS)
        if (known == code) return key;
    // A key without a counterpart does nothing.
    return std::nullopt;
}

// Waiting blocks only for the first event; whatever else has gathered is then taken without
// blocking.
void WindowEvents::Take(bool waits) {
    SDL_Event event;
    if (waits && SDL_WaitEvent(&event)) Take(event);
    while (SDL_PollEvent(&event)) Take(event);
}

std::optional<int> WindowEvents::NumberOf(std::int64_t finger, bool isNew) {
    // A new finger looks for an empty place, a known one for the place that holds its id.
    const auto found = std::ranges::find(_fingers, isNew ? std::nullopt : std::optional(finger));
    // Also the way out for a finger whose place was cleared when focus went: its late moves and
    // its lifting are ignored.
    if (found == _fingers.end()) return std::nullopt;
    *found = finger;
    // The lowest free place is used again: with 0 and 1 down, lifting 0 gives the next finger 0.
    return int(found - _fingers.begin());
}

void WindowEvents::Take(const SDL_Event& event) {
    Device& device = The<Device>();
    Fingers& fingers = The<Fingers>();
    switch (event.type) {
    case SDL_QUIT: device.Quit(); break;
    case SDL_KEYDOWN:
        // SDL hands over the clipboard's text as memory that the caller must release, hence the
        // pointer with SDL_free. The V itself is pressed as well.
        if (event.key.keysym.sym == SDLK_v && event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI))                    // long passwords lie elsewhere
            device.Type(std::unique_ptr<char, decltype(&SDL_free)>(SDL_GetClipboardText(), SDL_free).get());
        [[fallthrough]];
    case SDL_KEYUP:
        if (const auto key = KeyOf(event.key.keysym.sym)) event.type == SDL_KEYDOWN ? device.Press(*key) : device.Release(*key);
        break;
    case SDL_TEXTINPUT: device.Type(event.text.text); break;

    case SDL_MOUSEMOTION: {
        const Vec2 at = _window.ToPixels({event.motion.x, event.motion.y});
        device.pointer = at;
        // The pointer follows the mouse at all times, but the mouse is a finger only while its
        // left button is down.
        if (event.motion.state & SDL_BUTTON_LMASK) fingers.Move(Fingers::MOUSE, at);
        break;
    }
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
        if (event.button.button != SDL_BUTTON_LEFT) break;
        const Vec2 at = _window.ToPixels({event.button.x, event.button.y});
        event.type == SDL_MOUSEBUTTONDOWN ? fingers.Down(Fingers::MOUSE, at) : fingers.Up(Fingers::MOUSE, at);
        break;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
        const auto finger = NumberOf(event.tfinger.fingerId, event.type == SDL_FINGERDOWN);
        if (!finger) break;
        // SDL gives touches as parts of the window from 0 to 1, with y from the top, while the
        // game counts from below: y = 0.25 in a window 800 pixels high becomes 600.
        const Vec2 at = Vec2(event.tfinger.x, 1 - event.tfinger.y) * _window.Pixels();
        device.pointer = at;
        if (event.type == SDL_FINGERDOWN) fingers.Down(*finger, at);
        else if (event.type == SDL_FINGERMOTION) fingers.Move(*finger, at);
        else {
            // The number must stay taken until the finger is up; only then may a new one get it.
            fingers.Up(*finger, at);
            _fingers[std::size_t(*finger)].reset();
        }
        break;
    }

    case SDL_APP_WILLENTERBACKGROUND: _app.Pause(true); break;
    case SDL_APP_DIDENTERFOREGROUND: _app.Pause(false); break;
    case SDL_WINDOWEVENT:
        switch (event.window.event) {
        // The event's own size is in screen units, which are not pixels on dense displays, so the
        // window is asked.
        case SDL_WINDOWEVENT_SIZE_CHANGED: _app.Resize(_window.Pixels()); break;
        case SDL_WINDOWEVENT_DISPLAY_CHANGED: device.dotsPerInch = _window.DotsPerInch(); break;
        case SDL_WINDOWEVENT_FOCUS_GAINED: _app.Focus(true); break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            _app.Focus(false);
            _fingers.fill(std::nullopt);                    // the system need not say when they go
            break;
        case SDL_WINDOWEVENT_MINIMIZED: _app.Pause(true); break;
        case SDL_WINDOWEVENT_RESTORED: _app.Pause(false); break;
        }
        break;
    }
}
