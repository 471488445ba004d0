/*
 * Tests the console by typing lines into it and by tapping its button. The fixture sets up two
 * commands; their output and the reports of the log both land in one string, LOG, so a single
 * comparison covers what ran and what was refused. Taps go through Fingers and take effect as
 * frames of the world pass.
 */
#include "engine/console/Console.h"
#include "engine/canvas/Fingers.h"
#include "engine/draw/Stage.h"
#include <gtest/gtest.h>

enum class Fruit { Apple, Pear };
BOOST_DESCRIBE_ENUM(Fruit, Apple, Pear)

static std::string LOG;

static void Feed(std::string who, int count, float share, bool isRipe, Fruit fruit) {
    LOG += who + std::to_string(count) + (share == 0.5f ? " half" : "") + (isRipe ? " ripe " : " green ") + std::string(NameOf(fruit)) + ";";
}
static void Fail() { throw std::runtime_error("nothing to eat"); }
// before[0] is the command itself, hence the odd FeedKivo among the suggestions; before[1] is the
// first argument, which HowMany reads.
static Command::Words ForWhom(const Command::Words& before) { return {before[0] + "Kivo", "Mibu Lilac"}; }
static Command::Words HowMany(const Command::Words& before) { return {before[1] == "Mibu" ? "2" : "1"}; }

class ConsoleTest : public testing::Test {
protected:
    ConsoleTest() {
        LOG.clear();
        Log::SetSink([](const Log::Line& line) { LOG += "(" + Log::ToText(line) + ")"; });
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        console.Add({"Feed", "Gives fruit", Feed, {ForWhom, HowMany}});
        console.Add({"Fail", "Does not", Fail});
    }
    // The sink outlives the test, so it is taken out here.
    ~ConsoleTest() override { Log::SetSink({}); }

    // Stands before console, since members are built in order and the console is to be asked for
    // with a world in place.
    World world;
    Console& console = The<Console>();
};

TEST_F(ConsoleTest, CommandsTakeTypedArguments) {
    const struct { std::string line, result; } CASES[] = {
        {"Feed Kivo 3 0.5 true Pear", "Kivo3 half ripe Pear;"},
        {"  feed \"Mibu Lilac\"  -1 1 0 apple ", "Mibu Lilac-1 green Apple;"},
        {"Feed Kivo 3x 1 1 Pear", "(error: Feed: '3x' is none of: whole number)"},
        {"Feed Kivo 3 1 1 Plum", "(error: Feed: 'Plum' is none of: Apple|Pear)"},
        {"Feed Kivo", "(error: Feed: takes 5 arguments)"},
        {"Fail", "(error: Fail: nothing to eat)"},
        {"Drink", "(error: Drink: there is no such command)"},
        {"", ""},
    };
    for (const auto& [line, result] : CASES) {
        LOG.clear();
        // Results ending in ';' come from a command that ran; reports end in ')' and the empty
        // line gives nothing, and Run returns false for both.
        EXPECT_EQ(console.Run(line), result.ends_with(';')) << line;
        EXPECT_EQ(LOG, result) << line;
    }
}

TEST_F(ConsoleTest, SuggestionsSeeEarlierArguments) {
    using Words = Command::Words;
    const struct { std::string line; Words words; } CASES[] = {
        {"", {"Feed", "Fail"}}, {"fe", {"Feed"}}, {"Feed ", {"FeedKivo", "Mibu Lilac"}}, {"Feed mi", {"Mibu Lilac"}}, {"Feed Mibu ", {"2"}}, {"Feed Kivo ", {"1"}},
        {"Feed Kivo 1 ", {}}, {"Feed Kivo 1 1 ", {"true", "false"}}, {"Feed Kivo 1 1 1 p", {"Pear"}}, {"Feed Kivo 1 1 1 Pear ", {}}, {"Drink ", {}},
    };
    for (const auto& [line, words] : CASES) EXPECT_EQ(console.Suggest(line), words) << line;
    console.Remove("Feed");
    EXPECT_EQ(console.Suggest("fe"), Words());
}

struct Watcher : Tracked { void Toggled(bool isOpen) { LOG += isOpen ? "open;" : "closed;"; } };

TEST_F(ConsoleTest, OpensWhenAskedAndCatchesFingers) {
    Watcher watcher;
    console.toggled.Add(&watcher, &Watcher::Toggled);
    const auto wait = [&] { for (int i = 0; i < 3; ++i) world.Frame(); };
    const auto tap = [&](Vec2 at) {
        wait();
        The<Fingers>().Down(0, at);
        wait();
        The<Fingers>().Up(0, at);
        wait();
    };
    const Vec2 button{60, 30};
    tap(button);                                            // nothing is there
    EXPECT_FALSE(The<Stage>().At(button));
    console.ShowButton(true);
    tap(button);
    EXPECT_TRUE(The<Stage>().At({640, 600}));
    EXPECT_FALSE(The<Stage>().At({640, 100}));
    // Hiding the button closes the console too, which is where "closed;" comes from.
    console.ShowButton(false);
    EXPECT_EQ(LOG, "open;closed;");

    LOG.clear();
    // Silences the sink, so that LOG holds what Watcher writes and nothing of the failures
    // themselves.
    Log::SetSink([](const Log::Line&) {});
    const auto fail = [&](Log::Kind kind) {
        Log::Write({kind, "lost", ""});
        world.Frame();
    };
    fail(Log::EXCEPTION);
    console.opensOnExceptions = true;
    fail(Log::ERROR);
    EXPECT_EQ(LOG, "");
    // Opens just now: the first exception came before the switch was set, and the second failure
    // was no exception.
    fail(Log::EXCEPTION);
    EXPECT_EQ(LOG, "open;");
}
