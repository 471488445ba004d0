/*
 * Turns presses on the page into events and shows the state it is told to, leaving every decision
 * to whoever listens.
 */
#pragma once
#include "engine/core/World.h"

/// The page on which parents leave the analytics. It only shows and asks.
class KivAnalyticsPrivacyOverlay : public Component {
public:
    Event<> OnOptOutButtonPressed, OnCloseButtonPressed, OnPrivacyPolicyTextClicked;

    void ShowOptOutScreen();
    // Leaves the screen beneath active, so a failed attempt only has to take this overlay away.
    void ShowOptOutProcessingScreen() { _processingOverlay->SetActive(true); }
    void ShowOptOutSuccessfulScreen();

    void PressOptOut() { OnOptOutButtonPressed(); }
    void Close() { OnCloseButtonPressed(); }
    void ClickPrivacyPolicy() { OnPrivacyPolicyTextClicked(); }

private:
    Ref<SceneObject> _optOutScreen, _optOutSuccessfulScreen, _processingOverlay;

    BOOST_DESCRIBE_CLASS(KivAnalyticsPrivacyOverlay, (Component), (PressOptOut, Close, ClickPrivacyPolicy), (), (_optOutScreen, _optOutSuccessfulScreen, _processingOverlay))
};
