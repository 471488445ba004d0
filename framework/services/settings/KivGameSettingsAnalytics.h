#pragma once
#include "framework/core/events/OnPastServiceReported.h"

/// What the settings' page reports of the parents' choices.
struct KivGameSettingsAnalytics {
    static void SendGameSettingsSFXToggleEvent(bool state) { SendGameSettingsToggleEvent("GameSettings_SFX_Toggle", state); }
    static void SendGameSettingsBGMToggleEvent(bool state) { SendGameSettingsToggleEvent("GameSettings_BGM_Toggle", state); }
    static void SendCustomNormalButtonTapEvent(const std::string& id) { Kiv::Base::EventAggregator::ReportToAllServices("GameSettings_" + id + "_Tap"); }
    static void SendCustomToggleButtonToggleEvent(const std::string& id, bool state) { SendGameSettingsToggleEvent("GameSettings_" + id + "_Toggle", state); }

private:
    static void SendGameSettingsToggleEvent(const std::string& event, bool state) { Kiv::Base::EventAggregator::ReportToAllServices(event, {{"State", state ? "On" : "Off"}}); }
};
