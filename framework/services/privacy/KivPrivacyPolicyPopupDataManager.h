#pragma once

/// What is remembered of the parent's consent, and the pages that it is about.
struct KivPrivacyPolicyPopupDataManager {
    static constexpr char HasAgreedPrivacyPolicyKey[] = "HasAgreedPrivacyPolicyKey", HasTrackedPrivacyPolicyEventsKey[] = "HasTrackedPrivacyPolicyEventsKey";
    static constexpr char TermsHrefText[] = "\"tos\"", PrivacyHrefText[] = "\"privacy\"";              ///< as the links name them
    static constexpr char TermsLinkURL[] = "https://kivo.example/zh-hans/terms", PrivacyLinkURL[] = "https://kivo.example/zh-hans/privacy";

    /// Whether the build is for a store that wants parents to be asked.
    static bool IsChinaMarketingPlatform();
    static bool HasAgreedPrivacyPolicy();
    static bool HasTrackedPrivacyPolicyEvents();
    static bool CanShowPrivacyPolicyPopup() { return IsChinaMarketingPlatform() && !HasAgreedPrivacyPolicy(); }
    static bool CanAccessGame() { return !CanShowPrivacyPolicyPopup(); }
    static bool CanTrackEvent() { return IsChinaMarketingPlatform() && HasAgreedPrivacyPolicy() && !HasTrackedPrivacyPolicyEvents(); }

    static void CacheHasAgreedPrivacyPolicyData();
    static void CacheHasTrackedPrivacyPolicyEventsData();
    static void RemovePrivacyPolicyPopupStoredSettings();
};
