#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/World.h"
#include "engine/data/Dictionary.h"

namespace KivoWorld::LocalNotifications::Scripts {

/// Remembers when each notification is due. Nothing hands them to the system yet, so none has to be taken back there.
class LocalNotificationManager {
public:
    static constexpr char androidChannelID[] = "PushNotification";

    static void Initialize() { LoadDeliverTimeData(); }
    static void LoadDeliverTimeData();
    static void SaveDeliverTimeData();
    /// The numbers by which a system knows them.
    static void LoadAndroidNotificationIDData();
    static void SaveAndroidNotificationIDData();
    static void RegisterLocalNotification(const std::string& notificationID, TimeSpan remainingTime, const std::string& title, const std::string& subtitle,
                                          const std::string& body, int badge, const std::string& smallIcon, const std::string& largeIcon);
    static void CancelNotification(const std::string&) {}
    static void CancelAllNotification() {}
    static bool IsDeliveredNotification(const std::string& notificationID);
    static bool IsScheduledNotification(const std::string& notificationID);
    /// Which one has led back to the app: none that it knows of. Reports the first return, once for each installation.
    static std::string IsOpenedAppWithNotification();

private:
    Dictionary<std::string, DateTime> _deliverTimeDictionary;
    Dictionary<std::string, int> _androidNotificationIDDictionary;
};

/// What the game has to tell while it is away: nothing yet.
class KivoWorldNotificationManager {
public:
    static constexpr int minWaitingSeconds = 3600;

    static void Initialize();
    static void CancelAllNotifications() { LocalNotificationManager::CancelAllNotification(); }
    static void RegisterNotifications() {}
    /// Never sooner than in an hour; testers wait half a minute.
    static void RegisterLocalNotification(int remainingSeconds, const std::string& notificationID, const std::string& title, const std::string& body);
};

/// Follows the app into the background and back. It outlives scenes.
class NotificationHandler : public Component {
    void OnCreate() override;
    void OnFocus(bool hasFocus) override;
    void OnPause(bool isPaused) override { if (!isPaused) LocalNotificationManager::IsOpenedAppWithNotification(); }

    BOOST_DESCRIBE_CLASS(NotificationHandler, (Component), (), (), ())
};

}
