/*
 * Turns choices made on the settings page into named events and reports them to all services
 * through EventAggregator. Switches share one private method that adds their state as a parameter,
 * while plain buttons send the name alone.
 */
#pragma once
#include "framework/core/events/OnPastServiceReported.h"

/// What the settings' page reports of the parents' choices.
struct KivGameSettingsAnalytics {
    static constexpr char GameSettings_SFX_Toggle_EventName[] = "GameSettings_SFX_Toggle", GameSettings_BGM_Toggle_EventName[] = "GameSettings_BGM_Toggle",
                          GameSettings_Toggle_State_ParameterID[] = "State", GameSettings_Toggle_State_On[] = "On", GameSettings_Toggle_State_Off[] = "Off";

    static void SendGameSettingsSFXToggleEvent(bool state) { SendGameSettingsToggleEvent(GameSettings_SFX_Toggle_EventName, state); }
    static void SendGameSettingsBGMToggleEvent(bool state) { SendGameSettingsToggleEvent(GameSettings_BGM_Toggle_EventName, state); }
    // The event name is built from the id: "help" gives GameSettings_help_Tap, so renaming an id
    // also renames what is reported.
    static void SendCustomNormalButtonTapEvent(const std::string& id) { Kiv::Base::EventAggregator::ReportToAllServices("GameSettings_" + id + "_Tap"); }
    static void SendCustomToggleButtonToggleEvent(const std::string& id, bool state) { SendGameSettingsToggleEvent("GameSettings_" + id + "_Toggle", state); }

private:
    // The state travels as the text On or Off under the key State, the same for core and custom
    // switches.
    static void SendGameSettingsToggleEvent(const std::string& event, bool state) {
        Kiv::Base::EventAggregator::ReportToAllServices(event, {{GameSettings_Toggle_State_ParameterID, state ? GameSettings_Toggle_State_On : GameSettings_Toggle_State_Off}});
    }
};
