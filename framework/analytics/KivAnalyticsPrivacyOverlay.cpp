/*
 * Switches the page between its states by turning three scene objects on and off; the processing
 * overlay is shown in addition to a screen, so both methods here clear it.
 */
#include "KivAnalyticsPrivacyOverlay.h"
#include "engine/data/Describe.h"

COMPONENT(KivAnalyticsPrivacyOverlay);

void KivAnalyticsPrivacyOverlay::ShowOptOutScreen() {
    _processingOverlay->SetActive(false);
    _optOutScreen->SetActive(true);
}

void KivAnalyticsPrivacyOverlay::ShowOptOutSuccessfulScreen() {
    _optOutScreen->SetActive(false);
    _processingOverlay->SetActive(false);
    _optOutSuccessfulScreen->SetActive(true);
}
