/*
 * Ties the engine's console to the game. Its toggled event arrives at VisibleStateChange, which
 * hands it to the one registered listener; the default listener stops touches and canvases through
 * InputController.
 */
#include "CommandConsole.h"
#include "DebugHelper.h"
#include "InputController.h"
#include "engine/console/Console.h"

namespace KivoWorld::Core::Helpers::Console {

CommandConsole::CommandConsole() {
    ::Console& console = The<::Console>();
    console.toggled.Add(this, &CommandConsole::VisibleStateChange);
    console.Add({"StackTrace", "Writes the calls that led here into the log", +[] { Log::Info(DebugHelper::GetStackTraceString()); }});
}

void CommandConsole::Toggle(bool show) {
    // Called for its effect: the constructor has to run, as it subscribes to the console and adds
    // the command.
    The<CommandConsole>();
    ::Console& console = The<::Console>();
    console.corner = {0, 0};
    console.opensOnExceptions = show;
    console.ShowButton(show);
}

void CommandConsole::VisibleStateChange(bool visible) {
    // Registering a null listener is allowed; then opening the console changes nothing in the
    // game.
    if (!_consoleListener) return;
    if (visible) _consoleListener->DoOpenedConsole();
    else _consoleListener->DoClosedConsole();
}

// A locked controller ignores switches: so the lock comes last, and goes first.
void CommandConsoleListener::DoOpenedConsole() {
    InputController::GetAvailableBlockerAndBlockInput(_inputBlocker, "CommandConsole", true);
    InputController::ToggleEventSystems(false);
    InputController::Lock();
}
void CommandConsoleListener::DoClosedConsole() {
    InputController::Unlock();
    // Sets the field back to 0, without which the next opening would take no blocker.
    InputController::ReturnBlockerAndUnblockInput(_inputBlocker);
    InputController::ToggleEventSystems(true);
}

}
