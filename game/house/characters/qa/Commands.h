#pragma once
#include "engine/console/Command.h"

/// What testers can do with the game from the console, in groups.
namespace KivoWorld::House::Qa {

/// Hats, clothes and furniture, and the stamps that lead to them.
std::vector<Command> RewardCommands();
/// Games, books and jobs that are won.
std::vector<Command> UnlockableCommands();
/// Lets a game go through all that it has, in order.
std::vector<Command> MinigameCommands();

}
