/*
 * Walks through the parents' area: the gate with its keypad, the settings, the pages about the
 * game, news, web pages and other apps. ParentsCentre gives each test a folder and start options
 * that can be used for two starts in a row, to see what is remembered. MakersNews adds a local
 * server and points the game's texts at it. News and app data come in as published events, and
 * their effects are read from scene paths, from the module's on-screen state and from a browser
 * callback that only notes addresses.
 */
#include "engine/canvas/Layout.h"
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include "engine/motion/Speech.h"
#include "engine/sound/MixerGroup.h"
#include "common/sound/SoundPlayer.h"
#include "framework/core/base/KivBase.h"
#include "framework/cross-promotion/CP3Controller.h"
#include "framework/cross-promotion/CP3Manager.h"
#include "framework/parents-centre/KivMyCenter.h"
#include "framework/parents-centre/web/KivMyCenterWebView.h"
#include "framework/services/RemoteSettings.h"
#include "framework/services/settings/KivGameSettingsButton.h"
#include "tests/tools/Backend.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>

/// A parent and a device that remembers.
struct ParentsCentre : testing::Test {
    ParentsCentre() {
        start.scene = "SplashScreen";
        start.headless = true;
        start.date = "2026-06-01";
        // The folder outlives each Player, so a second one made from the same options finds what
        // the first one kept.
        start.data = folder;
    }
    /// From the title through the gate.
    static void OpenCentre(Player& player) {
        // Must begin on the title with the gate closed. It taps the button, types the four digits
        // and returns with the centre open.
        player.Until("KivMyCenterUI/Game/Open", 40);
        player.Wait(4);
        player.Tap("KivMyCenterUI/Game/Open");
        player.Wait(0.7);
        for (const char* digit : {"1", "9", "8", "5"}) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(digit));
        player.Wait(1);
    }
    static void OpenSettings(Player& player) {
        // Goes through the gate itself, so the centre must not be open already.
        OpenCentre(player);
        player.Tap("Centre/Services/KivGameSettings");
        player.Wait(0.3);
    }

    const OwnFolder folder;
    Start start;
};

TEST_F(ParentsCentre, MusicStaysOffUntilParentsWantIt) {
    {
        Player player(start);
        OpenSettings(player);
        EXPECT_TRUE(KivCommon::SoundPlayer::MusicGameSettingsStates());
        player.Tap("KivGameSettingsOverlay/Body/Column/Sound/Music");
        EXPECT_FALSE(KivCommon::SoundPlayer::MusicGameSettingsStates());
        // After one tap the Off half must carry the toggled colour and the On half must not, so
        // both are compared with the same constant.
        for (const auto& [half, holds] : {std::pair("On", false), std::pair("Off", true)}) {
            const auto background = player.Find("KivGameSettingsOverlay/Body/Column/Sound/Music/" + std::string(half))->Get<Picture>();
            EXPECT_EQ(background->color == KivGameSettingsToggleButton::ToggledBackgroundColor, holds) << half;
        }
        player.Tap("KivGameSettingsOverlay/Body/Column/Sound/Voices");
        EXPECT_EQ(player.world.Load<MixerGroup>("mixer/voices").volume, 0.0f);
        const auto close = player.Find("KivGameSettingsOverlay/Header/Close")->Get<Picture>();
        player.Press("KivGameSettingsOverlay/Header/Close");
        player.Frame();
        EXPECT_LT(close->color.r, 1) << "it is darker while it is pressed";
        // Cancel ends the press without a click. The settings therefore stay open, and the first
        // Back below has something to close.
        player.Cancel();
        player.Frame();
        EXPECT_EQ(close->color, Color());
        player.Strike(Key::Back);                           // the settings close, then the centre
        player.Wait(0.2);
        EXPECT_TRUE(player.Find("KivMyCenterUI/Centre")->IsActive());
        player.Strike(Key::Back);
        player.Wait(0.2);
        EXPECT_FALSE(player.Find("KivMyCenterUI/Centre")->IsActive());
        EXPECT_TRUE(player.Find("KivMyCenterUI/Game/Open")->IsActive());
    }
    // The first player ended with its block, so this one can know the parents' choice only from
    // the folder.
    Player player(start);
    OpenSettings(player);
    EXPECT_FALSE(KivCommon::SoundPlayer::MusicGameSettingsStates());
    EXPECT_EQ(player.world.Load<MixerGroup>("mixer/voices").volume, 0.0f);
    EXPECT_EQ(player.world.First<Speech>(true)->Source().Gain(), 0) << "Kivo and Mibu speak no more, either";
    // The effects were never touched and must still be on: switching off music and voices leaves
    // their neighbour alone.
    for (const auto& [line, isOn] : {std::pair("Sound/Music", "false"), std::pair("Sound/Effects", "true"), std::pair("Sound/Voices", "false")})
        EXPECT_EQ(player.Read("KivGameSettingsOverlay/Body/Column/" + std::string(line) + "/Toggle.on"), isOn) << line;
}

