// The file of the child's progress, and what may happen to it.
#include "engine/console/Console.h"
#include "engine/device/Files.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/data/DataStorage.h"
#include "game/shell/languages/LanguageSaver.h"
#include "tests/tools/Item.h"
#include "tests/tools/OwnFolder.h"
#include <csignal>
#include <fstream>
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/wait.h>

using namespace KivoWorld::Data;
using Manager::DataManager;
using testing::ElementsAre;

// Runs saving and loading in a folder of its own: a test puts a text in place of the save file,
// starts the game anew with Restart, and looks at the progress in memory, the bytes on disk and
// the errors logged. The progress is loaded when it is first asked for. SaveData only asks for a
// save; the end of the frame, a pause or the end of the world writes it, so one of these has to
// come before a look at the file. Beside it may lie an older save, .last, and damaged ones that
// were set aside. WHOLE is a full save, or empty if it can't be read.
static const std::string WHOLE = Files::Read("tests/game/shell/UserSavableData").value_or("");

/// One run of the game after the other, in the same folder.
class SaveFile : public testing::Test {
protected:
    // The sink is set first, so that errors of the first start are noted too.
    SaveFile() {
        Log::SetSink([this](const Log::Line& line) { if (line.kind >= Log::ERROR) errors.push_back(line.text); });
        Restart();
    }
    // The world goes first, because its end may still save and report errors; the sink must be
    // gone before the list it writes to.
    ~SaveFile() override {
        world.reset();
        Log::SetSink({});
    }
    // The old world is ended before the new one is made. The assignment alone would do it the
    // other way round, and the new run could begin before the old one had written its last save.
    void Restart() {
        world.reset();
        world = std::make_unique<World>();
        world->resources.folders = {"build/content", "assets"};
        // A fixed time makes the defaults the same in every run, so that whole files can be
        // compared.
        The<WallClock>().Set(DateTime(2027, 5, 1, 9, 30));
        The<Files>().SetFolder(folder);
    }
    /// What the file holds once the game has begun, asked for a save, and shown a picture.
    std::string SavedAfter(const std::string& stored) {
        // Let a frame pass before calling this if a save is still owed: Restart ends the old
        // world, which would write it over the stored text.
        Files::Write(file, stored);
        Restart();
        DataManager::Instance().SaveData();
        world->Frame();
        return *Files::Read(file);
    }
    // A limit of 100 bytes per file plays the full disk. Only the soft limit is lowered, so it can
    // be raised again. SIGXFSZ would end the process; ignored, it lets the write fail with an
    // error instead. The frame has to run inside the limit, since the write happens there, and the
    // signal gets its old handling back only after the limit is lifted.
    void SaveOnAFullDisk() {
        rlimit limit;
        getrlimit(RLIMIT_FSIZE, &limit);
        const rlimit tiny{100, limit.rlim_max};
        const auto old = std::signal(SIGXFSZ, SIG_IGN);
        setrlimit(RLIMIT_FSIZE, &tiny);
        DataManager::Instance().SaveData();
        world->Frame();
        setrlimit(RLIMIT_FSIZE, &limit);
        std::signal(SIGXFSZ, old);
    }
    SavableDatas::SavableData& Progress() { return DataManager::Instance().CachedGameData(); }

    const OwnFolder folder;
    const Files::Path file = folder / "SaveData/UserSavableData";
    std::vector<std::string> errors;
    std::unique_ptr<World> world;
};

TEST_F(SaveFile, KeepsEveryMemberAsItStands) {
    // Compared byte for byte, so the order of the members and the way numbers are written count as
    // well.
    EXPECT_EQ(SavedAfter(WHOLE), WHOLE);
    EXPECT_EQ(Progress().RemainRewardData.LastRewardList.size(), 0u);
    EXPECT_EQ(Progress().Rewards[1].GetEquipped(RewardType::Hat), 20004);
    EXPECT_EQ(errors.size(), 0u);
}

