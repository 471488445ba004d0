// What the maker hides and features from afar.
#include "engine/device/Settings.h"
#include "game/shell/remote/ContentRemoteSettings.h"
#include "game/shell/remote/GameRemoteSettings.h"
#include <gtest/gtest.h>

using namespace KivoWorld;
using Core::RemoteSettings::GameRemoteSettings, House::Database::ContentRemoteSettings;

// Feeds override texts to the remote settings and asks the content settings each time what is
// hidden and featured, what was stored and how many errors were logged. The first text comes out
// of the stored settings, as from an earlier run. The others are handed over one after the other
// in the same world, so each case also shows that nothing is left of the one before.
TEST(ContentOverrides, HideAndFeatureWhatTheyName) {
    struct Case { const char *text, *kept; bool isHidden, isFeatured; int errors; };
    // Hides GameColors although the case of the letters differs, and the unknown name beside it is
    // no error.
    const char* const HIDES = R"({ "Hidden": ["gamecolors", "NoSuchGame"] })";
    const char* const FEATURES = R"({ "Featured": ["GameColors"], "News": 3 })";
    const char* const HALF = R"({ "Featured": ["GameColors"], "Hidden": 3 })";
    World world;
    int errors = 0;
    Log::SetSink([&](const Log::Line& line) { errors += line.kind >= Log::ERROR; });
    The<Settings>().Set(GameRemoteSettings::GAME_REMOTE_SETTINGS_KEY, HIDES);
    auto& content = ContentRemoteSettings::Instance();
    content.SyncGameRemoteSettings();                       // before there is anything to ask
    EXPECT_FALSE(content.IsHiddenContent(Data::MinigameType::GameColors));
    const auto settings = world.MakeObject(world.Root(), "Settings").Add<GameRemoteSettings>();
    EXPECT_TRUE(content.IsHiddenContent(Data::MinigameType::GameColors));        // as in the last run
    // The 3 under News costs nothing, but the 3 under Hidden voids its whole text: GameColors is
    // not featured either, an empty text is stored and one error logged.
    for (const auto& [text, kept, isHidden, isFeatured, count] : {
             Case{FEATURES, FEATURES, false, true, 0}, {"no JSON", "", false, false, 1}, {HALF, "", false, false, 1}, {HIDES, HIDES, true, false, 0}, {"", "", false, false, 0}}) {
        SCOPED_TRACE(text);
        errors = 0;
        settings->SetContentOverridesString(text);
        EXPECT_EQ(content.IsHiddenContent(Data::MinigameType::GameColors), isHidden);
        EXPECT_EQ(content.HasFeaturedContentOverrides(), isFeatured);
        EXPECT_EQ(The<Settings>().Text(GameRemoteSettings::GAME_REMOTE_SETTINGS_KEY), kept);
        EXPECT_EQ(errors, count);
    }
    // The sink holds a reference to the local counter, so it has to go before the test ends.
    Log::SetSink({});
}