TEST_F(ParentsCentre, ATapBesideTheGateLeadsBack) {
    Player player(start);
    player.Until("KivMyCenterUI/Game/Open", 40);
    player.Wait(4);
    // Taken once, so that the second tap lands on the same pixel even when the gate already covers
    // the button.
    const Vec2 button = player.PixelOf("KivMyCenterUI/Game/Open");
    for (int tap = 0; tap < 2; ++tap) player.Tap(button);
    player.Wait(1.5);
    player.Tap(Vec2(640, 400));
    player.Wait(1);
    // The test ends here if the gate isn't open, as the tap beside it would then prove nothing.
    ASSERT_TRUE(player.Find("KivParentsLock") && player.Find("KivParentsLock")->IsActive()) << "neither the second tap nor one on its card closes it";
    player.Tap(Vec2(20, 20));
    player.Wait(1);
    // A gate that is gone and one that is only inactive both count as closed.
    EXPECT_FALSE(player.Find("KivParentsLock") && player.Find("KivParentsLock")->IsActive());
}

TEST_F(ParentsCentre, NoWayLeadsAroundTheGate) {
    using namespace Kiv::Base::EventAggregator;
    Player player(start);
    player.Until("KivMyCenterUI/Game/Open", 40);
    player.Wait(4);
    const auto centre = player.Find("KivMyCenterUI/Centre");
    // The centre comes back when a service closes, but it may do so only if it was open before.
    // Here a service reports its end while the title is still untouched.
    KivBaseEventAggregator::GetEvent<OnServiceClosed>().Publish("AboutUs");
    EXPECT_FALSE(centre->IsActive()) << "nobody had opened it";
    player.Tap("KivMyCenterUI/Game/Open");
    player.Wait(0.7);
    KivBaseEventAggregator::GetEvent<OnModuleScreenRequestEvent>().Publish("KivAccount");       // comes and goes while the gate asks
    KivBaseEventAggregator::GetEvent<OnModuleOnScreenEvent>().Publish("KivAccount", false);
    // Leaves the gate unanswered. The module that came and went in the meantime must leave nothing
    // behind: the centre stays closed and nothing counts as on screen.
    player.Strike(Key::Back);
    player.Wait(1);
    EXPECT_FALSE(centre->IsActive());
    EXPECT_FALSE(KivMyCenter::Instance().IsModuleOnScreen());
}

