#pragma once
#include "engine/console/Console.h"

class IKivConsoleListener {
public:
    virtual ~IKivConsoleListener() = default;
    virtual void HandleOnConsoleToggled(bool isVisible) = 0;
};

/// The developers' console as the framework uses it: in the test mode it can be opened.
class KivConsole : public Tracked {
public:
    static bool IsVisible() { return The<KivConsole>()._isLoaded && The<Console>().IsOpen(); }
    static bool IsVisibleAndMaximized() { return IsVisible() && The<Console>().isMaximized; }
    /// Shows its button, or hides both. It never opens by itself.
    static void Toggle(bool isVisible);

    /// Once, however often it asks. The one that came last hears first.
    static void RegisterListener(const Ref<IKivConsoleListener>& listener);
    static void UnregisterListener(const Ref<IKivConsoleListener>& listener) { std::erase(The<KivConsole>().ConsoleListeners, listener); }

private:
    void Load();
    void HandleOnVisibilityChanged(bool isVisible);

    std::vector<Ref<IKivConsoleListener>> ConsoleListeners;
    bool _isLoaded = false;
};
