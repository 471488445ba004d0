/*
 * Declares the module that passes game events on to the reporting services and gives parents a way
 * to leave them. Events arrive as a name with a dictionary of texts and are handed to the
 * adapters, while the privacy controller owns the page for opting out. That page is the one thing
 * this module can show, so its visibility alone answers the module manager's questions about the
 * screen.
 */
#pragma once
#include "DividisDataManager.h"
#include "DormantAdapters.h"
#include "KivAnalyticsPrivacyController.h"
#include "framework/core/base/KivModuleVersionChecker.h"
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/configuration/KivBaseRuntimeCoreData.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/languages/KivBaseLanguageTextSnippet.h"
#include "framework/core/modules/IKivBaseModuleProxy.h"

struct KivAnalyticsEventConsts { static constexpr char SessionEndEventName[] = "SessionEnd", SessionEndParameterName[] = "Duration"; };

/// The module through which everything is reported: an adapter for each service, and the parents' way out.
class KivAnalytics : public Kiv::Base::IKivBaseModuleProxy, public Tracked {
public:
    /// Never null; before the module is loaded, one whose services hear nothing.
    static KivAnalytics& Instance();

    // The adapters are held by value and so live as long as the module. Being declared before
    // _privacyController, they are also destroyed after it.
    DividisDataManager DividisData;
    FlurryManager Flurry;
    EngineAnalyticsManager EngineAnalytics;
    AppsFlyerManager AppsFlyer;
    MixpanelAnalyticsManager Mixpanel;

    void LoadAndInitializeModule() override;
    std::string GetModuleKey() const override;
    bool IsModuleOnScreen() const override { return _privacyController.IsOnScreen(); }
    bool IsModuleInTheBackground() const override { return false; }
    bool TryMoveModuleToScreen() override { return false; }
    // The test comes first because Hide() also returns true for a page that exists but is already
    // hidden. A page hidden this way is not counted as being in the background.
    bool TryMoveModuleToBackground() override { return IsModuleOnScreen() && _privacyController.Hide(); }

private:
    void InitializeStandaloneSDKManagers();
    void InitializeSessionTracker();
    void InitializeSDKManagersWithBackendData();
    void OnTestModeToggled(bool isEnabled);
    void HandOn(const std::string& event, const Kiv::Base::EventAggregator::TextDictionary& details);
    // The details are dropped here: the engine's adapter gets the bare name of the event.
    void HandOnToEngine(const std::string& event, const Kiv::Base::EventAggregator::TextDictionary&) { EngineAnalytics.LogEvent(event); }
    void HandOnToPastServices(const std::string& event, const Kiv::Base::EventAggregator::TextDictionary& details);
    void SendSessionStart();
    // The duration travels as a number, not as text: a stretch of 95 seconds is sent as
    // "SessionEnd" with Duration 95.
    void EndSession(int seconds) {
        DividisData.LogEvent(KivAnalyticsEventConsts::SessionEndEventName, {{KivAnalyticsEventConsts::SessionEndParameterName, std::int64_t(seconds)}});
    }

    KivAnalyticsPrivacyController _privacyController;
    bool _initialized = false;
};

/// Words of this module: texts/KivAnalytics/Language.
class KivAnalyticsLanguageTextSnippet : public KivBaseLanguageTextSnippet {
public:
    std::string GetModuleKey() const override { return Kiv::Base::KivBaseModuleKeys::KivAnalytics; }

    BOOST_DESCRIBE_CLASS(KivAnalyticsLanguageTextSnippet, (KivBaseLanguageTextSnippet), (), (), ())
};

class KivAnalyticsModuleVersionInformation : public Kiv::Base::IModuleVersionInformation {
public:
    std::type_index TargetModuleInformationType() const override { return typeid(Kiv::Base::AnalyticsInformationData); }
    std::string ChangelogPath() const override { return "Assets/KivAnalytics/changelog.txt"; }
};