TEST_F(SaveFile, BeginsWithDefaultsAndFillsUpOlderOnes) {
    Progress();
    EXPECT_FALSE(std::filesystem::exists(file)) << "saving waits for the end of the frame, however often it is asked for";
    world->Frame();
    const std::string fresh = *Files::Read(file);
    EXPECT_THAT(fresh, testing::HasSubstr(R"("LastFinishTime": "0001-01-01T00:00:00",)"));
    // The clock stands at 9:30, yet the time begins at midnight of that day. The offset is left
    // open, so that the test holds in any time zone.
    EXPECT_THAT(fresh, testing::ContainsRegex(R"("NextUnlockTime": "2027-05-01T00:00:00[+-][0-9:]+")"));
    EXPECT_THAT(fresh, testing::HasSubstr("\"LastRwardId\": -1,\n    \"RemainRewardCount\": 0,"));

    // Neither the null nor the missing members count as damage: Age is taken, LastRwardId gets its
    // default of -1, and no error is logged.
    SavedAfter(R"({ "Profile": { "Age": 6, "Shoes": 27 }, "GamesPlayedCounter": null })");
    EXPECT_EQ(Progress().Profile.Age, 6);
    EXPECT_EQ(Progress().RemainRewardData.LastRwardId, -1);
    Progress().Profile.Age = 7;
    DataManager::Instance().SaveData();
    // No frame runs here, so the pause itself has to write.
    world->Pause(true);
    EXPECT_THAT(*Files::Read(file), testing::HasSubstr("\"Age\": 7")) << "a paused app may be ended without a word";
    EXPECT_EQ(errors.size(), 0u);
}

TEST_F(SaveFile, WhatCannotBeReadIsKeptUnderAnotherName) {
    Progress();
    world->Frame();
    const std::string fresh = *Files::Read(file);
    // None of them yields anything, not even the first, which wraps a whole save in one more
    // object: members count only at the top.
    const std::string strange[] = {R"({ "version": 2, "data": )" + WHOLE + "}", "PNG", R"({ "Profile": { "Age": "four" } })",
                                   R"({ "Profile": { "$type": "System.Process", "Age": 1 } })"};
    for (const std::string& stored : strange) {
        errors.clear();
        EXPECT_EQ(SavedAfter(stored), fresh) << stored;
        std::string aside = Files::List(file.parent_path()).back();                 // no damage covers an older one
        EXPECT_EQ(Files::Read(file.parent_path() / aside), stored);
        EXPECT_THAT(errors, ElementsAre(testing::StartsWith("An error happened while serializing the object : "))) << stored;
    }
}

TEST_F(SaveFile, ABadByteCostsNothingThatWasWon) {
    // Compares counts, not values, since a changed digit can give another number that is just as
    // valid.
    const auto won = [](SavableDatas::SavableData& all) {
        std::size_t rewards = 0;                    // without those that everybody has from the start
        for (const auto& actor : all.Rewards)
            for (const auto& [kind, ids] : actor.RewardIDs) rewards += ids.size();
        return std::tuple(all.GamesPlayedCounter.PlayedGames.size(), all.UnlockablesData.unlocked.size(), rewards, all.GameProgression.GameSkillMap.size());
    };
    SavedAfter(WHOLE);
    const auto before = won(Progress());
    // With a whole older save beside it, what the damage takes from the newer one can be filled
    // in.
    Files::Write(file.string() + ".last", WHOLE);
    // Each byte is damaged twice. Bit 1 turns a 4 into a 5; bit 32 turns { into [, changes the
    // case of a letter and makes a control character of a quote.
    for (std::size_t at = 0; at < WHOLE.size(); ++at)
        for (const int bit : {1, 32}) {
            std::string damaged = WHOLE;
            damaged[at] = char(damaged[at] ^ bit);
            std::ofstream(file, std::ios::binary) << damaged;                       // no disk has to keep it
            KivoWorld::Core::DataManagement::DataStorage storage;
            storage.SetPath(file);
            auto read = storage.Load<SavableDatas::SavableData>();
            ASSERT_TRUE(read);
            // Shows up to 30 characters before the damage; min keeps the unsigned difference from
            // wrapping near the start.
            EXPECT_EQ(won(*read), before) << at << ": " << damaged.substr(at - std::min<std::size_t>(at, 30), 60);
        }
}

