#include "NotificationHandler.h"
#include "engine/data/Describe.h"
#include "engine/data/Json.h"
#include "engine/device/Settings.h"
#include "framework/core/log/KivLogger.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "game/shell/analytics/AnalHelper.h"

namespace KivoWorld::LocalNotifications::Scripts {

COMPONENT(NotificationHandler);

static constexpr char ARRIVED_FROM_NOTIFICATION_KEY[] = "ArrivedFromNotificationKey", DELIVER_TIMES[] = "localNotificationDeliverTime",
                      ALLOWED_KEY[] = "NotificationsAreOn";

void LocalNotificationManager::Initialize() {
    auto& times = The<LocalNotificationManager>()._deliverTimeDictionary;
    times.clear();
    try {
        FromJson(The<Settings>().Text(DELIVER_TIMES), times);
    } catch (const std::exception& error) {
        KivLogger::Log(std::string("The next Exception encounter while trying to execute LocalNotificationManager.LoadDeliverTimeData: ") + error.what());
        times.clear();
    }
}

static void KeepTimes(const Dictionary<std::string, DateTime>& times) {
    The<Settings>().Set(DELIVER_TIMES, ToJson(times));
    The<Settings>().Save();
}

void LocalNotificationManager::Forget() {
    auto& times = The<LocalNotificationManager>()._deliverTimeDictionary;
    times.clear();
    KeepTimes(times);
}

void LocalNotificationManager::RegisterLocalNotification(const std::string& notificationID, TimeSpan remainingTime) {
    auto& times = The<LocalNotificationManager>()._deliverTimeDictionary;
    times[notificationID] = DateTime::Now() + remainingTime;
    KeepTimes(times);
}

bool LocalNotificationManager::IsDeliveredNotification(const std::string& notificationID) {
    const auto& times = The<LocalNotificationManager>()._deliverTimeDictionary;
    const auto found = times.find(notificationID);
    return found != times.end() && found->second <= DateTime::Now();
}

bool LocalNotificationManager::IsScheduledNotification(const std::string& notificationID) {
    return The<LocalNotificationManager>()._deliverTimeDictionary.contains(notificationID) && !IsDeliveredNotification(notificationID);
}

void LocalNotificationManager::ReportFirstArrival() {
    using namespace Analytics;
    if (The<Settings>().Number(ARRIVED_FROM_NOTIFICATION_KEY) != 0) return;
    AnalHelper::Log(AnalEvent::ArrivedFrom_Notification, AnalyticsType::Mixpanel);
    The<Settings>().Set(ARRIVED_FROM_NOTIFICATION_KEY, 1);
    The<Settings>().Save();
}

bool KivoWorldNotificationManager::IsAllowed() { return The<Settings>().Number(ALLOWED_KEY, 1) != 0; }

void KivoWorldNotificationManager::Allow(bool isAllowed) {
    The<Settings>().Set(ALLOWED_KEY, isAllowed);
    The<Settings>().Save();
    if (!isAllowed) LocalNotificationManager::Forget();
}

void KivoWorldNotificationManager::RegisterLocalNotification(int remainingSeconds, const std::string& notificationID, const std::string& title, const std::string& body) {
    if (!IsAllowed()) return;
    const bool isTest = KivBaseTestMode::Instance()->IsEnabled();
    const int seconds = isTest ? 30 : std::max(minWaitingSeconds, remainingSeconds);
    KivLogger::Log("NotificationManager : RegisterLocalNotification：     RemainingSeconds：" + std::to_string(seconds) + "    NnotificationID:" + notificationID +
                   "    title: " + title + "    content: " + body);
    LocalNotificationManager::RegisterLocalNotification(notificationID, std::chrono::seconds(seconds));
}

void NotificationHandler::OnCreate() {
    LocalNotificationManager::Initialize();
    Object().SetParent(World::Get().Root());
}

}
