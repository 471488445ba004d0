#pragma once
#include "engine/canvas/Group.h"
#include "engine/core/World.h"

/// Parents in some stores agree to the terms before anything else. Who says no is asked once more, and then the app ends.
class KivPrivacyPolicyPopupManager : public Tracked {
public:
    static constexpr char HasAgreedPrivacyPolicyKey[] = "HasAgreedPrivacyPolicyKey", HasTrackedPrivacyPolicyEventsKey[] = "HasTrackedPrivacyPolicyEventsKey";
    static constexpr char TermsLinkURL[] = "https://kivo.example/zh-hans/terms", PrivacyLinkURL[] = "https://kivo.example/zh-hans/privacy";

    static KivPrivacyPolicyPopupManager& Instance() { return The<KivPrivacyPolicyPopupManager>(); }
    /// Whether nobody needs to be asked any more.
    static bool CanAccessGame();
    /// Nothing if nobody needs to be asked. A template of the caller's fades in behind the questions.
    void ShowPopup(const Ref<SceneObject>& customBackground = nullptr);
    Event<> OnAgreePrivacyPolicy;

    /// By the name of their report, whether the parent agreed at each question of this run. For those who can report it: once for each
    /// installation.
    std::map<std::string, bool> TakeAnswers();

private:
    void Agreed();
    static void Forget();
    void QuitIfWanted(bool isOK);

    Ref<SceneObject> _popupUI;
    std::map<std::string, bool> _answers;
};

/// The two questions.
class KivPrivacyPolicyPopupUI : public Component {
public:
    Event<> OnAgreePrivacyPolicy;

    void LoadUI(const Ref<SceneObject>& customBackground);
    /// Only what the caller has put behind it.
    void AnimateOut();
    bool IsFirstStep() const { return _firstStepPanel->IsActiveItself(); }
    void Agree() { OnAgreePrivacyPolicy(); }
    void Cancel();
    void OpenLink(const std::string& link);

private:
    Ref<SceneObject> _firstStepPanel, _secondStepPanel;
    Ref<Group> _backgroundContainer;

    BOOST_DESCRIBE_CLASS(KivPrivacyPolicyPopupUI, (Component), (Agree, Cancel, OpenLink), (), (_firstStepPanel, _secondStepPanel, _backgroundContainer))
};