TEST_F(SaveFile, SomethingElseInItsPlaceCostsNothing) {
    // The last one has "Profile" inside a string, which must not pass for a member.
    for (const std::string& other : {std::string(R"({ "Other": 1 })"), std::string("{}"), R"({ "version": 2, "data": )" + WHOLE + "}", std::string(R"({ "Other": "\"Profile\"" })")}) {
        SavedAfter(WHOLE);
        const auto won = Progress().GetUnlockedActorRewardIDs();
        // Saved once more, so that the older save is whole too; the rewards have to come from
        // there once the file holds something else.
        DataManager::Instance().SaveData();
        world->Frame();
        Files::Write(file, other);
        errors.clear();
        Restart();
        EXPECT_EQ(Progress().GetUnlockedActorRewardIDs(), won) << other;
        EXPECT_THAT(errors, ElementsAre(testing::HasSubstr("none of its members is there")));
    }
}

TEST_F(SaveFile, OfTwoDamagedFilesTheBetterPartStays) {
    const auto won = [](const SavableDatas::SavableData& all) {
        const std::size_t rewards = all.GetUnlockedActorRewardIDs().size();         // first: with them comes what is open to all
        return std::tuple(rewards, all.UnlockablesData.unlocked.size(), all.GamesPlayedCounter.PlayedGames.size());
    };
    SavedAfter(WHOLE);
    const auto before = won(Progress());
    // One file breaks off after a fifth, the other near its end, in both orders: the one with more
    // to give must win, whether newer or older.
    for (const auto& [newer, older] : {std::pair(0.2, 0.97), {0.97, 0.2}}) {
        for (const auto& [path, share] : {std::pair(file.string(), newer), {file.string() + ".last", older}}) {
            std::string damaged = WHOLE;
            damaged[std::size_t(share * double(damaged.size()))] = '\1';
            Files::Write(path, damaged);
        }
        Restart();
        EXPECT_EQ(won(Progress()), before);
    }
    // Cuts behind the third digit of 20004, so the file ends in 200. The older save is deleted, so
    // that nothing else can supply rewards.
    const std::size_t number = WHOLE.find("20004") + 3;
    Files::Delete(file.string() + ".last");
    Files::Write(file, WHOLE.substr(0, number));
    Restart();
    for (const int id : Progress().GetUnlockedActorRewardIDs()) EXPECT_NE(id, 200) << "half a number is none";
}

TEST_F(SaveFile, ADamagedLanguageIsToldOnce) {
    // The first turn writes a cut-off file and expects one error. The second writes nothing and
    // expects none, so the damage may not be found again at the next start.
    for (const std::size_t count : {1u, 0u}) {
        if (count) Files::Write(folder / "SaveData/UserLanguage", "{ \"Language\": ");
        errors.clear();
        Restart();
        KivoWorld::Core::Localization::LanguageSaver::Instance();
        EXPECT_EQ(errors.size(), count);
    }
}

TEST_F(SaveFile, WhatOtherVersionsWroteIsReadAsFarAsItGoes) {
    Files::Delete(folder);
    // Only what does not fit is dropped: the word for Age goes, while the count of 7 and both
    // points of MiniGame stay.
    SavedAfter(R"({ "Profile": { "Age": "four" }, "GamesPlayedCounter": { "PlayedGames": [ { "GameID": 3, "PlayCount": 7 } ] },
                    "RewardTicketData": { "Points": { "GameOfTomorrow": [3], "MiniGame": [3, 16] } } })");
    EXPECT_EQ(Progress().GamesPlayedCounter.GetPlayedCount(Item("GameFindConnections")), 7);
    EXPECT_EQ(Progress().FindGameRewardTicket(GameRewardPointType::MiniGame).size(), 2u);
    EXPECT_EQ(errors.size(), 1u) << "all in one line";
}

