/*
 * Describes a build's configuration as plain records that list their fields to Boost.Describe,
 * through which general code can read them by name. The sections of the modules share a base with
 * the settings common to them, and each gives its own key. KivBaseRuntimeCoreData holds one of
 * each section and can hand out the modules' ones as a list of base pointers. A new field has to
 * be entered in its record's description as well, and a new module section also in that list.
 */
#pragma once
#include "KivBaseCountryCode.h"
#include "KivBaseModuleKeys.h"
#include <boost/describe/class.hpp>
#include <vector>

// What a build knows about itself, as the text KivBaseRuntimeData holds it: the fields are its keys.

namespace Kiv::Base {

struct BuildInformationData {
    std::string commitID;
    std::string platform;                           ///< the store it is made for: the name of a class in KivBaseRuntimePlatformHelper.h
    std::string planName, environment, bundleIdentifier, bundleVersion, bundleVersionCode, engineVersion;
    std::string defaultLanguage;                    ///< a KivBaseLanguage, for devices whose own is not in the list
    std::vector<std::string> supportedLanguages;

    // The four lists are the bases and the public, protected and private members. The compiler
    // does not notice a field left out here, but code that goes by the description would not see
    // it.
    BOOST_DESCRIBE_CLASS(BuildInformationData, (), (commitID, platform, planName, environment, bundleIdentifier, bundleVersion, bundleVersionCode,
                                                    engineVersion, defaultLanguage, supportedLanguages), (), ())
};

// The three switches are off by default, so without a text the traffic is not stopped and the
// parental gate stays in place.
struct BaseInformationData {
    std::string version;
    bool killOutgoingTraffic = false;               ///< nothing is asked of the backend
    bool killParentsLock = false;                   ///< the parental gate lets everybody through
    bool forceTestModeOn = false;

    BOOST_DESCRIBE_CLASS(BaseInformationData, (), (version, killOutgoingTraffic, killParentsLock, forceTestModeOn), (), ())
};

/// Found out on the device.
struct DeviceInformationData {
    std::string advertisingIdentifier;
    // By default this is false and the identifier is empty, so a record that nobody has filled in
    // grants nothing.
    bool advertisingIdentifierEnabled = false;

    BOOST_DESCRIBE_CLASS(DeviceInformationData, (), (advertisingIdentifier, advertisingIdentifierEnabled), (), ())
};

/// Sent by the backend.
struct GameInformationData {
    // Holds until a country is set, so code that reads it must be ready for Unknown.
    KivBaseCountryCode countryCode = KivBaseCountryCode::Unknown;
    std::string storeURL;

    BOOST_DESCRIBE_CLASS(GameInformationData, (), (countryCode, storeURL), (), ())
};

/// The section of a module.
struct ModuleInformationData {
    // The virtual functions let a section be used through a base pointer and let typeid find its
    // real class, which is how std::type_index can stand for a module's record. They also mean
    // that the sections are not aggregates: they can't be filled from a braced list of fields.
    virtual ~ModuleInformationData() = default;
    virtual std::string ModuleKey() const = 0;

    // Off by default, so without a configuration text every module counts as disabled.
    bool enabled = false;
    std::string version;
    std::string apiVersion;                         ///< of the data that it asks of the backend, with these arguments
    std::vector<std::string> dataFetchingArguments;

    BOOST_DESCRIBE_CLASS(ModuleInformationData, (), (enabled, version, apiVersion, dataFetchingArguments), (), ())
};

struct AdvertisementInformationData : ModuleInformationData {
    std::string ModuleKey() const override { return KivBaseModuleKeys::KivAdvertisement; }
    bool useTestAds = false;

    // Naming the base in the first list is what makes the inherited fields reachable. Without it
    // only useTestAds would be described, and enabled, version and the others would be missed.
    BOOST_DESCRIBE_CLASS(AdvertisementInformationData, (ModuleInformationData), (useTestAds), (), ())
};

struct CrossPromotion3InformationData : ModuleInformationData {
    std::string ModuleKey() const override { return KivBaseModuleKeys::KivCrosspromotion3; }

    // The member list is empty because this section adds nothing of its own, but the description
    // is still needed: it leads to the four fields of the base. The class itself is needed for its
    // key and for being told apart by type.
    BOOST_DESCRIBE_CLASS(CrossPromotion3InformationData, (ModuleInformationData), (), (), ())
};

struct AccountInformationData : ModuleInformationData {
    std::string ModuleKey() const override { return KivBaseModuleKeys::KivAccount; }
    // These are separate from the inherited enabled, and all three start as false.
    bool nonSkippableFlowEnabled = false, enableWelcomeScreenOnStartForGlobal = false, enableWelcomeScreenOnStartForChina = false;

