/*
 * Plays the parents' settings the way a finger would, then starts the game a second time to see
 * what was kept. Both tests put the first Player in a block of its own, so it is gone before the
 * second is built from the same Start. The data folder named there is the link between the two
 * runs, and the fixture deletes it at the end.
 */
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "engine/driver/Player.h"
#include "engine/sound/MixerGroup.h"
#include "common/sound/SoundPlayer.h"
#include <gmock/gmock.h>

/// A parent and a device that remembers.
struct ParentsCentre : testing::Test {
    ParentsCentre() {
        start.scene = "SplashScreen";
        start.headless = true;
        start.date = "2026-06-01";
        start.data = folder;
    }
    // The folder has the same name for every test, so a choice left in it would be there when the
    // next test starts.
    ~ParentsCentre() override { Files::Delete(folder); }
    /// From the title through the gate to the settings.
    static void OpenSettings(Player& player) {
        player.Until("KivMyCenterUI/Game/Open", 40);
        player.Wait(4);
        player.Tap("KivMyCenterUI/Game/Open");
        player.Wait(0.7);
        for (const char* digit : {"1", "9", "8", "5"}) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(digit));
        player.Wait(1);
        player.Tap("Centre/Services/KivGameSettings");
        player.Wait(0.3);
    }

    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "kivo-parents-centre";
    Start start;
};

TEST_F(ParentsCentre, MusicStaysOffUntilParentsWantIt) {
    {
        Player player(start);
        OpenSettings(player);
        EXPECT_TRUE(KivCommon::SoundPlayer::MusicGameSettingsStates());
        player.Tap("KivGameSettingsOverlay/Body/Column/Sound/Music");
        EXPECT_FALSE(KivCommon::SoundPlayer::MusicGameSettingsStates());
        player.Tap("KivGameSettingsOverlay/Body/Column/Sound/Voices");
        // The switch is judged by its effect: the voices' mixer group itself falls to 0.
        EXPECT_EQ(player.world.Load<MixerGroup>("mixer/voices").volume, 0.0f);
        player.Strike(Key::Back);                           // the settings close, then the centre
        player.Wait(0.2);
        EXPECT_TRUE(player.Find("KivMyCenterUI/Centre")->IsActive());
        player.Strike(Key::Back);
        player.Wait(0.2);
        EXPECT_FALSE(player.Find("KivMyCenterUI/Centre")->IsActive());
        EXPECT_TRUE(player.Find("KivMyCenterUI/Game/Open")->IsActive());
    }
    Player player(start);
    OpenSettings(player);
    EXPECT_FALSE(KivCommon::SoundPlayer::MusicGameSettingsStates());
    EXPECT_EQ(player.world.Load<MixerGroup>("mixer/voices").volume, 0.0f);
    // Only Music and Voices were tapped in the first run, so these two read false and the
    // untouched ones still read true.
    for (const auto& [line, isOn] : {std::pair("Sound/Music", "false"), std::pair("Sound/Effects", "true"), std::pair("Sound/Voices", "false"), std::pair("General/Notifications", "true")})
        EXPECT_EQ(player.Read("KivGameSettingsOverlay/Body/Column/" + std::string(line) + "/Toggle.on"), isOn) << line;
}

TEST_F(ParentsCentre, TheGameBeginsAnewInAnotherLanguage) {
    {
        Player player(start);
        OpenSettings(player);
        // Read gives a text with its quotation marks, but a switch as bare true or false.
        EXPECT_EQ(player.Read("General/Language/Value/Text.source"), "\"English\"");
        player.Tap("General/Language");
        player.Wait(0.3);
        EXPECT_EQ(player.Read("Languages/English/Toggle.on"), "true");
        player.Tap("Languages/German");
        // The device is only asked to restart here; leaving the block and building the next Player
        // plays that restart out.
        EXPECT_TRUE(The<Device>().IsRestarting());
    }
    Player player(start);
    OpenSettings(player);
    EXPECT_EQ(player.Read("General/Language/Value/Text.source"), "\"Deutsch\"");
}
