#include "KivUpdater.h"
#include "engine/data/Describe.h"
#include "engine/data/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/events/OnPastServiceReported.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/OpenOutside.h"
#include <charconv>

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

COMPONENT(KivUpdater);

static constexpr char UPDATER_TAG[] = "<color=magenta>KivUpdater</color>", API_VERSION[] = "2", ALERT_CLASS[] = "com.kivo.kivupdateralert.KivUpdaterAlert";

static bool IsBlank(const std::string& text) { return text.find_first_not_of(" \t\r\n") == text.npos; }
static void LogUpdater(const char* message) { KivLogger::Log(UPDATER_TAG, message); }
static void Report(const std::string& event, const TextDictionary& details) { KivBaseEventAggregator::GetEvent<OnPastServiceReported>().Publish(event, details); }

/// Shows an alert in a window of the device's own. The device answers to the object "KivUpdater".
class IKivUpdaterAlerter {
public:
    virtual ~IKivUpdaterAlerter() = default;
    virtual void ShowAlert(const KivUpdaterData::AlertData& alert) = 0;
};

class KivUpdaterAndroidAlerter : public IKivUpdaterAlerter {
    void ShowAlert(const KivUpdaterData::AlertData& alert) override {
        if (alert.hasTwoButtons) The<Host>().Call(ALERT_CLASS, "_KivUpdaterShowAlertTwoButtons", {alert.title, alert.message, alert.buttonOkay, alert.buttonCancel});
        else The<Host>().Call(ALERT_CLASS, "_KivUpdaterShowAlertOneButton", {alert.title, alert.message, alert.buttonOkay});
    }
};

class KivUpdaterIOSAlerter : public IKivUpdaterAlerter {
    void ShowAlert(const KivUpdaterData::AlertData&) override {}
};

/// Null for a computer.
static std::unique_ptr<IKivUpdaterAlerter> NativeAlerter() {
    if (The<Host>().platform == Platform::Android) return std::make_unique<KivUpdaterAndroidAlerter>();
    if (The<Host>().platform == Platform::IPhone) return std::make_unique<KivUpdaterIOSAlerter>();
    return nullptr;
}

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
    if (Instance().Get() != this) return KivLogger::LogWarning(UPDATER_TAG, "Already initialized. Cannot initialize twice.");
    KivBase::Instance()->RuntimeCoreData().updaterInformationData.apiVersion = API_VERSION;
    KivBaseEventAggregator::GetEvent<OnUpdaterReceiveDataEvent>().Subscribe(this, &KivUpdater::OnDataReceived);
    LogUpdater("Well initialized!");
}

/// Only the store's address must be there.
static bool ValidateAlertContent(const KivUpdaterData::AlertData& alert) {
    for (const auto& [text, problem] : {std::pair(&alert.title, "Title is not set."), std::pair(&alert.message, "Message text is not set."),
                                        std::pair(&alert.buttonOkay, "Okay button text is not set."), std::pair(&alert.buttonCancel, "Cancel button text is not set."),
                                        std::pair(&alert.appStoreUrl, "App Store URL is missing.")})
        if (IsBlank(*text)) KivLogger::LogWarning(UPDATER_TAG, problem);
    LogUpdater("Validation complete.");
    return !IsBlank(alert.appStoreUrl);
}

void KivUpdater::OnDataReceived(const std::string& json) {
    if (IsBlank(json)) return KivLogger::LogWarning(UPDATER_TAG, "Data is corrupted.");
    LogUpdater("Processing data.");
    KivUpdaterData received;
    try {
        FromJson(json, received);
    } catch (const std::exception& error) {
        return KivLogger::LogWarning(UPDATER_TAG, std::string("Data is corrupted. ") + error.what());
    }
    data = received;
    LogUpdater("Validating core data.");
    if (ValidateAlertContent(data.core)) {
        _isAlertPending = true;
        OnAlertPending();
    }
    LogUpdater("Validating game customisable data.");
    if (ValidateAlertContent(data.gameCustomisable)) {
        _hasGameCustomisableAlert = true;
        OnGameCustomisableAlertReceived();
    }
}

void KivUpdater::ShowAlert() {
    if (!_isAlertPending) return KivLogger::LogWarning(UPDATER_TAG, "There is no alert pending.");
    LogUpdater("Showing an alert.");
    if (const auto nativeAlerter = NativeAlerter()) nativeAlerter->ShowAlert(data.core);
    _isAlertPending = false;                                // not before it could be shown
    Report("UpdatePopup_Seen", {});
}

void KivUpdater::OnAlertClosed(const std::string& alertValue) {
    KivLogger::Log(UPDATER_TAG, "Native alert closed with value: " + alertValue);
    const int button = std::atoi(alertValue.c_str());       // 0 also for what is no number
    if (button != 0 && button != 1) return;
    const bool isOkay = button == 0;
    LogUpdater(isOkay ? "Okay button tapped." : "Cancel button tapped.");
    Report("UpdatePopup_Tap", {{"Button", isOkay ? "Okay" : "Cancel"}});
    if (!isOkay) return TryQuitGame();
    if (IsBlank(data.core.appStoreUrl)) return KivLogger::LogWarning(UPDATER_TAG, "App Store url is empty. Skipping.");
    KivParentsLockManager::Show({this, &KivUpdater::GateAnswered});
}

void KivUpdater::GateAnswered(bool isAdult) {
    if (isAdult) OpenOutside(data.core.appStoreUrl);
    TryQuitGame();
}

void KivUpdater::TryQuitGame() {
    LogUpdater(data.core.isRequired ? "Update is mandatory. Quitting." : "Update is not mandatory.");
    if (data.core.isRequired) The<Device>().Quit();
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
