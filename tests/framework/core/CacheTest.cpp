/*
 * Tests a file cache that has two halves to keep in step: the files on disk and a registry of them
 * in the settings. The fixture keeps one folder and replaces the world around it, so each Restart
 * is a new run of the app at a chosen date. Reads are answered later through a callback, which is
 * why Read drives frames and workers before it returns.
 */
#include "engine/core/Workers.h"
#include "engine/device/Files.h"
#include "engine/device/Settings.h"
#include "framework/core/cache/KivBaseCacher.h"
#include "tests/tools/OwnFolder.h"
#include <gtest/gtest.h>

using Kiv::Base::Caching::KivBaseCacher;
using Kiv::Base::Caching::Services::KivBaseCacherRegistry;

/// The same folder in one run of the app after another.
struct Cache : testing::Test {
    Cache() { Restart("2027-05-01T09:00"); }
    void Restart(const char* date) {
        // The old world gets a last frame and is gone before the next is built. Folder and clock
        // are set before a test touches the cache, as both decide what it finds.
        if (world) world->Frame();                              // settings reach the disk
        world.reset();
        world = std::make_unique<World>();
        The<Files>().SetFolder(folder);
        The<WallClock>().Set(*DateTime::Parse(date));
    }
    static Ref<KivBaseCacher> Cacher() { return KivBaseCacher::Instance(); }
    std::string Read(const std::string& name) {
        std::string found = "not there";
        // A file that isn't cached is refused at once and the callback never runs. Otherwise the
        // bytes need frames and worker time in turn, so both are repeated.
        if (!Cacher()->ReadFromCache("News", name, [&](const std::string& bytes) { found = bytes; })) return found;
        EXPECT_EQ(found, "not there") << "never before the call returns";
        for (int i = 0; i < 5; ++i) {
            world->Frame();
            The<Workers>().Finish();
        }
        return found;
    }

    const OwnFolder folder;
    const std::filesystem::path files = folder / "KivBaseCacher/News";
    std::unique_ptr<World> world;
};

TEST_F(Cache, KeepsFilesAcrossRuns) {
    EXPECT_EQ(Read("a"), "not there");
    EXPECT_TRUE(Cacher()->WriteToCache("News", "a", "old"));
    // The length is given because a plain literal would end at the zero byte: 3 + 1 + 5 = 9.
    EXPECT_TRUE(Cacher()->WriteToCache("News", "a", std::string("new\0bytes", 9)));
    EXPECT_EQ(Read("a"), std::string("new\0bytes", 9));
    world->Pause(true);
    Restart("2027-05-02T09:00");
    EXPECT_EQ(Read("a").size(), 9u);
    EXPECT_EQ(*Files::Read(files / "a.kivc"), std::string("new\0bytes", 9));
    Cacher()->ClearCache("News");
    EXPECT_EQ(Read("a"), "not there");
    EXPECT_FALSE(std::filesystem::exists(files / "a.kivc"));
}

TEST_F(Cache, ForgetsWhatNobodyUsesForTwoWeeks) {
    for (const char* name : {"unused", "read"}) Cacher()->WriteToCache("News", name, name);
    world->Pause(true);
    Restart("2027-05-10T09:00");
    EXPECT_EQ(Read("read"), "read");
    world->Pause(true);
    // Exactly 14 days after writing, "unused" is still kept; a day later it is gone. Reading
    // "read" on the 10th restarted its time, so it is only 6 days old by then.
    Restart("2027-05-15T09:00");                                // to the second: not yet
    EXPECT_TRUE(Cacher()->IsCached("News", "unused"));
    Restart("2027-05-16T09:00");
    EXPECT_FALSE(Cacher()->IsCached("News", "unused"));
    EXPECT_FALSE(std::filesystem::exists(files / "unused.kivc"));
    EXPECT_TRUE(Cacher()->IsCached("News", "read"));
}

TEST_F(Cache, BringsItsRegistryInLineWithTheDisk) {
    for (const char* name : {"deleted", "kept"}) Cacher()->WriteToCache("News", name, name);
    world->Pause(true);
    Restart("2027-05-02T09:00");
    Files::Delete(files / "deleted.kivc");
    // A file the registry doesn't know is adopted, half-written .new files are deleted, and a
    // folder left empty goes too. Other stays because of its foreign file.
    Files::Write(files / "found.kivc", "found");
    Files::Write(files / "cut-off.kivc.new", "half of i");
    Files::Write(folder / "KivBaseCacher/Empty/x.new.kivc.new", "");
    Files::Write(folder / "KivBaseCacher/Other/notes.txt", "not ours");
    EXPECT_FALSE(Cacher()->IsCached("News", "deleted"));
    EXPECT_EQ(Read("found"), "found");
    EXPECT_EQ(KivBaseCacherRegistry::Instance().GetRegisteredFileNames("News"), (std::vector<std::string>{"found", "kept"}));
    EXPECT_EQ(Files::List(files), (std::vector<std::string>{"found.kivc", "kept.kivc"}));
    EXPECT_EQ(Files::List(folder / "KivBaseCacher"), (std::vector<std::string>{"News", "Other"}));
}

TEST_F(Cache, RebuildsABrokenRegistry) {
    Files::Write(files / "a.kivc", "a");
    // The date can't be parsed, so the registry is rebuilt from the disk, and the result isn't
    // saved yet.
    The<Settings>().Set(KivBaseCacherRegistry::GetPrefsKey(), R"({"News": {"a": "some day"}})");
    EXPECT_TRUE(Cacher()->IsCached("News", "a"));
    EXPECT_FALSE(KivBaseCacherRegistry::Instance().IsRegistrySaved());
}

TEST_F(Cache, SaysWhyAFileCantBeRead) {
    std::string said;
    Log::SetSink([&](const Log::Line& line) { said += line.text; });
    Cacher()->WriteToCache("News", "a", "a");
    Files::Delete(files / "a.kivc");
    std::filesystem::create_symlink("/proc/self/mem", files / "a.kivc");        // opens, and then fails
    // A failed read still calls back, with no bytes; "not there" would mean that it was refused.
    EXPECT_EQ(Read("a"), "");
    EXPECT_NE(said.find("\n Error returned: Input/output error"), said.npos) << said;
    // The sink writes to a local variable, so it must be removed before the test returns, but only
    // after the world has written its last lines.
    world.reset();
    Log::SetSink({});
}

TEST_F(Cache, StaysInItsFolder) {
    for (const char* name : {"", ".", "..", "../a", "a/b", "a\\b", "/etc/a"}) {
        EXPECT_FALSE(Cacher()->WriteToCache("News", name, "x")) << name;
        EXPECT_FALSE(Cacher()->WriteToCache(name, "a", "x")) << name;
        EXPECT_FALSE(Cacher()->RemoveFileFromCache(name, "a")) << name;
    }
    // Dots within a name are fine; only separators and the bare "." and ".." are refused.
    EXPECT_TRUE(Cacher()->WriteToCache("News", "..a.png", "x"));
    std::filesystem::create_directories(files / "folder.kivc/inside");      // in the way
    EXPECT_TRUE(Cacher()->WriteToCache("News", "folder", "x"));
    Files::Write(folder / "KivBaseCacher/Full", "a file where a folder belongs");
    EXPECT_FALSE(Cacher()->WriteToCache("Full", "a", "x"));
    EXPECT_FALSE(Cacher()->IsCached("Full", "a"));
}
