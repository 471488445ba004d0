/*
 * Sends the analytics events of the parents' centre. Taps in the centre go out through
 * ReportToAllServices, while those of the news page go through NewsPageAnalytics::Send, which
 * publishes to two channels and can carry details. The event names leave exactly as written, so a
 * changed spelling makes a different event.
 */
#pragma once
#include "framework/core/events/OnPastServiceReported.h"

// What the centre reports of parents' taps.

struct KivMyCenterAnalytics {
    static void SendMyCenterEntryTapEvent() { Kiv::Base::EventAggregator::ReportToAllServices("MyCenter_Entry_Tap"); }
    // Whether the gate was passed.
    static void SendMyCenterEnterEvent() { Kiv::Base::EventAggregator::ReportToAllServices("MyCenter_Enter"); }
    // Published to OnAnalyticsReported directly, not through ReportToAllServices, and with no
    // details.
    static void SendMyCenterEnterFailEvent() { Kiv::Base::EventAggregator::On<Kiv::Base::EventAggregator::OnAnalyticsReported>().Publish("MyCenter_Enter_Fail", {}); }
};

struct NewsPageAnalytics {
    static void SendNewsPageEnterEvent() { Send("NewsPage_Enter"); }
    static void SendNewsPopupCloseEvent() { Send("NewsPopupClosed"); }
    static void SendNewsPageWebViewVideoTapEvent(const std::string& tileID) { Send("NewsPage_VideoTap", {{"TileID", tileID}}); }
    static void SendNewsPageWebViewLinkTapEvent(const std::string& tileID) { Send("NewsPageLinkTap", {{"TileID", tileID}}); }

private:
    // Both channels get the same name and details. A video tap on tile 12 gives NewsPage_VideoTap
    // with TileID 12; an event without details passes an empty dictionary.
    static void Send(const std::string& event, const Kiv::Base::EventAggregator::TextDictionary& details = {}) {
        using namespace Kiv::Base::EventAggregator;
        On<OnPastServiceReported>().Publish(event, details);
        On<OnAnalyticsReported>().Publish(event, details);
    }
};

struct AboutUsAnalytics {
    static void SendMyCenterAboutKivTapEvent() { Kiv::Base::EventAggregator::ReportToAllServices("MyCenter_AboutKiv_Tap"); }
    static void SendMyCenterPrivacyPolicyTapEvent() { Kiv::Base::EventAggregator::ReportToAllServices("MyCenter_PrivacyPolicy_Tap"); }
    static void SendMyCenterWriteReviewTapEvent() { Kiv::Base::EventAggregator::ReportToAllServices("MyCenter_WriteReview_Tap"); }
    static void SendMyCenterNewsletterTapEvent() { Kiv::Base::EventAggregator::ReportToAllServices("MyCenter_Newsletter_Tap"); }
};

struct SupportAnalytics {
    // KivMyCenterSupportSubService::Open sends it before the page is requested, so it counts taps,
    // not pages shown.
    static void SendMyCenterSupportCenterTapEvent() { Kiv::Base::EventAggregator::ReportToAllServices("MyCenter_SupportCenter_Tap"); }
};
