/*
 * Checks what the logger writes, how test mode switches logger and console on and off, and how
 * diagnostics keep a run in a file. The fixture collects log lines as text, with a bar behind
 * each, so that tests can compare exact output. The diagnostics tests use real files in the
 * device's folder: a marker asks for the recording, and lines are held back until an error, a loss
 * of focus, a pause or quitting writes them out.
 */
#include "engine/console/Console.h"
#include "engine/core/DateTime.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "framework/core/log/KivConsole.h"
#include "framework/core/log/KivDiagnostics.h"
#include "framework/core/log/KivLogger.h"
#include <gmock/gmock.h>

using testing::HasSubstr;

struct Logging : testing::Test {
    Logging() { Log::SetSink([this](const Log::Line& line) { log += Log::ToText(line) + "|"; }); }
    ~Logging() override { Log::SetSink({}); }
    // Empties the record while returning it, so the next check sees only newer lines.
    std::string Said() { return std::exchange(log, ""); }
    World world;
    std::string log;
};

TEST_F(Logging, WritesEveryKindOfValue) {
    KivLogger::Log("Zoo", nullptr);
    KivLogger::Log(3.25);
    KivLogger::Log(Log::WARNING, "Zoo", true);
    // The object adds its path in the scene in front of the message, which shows as "/Cat: Zoo:
    // 7".
    KivLogger::LogError("Zoo", 7, &world.MakeObject(world.Scene(), "Cat"));
    KivLogger::LogException(std::runtime_error("lost"));
    EXPECT_EQ(Said(), "Zoo: Null|3.25|warning: Zoo: True|error: /Cat: Zoo: 7|error: lost|");
    // Switching off silences errors and exceptions as well, not just plain lines.
    KivLogger::Enabled(false);
    KivLogger::LogError("Zoo", "unheard");
    KivLogger::LogException(std::runtime_error("unheard"));
    KivLogger::Enabled(true);
    EXPECT_EQ(Said(), "");
}

TEST_F(Logging, FollowsTheTestMode) {
    const auto mode = KivBaseTestMode::Instance();
    Kiv::Base::KivBase::Instance();
    EXPECT_FALSE(KivLogger::IsEnabled());
    KivConsole::Toggle(false);                                  // was never there
    mode->Set(true, KivBaseTestModeTierType::Production);
    EXPECT_TRUE(KivLogger::IsEnabled());
    // Test mode brings the logger and the console's button, but does not open the console.
    EXPECT_TRUE(The<Console>().HasButton());
    EXPECT_FALSE(KivConsole::IsVisible());
    // Throws away what switching on has logged, so that the following check is about the command's
    // answer.
    Said();
    EXPECT_TRUE(The<Console>().Run("LogCurrentModuleOnScreen"));
    EXPECT_THAT(Said(), HasSubstr("KivBase IsOnScreen = False|"));
    mode->OnTestModeHidden();
    EXPECT_FALSE(KivLogger::IsEnabled());
    EXPECT_FALSE(The<Console>().HasButton());
}

struct ConsoleListener : IKivConsoleListener, Tracked {
    ConsoleListener(std::string& heard, const char* name) : heard(heard), name(name) {}
    void HandleOnConsoleToggled(bool isVisible) override { heard += name + (isVisible ? "+" : "-"); }
    std::string& heard;
    std::string name;
};

TEST_F(Logging, TheConsoleTellsItsListeners) {
    std::string heard;
    ConsoleListener a(heard, "a"), b(heard, "b");
    // Registering a again leaves it one place, behind b, which is why opening is heard as "b+a+".
    for (ConsoleListener* one : {&a, &b, &a}) KivConsole::RegisterListener(Ref(one));
    KivConsole::Toggle(true);
    The<Console>().SetOpen(true);
    // The console is open already, so neither this call nor the one before it tells the listeners
    // again.
    KivConsole::Toggle(true);
    EXPECT_TRUE(KivConsole::IsVisible());
    KivConsole::UnregisterListener(Ref(&a));
    KivConsole::Toggle(false);
    EXPECT_EQ(heard, "b+a+b-");
}

struct Diagnostics : Logging {
    const std::filesystem::path folder = The<Files>().Folder(), marker = folder / "EnableDiagnostics.txt", file = folder / "logcache.txt";
    // Counts line ends, and a file that is missing counts as zero.
    std::size_t Lines() const { return std::size_t(std::ranges::count(Files::Read(file).value_or(""), '\n')); }
    // Ends with a frame even for zero lines, so Write(0) just gives the recorder a turn.
    void Write(int lines) {
        while (lines-- > 0) Log::Info("line");
        world.Frame();
    }
};

TEST_F(Diagnostics, RecordARunThatAMarkerAsksFor) {
    std::tie(world.project.title, world.project.identifier, world.project.version) = std::tuple("Zoo", "org.zoo", "1.2");
    // The header contains the time, so the clock is set to make the whole text predictable.
    The<WallClock>().Set(*DateTime::Parse("2027-05-01T09:00"));
    Files::Write(marker, "");
    Files::Write(file, "of an earlier run");
    KivDiagnostics::CreateKivDiagnosticsInstance();
    EXPECT_TRUE(KivDiagnostics::IsEnabled());
    // The marker is used up by the run it starts, so the next run records only if it is asked for
    // again.
    EXPECT_FALSE(std::filesystem::exists(marker));
    EXPECT_EQ(*Files::Read(file), "Zoo - 2027 May 01 09:00|org.zoo (1.2) - 2027.05.01 09:00\n\n\n");
    world.Frame();
    world.Pause(true);                                          // writes down how it began
    world.Pause(false);
    // Pausing has written out what was pending, so later growth of the file comes from the lines
    // below alone.
    const std::size_t before = Lines();
    Write(200);
    EXPECT_EQ(Lines(), before);
    Log::Error("broken", "Cat");
    Write(0);
    // An entry takes two line ends, one after the message and one after the context, which may be
    // empty. The 200 lines held back and the error thus add 402.
    EXPECT_EQ(Lines(), before + 201 * 2);
    EXPECT_TRUE(Files::Read(file)->ends_with("Log : line\n\nError : broken\nCat\n"));
    Write(1);
    world.Focus(false);
    EXPECT_EQ(Lines(), before + 202 * 2);
    Write(1);
    // Quitting writes out at once, since no further frame can be counted on.
    The<Device>().quitting();
    EXPECT_EQ(Lines(), before + 203 * 2);
}

TEST_F(Diagnostics, AreOffWithoutIt) {
    Files::Write(file, "of an earlier run");
    KivDiagnostics::CreateKivDiagnosticsInstance();
    EXPECT_FALSE(KivDiagnostics::IsEnabled());
    // Without a marker the old record is deleted, so it can't be taken for one of this run.
    EXPECT_FALSE(std::filesystem::exists(file));
    // An app with this identifier neither records nor uses up the marker, which must still be
    // there afterwards.
    world.project.identifier = KivDiagnosticsCommon::DiagnosticsAppID;
    Files::Write(marker, "");
    KivDiagnostics::CreateKivDiagnosticsInstance();
    EXPECT_FALSE(KivDiagnostics::IsEnabled());
    EXPECT_TRUE(std::filesystem::exists(marker));
    Files::Delete(marker);
    // A link to itself makes opening fail with an error, which is different from a missing file.
    // The real marker is deleted first because a link can't be made where a file exists.
    for (const auto& loop : {marker, file}) std::filesystem::create_symlink(loop, loop);
    KivDiagnostics::CreateKivDiagnosticsInstance();             // before the first scene: what it threw would end the game
    EXPECT_FALSE(KivDiagnostics::IsEnabled());
}
