/*
 * Shows an update alert through the platform's own alerter and acts on the button that comes back.
 * Okay leads through the parents' gate to the store, Cancel goes straight on; both then quit the
 * app if the update is required. Showing and tapping are also reported as events. The link and the
 * quit flag are kept in fields between the gate's question and its answer.
 */
#include "KivUpdaterAlertController.h"
#include "KivUpdaterConstants.h"
#include "engine/data/Blank.h"
#include "engine/data/Enum.h"
#include "engine/device/Device.h"
#include "engine/device/Host.h"
#include "framework/core/events/OnPastServiceReported.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/OpenOutside.h"

static constexpr char ALERT_CLASS[] = "com.kivo.kivupdateralert.KivUpdaterAlert";

static void Report(const std::string& event, const Kiv::Base::EventAggregator::TextDictionary& details) {
    using namespace Kiv::Base::EventAggregator;
    KivBaseEventAggregator::GetEvent<OnPastServiceReported>().Publish(event, details);
}

class IKivUpdaterAlerter {
public:
    // Needed because the alerter is destroyed through a pointer to this interface.
    virtual ~IKivUpdaterAlerter() = default;
    virtual void ShowAlert(const KivUpdaterData::AlertData& alert) = 0;
};

class KivUpdaterAndroidAlerter : public IKivUpdaterAlerter {
    void ShowAlert(const KivUpdaterData::AlertData& alert) override {
        // The cancel caption is passed on only when there is a second button to carry it.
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

void KivUpdaterAlertController::ShowAlert(const KivUpdaterData::AlertData& alert) {
    // The alerter lives only for this call; the answer arrives later through OnAlertClosed.
    if (const auto nativeAlerter = NativeAlerter()) nativeAlerter->ShowAlert(alert);
    Report(KivUpdaterConstants::EventSeen, {});
}

void KivUpdaterAlertController::OnAlertClosed(const std::string& alertValue, const KivUpdaterData::AlertData& alert) {
    const int button = std::atoi(alertValue.c_str());       // 0 also for what is no number
    // Numbers other than 0 and 1 do nothing and are not reported.
    if (button == Okay) {
        KivLogger::Log(KivUpdaterLogTag, "Okay button tapped.");
        LogButtonTapEvent(Okay);
        TryOpenAppStoreUrl(alert.appStoreUrl, alert.isRequired);
    } else if (button == Cancel) {
        KivLogger::Log(KivUpdaterLogTag, "Cancel button tapped.");
        // Reported before the quit, which may follow in the next step.
        LogButtonTapEvent(Cancel);
        TryQuitGame(alert.isRequired);
    }
}

void KivUpdaterAlertController::LogButtonTapEvent(AlertButton button) { Report(KivUpdaterConstants::EventTap, {{KivUpdaterConstants::EventTapButtonParam, ToText(button)}}); }

void KivUpdaterAlertController::TryOpenAppStoreUrl(const std::string& url, bool isQuitRequired) {
    // A blank link ends the tap here, with neither gate nor quit, even when the update is
    // required.
    if (IsBlank(url)) return KivLogger::LogWarning(KivUpdaterLogTag, "App Store url is empty. Skipping.");
    // Copied because the gate answers later and with a bool alone, while the alert passed in may
    // have been replaced by newer data.
    _url = url;
    _isQuitRequired = isQuitRequired;
    KivParentsLockManager::Show({this, &KivUpdaterAlertController::GateAnswered});
}

void KivUpdaterAlertController::GateAnswered(bool isAdult) {
    if (isAdult) OpenOutside(_url);
    // A required update quits whatever the gate's answer was; failing it only keeps the store from
    // opening. The store has to be opened first, while the app still runs.
    TryQuitGame(_isQuitRequired);
}

void KivUpdaterAlertController::TryQuitGame(bool isQuitRequired) {
    KivLogger::Log(KivUpdaterLogTag, isQuitRequired ? "Update is mandatory. Quitting." : "Update is not mandatory.");
    if (isQuitRequired) The<Device>().Quit();
}
