// Who may have the test mode, what is kept of it, and the testers' bar.
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/driver/Player.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "framework/services/testmode/KivBaseTestModeTierSelector.h"
#include "tests/tools/Backend.h"
#include <gmock/gmock.h>

struct TestMode : testing::Test {
    TestMode() {
        backend.ServeFile("/test_mode.txt", "open sesame", "text/plain");
        player.world.resources.memory["texts/KivBaseRuntimeData.json"] = "{}";
    }
    /// The bar, a while after the framework's start in a build that names this server and phrase.
    bool IsOpened(const std::string& access) {
        player.world.resources.memory["texts/KivBaseTestMode.json"] = access;
        Kiv::Base::KivBase::Instance();
        // The answer comes from a server in real time, so frames alone would not do: forty sleeps
        // of 5 ms give it at least 0.2 seconds.
        for (int i = 0; i < 40; ++i) {
            player.Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        return player.Find("KivBaseTestModeControls/Area")->IsActive();
    }
    // The phrase is pasted into the JSON as it stands, so it must hold no quotes or backslashes.
    std::string Access(const std::string& phrase) const {
        return R"({ "TestModeUrl": ")" + backend.Address() + R"(/test_mode.txt?no_cache=", "TestModePhrase": ")" + phrase + "\" }";
    }

    // The server is declared first, so it is there before the player and is destroyed after it.
    Backend backend;
    Player player{"Pages"};
};

TEST_F(TestMode, OpensOnlyForTheRightPhrase) {
    // In turn: no settings at all, an empty phrase, no address, a capital letter too many, and the
    // right phrase. The incomplete rows come first, so requests made for a complete one cannot
    // disturb their check that nobody asked the server.
    const struct { std::string access; bool isOpened; } ROWS[] = {
        {"", false}, {Access(""), false}, {R"({ "TestModePhrase": "open sesame" })", false}, {Access("Open sesame"), false}, {Access("open sesame"), true},
    };
    for (const auto& [access, isOpened] : ROWS) {
        EXPECT_EQ(IsOpened(access), isOpened) << access;
        EXPECT_FALSE(KivBaseTestMode::Instance()->IsEnabled()) << "the tester switches it on";
        // The server is asked only if both address and phrase are given: "Open sesame" does lead
        // to a request, though the bar stays shut.
        const bool isComplete = access.find("http") != access.npos && access.find("sesame") != access.npos;
        EXPECT_EQ(backend.Asked().empty(), !isComplete) << access;
        // Both instances would outlast the row, and the next one has to start the framework with
        // other settings.
        KivBaseTestMode::Instance()->Object().Destroy();
        Kiv::Base::KivBase::Instance()->Object().Destroy();
        player.Frame();
    }
}

TEST_F(TestMode, DocksToTheEdgesAndRemembersItsTier) {
    ASSERT_TRUE(IsOpened(Access("open sesame")));
    player.Wait(1.5);
    player.Tap("Content/Mode");
    EXPECT_TRUE(KivBaseTestMode::Instance()->IsEnabled());
    const auto content = player.Find("Area/Content");
    // Drags the bar by its tier label, waits until it has come to rest, and gives its x and its
    // turn in degrees.
    const auto rests = [&](Vec2 to) {
        player.Drag("Content/Tier", to, 0.3);
        player.Wait(3);
        return std::pair(content->position.x, content->rotation.z);
    };
    // The area lies evenly around zero, so its right bound, negated, is also the left edge.
    const float edge = player.Find("KivBaseTestModeControls/Area")->Bounds().to.x;
    EXPECT_EQ(rests({1260, 300}), std::pair(edge, -90.0f));
    EXPECT_EQ(rests({20, 300}), std::pair(-edge, 90.0f));
    EXPECT_EQ(rests({640, 700}).second, 0);
    EXPECT_EQ(content->position.y, 0);
    player.Tap("Content/Tier");
    player.Wait(1.5);
    player.Tap("Content/Staging");
    player.Wait(1);
    EXPECT_FALSE(The<Device>().IsQuitting());
    player.shots = "build/shots/TestMode";
    // The message may repeat itself, so the tier is chosen again until eight different ones have
    // been seen. The set lets a repeated one pass without a picture, and the pictures are called
    // face1 to face8.
    for (std::set<std::string> faces; faces.size() < 8;) {          // each in letters that there are, or the log would tell
        const std::string message = *player.Read("Box/Message/Text.source");
        if (faces.insert(message).second) player.Shoot("face" + std::to_string(faces.size()));
        player.Find("Content")->GetBelow<KivBaseTestModeTierSelector>()->OnTierSelected(KivBaseTestModeTierType::Staging);
        player.Wait(0.5);
    }
    player.Tap("Buttons/Right");
    EXPECT_TRUE(The<Device>().IsQuitting());

    // A new instance knows only what was stored, so this shows that both the switch and the tier
    // were kept.
    KivBaseTestMode::Instance()->Object().Destroy();        // as at the next start
    player.Frame();
    KivBaseTestMode::Instance()->Initialize();
    EXPECT_TRUE(KivBaseTestMode::Instance()->IsEnabled());
    EXPECT_EQ(KivBaseTestMode::Instance()->TierType(), KivBaseTestModeTierType::Staging);
    // The mode is on here, so this turns it off, and after the next start the stored Staging must
    // no longer count.
    KivBaseTestMode::Instance()->Toggle();
    KivBaseTestMode::Instance()->Object().Destroy();
    player.Frame();
    KivBaseTestMode::Instance()->Initialize();
    EXPECT_EQ(KivBaseTestMode::Instance()->TierType(), KivBaseTestModeTierType::Production) << "off, it speaks with the children's server";
}
