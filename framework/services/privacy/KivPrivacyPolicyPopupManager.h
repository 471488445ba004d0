#pragma once
#include "engine/core/World.h"

/// Parents in some stores agree to the terms before anything else. Who says no is asked once more, and then the app ends.
class KivPrivacyPolicyPopupManager : public Tracked {
public:
    static constexpr char HasAgreedPrivacyPolicyKey[] = "HasAgreedPrivacyPolicyKey", HasTrackedPrivacyPolicyEventsKey[] = "HasTrackedPrivacyPolicyEventsKey";
    static constexpr char TermsLinkURL[] = "https://kivo.example/zh-hans/terms", PrivacyLinkURL[] = "https://kivo.example/zh-hans/privacy";

    static KivPrivacyPolicyPopupManager& Instance() { return The<KivPrivacyPolicyPopupManager>(); }
    /// Whether nobody needs to be asked any more.
    static bool CanAccessGame();
    /// Nothing if nobody needs to be asked.
    void ShowPopup();
    Event<> OnAgreePrivacyPolicy;

private:
    void Agreed();
    /// How the parent answered both times, once for each installation.
    void SendPrivacyPolicyPopupEvents();

    Ref<SceneObject> _popupUI;
};

/// The two questions.
class KivPrivacyPolicyPopupUI : public Component {
public:
    Event<> OnAgreePrivacyPolicy;
    bool PrivacyPolicyPopup_1_Agree = false, PrivacyPolicyPopup_2_Agree = false;

    void Agree();
    void Cancel();
    void OpenLink(const std::string& link);

private:
    Ref<SceneObject> _firstStepPanel, _secondStepPanel;

    BOOST_DESCRIBE_CLASS(KivPrivacyPolicyPopupUI, (Component), (Agree, Cancel, OpenLink), (), (_firstStepPanel, _secondStepPanel))
};
