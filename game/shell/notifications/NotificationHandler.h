#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/World.h"
#include "engine/data/Dictionary.h"

namespace KivoWorld::LocalNotifications::Scripts {

/// Remembers when each notification is due. Nothing hands them to the system yet.
class LocalNotificationManager {
public:
    static void Initialize();
    static void RegisterLocalNotification(const std::string& notificationID, TimeSpan remainingTime);
    static bool IsDeliveredNotification(const std::string& notificationID);
    static bool IsScheduledNotification(const std::string& notificationID);
    /// None of them comes.
    static void Forget();
    /// Reports the first return to the app, once for each installation.
    static void ReportFirstArrival();

private:
    Dictionary<std::string, DateTime> _deliverTimeDictionary;
};

class KivoWorldNotificationManager {
public:
    static constexpr int minWaitingSeconds = 3600;
    /// What parents have chosen; allowed from the start.
    static bool IsAllowed();
    /// Without it those that wait are forgotten, too.
    static void Allow(bool isAllowed);
    /// Never sooner than in an hour; testers wait half a minute. Nothing while it is not allowed.
    static void RegisterLocalNotification(int remainingSeconds, const std::string& notificationID, const std::string& title, const std::string& body);
};

/// Follows the app into the background and back. It outlives scenes.
class NotificationHandler : public Component {
    void OnCreate() override;
    void OnPause(bool isPaused) override { if (!isPaused) LocalNotificationManager::ReportFirstArrival(); }

    BOOST_DESCRIBE_CLASS(NotificationHandler, (Component), (), (), ())
};

}
