#pragma once
#include "framework/core/events/KivFrameworkEvents.h"

/// What the settings' page reports of the parents' choices.
struct KivGameSettingsAnalytics {
    static void SendGameSettingsSFXToggleEvent(bool state) { SendGameSettingsToggleEvent("GameSettings_SFX_Toggle", state); }
    static void SendGameSettingsBGMToggleEvent(bool state) { SendGameSettingsToggleEvent("GameSettings_BGM_Toggle", state); }
    static void SendCustomNormalButtonTapEvent(const std::string& id) { Send("GameSettings_" + id + "_Tap", {}); }
    static void SendCustomToggleButtonToggleEvent(const std::string& id, bool state) { SendGameSettingsToggleEvent("GameSettings_" + id + "_Toggle", state); }

private:
    using TextDictionary = Kiv::Base::EventAggregator::TextDictionary;
    static void SendGameSettingsToggleEvent(const std::string& event, bool state) { Send(event, {{"State", state ? "On" : "Off"}}); }
    static void Send(const std::string& event, const TextDictionary& details) {
        using namespace Kiv::Base::EventAggregator;
        KivBaseEventAggregator::GetEvent<OnAnalyticsReported>().Publish(event, details);
    }
};