    BOOST_DESCRIBE_CLASS(AccountInformationData, (ModuleInformationData),
                         (nonSkippableFlowEnabled, enableWelcomeScreenOnStartForGlobal, enableWelcomeScreenOnStartForChina), (), ())
};

struct UpdaterInformationData : ModuleInformationData {
    std::string ModuleKey() const override { return KivBaseModuleKeys::KivUpdater; }

    BOOST_DESCRIBE_CLASS(UpdaterInformationData, (ModuleInformationData), (), (), ())
};

struct WeChatInformationData : ModuleInformationData {
    std::string ModuleKey() const override { return KivBaseModuleKeys::KivWeChat; }
    std::string weChatAppID, weChatTemplateID;

    BOOST_DESCRIBE_CLASS(WeChatInformationData, (ModuleInformationData), (weChatAppID, weChatTemplateID), (), ())
};

struct GameSettingsInformationData : ModuleInformationData {
    std::string ModuleKey() const override { return KivBaseModuleKeys::KivGameSettings; }

    BOOST_DESCRIBE_CLASS(GameSettingsInformationData, (ModuleInformationData), (), (), ())
};

struct MyCenterInformationData : ModuleInformationData {
    std::string ModuleKey() const override { return KivBaseModuleKeys::KivMyCenter; }
    std::string appIconPath;
    bool marketingPopupEnabled = false;

    BOOST_DESCRIBE_CLASS(MyCenterInformationData, (ModuleInformationData), (appIconPath, marketingPopupEnabled), (), ())
};

struct AnalyticsInformationData : ModuleInformationData {
    std::string ModuleKey() const override { return KivBaseModuleKeys::KivAnalytics; }
    // One switch for each service, beside the inherited enabled, and all four are false without a
    // text. mixpanelEnable has no final d, unlike the other three, and since the fields are the
    // keys, the text must spell it the same way.
    bool sensorsDataEnabled = false, engineAnalyticsEnabled = false, appsFlyerEnabled = false, mixpanelEnable = false;
    std::string sensorsDataAppName, sensorsDataDebugServerURL, sensorsDataProductionServerURL, appsFlyerAppId, appsFlyerAPIKey, mixpanelToken;

    BOOST_DESCRIBE_CLASS(AnalyticsInformationData, (ModuleInformationData),
                         (sensorsDataEnabled, engineAnalyticsEnabled, appsFlyerEnabled, mixpanelEnable, sensorsDataAppName, sensorsDataDebugServerURL,
                          sensorsDataProductionServerURL, appsFlyerAppId, appsFlyerAPIKey, mixpanelToken), (), ())
};

struct ReferralInformationData : ModuleInformationData {
    std::string ModuleKey() const override { return KivBaseModuleKeys::KivReferral; }

    BOOST_DESCRIBE_CLASS(ReferralInformationData, (ModuleInformationData), (), (), ())
};

// The sections are held by value, so copying the record copies all of them, and each keeps its
// exact class.
struct KivBaseRuntimeCoreData {
    BuildInformationData buildInformationData;
    BaseInformationData baseInformationData;
    DeviceInformationData deviceInformationData;
    GameInformationData gameInformationData;
    AdvertisementInformationData advertisementInformationData;
    CrossPromotion3InformationData crossPromotion3InformationData;
    AccountInformationData accountInformationData;
    UpdaterInformationData updaterInformationData;
    WeChatInformationData weChatInformationData;
    GameSettingsInformationData gameSettingsInformationData;
    MyCenterInformationData myCenterInformationData;
    AnalyticsInformationData analyticsInformationData;
    ReferralInformationData referralInformationData;

    /// The modules' sections of this record.
    std::vector<const ModuleInformationData*> GetModuleInformationData() const {
        // The nine pointers lead into this very record and are valid only as long as it lives.
        // GetRuntimeCoreData returns by value, so its result must be kept in a variable first;
        // calling this on the temporary would leave pointers to nothing once the statement ends.
        // The build, base, device and game sections are not modules and are left out. A section
        // missing here is still read from the text, but code that walks this list does not meet
        // it.
        return {&advertisementInformationData, &crossPromotion3InformationData, &accountInformationData, &updaterInformationData, &weChatInformationData,
                &analyticsInformationData, &gameSettingsInformationData, &myCenterInformationData, &referralInformationData};
    }

    // These names are the keys at the top level of the text: accountInformationData, for example,
    // holds the fields of AccountInformationData. The asset rule in KivBaseData.cpp accepts no key
    // that is unknown here.
    BOOST_DESCRIBE_CLASS(KivBaseRuntimeCoreData, (),
                         (buildInformationData, baseInformationData, deviceInformationData, gameInformationData, advertisementInformationData,
                          crossPromotion3InformationData, accountInformationData, updaterInformationData, weChatInformationData,
                          gameSettingsInformationData, myCenterInformationData, analyticsInformationData, referralInformationData), (), ())
};

}
