/*
 * Writes a one-second film with VideoWriter, reads its bytes back and plays them with VideoPlayer,
 * whose events are counted by Ears. Time comes from a clock of the fixture's own, so a number of
 * frames stands for a known place in the film. The brightness of a picture tells its number, which
 * is how the tests see what is shown.
 */
#include "engine/core/World.h"
#include "engine/video/VideoPlayer.h"
#include "engine/video/VideoWriter.h"
#include "tests/tools/OwnFolder.h"
#include <gtest/gtest.h>

/// Hears what a player tells.
struct Ears : Tracked {
    int prepared = 0, ended = 0;
    std::string problem;
    void Prepared() { ++prepared; }
    void Ended() { ++ended; }
    void Failed(const std::string& text) { problem = text; }
};

class Video : public testing::Test {
protected:
    Video() {
        // One reading adds 0.05 s, the length of a picture at twenty a second, so a frame of the
        // world moves the film on by one picture.
        world.clock = [this] { return now += 0.05; };
        player = world.MakeObject(world.Root(), "Video").Add<VideoPlayer>();
        player->prepared.Add(&ears, &Ears::Prepared);
        player->ended.Add(&ears, &Ears::Ended);
        player->failed.Add(&ears, &Ears::Failed);
    }
    /// A second of grey that grows brighter with every picture, twenty of them.
    static std::string Film(int width = 70, int height = 50) {
        const OwnFolder folder;
        const auto file = folder / "film.ogv";
        VideoWriter writer(file, width, height, 20);
        for (int i = 0; i < 20; ++i) {
            draw::Image image(width, height);
            std::fill(image.pixels.begin(), image.pixels.end(), std::uint8_t(i * 10 + 20));
            writer.Add(image);
        }
        writer.Close();
        std::ifstream stream(file, std::ios::binary);
        return {std::istreambuf_iterator<char>(stream), {}};
    }
    /// The number of the picture that is shown.
    int Shown() const { return int(std::lround((player->Picture()->Pixels().At(35, 25)[0] - 20) / 10.0)); }

    double now = 0;
    World world;
    Ears ears;
    Ref<VideoPlayer> player;
};

TEST_F(Video, PlaysPausesSkipsAndEnds) {
    VideoClip clip(Film());
    EXPECT_EQ(clip.problem, "");
    EXPECT_DOUBLE_EQ(clip.Length(), 1);
    player->clip = clip;
    player->Play();
    EXPECT_EQ(ears.prepared, 0);
    world.Frame();
    EXPECT_EQ(ears.prepared, 1);
    EXPECT_EQ(Shown(), 0);
    for (int i = 0; i < 5; ++i) world.Frame();
    EXPECT_NEAR(player->Time(), 0.25, 1e-6);
    EXPECT_EQ(Shown(), 5);
    player->Pause();
    world.Frame();
    // SetTime changes the picture without a frame in between, even while paused: 0.8 s at twenty a
    // second is picture 16.
    player->SetTime(0.8);
    EXPECT_EQ(Shown(), 16);
    player->SetTime(0.1);
    EXPECT_EQ(Shown(), 2) << "also backwards";
    player->SetTime(0.9);
    player->Play();
    for (int i = 0; i < 4; ++i) world.Frame();
    EXPECT_EQ(ears.ended, 1);
    EXPECT_FALSE(player->IsPlaying());
}

TEST_F(Video, PlaysAgainAndThenAnother) {
    VideoClip large(Film()), small(Film(38, 26));
    player->clip = large;
    // The 24 frames of a round outlast the film's twenty pictures, so each round has to end it
    // exactly once.
    for (int round = 1; round <= 2; ++round) {
        player->Play();
        for (int i = 0; i < 4; ++i) world.Frame();
        EXPECT_NEAR(Shown(), 3, 1) << "from the beginning";
        for (int i = 0; i < 20; ++i) world.Frame();
        EXPECT_EQ(ears.ended, round);
    }
    player->clip = small;
    player->Play();
    for (int i = 0; i < 4; ++i) world.Frame();
    EXPECT_EQ(player->Picture()->Width(), 38);
}

TEST_F(Video, BrokenOnesSaySoAndShowNothing) {
    const std::string film = Film();
    Log::SetSink([](const Log::Line&) {});
    std::string torn = film;
    // Spoils every third byte of the second half; the beginning stays intact.
    for (std::size_t i = film.size() / 2; i < film.size(); i += 3) torn[i] = char(i * 7);
    for (const std::string& bytes : {std::string(), std::string("no video"), film.substr(0, 90), film.substr(0, film.size() / 2), torn}) {
        VideoClip clip(bytes);
        ears.problem.clear();
        player->clip = clip;
        player->Play();
        for (int i = 0; i < 30; ++i) world.Frame();
        // The player passes on what the clip calls its problem, and stays silent if the clip has
        // none.
        EXPECT_EQ(ears.problem, clip.problem);
        EXPECT_FALSE(player->IsPlaying());
    }
    Log::SetSink(nullptr);
}
