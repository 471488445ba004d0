/*
 * Plays scripts, dumps, start options and command lines against the small scene "Room", whose Ball
 * carries a Toy that writes down what reaches it. InRoom makes the start, a Player builds the game
 * from it, and Play runs one script and hands back the fault it threw. Scripts read the Toy's
 * story through its described field, so what the device sent can be compared as plain text. Tests
 * that need a game build their own player or app, so the room begins afresh.
 */
#include "engine/canvas/Fingers.h"
#include "engine/core/DateTime.h"
#include "engine/data/Describe.h"
#include "engine/device/Files.h"
#include "engine/device/Settings.h"
#include "engine/draw/Camera.h"
#include "engine/driver/Options.h"
#include "engine/driver/Player.h"
#include "engine/driver/Script.h"
#include <gmock/gmock.h>

using testing::HasSubstr;

/// Sticks to a finger, and remembers what happened.
class Toy : public Component {
public:
    // Words in the order they came, each with a space behind it, which is why scripts compare with
    // "dropped " and "lost ". It stands in the description below so that a script can reach it as
    // "Ball/Toy.story".
    std::string story;

private:
    // The move comes before the phase is looked at, so a touch that ends or is canceled still
    // places the toy.
    void OnUpdate() override {
        for (const Touch& touch : The<Fingers>().Touches()) {
            // The eye stands at z -10, so a depth of 10 puts the toy on the plane z 0, where Ball
            // and Box lie.
            Object().SetWorldPosition(Camera::Main()->ToWorld(touch.position, 10));
            if (touch.phase == TouchPhase::Ended) story += "dropped ";
            if (touch.phase == TouchPhase::Canceled) story += "lost ";
        }
        if (The<Device>().WentUp(Key::Back)) story += "back ";
        // Logged again each frame while "back " is the last word. The logged error is what makes
        // the script fail, unless a step allows its text.
        if (story.ends_with("back ")) Log::Error("the toy is broken");
    }
    void OnPause(bool isPaused) override { story += isPaused ? "sleeps " : "wakes "; }
    void OnFocus(bool hasFocus) override { story += hasFocus ? "seen " : "unseen "; }
    BOOST_DESCRIBE_CLASS(Toy, (Component), (story), (), ())
};
COMPONENT(Toy);

static Start InRoom() {
    Start start;
    start.scene = "Room";
    start.headless = true;
    // Relative to the working directory, so the tests have to run from the top of the project.
    start.assets = {"tests/engine/driver/assets"};
    return start;
}

/// What a script finds wrong; empty when every step held.
static std::string Play(const std::string& steps) {
    // A new player for each script puts the ball back at [2,1,0], whatever the last case did to
    // it.
    Player player(InRoom());
    player.shots = The<Files>().Folder();                   // ends with the player
    std::string fault;
    try {
        PlayScript(player, steps, "script");
    } catch (const std::exception& error) {
        fault = error.what();
    }
    // Has to run while the player lives, since the folder goes with it. The picture must be there
    // exactly when a step failed, and not after a script that held.
    EXPECT_EQ(std::filesystem::exists(player.shots / "failed.png"), !fault.empty());
    return fault;
}

