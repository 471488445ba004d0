/*
 * Keeps adapters answering for services that no longer receive anything. An adapter drops events
 * but stores an opt-out under its own settings key and then reports success. The engine's adapter
 * also has a way through a web page: a privacy address opens a web view, and a page opened outside
 * makes it listen for the app's return. The switch of the whole module is read here too, and one
 * call clears it together with the adapters' keys.
 */
#include "DormantAdapters.h"
#include "KivAnalyticsStoredKeys.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "framework/core/events/KivFrameworkEvents.h"

using namespace Kiv::Base::EventAggregator;

COMPONENT(EngineAnalyticsOptOutHelper);

static constexpr char ENGINE[] = "EngineAnalyticsManager";

EngineAnalyticsManager::EngineAnalyticsManager() : DormantAdapter(KivAnalyticsStoredKeys::EngineAnalyticsOptOutKey) {}
MixpanelAnalyticsManager::MixpanelAnalyticsManager() : DormantAdapter(KivAnalyticsStoredKeys::MixpanelOptOutKey) {}
AppsFlyerManager::AppsFlyerManager() : DormantAdapter(KivAnalyticsStoredKeys::AppsFlyerOptOutKey) {}

void IOptOutable::SucceedInNextFrame() {
    // The answer is posted, so the caller of OptOut finishes first. If the service is gone by
    // then, the Ref is empty and nobody is answered.
    World::Get().Post([self = Ref(this)] { if (self) self->OnOptOutSucceed(*self); });
}

bool DormantAdapter::IsOptedOut() const { return The<Settings>().Number(_optOutKey) == 1; }

void DormantAdapter::OptOut() {
    The<Settings>().Set(_optOutKey, 1);
    The<Settings>().Save();
    SucceedInNextFrame();
}

void EngineAnalyticsManager::Initialize() { KivAnalyticsLogger::LogError(ENGINE, "This project has no analytics of its engine; they won't initialize."); }

void EngineAnalyticsManager::LogEvent(const std::string& eventName) const {
    // Initialize does not set isInitialized, so nothing is logged until somebody sets it from
    // outside.
    if (isInitialized && The<Host>().platform == Platform::Desktop) KivAnalyticsLogger::Log(ENGINE, "Logging Fake Event: " + eventName);
}

void EngineAnalyticsManager::OnPrivacyURLReceived(const std::string& url) {
    _privacyURL = url;
    World& world = World::Get();
    _optOutHelper = world.MakeObject(world.Root(), "EngineAnalyticsOptOutHelper").Add<EngineAnalyticsOptOutHelper>();
    // The full name is needed, because inside this class the short one means the member function.
    // Both subscriptions and the helper come before the publish, so that a prompt answer from the
    // web view is not missed.
    On<Kiv::Base::EventAggregator::OnWebViewURLOpenedExternally>().Subscribe(this, &EngineAnalyticsManager::OnWebViewURLOpenedExternally);
    On<OnWebViewClosed>().Subscribe(this, &EngineAnalyticsManager::HandleOnOptOutAttemptComplete);
    On<OnWebViewRequested>().Publish(url);
}

void EngineAnalyticsManager::OnWebViewURLOpenedExternally(const std::string&) {
    if (_optOutHelper) _optOutHelper->OnAppReturnedToForeground.Add(this, &EngineAnalyticsManager::DisableAllAnalytics);
}

void EngineAnalyticsManager::OnFailedToGetPrivacyURL(const std::string& reason) {
    KivAnalyticsLogger::LogError(ENGINE, "Failed to get privacy url: " + reason);
    OnOptOutFailed(*this);
}

void AppsFlyerManager::OnTestModeToggled(bool isEnabled) const {
    KivAnalyticsLogger::Log("AppsFlyerManager", std::string("Toggling logging to: ") + (isEnabled ? "True" : "False"));
    if (_appsFlyerPlatform) _appsFlyerPlatform->SetDebugLogEnabled(isEnabled);
}

// A missing key reads as 1, so a fresh install has not opted out; a stored 0 means that it has.
bool KivAnalyticsStoredKeys::HasOptedOut() { return The<Settings>().Number(AnalyticsEnabledKey, 1) == 0; }

void KivAnalyticsStoredKeys::DeleteAllAnalyticsPrefs() {
    // Removing AnalyticsEnabledKey undoes the module's opt-out, as HasOptedOut takes a missing key
    // for enabled.
    for (const char* key : {AnalyticsEnabledKey, FlurryOptOutKey, EngineAnalyticsOptOutKey, AppsFlyerOptOutKey, MixpanelOptOutKey, MixpanelOptOutExtraKey, ProfileConsentKey})
        The<Settings>().Remove(key);
    The<Settings>().Save();
    KivAnalyticsLogger::Log("KivAnalyticsStoredKeys", "Deleted what the module remembered.");
}
