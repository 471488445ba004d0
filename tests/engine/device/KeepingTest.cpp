// What outlasts the app, and the phone around it.
#include "Hearer.h"
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>
#include <sys/stat.h>
#include <thread>

// Begin() stands for a new start of the app: the world is replaced while the folder and what was
// said so far stay.
class Keeping : public testing::Test {
protected:
    // The sink is set before the first world exists, so that what is logged while it starts is
    // caught too.
    Keeping() { Log::SetSink([this](const Log::Line& line) { said += line.text + "\n"; }); Begin(); }
    // The world goes first, since its end may still write and log. The sink holds a pointer to
    // this object and has to be gone before the object is.
    ~Keeping() override { world.reset(); Log::SetSink({}); }
    void Begin() {
        // Assigning alone would build the new world while the old one still lives. The old one
        // must have ended, with its settings written and its lock given back, before the next
        // begins.
        world.reset();
        world = std::make_unique<World>();
        // Asking the clock moves it on by one STEP, so frames don't depend on how fast the test
        // runs.
        world->clock = [now = 0.0]() mutable { return now += World::STEP; };
        The<Files>().SetFolder(folder);
    }

    const OwnFolder folder;
    std::string said;
    std::unique_ptr<World> world;
};

TEST_F(Keeping, AFileIsReplacedAsAWhole) {
    const Files::Path file = folder / "a/b/save";
    // The length is given because the text has a zero byte inside: 6 bytes here, 7 with the "!"
    // appended below.
    EXPECT_TRUE(Files::Write(file, std::string_view("old\0er", 6)));
    EXPECT_TRUE(Files::Append(file, "!"));
    EXPECT_EQ(Files::Read(file), std::string("old\0er!", 7));
    // A folder that isn't empty blocks the name with ".new" beside the file. The write must
    // succeed all the same, and the list below shows that nothing of it stays.
    std::filesystem::create_directories(file.string() + ".new/in the way");
    EXPECT_TRUE(Files::Write(file, "new"));
    EXPECT_FALSE(Files::Write(file / "below a file", "new"));
    EXPECT_EQ(Files::Read(file), "new");
    EXPECT_THAT(Files::List(folder / "a/b"), testing::ElementsAre("save"));
    // 0077 are the rights of the group and of others; none of them may be set on a saved file.
    EXPECT_EQ(std::filesystem::status(file).permissions() & std::filesystem::perms(0077), std::filesystem::perms::none);
    EXPECT_TRUE(Files::Delete(folder / "a"));
    // Deleting what is already gone counts as success.
    EXPECT_TRUE(Files::Delete(folder / "a"));
    EXPECT_EQ(Files::Read(file), std::nullopt);
    EXPECT_EQ(Files::Read(folder), std::nullopt);
}

TEST_F(Keeping, AFolderBelongsToOneGame) {
    EXPECT_TRUE(The<Files>().Lock());
    {
        // A second Files on the same folder stands for a second running game.
        Files other;
        other.SetFolder(folder);
        EXPECT_FALSE(other.Lock());
    }
    Begin();
    EXPECT_TRUE(The<Files>().Lock()) << "the first has ended";
    Files::Delete(folder / "lock");
    // Opening a pipe for writing normally blocks until somebody reads from it, so a plain open of
    // the lock would hang here.
    ASSERT_EQ(mkfifo((folder / "lock").c_str(), 0600), 0);
    Begin();
    EXPECT_TRUE(The<Files>().Lock()) << "it does not wait for somebody who reads";
}

