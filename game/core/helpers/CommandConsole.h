#pragma once
#include "engine/core/World.h"

namespace KivoWorld::Core::Helpers::Console {

class ICommandConsoleListener {
public:
    virtual ~ICommandConsoleListener() = default;
    virtual void DoOpenedConsole() = 0;
    virtual void DoClosedConsole() = 0;
};

/// Freezes the game's input while the console is open.
class CommandConsoleListener : public ICommandConsoleListener {
public:
    void DoOpenedConsole() override;
    void DoClosedConsole() override;

private:
    std::uint32_t _inputBlocker = 0;
};

/// The developers' console as the game uses it: with a button in the lower left corner, for test versions.
class CommandConsole : public Tracked {
public:
    /// Shows the button, and lets the console open by itself when something has failed; or hides both.
    static void Toggle(bool show);
    /// In the place of the one before, which at first freezes the input.
    static void RegisterListener(std::shared_ptr<ICommandConsoleListener> listener) { The<CommandConsole>()._consoleListener = std::move(listener); }

    CommandConsole();

private:
    void VisibleStateChange(bool visible);
    std::shared_ptr<ICommandConsoleListener> _consoleListener = std::make_shared<CommandConsoleListener>();
};

}
