/*
 * Plays one scene through a driver and judges its buttons by the samples they cause. Each tap is
 * followed by a measurement that files its loudness under the button's name. The test then
 * compares those numbers with each other and with zero, and runs the story a second time to
 * compare the two recordings sample by sample.
 */
#include "engine/driver/Player.h"
#include "engine/sound/AudioMixer.h"
#include "engine/text/Text.h"
#include <gmock/gmock.h>

/// Plays the board and writes down how loud each part of the story was.
static std::vector<float> Play(std::map<std::string, float>& loudness) {
    std::vector<float> heard;
    Player player("SoundBoard");
    The<AudioMixer>().Capture(&heard);
    // The first half second is skipped, so that the change settles. The samples added in the
    // second half give the root mean square, so half a second of constant 0.5 counts as 0.5.
    const auto listen = [&](const std::string& name) {
        player.Wait(0.5);
        const std::size_t from = heard.size();
        player.Wait(0.5);
        double sum = 0;
        for (std::size_t i = from; i < heard.size(); ++i) sum += double(heard[i]) * double(heard[i]);
        loudness[name] = float(std::sqrt(sum / double(heard.size() - from)));
    };
    const auto tap = [&](const std::string& button, double wait = 0) {
        player.Tap("Buttons/" + button);
        player.Wait(wait);
        listen(button);
    };
    listen("silence");
    tap("Play");
    tap("Hush");
    tap("Everybody");
    tap("Softer", 2);
    tap("Louder", 2);
    tap("Freeze", 0.5);
    tap("Thaw", 0.5);
    tap("Stop");
    tap("Shower");
    // This overwrites the value of the earlier Stop, so the check for zero is about the stop after
    // Shower.
    tap("Stop");
    player.Tap("Buttons/Pop");
    player.Tap("Languages/English");
    EXPECT_EQ(player.Read("Line/Text.source"), "\"Touch everything here. Can you hear the 3 little pops?\"");
    player.Wait(1);
    const auto text = player.world.Named("Line")->Get<Text>();
    std::string lit;
    for (const Letter& letter : text->Letters())
        if (!(letter.color == text->color)) lit += char(letter.character);
    EXPECT_EQ(lit, "here");
    return heard;
}

TEST(SoundBoard, SoundsAsItsButtonsSayAndTheSameEachTime) {
    std::map<std::string, float> loudness, again;
    const auto heard = Play(loudness);
    EXPECT_EQ(loudness["silence"], 0);
    EXPECT_GT(loudness["Play"], 0.02f);
    EXPECT_LT(loudness["Hush"], loudness["Play"] * 0.6f);
    EXPECT_GT(loudness["Everybody"], loudness["Hush"] * 1.5f);
    EXPECT_LT(loudness["Softer"], loudness["Play"] * 0.3f);
    EXPECT_GT(loudness["Louder"], 0.02f);
    EXPECT_EQ(loudness["Freeze"], 0);
    EXPECT_GT(loudness["Thaw"], 0.02f);
    EXPECT_GT(loudness["Shower"], 0.005f);
    EXPECT_EQ(loudness["Stop"], 0);
    EXPECT_TRUE(Play(again) == heard);
}
