#pragma once
#include <functional>
#include <string>

/// How the parent answered each question in this run: The<KivPrivacyPolicyPopupAnalytics>().
struct KivPrivacyPolicyPopupAnalytics {
    static constexpr char PrivacyPolicyPopup_1_EventName[] = "ChinaPrivacyPolicyPopup_1", PrivacyPolicyPopup_2_EventName[] = "ChinaPrivacyPolicyPopup_2",
                          PrivacyPolicyPopupAgreeParameterName[] = "ChinaPrivacyPolicyPopup_Agree";

    bool PrivacyPolicyPopup_1_Agree = false, PrivacyPolicyPopup_2_Agree = false;

    /// By a service that may speak. Once for each installation, and not before there is a consent.
    void SendPrivacyPolicyPopupEvents(const std::function<void(const std::string& event, bool hasAgreed)>& send) const;
};
