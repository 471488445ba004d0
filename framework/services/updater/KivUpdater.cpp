/*
 * Brings the updater into the world, takes its data as JSON and announces the alerts in it. The
 * proxy makes the component, which subscribes to the data when created; each valid alert then
 * raises a flag and an event. The core alert waits for ShowAlert, and the device's answer comes
 * back through OnAlertClosed to the alert controller. The other alert is left to the game to show.
 * The version comparison at the end keeps no state and stands apart.
 */
#include "KivUpdater.h"
#include "KivUpdaterConstants.h"
#include "engine/data/Blank.h"
#include "engine/data/Describe.h"
#include "engine/data/Json.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/log/KivLogger.h"
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/split.hpp>
#include <boost/lexical_cast/try_lexical_convert.hpp>

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

COMPONENT(KivUpdater);

// The module

std::string KivUpdaterProxy::GetModuleKey() const { return KivBaseModuleKeys::KivUpdater; }

void KivUpdaterProxy::LoadAndInitializeModule() {
    // A second call makes no second component, but the module is still reported as initialized.
    if (!KivUpdater::IsInitialized()) {
        World& world = World::Get();
        world.MakeObject(world.Root(), "KivUpdater").Add<KivUpdater>();
    }
    KivBaseEventAggregator::GetEvent<OnModuleInitializedEvent>().Publish(GetModuleKey());
}

void KivUpdater::OnCreate() {
    // Instance finds the first updater in the world. A further one leaves before subscribing, or
    // the same data would be handled twice.
    if (Instance().Get() != this) return KivLogger::LogWarning(KivUpdaterLogTag, "Already initialized. Cannot initialize twice.");
    KivBase::Instance()->RuntimeCoreData().updaterInformationData.apiVersion = KivUpdaterConstants::ApiVersion;
    KivBaseEventAggregator::GetEvent<OnUpdaterReceiveDataEvent>().Subscribe(this, &KivUpdater::OnDataReceived);
    KivLogger::Log(KivUpdaterLogTag, "Well initialized!");
}

void KivUpdater::OnDataReceived(const std::string& json) {
    if (IsBlank(json)) return KivLogger::LogWarning(KivUpdaterLogTag, "Data is corrupted.");
    KivLogger::Log(KivUpdaterLogTag, "Processing data.");
    // Parsed into a local first, so that broken JSON leaves the earlier data as it was.
    KivUpdaterData received;
    try {
        FromJson(json, received);
    } catch (const std::exception& error) {
        return KivLogger::LogWarning(KivUpdaterLogTag, std::string("Data is corrupted. ") + error.what());
    }
    data = received;
    KivLogger::Log(KivUpdaterLogTag, "Validating core data.");
    if (KivUpdaterDataValidator::ValidateAlertContent(data.core)) {
        // The flag is set before the event, so a listener may call ShowAlert straight away. The
        // two alerts are checked independently, and one message can raise both.
        _isAlertPending = true;
        OnAlertPending();
    }
    KivLogger::Log(KivUpdaterLogTag, "Validating game customisable data.");
    if (KivUpdaterDataValidator::ValidateAlertContent(data.gameCustomisable)) {
        _hasGameCustomisableAlert = true;
        OnGameCustomisableAlertReceived();
    }
}

void KivUpdater::ShowAlert() {
    if (!_isAlertPending) return KivLogger::LogWarning(KivUpdaterLogTag, "There is no alert pending.");
    KivLogger::Log(KivUpdaterLogTag, "Showing an alert.");
    alertController.ShowAlert(data.core);
    _isAlertPending = false;                                // not before it could be shown
}

void KivUpdater::OnAlertClosed(const std::string& alertValue) {
    KivLogger::Log(KivUpdaterLogTag, "Native alert closed with value: " + alertValue);
    // The answer carries only a button number, so the alert's link and whether it is required are
    // taken from the stored data.
    alertController.OnAlertClosed(alertValue, data.core);
}

// Versions

/// The first parts that differ decide; missing ones count as 0. Nothing if one that has to be read is no whole number.
static std::optional<std::strong_ordering> Compare(const std::string& current, const std::string& target) {
    std::vector<std::string> a, b;
    boost::split(a, current, boost::is_any_of("."));
    boost::split(b, target, boost::is_any_of("."));
    const std::size_t length = std::max(a.size(), b.size());
    // Padding makes "1.2" equal to "1.2.0".
    a.resize(length, "0");
    b.resize(length, "0");
    for (std::size_t i = 0; i < length; ++i) {
        int one = 0, other = 0;
        // Parts are compared as numbers: "1.10" is above "1.9.3", because 10 > 9, though as text
        // it would be below. An empty part, as in "1..2", can't be read. Parts behind the first
        // difference are never looked at, so "2.x" against "1.0" is still decided.
        if (!boost::conversion::try_lexical_convert(a[i], one) || !boost::conversion::try_lexical_convert(b[i], other)) {
            KivLogger::LogError("KivBaseVersionChecker", "Exception when comparing versions: Current: " + current + " Target: " + target);
            return std::nullopt;
        }
        if (one != other) return one <=> other;
    }
    return std::strong_ordering::equal;
}

bool KivBaseVersionChecker::IsVersionHigher(const std::string& currentVersion, const std::string& targetVersion) {
    if (currentVersion == targetVersion) return false;
    const auto order = Compare(currentVersion, targetVersion);
    // An unreadable version gives false, so false doesn't prove that the current version is the
    // same or lower.
    return order && *order > 0;
}

bool KivBaseVersionChecker::IsVersionEqualOrHigher(const std::string& currentVersion, const std::string& targetVersion) {
    // Identical texts count as equal without being parsed, even if they are no numbers.
    if (currentVersion == targetVersion) return true;
    const auto order = Compare(currentVersion, targetVersion);
    return order && *order >= 0;
}
