/*
 * Finds out which apps the device lacks, and leads to a store through the parents' gate.
 * OpenAppStore keeps the address, announces the gate and shows it; GateAnswered announces its end
 * and opens the address for an adult only. One address is held at a time, in _url.
 */
#include "CP3PlatformHelperManager.h"
#include "CP3AnalyticsHelper.h"
#include "CP3Logger.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseAppGroupManager.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/OpenOutside.h"

using namespace Kiv::Base;

static constexpr char PLATFORM[] = "CP3PlatformHelperManager", CP3AndroidHelperHostClassName[] = "com.kivo.cp3androidhelper.CP3AndroidHelper";

// On Android the helper class is asked about each app; elsewhere the list of the app group
// decides, so an app that is not in that list counts as missing.
bool CP3PlatformHelperManager::IsAppInstalled(const std::string& bundleId) {
    if (The<Host>().platform == Platform::Android) return std::get<bool>(The<Host>().Call(CP3AndroidHelperHostClassName, "IsAppInstalled", {bundleId}));
    const auto group = KivBaseAppGroupManager::Instance().GetInstalledAppsList();
    return std::ranges::find(group, bundleId) != group.end();
}

std::vector<std::string> CP3PlatformHelperManager::QueryBundleIDsNotOnDevice(const std::vector<std::string>& idsToCheck) {
    CP3Logger::Log(PLATFORM, GetCollectionString("Bundle IDs on device to check:", idsToCheck));
    std::vector<std::string> notInstalledApps;
    std::ranges::copy_if(idsToCheck, std::back_inserter(notInstalledApps), [](const std::string& app) { return !IsAppInstalled(app); });
    CP3Logger::Log(PLATFORM, GetCollectionString("Bundle IDs not installed on device:", notInstalledApps));
    return notInstalledApps;
}

// Counts from 1: the header "Apps:" with a and b gives "Apps:", "1. a" and "2. b", each ending in
// a line break. An empty collection leaves the header alone.
std::string CP3PlatformHelperManager::GetCollectionString(const std::string& header, const std::vector<std::string>& collection) {
    std::string text = header + "\n";
    for (std::size_t i = 0; i < collection.size(); ++i) text += std::to_string(i + 1) + ". " + collection[i] + "\n";
    return text;
}

void CP3PlatformHelperManager::OpenAppStore(const std::string& url) {
    if (KivBase::IsOnScreen()) return;
    _url = url;
    OnParentsLockOpened();
    KivParentsLockManager::Show({this, &CP3PlatformHelperManager::GateAnswered});
}

void CP3PlatformHelperManager::GateAnswered(bool isAdult) {
    // Comes before the check, so that listeners hear of the gate's end after a refusal too.
    OnParentsLockClosed();
    if (!isAdult) return;
    OpenOutside(CP3AnalyticsHelper::TryToAppendIDFA(_url));
    KivParentsLockManager::ForceClose();                    // the title is seen again by who comes back
}

/// This machine has none of the maker's other apps.
[[maybe_unused]] static const bool KNOWS_APPS = Host::StandIn(CP3AndroidHelperHostClassName, [](const auto&, const auto&) -> HostValue { return false; });
