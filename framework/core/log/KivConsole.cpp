/*
 * Sets up the engine's console at the first request to show it, then passes its opening and
 * closing on to the registered listeners.
 */
#include "KivConsole.h"

void KivConsole::Toggle(bool isVisible) {
    KivConsole& self = The<KivConsole>();
    if (isVisible && !self._isLoaded) self.Load();
    // Hiding what was never set up leaves the engine's console untouched.
    if (!self._isLoaded) return;
    The<Console>().ShowButton(isVisible);
    The<Console>().opensOnErrors = The<Console>().opensOnExceptions = false;
}

void KivConsole::Load() {
    The<Console>().corner = {0, 0};
    The<Console>().label = "Open Console";
    The<Console>().toggled.Add(this, &KivConsole::HandleOnVisibilityChanged);
    _isLoaded = true;
}

void KivConsole::RegisterListener(const Ref<IKivConsoleListener>& listener) {
    auto& all = The<KivConsole>().ConsoleListeners;
    if (std::ranges::find(all, listener) == all.end()) all.push_back(listener);
}

void KivConsole::HandleOnVisibilityChanged(bool isVisible) {
    // A copy, since a listener may register or unregister while it is called.
    const auto all = ConsoleListeners;
    for (std::size_t i = all.size(); i-- > 0;)
        if (all[i]) all[i]->HandleOnConsoleToggled(isVisible);
}