TEST_F(ParentsCentre, TheGameBeginsAnewInAnotherLanguage) {
    {
        Player player(start);
        OpenSettings(player);
        EXPECT_EQ(player.Read("General/Language/Value/Text.source"), "\"English\"");
        player.Tap("General/Language");
        // Comes right after the tap that opens the list, with no wait between, like the second
        // half of a double tap. Only after 0.3 s does a choice count.
        player.Tap("Languages/German");
        EXPECT_FALSE(The<Device>().IsRestarting()) << "a double tap chooses nothing";
        player.Wait(0.3);
        EXPECT_EQ(player.Read("Languages/English/Toggle.on"), "true");
        player.Tap("Languages/English");
        EXPECT_FALSE(The<Device>().IsRestarting()) << "it speaks that already";
        player.Tap("Languages/German");
        // The device only notes that it wants to restart. The Player made below carries it out,
        // with the language read from the folder.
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
    // A service page takes the place of the centre, but the module counts as on screen as long as
    // either of them is open.
    EXPECT_FALSE(player.Find("KivMyCenterUI/Centre")->IsActive());
    EXPECT_TRUE(KivMyCenter::Instance().IsModuleOnScreen());
    player.Tap("AboutUsOverlay/Body/Column/Us/Version");
    // A missing text becomes an empty one, so that the lines below fail one by one instead of
    // reading a value that isn't there.
    const std::string content = player.Read("AboutUsOverlay/VersionInfo/Box/Words/Text.source").value_or("");
    for (const char* line : {"Platform - Google", "Base - 1.0.0", "MC - 1.0.0", "C3 - 1.0.0", "Acc - 1.0.0"}) EXPECT_THAT(content, testing::HasSubstr(line));
    player.Strike(Key::Back);
    EXPECT_FALSE(player.Find("AboutUsOverlay/VersionInfo")->IsActive());

    const auto review = player.Find("AboutUsOverlay/Body/Column/Links/WriteReview"), privacy = player.Find("AboutUsOverlay/Body/Column/Links/PrivacyPolicy");
    EXPECT_FALSE(review->IsActive()) << "nobody has said yet where";
    EXPECT_TRUE(privacy->IsActive());
    using namespace Kiv::Base::EventAggregator;
    auto& data = KivBaseEventAggregator::GetEvent<OnMyCenterDataReceivedEvent>();
    // The first message brings the addresses, the second can't be parsed. It must not wipe out the
    // first, because the links tapped below need what that one said.
    data.Publish(R"({"aboutData": {"appReviewURL": "https://kivo.example/review", "platformAppStorePackageName": "com.store"}, "supportData": {"supportURL": "https://kivo.example/help"}})");
    data.Publish("{ broken");
    player.Wait(0.1);
    std::vector<std::string> opened;
    // Replaces the browser by a list, so the test sees which addresses leave the game and in what
    // order.
    The<Device>().browser = [&](const std::string& address) { opened.push_back(address); };
    player.Tap("AboutUsOverlay/Body/Column/Links/WriteReview");
    player.Tap("AboutUsOverlay/Body/Column/Links/PrivacyPolicy");
    player.Wait(0.5);
    // The privacy page opens inside the game first. Only this button hands it to the browser,
    // which makes it the second address in the list.
    player.Tap("WebViewOverlay/Safe/Browser");
    // The first Back closes the web page and the second the page about the game; then the centre
    // is there again for Support.
    player.Strike(Key::Back);
    player.Wait(0.3);
    player.Strike(Key::Back);
    player.Wait(0.3);
    player.Tap("Centre/Services/Support");
    player.Wait(0.2);
    // The title shows the address without its https part.
    EXPECT_EQ(player.Read("WebViewOverlay/Safe/Title/Text.source"), "\"kivo.example/help\"");
    EXPECT_FALSE(player.Find("KivMyCenterUI/Centre")->IsActive());
    EXPECT_TRUE(KivMyCenter::Instance().IsModuleOnScreen());
    player.Strike(Key::Back);
    player.Wait(0.2);
    EXPECT_TRUE(player.Find("KivMyCenterUI/Centre")->IsActive());
    EXPECT_THAT(opened, testing::ElementsAre("https://kivo.example/review", "https://kivo.example/privacy"));
}

/// With the maker's servers.
struct MakersNews : ParentsCentre {
    MakersNews() {
        // Written before a Player exists, so that the game meets the local server from its first
        // frame. Assets and data get folders of their own below the shared one.
        Files::Write(folder / "assets/texts/KivBaseBackend.json", backend.Settings());
        start.assets = {folder / "assets"};
        start.data = folder / "data";
        // With this key the start doesn't count as a first session, in which the other apps would
        // stay away. The test about the first session clears it again.
        start.settings = {{CP3Manager::CP3FirstSessionKey, "there was one"}};
    }
    std::string Picture(const char* drawing, const char* path) {
        // Draws the picture, serves it as a PNG under the path and returns the full address, so
        // that a call can stand right inside a JSON text.
        backend.ServeFile(path, draw::Image::OfDrawing(drawing, 128).ToPng(), "image/png");
        return backend.Address() + path;
    }
    // Gives the event object that the game listens to, so a test can publish what would otherwise
    // come from the makers.
    template <class E> static E& On() { return Kiv::Base::EventAggregator::KivBaseEventAggregator::GetEvent<E>(); }
    Backend backend;
};

TEST_F(MakersNews, OpenBehindTheGate) {
    Player player(start);
    player.shots = "build/shots/ParentsCentre";
    player.Until("KivMyCenterUI/Game/Open", 40);
    backend.ServeFile("/news", R"(<html><head><title>x</title></head><h1>Hello!</h1><p>Kivo &amp; Mibu bake a <b>cake</b>.</p><a href="/more">Read on</a> <a href="kivo://NewsPageLinkTap?TileID=3&Url=https://kivo.example/cake">Cake</a>
        <a href="kivo://NewsPageLinkTap?Url=file:///etc/passwd">Trap</a><p><a href="kivo://home">Bye</a></p></html>)", "text/html");
    // The first icon can be loaded, the second can't. The news must wait for both, so the button
    // stays hidden.
    On<Kiv::Base::EventAggregator::OnMyCenterDataReceivedEvent>().Publish(R"({"newsPageData": {"enabled": true, "newsPageURL": ")" + backend.Address() + R"(/news", "iconImageURL": ")" +
        Picture("pictures/birthday-cake", "/icons/a.png") + R"(", "speechBubbleText": "A cake for you!", "promptData": {"iconImageURL": ")" + Picture("parents/kivo", "/icons/..") + "\"}}}");
    player.Wait(1);
    EXPECT_FALSE(player.Find("NewsPageUI/News")->IsActive()) << "a picture is missing: no file has that name";
    // The same data with a proper name for the second picture. The failure before must not be
    // remembered, or the button would never come.
    On<Kiv::Base::EventAggregator::OnMyCenterDataReceivedEvent>().Publish(R"({"newsPageData": {"enabled": true, "newsPageURL": ")" + backend.Address() + R"(/news", "iconImageURL": ")" +
        Picture("pictures/birthday-cake", "/icons/a.png") + R"(", "speechBubbleText": "A cake for you!", "promptData": {"iconImageURL": ")" + Picture("parents/kivo", "/icons/b.png") + "\"}}}");
    player.Until([&] { return player.Find("NewsPageUI/News")->IsActive(); }, 5);
    player.Wait(4);
    player.Shoot("title");
    player.Tap("NewsPageUI/News/Button");
    player.Wait(0.7);
    for (const char* digit : {"1", "9", "8", "5"}) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(digit));
    // The overlay may not exist yet while this polls, so it is looked up by name each time and
    // checked before its words are read.
    player.Until([&] { const auto page = player.world.Named("WebViewOverlay"); return page && !page->Find("Safe/View/Words")->Get<Text>()->source.empty(); });
    player.Wait(1);
    player.Shoot("news");
    std::vector<std::string> opened;
    The<Device>().browser = [&](const std::string& address) { opened.push_back(address); };
    // Turns false when the overlay is destroyed, which is what the check after the link home
    // relies on.
    const auto page = player.world.First<WebViewOverlay>();
    const auto words = player.Find("View/Words");
    // The links are clicked on the text itself, without looking for their pixels. Both carry an
    // address, but the one with file: must be dropped, so the list holds only the cake.
    for (const char* link : {"kivo://NewsPageLinkTap?Url=file:///etc/passwd", "kivo://NewsPageLinkTap?TileID=3&Url=https://kivo.example/cake"}) words->Get<UIClickableText>()->OnLinkClicked(link);
    EXPECT_THAT(opened, testing::ElementsAre("https://kivo.example/cake"));
    EXPECT_TRUE(KivMyCenter::Instance().IsModuleOnScreen());
    words->Get<UIClickableText>()->OnLinkClicked("kivo://home");
    player.Wait(0.1);
    EXPECT_FALSE(page);
    EXPECT_FALSE(KivMyCenter::Instance().IsModuleOnScreen());

    On<Kiv::Base::EventAggregator::OnMyCenterDataReceivedEvent>().Publish(R"({"newsPageData": {"enabled": false}})");
    // Hides and shows the whole module after the news was switched off, because showing it again
    // must not bring the button back.
    KivMyCenter::Instance().HideMyCenterInstantly();
    KivMyCenter::Instance().ShowMyCenterInstantly();
    EXPECT_FALSE(player.Find("NewsPageUI/News")->IsActive()) << "there are no news any more";
    // Enabled and with both pictures, but without a newsPageURL: the button appears, and behind
    // the gate there is nothing to open.
    On<Kiv::Base::EventAggregator::OnMyCenterDataReceivedEvent>().Publish(R"({"newsPageData": {"enabled": true, "iconImageURL": ")" + backend.Address() + R"(/icons/a.png", "promptData": {"iconImageURL": ")" +
        backend.Address() + "/icons/b.png\"}}}");
    player.Wait(2);
    player.Tap("NewsPageUI/News/Button");
    player.Wait(0.7);
    for (const char* digit : {"1", "9", "8", "5"}) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(digit));
    player.Wait(1);
    EXPECT_FALSE(KivMyCenter::Instance().IsModuleOnScreen()) << "there is no page to wait for";
    player.Tap("NewsPageUI/News/Button");
    // Unloads the module in the middle of a way to the gate. What was pending must be dropped with
    // it, so the newly loaded one isn't on screen.
    KivMyCenter::Instance().UnloadMyCenter();
    KivMyCenter::Instance().LoadAndInitializeModule();
    EXPECT_FALSE(KivMyCenter::Instance().IsModuleOnScreen()) << "it begins anew";
}

