/*
 * Checks what the game asks of the device around it: permissions, saved photos, update alerts,
 * outside addresses, links that start the game, a loading popup and the safe part of the screen.
 * Tests build a Player with a chosen scene, platform or date, and put lambdas in the place of
 * phone classes or the browser to record what reaches them. The phone's settings, updates and
 * store offers lie behind the parents' gate, so several tests type a year: 1980 passes, 2020 does
 * not. Waits between taps let popups and the gate come up first.
 */
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivDeepLinker.h"
#include "framework/core/data/KivBaseDataFetcher.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/OpenOutside.h"
#include "framework/services/permissions/KivAccountPhotoSaver.h"
#include "framework/services/permissions/KivPermissionHandler.h"
#include "framework/services/permissions/KivPermissionSettings.h"
#include "framework/services/popup/KivGenericPopupManager.h"
#include "framework/services/popup/KivLoadingPopup.h"
#include "framework/services/updater/KivUpdateOffer.h"
#include "framework/services/updater/KivUpdater.h"
#include "game/shell/startup/CameraPermissionHelper.h"
#include <gmock/gmock.h>

using namespace Kiv::Base::EventAggregator;

struct Photos : testing::Test, Tracked {
    Photos() {
        start.scene = "Pages";
        start.headless = true;
        start.date = "2026-06-01T12:00:00";
        // The player is made here and not by an initializer, because start has to be filled in
        // first.
        player.emplace(start);
        player->world.clock = [] { return 0.0; };           // all within one second
        Files::Write(The<Files>().Folder() / "photo.png", "ice cream");
        for (KivAccountPhotoSaver* saver : {&first, &second}) {
            saver->OnAuthorized.Add(this, &Photos::Allowed);
            saver->OnSavedPhotoSucceed.Add(this, &Photos::Saved);
            saver->OnSavedPhotoFailed.Add(this, &Photos::Failed);
        }
    }
    void Allowed() { heard += "allowed "; }
    void Saved() { heard += "saved "; }
    void Failed() { heard += "failed "; }

    Start start;
    std::optional<Player> player;
    KivAccountPhotoSaver first, second;
    std::string heard;
};

TEST_F(Photos, LandInTheFolderOfPicturesAndNeverOnEachOther) {
    const std::string photo = The<Files>().Folder() / "photo.png";
    first.TrySavePhoto(photo);
    first.TrySavePhoto(photo);                              // while it is busy
    player->Frame();
    player->Frame();
    player->Frame();
    // One allowed and one saved: the second call came while the first was at work and was dropped,
    // not queued.
    EXPECT_EQ(heard, "allowed saved ");
    second.TrySavePhoto(photo);                             // within the same second; the permission is there
    first.TrySavePhoto("/nowhere/photo.png");
    player->Frame();
    player->Frame();
    EXPECT_EQ(heard, "allowed saved saved failed ");
    // The name is the second of the save, which both photos share, so the later one gets (2). It
    // is listed first because a blank sorts before a dot.
    EXPECT_THAT(Files::List(The<Files>().Folder() / "Pictures"), testing::ElementsAre("20260601120000 (2).png", "20260601120000.png"));
    KivPermissionHandler::Instance().RequestPermission(KivPermissionType::AndroidWriteExternalStorage);
    player->Frame();
    EXPECT_EQ(heard, "allowed saved saved failed ") << "a later answer saves nothing again";
}

struct PhotoSettings : testing::Test, Tracked {
    void Allowed() { heard += "allowed "; }
    void Refused() { heard += "refused "; }
    std::string heard;
};

TEST_F(PhotoSettings, OfThePhoneLieBehindTheGate) {
    Player player("Pages");
    // Answers false to whatever is asked, so the phone's settings remain as the way to the
    // permission; opening them is noted in heard.
    The<Host>().classes["com.kivo.permissionhelper.PermissionHelper"] = [this](const std::string& member, const auto&) -> HostValue {
        if (member == "showAppSettings") heard += "settings ";
        return false;                                       // neither allowed nor to be asked for
    };
    // The empty year stands for leaving the gate: Back is struck, no digit is typed, and that
    // counts as refused. With 1980 the settings are opened and neither callback is made.
    for (const char* year : {"", "1980"}) {
        KivoWorld::Core::Helpers::CameraPermissionHelper::CheckPermission({this, &PhotoSettings::Allowed}, {this, &PhotoSettings::Refused});
        player.Wait(0.6);
        player.Tap("Buttons/Right");
        player.Wait(0.6);
        if (!*year) player.Strike(Key::Back);
        for (const char digit : std::string(year)) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(1, digit));
    }
    EXPECT_EQ(heard, "refused settings ");
}

