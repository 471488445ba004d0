/*
 * Starts the analytics module and hands on to the services what the framework publishes. It works
 * in two stages. Loading gives the privacy controller the services that are configured and not
 * left, and makes the subscriptions. DividisData is initialised later, when the backend data has
 * arrived, because the country and the privacy consent decide whether it may run. Events that come
 * in between are handed to it but dropped there.
 */
#include "KivAnalytics.h"
#include "KivAnalyticsSessionTracker.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "framework/core/events/OnPastServiceReported.h"
#include "framework/core/modules/CurrentModule.h"
#include "framework/services/privacy/KivPrivacyPolicyPopupAnalytics.h"
#include "framework/services/privacy/KivPrivacyPolicyPopupManager.h"

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

COMPONENT(KivAnalyticsLanguageTextSnippet);

KivAnalytics& KivAnalytics::Instance() { return CurrentModule<KivAnalytics>::Get(); }
std::string KivAnalytics::GetModuleKey() const { return KivBaseModuleKeys::KivAnalytics; }

static const AnalyticsInformationData& Configuration() { return KivBase::Instance()->RuntimeCoreData().analyticsInformationData; }

void KivAnalytics::LoadAndInitializeModule() {
    // The exchange sets the flag at once, so a second load skips this block and no handler is
    // subscribed twice. The privacy state is still loaded again and the module announced again.
    if (!std::exchange(_initialized, true)) {
        The<CurrentModule<KivAnalytics>>().loaded = *this;
        KivBaseLanguageManager::Instance().LoadModuleLanguage(GetModuleKey());
        KivAnalyticsLogger::Log(GetModuleKey(), Configuration().version);
        InitializeStandaloneSDKManagers();
        InitializeSessionTracker();
        KivBaseTestMode::Instance()->OnTestModeToggled.Add(this, &KivAnalytics::OnTestModeToggled);
        On<OnAllDataReceivedEvent>().Subscribe(this, &KivAnalytics::InitializeSDKManagersWithBackendData);
        On<OnAnalyticsReported>().Subscribe(this, &KivAnalytics::HandOn);
        On<OnPastServiceReported>().Subscribe(this, &KivAnalytics::HandOnToPastServices);
        On<OnEngineAnalyticsReported>().Subscribe(this, &KivAnalytics::HandOnToEngine);
    }
    _privacyController.Load();
    On<OnModuleInitializedEvent>().Publish(GetModuleKey());
}

void KivAnalytics::InitializeStandaloneSDKManagers() {
    std::vector<Ref<IOptOutable>> all;
    // Leaves out a service that is switched off or already left. DividisData answers from the
    // module's switch and a dormant adapter from its own key, so a stored 1 for Mixpanel takes out
    // Mixpanel alone.
    const auto add = [&](bool isWanted, IOptOutable& adapter) { if (isWanted && !adapter.IsOptedOut()) all.push_back(adapter); };
    if (Configuration().engineAnalyticsEnabled) EngineAnalyticsManager::Initialize();
    add(Configuration().sensorsDataEnabled, DividisData);
    add(Configuration().engineAnalyticsEnabled, EngineAnalytics);
    add(Configuration().appsFlyerEnabled, AppsFlyer);
    add(Configuration().mixpanelEnable, Mixpanel);
    _privacyController.Initialize(std::move(all));
}

void KivAnalytics::InitializeSessionTracker() {
    // An iPhone gets no tracker; there SendSessionStart reports the start of a session instead.
    // The question is asked once, at the first load, so enabling analytics later in the run adds
    // no tracker here.
    if (!_privacyController.IsAnalyticsEnabled() || The<Host>().platform == Platform::IPhone) return;
    World& world = World::Get();
    world.MakeObject(world.Root(), "KivAnalyticsSessionTracker").Add<KivAnalyticsSessionTracker>()->OnSessionInterrupted.Add(this, &KivAnalytics::EndSession);
}

void KivAnalytics::InitializeSDKManagersWithBackendData() {
    const bool isChina = KivBase::Instance()->RuntimeCoreData().gameInformationData.countryCode == KivBaseCountryCode::CN;
    // Called even if a condition fails, so that listeners of OnInitialized hear false. With
    // country CN and the service switched on, but no access to the game granted, it is not
    // started.
    DividisData.Initialize(isChina && Configuration().sensorsDataEnabled && KivPrivacyPolicyPopupManager::CanAccessGame());
    // Asks the service instead of repeating the conditions above, since an opt-out or a blank
    // server address silences it as well, and Report would then drop these events.
    if (DividisData.MaySpeak())
        The<KivPrivacyPolicyPopupAnalytics>().SendPrivacyPolicyPopupEvents([this](const std::string& event, bool hasAgreed) {
            DividisData.LogEvent(event, {{KivPrivacyPolicyPopupAnalytics::PrivacyPolicyPopupAgreeParameterName, hasAgreed}});
        });
    _privacyController.DoOnBackendDataReceived();
    SendSessionStart();
}

/// Others hear of a session when it ends.
void KivAnalytics::SendSessionStart() {
    if (The<Host>().platform == Platform::IPhone) Mixpanel.LogEvent("Game Session Start");
}

void KivAnalytics::OnTestModeToggled(bool isEnabled) {
    // Depends on the configuration and not on MaySpeak, so the phone's side also learns of a
    // toggle made before the backend data arrives.
    if (Configuration().sensorsDataEnabled) DividisDataAndroidTestModeHelper::SaveTestModeEnabledData(isEnabled);
}

/// What parents do in the framework's modules.
void KivAnalytics::HandOn(const std::string& event, const TextDictionary& details) {
    // The overload without properties passes empty text, so Android gets Track with the name alone
    // and not TrackWithProperties.
    if (details.empty()) return DividisData.LogEvent(event);
    AnalyticsProperties properties;
    for (const auto& [name, value] : details) properties[name] = value;
    DividisData.LogEvent(event, properties);
}

void KivAnalytics::HandOnToPastServices(const std::string& event, const TextDictionary& details) {
    TextProperties parameters;
    for (const auto& [name, value] : details) parameters[name] = value;
    // FlurryManager sends nothing on; it logs that it refuses the event, with the name and the
    // parameters.
    Flurry.LogEvent(event, parameters);
}