TEST_F(SaveFile, AFullDiskLeavesTheOldFile) {
    const std::string before = SavedAfter(WHOLE);
    Progress().Profile.Age = 5;
    SaveOnAFullDisk();
    EXPECT_EQ(Files::Read(file), before);
    EXPECT_THAT(errors, ElementsAre("the file could not be written"));
    // No frame follows, so the end of the old world in Restart has to write. The failed save must
    // have left the progress in memory.
    DataManager::Instance().SaveData();
    Restart();
    EXPECT_EQ(Progress().Profile.Age, 5);
}

TEST_F(SaveFile, ADamagedFileStaysUntilABetterOneIsWritten) {
    const std::string damaged = R"({ "Profile": { "Age": 6 }, "GamesPlayedCounter": 3 })";
    Files::Write(file, damaged);
    EXPECT_EQ(Progress().Profile.Age, 6);
    // Until a save succeeds, the damaged file is the only place on disk that has the Age of 6, so
    // a failed one may not move it away.
    SaveOnAFullDisk();
    EXPECT_EQ(Files::Read(file), damaged) << "the game may be killed now";
    DataManager::Instance().SaveData();
    Restart();
    EXPECT_EQ(Progress().Profile.Age, 6);
    EXPECT_EQ(Files::Read(file.string() + ".broken"), damaged);
}

TEST_F(SaveFile, TheFolderTakesItsPlace) {
    Files::Write(file.parent_path(), "a file");
    // Nobody calls SaveData here: loading without a file asks for a save by itself.
    Progress().Profile.Age = 6;
    world->Frame();
    Restart();
    EXPECT_EQ(Progress().Profile.Age, 6);
    EXPECT_EQ(Files::Read(folder / "SaveData.broken"), "a file");
}

TEST_F(SaveFile, IsWholeWheneverTheGameIsKilled) {
    // No world may be open at the fork, since a child gets only the calling thread and would lack
    // any others.
    world.reset();
    for (int wait = 0; wait < 20; ++wait) {
        const pid_t game = fork();
        if (!game) {
            Restart();
            for (;; world->Frame()) {
                ++Progress().Profile.Age;
                // Ties a long list to the age, so that a mixture of two saves would show: an age
                // of 57 needs 2000 times "57". Age 0 means the kill came before the first save,
                // and the list is empty.
                Progress().GameIsNewData.OldVideoUrls.assign(2000, std::to_string(Progress().Profile.Age));
                DataManager::Instance().SaveData();
            }
        }
        // Waits from 20 to 52.3 milliseconds, so that the kill falls at a different point each
        // time.
        usleep(useconds_t(20000 + wait * 1700));
        kill(game, SIGKILL);
        // The child must be gone before this process opens the same folder.
        waitpid(game, nullptr, 0);
        Restart();
        const int age = Progress().Profile.Age;
        EXPECT_EQ(Progress().GameIsNewData.OldVideoUrls, std::vector<std::string>(age ? 2000 : 0, std::to_string(age)));
        world.reset();
    }
    EXPECT_EQ(errors.size(), 0u);
}

TEST_F(SaveFile, DeletingLeavesWhatIsInMemory) {
    SavedAfter(WHOLE);
    KivoWorld::Core::Localization::LanguageSaver::Instance().SaveData();
    // This save is still owed when the files are deleted, and the next frame must not bring the
    // folder back with it.
    DataManager::Instance().SaveData();
    EXPECT_TRUE(The<Console>().Run("DeleteSave"));
    world->Frame();
    EXPECT_FALSE(std::filesystem::exists(file.parent_path()));
    DataManager::Instance().SaveData();
    world->Frame();
    EXPECT_EQ(Files::Read(file), WHOLE);
}