TEST(WebPages, AreReadAsText) {
    for (const auto& [html, text] : {std::pair("<h1>Hi</h1><script>x<y</script><p>a  b<br>c</p>", "<b>Hi</b>\n\na b\nc"), {"1 &lt; 2 &#38; &#x41;&bogus;", "1 ‹ 2 & A&bogus;"}, {"<a href='b/c'>x</a>", "<a href=https://k.example/a/b/c>x</a>"},
                                     {"<a href=\"/d\">x", "<a href=https://k.example/d>x</a>"}, {"<a href=\"x y\">z</a> <", "z ‹"}, {"&lt;a href=/b&gt; <b>c<p>d</b>", "‹a href=/b› c\n\nd"}, {"<a href='/s?a=1&amp;b=2'>x</a>", "<a href=https://k.example/s?a=1&b=2>x</a>"}, {"<!-- <p> -->ok", "ok"}, {"<h2> a <a href=/b>b</a></h2>c<br><br>d<hr>e<tr><td>f</td><td>g", "<b>a <a href=https://k.example/b>b</a></b>\n\nc\n\nd\n\ne\nf g"},
                                     {"<a href='mailto:a@k.example'>w</a><a href='file:///etc'>f</a><a href='kivo://home'>h</a>", "wf<a href=kivo://home>h</a>"}})
        EXPECT_EQ(WebPage::ToText(html, "https://k.example/a/page"), text);
    EXPECT_EQ(WebPage::ToText("<noscript>You need JavaScript</noscript><div id=root></div>", ""), "") << "a page made by scripts has no words for us";
    EXPECT_EQ(WebPage::ToText("%PDF-1.7", "", "application/pdf"), "") << "nor has a sheet to colour in";
    EXPECT_EQ(WebPage::ToText("Eggs<ul><li>two</li><li>three</li></ul>", ""), "Eggs\n\n• two\n• three");
    // The byte E4 is ä in ISO-8859-1, and here the charset comes with the content type. The next
    // page names its own in a meta tag, and a name nobody knows leaves the text as UTF-8.
    EXPECT_EQ(WebPage::ToText("H\xE4ufige", "", "text/html; charset=ISO-8859-1"), "Häufige");
    EXPECT_EQ(WebPage::ToText("<meta charset='windows-1251'><p>\xCA\xE8\xE2\xEE", ""), "Киво");
    EXPECT_EQ(WebPage::ToText("<meta charset=nonsense><p>Häufige", ""), "Häufige");
    // The text is cut: from a million letters fewer than 30,000 bytes may remain.
    EXPECT_LT(WebPage::ToText(std::string(1'000'000, 'x'), "https://k.example").size(), 30'000u) << "all of it is laid out at once";
}

TEST_F(MakersNews, OtherAppsPopUpOnTheTitle) {
    // Puts the JSON together by hand. The config is a whole object, the icons are a list with
    // commas but without its brackets.
    const auto data = [&](const char* config, const std::string& icons) { return std::string(R"({"panelConfigData": )") + config + R"(, "iconDatas": [)" + icons + "]}"; };
    // The type is used as the label, too. The store address ends in idfa=input_value, which the
    // game has to replace: the opened address below ends in idfa=none.
    const auto icon = [&](const char* app, const char* type, const std::string& picture) {
        return std::string(R"({"appBundleId": ")") + app + R"(", "featureType": ")" + type + R"(", "featureLabelText": ")" + type + R"(", "iconDownloadUrl": ")" + picture + R"(", "appStoreUrl": "https://store.example/)" + app + "&idfa=input_value\"}";
    };
    Player player(start);
    player.shots = "build/shots/ParentsCentre";
    player.Until("KivMyCenterUI/Game/Open", 40);
    // Three icons are asked for, but nobody serves the picture of the middle one. It drops out,
    // and the panel shows the two others.
    On<Kiv::Base::EventAggregator::OnCP3ReceiveDataEvent>().Publish(data(R"({"numberOfIconsToShow": 3})",
        icon("cook", "New", Picture("menu/items/JobBakery", "/icons/1.png")) + "," + icon("gone", "None", backend.Address() + "/nowhere.png") + "," + icon("doctor", "None", Picture("menu/items/JobDoctor", "/icons/2.png"))));
    player.Until("CP3Panel/Safe", 10);
    player.Wait(4);
    player.Shoot("apps");
    EXPECT_EQ(player.Find("Panel/Icons")->Children().size(), 2u) << "one has no picture";
    std::vector<std::string> opened;
    The<Device>().browser = [&](const std::string& address) { opened.push_back(address); };
    // The second child is the doctor, because the icon between it and the cook has dropped out.
    player.Find("Panel/Icons")->Children()[1]->Get<Button>()->Click();
    player.Wait(0.7);
    for (const char* digit : {"1", "9", "8", "5"}) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(digit));
    // One frame after the last digit the gate must be gone altogether, not just inactive.
    player.Frame();
    EXPECT_FALSE(player.Find("KivParentsLock")) << "the title is seen again by who comes back";
    player.Wait(1);
    EXPECT_THAT(opened, testing::ElementsAre("https://store.example/doctor&idfa=none"));
    // Turned round after 0.1 s, while the panel is still on its way out. The scale must end at a
    // full 1 and not where the broken-off motion left it.
    CP3Controller::AnimateOut();
    player.Wait(0.1);
    CP3Controller::AnimateInInstantly();
    player.Wait(1);
    EXPECT_EQ(player.Read("CP3Panel/Safe/Panel/scale"), "1") << "back before it was gone";

    CP3Manager::Instance()->LoadAndInitializeModule();      // a second time: the same icons once more
    player.Wait(2);
    EXPECT_EQ(player.Find("Panel/Icons")->Children().size(), 2u);

    std::string many;
    // Sixty apps with different names share one picture, so only the limit of the panel decides
    // how many are shown.
    for (int i = 0; i < 60; ++i) many += (i ? "," : "") + icon(("app" + std::to_string(i)).c_str(), "None", backend.Address() + "/icons/1.png");
    On<Kiv::Base::EventAggregator::OnCP3ReceiveDataEvent>().Publish(data(R"({"numberOfIconsToShow": 60})", many));
    player.Wait(3);
    EXPECT_EQ(player.Find("Panel/Icons")->Children().size(), 6u) << "more would cover the game's name";
    many.clear();
    // The length of the text so far makes the names differ: the first is app0, and the following
    // numbers grow.
    for (const char* type : {"New", "Update", "New", "New"}) many += (many.empty() ? "" : ",") + icon(("app" + std::to_string(many.size())).c_str(), type, backend.Address() + "/icons/1.png");
    On<Kiv::Base::EventAggregator::OnCP3ReceiveDataEvent>().Publish(data(R"({"numberOfIconsToShow": 4})", many));
    player.Wait(3);
    player.Shoot("four-apps");
    // Four icons stand as 2 + 2, not as 3 + 1.
    EXPECT_EQ(player.Find("Panel/Icons")->Get<Layout>()->rows, 2) << "none stands alone";
    player.app.Resize({720, 1280});
    player.Wait(0.3);
    player.Shoot("four-apps-upright");
    const auto panel = player.Find("CP3Panel/Safe/Panel");
    // The middle of the panel in pixels: the window is 720 wide now, so it must be at 360, give or
    // take 1.
    EXPECT_NEAR(The<Stage>().ToPixels(*panel, Vec3(panel->Bounds().At(Vec2(0.5f)), 0))->x, 360, 1) << "in the middle below the name";
    player.Tap("Panel/Out/Close");
    player.Wait(0.6);
    CP3Controller::AnimateIn();                             // the account is ready
    EXPECT_FALSE(player.Find("CP3Panel")->IsActive()) << "closed is closed";
    // Deleting has to remove the key itself from the settings, not just empty its value.
    CP3DataPersistence::DeleteAllCPData();
    EXPECT_FALSE(The<Settings>().Has(CP3DataPersistence::CP3_DATA_KEY));
}

TEST_F(MakersNews, OtherAppsComeInTheFirstSessionOnlyIfTheMakerWants) {
    // Without the key from the fixture this counts as the first session.
    start.settings.clear();
    // The server's handler reads it while the test sets it, and the two need not run on the same
    // thread.
    std::atomic<bool> isWanted = false;
    backend.Serve("/settings", [&](const auto&) { return Backend::Reply{isWanted ? R"({"CP3FirstSessionNotShowKillSwitch": "true"})" : "{}"}; });
    Files::Write(folder / "assets/texts/RemoteSettings.json", R"({ "address": ")" + backend.Address() + "/settings\" }");
    Player player(start);
    player.Until("KivMyCenterUI/Game/Open", 40);
    On<Kiv::Base::EventAggregator::OnCP3ReceiveDataEvent>().Publish(R"({"panelConfigData": {"numberOfIconsToShow": 1}, "iconDatas": [{"appBundleId": "cook", "iconDownloadUrl": ")" +
                                                                    Picture("menu/items/JobBakery", "/icons/1.png") + "\"}]}");
    player.Wait(4);
    EXPECT_FALSE(player.Find("CP3Panel")->IsActive());
    isWanted = true;
    // The first answer was an empty object. Only a new fetch brings the switch, and then the panel
    // must appear with the icons it already has, without a second event.
    The<RemoteSettings>().Fetch();
    player.Until("CP3Panel/Safe", 10);
}