TEST_F(Keeping, WhatIsNoFileIsSetAside) {
    const Files::Path file = folder / "save";
    std::filesystem::create_directories(file);
    // The folder in the way is moved to "save.broken", not deleted.
    EXPECT_TRUE(Files::Write(file, "one"));
    Files::Delete(file);
    // Opening a pipe for reading would likewise wait for a writer. Both the file's name and the
    // one with ".new" are blocked.
    for (const char* name : {"save", "save.new"}) ASSERT_EQ(mkfifo((folder / name).c_str(), 0600), 0);
    EXPECT_EQ(Files::Read(file), std::nullopt) << "it does not wait for somebody who writes";
    EXPECT_TRUE(Files::Write(file, "two"));
    EXPECT_EQ(Files::Read(file), "two");
    // The number in "save.broken2" keeps the second thing set aside from replacing the first.
    EXPECT_THAT(Files::List(folder), testing::ElementsAre("save", "save.broken", "save.broken2"));
    ASSERT_EQ(mkfifo((folder / "log").c_str(), 0600), 0);
    EXPECT_TRUE(Files::Append(folder / "log", "line"));
    EXPECT_EQ(Files::Read(folder / "log"), "line");
    const Files::Path loop = folder / "loop", last = folder / "last";
    // A link to itself can't be followed to an end. It counts as not there, and writing puts a
    // real file in its place.
    std::filesystem::create_symlink(loop, loop);
    EXPECT_FALSE(Files::Exists(loop));
    EXPECT_TRUE(Files::Write(loop, "three"));
    std::filesystem::create_directories(last / "in the way");
    // With a third argument the content before, "three", is kept under that name, even though a
    // filled folder stood there.
    EXPECT_TRUE(Files::Write(loop, "four", last));
    EXPECT_EQ(Files::Read(last), "three");
}

TEST_F(Keeping, AWorldWithoutAFolderLeavesNoTrace) {
    world.reset();
    // No SetFolder() here: Files finds a folder of its own, which must vanish together with the
    // world.
    world = std::make_unique<World>();
    The<Settings>().Set("a", 1);
    const Files::Path fresh = The<Files>().Folder();
    EXPECT_TRUE(std::filesystem::exists(fresh));
    world.reset();
    EXPECT_FALSE(std::filesystem::exists(fresh));
}

TEST_F(Keeping, SettingsAreWrittenOnceAFrameAndAtTheEnd) {
    const auto onDisk = [this] { return Files::Read(folder / "settings.json").value_or("none"); };
    The<Settings>().Set("Name", "Jö \"x\"");
    The<Settings>().Set("Count", 1);
    // Save() only asks for the writing. The next frame does it once, with the values of that
    // moment, which is why Count is -2 in the file and not 1.
    The<Settings>().Save();
    The<Settings>().Set("Count", -2);
    EXPECT_EQ(onDisk(), "none");
    world->Frame();
    EXPECT_EQ(onDisk(), "{\n  \"Count\": -2,\n  \"Name\": \"Jö \\\"x\\\"\"\n}");
    The<Settings>().Set("Late", 1);
    The<Settings>().Save();
    world->Pause(true);
    EXPECT_THAT(onDisk(), testing::HasSubstr("Late")) << "a paused app may be ended without a word";
    // Without Save() the frame leaves the file as it is, so Name still stands there. The end of
    // the world in Begin() writes the removal.
    The<Settings>().Remove("Name");
    world->Frame();
    EXPECT_THAT(onDisk(), testing::HasSubstr("Name"));
    Begin();
    EXPECT_FALSE(The<Settings>().Has("Name"));
    EXPECT_EQ(The<Settings>().Number("Count"), -2);
    // Count holds a number, so asking for a text gives the fallback and no conversion.
    EXPECT_EQ(The<Settings>().Text("Count", "no text"), "no text");
    EXPECT_EQ(The<Settings>().Number("Other", 7), 7);
}

TEST_F(Keeping, AFolderThatCantBeWrittenIsToldOnceAndTriedAgain) {
    Files::Delete(folder);
    // With a file where the folder should be, all three writes fail, yet only one message may
    // come.
    Files::Write(folder, "a file in the way");
    for (int i = 0; i < 3; ++i) {
        The<Settings>().Set("Taps", i);
        The<Settings>().Save();
        world->Frame();
    }
    EXPECT_EQ(said, "the file could not be written\n");
    Files::Delete(folder);
    // Nobody calls Save() again. The retry has to come by itself within these frames, with the
    // latest value, 2.
    for (int i = 0; i < 70; ++i) world->Frame();
    EXPECT_THAT(Files::Read(folder / "settings.json").value_or("none"), testing::HasSubstr("\"Taps\": 2"));
}