static Start On(const char* platform, const char* scene) {
    Start start;
    start.scene = scene;
    start.headless = true;
    start.platform = platform;
    return start;
}

/// A computer asks by pop-ups of ours.
TEST(Computers, RememberWhatTheirOwnersAllow) {
    Player player(On("Desktop", "Permissions"));
    // Taps a call, answers the pop-up if an answer is given, and returns the last word on the
    // screen. With an empty answer no pop-up is tapped, so the result has to come without one.
    // Read gives the text in quotes, hence the closing quote in the expected words.
    const auto ask = [&](const char* what, const char* answer) {
        player.Tap("Calls/" + std::string(what));
        if (*answer) {
            player.Wait(0.5);
            player.Tap("KivPermissionEditorRequestPopUp/Box/" + std::string(answer));
        }
        player.Wait(0.1);
        const std::string words = player.Read("Canvas/Words/Text.source").value_or("");
        // If there is no blank, rfind gives npos, and npos + 1 is 0, so the whole text is
        // returned.
        return words.substr(words.rfind(' ') + 1);
    };
    EXPECT_EQ(ask("Camera", "Yes"), "OnAuthorized\"");
    EXPECT_EQ(ask("Microphone", "No"), "OnDenied\"");
    EXPECT_EQ(ask("Camera", ""), "OnAuthorized\"") << "known by now";
    EXPECT_EQ(ask("Microphone", ""), "OnDenied\"");
    // A denial is remembered as well, and the permission can't be requested again; the settings
    // card below turns it into a yes.
    EXPECT_FALSE(KivPermissionHandler::Instance().CanRequestPermission(KivPermissionType::Microphone));
    player.Tap("Calls/Settings");
    player.Wait(0.3);
    EXPECT_EQ(player.Read("Card/Camera/Toggle.on"), "true");
    player.Tap("Card/Microphone");
    player.Strike(Key::Back);
    player.Wait(0.1);
    EXPECT_EQ(ask("Microphone", ""), "OnAuthorized\"");
    EXPECT_EQ(ask("Photos", ""), "OnAuthorized\"");
}

TEST(IPhones, TellWhatTheirOwnersAnswer) {
    Player player(On("IPhone", "Permissions"));
    for (const char* answer : {"Authorized", "Denied"}) {
        // The phone's answer arrives as the name of a method and the name of the permission; the
        // words on the screen show both.
        Host::Reply("KivPermissionCallBackIOS", "OnRequestPermission" + std::string(answer) + "IOS", "PhotoLibrary");
        player.Wait(0.1);
        EXPECT_EQ(player.Read("Canvas/Words/Text.source"), "\"Permission----> PhotoLibrary Result: On" + std::string(answer) + "\"");
    }
    // Even with this name allowed, an iPhone has to answer False when asked for Android's storage
    // permission.
    player.Allow("IOS platform don't have this permission");
    player.Tap("Calls/HasPhotos");
    EXPECT_EQ(player.Read("Canvas/Words/Text.source"), "\"HasPermission WRITE_EXTERNAL_STORAGE: False\"");
}

TEST(PermissionsOfABuild, CanBeTriedAndTakenBack) {
    World world;
    world.resources.folders = {"assets"};
    using Handler = KivPermissionSettingsHandler;
    // The cache has to be filled before the toggles, as the settings go back to it. Camera goes
    // from false to true and storage from true to false, so restoring is checked in both
    // directions.
    Handler::CachePermissionSettings();
    Handler::ToggleCameraPermission(true);
    Handler::ToggleAndroidWriteExternalStoragePermission(false);
    EXPECT_TRUE(Handler::GetPermissionSettings().camera && !Handler::GetPermissionSettings().writeExternalStorage);
    Handler::SetPermissionSettingsToCache();
    EXPECT_TRUE(!Handler::GetPermissionSettings().camera && Handler::GetPermissionSettings().writeExternalStorage);
}

