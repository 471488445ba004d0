/*
 * Plays the concert scene with touches and judges it by the samples that the mixer puts out. The
 * fixture has the mixer write into one buffer, which a test empties before the stretch it cares
 * about, lets grow while time passes, and then wraps in an Ear to measure pitch, loudness and
 * peak. The order matters: whatever still sounds from an earlier touch ends up in the same buffer,
 * so tests also wait for silence between strikes.
 */
#include "engine/driver/Player.h"
#include "engine/motion/StateMachine.h"
#include "engine/sound/AudioMixer.h"
#include "tests/game/minigames/synth/Ear.h"
#include <gmock/gmock.h>

class ConcertStory : public testing::Test {
protected:
    ConcertStory() { The<AudioMixer>().Capture(&heard); }
    /// What is heard from now on for some seconds.
    Ear Listen(double seconds) {
        heard.clear();
        player.Wait(seconds);
        return {heard};
    }

    // Stands before the player because members go in reverse order: the buffer that the mixer was
    // given outlives the player.
    std::vector<float> heard;
    Player player{"Concert"};
};

TEST_F(ConcertStory, BarsAnswerAtOnceEachWithItsTone) {
    const std::pair<const char*, int> bars[] = {{"C", 72}, {"D", 74}, {"E", 76}, {"F", 77}, {"G", 79}, {"A", 81}, {"B", 83}, {"High", 84}};
    for (const auto& [bar, key] : bars) {
        heard.clear();
        player.Press(std::string("Bars/") + bar);
        player.Wait(0.1);
        EXPECT_GT(Ear{heard}.Loudness(0.017, 0.017), -45) << bar;       // the frame after the touch
        // A tolerance of 0.3 is less than half a step between neighbouring keys, so E (76) cannot
        // pass for F (77).
        EXPECT_NEAR((Ear{heard}.Key(0.03, 0.07)), key, 0.3) << bar;
        player.Lift();
        // Lets the tone die away, else its tail would be mixed into the samples of the next bar.
        player.Wait(2);
    }
}

TEST_F(ConcertStory, BarsSingLikeBirdsAndComeBackFromTheHills) {
    const auto strike = [&] {
        heard.clear();
        player.Press("Bars/A");
        player.Wait(0.2);
        player.Lift();
        player.Wait(1);
        return Ear{heard};
    };
    // The bar is let go after 0.2 seconds, so the stretch from 0.7 to 1.0 holds only what rings on
    // by itself.
    EXPECT_GT(Ear{strike().Part(0.7, 0.3)}.Peak(), 0) << "bells ring on";
    player.Tap("Magic/Bird");
    player.Wait(2);
    const Ear bird = strike();
    EXPECT_NEAR(bird.Key(0.08, 0.1), 81, 0.5);
    EXPECT_EQ(Ear{bird.Part(0.7, 0.3)}.Peak(), 0) << "it sings as long as the bar is held";
    const double atOnce = bird.Loudness(0.1, 0.1), later = bird.Loudness(0.4, 0.1);
    player.Tap("Magic/Echo");
    player.Wait(1);
    // Compares the same stretch as before the echo, which begins 0.2 seconds after the bar was let
    // go.
    EXPECT_GT(strike().Loudness(0.4, 0.1), later + 6);
    for (const char* const way : {"Wind", "Choir", "Choir"}) {
        player.Tap(std::string("Magic/") + way);
        player.Wait(1);
        const Ear ear = strike();
        EXPECT_NEAR(ear.Key(0.08, 0.1), 81, 0.6) << way;
        EXPECT_NEAR(ear.Loudness(0.1, 0.1), atOnce, 6) << way;
    }
}

TEST_F(ConcertStory, SongsSoundCleanAndLeaveNothingBehind) {
    for (const char* const song : {"Twinkle", "Jacques", "Farm", "Boat", "Jingle", "Ducks"}) {
        player.Tap(std::string("Songs/") + song);
        const Ear ear = Listen(4);
        EXPECT_GT(ear.Loudness(0.5, 3), -36) << song;
        EXPECT_LT(ear.Peak(), 0.8f) << song;
        EXPECT_EQ(player.Find("Kivo")->Get<StateMachine>()->Number("dancing"), 1);
        EXPECT_TRUE(player.Find("Songs/" + std::string(song) + "/Notes")->IsActive());
    }
    // Ducks came last in the list and is still playing, so this second tap on it ends the song.
    player.Tap("Songs/Ducks");
    player.Wait(3);
    EXPECT_EQ(Listen(1).Peak(), 0);
    EXPECT_FALSE(player.Find("Songs/Ducks/Notes")->IsActive());
}