TEST_F(Keeping, BrokenSettingsAreKeptAside) {
    Files::Write(folder / "settings.json", "{ \"a\": 1, ");
    The<Settings>().Set("b", 2);
    Begin();
    EXPECT_EQ(The<Settings>().Number("b"), 2);
    EXPECT_EQ(Files::Read(folder / "settings.json.broken"), "{ \"a\": 1, ");
    EXPECT_THAT(said, testing::StartsWith("settings: "));
    The<Settings>().Set("c", 3);
    // The Begin() in the first round writes b and c, and the settings before, with b alone, are
    // kept beside them. The file is spoiled after Begin(), as the ending world would otherwise
    // write over it, and before Number() first reads the settings.
    for (const auto& [text, fault] : {std::pair("", "it is empty"), std::pair("{}", "nothing stands there")}) {
        Begin();
        Files::Write(folder / "settings.json", text);
        EXPECT_EQ(The<Settings>().Number("b"), 2) << "the one before steps in";
        EXPECT_THAT(said, testing::HasSubstr(fault));
    }
}

TEST_F(Keeping, WhatADyingDiskDoesNotGiveIsTakenFromTheOneBefore) {
    Files::Write(folder / "settings.json.last", "{ \"a\": 1 }");
    std::filesystem::create_symlink("/proc/self/mem", folder / "settings.json");        // opens, and then fails
    EXPECT_EQ(The<Settings>().Number("a"), 1);
    EXPECT_EQ(said, "it can't be read\n");
}

TEST_F(Keeping, ThePhoneAnswersANamedObjectOnTheMainThread) {
    Host& host = The<Host>();
    EXPECT_GE(std::get<int>(host.Call("android.os.Build$VERSION", "SDK_INT")), 19);
    EXPECT_THROW(host.Call("com.kivo.Unknown", "Ask"), std::runtime_error);

    const auto hearer = world->MakeObject(world->Scene(), "Pop up").Add<Hearer>();
    host.classes["com.kivo.Alert"] = [](const std::string& member, const std::vector<HostValue>& arguments) -> HostValue {
        // The replies come from another thread, as a phone's would. It is joined inside the call,
        // so all of them are sent before Call() returns, and still the hearer has heard nothing
        // until the next frame.
        std::thread([&] {
            // The member called is "Hear", which serves here as the name of the operation to
            // answer.
            Host::Reply("Pop up", member, arguments[0].Text());
            Host::Reply("Pop up", "Close", "");
            Host::Reply("Pop up", "Open", "");
            Host::Reply("Nobody", "Close", "");
            // A HostObject is called directly, without waiting for a frame, so receiver is already
            // set when Call() returns.
            std::get<HostObject>(arguments[1])("granted", {true});
        }).join();
        return true;
    };
    std::string receiver;
    const HostObject ours = [&](const std::string& member, const std::vector<HostValue>& arguments) -> HostValue {
        receiver = member + (std::get<bool>(arguments[0]) ? " yes" : " no");
        return {};
    };
    EXPECT_TRUE(std::get<bool>(host.Call("com.kivo.Alert", "Hear", {"okay", ours})));
    EXPECT_EQ(receiver, "granted yes");
    EXPECT_EQ(hearer->heard, "");
    world->Frame();
    EXPECT_EQ(hearer->heard, "okay closed");
    // An unknown operation and an unknown object are each logged, and neither keeps the other
    // replies from arriving.
    EXPECT_EQ(said, "'Pop up' has no operation 'Open'\nnobody hears 'Close'\n");
}

TEST_F(Keeping, TheLanguageIsKnownByItsName) {
    // The name of a language becomes a locale, as "EnglishAU" becomes "en_AU", while a text that
    // is a locale already stays as written. An unknown language has an empty name.
    static constexpr struct { const char* set; const char* locale; const char* name; } ROWS[] = {
        {"German", "de", "German"}, {"zh_Hant_TW", "zh_Hant_TW", "Chinese"}, {"en-GB", "en-GB", "English"}, {"EnglishAU", "en_AU", "English"}, {"ChineseTraditional", "zh_TW", "Chinese"}, {"xx_YY", "xx_YY", ""}};
    for (const auto& row : ROWS) {
        The<Host>().SetLanguage(row.set);
        EXPECT_EQ(The<Host>().locale, row.locale);
        EXPECT_EQ(The<Host>().Language(), row.name);
    }
}