struct Alert : testing::Test {
    Alert() {
        KivUpdaterProxy().LoadAndInitializeModule();
        The<Device>().browser = [this](const std::string& address) { opened = address; };
    }
    // The argument is pasted in without quotes, so false and true become JSON booleans, not texts.
    static void Receive(const char* isRequired) {
        On<OnUpdaterReceiveDataEvent>().Publish(std::string(R"({"core": {"title": "New", "message": "Take it", "buttonOkay": "Yes", "buttonCancel": "No", "hasTwoButtons": true,
            "appStoreUrl": "https://kivo.example/new", "isRequired": )") + isRequired + "}}");
    }

    Player player{"Pages"};
    std::string opened;
};

TEST_F(Alert, WaitsUntilThePhoneShowsIt) {
    auto& classes = The<Host>().classes;
    // Taking the class out leaves the phone without a window for the alert. The exception must
    // keep the alert pending, so that it can be shown without new data once the class is back.
    const auto window = classes.extract("com.kivo.kivupdateralert.KivUpdaterAlert");
    Receive("false");
    EXPECT_THROW(KivUpdater::Instance()->ShowAlert(), std::runtime_error);
    EXPECT_TRUE(KivUpdater::Instance()->IsAlertPending());
    classes.emplace(window.key(), window.mapped());
    KivUpdater::Instance()->ShowAlert();
    EXPECT_FALSE(KivUpdater::Instance()->IsAlertPending());
    player.Wait(0.6);
    player.Tap("Buttons/Right");
    player.Wait(0.6);
    for (const char digit : std::string("1980")) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(1, digit));
    EXPECT_EQ(opened, "https://kivo.example/new");
    EXPECT_FALSE(The<Device>().IsQuitting());
}

TEST_F(Alert, OfANeededVersionEndsTheOldOne) {
    Receive("true");
    // The two buttons are 0 and 1, so 2 does nothing. A text that is no number counts as 0, the
    // first button, which leads to the gate.
    KivUpdater::Instance()->OnAlertClosed("2");             // no button
    EXPECT_FALSE(The<Device>().IsQuitting() || KivParentsLockManager::IsActiveAndVisible());
    KivUpdater::Instance()->OnAlertClosed("yes");           // no number is the first
    EXPECT_TRUE(KivParentsLockManager::IsActiveAndVisible());
    player.Wait(0.6);
    // Leaving the gate opens no store, and as the new version is required, the game quits instead
    // of going on.
    player.Strike(Key::Back);
    EXPECT_TRUE(The<Device>().IsQuitting());
    EXPECT_EQ(opened, "");
}

TEST(Versions, AreComparedPartByPart) {
    World world;
    struct Case { const char *current, *target; bool isHigher, isEqualOrHigher; };
    // Parts are compared as numbers, so 1.10 is above 1.9, and a missing part counts as 0, so 1.2
    // equals 1.2.0. When a part is no number or empty, as in 1.x or 1..2, both answers are false;
    // 2.0-beta still counts as above 1.9.
    for (const Case& c : {Case{"2.0", "1.5", true, true}, {"1.10", "1.9", true, true}, {"1.2", "1.2.0", false, true}, {"1.2.1", "1.2", true, true},
                          {"1.2", "1.2", false, true}, {"1.1.9", "1.2", false, false}, {"1.x", "1.0", false, false}, {"1..2", "1.0", false, false}, {"2.0-beta", "1.9", true, true}}) {
        EXPECT_EQ(KivBaseVersionChecker::IsVersionHigher(c.current, c.target), c.isHigher) << c.current << " " << c.target;
        EXPECT_EQ(KivBaseVersionChecker::IsVersionEqualOrHigher(c.current, c.target), c.isEqualOrHigher) << c.current << " " << c.target;
    }
}

TEST(Addresses, FromOutsideOpenPagesAndStoresOnly) {
    World world;
    std::vector<std::string> opened;
    The<Device>().browser = [&](const std::string& address) { opened.push_back(address); };
    // An address is handed to the browser unchanged or not at all, and a refused one raises no
    // error.
    for (const char* address : {"https://kivo.example/app", "market://details?id=kivo", "file:///etc/passwd", "javascript:alert(1)", "; rm -rf /"}) OpenOutside(address);
    EXPECT_THAT(opened, testing::ElementsAre("https://kivo.example/app", "market://details?id=kivo"));
}

