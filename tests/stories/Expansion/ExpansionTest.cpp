/*
 * Leads a phone that lacks both a permission and the game's second data file through the Expansion
 * scene. Lambdas stand in for three Android classes: they answer from isAllowed, isThere and
 * refusals, and write what was asked of them into said. The tests press buttons through Answer and
 * return to the app through ComeBack, then compare and empty said, so each comparison covers only
 * what happened since the last one.
 */
#include "engine/device/Device.h"
#include "engine/device/Host.h"
#include "engine/driver/Player.h"
#include <gmock/gmock.h>

/// A phone whose owner hesitates, and onto which the game's second part is still to come.
struct Expansion : testing::Test {
    Expansion() {
        auto& classes = The<Host>().classes;
        classes["com.kivo.permissionhelper.PermissionHelper"] = [this](const std::string& member, const std::vector<HostValue>& arguments) -> HostValue {
            said += member == "showAppSettings" ? "settings " : "";
            if (member == "hasPermission") return isAllowed;
            // True for 0 and 1 refusals. From the second on the system would not ask again, which
            // leaves only the settings.
            if (member == "canRequestPermission") return refusals < 2;
            if (member == "requestPermission") {
                ++refusals;
                // The refusal is reported before the request itself returns. The second argument
                // has to be the callback object, else at or get throws.
                std::get<HostObject>(arguments.at(1))("OnRequestPermissionResult", {"Denied"});
            }
            return {};
        };
        classes["com.kivo.nativepopup.DialogBridge"] = [this](const auto&, const auto&) -> HostValue { said += "why? "; return {}; };
        classes["com.kivo.expansion.Downloader"] = [this](const std::string& member, const auto&) -> HostValue {
            // An empty name tells the game that the file is not there yet.
            if (member == "mainFile") return std::string(isThere ? "main.obb" : "");
            said += "download ";
            return {};
        };
        // Opened only now, since the scene already asks these classes while it starts.
        player.world.Open("Expansion");
        player.Wait(0.5);
    }
    void Answer(const char* button) {
        Host::Reply("KivAndroidNativePopUp", "OnDialogPopUpCallBack", button);
        player.Wait(0.2);
    }
    void ComeBack() {
        player.app.Pause(true);
        player.app.Pause(false);
        player.Wait(0.5);
    }

    Player player{"Messages"};
    std::string said;
    bool isAllowed = false, isThere = false;
    int refusals = 0;
};

TEST_F(Expansion, TheGameGoesOnOnceItsSecondPartIsThere) {
    EXPECT_EQ(std::exchange(said, ""), "why? ") << "the owner has refused";
    Answer("0");
    EXPECT_EQ(std::exchange(said, ""), "why? ") << "and again, for good";
    Answer("0");
    // After two refusals the same answer can no longer bring up a request and leads to the
    // settings.
    EXPECT_EQ(std::exchange(said, ""), "settings ");
    ComeBack();
    EXPECT_EQ(std::exchange(said, ""), "why? ");
    Answer("0");
    isAllowed = true;
    ComeBack();
    // Two steps in one: settings comes from the answer before the permission was given, download
    // from the return with it.
    EXPECT_EQ(std::exchange(said, ""), "settings download ");
    ComeBack();
    EXPECT_EQ(std::exchange(said, ""), "download ");
    EXPECT_TRUE(player.world.Scene("Expansion"));
    isThere = true;
    ComeBack();
    EXPECT_TRUE(player.world.Scene("KivStarter"));
    EXPECT_FALSE(player.world.Scene("Expansion"));
}

TEST_F(Expansion, WhoKeepsItsPhoneClosedLeaves) {
    Answer("1");
    EXPECT_TRUE(The<Device>().IsQuitting());
}
