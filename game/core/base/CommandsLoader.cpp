/*
 * Adds a set of console commands when test mode goes on and takes them out when it goes off or the
 * component ends.
 */
#include "CommandsLoader.h"
#include "engine/console/Console.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBaseTestMode.h"

namespace KivoWorld::Core::Base {

BASE(CommandsLoader);

void CommandsLoader::OnStart() {
    const auto testMode = KivBaseTestMode::Instance();
    testMode->OnTestModeToggled.Add(this, &CommandsLoader::Register);
    Register(testMode->IsEnabled());
}

void CommandsLoader::Register(bool isOn) {
    for (const Command& command : Commands()) {
        // Removed first in either case, so registering twice leaves no doubles.
        The<Console>().Remove(command.name);
        if (isOn) The<Console>().Add(command);
    }
}

}
