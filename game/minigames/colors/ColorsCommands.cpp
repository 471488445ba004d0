/*
 * Lets testers choose the next picture and the number of squids from the console. The commands
 * only store the wishes in shared state, which the game reads when it builds its next level, so
 * the current picture stays as it is.
 */
#include "ColorsCommands.h"
#include "engine/console/Console.h"
#include "framework/core/base/KivBaseTestMode.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

static constexpr const char *SHAPE = "SetNextShape", *NUMBER = "SetSquidNumber";

static Command::Words SuggestShapes(const Command::Words&) {
    Command::Words names = World::Get().resources.List("templates/colors/pictures", ".json");
    // Keeps what lies between the first slash and the last dot: "pictures/Fish.json" gives "Fish".
    // Without a slash it starts at the beginning.
    for (std::string& name : names) name = name.substr(name.find('/') + 1, name.rfind('.') - name.find('/') - 1);
    return names;
}

static Command::Words SuggestNumbers(const Command::Words&) { return {"1", "2", "3", "4", "5", "6", "7", "8"}; }
static void SetNextShape(std::string nextShape) { The<ColorsCommands>().NextShape = nextShape; }
static void SetSquidNumber(int squidNumber) { The<ColorsCommands>().SquidNumber = squidNumber; }

void ColorsCommands::Register() {
    if (!KivBaseTestMode::Instance()->IsEnabled()) return;
    // Removed first, so that registering again does not add the commands twice.
    Unregister();
    The<Console>().Add({SHAPE, "Set next shape for Colors minigame", &SetNextShape, {&SuggestShapes}});
    The<Console>().Add({NUMBER, "Set number of squid for next shape in Color Minigame", &SetSquidNumber, {&SuggestNumbers}});
}

void ColorsCommands::Unregister() {
    for (const char* name : {SHAPE, NUMBER}) The<Console>().Remove(name);
}

}
