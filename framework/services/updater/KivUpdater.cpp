#include "KivUpdater.h"
#include "KivUpdaterConstants.h"
#include "engine/data/Describe.h"
#include "engine/data/Json.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/log/KivLogger.h"
#include <charconv>

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

COMPONENT(KivUpdater);

// The module

std::string KivUpdaterProxy::GetModuleKey() const { return KivBaseModuleKeys::KivUpdater; }

void KivUpdaterProxy::LoadAndInitializeModule() {
    if (!KivUpdater::IsInitialized()) {
        World& world = World::Get();
        world.MakeObject(world.Root(), "KivUpdater").Add<KivUpdater>();
    }
    KivBaseEventAggregator::GetEvent<OnModuleInitializedEvent>().Publish(GetModuleKey());
}

void KivUpdater::OnCreate() {
    if (Instance().Get() != this) return KivLogger::LogWarning(KivUpdaterLogTag, "Already initialized. Cannot initialize twice.");
    KivBase::Instance()->RuntimeCoreData().updaterInformationData.apiVersion = KivUpdaterConstants::ApiVersion;
    KivBaseEventAggregator::GetEvent<OnUpdaterReceiveDataEvent>().Subscribe(this, &KivUpdater::OnDataReceived);
    KivLogger::Log(KivUpdaterLogTag, "Well initialized!");
}

void KivUpdater::OnDataReceived(const std::string& json) {
    if (json.find_first_not_of(" \t\r\n") == json.npos) return KivLogger::LogWarning(KivUpdaterLogTag, "Data is corrupted.");
    KivLogger::Log(KivUpdaterLogTag, "Processing data.");
    KivUpdaterData received;
    try {
        FromJson(json, received);
    } catch (const std::exception& error) {
        return KivLogger::LogWarning(KivUpdaterLogTag, std::string("Data is corrupted. ") + error.what());
    }
    data = received;
    KivLogger::Log(KivUpdaterLogTag, "Validating core data.");
    if (KivUpdaterDataValidator::ValidateAlertContent(data.core)) {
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
    alertController.OnAlertClosed(alertValue, data.core);
}

// Versions

/// Nothing for what holds anything but whole numbers.
static std::optional<std::vector<int>> Numbers(const std::string& version) {
    std::vector<int> all;
    for (std::size_t from = 0;;) {
        const std::size_t to = std::min(version.find('.', from), version.size());
        int number = 0;
        const auto [end, error] = std::from_chars(version.data() + from, version.data() + to, number);
        if (error != std::errc() || end != version.data() + to) return std::nullopt;
        all.push_back(number);
        if (to == version.size()) return all;
        from = to + 1;
    }
}

/// Missing parts count as 0.
static std::optional<std::strong_ordering> Compare(const std::string& current, const std::string& target) {
    auto a = Numbers(current), b = Numbers(target);
    if (!a || !b) {
        KivLogger::LogError("KivBaseVersionChecker", "Exception when comparing versions: Current: " + current + " Target: " + target);
        return std::nullopt;
    }
    const std::size_t length = std::max(a->size(), b->size());
    a->resize(length);
    b->resize(length);
    return *a <=> *b;
}

bool KivBaseVersionChecker::IsVersionHigher(const std::string& currentVersion, const std::string& targetVersion) {
    if (currentVersion == targetVersion) return false;
    const auto order = Compare(currentVersion, targetVersion);
    return order && *order > 0;
}

bool KivBaseVersionChecker::IsVersionEqualOrHigher(const std::string& currentVersion, const std::string& targetVersion) {
    if (currentVersion == targetVersion) return true;
    const auto order = Compare(currentVersion, targetVersion);
    return order && *order >= 0;
}
