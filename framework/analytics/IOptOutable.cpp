/*
 * Keeps in the settings what parents chose about analytics. An adapter has a key of its own, where
 * 1 means opted out, while the module's switch counts the other way and means it with 0. An
 * opt-out is saved before success is reported, so whoever hears of it finds the new state already
 * stored.
 */
#include "IOptOutable.h"
#include "KivAnalyticsStoredKeys.h"
#include "engine/core/World.h"
#include "engine/device/Settings.h"

EngineAnalyticsManager::EngineAnalyticsManager() : DormantAdapter(KivAnalyticsStoredKeys::EngineAnalyticsOptOutKey) {}
MixpanelAnalyticsManager::MixpanelAnalyticsManager() : DormantAdapter(KivAnalyticsStoredKeys::MixpanelOptOutKey) {}
AppsFlyerManager::AppsFlyerManager() : DormantAdapter(KivAnalyticsStoredKeys::AppsFlyerOptOutKey) {}

bool DormantAdapter::IsOptedOut() const { return The<Settings>().Number(_optOutKey) == 1; }

void DormantAdapter::OptOut() {
    The<Settings>().Set(_optOutKey, 1);
    The<Settings>().Save();
    World::Get().Post([self = Ref(this)] { if (self) self->OnOptOutSucceed(*self); });
}

bool KivAnalyticsStoredKeys::HasOptedOut() { return The<Settings>().Number(AnalyticsEnabledKey, 1) == 0; }

void KivAnalyticsStoredKeys::DeleteAllAnalyticsPrefs() {
    for (const char* key : {AnalyticsEnabledKey, FlurryOptOutKey, EngineAnalyticsOptOutKey, AppsFlyerOptOutKey, MixpanelOptOutKey, MixpanelOptOutExtraKey, ProfileConsentKey})
        The<Settings>().Remove(key);
    // One Save after the loop writes the seven removals together.
    The<Settings>().Save();
    KivAnalyticsLogger::Log("KivAnalyticsStoredKeys", "Deleted what the module remembered.");
}
