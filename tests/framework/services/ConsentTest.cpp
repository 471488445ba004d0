/*
 * Checks three ways of turning to a phone's owner: the privacy consent before the game, a native
 * question and local notifications. The consent tests play through Player, tapping buttons by path
 * and waiting between the boxes. The native question gets its answer through Host::Reply, as a
 * number in a text. For notifications the WallClock is set by hand, and the state is asked for
 * before and after the due time.
 */
#include "engine/console/Console.h"
#include "engine/data/Enum.h"
#include "engine/device/Device.h"
#include "engine/device/Host.h"
#include "engine/driver/Player.h"
#include "framework/services/LocalNotification.h"
#include "framework/services/expansion/KivAndroidNativePopUpManager.h"
#include "framework/services/privacy/KivPrivacyPolicyPopupAnalytics.h"
#include "framework/services/privacy/KivPrivacyPolicyPopupManager.h"
#include "game/shell/notifications/NotificationHandler.h"
#include <gmock/gmock.h>

/// A phone bought in a store whose builds ask for consent.
struct Consent : testing::Test {
    Consent() {
        // Members are made before the constructor's body, so this text arrives when player already
        // exists; whoever needs the platform has to read it after that.
        auto& runtime = player.world.resources.memory["texts/KivBaseRuntimeData.json"];
        runtime = R"({ "buildInformationData": { "platform": "Huawei", "defaultLanguage": "English", "supportedLanguages": ["English"] } })";
    }

    Player player{"Pages"};
};

TEST_F(Consent, IsAskedForTwice) {
    EXPECT_FALSE(KivPrivacyPolicyPopupManager::CanAccessGame());
    KivPrivacyPolicyPopupManager::Instance().ShowPopup(player.world.Template("account/WelcomeGround"));
    player.Until("First/Box/Yes");
    // A tap as soon as the button exists must not count, and the popup stays fully shown. Taps
    // that are meant to count come after half a second or more.
    player.Tap("First/Box/Yes");
    player.Wait(0.6);
    EXPECT_FALSE(KivPrivacyPolicyPopupManager::CanAccessGame()) << "nobody can have read it yet";
    EXPECT_EQ(player.Read("KivPrivacyPolicyPopupUI/Background/Group.alpha"), "1");
    EXPECT_TRUE(player.Find("KivPrivacyPolicyPopupUI/Background/WelcomeGround"));
    player.Tap("First/Box/No");
    player.Wait(0.5);
    player.Tap("Second/Box/Yes");
    player.Wait(0.1);
    EXPECT_TRUE(KivPrivacyPolicyPopupManager::CanAccessGame());
    EXPECT_FALSE(player.Find("KivPrivacyPolicyPopupUI"));
    std::map<std::string, bool> sent;
    // Inserting fails for a name already in the map, so the second round of the loop proves that
    // nothing is sent twice. The first box was refused and the second agreed to, hence false and
    // true.
    const auto send = [&](const std::string& event, bool hasAgreed) { EXPECT_TRUE(sent.emplace(event, hasAgreed).second) << "a second time"; };
    for (int i = 0; i < 2; ++i) The<KivPrivacyPolicyPopupAnalytics>().SendPrivacyPolicyPopupEvents(send);
    EXPECT_THAT(sent, testing::ElementsAre(testing::Pair("ChinaPrivacyPolicyPopup_1", false), testing::Pair("ChinaPrivacyPolicyPopup_2", true)));
    EXPECT_TRUE(The<Console>().Run("ClearPrivacyPolicyPopupData"));
    EXPECT_FALSE(KivPrivacyPolicyPopupManager::CanAccessGame());
    // Clearing takes the access away while the game runs, and the right button of the box that
    // comes up then quits.
    player.Wait(0.5);
    player.Tap("Buttons/Right");
    EXPECT_TRUE(The<Device>().IsQuitting());
}

TEST_F(Consent, WhoRefusesTwiceLeaves) {
    KivPrivacyPolicyPopupManager::Instance().ShowPopup();
    player.Wait(0.5);
    player.Tap("First/Box/No");
    player.Wait(0.5);
    EXPECT_FALSE(The<Device>().IsQuitting());
    player.Tap("Second/Box/No");
    EXPECT_TRUE(The<Device>().IsQuitting());
}

struct Question : testing::Test, Tracked {
    void Answered(UserResponse answer) { heard += ToText(answer) + " "; }
    std::string heard;
};

TEST_F(Question, OfThePhoneIsAnsweredOnce) {
    World world;
    KivAndroidNativePopUpManager popUps;
    popUps.OnUserResponded.Add(this, &Question::Answered);
    for (const char* button : {"0", "1"}) {
        // Plays the phone's dialog: it notes the third text and replies within the call, 0 for YES
        // and 1 for NO. It refers to locals of this test, so it has to be erased before they go.
        The<Host>().classes["com.kivo.nativepopup.DialogBridge"] = [&](const std::string&, const std::vector<HostValue>& texts) -> HostValue {
            heard += texts.at(2).Text() + " ";
            Host::Reply("KivAndroidNativePopUp", "OnDialogPopUpCallBack", button);
            return {};
        };
        The<Host>().SetLanguage(*button == '0' ? "German" : "Polish");
        popUps.TriggerNativePopUp(KivAndroidNativePopUpLocalisation::GetPopUpLocalisation());
        world.Frame();
        world.Frame();
    }
    EXPECT_EQ(heard, "OK YES OK NO ");
    The<Host>().classes.erase("com.kivo.nativepopup.DialogBridge");
    popUps.TriggerNativePopUp(KivAndroidNativePopUpLocalisation::GetPopUpLocalisation());
    world.Frame();
    EXPECT_FALSE(world.Named("KivAndroidNativePopUp")) << "nobody will answer";
}

TEST(Notifications, AreDueInAnHourAtTheEarliest) {
    using namespace KivoWorld::LocalNotifications::Scripts;
    World world;
    The<WallClock>().Set(DateTime(2026, 6, 1, 12));
    // Asked for at 12:00 with a delay of 10, it is not delivered at 12:59 but is one second after
    // 13:00, so the short delay was raised to an hour.
    KivoWorldNotificationManager::RegisterLocalNotification(10, "hello", "Kivo", "Come and play");
    LocalNotificationManager::Initialize();                 // as after a restart
    EXPECT_TRUE(LocalNotificationManager::IsScheduledNotification("hello"));
    The<WallClock>().Set(DateTime(2026, 6, 1, 12, 59));
    EXPECT_FALSE(LocalNotificationManager::IsDeliveredNotification("hello"));
    The<WallClock>().Set(DateTime(2026, 6, 1, 13, 0, 1));
    EXPECT_TRUE(LocalNotificationManager::IsDeliveredNotification("hello"));
    // Once delivered, a notification no longer counts as scheduled.
    EXPECT_FALSE(LocalNotificationManager::IsScheduledNotification("hello"));
    LocalNotification::RegisterLocalNotification(NotificationTopicType::Reminder, "hello", TimeType::Days, 1, "Come and play", {});
    EXPECT_EQ(LocalNotification::GetNotificationMessage(NotificationTopicType::Reminder, "hello"), "") << "the framework's front has no system behind it";
}