/// What the page itself can't say is said in its place.
TEST_F(MakersNews, PagesThatAreNotThereSayWhere) {
    Player player(start);
    player.shots = "build/shots/ParentsCentre";
    player.Until("KivMyCenterUI/Game/Open", 40);
    // This page has no words without scripts, and the other one in the loop isn't served. Both
    // must end at the same place, which offers to open the address elsewhere.
    backend.ServeFile("/app", "<noscript>You need JavaScript</noscript>", "text/html");
    std::vector<std::string> opened;
    The<Device>().browser = [&](const std::string& address) { opened.push_back(address); };
    for (const char* page : {"/app", "/missing"}) {
        KivMyCenterWebView::OpenURL(backend.Address() + page);
        player.Until("Safe/Elsewhere/Open", 10);
        player.Wait(0.5);
        player.Shoot("elsewhere");
        player.Tap("Safe/Elsewhere/Open");
        // Closes the page in each round, or the next wait would find the button of the last one at
        // once.
        player.Strike(Key::Back);
        player.Wait(0.2);
    }
    EXPECT_EQ(opened.size(), 2u);
    // From here on the server can't be reached. The same address that led elsewhere before must
    // now show the offline page.
    backend.SetMood(Backend::CUT_OFF);
    KivMyCenterWebView::OpenURL(backend.Address() + "/app");
    player.Until("Safe/Offline/Button", 20);
}

