#pragma once
#include <string>

/// What the panel reports, and what its addresses may tell of the device.
struct CP3AnalyticsHelper {
    static constexpr char IDFAInputValue[] = "input_value", IDFANone[] = "none", IDFAParameter[] = "&idfa=", IDFAUrlPlaceholder[] = "&idfa=input_value";
    static constexpr char XP3_Tap_EventName[] = "XP3_Tap", XP3_Tap_GameID[] = "GameID", XP3_Tap_TileID[] = "TileID", XP3_Tap_FeaturedStatusID[] = "FeaturedStatus",
                          XP3_Shown_EventName[] = "XP3_Shown", XP3_Shown_NumberOfGamesID[] = "NumberofGames";

    static void SendIconTappedEvent(const std::string& iconBundleID, int iconIndexOnPanel, const std::string& iconFeatureType);
    static void SendIconsShownEvent(int numberOfIcons);
    /// With the device's advertising identifier where the address asks for it, or with "none".
    static std::string TryToAppendIDFA(const std::string& url);
};
