/*
 * Keeps in the device settings when each notification falls due, and tells from that whether one
 * is still to come. The component follows the app's life and calls the middle manager, which sets
 * the waiting time and passes registrations down. The maps live in one shared
 * LocalNotificationManager. They must be loaded before the first registration, as saving replaces
 * the whole stored map.
 */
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
                      NUMBERS[] = "localNotificationAndroidNotificationID";

// A failure is logged and goes no further, so the caller carries on with an empty map. The second
// clear drops entries that were read before the text proved broken.
template <class T> static void LoadMap(Dictionary<std::string, T>& map, const char* key, const std::string& operation) {
    map.clear();
    try {
        FromJson(The<Settings>().Text(key), map);
    } catch (const std::exception& error) {
        KivLogger::Log("The next Exception encounter while trying to execute LocalNotificationManager." + operation + ": " + error.what());
        map.clear();
    }
}

template <class T> static void SaveMap(const Dictionary<std::string, T>& map, const char* key) {
    The<Settings>().Set(key, ToJson(map));
    The<Settings>().Save();
}

void LocalNotificationManager::LoadDeliverTimeData() { LoadMap(The<LocalNotificationManager>()._deliverTimeDictionary, DELIVER_TIMES, "LoadDeliverTimeData"); }
void LocalNotificationManager::SaveDeliverTimeData() { SaveMap(The<LocalNotificationManager>()._deliverTimeDictionary, DELIVER_TIMES); }

void LocalNotificationManager::LoadAndroidNotificationIDData() {
    LoadMap(The<LocalNotificationManager>()._androidNotificationIDDictionary, NUMBERS, "LoadAndroidNotificationIDData");
}
// Initialize loads only the due times. Saving these numbers before loading them would replace the
// stored ones with whatever the map holds.
void LocalNotificationManager::SaveAndroidNotificationIDData() { SaveMap(The<LocalNotificationManager>()._androidNotificationIDDictionary, NUMBERS); }

void LocalNotificationManager::RegisterLocalNotification(const std::string& notificationID, TimeSpan remainingTime, const std::string&, const std::string&,
                                                         const std::string&, int, const std::string&, const std::string&) {
    // Stored as a point in time, not as a remainder, so it still holds after a restart.
    // Registering the same ID again replaces its time.
    The<LocalNotificationManager>()._deliverTimeDictionary[notificationID] = DateTime::Now() + remainingTime;
    SaveDeliverTimeData();
}

// Due exactly now counts as delivered. An unknown ID is neither delivered nor scheduled.
bool LocalNotificationManager::IsDeliveredNotification(const std::string& notificationID) {
    const auto& times = The<LocalNotificationManager>()._deliverTimeDictionary;
    const auto found = times.find(notificationID);
    return found != times.end() && found->second <= DateTime::Now();
}

bool LocalNotificationManager::IsScheduledNotification(const std::string& notificationID) {
    return The<LocalNotificationManager>()._deliverTimeDictionary.contains(notificationID) && !IsDeliveredNotification(notificationID);
}

std::string LocalNotificationManager::IsOpenedAppWithNotification() {
    using namespace Analytics;
    // The stored flag lets the event through once; later returns to the app end here.
    if (The<Settings>().Number(ARRIVED_FROM_NOTIFICATION_KEY) != 0) return "";
    AnalHelper::Log(AnalEvent::ArrivedFrom_Notification, AnalyticsType::Mixpanel);
    The<Settings>().Set(ARRIVED_FROM_NOTIFICATION_KEY, 1);
    The<Settings>().Save();
    return "";
}

void KivoWorldNotificationManager::Initialize() {
    LocalNotificationManager::Initialize();
    CancelAllNotifications();
}

void KivoWorldNotificationManager::RegisterLocalNotification(int remainingSeconds, const std::string& notificationID, const std::string& title, const std::string& body) {
    const bool isTest = KivBaseTestMode::Instance()->IsEnabled();
    // Asking for 600 seconds gives 3600, asking for 7200 gives 7200. In test mode the request is
    // ignored and 30 goes below the minimum.
    const int seconds = isTest ? 30 : std::max(minWaitingSeconds, remainingSeconds);
    KivLogger::Log("NotificationManager : RegisterLocalNotification：     RemainingSeconds：" + std::to_string(seconds) + "    NnotificationID:" + notificationID +
                   "    title: " + title + "    content: " + body);
    LocalNotificationManager::RegisterLocalNotification(notificationID, std::chrono::seconds(seconds), title, "", body, 1, "small_icon", "large_icon");
}

void NotificationHandler::OnCreate() {
    KivoWorldNotificationManager::Initialize();
    Object().SetParent(World::Get().Root());
}

void NotificationHandler::OnFocus(bool hasFocus) {
    if (hasFocus) KivoWorldNotificationManager::CancelAllNotifications();
    else KivoWorldNotificationManager::RegisterNotifications();
}

}