/// Longer words than the makers thought of.
TEST_F(MakersNews, LeaveTheTitleFree) {
    start.size = {1024, 768};
    Player player(start);
    player.shots = "build/shots/ParentsCentre";
    player.Until("KivMyCenterUI/Game/Open", 40);
    // The part both messages share: the pictures and a long prompt. Only the bubble's text changes
    // in the loop.
    const std::string icons = R"("iconImageURL": ")" + Picture("pictures/birthday-cake", "/icons/a.png") + R"(", "promptData": {"text": "Neuigkeiten aus dem Kivo-Haus", "iconImageURL": ")" +
                              Picture("parents/kivo", "/icons/b.png") + "\"}";
    // An empty bubble lets the prompt appear, a long one takes its place. Both have to keep within
    // 240 by 180.
    for (const std::string bubble : {"", "Kivo und Mibu backen einen Kuchen für alle, die im Haus wohnen, und für alle, die zu Besuch kommen: mit Himbeeren, Sahne und sehr viel Geduld."}) {
        On<Kiv::Base::EventAggregator::OnMyCenterDataReceivedEvent>().Publish(R"({"newsPageData": {"enabled": true, "speechBubbleText": ")" + bubble + "\", " + icons + "}}");
        player.Until([&] { return player.Find("NewsPageUI/News")->IsActive(); }, 5);
        player.Wait(2);
        player.Shoot(bubble.empty() ? "long-prompt" : "long-bubble");
        const auto shown = player.Find(bubble.empty() ? "News/Prompt" : "News/Bubble");
        EXPECT_TRUE(shown->IsActive());
        EXPECT_LE(shown->Extent().x, 240);
        EXPECT_LE(shown->Extent().y, 180);
    }
    EXPECT_FALSE(player.Find("News/Prompt")->IsActive()) << "the bubble lies there";
    player.app.Resize({768, 1366});
    player.Wait(0.2);
    player.Shoot("long-bubble-upright");
    // The same words that may be 180 high in the wide window have only 96 here.
    EXPECT_LE(player.Find("News/Bubble")->Extent().y, 96) << "below it stands the game's name";
}

