/*
 * Hands both answers of this run to the caller's function if the stored settings allow it.
 */
#include "KivPrivacyPolicyPopupAnalytics.h"
#include "KivPrivacyPolicyPopupDataManager.h"

void KivPrivacyPolicyPopupAnalytics::SendPrivacyPolicyPopupEvents(const std::function<void(const std::string& event, bool hasAgreed)>& send) const {
    const bool wasAsked = PrivacyPolicyPopup_1_Agree || PrivacyPolicyPopup_2_Agree;             // in an earlier run the answers were others
    if (!wasAsked || !KivPrivacyPolicyPopupDataManager::CanTrackEvent()) return;
    // Stored before sending, so that a second service calling this later sends nothing.
    KivPrivacyPolicyPopupDataManager::CacheHasTrackedPrivacyPolicyEventsData();
    send(PrivacyPolicyPopup_1_EventName, PrivacyPolicyPopup_1_Agree);
    send(PrivacyPolicyPopup_2_EventName, PrivacyPolicyPopup_2_Agree);
}