TEST(Driver, ScriptsHoldOrSayWhatTheyFound) {
    // Steps, then a part of the message they must end in, or "" where all must hold. Ball stands
    // at x 2 and "above" is strict, so "above": 2 fails as step 1 with "it is 2". The room has two
    // objects named Ghost, both switched off: "Ghost#2" exists, "Ghost#3" does not, and one that
    // is switched off can be found but not tapped.
    const std::pair<const char*, const char*> CASES[] = {
        {R"([{"drag": ["Ball", "Box"], "over": 0.2}, {"expect": "Room/Ball/position", "near": [-2, -1, 0]}, {"expect": "Ball/Toy.story", "is": "dropped "}])", ""},
        {R"([{"press": [640, 360], "finger": 3}, {"cancel": 3}, {"expect": "Ball/Toy.story", "is": "lost "}, {"expect": "Ball/position.x", "is": 0.0}])", ""},
        {R"([{"focus": false}, {"pause": true}, {"wait": 1}, {"pause": false}, {"expect": "Ball/Toy.story", "contains": "sleeps wakes"}])", ""},
        {R"([{"expect": "Ghost", "exists": true}, {"expect": "Ghost#2", "exists": true}, {"expect": "Ghost#3", "exists": false}, {"expect": "Bear", "exists": false}, {"until": "Ball/position.x", "is": 2, "above": 1, "below": 3}])", ""},
        {R"([{"size": [400, 800]}, {"tap": "Ball"}, {"expect": "Ball/position.y", "near": 1}])", ""},
        {R"([{"expect": "Ball/position.x", "above": 2}])", "step 1, {\"expect\":\"Ball/position.x\",\"above\":2}: it is 2"},
        {R"([{"wait": 0}, {"until": "Ghost", "within": 0.1}])", "step 2"},
        {R"([{"tap": "Ghost"}])", "'Ghost' is switched off"},
        {R"([{"tap": "Bear"}])", "there is no 'Bear'"},
        {R"([{"expect": "Ball/colour", "is": 1}])", "no such field"},
        {R"([{"expect": "Ball/position"}])", "nothing that could be checked"},
        {R"([{"jump": 3}])", "no such step"},
        {R"([{"tap": "Ball", "over": 3}])", "no such option"},
        {R"([{"key": "back"}])", "the toy is broken"},
        {R"([{"key": "back"}, {"allow": "is broken"}])", ""},
    };
    for (const auto& [steps, fault] : CASES) {
        const std::string found = Play(steps);
        // An empty fault needs an exact match: every text contains the empty one, so HasSubstr
        // would pass on anything.
        if (*fault) EXPECT_THAT(found, HasSubstr(fault)) << steps;
        else EXPECT_EQ(found, "") << steps;
    }
}

TEST(Driver, NamesTheStepAlsoWhereNoPictureCanBeKept) {
    Player player(InRoom());
    // A file stands where a folder is needed, so the picture of the failure can't be written. That
    // second fault must join the message without replacing the first, which still has to name step
    // 2 and the missing Bear.
    player.shots = "README.md";
    try {
        PlayScript(player, R"([{"wait": 0}, {"tap": "Bear"}])", "script");
        // Reached if the script went through, though there is no Bear to tap.
        ADD_FAILURE();
    } catch (const StepFailed& fault) {
        EXPECT_THAT(fault.what(), testing::AllOf(testing::StartsWith("step 2"), HasSubstr("there is no 'Bear'"), HasSubstr("can't write")));
    }
}

TEST(Driver, SettingsAreKeptBeforeTheGameSleeps) {
    Player player(InRoom());
    The<Settings>().Set("Stars", 3);
    // No frame runs between this and the reading, so the settings must be on disk by the time
    // Pause returns.
    player.app.Pause(true);
    EXPECT_THAT(Files::Read(The<Files>().Folder() / "settings.json").value_or("none"), HasSubstr("Stars"));
}

TEST(Driver, ADateRunsOnWithTheMachinesClock) {
    Start start = InRoom();
    start.date = "2027-05-01T09:00";
    // Not used by name, but building it is what puts the date in force.
    const App app(start);
    const TimeSpan passed = DateTime::Now() - *DateTime::Parse(start.date);
    // The clock runs on from the given date, so equality can't be asked for. Readings from 09:00
    // to just under 09:02 hold, which leaves room for a slow start.
    EXPECT_TRUE(passed >= TimeSpan(0) && passed < std::chrono::minutes(2)) << DateTime::Now().ToText();
}

TEST(Driver, DumpsWhatDiffersFromTheDefaults) {
    Player player(InRoom());
    // Two spaces a level, "* " before a component, and just the fields that were changed: Toy's
    // story is still empty, so its line stands bare, and Ghost shows no position.
    EXPECT_EQ(player.Dump("Room"), "Room\n"
                                   "  Eye position [0,0,-10], tag \"MainCamera\"\n"
                                   "    * Camera size 3.6\n"
                                   "  Ball position [2,1,0]\n"
                                   "    * Toy\n"
                                   "  Box position [-2,-1,0]\n"
                                   "    * Sprite art \"pictures/package\"\n"
                                   "  Ghost active false\n"
                                   "  Ghost active false\n");
}

TEST(Driver, BeginsAtAnyFile) {
    Start start = InRoom();
    start.scene = "tests/engine/driver/assets/scenes/Room.json";
    // This player is a temporary and ends with the statement, before the next one is built.
    EXPECT_EQ(Player(start).world.Scenes(), std::vector<std::string>{"Room"});
    start.assets.clear();                                       // now from outside
    EXPECT_TRUE(Player(start).Find("Ball"));
    start.scene = "assets/templates/workbench/Toy.json";
    Player player(start);
    player.Tap("Toy");                                          // on a canvas, since it has a rectangle
}

TEST(Driver, WhatIsNotThereIsNoGame) {
    struct Case { const char* said; void (*ask)(Start&); };
    // Each case spoils one thing in a start that otherwise works, and the message must name that
    // very word. The lambdas capture nothing, which lets them turn into plain function pointers.
    for (const Case& one : {Case{"Nowhere", [](Start& start) { start.scene = "Nowhere"; }}, {"Klingon", [](Start& start) { start.language = "Klingon"; }},
                            {"lost", [](Start& start) { start.assets.push_back("lost"); }}}) {
        Start start = InRoom();
        one.ask(start);
        EXPECT_THAT([&] { Player player(start); }, testing::Throws<std::runtime_error>(testing::Property(&std::runtime_error::what, HasSubstr(one.said))));
    }
}

TEST(Driver, TheCommandLineSaysWhatItDoesNotUnderstand) {
    // The words begin with the first option, without a program's name in front.
    const auto parse = [](std::vector<const char*> words) { return Options::Parse({const_cast<char**>(words.data()), words.size()}); };
    // A setting is cut at its first '=', so "A=b=c" gives A the value "b=c". A repeated --assets
    // adds to the list.
    const Options options = parse({"--size", "720x1280", "--setting", "A=b=c", "--assets", "x", "--assets", "y", "--seed", "7"});
    EXPECT_EQ(options.size, Vec2(720, 1280));
    EXPECT_EQ(options.settings.at("A"), "b=c");
    EXPECT_EQ(options.assets.size(), 2u);
    // Among these are an unknown name, a size without numbers, a height below zero, a value left
    // out and a number with a letter behind it.
    for (const auto& words : std::vector<std::vector<const char*>>{{"--sizes", "1x1"}, {"--size", "wide"}, {"--size", "1x-2"}, {"--seed"}, {"--fps", "60x"}, {"--headless"}})
        EXPECT_THROW(parse(words), std::runtime_error) << words[0];
}