/// Old iPhones show no pages in the game.
TEST_F(MakersNews, OpenOutsideOfOldPhones) {
    start.platform = "IPhone";
    Player player(start);
    player.Until("KivMyCenterUI/Game/Open", 40);
    EXPECT_FALSE(player.Find("NewsPageUI"));
    std::vector<std::string> opened;
    The<Device>().browser = [&](const std::string& address) { opened.push_back(address); };
    // There is no wait between this and the check, so the address must go to the browser at once
    // and not through an overlay.
    On<Kiv::Base::EventAggregator::OnWebViewRequested>().Publish("https://kivo.example/help");
    EXPECT_THAT(opened, testing::ElementsAre("https://kivo.example/help"));
    EXPECT_FALSE(player.Find("WebViewOverlay"));
}

/// Sees when the game is free to play on.
struct Freedom : Tracked {
    // Ignores what the event says and asks KivBase itself. A module that leaves while another one
    // is on screen therefore isn't counted.
    void Changed(const std::string&, bool) { count += !Kiv::Base::KivBase::IsOnScreen(); }
    int count = 0;
};

TEST_F(MakersNews, StatisticsEndWhenParentsSaySo) {
    backend.Serve("/settings", [](const auto&) { return Backend::Reply{R"({"AnalyticsOptOutEnabled": "true"})"}; });
    Files::Write(folder / "assets/texts/RemoteSettings.json", R"({ "address": ")" + backend.Address() + "/settings\" }");
    Player player(start);
    player.shots = "build/shots/ParentsCentre";
    OpenCentre(player);
    // The button for the statistics depends on the fetched setting, so the test has to wait for it
    // although the centre is already open.
    The<RemoteSettings>().Fetch();
    player.Until("Centre/Services/KivAnalyticsPrivacy", 20);
    Freedom freedom;
    // Added only now, with the centre open. Going to the page and back must pass without a moment
    // in which nothing is on screen, so the count stays 0.
    Kiv::Base::KivBase::Instance()->OnIsOnScreen.Add(&freedom, &Freedom::Changed);
    player.Tap("Centre/Services/KivAnalyticsPrivacy");
    player.Wait(0.3);
    player.Shoot("privacy");
    player.Tap("KivAnalyticsPrivacyOverlay/Body/Column/Ask/OptOut");
    player.Wait(0.3);
    player.Shoot("privacy-left");
    EXPECT_TRUE(player.Find("KivAnalyticsPrivacyOverlay/Body/Column/Left")->IsActive());
    player.Strike(Key::Back);
    player.Wait(0.2);
    EXPECT_TRUE(player.Find("KivMyCenterUI/Centre")->IsActive());
    EXPECT_EQ(freedom.count, 0) << "a page was there all the time";
}

/// A product's own news for parents.
struct Leaflet : KivMyCenterMarketingPopup {
    // Claims to have opened without showing anything, and its end is reported at once. The test
    // thus sees only the order in which the module closes things.
    bool TryOpenPopup() override { return true; }
    void HidePopup() override { OnPopupHidden(); }
};

TEST(MarketingPopups, AreClosedBeforeTheCentre) {
    Player player("Pages");
    // Has to be in memory before the module loads, since this switches the popup on.
    player.world.resources.memory["texts/KivBaseRuntimeData.json"] = R"({ "myCenterInformationData": { "enabled": true, "marketingPopupEnabled": true } })";
    using Classes = Kiv::Base::KivBaseReflectionHelper;
    // Makes Leaflet the only popup that the module can find.
    Classes::GetInterfaceImplementers<KivMyCenterMarketingPopup>() = Classes::ListOf<KivMyCenterMarketingPopup, Leaflet>();
    KivMyCenter module;
    module.LoadAndInitializeModule();
    player.Find("KivMyCenterUI")->Get<KivMyCenterUI>()->ShowFullScreenOverlay();
    // The first Back only takes the popup away, the second closes the centre.
    for (const bool isOpen : {true, false}) {
        player.Strike(Key::Back);
        EXPECT_EQ(module.IsModuleOnScreen(), isOpen);
    }
}

TEST(OtherApps, AreThoseWorthAPlace) {
    // Runs the choice and returns the names, each with a space behind it. The predicate holds for
    // apps that start with my, and the fixed seed makes the random cases the same in each run.
    const auto chosen = [](std::vector<std::pair<const char*, const char*>> all, int places, bool randomize) {
        std::vector<CP3IconData> icons;
        for (const auto& [app, type] : all) icons.push_back({app, type, "", false, "", ""});
        Random random(3);
        std::string names;
        for (const auto& icon : CP3DataUtils::GetIconDatasToProcess(icons, places, randomize, [](const std::string& app) { return app.starts_with("my"); }, random)) names += icon.appBundleId + " ";
        return names;
    };
    // AlwaysShow keeps myA although the predicate holds for it. myB is passed over in spite of its
    // New, so c gets the second place.
    EXPECT_EQ(chosen({{"myA", "AlwaysShow"}, {"myB", "New"}, {"c", "New"}, {"myD", "Update"}}, 2, false), "myA c ");
    // There are five places but only two come: a Sale keeps myA, while myB has nothing that speaks
    // for it.
    EXPECT_EQ(chosen({{"myA", "Sale"}, {"myB", "None"}, {"c", "None"}}, 5, false), "myA c ");
    // The order within a kind is random, so only the kind is checked: the star comes before either
    // plain one.
    EXPECT_THAT(chosen({{"plain1", ""}, {"plain2", "None"}, {"star", "New"}}, 2, true), testing::StartsWith("star plain"));
    // Three apps with a feature compete for two places, so the plain one must not get any.
    EXPECT_THAT(chosen({{"a", "New"}, {"b", "New"}, {"c", "Sale"}, {"plain", ""}}, 2, true), testing::Not(testing::HasSubstr("plain")));
}

