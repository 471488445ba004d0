/*
 * Names the settings in which the choices about analytics are kept on the device; if a key's text
 * changed, an opt-out stored under the old one would no longer be found.
 */
#pragma once

/// What the module remembers on the device.
struct KivAnalyticsStoredKeys {
    static constexpr char AnalyticsEnabledKey[] = "KivAnalytics_Enabled",                 ///< 0: the parents opted out
                          FlurryOptOutKey[] = "KivAnalytics_Flurry_OptedOut", EngineAnalyticsOptOutKey[] = "KivAnalytics_EngineAnalytics_OptedOut",
                          AppsFlyerOptOutKey[] = "KivAnalytics_AppsFlyer_OptedOut", MixpanelOptOutKey[] = "KivAnalytics_Mixpanel_OptedOut",
                          MixpanelOptOutExtraKey[] = "Mixpanel.IsTracking", ProfileConsentKey[] = "KivAnalytics_ProfileConsent";

    static bool HasOptedOut();
    static void DeleteAllAnalyticsPrefs();
};
