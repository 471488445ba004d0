#pragma once
#include "engine/core/World.h"

struct Touch;

/// The page on which parents leave the analytics. It only shows and asks. While it is seen, one finger counts.
class KivAnalyticsPrivacyOverlay : public Component {
public:
    Event<> OnOptOutButtonPressed, OnCloseButtonPressed, OnPrivacyPolicyTextClicked;

    void ShowOptOutScreen();
    void ShowOptOutProcessingScreen() { _processingOverlay->SetActive(true); }
    void ShowOptOutSuccessfulScreen();

    void PressOptOut() { OnOptOutButtonPressed(); }
    void Close() { OnCloseButtonPressed(); }
    void ClickPrivacyPolicy() { OnPrivacyPolicyTextClicked(); }

private:
    void OnEnable() override;
    void OnDisable() override;
    void Hush(Touch& touch);

    Ref<SceneObject> _optOutScreen, _optOutSuccessfulScreen, _processingOverlay;

    BOOST_DESCRIBE_CLASS(KivAnalyticsPrivacyOverlay, (Component), (PressOptOut, Close, ClickPrivacyPolicy), (), (_optOutScreen, _optOutSuccessfulScreen, _processingOverlay))
};
