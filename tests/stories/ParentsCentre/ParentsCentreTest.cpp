#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "engine/driver/Player.h"
#include "engine/sound/MixerGroup.h"
#include "common/sound/SoundPlayer.h"
#include "framework/parents-centre/KivMyCenter.h"
#include <gmock/gmock.h>

/// A parent and a device that remembers.
struct ParentsCentre : testing::Test {
    ParentsCentre() {
        start.scene = "SplashScreen";
        start.headless = true;
        start.date = "2026-06-01";
        start.data = folder;
    }
    ~ParentsCentre() override { Files::Delete(folder); }
    /// From the title through the gate.
    static void OpenCentre(Player& player) {
        player.Until("KivMyCenterUI/Game/Open", 40);
        player.Wait(4);
        player.Tap("KivMyCenterUI/Game/Open");
        player.Wait(0.7);
        for (const char* digit : {"1", "9", "8", "5"}) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(digit));
        player.Wait(1);
    }
    static void OpenSettings(Player& player) {
        OpenCentre(player);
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
    for (const auto& [line, isOn] : {std::pair("Sound/Music", "false"), std::pair("Sound/Effects", "true"), std::pair("Sound/Voices", "false"), std::pair("General/Notifications", "true")})
        EXPECT_EQ(player.Read("KivGameSettingsOverlay/Body/Column/" + std::string(line) + "/Toggle.on"), isOn) << line;
}

TEST_F(ParentsCentre, TheGameBeginsAnewInAnotherLanguage) {
    {
        Player player(start);
        OpenSettings(player);
        EXPECT_EQ(player.Read("General/Language/Value/Text.source"), "\"English\"");
        player.Tap("General/Language");
        player.Wait(0.3);
        EXPECT_EQ(player.Read("Languages/English/Toggle.on"), "true");
        player.Tap("Languages/German");
        EXPECT_TRUE(The<Device>().IsRestarting());
    }
    Player player(start);
    OpenSettings(player);
    EXPECT_EQ(player.Read("General/Language/Value/Text.source"), "\"Deutsch\"");
}

TEST_F(ParentsCentre, TellsWhoMadeTheGame) {
    Player player(start);
    OpenCentre(player);
    player.Tap("Centre/Services/AboutUs");
    player.Wait(0.3);
    EXPECT_FALSE(player.Find("KivMyCenterUI/Centre")->IsActive());
    EXPECT_TRUE(KivMyCenter::Instance().IsModuleOnScreen());
    player.Tap("AboutUsOverlay/Body/Column/Us/Version");
    const std::string content = player.Read("AboutUsOverlay/VersionInfo/Box/Words/Text.source").value_or("");
    for (const char* line : {"Platform - Google", "Base - 1.0.0", "MC - 1.0.0", "C3 - 1.0.0", "Acc - 1.0.0"}) EXPECT_THAT(content, testing::HasSubstr(line));
    player.Strike(Key::Back);
    EXPECT_FALSE(player.Find("AboutUsOverlay/VersionInfo")->IsActive());

    const auto review = player.Find("AboutUsOverlay/Body/Column/Links/WriteReview"), privacy = player.Find("AboutUsOverlay/Body/Column/Links/PrivacyPolicy");
    EXPECT_FALSE(review->IsActive()) << "nobody has said yet where";
    EXPECT_TRUE(privacy->IsActive());
    using namespace Kiv::Base::EventAggregator;
    auto& data = KivBaseEventAggregator::GetEvent<OnMyCenterDataReceivedEvent>();
    data.Publish(R"({"aboutData": {"appReviewURL": "https://kivo.example/review", "platformAppStorePackageName": "com.store"}, "supportData": {"supportURL": "https://kivo.example/help"}})");
    data.Publish("{ broken");
    player.Wait(0.1);
    std::vector<std::string> opened;
    The<Device>().browser = [&](const std::string& address) { opened.push_back(address); };
    player.Tap("AboutUsOverlay/Body/Column/Links/WriteReview");
    player.Tap("AboutUsOverlay/Body/Column/Links/PrivacyPolicy");
    player.Strike(Key::Back);
    player.Wait(0.2);
    player.Tap("Centre/Services/Support");
    EXPECT_THAT(opened, testing::ElementsAre("https://kivo.example/review", "https://kivo.example/privacy", "https://kivo.example/help"));
}
