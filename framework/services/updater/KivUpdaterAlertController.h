#pragma once
#include "KivUpdaterData.h"
#include "engine/core/World.h"

/// Shows the alert in a window of the device's own, and does what its buttons say.
class KivUpdaterAlertController : public Tracked {
public:
    /// The device answers to the object "KivUpdater".
    static void ShowAlert(const KivUpdaterData::AlertData& alert);
    /// The number of the button, and the alert that it belongs to.
    void OnAlertClosed(const std::string& alertValue, const KivUpdaterData::AlertData& alert);

private:
    enum AlertButton { Okay = 0, Cancel = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(AlertButton, Okay, Cancel)

    static void LogButtonTapEvent(AlertButton button);
    /// Behind the gate.
    void TryOpenAppStoreUrl(const std::string& url, bool isQuitRequired);
    void GateAnswered(bool isAdult);
    static void TryQuitGame(bool isQuitRequired);

    std::string _url;                                       // while the gate asks
    bool _isQuitRequired = false;
};
