// The content room, through everything that may happen to a child's progress.
#include "engine/device/Files.h"
#include "engine/driver/Player.h"
#include "tests/tools/OwnFolder.h"
#include <csignal>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>

// Plays the content room without a window and checks that a child's stamps and hats outlast each
// run. Every visit starts a new Player on the same folder, so progress passes from one visit to
// the next only through what was saved there, and the sight at the end is compared as a short
// text. Between visits the tests disturb the saving: the game is killed, files may not grow, or
// the save is replaced by something unreadable.
class Visits : public testing::Test {
protected:
    Start Begin() const {
        Start start;
        start.scene = "ContentRoom";
        start.headless = true;
        start.language = "English";
        start.data = folder;
        start.fps = 30;
        return start;
    }
    /// How many stamps there are, and which hat Kivo could put on next.
    static std::string Sight(const Player& player) {
        int stamps = 0;
        for (const char* star : {"Stamps/1/Picture.art", "Stamps/2/Picture.art", "Stamps/3/Picture.art"})
            stamps += player.Read(star) == "\"ui/star\"";
        return std::to_string(stamps) + " " + player.Read("KivoHat/Sign/Picture.art").value_or("");
    }
    std::string Visit(const std::vector<const char*>& taps, const char* allowed = "none") {
        Player player(Begin());
        player.Allow(allowed);
        for (const char* place : taps) {
            player.Until("GameIcebreaker", FILM);
            player.Tap(place);
        }
        player.Until("GameIcebreaker", FILM);
        player.Wait(0.5);
        return Sight(player);
    }
    static constexpr double FILM = 15;                      // seconds at most, after each game
    const OwnFolder folder;
    const Files::Path file = folder / "SaveData/UserSavableData";
    // Stamp count first, then the picture as Read gives it, with its JSON quotes still on.
    const std::string fresh = "0 \"pictures/strawberry-hat\"", played = "2 \"pictures/graduation-cap\"";
};

TEST_F(Visits, FindTheRoomAsItWasLeft) {
    EXPECT_EQ(Visit({}), fresh);
    EXPECT_EQ(Visit({"GameIcebreaker", "KivoHat", "GameIcebreaker"}), played);
    EXPECT_EQ(Visit({}), played);
}

TEST_F(Visits, AKilledGameLosesNothingThatWasSaved) {
    EXPECT_EQ(Visit({"GameIcebreaker", "KivoHat", "GameIcebreaker"}), played);
    for (int wait = 0; wait < 4; ++wait) {
        const pid_t game = fork();
        if (!game) {
            Player player(Begin());
            player.Until("GameIcebreaker");
            // The child never leaves this loop, so it cannot return into the test runner and run
            // the remaining tests a second time.
            for (;;) player.Tap("MibuClothes", 0.05);
        }
        // The four rounds kill after 400, 430, 460 and 490 milliseconds, to hit different moments
        // of the play.
        usleep(useconds_t(400'000 + wait * 30'000));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        EXPECT_EQ(Visit({}), played);
    }
}

TEST_F(Visits, AFullDiskLosesOnlyWhatCameAfter) {
    Visit({"GameIcebreaker", "KivoHat", "GameIcebreaker"});
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    // Crossing the file size limit raises this signal, which would end the process. Ignored, it
    // lets the write fail with an error instead.
    const auto old = std::signal(SIGXFSZ, SIG_IGN);
    // Only the soft limit shrinks. The hard one stays, or the old limit could not be put back
    // below.
    const rlimit tiny{100, limit.rlim_max};
    setrlimit(RLIMIT_FSIZE, &tiny);
    EXPECT_EQ(Visit({"KivoHat"}, "could not be written"), "2 \"pictures/billed-cap\"") << "the child plays on";
    setrlimit(RLIMIT_FSIZE, &limit);
    std::signal(SIGXFSZ, old);
    EXPECT_EQ(Visit({}), played);
}

TEST_F(Visits, AStrangeFileIsPutAsideAndPlayGoesOn) {
    Visit({"GameIcebreaker"});
    const std::string whole = *Files::Read(file);
    for (const std::string& strange : {whole.substr(0, whole.size() / 2), std::string("<html>Not found</html>")}) {
        // Leftovers of the round before would blur this one: the count of 0 stamps has to come
        // from a fresh start, and the .broken file from this visit.
        Files::Delete(file.string() + ".last");
        Files::Delete(file.string() + ".broken");
        Files::Write(file, strange);
        EXPECT_EQ(Visit({"KivoHat"}, "while serializing"), "0 \"pictures/graduation-cap\"");
        EXPECT_EQ(Files::Read(file.string() + ".broken"), strange);
        EXPECT_EQ(Visit({}), "0 \"pictures/graduation-cap\"");
    }
}
