/*
 * Publishes taps on icons and the number of icons shown as analytics events, with numbers sent as
 * text. It also fills the device's advertising identifier into addresses that have a placeholder
 * for it.
 */
#include "CP3AnalyticsHelper.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/OnPastServiceReported.h"
#include <boost/algorithm/string/predicate.hpp>
#include <boost/algorithm/string/replace.hpp>

using namespace Kiv::Base::EventAggregator;

void CP3AnalyticsHelper::SendIconTappedEvent(const std::string& iconBundleID, int iconIndexOnPanel, const std::string& iconFeatureType) {
    On<OnEngineAnalyticsReported>().Publish(XP3_Tap_EventName, {{XP3_Tap_GameID, iconBundleID}, {XP3_Tap_TileID, std::to_string(iconIndexOnPanel)},
                                                            {XP3_Tap_FeaturedStatusID, iconFeatureType}});
}

void CP3AnalyticsHelper::SendIconsShownEvent(int numberOfIcons) {
    On<OnEngineAnalyticsReported>().Publish(XP3_Shown_EventName, {{XP3_Shown_NumberOfGamesID, std::to_string(numberOfIcons)}});
}

std::string CP3AnalyticsHelper::TryToAppendIDFA(const std::string& url) {
    // Only a placeholder at the very end counts; other addresses come back unchanged. With the
    // identifier disabled, "?id=7&idfa=input_value" becomes "?id=7&idfa=none".
    if (!boost::iends_with(url, IDFAUrlPlaceholder)) return url;
    const auto& device = Kiv::Base::KivBase::Instance()->RuntimeCoreData().deviceInformationData;
    return boost::replace_all_copy(url, IDFAUrlPlaceholder, IDFAParameter + (device.advertisingIdentifierEnabled ? device.advertisingIdentifier : IDFANone));
}
