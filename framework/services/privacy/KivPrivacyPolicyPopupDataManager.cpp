/*
 * Keeps two facts in the settings, that consent was given and that its events were sent, each as
 * the number 1 under its own key. Changes are written out at once, so they last even if the app
 * quits right after. The questions in the header combine these facts with the platform.
 */
#include "KivPrivacyPolicyPopupDataManager.h"
#include "KivPrivacyPolicyConsoleCommand.h"
#include "engine/device/Settings.h"
#include "framework/core/base/KivBaseRuntimePlatformHelper.h"
#include "framework/core/log/KivLogger.h"

static void LogData(const std::string& message) { KivLogger::Log("<color=#1E90FF>KivPrivacyPolicyPopupDataManager</color>", message); }

static bool IsStored(const char* key) { return The<Settings>().Number(key) == 1; }
static void Store(const char* key) {
    The<Settings>().Set(key, 1);
    The<Settings>().Write();
}

bool KivPrivacyPolicyPopupDataManager::IsChinaMarketingPlatform() {
    using namespace Kiv::Base::Runtime;
    const auto platform = KivBaseRuntimePlatformHelper::GetTargetPlatform();
    // The class of the platform object decides, so a class derived from either one counts too.
    if (dynamic_cast<Platforms::Huawei*>(platform.get()) || dynamic_cast<Platforms::Oppo*>(platform.get())) {
        // Asking the question also adds the console command, on these platforms alone; a repeated
        // call adds nothing, as Initialize looks for it first.
        KivPrivacyPolicyConsoleCommand::Initialize();
        return true;
    }
    LogData("Current platform " + KivBaseRuntimePlatformHelper::GetTargetPlatformString() + " is not China Marketing Platform!");
    return false;
}

bool KivPrivacyPolicyPopupDataManager::HasAgreedPrivacyPolicy() { return IsStored(HasAgreedPrivacyPolicyKey); }
bool KivPrivacyPolicyPopupDataManager::HasTrackedPrivacyPolicyEvents() { return IsStored(HasTrackedPrivacyPolicyEventsKey); }

void KivPrivacyPolicyPopupDataManager::CacheHasAgreedPrivacyPolicyData() {
    Store(HasAgreedPrivacyPolicyKey);
    LogData("Cache Has Agreed Privacy Policy data!");
}

void KivPrivacyPolicyPopupDataManager::CacheHasTrackedPrivacyPolicyEventsData() {
    Store(HasTrackedPrivacyPolicyEventsKey);
    LogData("Cache Has Tracked Privacy Policy Events data!");
}

void KivPrivacyPolicyPopupDataManager::RemovePrivacyPolicyPopupStoredSettings() {
    // Both go together: if the second key stayed, CanTrackEvent would hold back the events of the
    // next consent.
    for (const char* key : {HasAgreedPrivacyPolicyKey, HasTrackedPrivacyPolicyEventsKey}) The<Settings>().Remove(key);
    The<Settings>().Write();
    LogData("Removed the stored settings of the Privacy Policy Popup.");
}
