#pragma once
#include <string>
#include <utility>
#include <vector>

enum class NotificationTopicType { General = 0, News = 1, Alert = 2, Tip = 3, Reminder = 4 };
enum class TimeType { None = 0, Seconds = 1, Minutes = 2, Hours = 3, Days = 4 };

/// Where a system's notifications would be asked for. No system stands behind it, so nothing comes of that.
struct LocalNotification {
    static std::string GetNotificationMessage(NotificationTopicType, const std::string& /*name*/) { return {}; }
    static std::string GetNotificationInfo(NotificationTopicType, const std::string& /*name*/, const std::string& /*info*/) { return {}; }
    static void RegisterForNotifications() {}
    static void CancelNotification(NotificationTopicType, const std::string& /*name*/) {}
    static void CancelNotificationsOfType(NotificationTopicType) {}
    static void CancelAllNotifications() {}
    static void RegisterLocalNotification(NotificationTopicType, const std::string& /*name*/, TimeType, int /*amount*/, const std::string& /*message*/,
                                          const std::vector<std::pair<std::string, std::string>>& /*info*/) {}
};
