#include "KivAnalyticsPrivacyOverlay.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"

COMPONENT(KivAnalyticsPrivacyOverlay);

void KivAnalyticsPrivacyOverlay::OnEnable() { The<Fingers>().touched.Add(this, &KivAnalyticsPrivacyOverlay::Hush); }
void KivAnalyticsPrivacyOverlay::OnDisable() { The<Fingers>().touched.Remove(this, &KivAnalyticsPrivacyOverlay::Hush); }

void KivAnalyticsPrivacyOverlay::Hush(Touch& touch) {
    const auto rests = [&](const Touch& other) { return other.finger != touch.finger && other.phase != TouchPhase::Ended && other.phase != TouchPhase::Canceled; };
    if (std::ranges::any_of(The<Fingers>().Touches(), rests)) touch.Hush();
}

void KivAnalyticsPrivacyOverlay::ShowOptOutScreen() {
    _processingOverlay->SetActive(false);
    _optOutScreen->SetActive(true);
}

void KivAnalyticsPrivacyOverlay::ShowOptOutSuccessfulScreen() {
    _optOutScreen->SetActive(false);
    _processingOverlay->SetActive(false);
    _optOutSuccessfulScreen->SetActive(true);
}