struct Links : testing::Test {
    static Start WithLink(const char* link) {
        Start start;
        start.scene = "Pages";
        start.headless = true;
        start.date = "2026-06-01";
        start.settings = {{KivDeepLinker::AccessPointKey, link}};
        return start;
    }
    /// Ends with the answer to the offer, which comes with the backend's data.
    static std::vector<std::string> Follow(const char* link, const std::string& year) {
        Player player(WithLink(link));
        std::vector<std::string> opened;
        The<Device>().browser = [&](const std::string& address) { opened.push_back(address); };
        Kiv::Base::KivBase::Instance()->RuntimeCoreData().gameInformationData.storeURL = "https://kivo.example/store";
        // This comes before the link is followed. No popup may show until the data has arrived,
        // which the checks around OnDataFetchComplete establish.
        The<KivUpdateOffer>();
        KivDeepLinker::Instance().TryToRunAccessPoint();
        // Following the link uses it up, so it can't run a second time.
        EXPECT_FALSE(KivDeepLinker::HasAccessPointData());
        EXPECT_FALSE(KivGenericPopupManager::IsShowing());
        Kiv::Base::Core::KivBaseDataFetcher::Instance()->OnDataFetchComplete("{}");
        // A word in place of an empty list, which would mean that an offer was made and no address
        // was opened.
        if (!KivGenericPopupManager::IsShowing()) return {"no offer"};
        player.Wait(0.6);
        player.Tap("Buttons/Right");
        player.Wait(0.6);
        for (const char digit : year) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(1, digit));
        return opened;
    }
};

TEST_F(Links, OfNewerVersionsOfferThemToAdults) {
    for (const char* known : {"activityboard", "TestAccessPoint"}) EXPECT_THAT(Follow(known, ""), testing::ElementsAre("no offer"));
    EXPECT_THAT(Follow("MoonBase", "1980"), testing::ElementsAre("https://kivo.example/store"));
    EXPECT_THAT(Follow("MoonBase", "2020"), testing::IsEmpty());
}

TEST(LoadingPopup, StaysForTheLastWhoWaits) {
    Player player("Pages");
    KivLoadingPopup::ShowPopup("account");
    KivLoadingPopup::ShowPopup("news");
    KivLoadingPopup::ShowPopup("news");
    // Those who wait are kept by name and not counted: news was shown twice and is done with one
    // call, so account alone holds the popup.
    KivLoadingPopup::ClosePopup("news");
    player.Wait(0.1);
    EXPECT_TRUE(KivLoadingPopup::IsShowing());
    KivLoadingPopup::ClosePopup("account");
    EXPECT_FALSE(KivLoadingPopup::IsShowing());
    KivLoadingPopup::ClosePopup("account");
}

/// A phone's screen with a notch that an old component knows.
TEST(Notches, PushPanelsAway) {
    // The panel is pushed by 88 pixels and keeps its size: upright it runs from -88 to 2436 - 88 =
    // 2348, lying from 88 to 2436 + 88 = 2524, beyond the far edge. A screen of 1920 by 1080 keeps
    // the whole.
    const struct { Vec2 size; Box anchor; } ROWS[] = {
        {{1125, 2436}, {{0, -88 / 2436.0f}, {1, 2348 / 2436.0f}}}, {{2436, 1125}, {{88 / 2436.0f, 0}, {2524 / 2436.0f, 1}}}, {{1920, 1080}, {{0, 0}, {1, 1}}}};
    for (const auto& [size, anchor] : ROWS) {
        Start start;
        start.scene = "Party";
        start.headless = true;
        start.size = size;
        Player player(start);
        player.Wait(0.1);
        const Box found = player.Find("Panel")->anchor;
        EXPECT_LT(glm::distance(found.from, anchor.from) + glm::distance(found.to, anchor.to), 1e-5f) << size.x;
    }
}

TEST(Notches, OfAllPhonesAreKnownToTheirSystems) {
    Player player(On("IPhone", "Party"));
    player.Wait(0.1);
    EXPECT_EQ(player.Find("Canvas/Safe")->anchor, The<Stage>().safe);
    // The margin is more than zero, so the line above can't hold merely because both cover the
    // whole screen.
    EXPECT_GT(The<Stage>().safe.from.x, 0);
}
