/*
 * Checks the debugging aids against a live World. Opening the console has to take both touch input
 * and canvas pointer events away from the game, and closing it has to give both back. Text output
 * is caught through the Log sink, and an object made from a template has to switch its child when
 * a message is triggered.
 */
#include "common/input/KivInput.h"
#include "engine/canvas/PointerEvents.h"
#include "engine/console/Console.h"
#include "engine/device/Host.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/CommandConsole.h"
#include "game/core/helpers/DebugHelper.h"
#include "game/core/helpers/InputController.h"
#include "game/core/messaging/MessageCenter.h"
#include <gmock/gmock.h>

using KivoWorld::Core::Helpers::Console::CommandConsole, KivoWorld::Core::Helpers::InputController;

TEST(Debugging, TheConsoleFreezesTheGame) {
    World world;
    const auto events = world.MakeObject(world.Scene(), "Events").Add<PointerEvents>();
    Console& console = The<Console>();
    const auto isFree = [&] { return KivInput::Instance()->IsEnableInput() && PointerEvents::Current() == events; };
    CommandConsole::Toggle(true);
    EXPECT_TRUE(console.HasButton() && !console.IsOpen() && isFree());
    console.SetOpen(true);
    std::uint32_t other = 0;
    // While the console is open, another system's blocker coming and going, or a switch-on of the
    // event systems, must not give the game its input back.
    InputController::GetAvailableBlockerAndBlockInput(other, "other", true);
    InputController::ReturnBlockerAndUnblockInput(other);
    InputController::ToggleEventSystems(true);
    EXPECT_FALSE(KivInput::Instance()->IsEnableInput());
    EXPECT_FALSE(PointerEvents::Current());
    // Toggled off while still open, so this must close the console and free the input as well as
    // remove the button.
    CommandConsole::Toggle(false);
    EXPECT_TRUE(!console.HasButton() && !console.IsOpen() && isFree());
    CommandConsole::RegisterListener(nullptr);
    console.SetOpen(true);
    EXPECT_TRUE(isFree());
}

TEST(Debugging, TracesAndLines) {
    World world;
    const std::string trace = DebugHelper::GetStackTraceString();
    // The pattern has to match the whole string. As its first part excludes line breaks, the first
    // line must already name this test, with main on the same line or later.
    EXPECT_THAT(trace, testing::MatchesRegex("[^\n]*TracesAndLines(.|\n)*main(.|\n)*"));
    std::vector<std::string> lines;
    Log::SetSink([&](const Log::Line& line) { lines.push_back(line.text); });
    KivoWorld::Core::Helpers::GameDebugSkill::DebugLevel(0, 15);
    KivoWorld::Core::Helpers::GameDebugSkill::DebugGame(nullptr);
    // The sink writes to a local vector through a reference, so it is taken out before that vector
    // goes.
    Log::SetSink({});
    // Level 0 is printed as 1, and a null game gives an empty name instead of failing.
    EXPECT_THAT(lines, testing::ElementsAre("[Difficulty:] 1 [Skillpoints:] 15", " [generator name:] "));
}

TEST(Debugging, ThingsFollowTheGameAndTheScreen) {
    using namespace KivoWorld::Core::Messaging;
    World world;
    world.resources.memory["templates/Pause.json"] = R"({ "ActiveOnlyIfMinigameIsOnGoing": { "toActivate": "Sign" }, "children": [ { "name": "Sign" } ] })";
    const auto pause = world.Template("Pause").Instantiate();
    // False comes first, so the sign has to be switched off before it is switched on.
    for (const bool isPlaying : {false, true}) {
        MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_MinigameLevelOnGoing, isPlaying);
        EXPECT_EQ(pause->Find("Sign")->IsActive(), isPlaying);
    }
}