TEST_F(ParentsCentre, AnyServiceFindsItsPlace) {
    start.scene = "ParentsCentre";
    start.assets = {folder / "assets"};
    // Gives Support a place in the order, which is why it comes before AboutUs below.
    Files::Write(folder / "assets/texts/MyCenterServicesOrder.json", R"({ "Support": 1 })");
    Player player(start);
    player.shots = "build/shots/ParentsCentre";
    player.Until("KivMyCenterUI/Game/Open", 20);
    player.Tap("Calls/Hide");
    EXPECT_FALSE(player.Find("KivMyCenterUI/Game/Open")->IsActive());
    player.Tap("Calls/Show");
    EXPECT_TRUE(player.Find("KivMyCenterUI/Game/Open")->IsActive());
    player.Tap("Calls/Photo");
    player.Until([&] { return player.Read("Canvas/Words/Text.source") == "\"The picture is kept\""; }, 5);
    // The words on the screen aren't enough: exactly one file must lie in the folder.
    EXPECT_EQ(Files::List(The<Files>().Folder() / "Pictures").size(), 1u);
    player.Tap("Calls/App");
    player.Until([&] { return player.Read("Canvas/Words/Text.source") == "\"The other app is not here\""; }, 5);
    // Three small ones come and one goes, so one big and two small are left. The names below end
    // with the small ones 1 and 2.
    for (const char* call : {"AddBig", "AddSmall", "AddSmall", "AddSmall", "RemoveSmall"}) player.Tap("Calls/" + std::string(call));
    OpenCentre(player);
    player.Shoot("services");
    std::string names;
    for (const auto& button : player.Find("Centre/Services")->Children()) names += button->name + ", ";
    EXPECT_TRUE(names.starts_with("Support, AboutUs, ")) << names;
    EXPECT_TRUE(names.ends_with("Small Placeholder 1, Small Placeholder 2, ")) << names;
    player.Tap("KivMyCenterUI/Centre/Header/Close");
    player.Wait(0.3);
    player.Tap("Calls/AddOwn");
    // With the one from before this makes four big ones, and the last of them is tapped below by
    // its number.
    for (int i = 0; i < 3; ++i) player.Tap("Calls/AddBig");
    for (int i = 0; i < 6; ++i) player.Tap("Calls/AddSmall");
    OpenCentre(player);
    player.Shoot("many-services");
    const auto view = player.Find("KivMyCenterUI/Centre/Body")->Get<ScrollView>();
    EXPECT_GT(view->Content()->Extent().y, view->Object().Extent().y) << "more than there is room for";
    EXPECT_NEAR(view->Share().y, 1, 0.01) << "it begins at its start";
    // A share of 1 is the start and 0 the end, so this scrolls to the last services.
    view->SetShare({0, 0});
    player.Wait(0.2);
    player.Shoot("last-services");
    player.Tap("Centre/Primary/Big Placeholder 4");
    player.Wait(0.3);
    player.Tap("ExampleServiceOverlay/Header/Close");
    // The centre is open in front of the scene, so the buttons are clicked directly and not by
    // their pixels.
    for (int i = 0; i < 3; ++i) player.Find("Calls/RemoveBig")->Get<Button>()->Click();
    for (int i = 0; i < 6; ++i) player.Find("Calls/RemoveSmall")->Get<Button>()->Click();
    player.Wait(2);                                         // the rest comes back to the middle
    player.Tap("Centre/Primary/Big Placeholder 1");
    player.Wait(0.3);
    EXPECT_EQ(player.Read("ExampleServiceOverlay/Header/Title/Text.source"), "\"Big Placeholder 1\"");
    player.Tap("ExampleServiceOverlay/Header/Close");
    player.Tap("Centre/Services/KivGameSettings");
    player.Wait(0.3);
    std::string log;
    // Notes the log only during the two taps. The sink holds a reference to the local text, so it
    // is taken off again right after them.
    Log::SetSink([&](const Log::Line& line) { log += line.text + "; "; });
    for (const char* line : {"Vegetarian", "ResetProgress2"}) player.Tap("General/" + std::string(line));
    Log::SetSink({});
    player.Shoot("settings");
    EXPECT_THAT(log, testing::HasSubstr("Vegetarian Toggle Button State: True; Reset Progress Button 2 Tapped"));
}
