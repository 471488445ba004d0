#pragma once
#include "framework/services/privacy/PrivacyPolicy.h"
#include <boost/describe/class.hpp>
#include <string>

// What the backend tells the parents' centre: addresses of pages.

struct KivMyCenterAboutData {
    std::string brandIntroductionURL, newsletterURL, privacyURL = PrivacyPolicyURL;
    std::string appReviewURL;
    std::string platformAppStorePackageName;            ///< of the store's app that shows the review page; else the browser does

    BOOST_DESCRIBE_CLASS(KivMyCenterAboutData, (), (brandIntroductionURL, platformAppStorePackageName, appReviewURL, privacyURL, newsletterURL), (), ())
};

struct KivMyCenterSupportData {
    std::string supportURL = "https://kivo.example/hc";

    BOOST_DESCRIBE_CLASS(KivMyCenterSupportData, (), (supportURL), (), ())
};

struct KivMyCenterNewsPagePromptData {
    bool disabled = false;
    std::string iconImageURL, text;

    BOOST_DESCRIBE_CLASS(KivMyCenterNewsPagePromptData, (), (disabled, iconImageURL, text), (), ())
};

struct KivMyCenterNewsPageData {
    bool enabled = false;
    std::string newsPageURL, iconImageURL;
    std::string speechBubbleText;                       ///< without it there is no bubble
    KivMyCenterNewsPagePromptData promptData;

    BOOST_DESCRIBE_CLASS(KivMyCenterNewsPageData, (), (enabled, newsPageURL, iconImageURL, speechBubbleText, promptData), (), ())
};

struct KivMyCenterData {
    KivMyCenterAboutData aboutData;
    KivMyCenterSupportData supportData;
    KivMyCenterNewsPageData newsPageData;

    BOOST_DESCRIBE_CLASS(KivMyCenterData, (), (aboutData, supportData, newsPageData), (), ())
};
