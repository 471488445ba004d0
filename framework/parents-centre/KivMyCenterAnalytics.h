#pragma once
#include "framework/core/events/KivFrameworkEvents.h"

// What the centre reports of parents' taps.

struct KivMyCenterAnalytics {
    static void SendMyCenterEntryTapEvent() { Send("MyCenter_Entry_Tap"); }
    // Whether the gate was passed.
    static void SendMyCenterEnterEvent() { Send("MyCenter_Enter"); }
    static void SendMyCenterEnterFailEvent() { Send("MyCenter_Enter_Fail"); }

    static void Send(const std::string& event, const Kiv::Base::EventAggregator::TextDictionary& details = {}) {
        using namespace Kiv::Base::EventAggregator;
        KivBaseEventAggregator::GetEvent<OnAnalyticsReported>().Publish(event, details);
    }
};

struct NewsPageAnalytics {
    static void SendNewsPageEnterEvent() { KivMyCenterAnalytics::Send("NewsPage_Enter"); }
    static void SendNewsPopupCloseEvent() { KivMyCenterAnalytics::Send("NewsPopupClosed"); }
    static void SendNewsPageWebViewVideoTapEvent(const std::string& tileID) { KivMyCenterAnalytics::Send("NewsPage_VideoTap", {{"TileID", tileID}}); }
    static void SendNewsPageWebViewLinkTapEvent(const std::string& tileID) { KivMyCenterAnalytics::Send("NewsPageLinkTap", {{"TileID", tileID}}); }
};

struct AboutUsAnalytics {
    static void SendMyCenterAboutKivTapEvent() { KivMyCenterAnalytics::Send("MyCenter_AboutKiv_Tap"); }
    static void SendMyCenterPrivacyPolicyTapEvent() { KivMyCenterAnalytics::Send("MyCenter_PrivacyPolicy_Tap"); }
    static void SendMyCenterWriteReviewTapEvent() { KivMyCenterAnalytics::Send("MyCenter_WriteReview_Tap"); }
    static void SendMyCenterNewsletterTapEvent() { KivMyCenterAnalytics::Send("MyCenter_Newsletter_Tap"); }
};

struct SupportAnalytics {
    static void SendMyCenterSupportCenterTapEvent() { KivMyCenterAnalytics::Send("MyCenter_SupportCenter_Tap"); }
};
